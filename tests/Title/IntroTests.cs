/*
 * Starts a new game from the title and checks that the intro leads into the first restaurant,
 * whether it is watched or skipped, and that its track obeys the music switch.
 */
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Engine.Inputs;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Title;

public sealed class IntroTests
{
    private const string Skip = "RightPanel/DebugBtn";

    [Theory]
    [InlineData("watch")]
    [InlineData("click")]
    [InlineData("escape")]
    public void The_first_play_leads_through_the_intro_into_the_first_restaurant(string how)
    {
        using var game = new GameDriver();
        game.TapWhenReady(GameDriver.PlayButton);
        game.WaitFor(Skip);

        if (how == "click")
            game.Tap(Skip);
        else if (how == "escape")
            game.Press(Key.Back);

        // Watching may take 20 seconds; a click or the back key must get there within 2, so a skip
        // that does nothing fails.
        game.WaitForScene(Common.GameScene1Name, timeout: how == "watch" ? 20 : 2);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_intro_s_track_follows_the_music_switch(bool isOn)
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        VoiceManager.ChangeMusicSet(isOn, changeSound: true);

        game.TapWhenReady(GameDriver.PlayButton);

        Assert.Equal(isOn, game.WaitFor("GameStartAnims").Require<SoundSource>().IsPlaying);
    }
}
