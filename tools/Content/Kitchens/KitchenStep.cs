/*
 * Turns each kitchen file into build output: the XML fills a description, the description is
 * checked, and table rows, a scene template and the encoded description are made from it. One
 * reader serves the whole file, so each output can be traced to its place there.
 */
using Harborbite.Content.Tables;
using Harborbite.Content.Templates;
using Harborbite.Kitchen.Description;

namespace Harborbite.Content.Kitchens;

/// <summary>Makes a scene, table rows and the description that the game reads out of each file of content/kitchens.</summary>
public sealed class KitchenStep : ContentStep
{
    public override Stage Stage => Stage.Descriptions;

    public override void Run(ContentBuild build)
    {
        foreach (string file in build.Files("kitchens", "*.xml"))
        {
            if (build.ReadXml(file) is not { } xml)
                continue;
            var reader = new RowReader(build, file);
            var handles = new HandleXml(xml, file, reader);
            var kitchen = reader.Fill(new KitchenDescription(), xml);
            // A kitchen that fails leaves no rows, scene or description, but the files after it
            // are still processed.
            if (!new KitchenCheck(build, kitchen, reader).Run())
                continue;

            new DefaultCovers(build, kitchen, reader).Add();
            new KitchenRows(build, kitchen, reader).Add();
            var scene = new KitchenScene(kitchen, handles).Build(build);
            build.Shared<TemplateSources>().Add(new TemplateSource(Scenes.AssetPath(KitchenScene.NameOf(kitchen)), scene, file));
            build.Add<KitchenDescription>(KitchenDescription.PathOf(kitchen.Restaurant), kitchen.Encode(), reader.PlaceOf(kitchen));
        }
    }
}
