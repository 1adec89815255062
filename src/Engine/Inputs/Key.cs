namespace Harborbite.Engine.Inputs;

/// <summary>The keys that mean something to the game. Letters arrive as typed text.</summary>
public enum Key
{
    /// <summary>Escape, the back key.</summary>
    Back,
    Enter,
    Backspace,
    Delete,
    Left,
    Right,
    Home,
    End,

    /// <summary>Left with Shift held, and so for the next three.</summary>
    SelectLeft,
    SelectRight,
    SelectHome,
    SelectEnd,

    /// <summary>A with Ctrl or Command held.</summary>
    SelectAll,
    F12,
}
