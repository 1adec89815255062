namespace Harborbite.Core.CommonDefine;

// The pages that are shown inside the game.
public static partial class Common
{
    [NotYet]
    public static void OpenWebInGame(EWebType webType)
    {
    }
}
