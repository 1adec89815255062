using Harborbite.Resources;
using Harborbite.Save;

namespace Harborbite.Profile;

/// <summary>Goes on with the cloud's save.</summary>
public static class CloudProgress
{
    extension(Global)
    {
        /// <summary>
        /// Goes on with the cloud's save after the player has chosen it, by way of the title if its city has to be downloaded.
        /// </summary>
        public static bool UseServeDataJumpScene()
        {
            if (!ResourceManager.IsNeedUpdateCityMainRes(PlayerRuntimeData.PlayerSelectedWorld))
                return Global.JumpGameMainScene();
            Global.IsBackToStart = false;
            return Global.JumpSceneAsync(Common.GameStartupScene);
        }
    }
}
