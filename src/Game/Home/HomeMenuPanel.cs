using Harborbite.Core.Gating;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.StatusBar;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>The side bars of the yacht.</summary>
public sealed class HomeMenuPanel : WinBase, IYachtMenu
{
    private const float AwayX = 400;
    private const float LeftSeconds = 0.5f;
    private const float RightSeconds = 0.2f;

    [Child("LeftPanel")] private readonly Node LeftPanel = null!;
    [Child("LeftPanel/TaskBtn/Notice")] private readonly Node taskNotice = null!;
    [Child("LeftPanel/FloorBtn")] private readonly Node floorBtn = null!;
    [Child("RightPanel")] private readonly Node RightPanel = null!;

    private static int OtherFloor => Scenes.Active.Name == Common.YachtSceneName ? 2 : 1;

    public override void Open()
    {
        base.Open();
        TouchEventsManager.SetMoveable(TouchEventsType.OpenPanel, Node.Name, enable: true);
        Node.Active = true;
        taskNotice.Active = YachtTaskManager.Instance.CanPay;
        floorBtn.Active = Scenes.Exists(Common.GetYachtSceneName(OtherFloor));
        SpecialOpen();
    }

    public override void Close()
    {
        base.Close();
        SpecialRevive();
    }

    public void SpecialOpen()
    {
        Node.TakesInput = null;
        LeftPanel.AnchoredPosition = new Vector2(-AwayX, 0);
        Slide(LeftPanel, 0, LeftSeconds);
        Slide(RightPanel, 0, RightSeconds);
    }

    public void SpecialRevive()
    {
        Node.TakesInput = false;
        Slide(LeftPanel, -AwayX, LeftSeconds);
        Slide(RightPanel, AwayX, LeftSeconds);
    }

    public void OpenTasks() => UIManager.OpenPanel(Common.TaskDialog);

    public void ChangeFloor() => Global.JumpSceneToHome(OtherFloor);

    public void ReturnToCity() => Global.JumpToLastSelectCity(normalMap: true);

    protected override void Init()
    {
        base.Init();
        MoveToLayer(EUIRootType.EURT_Medium);
        Node.MoveToBack();
        LeftPanel.AnchoredPosition = new Vector2(-AwayX, 0);
        RightPanel.AnchoredPosition = new Vector2(AwayX, 0);
    }

    private static void Slide(Node bar, float x, float seconds)
    {
        Tween.StopAll(bar);
        bar.MoveAnchoredTo(new Vector2(x, 0), seconds).Eased(Ease.InOutBack);
    }
}
