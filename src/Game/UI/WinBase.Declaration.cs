namespace Harborbite.UI;

/// <summary>A choice among the counters of a status bar.</summary>
[Flags]
public enum HudMask { None = 0, Tickets = 1, Energy = 2, Diamonds = 4, Gold = 8, All = 15, FestivalTokens = 16 }

/// <summary>How a panel gets on with the others that are open.</summary>
public enum PanelStacking
{
    /// <summary>It comes onto the stack, and is hidden while another lies above it.</summary>
    Hides,

    /// <summary>It comes onto the stack, and is still seen below another.</summary>
    StaysVisible,

    /// <summary>A bar, menu or cover that lives beside the stack.</summary>
    Beside,
}

/// <summary>What the back key does to the panel on top of the stack.</summary>
public enum PanelEscape { Closes, Nothing }

// What a panel says about itself on the root of its template.
public abstract partial class WinBase
{
    /// <summary>With a place it waits until nothing else is shown, and the lowest opens first. Without one it opens at once.</summary>
    public int? QueuePlace { get; set; }

    /// <summary>What the status bar shows while this panel is on top. Unless set, the bar stays as it is.</summary>
    public HudMask? Counters { get; set; }

    public PanelStacking Stacking { get; set; }

    public PanelEscape Escape { get; set; }

    /// <summary>Whether the player cannot move the map while it is open.</summary>
    public bool HoldsMap { get; set; } = true;

    /// <summary>Whether it has to be answered before the buttons of the status bar lead anywhere else.</summary>
    public bool HoldsBar { get; set; }

    /// <summary>Whether its body covers the whole screen. Then it fades in and out, since a bounce would show its edges.</summary>
    public bool FillsScreen { get; set; }

    /// <summary>Whether the tutorial closes it, to clear a city's map.</summary>
    public bool IsMapPopup { get; set; }

    /// <summary>Whether the back key closes it also where no stack of panels is kept, as on the title and the world map.</summary>
    public virtual bool IsDialog => false;

    /// <summary>
    /// Lets a panel answer the back key itself, as by closing an overlay of its own. True keeps it open. Those beside the stack are asked
    /// while nothing is on it, before the scene is left.
    /// </summary>
    public virtual bool TakeEscape() => false;
}
