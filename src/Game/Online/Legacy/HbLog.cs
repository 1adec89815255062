using Harborbite.Level;
using Harborbite.Save;

namespace Harborbite.Online.Legacy;

/// <summary>The log of what the player spends, kept for the older user server.</summary>
public sealed class HbLog : Singleton<HbLog>
{
    /// <summary>Notes that so much of a currency or a booster ("ex") went for so much of something ("tar").</summary>
    public void LogCost(int exType, int tarType, int exID, int tarID, int exCount, int tarCount) =>
        Global.MsgClient.RecordLog(CostLine(exType, exID, exCount, tarType, tarID, tarCount));

    internal static string CostLine(params int[] cost)
    {
        int[] level = [0, 0, 0];
        if (Scenes.Kind == SceneKind.Level && GameModeBase.ShopType != 0)
            level =
                [GameModeBase.ShopType, GameModeBase.LevelInfo.lvl, PlayerRuntimeData.GetCityLevelStatus(GameModeBase.LevelInfo.lvl) - 1];
        int[] numbers = [PlayerRuntimeData.PlayerGameID(), .. cost, PlayerRuntimeData.PlayerSelectedWorld, .. level];
        return $"{Time.UtcNow}-{string.Join('-', numbers)}";
    }
}
