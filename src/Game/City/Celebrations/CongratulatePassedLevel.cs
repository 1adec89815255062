/*
 * Celebrates the restaurant whose number waits in PlayerRuntimeData.sCongratulateRestaurant and
 * pays a reward package for it. Fill copies that number into ShopID, picks the poster by it and
 * starts the sound and both clips; the button works only once the poster clip has run its length.
 * The small component at the end passes the girl's arrival up to the panel, which then pops her
 * speech bubble open. Closing reverses these steps, clears the waiting number and pays.
 */
using Harborbite.Core.Sound;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;
using Harborbite.Items;
using Harborbite.Items.Rewards;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.City.Celebrations;

/// <summary>The poster of a restaurant with three stars in every level. Closing it pays the restaurant's reward.</summary>
public sealed class CongratulatePassedLevel : StandardPanel
{
    public const int Package = 8100226, LastRestaurantPackage = 8100291;

    private const string PosterClip = "PosterScale";
    private const float PopSeconds = 0.2f;

    [Child("BG/Poster")] private readonly ClipPlayer PosterAnimtor = null!;
    [Child("GirlPos/GirlImg")] private readonly ClipPlayer girlMoveAnimtor = null!;
    [Child("GirlPos/Image")] private readonly Node GirlDialogImg = null!;
    [Child("tocontinue")] private readonly Node tocontinue = null!;
    [Child] private readonly Button button = null!;
    private int ShopID;

    public static string PosterPath(int restaurant) => $"Assets/Textures/Animation/UI/CongratulatePassedLevel/rest_{restaurant}.png";

    public void GirlDialogImgCtrl(bool isOpen)
    {
        // Only opening resets the bubble, so that it grows from nothing; closing shrinks it from
        // whatever size it has reached.
        if (isOpen)
        {
            GirlDialogImg.Scale = Vector2.Zero;
            GirlDialogImg.Opacity = 0;
        }
        GirlDialogImg.ScaleTo(isOpen ? 1 : 0, PopSeconds);
        GirlDialogImg.FadeTo(isOpen ? 1 : 0, PopSeconds);
    }

    protected override void Init()
    {
        IsNeedClickBG = false;
        base.Init();
        button.Clicked.Set(Close);
    }

    protected override void Fill()
    {
        ShopID = PlayerRuntimeData.sCongratulateRestaurant;
        PosterAnimtor.Node.Child<Image>("PosterFg").Sprite = Assets.Load<Sprite>(PosterPath(ShopID));
        Node.Active = true;
        VoiceManager.PlayGameWin();
        girlMoveAnimtor.Play("MoveToRight");
        PosterAnimtor.Play(PosterClip);
        After(PosterAnimtor.Length(PosterClip), () =>
        {
            tocontinue.ScaleTo(1, PopSeconds);
            // If the panel has been closed before the poster clip ends, IsOpened is false and the
            // button stays off.
            button.Interactable = IsOpened;
        });
    }

    protected override void Closing()
    {
        button.Interactable = false;
        tocontinue.ScaleTo(0, PopSeconds);
        GirlDialogImgCtrl(isOpen: false);
        girlMoveAnimtor.Play("MoveToLeft");

        // The restaurant equal to Common.CanUnlockMaxShopID pays package 8100291, each other one
        // 8100226.
        int package = ShopID == Common.CanUnlockMaxShopID ? LastRestaurantPackage : Package;
        PlayerRuntimeData.sCongratulateRestaurant = 0;
        // Landed is null when the panel was opened without Args, so a caller that needs no notice
        // can omit them.
        Wallet.Pay(Reward.Package(package), new RewardsPanel.Show { Landed = Given<Args>()?.RewardsLanded });
    }

    public sealed record Args(Action RewardsLanded) : PanelArgs(Common.CongratulatePassedLevel);
}

/// <summary>Opens the heroine's speech bubble when her clip has brought her in.</summary>
public sealed class CongratulatePassedLevelGirlImgCtrl : Component
{
    public void GirlImgArrived() => Node.GetAbove<CongratulatePassedLevel>()?.GirlDialogImgCtrl(isOpen: true);
}
