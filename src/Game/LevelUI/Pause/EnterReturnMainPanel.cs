using Harborbite.Level.Control;
using Harborbite.UI;

namespace Harborbite.LevelUI.Pause;

/// <summary>Asks whether to leave the running level for the city, which counts as losing it.</summary>
public sealed class EnterReturnMainPanel : StandardPanel
{
    protected override float Dim => LightDim;

    public void OnCloseBtnClick()
    {
        if (RunningLevel.IsSingleTouch && !RunningLevel.IsDecided)
            Close();
    }

    public void OnEnterBtnClick()
    {
        if (RunningLevel.IsSingleTouch)
            GameLogicManager.Current?.Quit();
    }

    protected override void Fill() => RunningLevel.DressRibbon(mBaseBg!);
}
