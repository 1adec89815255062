using Harborbite.UI;

namespace Harborbite.StatusBar;

/// <summary>Tells what star tickets are for.</summary>
public sealed class DianoMesDialog : StandardPanel;
