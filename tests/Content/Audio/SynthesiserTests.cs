/*
 * Renders recipes given as small XML snippets and measures their samples, and checks how written
 * music turns into strokes. Several tests multiply the samples by a complex wave of one frequency
 * and add up the products; the magnitude of the sum tells how strongly that frequency sounds. A
 * RecipeReader must be given an instrument before a sound or player names it. The last two tests
 * run a ContentCompiler over files written to a temporary project, which Dispose deletes.
 */
using System.Xml.Linq;
using Harborbite.Content;
using Harborbite.Content.Audio;
using Harborbite.Content.Audio.Music;
using Harborbite.Content.Audio.Synthesis;
using Harborbite.Content.Hearing;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Content.Audio;

public sealed class SynthesiserTests : IDisposable
{
    /// <summary>
    /// Serves the tests that look only at strokes and never render a sound.
    /// </summary>
    private static readonly Instrument noInstrument = new([], Middle: 440);

    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no two cases share this
    /// folder.
    /// </summary>
    private readonly string project = Directory.CreateTempSubdirectory("harborbite-test-").FullName;

    public void Dispose() => TempFolder.Delete(project);

    [Theory]
    [InlineData("Tone", "A2", 110)]
    [InlineData("Pluck", "A2", 110)]
    [InlineData("Pluck", "C#5", 554.37)]
    [InlineData("Pluck", "Bb5", 932.33)]
    public void An_instrument_is_in_tune_within_three_cents(string layer, string note, double hertz)
    {
        var reader = new RecipeReader();
        reader.AddInstrument(Element($"""<Instrument name="it"><{layer} decay="1"/></Instrument>"""));
        float[] samples = reader.ReadSound(Element($"""<Sound name="s"><Play on="it" notes="{note}"/></Sound>""")).Recipe.Render();

        // Tells how strongly the sound contains the wanted pitch shifted by so many cents; 1200
        // cents are an octave, hence the power of 2.
        double Strength(int cents) => samples
            .Select((sample, i) => Complex.FromPolarCoordinates(sample, Math.Tau * hertz * Math.Pow(2, cents / 1200.0) * i / Dsp.Rate))
            .Aggregate(Complex.Add).Magnitude;

        // Tries the 61 shifts from -30 to 30 cents and takes the strongest, which is the pitch
        // really played.
        Assert.InRange(Enumerable.Range(-30, 61).MaxBy(Strength), -3, 3);
    }

    [Fact]
    public void Another_instrument_can_play_each_take()
    {
        var reader = new RecipeReader();
        reader.AddInstrument(Element("<Instrument name=\"low\"><Tone hz=\"200\" length=\"0.2\"/></Instrument>"));
        reader.AddInstrument(Element("<Instrument name=\"high\"><Tone hz=\"1600\" length=\"0.2\"/></Instrument>"));
        float[] takes = reader.ReadSound(Element("<Sound name=\"s\" takes=\"3\"><Play on=\"low high\"/></Sound>")).Recipe.Render();
        // Three takes go round the two instruments: low, high, low. In 0.2 s the low one makes
        // about 40 waves and the high one about 320, so 100 tells them apart.
        Assert.Equal([false, true, false], takes.Chunk(takes.Length / 3).Select(take => WavesIn(take) > 100));

        // Counts the places where the curve rises through zero, of which a plain tone has one in
        // each wave.
        static int WavesIn(float[] take) => take.Zip(take.Skip(1)).Count(pair => pair is { First: < 0, Second: >= 0 });
    }

    [Fact]
    public void Loudness_agrees_with_the_broadcast_standard_on_its_reference_tone()
    {
        // A sine's mean power lies 3 dB below its peak, and two equal channels add those 3 dB
        // again, so a peak of -23 dB should measure -23.
        float[] tone =
            [.. Enumerable.Range(0, Dsp.Rate * 5).Select(i => (float)(Dsp.Gain(-23) * Math.Sin(Math.Tau * 1000 * i / Dsp.Rate)))];

        Assert.Equal(-23, Loudness.Mean(tone, tone), tolerance: 1.0);
    }

