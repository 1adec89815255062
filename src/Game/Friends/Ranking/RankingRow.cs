using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items.Rewards;
using Harborbite.Online.Account;
using Harborbite.UI.Texts;

namespace Harborbite.Friends.Ranking;

/// <summary>One player of a ranking: place, picture, name and score. The first three places have medals, and the first a crown.</summary>
public sealed class RankingRow : Component
{
    /// <summary>For a player whose place is not known.</summary>
    public const int NoPlace = 0;

    private const int Medals = 3;

    [Child] private readonly Image background = null!;
    [Child("Medal")] private readonly Image medal = null!;
    [Child("Place")] private readonly Label place = null!;
    [Child("Crown")] private readonly Node crown = null!;
    [Child("Photo")] private readonly Node photo = null!;
    [Child("Name")] private readonly Label nameText = null!;
    [Child("Note")] private readonly Label note = null!;
    [Child("Score/Text")] private readonly Label score = null!;
    [Child("Score/Gain/Text", Optional = true)] private readonly Label? gain = null;
    [Child("Prize", Optional = true)] private readonly Image? prize = null;

    public RankedPlayer? Player { get; private set; }

    /// <param name="number">The place, from 1.</param>
    public void Show(RankedPlayer player, int number, bool isSelf)
    {
        Player = player;
        background.Sprite = Assets.Load<Sprite>(isSelf ? "ui/frame-row-own" : "ui/frame-row");
        bool hasMedal = number is > NoPlace and <= Medals;
        medal.Node.Active = hasMedal;
        if (hasMedal)
            medal.Sprite = Assets.Load<Sprite>($"ui/medal-{number}");
        string numberText = number == NoPlace ? "–" : $"{number}";
        place.Text = hasMedal ? "" : numberText;

        crown.Active = number == 1;
        nameText.Text = player.Name;
        Common.CheckPlayerNameColor(nameText, player.Frame);
        note.Text = player.Note;
        ShowScore(player.Score);
        prize?.Node.Active = player.Prize.Count > 0;
        prize?.Sprite = Assets.Load<Sprite>($"events/prize-{PrizeOf(number)}");
        ShowPhoto();
    }

    public void ShowScore(int points) => score.Text = $"{points}";

    /// <summary>New points rise from the score.</summary>
    public void ShowGain(int points) => gain?.Rise($"+{points}");

    /// <summary>Tells what the place pays.</summary>
    public void ShowPrize() => RewardPreview.In(Node)?.Show(Player!.Prize, prize!.Node);

    public void ShowPhoto() => Common.CheckAndSetPlayerLocalPhoto(photo, Player!.Picture, Player.Id, Player.Frame);

    /// <summary>The gift that stands for a place; the best is the first.</summary>
    private static int PrizeOf(int place) => place switch { 1 => 1, <= 3 => 2, <= 6 => 3, _ => 4 };
}
