namespace Harborbite.Core.Language;

/// <summary>On request moves its object to the position for the language in use, or hides it if that language has none.</summary>
public sealed class MultiLanguagePos : Component
{
    /// <summary>A position for each <see cref="LanguageType"/>.</summary>
    public Vector2[] MultiLangPos { get; set; } = [];

    public void RefreshIconPosition()
    {
        int language = (int)LanguageManager.Instance.CurrentLanguage;
        Node.Active = language >= 0 && language < MultiLangPos.Length;
        if (Node.Active)
            Node.LocalPosition = MultiLangPos[language];
    }
}
