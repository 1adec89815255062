using Harborbite.UI;

namespace Harborbite.Notices;

/// <summary>Explains why the game writes files. It asks the system for nothing: both buttons only close it.</summary>
public sealed class PermissionPromptDialog : StandardDialog
{
    public void OnConfirm() => Close();
}
