namespace Harborbite.Core;

public enum SceneKind { Other, Title, Loading, City, Level, WorldMap, Yacht, FestivalFloor, FestivalMap }

/// <summary>Tells a scene's kind from its name. No other code looks into a scene's name for that.</summary>
public static class SceneKinds
{
    private const string FestivalFloorName = "Home4";

    private static readonly PerStart<(Scene? Scene, SceneKind Kind)> cached = new();

    extension(Scenes)
    {
        /// <summary>The kind of the active scene, worked out once for each.</summary>
        public static SceneKind Kind
        {
            get
            {
                Scene active = Scenes.Active;
                if (cached.Value.Scene != active)
                    cached.Value = (active, Of(active.Name));
                return cached.Value.Kind;
            }
        }
    }

    extension(SceneKind kind)
    {
        /// <summary>Any floor of the yacht, the festival's too.</summary>
        public bool IsHome => kind is SceneKind.Yacht or SceneKind.FestivalFloor;

        /// <summary>A map with level buttons.</summary>
        public bool IsMap => kind is SceneKind.City or SceneKind.FestivalMap;
    }

    public static SceneKind Of(string scene) => scene switch
    {
        Common.GameStartupScene => SceneKind.Title,
        Common.GameLoadingScene => SceneKind.Loading,
        Common.GameWorldMapName => SceneKind.WorldMap,
        FestivalFloorName => SceneKind.FestivalFloor,
        _ when scene.StartsWith(Common.GameScenePreName) => SceneKind.Level,
        _ when scene.StartsWith(Common.CityScenePreName) => SceneKind.City,
        _ when scene.StartsWith(Common.YachtSceneName) => SceneKind.Yacht,
        _ when scene.StartsWith(Common.ActivityScenePreName) => SceneKind.FestivalMap,
        _ => SceneKind.Other,
    };
}
