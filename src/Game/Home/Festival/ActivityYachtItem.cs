/*
 * Draws one spot of the deck and remembers which skin it shows. Preview changes the look and
 * starts a glow that Update drives; SaveSkin stores the look shown, and ShowSaved returns to the
 * stored one, both ending the glow.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Home.Festival;

/// <summary>A spot of the festival deck. It shows its plain look or a festival's skin, and glows while the player chooses.</summary>
public sealed class ActivityYachtItem : Component
{
    private const int WithMovement = 2;
    private const float GlowSeconds = 1.5f;
    private const float Glow = 0.15f;

    [Child("Picture")]
    private readonly Image picture = null!;

    private Node? look;
    /// <summary>
    /// The last skin that could be shown, and the one SaveSkin stores.
    /// </summary>
    private int selectSkinID = ActivityYachtData.Plain;
    /// <summary>
    /// Seconds into the current pulse; null means no glow.
    /// </summary>
    private float? glowing;

    public int Id { get; set; }

    /// <summary>
    /// Half the picture's height above the node, in world units: a height of 300 at scale 0.01
    /// gives 1.5.
    /// </summary>
    public Vector2 Middle => Node.Position + new Vector2(0, picture.Node.Size.Y / 2 * Node.WorldScale.Y);

    public void ShowSaved()
    {
        StopHighLight();
        ChangeSkin(ActivityYachtData.GetItemUseSkinIndexByID(Id));
    }

    /// <summary>Shows a skin without keeping it.</summary>
    public void Preview(int skinID)
    {
        ChangeSkin(skinID);
        glowing = 0;
        Tween.StopAll(Node);
        Node.ScaleThrough([(0.96f, 0.2f), (1.03f, 0.2f), (0.99f, 0.2f), (1, 0.2f)]);
    }

    public void SaveSkin()
    {
        StopHighLight();
        ActivityYachtData.SaveSkinID(Id, selectSkinID);
        TaskEvents.Report(EActivityTaskType.ReplaceSkin);
        ReplaceSkinAnimHandle.PlayReplaceSkinAnim(this, Middle);
    }

    protected override void Update(float seconds)
    {
        if (glowing is not { } time)
            return;
        glowing = (time + seconds) % GlowSeconds;
        // Rises from 0 to 1 in the first half and falls back in the second: at 0.375 s the light
        // is 0.075, at 0.75 s 0.15, at 1.125 s 0.075 again.
        float share = 2 * time / GlowSeconds;
        Light(Glow * (share > 1 ? 2 - share : share));
    }

    private void ChangeSkin(int skinID)
    {
        // Without a path for this skin the old look and selectSkinID both stay, so they keep
        // matching.
        if (CDManager.Table<ActivityYachtDecoInfoTable>().GetActivityYachtDecoDecorationPath(Id, skinID, out int type) is not { } name)
            return;
        selectSkinID = skinID;
        look.Alive()?.Destroy();
        // Only type 2 is built from a template. If that does not load, look is null and the plain
        // picture takes over.
        look = type == WithMovement ? Assets.Load<Template>(Common.ActivityYachtPrefabPath + name)?.Instantiate(Node) : null;
        picture.Node.Active = look is null;
        if (look is null)
            picture.Sprite = Assets.Load<Sprite>(Common.ActivityYachtSkinsPath + name);
    }

    private void StopHighLight()
    {
        glowing = null;
        Light(0);
    }

    /// <summary>
    /// Goes through the images below the node, so a look built from a template glows too.
    /// </summary>
    private void Light(float strength) => Node.AllBelow<Image>().ForEach(image => image.Highlight = strength);
}
