using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City.Buildings;

/// <summary>A black curtain that says "Working..." while something is built behind it, and lifts by itself.</summary>
public sealed class BuildAnimationPanel : StandardPanel
{
    private const float FadeSeconds = 0.2f;
    private const float ShownSeconds = 2;

    [Child("WorkingTxt")]
    private readonly Label workingTxt = null!;

    /// <summary>Tells which task of the home is being built. The curtain is the same for all of them.</summary>
    public void SetTaskID(int TaskID)
    {
    }

    public override void PlayOpenAnimation()
    {
        string words = LanguageManager.Instance.GetText(TextIds.Working);
        Node.Active = true;
        workingTxt.Text = "";
        Node.Opacity = 0;
        Node.FadeTo(1, FadeSeconds).OnComplete(() =>
        {
            Tween.Over(this, 1, share => workingTxt.Text = words[..(int)(share * words.Length)]).Eased(Ease.Linear);
            OpenAnimFinishCallback();
        });
        After(ShownSeconds, Close);
    }

    public override void PlayReviveAnimation() => Node.FadeTo(0, FadeSeconds).OnComplete(() =>
    {
        Node.Active = false;
        BeginnerGuideManager.CheckTutorial(TriggerType.FinishHomeTask);
        ReviveAnimFinishCallback();
    });
}
