using Harborbite.ConfigureTable;
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Tutorial;

namespace Harborbite.Home;

/// <summary>A piece of the yacht's furniture, or a heap of junk. A tap uses it, and a hold opens its skins.</summary>
public sealed class YachtItem : Component, IPressHandler, IClickHandler
{
    private const float EffectSeconds = 3;
    private const float RoomForSkins = 1;
    private const float VanishSeconds = 0.6f;

    /// <summary>The shape by which a lesson knows the piece.</summary>
    [Child] private readonly HitArea hold = null!;
    [Child("Picture")] private readonly Image picture = null!;
    [Child("Dust")] private readonly Node dust = null!;

    private Node? playing;

    public int ItemID { get; set; }

    /// <summary>What is seen on the piece for a moment when it is tapped.</summary>
    public Template? Effect { get; set; }

    /// <summary>The panel that a tap opens.</summary>
    public string? Window { get; set; }

    /// <summary>The middle of the picture, also while the piece is not there yet.</summary>
    public Vector2 Middle
    {
        get
        {
            float height = PictureOf(ItemID, IsJunk ? 0 : 1)?.Size.Y ?? 0;
            return Node.Position + new Vector2(0, height / 2 * Node.WorldScale.Y);
        }
    }

    /// <summary>What the camera looks at so that the piece stands above its skins.</summary>
    public Vector2 Place => Middle - new Vector2(0, RoomForSkins);

    public bool IsJunk => Table.GetInitial(ItemID);

    private static YachtDecoInfoTable Table => CDManager.Table<YachtDecoInfoTable>();

    public static string PicturePath(string skin) => $"Assets/Home/Textures/HomeItems/{skin}";

    /// <summary>A skin's picture, which also serves as its icon. Junk has only one, of the number 0.</summary>
    public static Sprite? PictureOf(int item, int skin)
    {
        string? name = skin > 0 ? Table.GetSkinIconName(item, skin) : Table.GetHomeItemSourceSkinName(item);
        return name is null ? null : Assets.Load<Sprite>(PicturePath(name));
    }

    /// <summary>Shows a skin without putting it on; 0 takes the piece away.</summary>
    public void Preview(int skin)
    {
        bool isShown = skin > 0 || IsJunk;
        Node.Active = isShown;
        if (!isShown)
            return;
        picture.Sprite = PictureOf(ItemID, IsJunk ? 0 : skin);
        Vector2 size = picture.Sprite?.Size ?? default;
        picture.Node.Size = size;
        hold.Size = size;
        hold.Offset = new Vector2(0, size.Y / 2);
    }

    public void Bounce() => picture.Node.ScaleThrough([(1.08f, 0.1f), (0.96f, 0.1f), (1.03f, 0.08f), (1, 0.08f)]);

    public void PopUp()
    {
        picture.Node.Scale = new Vector2(0.3f);
        picture.Node.ScaleThrough([(1.12f, 0.25f), (0.95f, 0.12f), (1, 0.1f)]);
    }

    /// <summary>Takes junk away in a cloud of dust.</summary>
    public void Vanish()
    {
        VoiceManager.PlayReplaceSkin();
        dust.Active = true;
        picture.Node.ShakeTurn(4, VanishSeconds / 2);
        picture.Node.ScaleThrough([(1.06f, VanishSeconds / 2), (0, VanishSeconds / 2)]);
    }

    /// <summary>Plays what the piece does when it is used.</summary>
    public void PlayEffect()
    {
        if (Node.Get<ClipPlayer>() is { IsPlaying: false } motion)
            motion.Play();
        if (Effect is null || playing.Alive() is not null)
            return;
        playing = Effect.Instantiate(Node);
        After(EffectSeconds, playing.Destroy);
    }

    void IPressHandler.PointerDown(PointerEvent pointer)
    {
        if (!IsJunk && !BeginnerGuideManager.IsTutorialOpening)
            HomeTouchAction.OfMainCamera?.BeginHold(this);
    }

    void IPressHandler.PointerUp(PointerEvent pointer) => HomeTouchAction.OfMainCamera?.EndHold();

    void IClickHandler.PointerClicked(PointerEvent pointer)
    {
        VoiceManager.PlayHomeItemClick();
        Bounce();
        YachtItemManager.Instance.OnTouchYachtItem(ItemID);
    }
}
