using Harborbite.ConfigureTable;
using Harborbite.Save;

namespace Harborbite.Tutorial;

/// <summary>The steps that invite the player to the yacht, each at another level. Only one of them may be pending.</summary>
internal static class FirstVoyage
{
    public static List<int> Pending => State.Optional[TriggerType.FirstBeginYacht];

    private static GuideState State => GuideState.Now;

    public static void Retire() => BeginnerGuideManager.FinishedOptTutorialsByType(TriggerType.FirstBeginYacht, saveToData: true);

    public static void KeepOnly(int id)
    {
        foreach (int other in Pending.ToList())
            BeginnerGuideManager.FinshedOptTutorial(other, force: true);
        PlayerRuntimeData.SaveOptionalBeginnerGuide(id, 0);
        Pending.Add(id);
    }
}
