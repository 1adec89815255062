using Harborbite.Analytics;
using Harborbite.City;
using Harborbite.City.Buildings;
using Harborbite.City.LevelSelect;
using Harborbite.City.Ship;
using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.Gating;
using Harborbite.Core.TmNetwork;
using Harborbite.Engine.Drawing;
using Harborbite.Home;
using Harborbite.Items;
using Harborbite.Kitchen;
using Harborbite.Kitchen.TmTouch;
using Harborbite.Level;
using Harborbite.Level.Control;
using Harborbite.Level.Customers;
using Harborbite.Online.Panels;
using Harborbite.Save;
using Harborbite.Shop;
using Harborbite.Tutorial.Listeners;
using Harborbite.Tutorial.Overlay;
using Harborbite.UI;

namespace Harborbite.Tutorial;

/// <summary>Where the tutorial stands in this start of the game. <see cref="BeginnerGuideManager"/> shows it to the others.</summary>
internal sealed class GuideState
{
    public bool IsSwitchedOff, Inited, IsTutorialOpening, IsForceLock, IsClickTrue, IsSpecial, IsSkipDelayFindTarget;
    public int CurrentID, NextID, CurrentTextParam;
    public TmTouchData? TouchData;
    public ForcedChains Forced = new();
    public Candidates Optional = new(TutorialType.Optional);
    public Candidates Activity = new(TutorialType.Activate);
    public List<Node> Targets = [];
    public Node? OtherHighLightGo, NextHighLightGo;
    public Action? Completed, TutorialEndCb;
    public readonly Highlights Highlights = new();

    public static GuideState Now => Session.Get<GuideState>();

    /// <summary>The first of the <see cref="Targets"/>; most steps have just one.</summary>
    public Node? Target
    {
        get => Targets.FirstOrDefault().Alive();
        set => Targets = value is null ? [] : [value];
    }
}
