/*
 * Turns Clip elements into finished clips, with their tracks, events and switches. Read first
 * gathers the elements by name, then checks the links between them, and only then reads each clip,
 * because a clip can be like one that comes later. IClipTargets supplies the numbers for objects
 * and pictures, so the same reading serves puppets and sets of clips. Mistakes are reported with
 * their place and reading goes on with a fallback value.
 */
using System.Xml.Linq;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Content.Animation;

/// <summary>What the tracks of clips can point at. A name that is not there throws a <see cref="FormatException"/>.</summary>
internal interface IClipTargets
{
    /// <summary>
    /// The number is stored in the track as its target.
    /// </summary>
    int ResolveTarget(string path);

    /// <summary>The part that a mirror shows in the place of this one.</summary>
    string OtherSide(string path) => path;

    /// <summary>
    /// The number becomes the value of a keyframe in the picture channel.
    /// </summary>
    int ResolvePicture(int target, string name, SourcePlace place);

    /// <summary>Whether the target lets clips change this channel.</summary>
    bool Allows(int target, Channel channel) => true;
}

/// <summary>Turns Clip elements into clips, for puppets and players alike.</summary>
internal sealed class ClipReader(AnimationXml xml, IClipTargets targets)
{
    /// <summary>
    /// Serves both as the list of allowed attributes and as the filter for them. Apart from "scale"
    /// and "color", a name here has to match a member of Channel, in any case of letters.
    /// </summary>
    private const string ChannelNames = "x y turn angle scale scaleX scaleY alpha color mirror shown picture";

    /// <summary>The attributes of a clip that name those it is played with.</summary>
    private static readonly IReadOnlyList<string> linking = ["next", "with", "habits"];

    private readonly OrderedDictionary<string, XElement> named = [];

    /// <summary>Of two elements with one name the later holds, in the place of the first.</summary>
    public Clip[] Read(IEnumerable<XElement> elements)
    {
        foreach (XElement element in elements)
        {
            string name = xml.Need(element, "name", "");
            // Two of one name under the same parent are a mistake. Under different parents the
            // later one replaces the earlier: walk and idle, then another walk, leaves the new
            // walk in first place.
            if (named.TryGetValue(name, out XElement? earlier) && earlier.Parent == element.Parent)
                xml.Fault(element, $"there is already a clip \"{name}\"");
            named[name] = element;
        }

        // Links are checked once all names are known, so they can point forward. An element that
        // was replaced is no longer among these.
        IEnumerable<XElement> all = named.Values;
        foreach (XAttribute link in linking.SelectMany(name => all.Attributes(name)).Concat(all.Elements("Switch").Attributes("to")))
        {
            foreach (string missing in xml.Get<string[]>(link, []).Where(clip => !named.ContainsKey(clip)))
                xml.Fault(link, $"there is no clip \"{missing}\"");
        }
        return [.. named.Select(entry => ReadClip(entry.Key, entry.Value))];
    }

    private Clip ReadClip(string name, XElement source)
    {
        List<XElement> lineage = xml.Lineage(source, named);
        // A clip that is like another may add moves and mirror what it takes over, but its length,
        // speed, events and switches come from the first model.
        foreach (XElement derived in lineage.Where(each => each.Attribute("like") is not null))
            xml.Allow(derived, "name like mirrored", "Move");
        XElement element = lineage[0];

        // It has no first model, which has been reported.
        if (element.Attribute("like") is not null)
            return new Clip(name, Length: 1);
        xml.Allow(element, "name length loop speed anywhere next with habits every fade", "Move Event Switch");
        float length = xml.Need(element, "length", 1f);
        float speed = xml.Get(element, "speed", 1f);
        // Reported without a stop; the clip is still read with these values.
        if (length <= 0 || speed <= 0)
            xml.Fault(element, "expected a length and a speed above 0");
        bool loop = xml.Get(element, "loop", false);
        Vector2 pause = xml.Get(element, "every", Vector2.Zero);
        // OrderBy is stable, so tracks other than angles keep the order from the first model on,
        // and events at the same moment keep that of the file.
        return new Clip(name, length)
        {
            Loop = loop,
            Speed = speed,
            Anywhere = xml.Get(element, "anywhere", false),
            Next = (string?)element.Attribute("next"),
            With = xml.Get<string[]>(element, "with", []),
            Habits = xml.Get<string[]>(element, "habits", []),
            ShortestPause = pause.X,
            LongestPause = pause.Y,
            Fade = xml.Get(element, "fade", 0f),
            // An angle replaces the rest's, so it has to come before the turns that add to it.
            Tracks = [.. ReadTracks(lineage, length, loop).OrderBy(track => track.Channel != Channel.Angle)],
            Events = [.. element.Elements("Event").Select(moment => ReadEvent(moment, length)).OrderBy(moment => moment.Time)],
            Switches = [.. element.Elements("Switch").Select(ReadSwitch)],
        };
    }

