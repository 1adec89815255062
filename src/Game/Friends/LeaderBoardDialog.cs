/*
 * Opens the board on the tab given in Args, or on the global one without them, and clears it on
 * closing, so that the next Show builds its page anew.
 */
using Harborbite.Engine.Templates;
using Harborbite.Online;
using Harborbite.UI;

namespace Harborbite.Friends;

/// <summary>The ranking as a panel of its own.</summary>
public sealed class LeaderBoardDialog : StandardPanel
{
    [Child("BG/Board")] private readonly LeaderBoard board = null!;

    protected override void Fill() => board.Show(Given<Args>()?.Tab ?? ELeaderBoardWindowType.ELBWT_Global);

    protected override void Closing()
    {
        board.RestScrollList();
        Global.FBPFmanager.CheckHUDHeartImgLetter();
    }

    public sealed record Args(ELeaderBoardWindowType Tab) : PanelArgs(Common.LeaderBoardDialog);
}
