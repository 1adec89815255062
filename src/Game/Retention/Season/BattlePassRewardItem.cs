using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Retention.Season;

/// <summary>One stage of the season: its number between the gold slot and the free one.</summary>
public sealed class BattlePassRewardItem : Component
{
    [Child("Number/Text")] private readonly Label number = null!;
    [Child("Way")] private readonly Image way = null!;
    [Child("Here")] private readonly Node here = null!;

    public void Init(int stage, int reached, BattlePassDialog dialog)
    {
        number.Text = $"{stage}";
        way.Color = stage <= reached ? Color.Parse("#FFC83D") : Color.Parse("#C9A877");
        here.Active = stage == reached;
        Node.AllBelow<SeasonSlot>(includeHidden: true).ForEach(slot => slot.Setup(stage, dialog));
    }
}
