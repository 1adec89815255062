using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items.Rewards;

namespace Harborbite.Events.GoldenHat;

/// <summary>One of the boxes that wins at the first try open. A click takes what is in it, or tells what that will be.</summary>
public sealed class GoldenHatMainUIHeartReward : Component
{
    [Child("Image")] private readonly Image BoxImg = null!;
    [Child("Image")] private readonly ClipPlayer boxImgAnim = null!;
    [Child("Notice")] private readonly Node notice = null!;
    [Child("Check")] private readonly Node check = null!;
    [Child("Hats")] private readonly Label hats = null!;

    /// <summary>The box's number, from 0.</summary>
    public int StageNum { get; set; }

    private static GoldenHatActivity Hat => GoldenHatActivity.Instance;

    public void Refresh(int wins)
    {
        bool isTaken = Hat.GetActivityFirstWinRewardStatus(StageNum);
        int needed = Hat.StageHats.ElementAtOrDefault(StageNum);
        bool canOpen = wins >= needed && Hat.CanOpenStage(StageNum);
        notice.Active = canOpen;
        boxImgAnim.Enabled = canOpen;
        BoxImg.Grey = isTaken ? 1 : 0;
        check.Active = isTaken;
        hats.Text = isTaken ? "" : $"{needed}";
    }

    public void OnClick()
    {
        if (Hat.OpenStage(StageNum) is not null)
            Refresh(Hat.FirstWinCount);
        else if (!Hat.GetActivityFirstWinRewardStatus(StageNum))
            RewardPreview.In(Node)?.Show(Hat.RewardsOfStage(StageNum), BoxImg.Node);
    }
}
