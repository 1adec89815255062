using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Engine.Controls;

/// <summary>Shows one of several options and, on a click, a list to choose another from. A click beside the list closes it.</summary>
public class DropDown : Button
{
    /// <summary>Lifts the open list over all else of its layer.</summary>
    private const int ListOrder = 30000;

    [Child("Caption")] private readonly Label caption = null!;

    private Node? list;

    /// <summary>A hidden child, copied for each opening. It holds a button with a label, which is copied for each option.</summary>
    public Node? ListModel { get; set; }

    public Signal<int> Changed { get; } = new();

    public string[] Options
    {
        get;
        set
        {
            field = value;
            ShowCaption();
        }
    } = [];

    /// <summary>The index of the chosen option.</summary>
    public int Value
    {
        get;
        set
        {
            if (value == field)
                return;
            field = value;
            ShowCaption();
            if (IsCreated)
                Changed.Raise(value);
        }
    }

    public bool IsOpen => list.IsAlive();

    public void Close() => list?.Destroy();

    protected override void Deactivated() => Close();

    protected override void HandleClick()
    {
        Close();
        Open();
        base.HandleClick();
    }

    private void Open()
    {
        if (ListModel is null)
            return;
        list = new Node("OpenList", Node) { Order = ListOrder };
        list.Stretch();
        var outside = new Node("Outside", list) { Size = Drawing.View.ScreenSize * 4 };
        outside.Add<Button>(button => button.IncludesChildren = false).Clicked.Add(Close);

        Node sheet = ListModel.Copy(list);
        sheet.Active = true;
        Node model = sheet.GetBelow<Button>()!.Node;
        foreach ((int index, string option) in Options.Index())
        {
            Node row = model.Copy(model.Parent);
            row.Name = option;
            row.GetBelow<Label>()!.Text = option;
            row.Require<Button>().Clicked.Add(() => Choose(index));
        }
        model.Destroy();
    }

    private void Choose(int index)
    {
        Close();
        Value = index;
    }

    private void ShowCaption() => caption.Text = Options.ElementAtOrDefault(Value);
}
