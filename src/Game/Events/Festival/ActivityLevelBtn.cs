using Harborbite.City.Levels;
using Harborbite.City.LevelSelect;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.UI;

namespace Harborbite.Events.Festival;

/// <summary>A level on the festival's map. Only one that is open answers a click.</summary>
public sealed class ActivityLevelBtn : Component
{
    [Child] private readonly Button button = null!;
    [Child("PedestalImg")] private readonly Image pedestal = null!;
    [Child("DecorationImg")] private readonly Image decoration = null!;
    [Child("RewardBubble")] private readonly Node rewardBubble = null!;
    [Child("Invitation")] private readonly Node invitation = null!;

    /// <summary>Each pair is for a plain level and for one that pays a reward.</summary>
    public Sprite[] NormalPedestalSpr { get; set; } = [];

    /// <summary>Blue like the level to play in the cities, where gold means done.</summary>
    public Sprite[] OpenPedestalSpr { get; set; } = [];

    public Sprite[] LockPedestalSpr { get; set; } = [];

    public Sprite[] NormalDecorationSpr { get; set; } = [];

    public Sprite[] LockDecorationSpr { get; set; } = [];

    /// <summary>Where the heroine stands beside this level.</summary>
    [Child("RuzPos")] public Node RuzPlace { get; private set; } = null!;

    /// <summary>It has been pressed, and its level's panel comes as soon as it has sprung back.</summary>
    public bool IsOpeningLevel => Tween.IsRunning(Node);

    public int GetLevel() => int.Parse(Node.Name.Split('-')[^1]);

    public void RefreshLevelBtn(ActivityMapLevelStatus status, bool isRewardPoint)
    {
        bool isOpen = status == ActivityMapLevelStatus.PreSelect;
        int kind = isRewardPoint ? 1 : 0;
        Node.Active = true;
        button.Interactable = isOpen;
        invitation.Active = isOpen;
        decoration.Node.Active = !isOpen;
        rewardBubble.Active = isRewardPoint && status != ActivityMapLevelStatus.Passed;

        Sprite[] pedestals = status switch
        {
            ActivityMapLevelStatus.NotPass => LockPedestalSpr,
            ActivityMapLevelStatus.PreSelect => OpenPedestalSpr,
            _ => NormalPedestalSpr,
        };
        Sprite[] decorations = status == ActivityMapLevelStatus.NotPass ? LockDecorationSpr : NormalDecorationSpr;
        pedestal.Sprite = pedestals[kind];
        decoration.Sprite = decorations[kind];
    }

    /// <summary>Nobody begins a level after the festival.</summary>
    public void OnClick() => LevelBtn.SpringBack(Node, () =>
    {
        if (FestivalActivityData.Instance.IsMapOpen)
            UIManager.CheckOpenActivityLevelPanel(GetLevel());
        else
            FestivalActivityData.ShowFestivalOver();
    });
}
