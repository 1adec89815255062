using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Save;
using Harborbite.Save.TolmiraFile;
using Harborbite.Services.Accounts;
using Harborbite.UI;

namespace Harborbite.Playtest.Driving;

// The cloud copy, as the local backend keeps it.
public sealed partial class GameDriver
{
    /// <summary>The file that holds the cloud copy of the player who is logged in.</summary>
    public string CloudFile => CloudFiles.PathOf(Global.FBPFmanager.GetLocalPlayFabID(), CloudCopy.FileName);

    /// <summary>Plays until the title is shown and the calls that follow the login have ended.</summary>
    public void WaitForLogin()
    {
        WaitForTitle();
        WaitUntil(() => Global.FBPFmanager.IsPFLogined(social: false));
        Seconds(0.5);
    }

    /// <summary>Signs in to the social network on a map, as the friends' button asks for, and takes the gift.</summary>
    public void SignIn()
    {
        UIManager.OpenPanel(Common.RemindToLogFaceBookPanel);
        TapWhenReady($"{Common.RemindToLogFaceBookPanel}/BG/ContinueBtn");
        TapWhenReady($"{Common.ConnectToFaceBookPanel}/BG/ContinueBtn");
        WaitUntilGone(Common.ConnectToFaceBookPanel);
        Seconds(1.5);
    }

    /// <summary>Changes the cloud copy as an upload from another device would.</summary>
    public void PlayElsewhere(Action<TmSaveData.TableItem> play)
    {
        WaitUntil(() => File.Exists(CloudFile));
        TmSaveData.TableItem copy = SaveJson.Read(File.ReadAllText(CloudFile));
        play(copy);
        copy.SaveTimeStamp = PlayerRuntimeData.GetLocalSaveTimeStamp() + "1";
        copy.Cloud.Add(copy.SaveTimeStamp);
        File.WriteAllBytes(CloudFile, SaveJson.Write(copy));
    }
}
