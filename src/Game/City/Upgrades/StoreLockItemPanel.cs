/*
 * Shows a locked item's picture and the level that frees it. SetUseLevel has to come before
 * opening: it sets the picture at once, but the level reaches the text only in Fill.
 */
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.UI;

namespace Harborbite.City.Upgrades;

/// <summary>Names the level that brings a device or an ingredient.</summary>
public sealed class StoreLockItemPanel : StandardPanel
{
    [Child("BG/LockInfoTxt")] private readonly Label LockInfoTxt = null!;
    [Child("BG/Item")] private readonly Image item = null!;
    private int MinCanUseLevel;

    public void SetUseLevel(int level, Sprite? picture)
    {
        MinCanUseLevel = level;
        item.Sprite = picture;
    }

    protected override void Fill() => LockInfoTxt.Text = LanguageManager.Instance.GetText(TextIds.ReachLevelToUnlock, MinCanUseLevel);
}
