/*
 * Starts a whole game with a German system language and checks that the play button is labelled in
 * German and answers a tap audibly.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Audio;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Core;

public sealed class TitleTests
{
    private const string PlayButton = "LocalLoginBtn/LocalLoginBtn";

    [Fact]
    public void The_play_button_speaks_the_language_of_the_system_and_answers_with_a_sound()
    {
        using var game = new GameDriver(new DriverOptions { SystemLanguage = "de-AT" });
        game.WaitUntil(() => game.CanTap(PlayButton));
        Assert.Equal("Spielen", game.Text(PlayButton));
        // Silences the title music, which would otherwise hide whether the button makes a sound.
        VoiceManager.StopMusic();
        Assert.Equal(0, Loudness());

        game.Tap(PlayButton);

        Assert.True(Loudness() > 0.01);
    }

    private static float Loudness()
    {
        float[] samples = new float[Mixer.Rate];
        Session.Get<Mixer>().Read(samples);
        return samples.Max(Math.Abs);
    }
}
