using Harborbite.ConfigureTable;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Text;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Level.DynamicBalancing;
using Harborbite.Save;
using Harborbite.UI;
using Harborbite.UI.Widgets;

namespace Harborbite.LevelUI;

/// <summary>What all of a level's screens ask about the level.</summary>
internal static class RunningLevel
{
    public static LevelInfo Info => PlayerRuntimeData.LevelInfo ?? new LevelInfo();

    public static LevelType Type => (LevelType)Info.levelType;

    public static bool IsRunning => GameInstance.GetGameStatus() == EGameStatus.EGSRunning;

    /// <summary>The level is won or lost, or waits for the player to decide whether to go on.</summary>
    public static bool IsDecided => GameInstance.GetGameStatus() is EGameStatus.EGSWaitFinish or EGameStatus.EGSFinish;

    /// <summary>Whether any customer still waits or is still to come. Without one, the level is about to end.</summary>
    public static bool HasMoreCustomers =>
        GameLogicManager.Current is { IsClosed: false } or { CusManager.CurOnSeatCustomer.Count: > 0 };

    public static bool IsPlayerStuck => DynamicDifficulty.IsStuckAt(Info);

    /// <summary>Whether the next try has more time than the level usually gives.</summary>
    public static bool HasLongerClockNow => LevelControllerFactory.NextClockSeconds(Info) > Info.limits.timer;

    /// <summary>Buttons that change the level's course ignore a tap while another finger is down.</summary>
    public static bool IsSingleTouch => Input.TouchCount <= 1;

    /// <summary>Lets the level wait for a panel, or no longer.</summary>
    public static void SetPaused(WinBase panel, bool paused) => GameLogicManager.Current?.GameLogicPauseClick(paused, panel);

    /// <summary>Colours the ribbon of a panel's body for the level's difficulty.</summary>
    public static void ColourRibbon(Node body)
    {
        ChangePanelBg.Instance.ChangeBg($"{Info.diff}", EChangeBg.ECB_Pause, body.Child("TitleImg"));
        ChangePanelBg.Instance.ChangeTitleTxt(body.Child<Label>("TitleImg/TitleTxt"));
    }

    /// <summary>The seconds or customers for which a short booster still works in the running level.</summary>
    public static int BoosterLeft(int id) => GameLogicManager.Current?.Boosters.BoosterLeft((EProp)id) ?? 0;
}
