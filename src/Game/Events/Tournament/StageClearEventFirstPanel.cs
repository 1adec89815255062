using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Events.Contests;

namespace Harborbite.Events.Tournament;

/// <summary>Invites the player to the tournament, or tells him what he still needs for it.</summary>
public sealed class StageClearEventFirstPanel : ContestIntroduction
{
    [Child("BG/DescriptionTxt")] private readonly UIText DiscriptionTxt = null!;
    [Child("BG/ContinueBtn/Text")] private readonly UIText BtnTxt = null!;
    [Child("BG/TimeImg")] private readonly Node TimerBg = null!;

    protected override EventActivityBaseManager Contest => TournamentActivity.Instance;

    protected override void Fill()
    {
        base.Fill();
        TimerBg.Active = !isNoQualify;
        DiscriptionTxt.ChangeKey(isNoQualify ? TextIds.TournamentNeedsMore : TextIds.TournamentInvitation);
        BtnTxt.ChangeKey(isNoQualify ? TextIds.Ok : TextIds.JoinContest);
    }
}
