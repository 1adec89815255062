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
        VoiceManager.PlayReplaceSkin();
        item.PopUp();
        if (Assets.Load<Template>(EffectPath)?.Instantiate(item.Node) is not { } stars)
            return;
        stars.Position = item.Middle;
        item.After(Seconds, stars.Destroy);
    }
}
