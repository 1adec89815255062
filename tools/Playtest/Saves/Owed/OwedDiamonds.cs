using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>Diamonds that a player without any others gets on a city map.</summary>
public abstract class OwedDiamonds : IOwed
{
    public abstract string Name { get; }

    public abstract int Due { get; }

    public int Had => PlayerRuntimeData.PlayerDiamons();

    public virtual bool IsSent => true;

    public virtual void Approach(GameDriver game)
    {
        GoToMap(game);
        PlayerRuntimeData.PlayerDiamons(0, IsInc: false);
        Prepare(game);
    }

    public abstract void Earn(GameDriver game);

    public virtual void Take(GameDriver game)
    {
    }

    /// <summary>Goes to where they can be had, from the title of any start.</summary>
    protected virtual void GoToMap(GameDriver game) => game.EnterBareCity(new LevelStart(22));

    /// <summary>Does all that comes before the last step.</summary>
    protected abstract void Prepare(GameDriver game);
}
