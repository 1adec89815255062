using Harborbite.Core.Gating;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.Home;

/// <summary>Lets the player drag the camera of the yacht, and hold a piece of furniture to choose its skin.</summary>
public sealed class HomeTouchAction : Component, ISceneDrag
{
    private const string ArrowPath = Template.Folder + "Yacht/PressArrow";
    private const float HoldSeconds = 1;

    /// <summary>A shorter press is a tap, and shows no arrow.</summary>
    private const float TapSeconds = 0.25f;

    private YachtItem? held;
    private Vector2 pressedAt;
    private float heldFor;
    private Node? arrow;

    public static HomeTouchAction? OfMainCamera => Camera.Main?.Node.Get<HomeTouchAction>();

    /// <summary>How far, in pixels, a press may move before it drags the camera and holds no more.</summary>
    public float MinDistance { get; set; } = 20;

    public void SetIsCanDrag(bool canDrag) => TouchEventsManager.SetMoveable(TouchEventsType.Home, this, enable: canDrag);

    public void PanelsChanged(bool isAnyOpen)
    {
        if (!BeginnerGuideManager.IsTutorialOpening)
            SetIsCanDrag(!isAnyOpen);
    }

    public void BeginHold(YachtItem item)
    {
        if (MultiPanelCtrl.IsClear && HomeSceneManager.Current?.Flow.IsBusy == false)
        {
            held = item;
            pressedAt = Input.Pointer;
            heldFor = 0;
        }
    }

    public void EndHold()
    {
        held = null;
        HidePressArrowAnim();
    }

    /// <summary>Shows the arrow that fills while a piece of furniture is held.</summary>
    public void ShowPressArrowAnim()
    {
        if (arrow.Alive() is not null || Assets.Load<Template>(ArrowPath) is not { } template)
            return;
        arrow = template.Instantiate(UIManager.getCanvasPartByIndex(EUIRootType.EURT_Top));
        arrow.Position = View.Interface.FromScreen(Input.Pointer);
        arrow.Child<Image>("Ring").FillTo(1, HoldSeconds - TapSeconds).Eased(Ease.Linear);
    }

    public void HidePressArrowAnim()
    {
        arrow.Alive()?.Destroy();
        arrow = null;
    }

    protected override void Update(float seconds)
    {
        if (held.Alive() is not { } item)
            return;
        heldFor += seconds;
        if (Vector2.Distance(Input.Pointer, pressedAt) > MinDistance)
        {
            EndHold();
        }
        else if (heldFor >= HoldSeconds)
        {
            EndHold();
            UIManager.Open(new HomeItemSkinDialog.Args(item.ItemID));
        }
        else if (heldFor >= TapSeconds)
        {
            ShowPressArrowAnim();
        }
    }
}
