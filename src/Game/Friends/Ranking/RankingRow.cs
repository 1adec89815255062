using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Online.Account;

namespace Harborbite.Friends.Ranking;

/// <summary>One player of a ranking: place, picture, name and score. The first three places have medals, and the first a crown.</summary>
public sealed class RankingRow : Component
{
    private const int Medals = 3;

    [Child] private readonly Image background = null!;
    [Child("Medal")] private readonly Image medal = null!;
    [Child("Place")] private readonly Label place = null!;
    [Child("Crown")] private readonly Node crown = null!;
    [Child("Photo")] private readonly Node photo = null!;
    [Child("Name")] private readonly Label nameText = null!;
    [Child("Note")] private readonly Label note = null!;
    [Child("Score/Text")] private readonly Label score = null!;

    public RankedPlayer? Player { get; private set; }

    /// <param name="number">The place, from 1.</param>
    public void Show(RankedPlayer player, int number, bool isSelf)
    {
        Player = player;
        background.Sprite = Assets.Load<Sprite>(isSelf ? "ui/frame-row-own" : "ui/frame-row");
        medal.Node.Active = number <= Medals;
        if (medal.Node.Active)
            medal.Sprite = Assets.Load<Sprite>($"ui/medal-{number}");
        place.Text = medal.Node.Active ? "" : $"{number}";
        crown.Active = number == 1;
        nameText.Text = player.Name;
        Common.CheckPlayerNameColor(nameText, player.Frame);
        (note.Text, score.Text) = (player.Note, $"{player.Score}");
        ShowPhoto();
    }

    public void ShowPhoto() => Common.CheckAndSetPlayerLocalPhoto(photo, Player!.Picture, Player.Id, Player.Frame);
}
