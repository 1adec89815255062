using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Map;
using Harborbite.UI;

namespace Harborbite.Retention.Jackpot;

/// <summary>The jackpot on the map, with the row of wins.</summary>
public sealed class JackpotEntry : EventEntry
{
    [Child("Streak")] private readonly Label streak = null!;

    public override bool IsOffered => !Jackpot.CheckIfTimeOut() && Jackpot.WheelOf(Jackpot.NextStage) is not null;

    protected override int? SecondsLeft => Jackpot.SecondsLeft;

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    public override void Enter() => UIManager.OpenPanel(Common.LuckyWheelIntroducePanel);

    protected override void Dress()
    {
        int needed = Jackpot.GetNeedWinTotalCount();
        streak.Text = $"{Math.Min(Jackpot.GetVezevSequenWinTimes(), needed)}/{needed}";
    }
}
