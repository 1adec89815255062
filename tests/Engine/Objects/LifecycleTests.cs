/*
 * Tests the life of nodes and their components: the order of creation, start, update and end,
 * hiding, errors, scene changes, searches, calls by name and changes of parent. Diarist writes
 * each step it is given into a list held by the session, and tests compare that list with the
 * expected order. PutScene registers scene text as an asset so that Scenes.Load can find it by
 * name.
 */
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Tests.Engine.Objects;

/// <summary>Writes down every step that it is given.</summary>
public class Diarist : Component
{
    /// <summary>
    /// Belongs to the session and is shared by all diarists in it, which is what makes the order
    /// between different nodes visible.
    /// </summary>
    public static List<string> Diary => Session.Get<List<string>>();

    public void Note(int number) => Diary.Add($"{Node.Name} noted {number}");

    protected override void Created() => Diary.Add($"{Node.Name} created");

    protected override void Start() => Diary.Add($"{Node.Name} start");

    protected override void Update(float seconds) => Diary.Add($"{Node.Name} update");

    protected override void Destroyed() => Diary.Add($"{Node.Name} destroyed");

    protected override void AppPaused(bool paused) => Diary.Add($"{Node.Name} paused");
}

public sealed class EarlyDiarist : Diarist
{
    /// <summary>
    /// Lower numbers go first, so this one precedes plain diarists in every phase.
    /// </summary>
    protected internal override int StepOrder => -1;
}

public class LifecycleTests : EngineTest
{
    [Fact]
    public void A_scene_runs_all_creations_then_all_starts_then_updates_each_by_order_number()
    {
        // Boss is a child of A and still comes first, so the order number outweighs the place in
        // the tree. Hidden is inactive and must not appear at all.
        PutScene("One", """<Diarist name="A"><EarlyDiarist name="Boss"/></Diarist><Diarist name="Hidden" active="false"/>""");
        Scenes.Load("One");
        Frames();

        Assert.Equal(["Boss created", "A created", "Boss start", "A start", "Boss update", "A update"], Diarist.Diary);
    }

    [Fact]
    public void A_hidden_object_is_created_when_first_shown_and_only_then_hears_of_its_end()
    {
        var parent = new Node("Parent", active: false);
        new Node("Shown", parent).Add<Diarist>();
        // Inactive in its own right, so showing the parent does not create its component.
        new Node("Never", parent, active: false).Add<Diarist>();
        Assert.Empty(Diarist.Diary);

        parent.Active = true;
        parent.Active = false;
        // Shown has been created, so it hears of the pause even while its parent is hidden. It
        // never reached a frame while active, hence no start in the diary.
        App.SetPaused(true);
        parent.Destroy();

        Assert.Equal(["Shown created", "Shown paused", "Shown destroyed"], Diarist.Diary);
        // The component is gone like the other, but without a Destroyed call, since it was never
        // created.
        Assert.Null(parent.Child("Never").Get<Diarist>().Alive());
    }

    [Fact]
    public void An_exception_is_logged_with_its_path_and_the_others_go_on()
    {
        // Made before Good, so that its exception comes ahead of the update that must still
        // happen.
        new Node("Bad", new Node("Root")).Add<Thrower>();
        new Node("Good").Add<Diarist>();
        Frames();

        Assert.StartsWith("Root/Bad (Thrower)", Assert.Single(TakeErrors()));
        Assert.Contains("Good update", Diarist.Diary);
    }

    [Fact]
    public void A_held_scene_waits_at_nine_tenths_then_replaces_all_but_persistent_objects()
    {
        PutScene("Next", """<Node name="Fresh"/>""");
        Node old = new Node("Old");
        Node kept = new Node("Kept");
        kept.MakePersistent();

        SceneLoad load = Scenes.Load("Next", held: true);
        // Five frames are enough to load, but a held load stays at 0.9 and leaves the old scene
        // untouched until Release.
        Frames(5);
        Assert.Equal(0.9f, load.Progress);
        Assert.False(load.IsDone);
        Assert.True(old.IsAlive());

        // Released is raised between the two scenes: the old one is no longer active and the new
        // one not yet, so the name is empty.
        string? atRelease = null;
        Scenes.Released += _ => atRelease = Scenes.Active.Name;
        load.Release();
        Frames();
        Assert.Equal("", atRelease);
        Assert.Equal("Next", Scenes.Active.Name);
        Assert.False(old.IsAlive());
        Assert.True(kept.IsAlive());
        Assert.NotNull(Scenes.Find("Fresh"));
    }

    [Fact]
    public void Searches_of_the_scene_skip_hidden_objects_and_searches_below_an_object_do_not()
    {
        var root = new Node("Root");
        var hidden = new Node("Item", root, active: false) { Tag = "Wanted" };
        // The chain is null only if all four searches fail. The last fails on the small letter, as
        // names are matched by case.
        Assert.Null(Scenes.Find("Root/Item") ?? Scenes.Find("Item") ?? Scenes.FindByTag("Wanted") ?? root.Find("item"));
        Assert.Same(hidden, root.Find("Item"));

        // Has the same name, path and tag as the hidden node before it, so a search that stopped
        // at the first match would return the wrong one.
        var shown = new Node("Item", root) { Tag = "Wanted" };
        Assert.All([Scenes.Find("Root/Item"), Scenes.Find("Item"), Scenes.FindByTag("Wanted")], found => Assert.Same(shown, found));
    }

    [Fact]
    public void A_call_by_name_reads_its_text_as_the_wanted_type_and_tolerates_no_receiver()
    {
        Node node = new Node("A").Add<Diarist>().Node;

        // Below has no receiver of its own, so the call climbs to A, where the text "7" is read as
        // the int that Note takes. The result tells whether anyone received it.
        Assert.True(new Node("Below", node).SendUp("Note", "7"));
        Assert.False(node.Send("Nothing"));
        Assert.Contains("A noted 7", Diarist.Diary);
    }

    [Fact]
    public void Moving_to_another_parent_keeps_either_the_world_place_or_the_local_values()
    {
        var turned = new Node("Turned") { LocalPosition = new Vector2(5, 0), Rotation = 90, Scale = new Vector2(2), Size = new Vector2(4) };
        var stays = new Node("Stays") { LocalPosition = new Vector2(1, 1) };
        var follows = new Node("Follows") { LocalPosition = new Vector2(1, 0), AnchorMin = Vector2.One, AnchorMax = Vector2.One };

        // The parent's scale is 2, so the local scale has to change for the world scale to stay at
        // 1.
        stays.SetParent(turned, keepWorldPlace: true);
        follows.SetParent(turned);

        Assert.True(Vector2.Distance(new Vector2(1, 1), stays.Position) < 1e-4f && stays.WorldScale == Vector2.One);
        // The anchor is the parent's corner (2, 2). Adding (1, 0) gives (3, 2), doubling gives (6,
        // 4), turning by 90 degrees gives (-4, 6), and the parent's place (5, 0) brings it to (1,
        // 6).
        Assert.True(Vector2.Distance(new Vector2(1, 6), follows.Position) < 1e-4f);
    }

    private static void PutScene(string name, string roots) =>
        Assets.Put(Scenes.AssetPath(name), Template.Parse($"<Scene>{roots}</Scene>"));

    private sealed class Thrower : Component
    {
        protected override void Update(float seconds) => throw new InvalidOperationException();
    }
}
