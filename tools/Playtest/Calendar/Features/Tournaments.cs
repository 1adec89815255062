/*
 * Enters the level that the tournament names, by way of its entry, its main panel and the play
 * button. Contest and Entry tell the base class which event and which button are meant.
 */
using Harborbite.Events.Contests;
using Harborbite.Events.Tournament;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Calendar.Features;

/// <summary>Plays nothing but the tournament's levels while it runs.</summary>
public sealed class Tournaments : ContestRounds
{
    private const string Play = "LevelSelectInfo/Btns/Activity/PlayBtn";

    protected override EventActivityBaseManager Contest => Tournament;

    protected override string Entry => "StageClearEventBtn";

    private static TournamentActivity Tournament => TournamentActivity.Instance;

    public override bool TryEnterLevel(LivePlayer player)
    {
        bool hasHeart = PlayerRuntimeData.PlayerEnergy() > 0;
        // All of this is checked before anything is tapped, so false leaves the player on the map
        // for his usual level.
        if (!hasHeart || Tournament.GetTopRankActivityLevelInfo() is not { } level || !player.Game.CanTap(Entry))
            return false;
        new LevelStart(level.lvl, level.subLvl, level.cityId) { Upgrades = Upgrades.Full }.Equip(level.region);
        player.Game.TapAndSettle(Entry);
        player.Game.TapWhenReady($"{Contest.MainPanel}/BG/ContinueBtn");
        player.Game.TapWhenReady(Play);
        return true;
    }
}
