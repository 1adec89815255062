using Harborbite.Core.CommonDefine;
using Harborbite.Home;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Journey;

/// <summary>Spends the traveller's tickets on the yacht, whenever there are enough for a visit.</summary>
public sealed class YachtVisitor(GameDriver game)
{
    private const int MinTickets = 15;
    private const string ShipButton = "LeftPanel/ShipBtn";

    public static bool IsOnYacht => HomeSceneManager.Current is not null;

    public bool WantsToGo => YachtTaskManager.Instance.CanPay && PlayerRuntimeData.PlayerTickets() >= MinTickets && game.CanTap(ShipButton);

    public void GoToYacht() => game.Tap(ShipButton);

    /// <summary>Does the one thing that leads on, on board.</summary>
    public void Act()
    {
        if (HomeSceneManager.Current is not { } yacht)
            return;
        bool canPay = YachtTaskManager.Instance.CanPay;
        List<string> buttons =
        [
            $"{Common.HomeItemSkinDialog}/BG/OkBtn",
            $"{Common.TaskDialog}/BG/{(canPay ? "Task/PayBtn" : "CloseBtn")}",
            $"{Common.HomeTaskAdsDialog}/BG/CloseBtn",
            Common.RewardsPanel,

            // The lessons of the yacht end in front of these.
            $"{Common.SlotMachineDialog}/BG/ExitBtn",
            $"{Common.HomeBedDialog}/BG/CloseBtn",
        ];
        if (!yacht.Flow.IsBusy)
            buttons.Add(canPay ? "LeftPanel/TaskBtn" : "RightPanel/CityBtn");
        string? button = buttons.FirstOrDefault(game.CanTap);
        if (button is not null)
            game.Tap(button);
    }
}
