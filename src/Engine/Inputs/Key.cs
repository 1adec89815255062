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
    F12,
}
