using Harborbite.Core.Gating;
using Harborbite.Core.Sound;
using Harborbite.Save;

namespace Harborbite.Core;

// Every change of scene goes through here, and through the loading scene. Each way says whether the jump was accepted.
public sealed partial class Global
{
    private const int PetTutorialStep = 2357;
    private const int PetHomeItem = 101501;

    private static readonly IReadOnlyList<int> petItems = [101401, 101402];

    /// <summary>The player has a cat, and a basket for it on the yacht.</summary>
    internal static bool HasPetAtHome => PlayerRuntimeData.Owns(PetHomeItem) && petItems.Any(PlayerRuntimeData.Owns);

    /// <summary>The floor of the room that was unlocked last, counted from 1.</summary>
    public static int NewestYachtFloor =>
        Common.GetFloorIndexByRoomId(PlayerRuntimeData.SaveDataRef?.YachtInfo?.LastUnlockedRoom() ?? 1);

    private static bool IsPetTutorialDue => HasPetAtHome && !PlayerRuntimeData.IsOptionalBegginerGuideFinished(PetTutorialStep);

    /// <summary>Refused while another jump runs, and for a restaurant whose bundles are missing.</summary>
    /// <param name="isAdditive">False drops the present scene at once, in place of leaving that to the loading scene.</param>
    public static bool JumpSceneAsync(string sceneName, bool isAdditive = true)
    {
        if (IsJumpingScene || !Shell.PrepareFor(sceneName))
            return false;

        IsJumpingScene = true;
        LoginAnimLoaded = false;
        VoiceManager.SwitchMusicFor(sceneName);
        Shell.SceneLeft();
        TouchEventsManager.SetEventsEnable(TouchEventsType.JumpScene, Instance, enable: false);
        NextSceneName = sceneName;
        PreSceneName = Scenes.Active.Name;
        Scenes.Load(Common.GameLoadingScene, isAdditive);
        return true;
    }

    /// <param name="normalMap">True goes to the last city even from a festival level.</param>
    public static bool JumpToLastSelectCity(bool normalMap = false) =>
        JumpToWorld(PlayerRuntimeData.GetReturnCityName(normalMap), PlayerRuntimeData.GetReturnCityID(normalMap));

    public static bool JumpActivitySceneAsync(int world) => JumpToWorld(Common.GetActivityMapName(world), world);

    /// <param name="floorIndex">Counted from 1; -1 is <see cref="NewestYachtFloor"/>.</param>
    public static bool JumpSceneToHome(int floorIndex = -1)
    {
        if (floorIndex == -1 && !IsPetTutorialDue)
            floorIndex = NewestYachtFloor;
        string floor = Common.GetYachtSceneName(floorIndex);
        return JumpSceneAsync(Scenes.Exists(floor) ? floor : Common.YachtSceneName);
    }

    /// <summary>Loads the present scene anew.</summary>
    public static bool RefreshScene() => JumpSceneAsync(Scenes.Active.Name);

    private static bool JumpToWorld(string sceneName, int world)
    {
        if (!JumpSceneAsync(sceneName))
            return false;
        PlayerRuntimeData.PlayerSelectedWorld = world;
        return true;
    }
}
