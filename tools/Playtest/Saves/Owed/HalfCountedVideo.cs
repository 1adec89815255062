using Harborbite.GameAds;
using Harborbite.Home;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The first of two videos for a skin of the yacht's sofa.</summary>
public sealed class HalfCountedVideo : IOwed
{
    private const int Sofa = 7001001;
    private const int Skin = 3;

    public string Name => "a video half counted";

    public int Due => 1;

    public int Had => YachtItemManager.Instance.VideosWatched(Sofa, Skin);

    /// <summary>The second skin of a day takes two videos.</summary>
    public void Approach(GameDriver game) => AdvertisingData.LocalData.yachtConsumeNum = 1;

    public void Earn(GameDriver game) => YachtItemManager.Instance.CountVideo(Sofa, Skin);
}
