using Harborbite.City.LevelSelect;
using Harborbite.Engine.Templates;

namespace Harborbite.Friends;

public enum ELeaderBoardWindowType { ELBWT_None, ELBWT_Friends, ELBWT_Global }

/// <summary>The ranking, as a panel of its own or beside a level.</summary>
[NotYet]
public sealed class LeaderBoardDialog : Component, ILevelRanking
{
    private const string RankRowTemplate = Template.Folder + "LeaderBoard/LeaderBoardRankItem2";

    public void ShowBesideLevel(Action<bool> showsFriends)
    {
        Init(false, RankRowTemplate, showsFriends, ELeaderBoardWindowType.ELBWT_Global);
        RefreshViewPanel();
    }

    public void Init(bool parentState, string rowTemplate, Action<bool>? onToggle, ELeaderBoardWindowType type)
    {
    }

    public void RefreshViewPanel()
    {
    }

    public void RefreshBgImg()
    {
    }

    public void RestScrollList()
    {
    }
}
