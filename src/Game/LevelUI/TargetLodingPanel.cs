using Harborbite.UI;

namespace Harborbite.LevelUI;

/// <summary>The display of a running level: goal, limit, combo and the boosters in effect.</summary>
[NotYet]
public sealed class TargetLodingPanel : WinBase
{
    public void WillChangeCurrentTarget(int targetNum)
    {
    }

    public void RefreshAnimTarget()
    {
    }

    public void ChangeTargetWithAnim()
    {
    }

    public void UpdateComboSliderValue(int Value)
    {
    }

    public void SetIsCombo(bool isCombo)
    {
    }

    public void UpdateCombeCountDown(bool restart)
    {
    }

    public void UpdateComboGoldsText(int gold)
    {
    }

    public void ShowFlashPot()
    {
    }

    public Node? freezeCombo => null;

    public Node? Combo => null;

    public Node GetTargetTransform() => Node;

    public int GetCurrentRemain() => 0;

    public void ChangeCurrentRemain(int remain)
    {
    }

    public void GameFinished()
    {
    }
}
