using System.Diagnostics.CodeAnalysis;
using Harborbite.Engine.Drawing;

namespace Harborbite.Core.CommonDefine;

// Switching and greying objects.
public static partial class Common
{
    /// <summary>Switches an object that may be missing; answers whether it is there.</summary>
    public static bool setActive(Node? target, bool state)
    {
        if (!IsThere(target, "setActive target is null!!!"))
            return false;
        target.Active = state;
        return true;
    }

    public static void setImgGray(Image? image, bool grey)
    {
        if (IsThere(image, "setImgGray target is null!!!"))
            image.Grey = grey ? 1 : 0;
    }

    /// <summary>Greys, or gives their colour back to, all shown images on and below an object.</summary>
    public static void SetTargetGray(Node? target, bool grey) =>
        target.Alive()?.AllBelow<Image>().ForEach(image => setImgGray(image, grey));

    public static void DestroyAllChild(Node? parent)
    {
        if (IsThere(parent, "[DestroyAllChild]  Destroy Parent Is Null"))
            parent.DestroyChildren();
    }

    internal static bool IsThere([NotNullWhen(true)] IDestroyable? thing, string complaint)
    {
        if (!thing.IsAlive())
            Log.Warning(complaint);
        return thing.IsAlive();
    }
}
