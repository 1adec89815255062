/*
 * Parses the label's bracket markup into the text to show, the ranges of its links and the places
 * kept for pictures, and lays child nodes over those places. Text, links and pictures share one
 * parse, because the links and pictures are indexes into exactly that built text. After an update
 * the children are rebuilt if the parse is new, moved if the parse or the bounds changed, and the
 * emojis get their current frame.
 */
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI.Dialogs;

namespace Harborbite.UI.Texts;

/// <summary>A label with links, emojis, pictures and whole objects in its text, as <see cref="BracketMarkup"/> describes them.</summary>
public sealed class GText : Label, IClickHandler
{
    private const int EmojiFramesPerSecond = 8;

    private readonly List<(Node Holder, EmojiInfo Info)> pictures = [];
    private readonly List<(Image Image, Sprite?[] Frames)> emojis = [];
    private (string Text, float FontSize) parsed;
    private BracketMarkup? filledFor;
    private Rect positionedFor;

    /// <summary>Finishes a picture; it is given the picture's path.</summary>
    public Action<Image, string>? EmojiFillHandler { get; set; }

    /// <summary>Finishes an object; it is given the object's holder and its template's path.</summary>
    public Action<Node, string>? CustomFillHandler { get; set; }

    /// <summary>Raised with the target of a link that was clicked.</summary>
    public Signal<string> HrefClick { get; } = new();

    protected override string ShownText => Markup.Text;

    /// <summary>
    /// Parses again only when the text or font size differs from the last parse. Each parse is a
    /// new object, and AfterUpdate compares that identity to notice outdated pictures.
    /// </summary>
    private BracketMarkup Markup
    {
        get
        {
            if (field is null || parsed != (Text, FontSize))
            {
                parsed = (Text, FontSize);
                field = new BracketMarkup(Text, (int)FontSize, Session.Get<EmojiTable>().Emojis.ContainsKey);
            }
            return field;
        }
    }

    /// <summary>Only the links catch the pointer.</summary>
    public override bool Contains(Vector2 point) => base.Contains(point) && UrlAt(point) is not null;

    void IClickHandler.PointerClicked(PointerEvent pointer)
    {
        if (UrlAt(pointer.PositionIn(Node)) is not { } url)
            return;
        HrefClick.Raise(url);
        // A numeric target from 1 up also opens a page: "3" raises the signal and opens page 3,
        // while "0" or "shop" only raises it.
        if (int.TryParse(url, out int page) && page >= 1)
            Common.OpenWebInGame((EWebType)page);
    }

    protected override void AfterUpdate()
    {
        bool isNew = filledFor != Markup;
        if (isNew)
            CreatePictures();
        if (isNew || positionedFor != Bounds)
            PositionPictures();
        // With 5 frames, at 1.5 seconds, 12 % 5 picks frame 2. The table refuses emojis without
        // frames, so the divisor is not zero.
        foreach ((Image image, Sprite?[] frames) in emojis)
            image.Sprite = frames[(long)(Time.Now * EmojiFramesPerSecond) % frames.Length];
    }

    /// <summary>
    /// Without a hit the default HrefInfo comes back, whose Url is null.
    /// </summary>
    private string? UrlAt(Vector2 point) =>
        Markup.Hrefs.FirstOrDefault(href => BoxesOf(href.Start, href.End).Exists(box => box.Contains(point))).Url;

    private void CreatePictures()
    {
        pictures.ForEach(old => old.Holder.Destroy());
        pictures.Clear();
        emojis.Clear();
        filledFor = Markup;
        foreach (EmojiInfo info in filledFor.Pictures)
        {
            bool isObject = info.Type == MatchType.CustomFill;
            // Objects are numbered apart from emojis and textures, which share one count: emoji,
            // object, texture become emoji_0, custom_0, emoji_1.
            int number = pictures.Count(other => other.Info.Type == MatchType.CustomFill == isObject);
            var holder = new Node($"{(isObject ? "custom" : "emoji")}_{number}", Node);
            pictures.Add((holder, info));
            FillHolder(holder, info);
        }
    }

    private void FillHolder(Node holder, EmojiInfo info)
    {
        if (info.Type == MatchType.Emoji)
        {
            Sprite?[] frames = [.. Session.Get<EmojiTable>().Emojis[info.Link].Paths.Select(Assets.Load<Sprite>)];
            emojis.Add((holder.Add<Image>(), frames));
        }
        else if (info.Type == MatchType.Texture)
        {
            Image image = holder.Add<Image>();
            image.Sprite = Assets.Load<Sprite>(info.Link);
            image.Enabled = image.Sprite is not null;
            // Runs even if no sprite was loaded; the image is then disabled, so a handler that
            // supplies its own must enable it.
            EmojiFillHandler?.Invoke(image, info.Link);
        }
        else
        {
            if (Assets.Load<Template>(info.Link)?.Instantiate(holder) is { } made)
            {
                made.LocalPosition = Vector2.Zero;
                made.Scale = Vector2.One;
            }
            CustomFillHandler?.Invoke(holder, info.Link);
        }
    }

    private void PositionPictures()
    {
        positionedFor = Bounds;
        foreach ((Node holder, EmojiInfo info) in pictures)
        {
            // The box at the quad tag's first index is the room kept for the picture. Without a
            // box the holder shrinks to zero size.
            Rect box = BoxesOf(info.Index, info.Index + 1).FirstOrDefault();
            holder.Size = box.Size;
            holder.LocalPosition = box.Center;
        }
    }
}
