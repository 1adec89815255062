using Harborbite.ConfigureTable;
using Harborbite.Save.TolmiraFile;
using static Harborbite.Save.PlayerRuntimeData;

namespace Harborbite.Save;

/// <summary>Which tutorials are done. A status of 1 means finished.</summary>
public static class TutorialSave
{
    extension(PlayerRuntimeData)
    {
        /// <summary>The current step of every forced chain that has begun.</summary>
        public static List<TmSaveData.BeginnerGuideNode> GetForceTutorials() => SaveDataRef?.ForceTutorials.BGNodes ?? [];

        public static void SetForceTutorialID(int ID) => SetForceTutorialID(CDManager.Table<TutorialInfoTable>().GetGroupID(ID), ID);

        /// <summary>Moves a forced chain to a step.</summary>
        public static void SetForceTutorialID(int GroupID, int ID)
        {
            GetOrAddForcedChain(GroupID, ID).ID = ID;
            PlayerRuntimeData.Save();
        }

        /// <summary>Sets the status of the forced chain that a step belongs to.</summary>
        public static void SetBeginnerGuideStatus(int id, int Status, bool saveToData = true)
        {
            GetOrAddForcedChain(CDManager.Table<TutorialInfoTable>().GetGroupID(id), id).Status = Status;
            if (saveToData)
                PlayerRuntimeData.Save();
        }

        /// <summary>The status of the chain that stands at this step, or -1.</summary>
        public static int ForceTutorialStatus(int id) => GetForceTutorials().Find(chain => chain.ID == id)?.Status ?? -1;

        public static bool IsForceTutorialsFinished(int groupId) =>
            GetForceTutorials().Find(chain => chain.GroupId == groupId)?.Status == 1;

        public static List<int> GetFinishedOptionTutorialIDs() => SaveDataRef?.OptionalTutorials ?? [];

        public static bool IsOptionalBegginerGuideFinished(int ID) => GetFinishedOptionTutorialIDs().Contains(ID);

        public static void SaveOptionalBeginnerGuide(int ID, int Status, bool saveToData = true) =>
            SetFinished(GetFinishedOptionTutorialIDs(), ID, Status, saveToData);

        public static List<int> GetFinishedActivateTutorialIDs() => SaveDataRef?.ActivateTutorials ?? [];

        /// <summary>Whether an activity tutorial is finished.</summary>
        public static bool IsActivateBeginnerGuide(int ID) => GetFinishedActivateTutorialIDs().Contains(ID);

        public static void SaveActivateBeginnerGuide(int ID, int Status, bool saveToData = true) =>
            SetFinished(GetFinishedActivateTutorialIDs(), ID, Status, saveToData);

        /// <summary>The status of an optional or an activity tutorial.</summary>
        public static int GetTutorialStatusByID(int ID) => IsOptionalBegginerGuideFinished(ID) || IsActivateBeginnerGuide(ID) ? 1 : 0;

        /// <summary>Counts the tutorials that welcome the player to a later city as done.</summary>
        public static void PassBeforeCityEnterTutorial(int cityid)
        {
            if (cityid <= 1
                || CDManager.Table<CityInfoTable>().GetCityTutorialIDs(cityid) is not [var first, ..] steps
                || GetTutorialStatusByID(first) == 1)
                return;
            foreach (var id in steps)
                SaveActivateBeginnerGuide(id, 1);
        }

        /// <summary>Whether a reason for losing a level has been explained.</summary>
        public static bool GetFailReasonShowed(int idx) => SaveDataRef?.GameFailReasons.ElementAtOrDefault(idx) > 0;

        public static void SetFailReasonShowed(int idx, bool isShowed)
        {
            if (idx < 0 || SaveDataRef is not { GameFailReasons: var explained })
                return;
            PadTo(explained, idx + 1);
            explained[idx] = isShowed ? 1 : 0;
        }
    }

    /// <summary>The node of a forced chain, begun at the given step if it has none.</summary>
    private static TmSaveData.BeginnerGuideNode GetOrAddForcedChain(int group, int step)
    {
        var chains = GetForceTutorials();
        if (chains.Find(chain => chain.GroupId == group) is { } begun)
            return begun;
        var node = new TmSaveData.BeginnerGuideNode { ID = step, GroupId = group };
        chains.Add(node);
        return node;
    }

    private static void SetFinished(List<int> finished, int id, int status, bool saveToData)
    {
        var hasChanged = status == 1 ? AddOnce(finished, id) : finished.Remove(id);
        if (hasChanged && saveToData)
            PlayerRuntimeData.Save();
    }
}