    /// <summary>The tracks of a clip and of all that it is like, from the first model on.</summary>
    private List<Track> ReadTracks(List<XElement> lineage, float length, bool loop)
    {
        List<Track> tracks = [];
        for (int i = 0; i < lineage.Count; i++)
        {
            // Each clip further down the line can mirror what it takes over, and two mirrors cancel out.
            int mirrors = lineage.Skip(i + 1).Count(derived => xml.Get(derived, "mirrored", false));
            // Say B is like A, C is like B, and both are mirrored. In C the moves of A meet two
            // mirrors and stay as written, those of B meet one and are turned, and C's own meet
            // none.
            foreach (XElement move in lineage[i].Elements("Move"))
                tracks.AddRange(ReadMove(move, length, loop, isMirrored: mirrors % 2 > 0));
        }
        return tracks;
    }

    private List<Track> ReadMove(XElement move, float length, bool loop, bool isMirrored)
    {
        xml.Allow(move, $"path ease repeat lag {ChannelNames}");
        // Zero or less counts as 1, which also keeps the division below sound. A length of 2 with
        // a repeat of 4 gives keys that span 0.5 and start over.
        int repeat = Math.Max(1, xml.Get(move, "repeat", 1));
        var keys = new KeyList(length / repeat, Closed: loop || repeat > 1, xml.Get<Ease?>(move, "ease", null));
        List<Track> tracks = [];
        foreach (XAttribute attribute in move.Attributes().Where(a => ChannelNames.Split(' ').Contains(a.Name.LocalName)))
        {
            try
            {
                // ReadTracks is an iterator and runs while AddRange draws from it, so a
                // FormatException surfaces here, inside the try. One bad attribute leaves the
                // others of the move intact.
                tracks.AddRange(ReadTracks(attribute, keys, isMirrored));
            }
            catch (FormatException mistake)
            {
                xml.Fault(attribute, $"{attribute.Name}: {mistake.Message}");
            }
        }
        return tracks;
    }

    /// <summary>One attribute of a Move, for every object that the Move names.</summary>
    private IEnumerable<Track> ReadTracks(XAttribute attribute, KeyList keys, bool isMirrored)
    {
        XElement move = attribute.Parent!;
        float lag = xml.Get(move, "lag", 0f);
        // A period of 0 marks a track that does not start over.
        float period = keys.Closed ? keys.Span : 0;
        foreach (string path in xml.Get<string[]>(move, "path", ["."]))
        {
            // The path is swapped before it is resolved, so a mirrored move for one side is given
            // to the part opposite.
            int target = targets.ResolveTarget(isMirrored ? targets.OtherSide(path) : path);
            // A channel that the target does not allow is left out without a fault.
            foreach (Channel channel in ChannelsOf(attribute.Name.LocalName).Where(channel => targets.Allows(target, channel)))
            {
                // A mirror flips what has a left and a right: x="10" becomes -10, while y, scale
                // and the others stay as they are.
                bool isReversed = isMirrored && channel is (Channel.X or Channel.Turn or Channel.Angle);
                int sign = isReversed ? -1 : 1;
                // The text is read again for each channel, so a color gives three tracks, each of
                // which picks its own component.
                Keyframe[] values = keys.Read(attribute.Value, word => sign * ReadValue(word, target, channel, attribute));
                yield return new Track(target, channel, values, period, lag);
            }
        }
    }

    private static Channel[] ChannelsOf(string attribute) => attribute switch
    {
        "scale" => [Channel.ScaleX, Channel.ScaleY],
        "color" => [Channel.Red, Channel.Green, Channel.Blue],
        _ => [Enum.Parse<Channel>(attribute, ignoreCase: true)],
    };

    /// <summary>
    /// Keyframes hold numbers alone, so yes and no become 1 and 0 and a picture becomes its index.
    /// A word that does not parse throws, and ReadMove reports it.
    /// </summary>
    private float ReadValue(string word, int target, Channel channel, XAttribute source) => channel switch
    {
        Channel.Red => Color.Parse(word).R,
        Channel.Green => Color.Parse(word).G,
        Channel.Blue => Color.Parse(word).B,
        Channel.Mirror or Channel.Shown => Values.Parse<bool>(word) ? 1 : 0,
        Channel.Picture => targets.ResolvePicture(target, word, AnimationXml.PlaceOf(source)),
        _ => Values.Parse<float>(word),
    };

    private ClipEvent ReadEvent(XElement element, float length)
    {
        xml.Allow(element, "at name call");
        float time = xml.Need(element, "at", 0f);
        // Both ends are allowed, so an event can sit at the very start or end of the clip.
        if (time < 0 || time > length)
            xml.Fault(element, $"at: expected a time from 0 to {length}");
        // If both attributes are given, the call holds. If neither is, the missing "name" is
        // reported.
        bool isCall = element.Attribute("call") is not null;
        (string name, string? argument) = SignalBase.ParseCall(xml.Need(element, isCall ? "call" : "name", ""));
        return new ClipEvent(time, name, argument, isCall);
    }

    private ClipSwitch ReadSwitch(XElement element)
    {
        xml.Allow(element, "to when is");
        // Without "is" the switch waits for 1, the same as "true". A number such as 3 is taken as
        // it stands, and other text is reported and counts as 1.
        int value = (string?)element.Attribute("is") switch
        {
            null or "true" => 1,
            "false" => 0,
            _ => xml.Get(element, "is", 1),
        };
        return new ClipSwitch(xml.Need(element, "to", ""), xml.Need(element, "when", ""), value);
    }
}
