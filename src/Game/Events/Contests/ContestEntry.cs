using Harborbite.Core.Language;
using Harborbite.Events.Map;

namespace Harborbite.Events.Contests;

/// <summary>The way from a map into a contest. After its end it says that the result is awaited, and then that it is there.</summary>
public abstract class ContestEntry : EventEntry
{
    public override bool IsOffered => Contest.CheckIfCanDisplayOnCityMapUI();

    protected abstract EventActivityBaseManager Contest { get; }

    protected override int? SecondsLeft => (int)Contest.GetEndtimeRemainTime();

    protected override string? Remark => Contest.GetActivityStatus() switch
    {
        EventActivityStatus.IsPending when Contest.GetResulttimeRemainTime() > 0 => LanguageManager.Instance.GetText(TextIds.ResultSoon),
        EventActivityStatus.IsPending or EventActivityStatus.IsCanGetReward or EventActivityStatus.IsJustShow =>
            LanguageManager.Instance.GetText(TextIds.ContestIsOver),
        _ => null,
    };

    protected override bool HasPrize => Contest.GetActivityStatus() == EventActivityStatus.IsCanGetReward;

    public override void Enter() => Contest.ActivityUIIconBtnOnClick();

    protected override void UpdateEvent() => Contest.CheckActivityStatus();
}
