namespace Harborbite.Playtest.Driving;

// No run goes on for ever, not even one in which every wait ends.
public sealed partial class GameDriver
{
    private (string Name, double Hours, double End) chapter = ("The run", 1, TimeSpan.SecondsPerHour);

    /// <summary>What is being played, and all that is needed to play it again.</summary>
    internal string Story => $"{chapter.Name}\nSeed: {Options.Seed}\nLast inputs:\n{journal}";

    /// <summary>Says what the player sets out to do next, such as a day or a level, which has to end within so much play.</summary>
    public void BeginChapter(string name, double hours = 1) => chapter = (name, hours, SecondsPlayed + hours * TimeSpan.SecondsPerHour);

    private void FailWithoutEnd()
    {
        if (SecondsPlayed > chapter.End)
            throw Failure($"{chapter.Name}: no end after {chapter.Hours} h of play. It goes on in {Whereabouts.Here()}");
    }
}
