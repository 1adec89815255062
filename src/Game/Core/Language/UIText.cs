using Harborbite.Engine.Text;

namespace Harborbite.Core.Language;

/// <summary>Shows the text of a key on a label.</summary>
public sealed class UIText : Component
{
    private const char NoBreakSpace = '\u00A0';

    [RefersToText]
    public int Key { get; set; }

    /// <summary>The label to write on; the object's own unless set.</summary>
    public Label? Txt { get; set; }

    /// <summary>Keeps the line from breaking at spaces.</summary>
    public bool IsNoPlace { get; set; }

    public void ChangeKey(int newKey, bool isNow = true)
    {
        Key = newKey;
        if (isNow)
            ChangeTxt();
    }

    public void ChangeTxt()
    {
        Txt = Txt.Alive() ?? Node.Get<Label>();
        if (Txt is null)
        {
            Node.Active = false;
            Log.Error($"{Node.Name} can't find the Text.");
            return;
        }

        string text = LanguageManager.Instance.GetText(Key);
        Txt.Text = IsNoPlace ? text.Replace(' ', NoBreakSpace) : text;
    }

    protected override void Created() => ChangeTxt();
}
