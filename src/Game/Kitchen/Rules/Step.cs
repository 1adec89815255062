using Harborbite.Kitchen.Description;

namespace Harborbite.Kitchen.Rules;

/// <summary>What a step does.</summary>
public enum StepKind
{
    /// <summary>A station gives its ingredient.</summary>
    Put,

    /// <summary>A machine works, and then gives what it has made.</summary>
    Make,

    /// <summary>An empty slot gets its row's own ingredient.</summary>
    Fill,

    /// <summary>A slot's food goes to another row.</summary>
    Move,

    /// <summary>Food that has stopped halfway goes on cooking.</summary>
    Turn,

    /// <summary>A workbench's raw food becomes finished food.</summary>
    Finish,

    /// <summary>An ingredient that is left lying becomes the next.</summary>
    Ripen,

    /// <summary>Food that waits in an oven comes out of it.</summary>
    TakeOut,

    Serve,

    /// <summary>A dish goes onto the tower.</summary>
    Stack,
}

/// <summary>One thing that can happen in a kitchen.</summary>
/// <param name="source">What is tapped for it, and where moved food comes from.</param>
/// <param name="to">The row in which it changes a slot.</param>
public sealed class Step(StepKind kind, SourceSpec source, RowSpec to)
{
    public StepKind Kind => kind;

    public SourceSpec Source => source;

    public RowSpec To => to;

    /// <summary>What it adds, besides the food that it moves.</summary>
    public Food Gives { get; init; }

    /// <summary>The slot must hold all of these, one of those, none of the third, and this many in all.</summary>
    public Food Needs { get; init; }

    public Food AnyOf { get; init; }

    public Food Not { get; init; }

    public int AtLeast { get; init; }

    /// <summary>Slots that hold one of these come before all others.</summary>
    public Food Prefers { get; init; }

    /// <summary>It goes onto a workbench's finished food, not its raw food.</summary>
    public bool Afterwards { get; init; }

    /// <summary>It acts on every slot that takes it, not on the first.</summary>
    public bool FillsAll { get; init; }

    /// <summary>It happens as soon as it can, without a tap.</summary>
    public bool ByItself { get; init; }

    /// <summary>The city's main level from which all that it needs is there.</summary>
    public int From { get; internal set; }

    /// <summary>It only ever adds to other food.</summary>
    public bool IsTopping => !Allows(default);

    /// <summary>What it adds to a slot when it moves this food there.</summary>
    public Food Brings(Food moved) => kind == StepKind.Move && to.Becomes > 0 ? Food.Of(to.Becomes) : moved + Gives;

    public bool Allows(Food held) =>
        held.HasAll(Needs) && (AnyOf.IsEmpty || held.HasAny(AnyOf)) && !held.HasAny(Not) && held.Count >= AtLeast;
}
