using Harborbite.ConfigureTable;

namespace Harborbite.Core.Features;

/// <summary>
/// Something that goes on beside the levels: an event, a kind of task, an offer. The game raises its moments and knows no feature
/// by name; a feature overrides those that concern it, and has one line in <c>GameFeatures</c>.
/// </summary>
public abstract class Feature
{
    /// <summary>The save record is in place: at start, and again after the cloud copy has replaced it.</summary>
    public virtual void SaveLoaded()
    {
    }

    /// <summary>The last chance to put into the record what is kept outside it. It comes often, and must not ask for a save.</summary>
    public virtual void BeforeSave()
    {
    }

    /// <summary>Start-up has settled which save is played.</summary>
    public virtual void GameStarted()
    {
    }

    public virtual void LoggedIn()
    {
    }

    /// <summary>The program is minimised or ends. It may come more than once.</summary>
    public virtual void GameLeft()
    {
    }

    /// <summary>The program is no longer minimised, and the clocks have caught up.</summary>
    public virtual void GameResumed()
    {
    }

    /// <summary>Other progress or another account has taken the place of the one that was played.</summary>
    public virtual void PlayerChanged()
    {
    }

    /// <summary>Every fixed step, in every scene.</summary>
    public virtual void Tick()
    {
    }

    /// <summary>The player's own calendar has turned.</summary>
    public virtual void NewDay()
    {
    }

    /// <summary>The kitchen is set up and the heart is staked; play begins next.</summary>
    public virtual void LevelBegan(LevelInfo level)
    {
    }

    /// <summary>A level was won and paid, lost or left. What is changed now is saved together with that.</summary>
    public virtual void LevelEnded(LevelOutcome outcome)
    {
    }

    /// <summary>A city's map is built. What is to open by itself on it is <see cref="GetNews">news</see>.</summary>
    public virtual void MapEntered(int city)
    {
    }

    /// <summary>
    /// What the feature would show next by itself on a city's map, if anything. It is asked more than once in an entry, and often without
    /// being shown, so only <see cref="MapNews.Show"/> may note that it was seen.
    /// </summary>
    public virtual MapNews? GetNews() => null;

    /// <summary>The player has done something that a task may ask for; see <see cref="TaskEvents"/>.</summary>
    public virtual void TaskProgressed(Enum task, int amount)
    {
    }
}

/// <summary>A feature that exists once in each start of the game.</summary>
public abstract class Feature<T> : Feature
    where T : Feature<T>, new()
{
    public static T Instance => Session.Get<T>();
}
