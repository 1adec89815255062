using Harborbite.Content;
using Harborbite.Content.Animation;
using Harborbite.Content.Templates;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Tests.Engine.Animation;

/// <summary>Base of the tests that compile clips of their own, for the drawing "box": red, with a blue lid and a hidden spark.</summary>
public abstract class AnimationTest : EngineTest
{
    private const string Box = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200" data-looks="plain worn">
          <rect y="100" width="200" height="100" fill="#FF0000"/>
          <rect data-in="worn" y="140" width="200" height="20" fill="#FFFF00"/>
          <g id="box-lid" transform="rotate(0 0 100)" fill="#0000FF"><rect y="80" width="200" height="40"/></g>
          <g id="box-spark" display="none"><circle cx="100" cy="30" r="20" fill="#FFFFFF"/></g>
        </svg>
        """;

    /// <summary>Makes the animations loadable and returns their faults.</summary>
    protected string[] TryCompile(string animations, string template = "<Node/>")
    {
        Write("art/box.svg", Box);
        Write("animations/test.xml", animations);
        Write("templates/Main/User.xml", template);
        var build = new ContentBuild(DataFolder, Path.Combine(DataFolder, "cache"));
        new AnimationStep().Run(build);
        new TemplateStep().Run(build);
        build.CheckReferences();
        foreach (CompiledAsset asset in build.CompiledAssets)
        {
            Put<Sprite>(asset);
            Put<Rig>(asset);
            Put<ClipSet>(asset);
        }
        return [.. build.Faults.Select(fault => $"{Path.GetFileName(fault.Place.ToString())} {fault.Message}")];
    }

    /// <summary>Compiles the clips for the box, as the puppet "test".</summary>
    protected void CompileBox(string clips) => Assert.Empty(TryCompile($"""<Puppet art="box">{clips}</Puppet>"""));

    protected T Make<T>(string template) where T : class => Template.Parse(template).Instantiate().GetBelow<T>(includeHidden: true)!;

    /// <summary>Adds a file to the content that is compiled.</summary>
    protected void Write(string inContent, string text)
    {
        string file = Path.Combine(DataFolder, "content", inContent);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private static void Put<T>(CompiledAsset asset) where T : class, IAsset<T>
    {
        if (asset.Kind == T.Kind)
            Assets.Put(asset.Path, T.Decode(asset.Path, asset.Data));
    }
}
