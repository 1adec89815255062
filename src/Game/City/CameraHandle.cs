namespace Harborbite.City;

/// <summary>The camera of the maps.</summary>
public static class CameraHandle
{
    [NotYet]
    public static void SetMoveable(bool enable)
    {
    }
}
