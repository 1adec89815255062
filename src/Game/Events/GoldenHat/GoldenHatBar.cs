using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Events.GoldenHat;

/// <summary>The wins at the first try as a bar in stretches, with a box after each.</summary>
public sealed class GoldenHatBar : Component
{
    private const float FillSeconds = 0.5f;

    [Child("Slider")] private readonly ProgressBar slider = null!;

    /// <summary>Where on the bar each stretch begins.</summary>
    public float[] Starts { get; set; } = [];

    /// <summary>Where each stretch ends, before its box.</summary>
    public float[] Ends { get; set; } = [];

    private IReadOnlyList<GoldenHatMainUIHeartReward> Boxes => Node.AllBelow<GoldenHatMainUIHeartReward>(includeHidden: true);

    public void Show(int wins)
    {
        slider.Value = SetStageHeartSlider(wins);
        Refresh(wins);
    }

    /// <summary>Fills the bar up to these wins, and only then lets the boxes react.</summary>
    public void FillTo(int wins) =>
        slider.ValueTo(SetStageHeartSlider(wins), FillSeconds).Eased(Ease.InOutQuad).OnComplete(() => Refresh(wins));

    public float SetStageHeartSlider(int wins)
    {
        IReadOnlyList<int> hats = GoldenHatActivity.Instance.StageHats;
        int stretch = hats.TakeWhile(needed => needed <= wins).Count();
        if (stretch == Math.Min(hats.Count, Starts.Length))
            return hats.Count > 0 ? 1 : 0;
        int before = stretch == 0 ? 0 : hats[stretch - 1];
        return float.Lerp(Starts[stretch], Ends[stretch], (float)(wins - before) / (hats[stretch] - before));
    }

    public void Refresh(int wins)
    {
        foreach (GoldenHatMainUIHeartReward box in Boxes)
            box.Refresh(wins);
    }
}
