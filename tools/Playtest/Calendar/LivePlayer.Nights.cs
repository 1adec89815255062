using Harborbite.City;
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Events.Festival;
using Harborbite.Playtest.Cooking;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;

namespace Harborbite.Playtest.Calendar;

// Those who close the game at once, or leave it open wherever they are. What their days bring must wait for them.
public sealed partial class LivePlayer
{
    private const int LastOfWeek = DaysOfWeek - 1;
    private const double FirstMinute = 60;

    /// <summary>Its multiples, without their whole part, are spread evenly, however many there are.</summary>
    private const double GoldenRatio = 0.618034;

    private const string ResumeButton = "PauseReturnGameBtn";

    /// <summary>The panel that he does not touch any more today.</summary>
    private string? leavesAt;

    /// <summary>Does what he always does, and closes the game in the middle of it.</summary>
    private void CloseWithinMinute(DateTime time)
    {
        game.Restart(time - Time.UtcNow);
        game.WaitForTitle();
        game.Frames(2);

        // Most happens at the beginning of the minute.
        double end = game.SecondsPlayed + FirstMinute * Math.Pow(time.Ticks / TimeSpan.TicksPerDay * GoldenRatio % 1, 2);
        game.FramePlayed += CloseInTime;
        try
        {
            game.TapWhenReady(GameDriver.PlayButton);
            game.WaitUntil(() => MainSceneManager.instance is not null && !Global.IsJumpingScene);
            Settle();
            game.Seconds(FirstMinute);
        }
        catch (OperationCanceledException)
        {
            Note($"closes the game with {(Aim.TopPanel is { } panel ? panel.Node.Name : game.SceneName)} on screen");
        }
        finally
        {
            game.FramePlayed -= CloseInTime;
        }

        void CloseInTime()
        {
            if (game.SecondsPlayed >= end)
                throw new OperationCanceledException();
        }
    }

    /// <summary>Takes up what he has left open, and leaves the game open in another place: each night of a week in another.</summary>
    private void ContinueWhereLeft(int dayOfWeek)
    {
        if (MainSceneManager.instance is null && Cook.IsNeeded)
        {
            game.TapWhenReady(ResumeButton);
            CookToTheEnd();
        }
        leavesAt = dayOfWeek switch { 1 => Common.DailyRewardPanel, 2 => Common.GrowthPackagePanel, _ => null };
        Settle();
        switch (dayOfWeek)
        {
            case 3:
                if (!FestivalActivityData.Instance.IsMapOpen)
                    FestivalWays.BeginFestival();
                game.ComeToFestival();
                break;
            case 4:
                game.ReturnToYacht();
                break;
            case 5:
                game.EnterLevel(NextKey());
                break;
            case LastOfWeek:
                CountGifts();
                break;
        }
        Note($"leaves the game open with {(Aim.TopPanel is { } panel ? panel.Node.Name : game.SceneName)} on screen");
    }
}
