using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Tweens;

namespace Harborbite.City.Levels;

// The key and the ticket that a level still pays. They float above its button or, where that would hide something else, beside it.
public sealed partial class LevelBtn
{
    /// <summary>How far the prizes rise and sink.</summary>
    private const float Swing = 18;
    private const float SwingSeconds = 0.8f;

    /// <summary>Where the middle of their lower edge can be, from the button's middle. The first is the usual place.</summary>
    private static readonly IReadOnlyList<Vector2> prizePlaces =
        [new(0, 47), new(60, 47), new(-60, 47), new(100, 34), new(-100, 34), new(108, -6), new(-108, -6), new(108, -50), new(-108, -50)];

    private Vector2 prizePlace = prizePlaces[0];

    /// <summary>The sub-level that still pays a key, or -1.</summary>
    public int keyIndex { get; private set; } = -1;

    /// <summary>The sub-level that still pays a ticket, or 0.</summary>
    public int TicketIndex { get; private set; }

    public bool ContainsLevelKey() => keyIndex >= Math.Max(StoredStatus, Open);

    /// <summary>Finds room for the prizes. Those beside the button keep close to it, also if there is only one.</summary>
    public void PlacePrizes(MapRoom room)
    {
        Vector2 size = rewardsGrid.Size + new Vector2(0, Swing);
        var middle = new Vector2(0, size.Y / 2);
        List<Rect> areas = [.. prizePlaces.Select(place => Rect.Around(place + middle, size).Transform(Node.ToWorld))];
        prizePlace = prizePlaces[room.TakeClearest(Node, areas)];
        rewardsGrid.Require<RowLayout>().Align = new Vector2((1 - Math.Sign(prizePlace.X)) / 2f, 0.5f);
    }

    private void ShowRewardsLeft()
    {
        rewardsGrid.DestroyChildren();
        keyIndex = -1;
        TicketIndex = 0;
        if (!Islock)
            AddRewardsLeft();

        bool hasRewards = rewardsGrid.Children.Count > 0;
        rewardsGrid.Active = hasRewards;
        Tween.StopAll(rewardsGrid);
        rewardsGrid.AnchoredPosition = prizePlace;
        if (hasRewards)
            rewardsGrid.MoveAnchoredTo(prizePlace + Swing * Vector2.UnitY, SwingSeconds).Eased(Ease.InOutSine).Looped(yoyo: true);
    }

    private void AddRewardsLeft()
    {
        for (int subLevel = StoredStatus; subLevel < Finished; subLevel++)
        {
            if (Levels.GetRewardGoldenCard(city.CurrentCityID, Level, subLevel) > 0)
            {
                keyIndex = subLevel;
                AddReward(subLevel, path.RewardKeySprite);
            }
            else if (Levels.GetRewardStar(city.CurrentCityID, Level, subLevel) > 0)
            {
                TicketIndex = subLevel;
                AddReward(subLevel, path.RewardTicketSprite);
            }
        }
    }

    private void AddReward(int subLevel, Sprite? picture) =>
        new Node($"RewardStatus_{subLevel}", rewardsGrid).Add<Image>(image => image.Sprite = picture);
}
