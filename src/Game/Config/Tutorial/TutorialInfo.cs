using Harborbite.Engine.Templates;

namespace Harborbite.ConfigureTable;

/// <summary>One step of a tutorial.</summary>
public sealed class TutorialInfo
{
    /// <summary>Its thousands are the <see cref="TutorialType"/>.</summary>
    public int id { get; init; }

    [RefersTo(Referent.Tutorial)]
    public int nextId { get; init; }

    /// <summary>The forced chain that it belongs to, from 1.</summary>
    public int groupId { get; init; }

    /// <summary>−1 disables the step.</summary>
    public int flag { get; init; }

    /// <summary>A <see cref="TriggerType"/>.</summary>
    public int trigger { get; init; }

    public int triggerParameter { get; init; }

    /// <summary>A <see cref="FinishCondition"/>.</summary>
    public int finishCondition { get; init; }

    /// <summary>The seconds after which a step closes by itself.</summary>
    public int finishParameter { get; init; }

    public bool pause { get; init; }

    /// <summary>A <see cref="MaskType"/>.</summary>
    public int mask { get; init; }

    public bool canSkip { get; init; }

    /// <summary>Tenths of a second before it shows; negative waits for its target to exist.</summary>
    public int delayTime { get; init; }

    /// <summary>A <see cref="RollBack"/>.</summary>
    public int rollback { get; init; }

    public Action? action { get; init; }
}

/// <summary>What a tutorial step shows.</summary>
public sealed class Action
{
    /// <summary>A <see cref="TriggerAction"/>.</summary>
    public int type { get; init; }

    public Dialogue? dialogue { get; init; }

    [RefersToText]
    public int textId { get; init; }

    public CircleClick? circleClick { get; init; }
}

/// <summary>The speech bubble of a tutorial step.</summary>
public sealed class Dialogue
{
    public int bubblePos { get; init; }
    public int npcPos { get; init; }

    /// <summary>The heroine has nothing to smile about.</summary>
    public bool isSad { get; init; }

    /// <summary>The scene path of the object that it speaks of.</summary>
    public string? assetPath { get; init; }

    public List<int>? pos { get; init; }
}

/// <summary>The highlights and the hand of a tutorial step. Scales and offsets are in tenths.</summary>
public sealed class CircleClick
{
    /// <summary>A <see cref="HandType"/>.</summary>
    public int handtype { get; init; }

    /// <summary>A <see cref="HandSide"/>.</summary>
    public int handside { get; init; }

    /// <summary>A <see cref="CircleType"/>.</summary>
    public int circletype { get; init; }

    public string? assetPath { get; init; }
    public string? otherAssetPath { get; init; }
    public List<int>? scale1 { get; init; }
    public List<int>? scale2 { get; init; }
    public List<int>? offset1 { get; init; }
    public List<int>? offset2 { get; init; }
}
