using Harborbite.UI;

namespace Harborbite.City;

/// <summary>Confirms that a reward has been credited.</summary>
public sealed class RewardInfosDialog : StandardDialog;
