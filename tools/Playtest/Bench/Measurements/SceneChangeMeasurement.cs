using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Save;

namespace Harborbite.Playtest.Bench.Measurements;

/// <summary>Goes round from the title to a city and a restaurant, through the loading scene, again and again.</summary>
public sealed class SceneChangeMeasurement : IMeasurement
{
    public string Name => "scenes";

    public IEnumerable<Figure> Measure()
    {
        using var game = new GameDriver();
        game.WaitForTitle();
        string[] round = [Common.GetCitySceneName(1), Common.GameScene1Name, Common.GameStartupScene];
        int changes = 0;
        return SceneChangeFigures.Measure(() =>
        {
            string next = round[changes % round.Length];
            changes++;
            PlayerRuntimeData.PlayerSelectedLevel = 1;
            Global.JumpSceneAsync(next);
            game.WaitForScene(next);
            game.Seconds(1);
        });
    }
}
