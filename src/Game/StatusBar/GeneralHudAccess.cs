using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.UI;

namespace Harborbite.StatusBar;

/// <summary>The way to a scene's one <see cref="GeneralHud"/>.</summary>
public static class GeneralHudAccess
{
    private const string HudPath = Template.Folder + "Common/GeneralHud";

    private static readonly PerStart<GeneralHud?> hud = new();

    extension(UIManager)
    {
        /// <summary>The general currency bar, if this scene has made one.</summary>
        public static GeneralHud? UIHud => hud.Value.Alive();

        /// <summary>The general currency bar, made if need be, with a counter for each of these items.</summary>
        public static GeneralHud? GetUIHud(IEnumerable<int> initArray)
        {
            if (UIManager.UIHud is null)
            {
                Node? layer = UIManager.getCanvasPartByIndex(EUIRootType.EURT_Top);
                hud.Value = Assets.Load<Template>(HudPath)?.Instantiate(layer).Get<GeneralHud>();
            }
            UIManager.UIHud?.Initialized(initArray);
            return UIManager.UIHud;
        }

        public static void ReplayHudCurrencyByIndex(int index, int itemID) => UIManager.UIHud?.ReplayCurrencyByIndex(index, itemID);
    }
}
