using Harborbite.City;
using Harborbite.Engine.Templates;

namespace Harborbite.Home.Festival;

/// <summary>The spots of the festival deck. One at a time shows what the player thinks of putting there.</summary>
public sealed class ActivityRoomManager : Component
{
    private const float CameraSeconds = 1;

    /// <summary>How far above the middle of the view a spot comes to stand, so that the skins below leave it free.</summary>
    private const float RoomForSkins = 1.6f;

    /// <summary>How far the view leaves the middle of the deck for a spot at its end, which it then shows beside its neighbours.</summary>
    private const float FarthestAside = 2;

    [Child("Deck")] private readonly Node deck = null!;

    private ActivityYachtItem? previewed;

    public IReadOnlyList<ActivityYachtItem> Spots => field ??= [.. Node.AllBelow<ActivityYachtItem>().OrderBy(spot => spot.Id)];

    public void Initialize()
    {
        foreach (ActivityYachtItem spot in Spots)
            spot.ShowSaved();
    }

    public void ChangeYachtItemSkin(int index, int skinID)
    {
        if (Spots.ElementAtOrDefault(index) is not { } spot)
            return;
        if (spot != previewed)
            previewed?.ShowSaved();
        previewed = spot;
        LookAt(spot);
        spot.Preview(skinID);
    }

    public void SaveYachtItemSkin(bool isSave)
    {
        if (isSave)
            previewed?.SaveSkin();
        else
            previewed?.ShowSaved();
    }

    /// <summary>Puts what was just bought in its place, and shows that once the camera is there.</summary>
    public void ShowNewUnlockItem(int index, int skinID)
    {
        if (Spots.ElementAtOrDefault(index) is not { } spot)
            return;
        ActivityYachtData.SaveSkinID(spot.Id, skinID);
        LookAt(spot, () =>
        {
            spot.Preview(skinID);
            spot.SaveSkin();
        });
    }

    private void LookAt(ActivityYachtItem spot, Action? seen = null)
    {
        float middle = deck.Position.X;
        float x = Math.Clamp(spot.Middle.X, middle - FarthestAside, middle + FarthestAside);
        CameraHandle.Instance!.MoveToPos(new Vector2(x, spot.Middle.Y - RoomForSkins), CameraSeconds, seen);
    }
}
