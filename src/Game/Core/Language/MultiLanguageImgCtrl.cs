using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;

namespace Harborbite.Core.Language;

/// <summary>Shows the picture, at the position, of the language that was in use when the object first appeared.</summary>
public sealed class MultiLanguageImgCtrl : Component
{
    private int languageTypeIdx = (int)LanguageType.English;

    /// <summary>"logo" stands for the pictures logo/logo_0 to logo/logo_10.</summary>
    public string ImgName { get; set; } = "";

    /// <summary>A position for each <see cref="LanguageType"/>; in a language beyond the list the object stays where it is.</summary>
    public Vector2[] OffsetPos { get; set; } = [];

    public void changeSprte()
    {
        if (ImgName == "")
            return;
        if (Node.Get<Image>() is { } image)
        {
            image.Sprite = Assets.Load<Sprite>($"Assets/Textures/UI/MultiLanguage/{ImgName}/{ImgName}_{languageTypeIdx}.png");
            image.SetNativeSize();
        }
        changePos();
    }

    public void changePos()
    {
        if (languageTypeIdx < OffsetPos.Length)
            Node.LocalPosition = OffsetPos[languageTypeIdx];
    }

    protected override void Start()
    {
        int language = (int)LanguageManager.Instance.CurrentLanguage;
        if (language >= 0)
            languageTypeIdx = language;
        changeSprte();
    }
}
