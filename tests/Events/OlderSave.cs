using System.Text;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;

namespace Harborbite.Tests.Events;

/// <summary>A copy of the save, as the cloud keeps one, that comes back later.</summary>
internal sealed class OlderSave
{
    private readonly byte[] copy = SaveJson.Write(PlayerRuntimeData.SaveDataRef!);

    public static OlderSave Take() => new();

    public void PutInPlace()
    {
        PlayerRuntimeData.ServerData = SaveJson.Read(Encoding.UTF8.GetString(copy));
        PlayerRuntimeData.ReplaceServerDataToLocal();
    }
}
