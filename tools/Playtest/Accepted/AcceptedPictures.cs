/*
 * Compares two sets of descriptions by picture, then by part, then by path within a part, and
 * yields a Difference for each deviation. The three FindDifferences methods hand down from one
 * level to the next. Null on one side of a Difference means that the thing is missing there. What
 * the accepted pictures leave to chance is gathered once in the constructor and then passed over
 * in all pictures.
 */
namespace Harborbite.Playtest.Accepted;

/// <summary>Holds what is seen and heard against what was accepted.</summary>
public sealed class AcceptedPictures
{
    /// <summary>The most looks with which a new part is introduced.</summary>
    private const int MaxListed = 5;

    private readonly Dictionary<string, Description> accepted;

    /// <summary>A gull that cries by chance in one picture can do so in any, and so can a guest come in.</summary>
    private readonly HashSet<string> chanceSounds, chanceParts;

    public AcceptedPictures(IReadOnlyCollection<Description> accepted)
    {
        // Names have to be unique among the accepted pictures, as ToDictionary throws on a second
        // one.
        this.accepted = accepted.ToDictionary(one => one.Name);
        List<KeyValuePair<string, Looks>> parts = [.. accepted.SelectMany(one => one.Parts)];
        chanceParts = [.. parts.Where(part => part.Value.LeavesToChance("")).Select(part => part.Key)];
        chanceSounds =
        [
            .. parts.Where(part => part.Key == Description.Sound).SelectMany(part => part.Value)
                .Where(sound => sound.Value == Looks.ByChance).Select(sound => sound.Key),
        ];
    }

    /// <param name="isDue">Whether an accepted picture that is not there now should be.</param>
    public IEnumerable<(string Picture, Difference Difference)> FindDifferences(
        IReadOnlyCollection<Description> present, Predicate<Description> isDue)
    {
        foreach (Description picture in present)
        {
            if (!accepted.TryGetValue(picture.Name, out Description? before))
                yield return (picture.Name, new Difference("", null, string.Join(", ", picture.Parts.Keys)));
            else
            {
                foreach (Difference difference in FindDifferences(before, picture))
                    yield return (picture.Name, difference);
            }
        }
        HashSet<string> names = [.. present.Select(picture => picture.Name)];
        // A missing picture counts only if it was due, so a run that visits a few stops does not
        // report the rest as gone.
        foreach (Description gone in accepted.Values.Where(old => !names.Contains(old.Name) && isDue(old)))
            yield return (gone.Name, new Difference("", string.Join(", ", gone.Parts.Keys), null));
    }

    private static string ListLooks(Looks looks) => string.Join(", ", looks.Values.Take(MaxListed));

    private IEnumerable<Difference> FindDifferences(Description before, Description after)
    {
        foreach (string part in before.Parts.Keys.Union(after.Parts.Keys).Except(chanceParts))
        {
            Looks? old = before.Parts.GetValueOrDefault(part);
            Looks? now = after.Parts.GetValueOrDefault(part);
            if (old is not null && now is not null)
            {
                foreach (Difference difference in FindDifferences(part, old, now))
                    yield return difference;
            }
            else if (now is not null)
            {
                yield return new Difference(part, null, ListLooks(now));
            }
            else if (old!.Values.Any(look => look != Looks.ByChance))
            {
                // A part that is gone is passed over if all its looks were left to chance, since
                // it may simply not have happened this time.
                yield return new Difference(part, ListLooks(old), null);
            }
        }
    }

    /// <summary>Who clicks where is not the game's affair.</summary>
    private bool IsIgnored(string sound, string? was, string? now)
    {
        // A click is passed over if it is missing on one side, but reported if both have it with
        // looks that disagree. Other sounds are passed over if any accepted picture left them to
        // chance.
        if (!FrameDescriber.IsClick(sound))
            return chanceSounds.Contains(sound);
        return was is null || now is null;
    }

    private IEnumerable<Difference> FindDifferences(string part, Looks before, Looks after)
    {
        // What hangs on an object comes and goes with it.
        string? reported = null;
        // The order puts an object before what hangs on it, which the check against the reported
        // path relies on.
        foreach (string path in before.Keys.Union(after.Keys).Order(before.Comparer))
        {
            string? was = before.GetValueOrDefault(path);
            string? now = after.GetValueOrDefault(path);
            if (Looks.Agree(was, now) || before.LeavesToChance(path) || (reported is not null && Looks.IsWithin(path, reported)))
                continue;
            if (part == Description.Sound && IsIgnored(path, was, now))
                continue;
            // Only a path that came or went silences what lies within it. After a mere change of
            // look this is null again, so the paths below are still compared.
            reported = was is null || now is null ? path : null;
            yield return new Difference($"{part} {path}".Trim(), was, now);
        }
    }
}
