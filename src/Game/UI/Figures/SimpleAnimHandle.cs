using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;

namespace Harborbite.UI.Figures;

/// <summary>
/// A short animated notice with an icon. It reports its end once: when its clip is over, or when the player then taps OK.
/// </summary>
public class SimpleAnimHandle : Component
{
    [Child("AnimPos/OkBtn", Optional = true)]
    private readonly Button? okBtn = null;

    private bool autoClose = true;
    private Action? endCallback;

    public Image? Icon { get; set; }

    protected override void Created() => okBtn?.Node.Active = false;

    /// <summary>Shows the sprite at its own size; none hides the icon.</summary>
    public void SetIconSprite(Sprite? spr)
    {
        if (Icon is null)
        {
            Log.Error("Null icon!");
            return;
        }
        Icon.Node.Active = spr is not null;
        if (spr is null)
            return;
        Icon.Sprite = spr;
        Icon.SetNativeSize();
    }

    public void SetEndCallback(Action? cb, bool autoCloseAnim = true)
    {
        endCallback = cb;
        autoClose = autoCloseAnim;
        okBtn?.Clicked.Remove(ForceAnimationEnd);
        if (!autoClose)
            okBtn?.Clicked.Add(ForceAnimationEnd);
    }

    /// <summary>Called by the last event of the notice's clip. A notice that has no button to wait for ends at once.</summary>
    public void OnAnimationEnd()
    {
        if (autoClose || okBtn is null)
            ForceAnimationEnd();
        else
            okBtn.Node.Active = true;
    }

    public void ForceAnimationEnd()
    {
        Action? callback = endCallback;
        endCallback = null;
        callback?.Invoke();
    }
}
