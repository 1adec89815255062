using Harborbite.UI;

namespace Harborbite.City.Hud;

/// <summary>Tells what star tickets are for.</summary>
public sealed class DianoMesDialog : StandardPanel;
