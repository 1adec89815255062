/*
 * Plays a sound and puts stars on a piece for two seconds, where the overload for a YachtItem pops
 * it up first and supplies its middle.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Home;

/// <summary>The stars around a piece of furniture that appears or changes its skin.</summary>
public static class ReplaceSkinAnimHandle
{
    private const string EffectPath = Template.Folder + "Yacht/ReplaceSkinAnim";
    private const float Seconds = 2;

    public static void PlayReplaceSkinAnim(YachtItem item)
    {
        item.PopUp();
        PlayReplaceSkinAnim(item, item.Middle);
    }

    public static void PlayReplaceSkinAnim(Component piece, Vector2 middle)
    {
        VoiceManager.PlayReplaceSkin();
        // If the template does not load, the sound has played and nothing is left to remove.
        if (Assets.Load<Template>(EffectPath)?.Instantiate(piece.Node) is not { } stars)
            return;
        stars.Position = middle;
        piece.After(Seconds, stars.Destroy);
    }
}
