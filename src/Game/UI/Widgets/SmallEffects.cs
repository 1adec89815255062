using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;

namespace Harborbite.UI.Widgets;

/// <summary>Shows several sprites in turn.</summary>
public sealed class FlashSeveralImage : Component
{
    [Child] private readonly Image img = null!;

    private float timeCounter;
    private int currentSpriteIndex;

    public Sprite[] Sprits { get; set; } = [];

    public float Interval { get; set; } = 0.5f;

    protected override void Activated() => timeCounter = 0;

    protected override void Update(float seconds)
    {
        timeCounter += seconds;
        if (timeCounter < Interval || Sprits.Length == 0)
            return;
        timeCounter = 0;
        currentSpriteIndex = (currentSpriteIndex + 1) % Sprits.Length;
        img.Sprite = Sprits[currentSpriteIndex];
    }
}

/// <summary>Shows its object's first child only while the object's own graphic is in view.</summary>
public sealed class AutoHideObject : Component
{
    [Child] private readonly Graphic graphic = null!;

    private bool isEnableActive = true;

    /// <summary>False keeps the child hidden once it has left the view.</summary>
    public void SetAutoHide(bool enable) => isEnableActive = enable;

    protected override void Created()
    {
        graphic.BecameVisible.Add(() => Show(true));
        graphic.BecameInvisible.Add(() => Show(false));
    }

    private void Show(bool shown)
    {
        if (Node.Children is [var first, ..] && (isEnableActive || !shown))
            first.Active = shown;
    }
}

/// <summary>Gives its object its usual drawing order back whenever it is hidden.</summary>
public sealed class AutoResetSortingOrderOnDisable : Component
{
    public int SortingOrder { get; set; }

    protected override void Deactivated() => Node.Order = SortingOrder;
}

/// <summary>Destroys an effect when its time is up.</summary>
public sealed class DeleteEffect : Component
{
    public float AliveTime { get; set; } = 1;

    protected override void Start() => Node.DestroyAfter(AliveTime);
}
