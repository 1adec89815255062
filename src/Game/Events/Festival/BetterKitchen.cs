using Harborbite.City.Upgrades;
using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Events.Festival;

/// <summary>
/// Tells above the next level what has got better in the festival's kitchen. Nothing is bought there: its devices rise along the way.
/// </summary>
public sealed class BetterKitchen : Component
{
    private const string Bubble = Template.Folder + "Map/BetterKitchen", Device = Template.Folder + "Map/BetterDevice";
    private const float Delay = 1, PopSeconds = 0.35f, StaySeconds = 5;

    [Child("Devices")]
    private readonly RowLayout devices = null!;

    /// <summary>Comes up if a device rises with this level, which the player has just reached.</summary>
    public static void ShowIfImproved(LevelInfo reached, Node button)
    {
        List<Upgrade> risen = Upgrade.DevicesOf(reached.region).FindAll(device => device.Row.recomLevels.Contains(reached.lvl));
        if (risen.Count > 0)
            Assets.Load<Template>(Bubble)!.Instantiate(button).Require<BetterKitchen>().Show(risen, reached.lvl);
    }

    private void Show(List<Upgrade> risen, int reached)
    {
        foreach (Upgrade device in risen)
        {
            Node card = Assets.Load<Template>(Device)!.Instantiate(devices.Node);
            card.Child<Image>("Picture").Sprite = device.GetStoreSprite(device.Row.recomLevels.IndexOf(reached) + 2);
            card.Child<UIText>("NameTxt").ChangeKey(device.NameID);
        }
        devices.Rebuild();
        Node.Size = Vector2.Max(Node.Size, devices.PreferredSize);
        Run(ShowBriefly());
    }

    private IEnumerator<Wait> ShowBriefly()
    {
        Node.Scale = Vector2.Zero;
        yield return Wait.Seconds(Delay);
        VoiceManager.PlayUpdateSound();
        yield return Wait.For(Node.ScaleTo(1, PopSeconds).Eased(Ease.OutBack));
        yield return Wait.Seconds(StaySeconds);
        yield return Wait.For(Node.ScaleTo(0, PopSeconds).Eased(Ease.InBack));
        Node.Destroy();
    }
}
