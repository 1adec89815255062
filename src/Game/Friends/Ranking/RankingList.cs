using Harborbite.Engine.Templates;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.UI.Widgets;

namespace Harborbite.Friends.Ranking;

/// <summary>
/// Players in the order of their places. While the player's own row is scrolled out of sight, a copy of it stands at that edge.
/// </summary>
public sealed partial class RankingList : Component
{
    /// <summary>How much of a row has to be seen for it to count as in sight.</summary>
    private const float MinVisibleShare = 0.05f;

    /// <summary>How far the pinned row keeps from the edge.</summary>
    private const float EdgeMargin = 4;

    [Child] private readonly ScrollList list = null!;
    [Child("Row")] private readonly Node template = null!;
    [Child("Own")] private readonly Node pinned = null!;
    [Child("Own/Row")] private readonly RankingRow pinnedRow = null!;

    /// <summary>Players whose picture was asked for; once is enough.</summary>
    private readonly HashSet<string> requested = [];

    private IReadOnlyList<RankedPlayer> players = [];
    private int self = -1;
    private float pinnedX;

    private float RowsInSight => list.ViewPort.Y / (template.Size.Y + list.RowSpace);

    /// <param name="selfId">The player's own id; one that is not in the list pins no row.</param>
    public void Show(IReadOnlyList<RankedPlayer> ranked, string selfId)
    {
        EndClimb();
        players = ranked;
        self = players.Select(player => player.Id).ToList().IndexOf(selfId);
        list.InitScrollList(template, players.Count, (index, row) => Fill(row.Require<RankingRow>(), index));
        list.SetValueChangeCallback(Pin);
        Pin(0);
    }

    public void Clear() => Show([], "");

    protected override void Created() => pinnedX = pinned.AnchoredPosition.X;

    private void Fill(RankingRow row, int index)
    {
        RankedPlayer player = PlayerAt(index);
        int ownRow = gap == None ? self : gap;
        row.Show(player, index + 1, isSelf: index == ownRow);
        row.Node.Opacity = index == gap ? 0 : 1;
        if (index != self && PlayerPictures.IsWebPicture(player.Picture) && requested.Add(player.Id))
            Global.FBPFmanager.DownLoadSinglePlayerPic(player.Picture, player.Id, _ => ShowPicture(player));
    }

    /// <summary>By the time a picture has come, its row may show somebody else.</summary>
    private void ShowPicture(RankedPlayer player)
    {
        if (!IsDestroyed)
            Node.AllBelow<RankingRow>().Where(row => row.Player?.Id == player.Id).ToList().ForEach(row => row.ShowPhoto());
    }

    /// <param name="top">The row at the upper edge, with what of it is scrolled away.</param>
    private void Pin(float top)
    {
        if (gap != None)
            return;
        bool isBelow = self >= 0 && top + RowsInSight - 1 + MinVisibleShare <= self;
        bool isAbove = self >= 0 && self <= top - MinVisibleShare;
        bool wasPinned = pinned.Active;
        bool isOutOfSight = isBelow || isAbove;
        pinned.Active = isOutOfSight;
        if (!isOutOfSight)
            return;
        var corner = new Vector2(0, isAbove ? 1 : 0);
        pinned.AnchorMin = corner;
        pinned.AnchorMax = corner;
        pinned.Pivot = corner;
        pinned.AnchoredPosition = new Vector2(pinnedX, isAbove ? -EdgeMargin : EdgeMargin);
        if (!wasPinned)
            pinnedRow.Show(players[self], self + 1, isSelf: true);
    }
}
