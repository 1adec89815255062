using Harborbite.Events.Map;

namespace Harborbite.Events.Festival;

/// <summary>The entries at the edges of the festival's map.</summary>
public sealed class FestivalActivityPanelNew : EventEdges;
