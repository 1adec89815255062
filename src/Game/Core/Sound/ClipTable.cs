using System.Collections.Frozen;

namespace Harborbite.Core.Sound;

/// <summary>The numbers by which the game knows its music, and the music of each scene. The sounds are in <see cref="SoundIds"/>.</summary>
public static class ClipTable
{
    public const string MusicFolder = "Assets/Audio/Musics/";
    public const string SoundFolder = "Assets/Audio/Sounds/";

    /// <summary>The music of the title, of the first city, and of every scene that has none of its own.</summary>
    public const int TitleMusic = 1;
    public const int SlotMachineMusic = 9;
    public const int FruitRunMusic = 101;
    public const int FruitRunResultMusic = 102;

    /// <summary>"GameScene1" to "GameScene9" are the kitchens of cities 1 to 9, not single restaurants.</summary>
    private static readonly FrozenDictionary<int, string> music = new Dictionary<int, string>
    {
        [1] = "City1_LosAngeles",
        [2] = "City2_London",
        [3] = "City3_HongKong",
        [4] = "GameScene1",
        [5] = "GameScene2",
        [6] = "GameScene3",
        [7] = "GameStart",
        [8] = "Home",
        [9] = "SlotMachineBg",
        [10] = "WorldMap",
        [11] = "City4_Venice",
        [12] = "GameScene4",
        [13] = "City5_Japan",
        [14] = "GameScene5",
        [15] = "City6_Paris",
        [16] = "GameScene6",
        [17] = "City7_Hawaii",
        [18] = "GameScene7",
        [19] = "City8_Munich",
        [20] = "GameScene8",
        [21] = "City9_Bangkok",
        [22] = "GameScene9",
        [101] = "BgMusicInCompetionPanel",
        [102] = "BgMusicInResultPanel",
        [103] = "ActivityMap1_Christmas",
        [104] = "GameScene701",
    }.ToFrozenDictionary();

    private static readonly FrozenDictionary<string, int> sceneMusic = new (int Music, IEnumerable<string> Scenes)[]
    {
        (1, ["City1_LosAngeles"]), (4, Restaurants(1, 4)),
        (2, ["City2_London"]), (5, Restaurants(5, 7)),
        (3, ["City3_HongKong"]), (6, Restaurants(8, 10)),
        (11, ["City4_Venice"]), (12, Restaurants(11, 13)),
        (13, ["City5_Japan"]), (14, Restaurants(14, 17)),
        (15, ["City6_Paris"]), (16, Restaurants(18, 21)),
        (17, ["City7_Hawaii"]), (18, Restaurants(22, 25)),
        (19, ["City8_Munich"]), (20, Restaurants(26, 29)),
        (21, ["City9_Bangkok"]), (22, Restaurants(30, 33)),
        (103, ["ActivityMap1_Christmas"]), (104, ["GameScene701"]),
        (8, ["Home", "Home2", "Home4"]), (9, ["SlotMachineBg"]), (10, ["WorldMap"]),
    }.SelectMany(row => row.Scenes.Select(scene => KeyValuePair.Create(scene, row.Music))).ToFrozenDictionary();

    /// <summary>Every number with the path of its asset.</summary>
    public static IEnumerable<KeyValuePair<int, string>> Paths =>
    [
        .. music.Select(row => KeyValuePair.Create(row.Key, MusicFolder + row.Value)),
        .. SoundIds.All.Select(sound => KeyValuePair.Create(sound.Id, SoundFolder + sound.Name)),
    ];

    public static int MusicOf(string scene) => sceneMusic.GetValueOrDefault(scene, TitleMusic);

    private static IEnumerable<string> Restaurants(int first, int last) =>
        Enumerable.Range(first, last - first + 1).Select(number => $"GameScene{number}");
}
