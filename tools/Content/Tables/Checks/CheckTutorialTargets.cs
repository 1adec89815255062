using System.Text.RegularExpressions;
using Harborbite.ConfigureTable;
using Harborbite.Content.Templates;
using Harborbite.Engine.Templates;
using Harborbite.Kitchen.Description;
using Harborbite.Tutorial;

namespace Harborbite.Content.Tables.Checks;

/// <summary>What a tutorial step points at exists: in its level's kitchen, or else in some scene or template.</summary>
public sealed partial class CheckTutorialTargets : TableCheck
{
    protected override void Check()
    {
        List<Blueprint> roots = Build.Shared<TemplateRoots>();
        var sceneOf = new Dictionary<int, string?>();
        foreach (var step in Rows<TutorialInfo>().Where(step => step.flag != TutorialInfoTable.DisabledFlag))
        {
            string? scene = sceneOf.GetValueOrDefault(step.id);
            if (step.trigger == (int)TriggerType.EnterGameScene)
            {
                LevelInfo? level = Rows<LevelInfo>().FirstOrDefault(row => row.id == step.triggerParameter);
                scene = level is null ? null : $"GameScene{level.region}";
                Require(scene is not null, step, $"there is no level {step.triggerParameter}");
            }
            else if (step.trigger == (int)TriggerType.FoodOrdered)
            {
                IngredientInfo? food = Rows<IngredientInfo>().FirstOrDefault(row => row.id == step.triggerParameter);
                scene = food is null ? null : $"GameScene{food.region}";
                Require(scene is not null, step, $"there is no ingredient {step.triggerParameter}");
            }
            sceneOf[step.nextId] = scene;

            CircleClick? circle = step.action?.circleClick;
            bool needsTarget = (FinishCondition)step.finishCondition is FinishCondition.ClickBtn or FinishCondition.DragSliderToMax;
            Require(!needsTarget || circle?.assetPath is not null || GuideSteps.AsksForName(step), step,
                "a step that ends on its target needs one");
            string? subject = GuideSteps.AsksForName(step) ? null : step.action?.dialogue?.assetPath;
            foreach (string path in new[] { circle?.assetPath, circle?.otherAssetPath, subject }.OfType<string>())
            {
                bool isInKitchen = scene is not null && path.StartsWith(KitchenDescription.SceneObject + "/", StringComparison.Ordinal);
                string[] names = MadeByCode().Replace(path, "").Split('/');
                Require(roots.Exists(root => (!isInKitchen || root.Name == scene) && Holds(root, names)), step,
                    $"there is no object \"{path}\"");
            }
        }
    }

    private static bool Holds(Blueprint tree, string[] path) => Leads(tree, path) || tree.Children.Exists(child => Holds(child, path));

    private static bool Leads(Blueprint from, string[] path) =>
        from.Name == path[0] && (path.Length == 1 || from.Children.Exists(child => Leads(child, path[1..])));

    /// <summary>
    /// What the game adds to a template's names: upgrade cards, boosters, rule icons, the numbers of guests and panels.
    /// </summary>
    [GeneratedRegex(@"/(Device_|Ingredient_|booster)\d+$|(?<=Limit/Icons)/\w+$|(?<=^Customer)\d+|(?<=^DeviceUpgradePanel_)\d+")]
    private static partial Regex MadeByCode();
}
