using Harborbite.Core.Gating;
using Harborbite.Engine.Inputs;

namespace Harborbite.City.Scrolling;

/// <summary>Keeps the map still while a control that lies on it is dragged.</summary>
public sealed class MapCanvasUISlideCtrl : Component, IDragHandler
{
    void IDragHandler.DragBegan(PointerEvent pointer) => TouchEventsManager.SetMoveable(TouchEventsType.Slide, this, enable: false);

    void IDragHandler.Dragged(PointerEvent pointer)
    {
    }

    void IDragHandler.DragEnded(PointerEvent pointer) => TouchEventsManager.SetMoveable(TouchEventsType.Slide, this, enable: true);
}

/// <summary>For a button that leads back to the first city.</summary>
public sealed class GobackLevelSelect : Component
{
    public void GobakcLevelSelectScene() => Global.JumpSceneAsync(Common.GetCitySceneName(1));
}
