using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Yacht;

/// <summary>
/// A room of the yacht, a file of content/yacht. Its tasks are done in the order of the file, and its rooms in the order of their numbers.
/// </summary>
public sealed class RoomDescription
{
    public const int TasksPerGift = 4;

    public static Vector2 Size => new(960, 640);

    public int Id { get; set; }

    [RefersToText]
    public int Name { get; set; }

    /// <summary>The folder of its drawings, which has a "room" in the looks "dusty" and "clean".</summary>
    public string Pictures { get; set; } = "";

    /// <summary>Its upper left corner in the drawing of the ship.</summary>
    public Vector2 At { get; set; }

    /// <summary>The packages that every fourth task brings.</summary>
    [RefersTo(Referent.Package)]
    public List<int> Gifts { get; set; } = [];

    /// <summary>Where Ruz stands while it is the newest room, in its pixels.</summary>
    public Vector2 Heroine { get; set; } = new(80, 610);

    public List<TaskDescription> Task { get; set; } = [];

    public List<GuestDescription> Guest { get; set; } = [];
}

/// <summary>Something that no task places: it is there as soon as the player owns one of its items.</summary>
public sealed class GuestDescription
{
    public string Name { get; set; } = "";

    /// <summary>Its template.</summary>
    public string Look { get; set; } = "";

    public List<int> Items { get; set; } = [];

    /// <inheritdoc cref="TaskDescription.At"/>
    public Vector2 At { get; set; }
}

/// <summary>Places a piece, or clears a heap of junk away, or with neither opens the room.</summary>
public sealed class TaskDescription
{
    /// <summary>The drawing of the piece, from the room's folder, in three skins.</summary>
    public string? Piece { get; set; }

    /// <summary>The drawing of the heap, which all rooms share.</summary>
    public string? Junk { get; set; }

    /// <summary>The middle of the picture's lower edge, in pixels of the room. What stands lower stands in front.</summary>
    public Vector2 At { get; set; }

    /// <summary>It lies on the floor or hangs on the wall, behind all that stands.</summary>
    public bool Flat { get; set; }

    public int Tickets { get; set; }

    /// <summary>What it is called; an opening is called after its room.</summary>
    [RefersToText]
    public int Name { get; set; }

    /// <summary>What Ruz says to it.</summary>
    [RefersToText]
    public int Line { get; set; }

    /// <summary>The price of each skin.</summary>
    public List<int> Diamonds { get; set; } = [0, 0, 10];

    /// <summary>How often a day it can be used.</summary>
    public int Uses { get; set; }

    /// <summary>A template that plays on the piece when it is tapped.</summary>
    public string? Effect { get; set; }

    /// <summary>Clips of its object "Picture", the first of which plays when it is tapped.</summary>
    public string? Motion { get; set; }

    /// <summary>The panel that a tap opens.</summary>
    public string? Window { get; set; }

    public ETaskActionType Action => this switch
    {
        { Piece: not null } => ETaskActionType.TAT_ActivateItem,
        { Junk: not null } => ETaskActionType.TAT_RemoveItem,
        _ => ETaskActionType.TAT_UnlockRoom,
    };
}
