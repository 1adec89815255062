using Harborbite.Core.Sound;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.UI.Texts;

namespace Harborbite.Friends.Ranking;

// The player's way up since the ranking was last seen: his row rises out of the list and passes one rival after the other.
public sealed partial class RankingList
{
    private const int None = -1;
    private const float RaisedScale = 1.06f;
    private const float SecondsAPlace = 0.12f;

    [Child("Burst", Optional = true)] private readonly Node? burst = null;

    /// <summary>The empty row below the player's raised one; <see cref="None"/> while his row is part of the list.</summary>
    private int gap = None;

    private int lastPlace;
    private int gained;

    private bool IsWayUp => lastPlace > self;

    /// <summary>Shows the ranking as the player has seen it last. <see cref="Climb"/> then takes him to his place.</summary>
    /// <param name="seenPlace">His place at that time, from 1; 0 if he had none.</param>
    /// <param name="newPoints">The points that are to be counted up before his eyes.</param>
    public void ShowBeforeClimb(IReadOnlyList<RankedPlayer> ranked, string selfId, int seenPlace, int newPoints = 0)
    {
        Show(ranked, selfId);
        lastPlace = Math.Min(seenPlace, players.Count) - 1;
        gained = newPoints;
        list.ShowLine(self - (RowsInSight - 1) / 2);
        if (self < 0 || (!IsWayUp && gained == 0))
            return;
        pinned.Active = true;
        RaiseTo(Math.Max(lastPlace, self));
        pinnedRow.ShowScore(players[self].Score - gained);
    }

    /// <summary>Takes the player to his place, and then lets the list be scrolled.</summary>
    public void Climb(Action? done = null)
    {
        if (gap == None)
            done?.Invoke();
        else
            Run(ClimbUp(done));
    }

    // Hiding ends the climb, and the list must not come back halfway.
    protected override void Deactivated()
    {
        if (!IsDestroyed)
            EndClimb();
    }

    private IEnumerator<Wait> ClimbUp(Action? done)
    {
        list.Node.TakesInput = false;

        if (gained > 0)
        {
            int score = players[self].Score;
            pinnedRow.ShowGain(gained);
            yield return Wait.UntilCalled(counted => pinnedRow.Node.GetOrAdd<JumpNumberText>()
                .ChangeTargetWithAnim(score - gained, score, pinnedRow.ShowScore, counted));
        }

        if (IsWayUp)
        {
            yield return Wait.For(pinned.ScaleTo(RaisedScale, 0.2f).Eased(Ease.OutBack));
            float seconds = Math.Clamp(SecondsAPlace * (lastPlace - self), 0.5f, 1.6f);
            yield return Wait.For(Tween.Number(pinned, lastPlace, self, seconds, RaiseTo).Eased(Ease.InOutQuad));
            VoiceManager.PlayTopRankItemMoveDown();
            yield return Wait.For(pinned.ScaleThrough([(1.14f, 0.15f), (1, 0.12f)]));
            burst?.Position = pinned.WorldRect.Center;
            burst?.Active = false;
            burst?.Active = true;
        }
        EndClimb();
        done?.Invoke();
    }

    /// <summary>Puts the player's row back into the list, wherever its climb has come to.</summary>
    private void EndClimb()
    {
        if (gap == None)
            return;
        StopRoutines();
        Tween.StopAll(pinned);
        pinned.Active = false;
        pinned.Scale = Vector2.One;
        list.Node.TakesInput = null;
        gap = None;
        list.RefreshViewItem();
        Pin(list.GetCurAnchoredPositionIndex());
    }

    /// <summary>Who is shown in a row. While the player's own is raised, the others close up around the gap.</summary>
    private RankedPlayer PlayerAt(int row)
    {
        if (gap == None)
            return players[row];
        if (row == gap)
            return players[self];
        int rival = row < gap ? row : row - 1;
        return players[rival < self ? rival : rival + 1];
    }

    /// <summary>Puts the raised row at a place, or between two: then the rival whom it passes slides down below it.</summary>
    private void RaiseTo(float place)
    {
        int row = (int)MathF.Ceiling(place);
        if (gap != row)
        {
            gap = row;
            list.RefreshViewItem();
            pinnedRow.Show(players[self], gap + 1, isSelf: true);
        }
        list.ShowLine(place - (RowsInSight - 1) / 2);
        if (list.ItemAt(gap) is not { } below)
            return;
        Vector2 pitch = Vector2.UnitY * (template.Size.Y + list.RowSpace);
        float rowsAboveGap = gap - place;
        if (rowsAboveGap > 0)
            list.ItemAt(gap - 1)?.AnchoredPosition = below.AnchoredPosition + pitch * (1 - rowsAboveGap);
        pinned.LocalPosition += MiddleOf(below) + pitch * rowsAboveGap - MiddleOf(pinnedRow.Node);
    }

    /// <summary>Where a row is in this list, and not in the world: there the panel is still shrunk to a point before it opens.</summary>
    private Vector2 MiddleOf(Node row)
    {
        Vector2 middle = row.Rect.Center;
        Node part = row;
        while (part != Node)
        {
            middle = middle * part.Scale + part.LocalPosition;
            part = part.Parent!;
        }
        return middle;
    }
}
