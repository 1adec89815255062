using Harborbite.UI;

namespace Harborbite.Items;

/// <summary>Confirms that a reward has been credited.</summary>
public sealed class RewardInfosDialog : StandardDialog;
