namespace Harborbite.City;

/// <summary>The features that open as the player advances.</summary>
[NotYet]
public static class UnOpenFuncManager
{
    public static FuncOpenState IsUnlock(int feature, int city, int level) => FuncOpenState.Hide;

    public static void AddFuncOpen(int feature)
    {
    }
}

/// <summary>Whether a feature can be used.</summary>
public enum FuncOpenState { Normal, Hide }
