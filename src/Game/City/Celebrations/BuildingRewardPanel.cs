/*
 * Fills the celebration from the Args it was opened with, then hands the payment to the inherited
 * ShowRewards. When the player leaves, Left runs the action that the opener put into those Args.
 * LockBuildingDialog takes its title from TitleOf as well, so both panels name a building type
 * alike.
 */
using Harborbite.City.Buildings;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Items;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.City.Celebrations;

/// <summary>Celebrates a building that has just opened, and tells it when the player has seen enough.</summary>
public sealed class BuildingRewardPanel : RewardShowPanel
{
    [Child("bg/BuildingImg/Picture")] private readonly Image buildingImg = null!;
    [Child("bg/BuildingImg/buildingNameTxt")] private readonly UIText buildingNameTxt = null!;
    [Child("bg/TitleImg/TitleTxt")] private readonly Label titleText = null!;

    protected override Node Picture => buildingImg.Node.Parent!;

    /// <summary>
    /// Every type except BT_Building gets the restaurant title.
    /// </summary>
    public static int TitleOf(CityBuilding.BuildingType type) =>
        type == CityBuilding.BuildingType.BT_Building ? TextIds.NewLandmark : TextIds.NewRestaurant;

    public override void Open()
    {
        // Without its Args there is nothing to celebrate, so the panel hides itself and pays out
        // no rows.
        if (Given<Args>() is not { } args)
        {
            Node.Active = false;
            return;
        }

        buildingImg.Sprite = Assets.TryLoad<Sprite>(BuildingAssets.RewardPicture(PlayerRuntimeData.PlayerSelectedWorld, args.Building));
        // A missing picture leaves the sprite null; the image is then switched off, and on again
        // once a later building has one.
        buildingImg.Enabled = buildingImg.Sprite is not null;
        buildingNameTxt.ChangeKey(args.NameId);
        titleText.Text = LanguageManager.Instance.GetText(TitleOf(args.Type));
        Picture.Scale = Vector2.One;
        ShowRewards(args.Paid);
    }

    protected override void Left() => Given<Args>()?.Left?.Invoke();

    /// <param name="Left">The player has seen enough.</param>
    public sealed record Args(Payment Paid, int Building, CityBuilding.BuildingType Type, int NameId, Action? Left = null)
        : PanelArgs(Common.BuildingRewardsPanel);
}
