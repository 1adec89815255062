using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Widgets;

/// <summary>Something that lies over a panel for a while, such as its rules.</summary>
public static class Sheet
{
    private const float Seconds = 0.2f;

    /// <summary>Fades it in or out. From the moment it goes, clicks reach what lies behind.</summary>
    public static void ShowWithFade(this Node sheet, bool isShown)
    {
        if (!isShown && !sheet.Active)
            return;
        if (!sheet.Active)
            sheet.Opacity = 0;
        var fade = (nameof(Sheet), sheet);
        Tween.StopAll(fade);
        sheet.Active = true;
        if (!isShown)
            sheet.TakesInput = false;
        else if (sheet.TakesInput == false)
            sheet.TakesInput = null;
        sheet.FadeTo(isShown ? 1 : 0, Seconds).WithId(fade).OnComplete(() => End(sheet, isShown));
    }

    /// <summary>Leaves it as it was found, for whoever shows it in another way.</summary>
    private static void End(Node sheet, bool isShown)
    {
        sheet.Active = isShown;
        sheet.Opacity = 1;
        if (!isShown)
            sheet.TakesInput = null;
    }
}
