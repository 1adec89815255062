using System.Collections.Frozen;

namespace Harborbite.Core.Sound;

/// <summary>The numbers by which the game and its tables know music and sounds, and the music of each scene.</summary>
public static class ClipTable
{
    public const string MusicFolder = "Assets/Audio/Musics/";
    public const string SoundFolder = "Assets/Audio/Sounds/";

    /// <summary>The music of the title, of the first city, and of every scene that has none of its own.</summary>
    public const int TitleMusic = 1;
    public const int IntroMusic = 7;
    public const int SlotMachineMusic = 9;
    public const int FruitRunMusic = 101;
    public const int FruitRunResultMusic = 102;

    /// <summary>"GameScene1" to "GameScene9" are the kitchens of cities 1 to 9, not single restaurants.</summary>
    private static readonly FrozenDictionary<int, string> music = new Dictionary<int, string>
    {
        [1] = "City1_LosAngeles", [2] = "City2_London", [3] = "City3_HongKong", [4] = "GameScene1",
        [5] = "GameScene2", [6] = "GameScene3", [7] = "GameStart", [8] = "Home",
        [9] = "SlotMachineBg", [10] = "WorldMap", [11] = "City4_Venice", [12] = "GameScene4",
        [13] = "City5_Japan", [14] = "GameScene5", [15] = "City6_Paris", [16] = "GameScene6",
        [17] = "City7_Hawaii", [18] = "GameScene7", [19] = "City8_Munich", [20] = "GameScene8",
        [21] = "City9_Bangkok", [22] = "GameScene9", [101] = "BgMusicInCompetionPanel", [102] = "BgMusicInResultPanel",
        [103] = "ActivityMap1_Christmas", [104] = "GameScene701",
    }.ToFrozenDictionary();

    private static readonly FrozenDictionary<int, string> sounds = new Dictionary<int, string>
    {
        [1001] = "AddWoodSound", [1002] = "bakedSound", [1003] = "blenderSound", [1004] = "buildDiLightSound",
        [1005] = "BuildingSitSound", [1006] = "buildingSound", [1007] = "Button", [1008] = "car",
        [1009] = "CarSound", [1010] = "Closebutton", [1011] = "CloseDialog", [1012] = "CoffeeMachine",
        [1013] = "ColaMachine", [1014] = "Combo", [1015] = "combo1", [1016] = "combo2",
        [1017] = "combo3", [1018] = "combo4", [1019] = "combo5", [1020] = "combo6",
        [1021] = "combo7", [1022] = "combo8", [1023] = "ConnonGun", [1024] = "CupSound",
        [1025] = "CutBread", [1026] = "CutFriut", [1027] = "CutVegetables", [1028] = "DeviceUnlock",
        [1029] = "EarnRewards", [1030] = "failure", [1031] = "FireworksSound", [1032] = "FoodCompleteSound",
        [1033] = "FoodCrack", [1034] = "FriedChickenNuggets", [1035] = "FryingPanSound", [1036] = "furnitureReplace",
        [1037] = "GetAchieve", [1038] = "GetKeySound", [1039] = "GetStar", [1040] = "GetStarMAX",
        [1041] = "GetTicktSound", [1042] = "GivingMoney", [1043] = "GoldFlyFewSound", [1044] = "GoldFlyMoreSound",
        [1045] = "guzhang1", [1046] = "guzhang2", [1047] = "HandClapSignleSound", [1048] = "HaveWater",
        [1049] = "HomeItemClick", [1050] = "JumpYacht", [1051] = "LevelBtnFlySound", [1052] = "makeNoodle",
        [1053] = "MealBurnt", [1054] = "MixerTurningSound", [1055] = "OpenMenu", [1056] = "ovenSound",
        [1057] = "PouringWater", [1058] = "PullRodSound", [1059] = "PutBread", [1060] = "PutSteak",
        [1061] = "ReminderSound", [1062] = "ReplaceSkin", [1063] = "se_burst01", [1064] = "se_shot02",
        [1065] = "SeaGull", [1066] = "ServingSound", [1067] = "ShipHomeMove", [1068] = "ShipHorn",
        [1069] = "ShipWaiting", [1070] = "SlotMachineVoice", [1071] = "StewStuff", [1072] = "StirSound",
        [1073] = "Surf", [1074] = "Throw", [1075] = "TurnOver", [1076] = "UnlockBuildLightSound",
        [1077] = "UpdateSound", [1078] = "UsePropCandy", [1079] = "victory", [1080] = "WaveAndBird1",
        [1081] = "WaveAndBird2", [1082] = "WaveAndBird3", [1083] = "WinRibbon", [1084] = "WokCookingSound",
        [1085] = "makeNoodle_soup", [1086] = "FireWood", [1087] = "NoodleInPot", [1088] = "IceCreamDoorSound",
        [1089] = "MachineDoorSound", [1090] = "CutFruitOnceSound", [1091] = "makeRice", [1092] = "pourSoup",
        [1093] = "DriveTrain", [1094] = "TrainWarning", [1095] = "shousi", [1096] = "shala",
        [1097] = "rice_burn", [1098] = "barbecue", [1099] = "TopRankMoveDown", [1100] = "LuckyWheelBgm",
        [1101] = "LuckyWheelGetReward", [1102] = "LuckyWheelSpinReplace", [1103] = "LuckyWheelKAKAKA", [1104] = "LuckyWheelGetJackPot",
        [1105] = "GoldenHatGetScore", [1106] = "dishwasher", [1107] = "IceMachine", [1108] = "PiggyBank",
        [1109] = "cat1", [1110] = "cat2", [1111] = "JumpBox",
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
        .. sounds.Select(row => KeyValuePair.Create(row.Key, SoundFolder + row.Value)),
    ];

    public static int MusicOf(string scene) => sceneMusic.GetValueOrDefault(scene, TitleMusic);

    /// <summary>What plays in a place that has no score of its own yet: a kitchen's tune in a kitchen, else the sea's.</summary>
    [NotYet]
    public static string? StandInFor(int id) =>
        music.TryGetValue(id, out string? name) ? MusicFolder + (name.StartsWith("GameScene") ? "GameScene1" : "WorldMap") : null;

    private static IEnumerable<string> Restaurants(int first, int last) =>
        Enumerable.Range(first, last - first + 1).Select(number => $"GameScene{number}");
}
