using Harborbite.Engine.Inputs;
using Harborbite.GameAds;
using Harborbite.Items.Rewards;
using Harborbite.Tutorial;
using Harborbite.UI;

namespace Harborbite.City;

/// <summary>Whether something may open by itself, or lead the player away.</summary>
public static class PlayerAttention
{
    extension(Global)
    {
        /// <summary>On whatever map: no panel, reward, lesson, video or loading screen has the player.</summary>
        public static bool IsPlayerFree => MultiPanelCtrl.IsClear && !Input.IsLocked && !Global.IsJumpingScene
            && !BeginnerGuideManager.IsTutorialOpening && !Flight.IsAnySeen && !AdsManager.IsShowing;
    }
}
