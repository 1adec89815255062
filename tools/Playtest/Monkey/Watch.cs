using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Monkey;

/// <summary>An invariant that has to see every frame, as what it is about may be over by the player's next move.</summary>
public abstract class Watch : IInvariant
{
    private App? watched;

    /// <summary>What was wrong in some frame.</summary>
    protected string? Breach { get; set; }

    public virtual string? Check(GameDriver game)
    {
        if (watched != game.App)
        {
            watched = game.App;
            Begin();
            watched.EveryFrame(FramePhase.Input, WatchInput);
            watched.EveryFrame(FramePhase.End, WatchOutcome);
        }
        return Breach;
    }

    /// <summary>The game has started anew, and with it the count of its frames.</summary>
    protected virtual void Begin()
    {
    }

    /// <summary>The frame's input is known, and no component has been stepped yet.</summary>
    protected virtual void WatchInput()
    {
    }

    protected abstract void WatchOutcome();
}
