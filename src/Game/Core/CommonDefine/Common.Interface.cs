using System.Diagnostics.CodeAnalysis;
using Harborbite.Analytics;
using Harborbite.Core.Gating;
using Harborbite.Core.Language;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Storage;
using Harborbite.Shop;
using Harborbite.UI;
using Harborbite.UI.Dialogs;
using Harborbite.UI.Notices;

namespace Harborbite.Core.CommonDefine;

// Switching and greying objects, and opening the dialogs that every feature shares.
public static partial class Common
{
    /// <summary>Switches an object that may be missing; answers whether it is there.</summary>
    public static bool setActive(Node? target, bool state)
    {
        if (!IsThere(target, "setActive target is null!!!"))
            return false;
        target.Active = state;
        return true;
    }

    public static void setImgGray(Image? image, bool grey)
    {
        if (IsThere(image, "setImgGray target is null!!!"))
            image.Grey = grey ? 1 : 0;
    }

    /// <summary>Greys, or gives their colour back to, all shown images on and below an object.</summary>
    public static void SetTargetGray(Node? target, bool grey) =>
        target.Alive()?.AllBelow<Image>().ForEach(image => setImgGray(image, grey));

    public static void DestroyAllChild(Node? parent)
    {
        if (IsThere(parent, "[DestroyAllChild]  Destroy Parent Is Null"))
            parent.DestroyChildren();
    }

    /// <inheritdoc cref="OpenNormalPopUpDialog(string, string, Action, bool)"/>
    public static void OpenNormalPopUpDialog(int titleKey, int descriptionKey, Action? callback, bool normalClose = true) =>
        OpenNormalPopUpDialog(
            LanguageManager.Instance.GetText(titleKey), LanguageManager.Instance.GetText(descriptionKey), callback, normalClose);

    /// <summary>Asks for a confirmation.</summary>
    /// <param name="normalClose">False lets the close button confirm too.</param>
    public static void OpenNormalPopUpDialog(string title, string description, Action? callback, bool normalClose = true) =>
        UIManager.Open(new GeneralPopUpDialog.Args(title, description, callback, normalClose));

    /// <summary>Tells the player if there is no connection. True means that the caller has to give up what it was about to do.</summary>
    /// <param name="isRankScreen">Words the notice for a screen of a ranked event.</param>
    public static bool OpenCommNetErrorDialog(bool isRankScreen = false)
    {
        if (TmNetwork.CheckNetwork.Check())
            return false;
        LanguageManager texts = LanguageManager.Instance;
        int info = HasEventRanking ? LanguageManager.contRankContinueButNetErrorID : LanguageManager.contNetErrorID;
        string title = texts.GetText(LanguageManager.contNetConnectFailed);
        if (isRankScreen)
            UIManager.Open(new CommonSmallDialog.Args(title, texts.GetText(info)));
        else
            UIManager.OpenPanel(NetOffLineDialog);
        return true;
    }

    public static void OpenCommPurchaseDialog(bool isSuccess, bool isCancelled = false)
    {
        UIManager.GetPanelByName<BuyResultDialog>(BuyResultDialog)?.FillInfo(isSuccess, isCancelled);
        UIManager.OpenPanel(BuyResultDialog);
    }

    /// <summary>Sets the player's status; the busy cover comes with "busy" and goes with "idle".</summary>
    public static void ChangePlayerGameState(EPlayerGameStatus status)
    {
        PlayerStatus.PlayerGS = status;
        if (status == EPlayerGameStatus.EPGS_Busyness)
            UIManager.OpenPanel(BusyPanel);
        else if (status == EPlayerGameStatus.EPGS_Idle)
            UIManager.ClosePanel(BusyPanel);
    }

    /// <summary>Asks whether the player wants this kind of notification, unless that was asked before.</summary>
    public static void CheckNotification(GameNotificationType type)
    {
        if (StoredSettings.GetInt($"{nameof(GameNotificationType)}_{type}") != 1)
            UIManager.Open(new NotificationsSetPanel.Args(type));
    }

    /// <summary>Whether the player's ranked event lists any ranks.</summary>
    private static bool HasEventRanking => Global.MyEventRank.RankInf.Count > 0;

    private static bool IsThere([NotNullWhen(true)] IDestroyable? thing, string complaint)
    {
        if (!thing.IsAlive())
            Log.Warning(complaint);
        return thing.IsAlive();
    }
}
