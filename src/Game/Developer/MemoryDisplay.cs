using Harborbite.Engine.Loading;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Developer;

/// <summary>Shows a developer in the corner of every scene how much memory the game takes, and how many frames it makes.</summary>
public sealed class MemoryDisplay : Component
{
    private const string Setting = "ShowMemoryLog";
    private const int BytesPerMegabyte = 1 << 20;

    private Label? text;
    private float elapsed;
    private int frames;

    public static bool IsOn
    {
        get => StoredSettings.GetInt(Setting) == 1;
        set => StoredSettings.SetInt(Setting, value ? 1 : 0);
    }

    protected override void Update(float seconds)
    {
        elapsed += seconds;
        frames++;
        if (elapsed < 1)
            return;
        if (text is null && IsOn)
            text = Assets.Load<Template>(Template.FullPath("Parts/MemoryDisplay"))?.Instantiate(Node).GetBelow<Label>();
        text?.Node.Active = IsOn;
        text?.Text = $"{Environment.WorkingSet / BytesPerMegabyte} MB, {frames / elapsed:F0} fps";
        elapsed = 0;
        frames = 0;
    }
}