    /// <summary>
    /// Expected strokes read beat+length:keys, with beats counted from the start of the piece. The
    /// signs of a bar share its 4 beats equally, and brackets share one sign's time: in "(C4 E4 -
    /// G4) ." the bracket has 2 beats, so each sign in it has 0.5 and the dash stretches E4 to 1. A
    /// line shorter than the harmony starts again. Degree 1 over C/G is the bass G (55), and x is
    /// struck anew where the chord changes, as at beat 6.
    /// </summary>
    [Theory]
    [InlineData("C4 - . E4 | G4", "0+2:60 3+1:64 4+4:67")]
    [InlineData("(C4 E4 - G4) . | G4", "0+0.5:60 0.5+1:64 1.5+0.5:67 4+4:67")]
    [InlineData("G4 | . . C5 B4", "0+4:67 6+1:72 7+1:71")]
    [InlineData("1 5", "0+2:55 2+2:55 4+2:57 6+2:62")]
    [InlineData("A4! - . .", "0+2:69 4+2:69")]
    [InlineData("x", "0+4:48,52,55 4+2:48,52,55 6+2:50,53,59")]
    public void A_line_follows_its_chords(string line, string expected)
    {
        var player = new Player("it", noInstrument, Level: 0, Pan: 0, Floor: 48, Strum: 0, Lean: 0);

        List<Stroke> strokes = new Harmony("C/G | Am7 G7", beatsInBar: 4).Play(player, line);

        Assert.Equal(expected, string.Join(' ', strokes.Select(stroke => $"{stroke.Beat}+{stroke.Beats}:{string.Join(',', stroke.Keys)}")));
    }

    /// <summary>
    /// The old line is first repeated to fill 4 bars, and then the bars at the given places,
    /// counted from 1, are swapped in order. "1 3-4" with "3 | 5 | 8" thus sets bar 1 to 3, bar 3
    /// to 5 and bar 4 to 8. An empty line or replacement gives rests.
    /// </summary>
    [Theory]
    [InlineData("x | o", "4", "x x", "x | o | x | x x")]
    [InlineData("1 5", "1 3-4", "3 | 5 | 8", "3 | 1 5 | 5 | 8")]
    [InlineData("x", "2-3", "", "x | . | . | x")]
    [InlineData("", "4", "C4", ". | . | . | C4")]
    public void A_line_changes_bars_of_the_one_before(string line, string places, string others, string expected) =>
        Assert.Equal(expected, Notation.ReplaceBars(line, barCount: 4, places, others));

    /// <summary>
    /// The octave between the players does not excuse a clash: B3 and C5 are 13 semitones apart.
    /// How long they sound together matters: two beats are reported in the first case, while half a
    /// beat in the second and one beat in the third are let pass.
    /// </summary>
    [Theory]
    [InlineData("C5", "E4 D4 B3 -", "bar 1: B3 of \"b\" grates on C5 of \"a\"")]
    [InlineData("C5", "E4 D4 (B3 C4) -", null)]
    [InlineData("C5 - - B4 | G4", "G4 - B3 - | E4", null)]
    [InlineData(". | F4", ". | . E3 - -", "bar 2: E3 of \"b\" grates on F4 of \"a\"")]
    public void Two_players_who_hold_notes_a_semitone_apart_are_found(string one, string other, string? expected)
    {
        var harmony = new Harmony("Cmaj7 | F", beatsInBar: 4);
        IEnumerable<Stroke> Part(string name, string line) => harmony.Play(new Player(name, noInstrument, 0, 0, Floor: 48, 0, 0), line);

        Assert.Equal(expected, Dissonance.Find([.. Part("a", one), .. Part("b", other)], beatsInBar: 4));
    }

