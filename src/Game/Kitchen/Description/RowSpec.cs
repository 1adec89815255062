using Harborbite.ConfigureTable;

namespace Harborbite.Kitchen.Description;

/// <summary>The like slots of one device: trays, plates, cups. Its level says how many are open.</summary>
public sealed class RowSpec : SourceSpec
{
    public int Device { get; set; }

    /// <summary>Its open slots at each level, if not the device's portions: the one oven of a device that also has plates.</summary>
    public List<int> Slots { get; set; } = [];

    /// <summary>The slots' places.</summary>
    public List<Vector2> At { get; set; } = [];

    /// <summary>Their places at level 1 and 2, where those differ.</summary>
    public List<Vector2> AtLevel1 { get; set; } = [];

    public List<Vector2> AtLevel2 { get; set; } = [];

    /// <summary>The picture in place of a slot that is not open yet.</summary>
    public string? Cover { get; set; }

    public Vector2 CoverAt { get; set; }

    /// <summary>Its picture's size, if not the native one. A picture with a rim takes the slot's place on the counter.</summary>
    public Vector2? CoverSize { get; set; }

    /// <summary>The covers are there before the device is.</summary>
    public bool CoversEarly { get; set; } = true;

    /// <summary>The slot's picture is an empty cup or bowl, which gives way to the dish.</summary>
    public bool GivesWay { get; set; }

    public Vector2 DishAt { get; set; }
    public float DishScale { get; set; } = 1;

    /// <summary>The rows to which a tap moves its food: the first that takes it.</summary>
    public List<string> Onto { get; set; } = [];

    /// <summary>That tap moves it to all of these rows, not to the first that takes it: one bake for several boards.</summary>
    public bool OntoAll { get; set; }

    /// <summary>The ingredient that food from another row becomes here: the same dough is another bread.</summary>
    public int Becomes { get; set; }

    /// <summary>Its food moves on by itself as soon as there is room.</summary>
    public bool HandsOn { get; set; }

    /// <summary>What becomes of food that it hands on, if there is no room in the moment when it is done.</summary>
    public Surplus IfFull { get; set; }

    /// <summary>
    /// Its one slot hands on as soon as the work there begins, and is then busy to its end: a board that is still wiped while the oven
    /// cooks the roll.
    /// </summary>
    public bool HandsOnAhead { get; set; }

    /// <summary>It only takes food with one of these ingredients.</summary>
    public List<int> Takes { get; set; } = [];

    /// <summary>What is put here takes the device's time, and then burns unless the row serves.</summary>
    public bool Cooks { get; set; }

    /// <summary>
    /// How far its slots slide into an oven when their food begins to cook. Done food waits there, and may burn, until a tap takes it out;
    /// only then is it served.
    /// </summary>
    public Vector2? Oven { get; set; }

    /// <summary>The time of its work, if not the device's.</summary>
    public float Seconds { get; set; }

    /// <summary>The device that gives its cook and burn seconds, if not its own: the stove under a row of pans.</summary>
    public int TimeOf { get; set; }

    /// <summary>The ingredient that joins its food when that is turned: a sauce.</summary>
    public int TurnAdds { get; set; }

    /// <summary>Finished food that is left lying becomes each of these in turn, after <see cref="RipenSeconds"/>.</summary>
    public List<int> Ripens { get; set; } = [];

    public float RipenSeconds { get; set; }

    /// <summary>
    /// Its slots are turned, emptied and thrown away as one, and share their machine's clock. If it cooks, it takes nothing new until it is
    /// empty, and what finds no room when it is emptied is lost.
    /// </summary>
    public bool Together { get; set; }

    /// <summary>A row that keeps together is nevertheless emptied slot by slot.</summary>
    public bool OneByOne { get; set; }

    /// <summary>Its slots leave it to a machine of the restaurant's own to say when their food is done, and when burnt.</summary>
    public bool TimedByMachine { get; set; }

    /// <summary>Every burnt item counts against the player, not the dish as one.</summary>
    public bool BurnsEach { get; set; }

    /// <summary>Its own pictures show the food, as a block of meat that gets flatter, so it needs no layer for this place.</summary>
    public bool ShowsFood { get; set; }

    /// <summary>Its food has a look of its own here: the layers that are <see cref="FoodPlace.Store"/>'s.</summary>
    public bool IsStore { get; set; }

    /// <summary>A workbench: what is put here stays raw. It moves on once it is whole.</summary>
    public bool KeepsRaw { get; set; }

    /// <summary>Raw food is whole when it holds one of these sets; without any, when it makes a dish.</summary>
    public List<List<int>> Gathers { get; set; } = [];

    /// <summary>Whole raw food is first finished here, in the row's time: rolled, cut, wrapped.</summary>
    public Trigger Finishes { get; set; }

    /// <summary>Its dishes go to the customers.</summary>
    public bool Serves { get; set; }

    /// <summary>A tap on any of its slots acts on the first one that it can.</summary>
    public bool InTurn { get; set; }

    /// <summary>A tap on its machine, or on any of its slots, tries the last slot first.</summary>
    public bool FromLast { get; set; }

    /// <summary>Its slots are a pile, from the bottom up. Only the top one is within reach, and new food goes underneath.</summary>
    public bool Piled { get; set; }

    /// <summary>A tap moves its dish to the kitchen's tower.</summary>
    public bool Stacks { get; set; }

    /// <summary>What a double tap throws away, if not the usual: see <see cref="KitchenDescription.ThrowingFrom"/>.</summary>
    public Throwing? Throws { get; set; }

    /// <summary>Done food with one of these is thrown too where otherwise only burnt food is: it may find no dish to go to.</summary>
    public List<int> ThrowsDone { get; set; } = [];

    /// <summary>The fewest ingredients that are worth a throw: a bare pizza base may as well stay.</summary>
    public int ThrowsFrom { get; set; }

    /// <summary>The ingredients with which a tap fills an empty slot.</summary>
    public List<int> Fills { get; set; } = [];

    /// <summary>The ingredient that a tap adds to a slot's food: the oil for what waits on a board.</summary>
    public int TapAdds { get; set; }

    /// <summary>The ingredients with which an empty slot fills itself.</summary>
    public List<int> Refills { get; set; } = [];

    /// <summary>The daily task that each dish served from here advances.</summary>
    public EDailyTaskType? Task { get; set; }

    /// <summary>Its covers are seen from the first level on.</summary>
    public bool IsCoveredEarly => Cover is not null && CoversEarly;

    /// <summary>Food is cooked here, not only kept or poured.</summary>
    public bool IsStove => Cooks && (!Serves || Oven is not null);

    public Vector2 PlaceOf(int index, int level)
    {
        List<Vector2> places = level switch
        {
            1 => AtLevel1,
            2 => AtLevel2,
            _ => At,
        };
        return index < places.Count ? places[index] : At[index];
    }
}
