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
        var sceneOf = new Dictionary<int, string?>();
        foreach (var step in Rows<TutorialInfo>().Where(step => step.flag != TutorialInfoTable.DisabledFlag))
        {
            string? kitchen = ResolveKitchen(step, before: sceneOf.GetValueOrDefault(step.id));
            sceneOf[step.nextId] = kitchen;
            CheckTargets(step, kitchen);
        }
    }

    /// <summary>The name of the kitchen's scene in which a step is shown; null for other scenes, and after a fault.</summary>
    /// <param name="before">The kitchen of the step before, in which this one stays unless it has a trigger of its own.</param>
    private string? ResolveKitchen(TutorialInfo step, string? before)
    {
        switch ((TriggerType)step.trigger)
        {
            case TriggerType.EnterGameScene:
                LevelInfo? level = Rows<LevelInfo>().FirstOrDefault(row => row.id == step.triggerParameter);
                Require(level is not null, step, $"there is no level {step.triggerParameter}");
                return level is null ? null : $"GameScene{level.region}";
            case TriggerType.FoodOrdered:
                IngredientInfo? food = Rows<IngredientInfo>().FirstOrDefault(row => row.id == step.triggerParameter);
                Require(food is not null, step, $"there is no ingredient {step.triggerParameter}");
                return food is null ? null : $"GameScene{food.region}";
            default:
                return before;
        }
    }

    private void CheckTargets(TutorialInfo step, string? kitchen)
    {
        CircleClick? circle = step.action?.circleClick;
        bool needsTarget = (FinishCondition)step.finishCondition is FinishCondition.ClickBtn or FinishCondition.DragSliderToMax;
        Require(!needsTarget || circle?.assetPath is not null || GuideSteps.AsksForName(step), step,
            "a step that ends on its target needs one");

        List<Blueprint> roots = Build.Shared<TemplateRoots>();
        string? subject = GuideSteps.AsksForName(step) ? null : step.action?.dialogue?.assetPath;
        foreach (string path in new[] { circle?.assetPath, circle?.otherAssetPath, subject }.OfType<string>())
        {
            bool isInKitchen = kitchen is not null && path.StartsWith(KitchenDescription.SceneObject + "/", StringComparison.Ordinal);
            string[] names = MadeByCode().Replace(path, "").Split('/');
            Require(roots.Exists(root => (!isInKitchen || root.Name == kitchen) && HasPath(root, names)), step,
                $"there is no object \"{path}\"");
        }
    }

    /// <summary>Whether the path begins at some object of a tree.</summary>
    private static bool HasPath(Blueprint tree, string[] path) =>
        IsPathFrom(tree, path) || tree.Children.Exists(child => HasPath(child, path));

    private static bool IsPathFrom(Blueprint start, string[] path) =>
        start.Name == path[0] && (path.Length == 1 || start.Children.Exists(child => IsPathFrom(child, path[1..])));

    /// <summary>
    /// What the game adds to a template's names: upgrade cards, boosters, rule icons, the numbers of guests and panels.
    /// </summary>
    [GeneratedRegex(@"/(Device_|Ingredient_|booster)\d+$|(?<=Limit/Icons)/\w+$|(?<=^Customer)\d+|(?<=^DeviceUpgradePanel_)\d+")]
    private static partial Regex MadeByCode();
}
