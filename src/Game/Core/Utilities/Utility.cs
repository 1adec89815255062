namespace Harborbite.Core.Utilities;

/// <summary>Facts about the device and the program.</summary>
public static class Utility
{
    /// <summary>Drawn at random once for each data folder.</summary>
    public static string DeviceIdentifier => HostDevice.Id;

    /// <summary>Whether <paramref name="remote"/> is newer, by the first three numbers. A version that cannot be read is not.</summary>
    public static bool CompareVersion(string? remote, string? local)
    {
        if (string.IsNullOrEmpty(remote) || string.IsNullOrEmpty(local))
            return false;
        string[] theirs = remote.Split('.', '+');
        string[] ours = local.Split('.', '+');
        for (int i = 0; i < 3; i++)
        {
            if (!int.TryParse(theirs.ElementAtOrDefault(i), out int their) || !int.TryParse(ours.ElementAtOrDefault(i), out int our))
            {
                Log.Warning("[Utility]: 比较版本号异常！");
                return false;
            }
            if (their != our)
                return their > our;
        }
        return false;
    }
}