    /// <summary>
    /// The tonic is given in semitones from C by the shorter way, so A is -3 and not 9. A minor
    /// counts as its relative major and gives 0.
    /// </summary>
    [Theory]
    [InlineData("C | F | G7 | C", 0)]
    [InlineData("Am | Dm | E7 | Am", 0)]
    [InlineData("A | D | E7 | A", -3)]
    [InlineData("Eb | Ab | Bb7 | Eb", 3)]
    public void Chimes_are_moved_to_the_key_in_which_a_piece_lies(string chords, int semitones)
    {
        var player = new Player("it", noInstrument, Level: 0, Pan: 0, Floor: 48, Strum: 0, Lean: 0);

        Assert.Equal(semitones, Tonality.Of(new Harmony(chords, beatsInBar: 4).Play(player, "x")).Tonic);
    }

    [Fact]
    public void A_band_breathes_without_losing_time()
    {
        // Two breaths follow each other: beats 0 to 16 at full level, then 16 to 24 at 3 dB less.
        var expression = new Expression(BeatsInBar: 4, [new Breath(0, 16, Level: 0), new Breath(16, 8, Level: -3)])
        {
            Swell = 6,
            Accent = 2,
            Rubato = 0.05,
        };

        // Time borrowed within a breath is paid back by its end, so the borders between breaths
        // stay where they are.
        Assert.All([0, 16, 24], beat => Assert.Equal(beat, expression.Bend(beat), tolerance: 1e-9));
        // The first beat of a breath is stretched and one in its middle is shortened.
        Assert.True(expression.Bend(1) > 1.04 && expression.Bend(9) - expression.Bend(8) < 0.96);
        // Beat 8 is the middle of the first breath, where the swell of 6 dB is near its height.
        Assert.True(expression.DecibelsAt(8, 0) > expression.DecibelsAt(0, 0) + 5);
        // Both beats open a breath and a bar, so swell and accent cancel and only the difference
        // in level is left.
        Assert.Equal(-3, expression.DecibelsAt(16, 0) - expression.DecibelsAt(0, 0), tolerance: 1e-9);
        // Beat 8 opens a bar and 8.5 does not, which leaves the accent; the tolerance covers the
        // little that the swell changes in half a beat.
        Assert.Equal(2, expression.DecibelsAt(8, 0) - expression.DecibelsAt(8.5, 0), tolerance: 0.2);
    }

    [Fact]
    public void A_softer_line_stays_soft_when_some_of_its_bars_change()
    {
        var recipes = new RecipeReader();
        recipes.AddInstrument(Element("""<Instrument name="bell"><Tone decay="0.1"/></Instrument>"""));
        Score score = new ScoreReader(recipes).Read(Element("""
            <Score tempo="30" form="A B C">
              <Player name="lead" on="bell"/>
              <Section name="A" chords="C | C"><Line for="lead">C5</Line></Section>
              <Section name="B" like="A"><Line for="lead" level="-6">E5</Line></Section>
              <Section name="C" like="B"><Line for="lead" bars="2">G5</Line></Section>
            </Score>
            """));

        // Each section has two strokes. B is lowered by 6 dB, which is a factor of about 0.5, and
        // C inherits that for its new second bar as well as for its old first one.
        Assert.Equal([1, 1, 0.5, 0.5, 0.5, 0.5], score.Strokes.Select(stroke => Math.Round(stroke.Strength, 1)));
    }

    [Fact]
    public void The_partials_of_a_blown_note_move_in_their_own_ways_and_those_of_a_bar_do_not()
    {
        double Movement(string life)
        {
            Layer tone = new RecipeReader().ReadSound(Element($"""
                <Sound name="s"><Tone hz="400" partials="1 0.5 0.5" length="2" attack="0.05" release="0.1" {life}/></Sound>
                """)).Recipe.Layers[0];
            float[] samples = tone.Render(Note.Plain, new Random(1));
            // Measures one partial within one tenth of a second. That span holds 40 whole waves of
            // 400 Hz, so the other partials add up to nothing and do not disturb the result.
            double Decibels(int partial, int tenth) => 20 * Math.Log10(samples
                .Skip(tenth * Dsp.Rate / 10).Take(Dsp.Rate / 10)
                .Select((sample, i) => Complex.FromPolarCoordinates(sample, Math.Tau * 400 * partial * i / Dsp.Rate))
                .Aggregate(Complex.Add).Magnitude);
            // Subtracting one partial from the other removes every change of loudness they share.
            // Tenths 3 to 16 keep clear of the attack and the release.
            double[] between = [.. Enumerable.Range(3, 14).Select(tenth => Decibels(3, tenth) - Decibels(2, tenth))];
            return between.Max() - between.Min();
        }

        Assert.InRange(Movement("life=\"3\""), 2, 15);
        Assert.InRange(Movement(""), 0, 0.1);
    }

