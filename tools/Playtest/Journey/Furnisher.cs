using Harborbite.Core.CommonDefine;
using Harborbite.Home;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Journey;

/// <summary>Spends the traveller's tickets on the yacht, whenever there are enough for a visit.</summary>
public sealed class Furnisher(GameDriver game)
{
    private const int WorthVisit = 15;
    private const string ShipButton = "LeftPanel/ShipBtn";

    public static bool IsAboard => HomeSceneManager.Current is not null;

    public bool WantsToGo => YachtTaskManager.Instance.CanPay && PlayerRuntimeData.PlayerTickets() >= WorthVisit && game.CanTap(ShipButton);

    public void GoAboard() => game.Tap(ShipButton);

    /// <summary>Does the one thing that leads on, on board.</summary>
    public void Act()
    {
        if (HomeSceneManager.Current is not { Flow.IsBusy: var isBusy })
            return;
        bool canPay = YachtTaskManager.Instance.CanPay;
        string[] ways =
        [
            $"{Common.HomeItemSkinDialog}/BG/OkBtn",
            $"{Common.TaskDialog}/BG/{(canPay ? "Task/PayBtn" : "CloseBtn")}",
            $"{Common.HomeTaskAdsDialog}/BG/CloseBtn",
            Common.RewardsPanel,

            // The lessons of the yacht end in front of these.
            $"{Common.SlotMachineDialog}/BG/ExitBtn",
            $"{Common.HomeBedDialog}/BG/CloseBtn",
            .. isBusy ? [] : new[] { canPay ? "LeftPanel/TaskBtn" : "RightPanel/CityBtn" },
        ];
        if (ways.FirstOrDefault(game.CanTap) is { } way)
            game.Tap(way);
    }
}
