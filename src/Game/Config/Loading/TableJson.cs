using System.Text.Json.Serialization;

namespace Harborbite.ConfigureTable;

/// <summary>The tables' rows in JSON. The compiler makes the code for it: to make it at each start took longer than reading them.</summary>
[JsonSourceGenerationOptions(
    GenerationMode = JsonSourceGenerationMode.Metadata,
    DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingDefault,
    IgnoreReadOnlyProperties = true)]
[JsonSerializable(typeof(Dictionary<string, object>))]
[JsonSerializable(typeof(List<AchievementInfo>))]
[JsonSerializable(typeof(List<ActivityInfo>))]
[JsonSerializable(typeof(List<ActivityTaskInfo>))]
[JsonSerializable(typeof(List<ActivityYachtDecoInfo>))]
[JsonSerializable(typeof(List<Adsrewardcontrolinfo>))]
[JsonSerializable(typeof(List<Adsrewardtypeinfo>))]
[JsonSerializable(typeof(List<BoosterInfo>))]
[JsonSerializable(typeof(List<CityGoldExchangeInfo>))]
[JsonSerializable(typeof(List<CityInfo>))]
[JsonSerializable(typeof(List<CookingLevelInfo>))]
[JsonSerializable(typeof(List<CustomerSoundInfo>))]
[JsonSerializable(typeof(List<DailyBonusInfo>))]
[JsonSerializable(typeof(List<DailyTaskInfo>))]
[JsonSerializable(typeof(List<DishGroupInfo>))]
[JsonSerializable(typeof(List<DishInfo>))]
[JsonSerializable(typeof(List<HeadImageInfo>))]
[JsonSerializable(typeof(List<IngredientInfo>))]
[JsonSerializable(typeof(List<LevelInfo>))]
[JsonSerializable(typeof(List<LiveRunInfo>))]
[JsonSerializable(typeof(List<MachineInfo>))]
[JsonSerializable(typeof(List<MultiLanguageInfo>))]
[JsonSerializable(typeof(List<NewIngredientInfo>))]
[JsonSerializable(typeof(List<RandomNameInfo>))]
[JsonSerializable(typeof(List<RefreshControlInfo>))]
[JsonSerializable(typeof(List<SalePackInfo>))]
[JsonSerializable(typeof(List<SeasonStageInfo>))]
[JsonSerializable(typeof(List<ShieldingWordInfo>))]
[JsonSerializable(typeof(List<StoreInfo>))]
[JsonSerializable(typeof(List<TaskInfo>))]
[JsonSerializable(typeof(List<TopRankInfo>))]
[JsonSerializable(typeof(List<TutorialInfo>))]
[JsonSerializable(typeof(List<UnOpenFuncInfo>))]
[JsonSerializable(typeof(List<WheelPrizeInfo>))]
[JsonSerializable(typeof(List<YachtDecoInfo>))]
[JsonSerializable(typeof(List<YachtRewardsPhaseInfo>))]
internal sealed partial class TableJson : JsonSerializerContext;
