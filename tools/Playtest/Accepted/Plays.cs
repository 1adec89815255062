namespace Harborbite.Playtest.Accepted;

/// <summary>Finds out what does not depend on chance, by holding plays with different luck against each other.</summary>
public static class Plays
{
    /// <param name="plays">The descriptions of all plays, of which those of one name belong together.</param>
    public static List<Description> Common(IEnumerable<Description> plays) =>
        [.. plays.GroupBy(one => one.Name, (_, same) => Common([.. same]))];

    /// <summary>Takes the sounds that can come at any time, such as a gull's, out of the descriptions, and answers them.</summary>
    public static Looks TakeChanceSounds(IEnumerable<Description> descriptions)
    {
        List<Looks> heard = [.. descriptions.Select(one => one.Parts.GetValueOrDefault(Description.Sound)).OfType<Looks>()];
        var chance = new Looks(heard.SelectMany(sounds => sounds)
            .Where(sound => sound.Value == Looks.ByChance && !FrameDescriber.IsClick(sound.Key)).DistinctBy(sound => sound.Key));
        foreach (Looks sounds in heard)
        {
            foreach (string sound in sounds.Keys.Where(sound => chance.ContainsKey(sound) || sounds[sound] == Looks.ByChance).ToList())
                sounds.Remove(sound);
        }
        return chance;
    }

    private static Description Common(List<Description> plays)
    {
        SortedDictionary<string, Looks> parts = new(StringComparer.Ordinal);
        foreach (string part in plays.SelectMany(play => play.Parts.Keys).Distinct())
        {
            List<Looks> looks = [.. plays.Select(play => play.Parts.GetValueOrDefault(part) ?? [])];
            var common = new Looks();
            foreach (string path in looks.SelectMany(play => play.Keys).Distinct())
                common[path] = Looks.Common([.. looks.Select(play => play.GetValueOrDefault(path))]);
            parts[part] = part == Description.Sound ? common : new Looks(Gather([.. common], ""));
        }
        return plays[0] with { Parts = parts };
    }

    /// <summary>Leaves a whole branch to chance if most of it is.</summary>
    private static IEnumerable<KeyValuePair<string, string>> Gather(List<KeyValuePair<string, string>> branch, string path)
    {
        int changing = branch.Count(look => look.Value == Looks.ByChance);
        if (changing == 0)
            return branch;
        if (changing * 2 > branch.Count)
            return [KeyValuePair.Create(path, Looks.ByChance)];
        return branch.GroupBy(look => Looks.NextBelow(path, look.Key))
            .SelectMany(below => below.Key == path ? below : Gather([.. below], below.Key));
    }
}
