using Harborbite.Core.Language;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;

namespace Harborbite.Shell.Loading;

/// <summary>The bar and the changing tip on a city's loading picture. No tip comes again before all have been shown.</summary>
public sealed class LoadingPicture : Component
{
    private const float TipsMaxTimer = 10;

    [Child("LoadSlider")] private readonly ProgressBar LoadSlider = null!;
    [Child("LoadSlider/LoadProgressTxt")] private readonly Label LoadProgressTxt = null!;
    [Child("TipsTxt")] private readonly Label TipsTxt = null!;

    public void SetSliderValue(float value)
    {
        int percent = (int)Math.Round(Math.Clamp(value, 0, 1) * 100);
        LoadSlider.Value = percent / 100f;
        LoadProgressTxt.Text = LocalNumbers.Percent(percent);
    }

    protected override void Created()
    {
        List<int> keys = LanguageManager.Instance.GetTipsLanguageIdList();
        SetSliderValue(0);
        SetTipsTxt(keys);
        Every(TipsMaxTimer, TipsMaxTimer, () => SetTipsTxt(keys));
    }

    private void SetTipsTxt(List<int> keys)
    {
        if (keys.Count == 0)
            return;
        int index = Rng.Cosmetic.Next(keys.Count - 1);
        TipsTxt.Text = LanguageManager.Instance.GetText(keys[index]);
        keys.RemoveAt(index);
    }
}
