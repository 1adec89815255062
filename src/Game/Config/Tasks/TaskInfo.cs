using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One home task on the yacht.</summary>
public sealed class TaskInfo
{
    /// <summary>Its fourth and fifth digits from the right are the room.</summary>
    public int id { get; init; }

    /// <summary>An <see cref="ETaskType"/>.</summary>
    public int taskQueue { get; init; }

    [RefersTo(Referent.HomeTask)]
    public List<int>? nextTaskIds { get; init; }

    [RefersTo(Referent.HomeTask)]
    public List<int>? preTaskIds { get; init; }

    [RefersToText]
    public List<int>? conversationContent { get; init; }

    [RefersToText]
    public int textId { get; init; }

    /// <summary>Its steps, numbered from 1.</summary>
    public List<Target> targets { get; init; } = [];
}

/// <summary>One step of a home task.</summary>
public sealed class Target
{
    /// <summary>What it costs.</summary>
    public int stars { get; init; }

    /// <summary>The diamonds that it pays.</summary>
    public int rewards { get; init; }

    /// <summary>An <see cref="ETaskActionType"/>.</summary>
    public int type { get; init; }

    /// <summary>The home item or room concerned.</summary>
    public int param { get; init; }
}

/// <summary>The chains of home tasks.</summary>
public enum ETaskType
{
    ETT_Invaild = 0,
    ETT_Main = 1,
    ETT_Branch1 = 2,
    ETT_Branch2 = 3,
    ETT_Branch3 = 4,
    ETT_Branch4 = 5,
    ETT_Branch5 = 6,
    ETT_Branch6 = 7,
}

/// <summary>What a step of a home task does.</summary>
public enum ETaskActionType
{
    TAT_Invaild = 0,
    TAT_ReplaceItem = 1,
    TAT_ActivateItem = 2,
    TAT_RemoveItem = 3,
    TAT_UnlockRoom = 4,
    TAT_Special = 1000,
}
