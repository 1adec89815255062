/*
 * Puts the jackpot on the map while its event runs and a wheel is known, taking all its state from
 * JackpotLuckyWheelManager.
 */
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Events.Map;

namespace Harborbite.Retention.Jackpot;

/// <summary>The jackpot on the map, with the row of wins.</summary>
public sealed class JackpotEntry : EventEntry
{
    [Child("Streak")] private readonly Label streak = null!;

    public override bool IsOffered => !Jackpot.CheckIfTimeOut() && Jackpot.CurrentWheel is not null;

    protected override int? SecondsLeft => Jackpot.SecondsLeft;

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    public override void Enter() => Jackpot.Enter();

    protected override void RefreshAppearance()
    {
        // The row can be longer than the wheel needs, so it is capped: 12 wins of 10 show as
        // 10/10.
        int needed = Jackpot.GetNeedWinTotalCount();
        streak.Text = $"{Math.Min(Jackpot.GetVezevSequenWinTimes(), needed)}/{needed}";
    }
}
