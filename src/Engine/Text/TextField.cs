using System.Diagnostics.CodeAnalysis;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Templates;

namespace Harborbite.Engine.Text;

/// <summary>One line that the player can edit. A click on it begins the editing; Enter or a click elsewhere ends it.</summary>
public sealed class TextField : Component, IPressHandler, IClickHandler
{
    private static readonly PerStart<TextField?> focused = new();

    private readonly EditedLine line = new();
    private TextFieldView view = null!;

    /// <summary>Neither the validator nor the limit applies to a text set here.</summary>
    [AllowNull]
    public string Text
    {
        get => line.Text;
        set
        {
            string before = line.Text;
            line.Reset(value ?? "");
            AnnounceChange(before);
        }
    }

    /// <summary>The most 16-bit units that can be typed; 0 sets no limit.</summary>
    public int Limit { get; set; }

    public CharacterValidator? Validator { get; set; }

    public LabelStyle Style { get; set; } = LabelStyle.Row;

    /// <summary>The room left and right of the text.</summary>
    public float Padding { get; set; } = 24;

    /// <summary>Shown while the field is empty.</summary>
    [Child("Placeholder", Optional = true)]
    public Label? Placeholder { get; set; }

    /// <summary>Shown while the field is edited.</summary>
    [Child("Focus", Optional = true)]
    public Node? FocusMark { get; set; }

    public bool Interactable { get; set; } = true;

    public Signal<string> Changed { get; } = new();

    public Signal<string> EditEnded { get; } = new();

    /// <summary>Raised when Enter has ended the editing, for a form that it sends.</summary>
    public Signal Entered { get; } = new();

    public bool IsFocused => focused.Value == this;

    public void Focus()
    {
        if (IsFocused || !IsRunning || !Interactable)
            return;
        focused.Value?.EndEdit();
        focused.Value = this;
    }

    public void EndEdit()
    {
        if (!IsFocused)
            return;
        focused.Value = null;
        Input.EditedArea = null;
        if (!IsDestroyed)
            EditEnded.Raise(Text);
    }

    void IPressHandler.PointerDown(PointerEvent pointer)
    {
        Focus();
        line.MoveTo(view.IndexAt(pointer), select: false);
    }

    void IPressHandler.PointerUp(PointerEvent pointer)
    {
    }

    void IClickHandler.PointerClicked(PointerEvent pointer)
    {
        if (pointer.ClickCount > 1)
            line.SelectAll();
    }

    protected override void Created()
    {
        HitArea.EnsureOn(Node);
        view = new TextFieldView(Node, Style, Padding);
    }

    protected override void Update(float seconds)
    {
        if (!IsFocused)
            return;

        string before = line.Text;
        if (Input.Typed != "")
            line.Insert(Input.Typed, Limit, Validator);

        // While the player composes, the keys belong to the input method.
        bool takesKeys = Input.Composition == "";
        if (takesKeys)
        {
            foreach (Key key in Input.Feed.Keys)
                Apply(key);
        }
        AnnounceChange(before);

        bool isEntered = takesKeys && Input.WasPressed(Key.Enter);
        bool clickedElsewhere = Input.WentDown && HitTest.PressedAt(Input.Pointer) != Node;
        if (isEntered || clickedElsewhere || !Interactable)
            EndEdit();
        if (isEntered)
            Entered.Raise();
    }

    protected override void AfterUpdate()
    {
        string composition = IsFocused ? Input.Composition : "";
        view.Show(line, composition, IsFocused);
        Placeholder?.Enabled = Text == "" && composition == "";
        FocusMark?.Active = IsFocused;
        if (IsFocused)
            Input.EditedArea = Node.WorldRect.Transform(Node.View.WorldToScreen);
    }

    protected override void Deactivated() => EndEdit();

    private void Apply(Key key)
    {
        switch (key)
        {
            case Key.Backspace:
                line.Erase(forwards: false);
                break;
            case Key.Delete:
                line.Erase(forwards: true);
                break;
            case Key.Left:
                line.Step(forwards: false, select: false);
                break;
            case Key.Right:
                line.Step(forwards: true, select: false);
                break;
            case Key.SelectLeft:
                line.Step(forwards: false, select: true);
                break;
            case Key.SelectRight:
                line.Step(forwards: true, select: true);
                break;
            case Key.Home:
                line.MoveTo(0, select: false);
                break;
            case Key.End:
                line.MoveTo(Text.Length, select: false);
                break;
            case Key.SelectHome:
                line.MoveTo(0, select: true);
                break;
            case Key.SelectEnd:
                line.MoveTo(Text.Length, select: true);
                break;
            case Key.SelectAll:
                line.SelectAll();
                break;
        }
    }

    private void AnnounceChange(string before)
    {
        // A template's own text is no change.
        if (line.Text != before && IsCreated)
            Changed.Raise(line.Text);
    }
}
