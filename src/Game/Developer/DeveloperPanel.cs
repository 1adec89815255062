/*
 * Turns a table of commands into a form and carries out what was filled in. Fill makes a Row from
 * a template for each command; onConfirm picks the rows whose text differs from the command's
 * value and hands them to TryRun. A text that cannot be parsed leaves the panel open with a
 * message in Status, while the rows that ran before it keep their effect.
 */
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Resources;
using Harborbite.UI;

namespace Harborbite.Developer;

/// <summary>A form with a row for each command of a table. Confirming runs, in the table's order, those that were filled in.</summary>
public abstract class DeveloperPanel : StandardPanel
{
    [Child("BG/Rows/Viewport/Content")] private readonly Node grid = null!;

    private readonly List<Row> rows = [];

    /// <summary>The line below the rows.</summary>
    [Child("BG/Status")]
    protected Label Status { get; private set; } = null!;

    protected abstract IEnumerable<DeveloperCommand> Commands { get; }

    public void onConfirm()
    {
        // The whole list is made before anything runs, so a command that changes what another row
        // reads cannot make that row due as well.
        List<Row> due = rows.FindAll(row => row.Text != (row.Command.Read?.Invoke() ?? ""));
        if (!IsOpened)
            return;
        foreach (Row row in due.Where(row => !row.Command.IsLast))
        {
            if (!TryRun(row))
                return;
        }
        Close();
        if (due.Find(row => row.Command.IsLast) is { } last)
            TryRun(last);
    }

    protected override void Fill()
    {
        // Filling again starts from an empty grid; otherwise the earlier rows would stay beside
        // the new ones.
        foreach (Row row in rows)
            row.Node.Destroy();
        rows.Clear();
        foreach (DeveloperCommand command in Commands)
            rows.Add(MakeRow(command));
        Status.Text = "";
    }

    private Row MakeRow(DeveloperCommand command)
    {
        Node node = AssetsManager.LoadInstance(Template.FullPath("Parts/DeveloperRow"), grid)!;
        node.Name = command.Caption;
        node.Child("Caption").Require<Label>().Text = command.Caption;
        var row = new Row(command, node, node.Child("Field").Require<TextField>(), node.Child("Switch").Require<Toggle>());
        string shown = command.Read?.Invoke() ?? "";
        // Null alone makes a switch: DeveloperCommand.Value passes an empty hint and still gets a
        // field.
        row.Field.Node.Active = command.Hint is not null;
        row.Switch.Node.Active = command.Hint is null;
        row.Field.Text = shown;
        row.Switch.IsOn = shown != "";
        node.Child("Field/Placeholder").Require<Label>().Text = command.Hint;
        return row;
    }

    private bool TryRun(Row row)
    {
        try
        {
            // Only failures to parse are caught here; any other exception of a command passes on
            // to the caller.
            row.Command.Run(row.Text);
            return true;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Status.Text = $"{row.Command.Caption}: \"{row.Text}\" is not a number of the right kind.";
            return false;
        }
    }

    private sealed record Row(DeveloperCommand Command, Node Node, TextField Field, Toggle Switch)
    {
        public string Text
        {
            get
            {
                if (Command.Hint is not null)
                    return Field.Text.Trim();
                return Switch.IsOn ? DeveloperCommand.On : "";
            }
        }
    }
}
