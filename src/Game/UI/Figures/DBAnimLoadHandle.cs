using Harborbite.Engine.Animation;

namespace Harborbite.UI.Figures;

/// <summary>The armature loader: builds a puppet on its object when that is wanted, and plays its clips by name.</summary>
public class DBAnimLoadHandle : Component
{
    private const float FadeSeconds = 0.2f;

    /// <summary>The armature: its parts, pictures and clips.</summary>
    public Rig? BinaryDBData { get; set; }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>An armature in the interface is sorted with the objects around it, not by the layer and order below.</summary>
    public bool IsUGUI { get; set; }

    public string SortingLayerName { get; set; } = "Default";

    public int SortingOrder { get; set; }

    /// <summary>Builds the armature with the creation.</summary>
    public bool IsStart { get; set; }

    /// <summary>Plays <see cref="AnimName"/> in the first frame, if the armature is built by then.</summary>
    public bool AutoPlay { get; set; } = true;

    [NamesClip]
    public string AnimName { get; set; } = "newAnimation";

    public bool IsPlayLoop { get; set; } = true;

    /// <summary>The armature, once it is built.</summary>
    public Puppet? dBAnimation { get; private set; }

    /// <summary>Whether anything was ever played.</summary>
    public bool isPlaying { get; private set; }

    protected override void Created()
    {
        if (IsStart)
            InitAnim();
    }

    protected override void Start()
    {
        if (AutoPlay)
            SetDBAnimation(AnimName, IsPlayLoop);
    }

    protected override void Destroyed()
    {
        isPlaying = false;
        dBAnimation.Alive()?.Node.Destroy();
        dBAnimation = null;
    }

    public void InitAnim()
    {
        if (BinaryDBData is null)
        {
            dBAnimation = null;
            Log.Error("[DragonBonesError!] 检查工程名字 和骨骼名字，确保保持一致!!");
            return;
        }
        dBAnimation = Node.GetOrAdd<Puppet>();
        dBAnimation.Rig = BinaryDBData;
        dBAnimation.FlipX = FlipX;
        dBAnimation.FlipY = FlipY;
        if (!IsUGUI)
            SetSortingLayer(SortingLayerName, SortingOrder);
    }

    /// <summary>Shows the object and plays a clip.</summary>
    /// <param name="cb">Comes <paramref name="cbBeforTime"/> seconds before the clip's end, even if another is played meanwhile.</param>
    public void SetDBAnimation(string? animationName, bool loop, Action? cb = null, float cbBeforTime = 0)
    {
        if (!string.IsNullOrEmpty(animationName))
            dBAnimation?.Node.Active = true;
        Play(animationName, loop, fade: null, cb, cbBeforTime);
    }

    /// <summary>As <see cref="SetDBAnimation"/>, with a short cross-fade; a hidden object stays hidden.</summary>
    public void SetDBAnimationFadeIn(string? animationName, bool loop, Action? cb = null, float cbBeforTime = 0) =>
        Play(animationName, loop, FadeSeconds, cb, cbBeforTime);

    public void SetSortingLayer(string layerName, int order)
    {
        Node.Layer = layerName;
        Node.Order = order;
    }

    public void SetInitalFlipX(bool isFlipX) => dBAnimation?.FlipX = isFlipX;

    private void Play(string? name, bool loop, float? fade, Action? callback, float secondsEarly)
    {
        if (string.IsNullOrEmpty(name) || dBAnimation is null)
            return;
        isPlaying = true;
        dBAnimation.Play(name, loop ? Puppet.Endless : 1, fade);
        dBAnimation.TimeScale = 1;
        if (callback is not null)
            this.CallWhileShown((dBAnimation.Duration(name) ?? 0) - secondsEarly, callback);
    }
}
