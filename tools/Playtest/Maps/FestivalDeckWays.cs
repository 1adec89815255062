/*
 * Brings the player onto the festival deck by a jump to its home scene. The way to the full deck
 * first adds each decoration's item and saves its skin, and only then makes the same jump.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Home.Festival;
using Harborbite.Items;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Maps;

/// <summary>Short cuts onto the yacht's festival deck.</summary>
public static class FestivalDeckWays
{
    /// <summary>Comes to the deck with all its decorations in place.</summary>
    public static void ComeToFullDeck(this GameDriver game)
    {
        ActivityYachtData.CheckActivityYatchData();
        foreach (SingleActivityYachtDecoInfo skin in ActivityYachtData.SkinsOf(0))
        {
            PropManager.AddProp(skin.typeActivity.itemId, 1);
            ActivityYachtData.SaveSkinID(skin.id, 0);
        }
        // Comes last, so that the scene is loaded from data that already holds the decorations.
        game.ComeToDeck();
    }

    public static void ComeToDeck(this GameDriver game)
    {
        ActivityHomeManager? before = ActivityHomeManager.instance;
        Global.JumpSceneToHome(ActivityYachtDecoShop.FestivalFloor);
        // A player may already stand on the deck; the manager from before the jump doesn't count,
        // so the wait can't end on the old scene.
        game.WaitUntil(() => ActivityHomeManager.instance is { } deck && deck != before && !Global.IsJumpingScene);
        game.WaitFor("FestivalMenu/Buttons");
    }
}
