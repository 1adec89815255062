using Harborbite.Online;
using Harborbite.Save;
using Harborbite.Tutorial;

namespace Harborbite.Shell;

/// <summary>
/// Sends to the cloud what the player has won or bought since the last copy, as soon as he is out of the level. So another computer goes on
/// from there, and neither has to ask him which progress counts.
/// </summary>
public sealed class CloudUpkeep : Component
{
    /// <summary>Many a player leaves as soon as he is back on the map, which has brought him something.</summary>
    private const float SecondsBetweenLooks = 0.5f;

    private double? checkedVersion;

    /// <summary>What was sent last, whether it has arrived or not.</summary>
    private string? lastSent;

    private static bool CanSend => Global.GameInitialized && Scenes.Kind != SceneKind.Level && !Global.IsJumpingScene
        && !BeginnerGuideManager.IsTutorialOpening && !Global.AfterCompareTimeStamp_NeedReplace
        && Global.FBPFmanager.IsPFLogined(social: false);

    protected override void Start() => Every(SecondsBetweenLooks, SecondsBetweenLooks, SendNews);

    private void SendNews()
    {
        double? version = PlayerRuntimeData.SaveDataRef?.Version;
        if (version == checkedVersion || !CanSend)
            return;
        checkedVersion = version;
        if (PlayerRuntimeData.UnsentFingerprint is not { } news || news == lastSent)
            return;
        lastSent = news;
        Global.SaveNetData();
    }
}
