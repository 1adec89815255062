using Harborbite.Engine.Drawing;
using Harborbite.Engine.Tweens;
using Harborbite.Kitchen;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Restaurants.Japan;

/// <summary>The bubble over an egg basket: which egg a tap would take out now, and how soon it becomes the next.</summary>
public sealed class SpringEggPotPopCtrl : DeviceHandle
{
    /// <summary>The ingredient number before that of the softest egg.</summary>
    private const int RawEgg = 6;

    private const float PopScale = 1.5f;

    /// <summary>The bubble with a raw egg, and with each ripeness.</summary>
    public Sprite[] EggSprites { get; set; } = [];

    public Image Bubble { get; set; } = null!;

    /// <summary>The ring that closes round the bubble until the egg's next stage.</summary>
    public Image BaseGreenImg { get; set; } = null!;

    /// <summary>The seconds from one ripeness to the next.</summary>
    public float StageSeconds { get; set; }

    private TmProductContainer basket = null!;
    private Vector2 usualScale;
    private int shown = -1;

    /// <summary>0 for a raw egg, then its ripeness; -1 for none.</summary>
    private int Stage
    {
        get
        {
            if (basket.IsEmpty())
                return -1;
            return basket.IsReady ? basket.Food.First - RawEgg : 0;
        }
    }

    protected override void Created()
    {
        base.Created();
        basket = Node.Require<TmProductContainer>();
        usualScale = Bubble.Node.Scale;
        BaseGreenImg.FillMethod = FillMethod.Clockwise;
    }

    protected override void Update(float seconds)
    {
        int stage = Stage;
        if (stage != shown)
            ShowStage(stage);
        BaseGreenImg.Fill = ShareOf(stage);
    }

    /// <summary>How much of the stage is over, from 0 to 1. The last one never ends.</summary>
    private float ShareOf(int stage)
    {
        if (stage == 0)
            return 1 - basket.GetRemainWorkTime() / basket.GetDeviceWorkTime();
        return stage < EggSprites.Length - 1 ? basket.SecondsLying / StageSeconds : 0;
    }

    private void ShowStage(int stage)
    {
        shown = stage;
        Bubble.Node.Active = stage >= 0;
        BaseGreenImg.Node.Active = stage >= 0;
        if (stage < 0)
            return;
        Bubble.Sprite = EggSprites[stage];
        Tween.StopAll(Bubble.Node);
        Bubble.Node.Scale = usualScale * (stage == 0 ? 1 : PopScale);
        Bubble.Node.ScaleTo(usualScale, 0.2f);
    }
}
