using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>When the videos that come with a wait were watched last.</summary>
public static class VideoSave
{
    private const int MapVideoRestSeconds = 3600;

    extension(PlayerRuntimeData)
    {
        // The setters take a date's ticks; the getters answer whole seconds since the year 1.
        public static double GetDoubEnergyBuyPlayAdsTickes() => SaveDataRef?.DoubEnergyBuyPlayAdsTickes ?? 0;

        public static void SetDoubEnergyBuyPlayAdsTickes(long playAdsTickes) =>
            SaveDataRef?.DoubEnergyBuyPlayAdsTickes = WholeSeconds(playAdsTickes);

        public static double GetDoubWinPanelAdsTickes() => SaveDataRef?.DoubWinPanelAdsTickes ?? 0;

        public static void SetDoubWinPanelAdsTickes(long playAdsTickes) => SaveDataRef?.DoubWinPanelAdsTickes = WholeSeconds(playAdsTickes);

        public static double GetDoubCityMapFirstPopAdsTickes() => SaveDataRef?.DoubCityMapFirstPopAdsTickes ?? 0;

        public static void SetDoubCityMapFirstPopAdsTickes(long playAdsTickes) =>
            SaveDataRef?.DoubCityMapFirstPopAdsTickes = WholeSeconds(playAdsTickes);

        public static double GetDoubCityMapSecondPopAdsTickes() => SaveDataRef?.DoubCityMapSecondPopAdsTickes ?? 0;

        public static void SetDoubCityMapSecondPopAdsTickes(long playAdsTickes) =>
            SaveDataRef?.DoubCityMapSecondPopAdsTickes = WholeSeconds(playAdsTickes);

        /// <summary>The seconds until each of the two videos on the map may come again; negative for one that may.</summary>
        public static double[] GetMapVideoWaits()
        {
            double restBegan = Global.GetLocalSeconds() - MapVideoRestSeconds;
            return [GetDoubCityMapFirstPopAdsTickes() - restBegan, GetDoubCityMapSecondPopAdsTickes() - restBegan];
        }
    }

    private static long WholeSeconds(long ticks) => ticks / TimeSpan.TicksPerSecond;
}
