/*
 * Runs the content compiler and its helpers on tiny projects and checks the faults they list and
 * the files they leave. Most tests write a few wrong files, compile with just the steps concerned
 * and compare each fault with its file, line and hint. Assert.Collection fixes the number and
 * order of the faults, so a new check in a step can break these tests. The others cover the
 * constants made from names, a bundle held by another program and the cache for slow work.
 */
using Harborbite.Content;
using Harborbite.Content.Animation;
using Harborbite.Content.Templates;
using Harborbite.Content.Texts;
using Harborbite.Names;
using Harborbite.Playtest.Driving;

namespace Harborbite.Tests.Content;

public sealed class CompilerTests : IDisposable
{
    private readonly string project = Directory.CreateTempSubdirectory("harborbite-test-").FullName;

    public void Dispose() => TempFolder.Delete(project);

    [Fact]
    public void All_mistakes_of_a_run_are_listed_with_file_line_and_what_was_expected()
    {
        // The second Node is never closed, so this file cannot be parsed at all, and yet the
        // mistakes in Wrong.xml must still be listed.
        Write("content/templates/Main/Broken.xml", "<Node>\n<Node>");
        Write("content/templates/Main/Wrong.xml", """
            <Node>
              <Image name="A" Sprite="ui/nothing"/>
              <Image name="B" Colour="#FFFFFF"/>
              <Node name="C" size="wide"/>
              <Imaje name="D"/>
              <Node name="E" like="Parts/Nothing"/>
              <Node name="F" layer="Attic"/>
            </Node>
            """);
        var compiler = new ContentCompiler(project, Path.Combine(project, "out"));

        // Cuts the place down to file name and line, as the temporary folder is different at each
        // run.
        string[] faults =
            [.. compiler.Compile([new TemplateStep()]).Select(fault => Path.GetFileName(fault.Place.ToString()) + " " + fault.Message)];

        Assert.Collection(
            faults,
            fault => Assert.StartsWith("Broken.xml:2", fault),
            fault => Assert.StartsWith("Wrong.xml:2 there is no sprite \"ui/nothing\"", fault),
            fault => Assert.Matches("Wrong.xml:3 Colour.* expected one of .*Color", fault),
            fault => Assert.Matches("Wrong.xml:4 .* expected a number", fault),
            fault => Assert.StartsWith("Wrong.xml:5 there is no component \"Imaje\"", fault),
            fault => Assert.StartsWith("Wrong.xml:6 there is no template", fault),
            fault => Assert.Matches("Wrong.xml:7 .* expected one of .*TmUILayer", fault));
        // A run with mistakes must leave no bundles behind, not even a folder for them.
        Assert.False(Directory.Exists(compiler.BundleFolder));
    }

    /// <summary>
    /// A clip that is like itself could be followed in circles without end, so it has to be
    /// reported once and left.
    /// </summary>
    [Fact]
    public void A_clip_that_is_like_a_missing_one_or_itself_is_one_mistake()
    {
        Write("content/animations/Door.xml", """
            <Clips>
              <Clip name="Open" like="Nothing"/>
              <Clip name="Shut" like="Shut" mirrored="true"/>
            </Clips>
            """);
        var compiler = new ContentCompiler(project, Path.Combine(project, "out"));

        Assert.Collection(
            compiler.Compile([new AnimationStep()]).Select(fault => $"{fault}"),
            fault => Assert.EndsWith("Door.xml:2: there is no clip \"Nothing\"", fault),
            fault => Assert.EndsWith("Door.xml:3: the clip is like itself", fault));
    }

    [Fact]
    public void Texts_must_be_complete_unique_alike_in_their_placeholders_and_there_when_asked_for()
    {
        // Nine languages are alike in every text, so that only en and de decide which mistake a
        // line contains. The doubled braces come out as {0}.
        string others = string.Join(' ', "zh BIG5 ru jp kr pt es fr it".Split(' ').Select(language => $"{language}='{{0}}'"));
        // With three dollar signs only triple braces are filled in, and {0} stays as it is. The
        // first text is correct: {0:D2} formats the same placeholder differently, which is
        // allowed.
        Write("content/text/a.xml", $$$"""
            <Texts>
              <Text id="1" en="{0} days" de="{0:D2} Tage" {{{others}}}/>
              <Text id="1" en="{0}" de="{0}" {{{others}}}/>
              <Text id="2" en="{0}" {{{others}}}/>
              <Text id="3" en="{0}" de="{1}" {{{others}}}/>
              <Text id="4" en="{0}" de="{0}}" {{{others}}}/>
            </Texts>
            """);
        // Key 9 is missing, while key 1 exists and must give no fault.
        Write("content/templates/Main/B.xml", """<Label><UIText Key="9"/><Label name="Good"><UIText Key="1"/></Label></Label>""");
        var compiler = new ContentCompiler(project, Path.Combine(project, "out"));

        // The fault of the template comes first although its step is given second, so the list
        // does not follow the order of the steps.
        Assert.Collection(
            compiler.Compile([new TextStep(), new TemplateStep()]).Select(fault => $"{fault}"),
            fault => Assert.EndsWith("B.xml:1: there is no text key \"9\"", fault),
            fault => Assert.Matches("a.xml:3: .*already used at .*a.xml:2", fault),
            fault => Assert.EndsWith("a.xml:4: text 2 is missing in de", fault),
            fault => Assert.Matches("a.xml:5: .*placeholders", fault),
            fault => Assert.Matches("a.xml:6: .*brace", fault));
    }

