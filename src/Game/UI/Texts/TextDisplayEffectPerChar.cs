/*
 * Takes the label's text on the first successful play, empties the label and appends the text
 * again piece by piece, with the typed length kept in a field so that a later play can resume.
 */
using System.Globalization;
using Harborbite.Engine.Text;

namespace Harborbite.UI.Texts;

/// <summary>Types its label's text out, once: after an interruption it goes on where it stopped.</summary>
public sealed class TextDisplayEffectPerChar : Component
{
    private string whole = "";
    private int typedLength;

    public void PlayDisplayEffect(float charGapTime)
    {
        if (Node.Get<Label>() is not { Text.Length: > 0 } label || !Node.IsActiveInTree)
            return;
        if (whole == "")
        {
            whole = label.Text;
            label.Text = "";
        }
        // Two routines running together would both append from the shared position.
        StopRoutines();
        Run(Type(label, charGapTime));
    }

    private IEnumerator<Wait> Type(Label label, float gapTime)
    {
        Log.Info(" DisplayEffect ");
        while (typedLength < whole.Length)
        {
            // Steps by text element, so an emoji of two chars is typed whole and advances the
            // position by 2.
            string character = StringInfo.GetNextTextElement(whole, typedLength);
            label.Text += character;
            typedLength += character.Length;
            yield return Wait.Seconds(gapTime);
        }
    }
}
