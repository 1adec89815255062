/*
 * Checks what the city map shows besides its levels: friends standing at level buttons, and reward
 * bubbles. The tests enter a city through the driver, change the player's progress or the list of
 * rewards, and let the map refresh itself. They then read the active nodes, because hidden entries
 * stay in the scene.
 */
using Harborbite.City;
using Harborbite.City.Bubbles;
using Harborbite.Core;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Maps;
using Harborbite.Save;

namespace Harborbite.Tests.City;

public sealed class VisitorTests : IDisposable
{
    private readonly GameDriver game = new();

    private static MainSceneManager Map => MainSceneManager.instance!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Up_to_three_friends_stand_at_their_level_of_this_city_and_make_room_for_its_button()
    {
        game.EnterCity(keys: 9);
        (int City, int Level)[] friends = [(1, 7), (1, 7), (1, 7), (1, 7), (2, 8), (1, 12)];
        // City and level are packed into one number, the level from bit 4 and the city from bit
        // 12: level 7 of city 1 is 4096 + 112 + 2 = 4210.
        Map.Friends.CheckCreatFriendPic(friends.Select(at => new TmPlayerStatistics("F", "", at.City << 12 | at.Level << 4 | 2, 0, "", 0)));
        Map.Path.UpdateActivityLevel(0, playAnim: false);
        // Four friends are at level 7 but three are shown, and the one in city 2 is left out.
        Assert.Equal(["FriendInBtn", "FriendInBtn", "FriendInBtn"], EntriesAt(7));
        Assert.Empty(EntriesAt(8));
        Assert.Equal(["FriendOnBtnPos"], EntriesAt(12));

        PlayerRuntimeData.PlayerKeys(1);
        PlayerRuntimeData.UnlockNewWatchMaxLevels();
        Map.Path.UpdateActivityLevel(10, playAnim: true);
        // The friend at level 12 is hidden while the button appears, then returns as an entry of
        // another name.
        Assert.Empty(EntriesAt(12));
        game.Seconds(3);
        Assert.Equal(["FriendInBtn"], EntriesAt(12));

        Map.HideAllFriendPicWithLevelBtn();
        Assert.Empty(EntriesAt(7).Concat(EntriesAt(12)));

        IEnumerable<string> EntriesAt(int level) => game.Find("LevelBtns").Children
            .Where(group => group.Name == "SelBtnFriendInfo" && group.Position == Map.Path.GetLevelPos(level))
            .SelectMany(group => group.Children).Where(entry => entry.Active).Select(entry => entry.Name);
    }

    [Fact]
    public void Two_reward_bubbles_come_again_until_they_are_taken_and_a_watched_one_rests()
    {
        game.EnterCity(keys: 15);
        game.ReturnFromWin(16);
        // The spread copies the list, so the later comparison is not the list against itself.
        AdPopStruct[] rewards = [.. AdPopsList.m_AdPopsList];
        game.ReturnFromWin(17);
        ThePop[] bubbles = [.. Scenes.FindAll<ThePop>()];
        Assert.Equal(2, bubbles.DistinctBy(bubble => bubble.Node.Parent).Count());
        Assert.Equal(rewards, AdPopsList.m_AdPopsList);

        PlayerRuntimeData.SetDoubCityMapFirstPopAdsTickes(Global.GetLocalTime().Ticks);
        // Stands in for a watched bubble: the time is noted and its type removed. The next return
        // must show the other one with no replacement.
        AdPopsList.Remove(bubbles[0].Type);
        game.ReturnFromWin(18);
        Assert.Equal(bubbles[1].Type, Assert.Single(Scenes.FindAll<ThePop>()).Type);
    }
}