    [Fact]
    public void A_template_names_its_texts_and_sounds_and_one_that_is_not_there_is_a_mistake()
    {
        Write("content/templates/Main/B.xml", """
            <AudioManager>
              <Label name="A"><UIText Key="Nonsense"/></Label>
              <Button name="B" Clicked="PlayClip(Buton)"/>
              <CountDownMachine Sound="4711"/>
              <Button name="C" Clicked="PlayClip(Button)"/>
            </AudioManager>
            """);

        Assert.Collection(
            new ContentCompiler(project, Path.Combine(project, "out")).Compile([new TemplateStep()]).Select(fault => $"{fault}"),
            fault => Assert.Matches("B.xml:2: .*there is no text \"Nonsense\"", fault),
            fault => Assert.Matches("B.xml:3: .*there is no sound \"Buton\"", fault),
            fault => Assert.Matches("B.xml:4: .*there is no sound \"4711\"", fault));
    }

    [Fact]
    public void The_names_of_the_content_become_constants_and_a_number_in_the_code_has_to_be_one_of_them()
    {
        Write("content/templates/Main/Shop/Stall_.xml", "<Node/>");
        Write("content/text/a.xml", "<Texts><Text id='200001' name='Hello'/><Text name='Bye'/>\n<Text name='Hello'/></Texts>");
        Write("content/audio/sounds/a.xml", "<Sounds><Sound name='bell' id='1001'/></Sounds>");
        // Numbers count only where they are used as a text or a sound: 259_200 is a time to wait
        // and 200003 stands in a comment, so neither is a fault. DoorSound is caught by its name,
        // without any call.
        Write("src/A.cs", "Text(200001); PlaySound(1001); Wait(259_200); // 200003\nText(200002);\nint DoorSound = 1002;");
        Faults faults = [];

        // The names have to be gathered first, as the check compares the code with them. Both add
        // to the same list, which puts the duplicate Hello before the bare numbers.
        var names = new ContentNames(Path.Combine(project, "content"), faults);
        BareNumbers.Check(Path.Combine(project, "src"), names, faults);

        Assert.Collection(
            faults,
            fault => Assert.Matches(@"a.xml\(2\): .*Hello is already used at .*a.xml\(1\)", fault),
            fault => Assert.Matches(@"A.cs\(2\): .*no text 200002", fault),
            fault => Assert.Matches(@"A.cs\(3\): .*no sound 1002", fault));
        // Names are made fit for code: Stall_ loses its underscore and bell gains a capital. Bye
        // has no id and is given one of ten digits, while Hello keeps the number of its first use.
        string[] constants = ["Stall = \"Stall_\";", "Hello = 200001;", @"Bye = 1\d{9};", "Bell = 1001;"];
        Assert.All(constants, line => Assert.Matches(line, NamesCode.Of(names)));
    }

    [Fact]
    public void A_bundle_that_another_program_holds_is_written_as_soon_as_that_program_lets_go()
    {
        var compiler = new ContentCompiler(project, Path.Combine(project, "out"));
        Write("content/templates/Main/A.xml", "<Node/>");
        Assert.Empty(compiler.Compile([new TemplateStep()]));
        string bundle = Path.Combine(compiler.BundleFolder, "common_panel");
        byte[] before = File.ReadAllBytes(bundle);

        Write("content/templates/Main/A.xml", "<Node name='New'/>");
        // FileShare.None keeps everyone else from opening the bundle, as a running program might.
        FileStream held = File.Open(bundle, FileMode.Open, FileAccess.Read, FileShare.None);
        // The compiler's pause between attempts is replaced by letting go of the file. The first
        // attempt thus fails, the next succeeds, and the test loses no time waiting.
        compiler.Disk.Sleep = _ => held.Dispose();
        Assert.Empty(compiler.Compile([new TemplateStep()]));

        // The template was changed in between, so equal bytes would mean that the old bundle was
        // left in place.
        Assert.NotEqual(before, File.ReadAllBytes(bundle));
    }

    [Fact]
    public void Slow_work_is_done_again_only_when_its_input_or_its_code_has_changed()
    {
        int runs = 0;
        // A new JobCache each time means that a result can only be remembered through the folder
        // on disk, not in memory.
        void Build(string input) => new JobCache(project, Path.Combine(project, "cache")).GetOrMake(input, ["code"], () => [(byte)++runs]);

        Build("a");
        Build("a");
        Assert.Equal(1, runs);

        Build("b");
        Write("code/Step.cs", "changed");
        Build("b");
        // One run for "a", one for "b", and a third for "b" because a file in the folder "code"
        // has appeared.
        Assert.Equal(3, runs);
    }

    /// <summary>
    /// Takes the path relative to the project and makes the missing folders first.
    /// </summary>
    private void Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(project, file))!);
        File.WriteAllText(Path.Combine(project, file), text);
    }
}
