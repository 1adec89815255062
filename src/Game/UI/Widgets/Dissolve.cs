using Harborbite.Engine.Drawing;
using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Widgets;

/// <summary>How the picture of a loading screen gives way to the scene that it has stood for.</summary>
public static class Dissolve
{
    /// <summary>The name of what still fades over the scene.</summary>
    public const string LeavingPicture = "Leaving picture";

    private const float Seconds = 0.25f;

    /// <summary>The scene shows through from its first frame on: that takes longest anyway, and no later one is to be late.</summary>
    private const float FirstOpacity = 0.9f;

    private const string Layer = "TmBeginnerGuideLayer";
    private const int Order = 30000;

    /// <summary>Lets the scene enter. The picture fades while that has begun, and takes neither time nor clicks from the player.</summary>
    public static void Into(SceneLoad next, Node picture)
    {
        var sheet = new Node(LeavingPicture) { Layer = Layer, Order = Order, TakesInput = false };
        sheet.Add<Canvas>();
        sheet.MakePersistent();
        picture.SetParent(sheet, keepWorldPlace: true);
        next.Completed += () =>
        {
            sheet.Opacity = FirstOpacity;
            sheet.FadeTo(0, Seconds).OnComplete(sheet.Destroy);
        };
        next.Release();
    }
}