    [Fact]
    public void A_high_note_dies_away_sooner_and_is_rounder_than_a_low_one()
    {
        var recipes = new RecipeReader();
        recipes.AddInstrument(Element("""
            <Instrument name="it" middle="C4" ringing="0.5" rounding="9"><Tone partials="1 1" decay="1"/></Instrument>
            """));
        Instrument instrument = recipes.InstrumentOf(Element("""<Player on="it"/>"""));

        (double Seconds, double Second) Measure(string name)
        {
            double hertz = Pitch.Hertz(Pitch.Parse(name));
            float[] samples = instrument.Play(new Note(hertz, Seconds: 1), new RepeatableRandom());
            // Only the first tenth of a second is compared, since the two notes ring for different
            // times.
            double Strength(int partial) => samples.Take(Dsp.Rate / 10)
                .Select((sample, i) => Complex.FromPolarCoordinates(sample, Math.Tau * hertz * partial * i / Dsp.Rate))
                .Aggregate(Complex.Add).Magnitude;
            return ((double)samples.Length / Dsp.Rate, 20 * Math.Log10(Strength(2) / Strength(1)));
        }

        (double low, double lowColour) = Measure("C3");
        (double high, double highColour) = Measure("C5");
        // C3 lies an octave below the middle and C5 one above. A ringing of 0.5 doubles the length
        // of the one and halves that of the other: 2 / 0.5 = 4.
        Assert.Equal(4, low / high, tolerance: 0.1);
        // A rounding of 9 takes 9 dB from the second partial for each octave upwards, which makes
        // 18 over the two octaves.
        Assert.Equal(18, lowColour - highColour, tolerance: 4);
    }

    [Fact]
    public void A_string_lacks_what_its_plucking_point_holds_still_and_its_body_lifts_what_it_answers()
    {
        // Renders the same A3 each time with the same random seed, so that differences between the
        // results come from the attributes alone.
        double[] Partials(string body, string point)
        {
            var reader = new RecipeReader();
            reader.AddInstrument(Element($"""<Instrument name="it" {body}><Pluck decay="1" {point}/></Instrument>"""));
            Layer note = reader.ReadSound(Element("""<Sound name="s"><Play on="it" notes="A3"/></Sound>""")).Recipe.Layers[0];
            float[] samples = note.Render(Note.Plain, new Random(1));
            // Counting starts at 0 Hz so that the index is the number of the partial: 1 is 220 Hz
            // and 3 is 660 Hz.
            return [.. Enumerable.Range(0, 5).Select(partial => 20 * Math.Log10(samples
                .Select((sample, i) => Complex.FromPolarCoordinates(sample, Math.Tau * 220 * partial * i / Dsp.Rate))
                .Aggregate(Complex.Add).Magnitude))];
        }

        double[] plain = Partials("", "");
        double[] hollow = Partials("", "point=\"0.5\"");
        double[] boxed = Partials("body=\"660 9\"", "");
        // A string plucked at its middle cannot sound its second partial, which has a node there.
        // Comparing it with the first partial leaves out any difference in overall loudness.
        Assert.InRange(hollow[2] - hollow[1] - (plain[2] - plain[1]), -60, -6);
        // The body answers at 660 Hz with 9 dB, which is the third partial of A3; the first, at
        // 220 Hz, has to stay nearly as it was.
        Assert.Equal(9, boxed[3] - plain[3], tolerance: 1.0);
        Assert.Equal(0, boxed[1] - plain[1], tolerance: 1.5);
    }

