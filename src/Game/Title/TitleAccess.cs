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
