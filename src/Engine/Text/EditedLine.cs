using System.Globalization;

namespace Harborbite.Engine.Text;

/// <summary>Decides on a typed character: returns the one to insert at <paramref name="index"/>, or '\0' to drop it.</summary>
public delegate char CharacterValidator(string text, int index, char typed);

/// <summary>One line of text with its caret and selection. The caret never stands inside a character that takes several units.</summary>
internal sealed class EditedLine
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The end of the selection that stays in place; without a selection it is the caret.</summary>
    public int Anchor { get; private set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public void Reset(string text)
    {
        Text = text;
        MoveTo(text.Length, select: false);
    }

    public void MoveTo(int index, bool select)
    {
        Caret = Math.Clamp(index, 0, Text.Length);
        if (!select)
            Anchor = Caret;
    }

    public void Step(bool forwards, bool select)
    {
        bool leavesSelection = Caret != Anchor && !select;
        int edge = forwards ? SelectionEnd : SelectionStart;
        MoveTo(leavesSelection ? edge : Neighbour(forwards), select);
    }

    public void SelectAll()
    {
        Anchor = 0;
        Caret = Text.Length;
    }

    /// <summary>Removes the selection, or else the character after or before the caret.</summary>
    public void Erase(bool forwards)
    {
        if (Caret == Anchor)
            Caret = Neighbour(forwards);
        Text = Text.Remove(SelectionStart, SelectionEnd - SelectionStart);
        MoveTo(SelectionStart, select: false);
    }

    /// <summary>Puts what was typed in place of the selection, as far as the validator and the limit (0: none) let it.</summary>
    public void Insert(string typed, int limit, CharacterValidator? validator)
    {
        if (Caret != Anchor)
            Erase(forwards: true);

        var characters = StringInfo.GetTextElementEnumerator(typed);
        while (characters.MoveNext())
        {
            var units = characters.GetTextElement();
            if (validator is not null)
                units = string.Concat(units.Select(unit => validator(Text, Caret, unit)).Where(unit => unit != '\0'));
            if (units.Any(char.IsControl) || (limit > 0 && Text.Length + units.Length > limit))
                continue;

            Text = Text.Insert(Caret, units);
            MoveTo(Caret + units.Length, select: false);
        }
    }

    private int Neighbour(bool forwards) => forwards
        ? Caret + StringInfo.GetNextTextElementLength(Text, Caret)
        : StringInfo.ParseCombiningCharacters(Text).LastOrDefault(start => start < Caret);
}
