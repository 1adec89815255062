using Harborbite.City.Buildings;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Save;

namespace Harborbite.City.Celebrations;

/// <summary>Celebrates a building that has just opened, and tells it when the player has seen enough.</summary>
public sealed class BuildingRewardPanel : RewardShowPanel
{
    private const int RestaurantTitle = 200285, LandmarkTitle = 200287;

    [Child("bg/BuildingImg/Picture")] private readonly Image buildingImg = null!;
    [Child("bg/BuildingImg/buildingNameTxt")] private readonly UIText buildingNameTxt = null!;
    [Child("bg/TitleImg/TitleTxt")] private readonly Label titleText = null!;

    protected override Node Picture => buildingImg.Node.Parent!;

    public static int TitleOf(CityBuilding.BuildingType type) =>
        type == CityBuilding.BuildingType.BT_Building ? LandmarkTitle : RestaurantTitle;

    public override void Open()
    {
        if (mParam is null)
        {
            Node.Active = false;
            return;
        }

        (propIds, propCounts) = (mParam.Get<List<int>>("ids") ?? [], mParam.Get<List<int>>("counts") ?? []);
        buildingImg.Sprite =
            Assets.TryLoad<Sprite>(BuildingAssets.RewardPicture(PlayerRuntimeData.PlayerSelectedWorld, mParam.Get<int>("bid")));
        buildingImg.Enabled = buildingImg.Sprite is not null;
        buildingNameTxt.ChangeKey(mParam.Get<int>("nameId"));
        titleText.Text = LanguageManager.Instance.GetText(TitleOf((CityBuilding.BuildingType)mParam.Get<int>("btype")));
        Picture.Scale = Vector2.One;
        base.Open();
    }

    protected override void Left()
    {
        if (mParam?["callback_obj"] is Node { IsDestroyed: false } opener && mParam.Get<string>("callback") is { Length: > 0 } operation)
            opener.Send(operation);
    }
}