    /// <summary>
    /// The project holds this one file and no instruments or table of clips, and the finished loop
    /// has to pass the hearing as well.
    /// </summary>
    [Fact]
    public void A_new_loop_needs_nothing_but_its_recipe()
    {
        Write("sounds/hum.xml", """
            <Sounds>
              <Sound name="Hum" loop="0.5"><Tone hz="100" length="0.5" attack="0.1" release="0.1"/></Sound>
            </Sounds>
            """);

        Assert.Empty(new ContentCompiler(project, Path.Combine(project, "out")).Compile([new AudioStep(), new HearingStep()]));
    }

    [Fact]
    public void Mistakes_are_listed_with_file_line_and_what_was_expected()
    {
        Write("instruments.xml", """<Instruments><Instrument name="bell"><Tone decay="0.1"/></Instrument></Instruments>""");
        // All five scores have 8 beats at tempo 120 and so last 4 s, yet only d is blamed for it:
        // the others are each listed with one earlier mistake.
        WriteScore("a", "C | G", "C4 | C4");
        WriteScore("b", "C | G", "C4 D4 E4 | G4");
        WriteScore("c", "C | Gx", "C4");
        WriteScore("d", "C | G", "G4");
        WriteScore("e", "C | C", "C4 x");
        Write("sounds/f.xml", """
            <Sounds>
              <Sound name="A"><Tone decai="1"/></Sound>
              <Sound name="B"><Noise hz="high"/></Sound>
              <Sound name="C"><Play on="gong"/></Sound>
              <Sound name="D"><Play on="bell" notes="H4"/></Sound>
              <Sound name="E"><Tone shape="0"/></Sound>
              <Sound name="F" key="C"><Play on="bell" notes="C5 Ab4 G4"/>
                <Tone hz="1109"/></Sound>
              <Sound name="G" key="D"><Play on="bell" notes="C5"/></Sound>
            </Sounds>
            """);

        IEnumerable<string> faults = new ContentCompiler(project, Path.Combine(project, "out")).Compile([new AudioStep()])
            .Select(fault => $"{Path.GetFileName(fault.Place.ToString())} {fault.Message}");

        // Assert.Collection wants exactly these faults in this order, so an extra or a missing one
        // fails too.
        Assert.Collection(
            faults,
            fault => Assert.Equal("a.xml:4 C4 in bar 2 grates on G", fault),
            fault => Assert.StartsWith("b.xml:4 bar 1 has 3 signs", fault),
            fault => Assert.Matches("c.xml:3 \"Gx\" is no chord.* maj7", fault),
            fault => Assert.StartsWith("d.xml:1 the piece lasts 4 s", fault),
            fault => Assert.Matches("e.xml:1 \"lead\" plays notes.* \"from\"", fault),
            fault => Assert.Matches("f.xml:2 <Tone> has no \"decai\".* decay", fault),
            fault => Assert.Matches("f.xml:3 .* expected a number", fault),
            fault => Assert.Equal("f.xml:4 there is no instrument \"gong\"", fault),
            fault => Assert.StartsWith("f.xml:5 \"H4\" is no note", fault),
            fault => Assert.StartsWith("f.xml:6 \"shape\" is silent", fault),
            fault => Assert.Equal("f.xml:8 1109 Hz, about C#6, rings beside the sound's key", fault),
            fault => Assert.StartsWith("f.xml:9 523 Hz, about C5", fault));
    }

    private static StrictElement Element(string xml) => new("test.xml", XElement.Parse(xml));

    private void WriteScore(string name, string chords, string line) => Write($"music/{name}.xml", $"""
        <Score tempo="120" form="A">
          <Player name="lead" on="bell"/>
          <Section name="A" chords="{chords}">
            <Line for="lead">{line}</Line>
          </Section>
        </Score>
        """);

    /// <summary>
    /// Takes the path relative to content/audio and makes the folder first, since File.WriteAllText
    /// does not.
    /// </summary>
    private void Write(string file, string text)
    {
        string path = Path.Combine(project, "content/audio", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
