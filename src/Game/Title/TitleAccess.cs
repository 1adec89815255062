using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Storage;
using Harborbite.Resources;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Shop;
using Harborbite.UI;
using Harborbite.UI.Dialogs;

namespace Harborbite.Title;

/// <summary>The way to the title screen.</summary>
public static class TitleAccess
{
    extension(Global)
    {
        /// <summary>The title screen; null in every other scene.</summary>
        public static TitleScreen? Title => Scenes.Find<TitleScreen>();
    }
}
