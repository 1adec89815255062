using Harborbite.Core.Messages;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Events;
using Harborbite.Level;
using Harborbite.Retention;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.LevelUI.Win;

// The piggy bank, which takes its share of the diamonds, and the jackpot wheel, which may follow in place of the city.
public sealed partial class GameWinPanel
{
    private const string Widgets = Template.Folder + "Activity/";
    private const string PiggyMessage = "ActivityForPiggyBankClose_";
    private const int PiggyBankRuns = 1;

    private LuckyWheelHintIconCtrl? wheelHint;
    private bool isPiggyBankFed;

    private static JackpotLuckyWheelManager Jackpot => JackpotLuckyWheelManager.Instance;

    private static ActivityForPiggyBank.ActivityForPiggyBankManager PiggyBank => ActivityForPiggyBank.ActivityForPiggyBankManager.Instance;

    private static bool HasPiggyBank => !CheckIsAddAdditionalScore() && PiggyBank.GetPiggyBankState() == PiggyBankRuns;

    private static bool IsWheelDue => !CheckIsAddAdditionalScore() && Jackpot.CheckIfCanDisplayLuckyWheel();

    private static Node? Create(string widget, Node? parent) => Assets.Load<Template>($"{Widgets}{widget}.prefab")?.Instantiate(parent);

    private static void TellPiggyBank(string what) => MessageManager.Instance.DispatchMessage("UI", PiggyMessage + what);

    private void CreateEventWidgets()
    {
        if (!CheckIsAddAdditionalScore() && !Jackpot.CheckIfTimeOut())
            wheelHint = Create("LuckyWheelHint", Node.Child("GameWin/LuckyWheelPos"))?.Get<LuckyWheelHintIconCtrl>();
        wheelHint?.SetIcoBtnOnClickAction(OnWheelHintClick);
        if (HasPiggyBank)
            Create("ActivityForPiggyBankClose", Node.Child("GameWin"));
    }

    private void ShowEventWidgets()
    {
        wheelHint?.PlayDownAnim();
        if (HasPiggyBank && won.Diamonds != 0)
            TellPiggyBank("Show");
    }

    private void ActivityForPiggyBankRefresh()
    {
        if (isPiggyBankFed || !HasPiggyBank || won.Diamonds == 0)
            return;
        isPiggyBankFed = true;
        int room = PiggyBank.GetPiggyBankMax() - PlayerRuntimeData.GetPiggyBankStock();
        int share = Math.Min(won.Diamonds * PiggyBank.GetPiggyBankRate(), room);
        if (room <= 0)
            TellPiggyBank("Full");
        else
            MessageManager.Instance.DispatchMessage("UI", PiggyMessage + "Fixed", board.Diamonds.Node, share);
    }

    private void OnWheelHintClick()
    {
        if (BeginCloseAnim || Jackpot.CheckIfTimeOut())
            return;
        if (!IsWheelDue)
        {
            UIManager.OpenPanel(Common.LuckyWheelIntroducePanel);
            return;
        }
        BeginCloseAnim = true;
        ActivityForPiggyBankRefresh();
        base.Close();
        ReviveAnimFinishCallback();
        PlayerLevelData.GameWinOrFailReset();
        Node.Active = false;
        CreatJackpotLuckyWheel();
    }

    private void CreatJackpotLuckyWheel() => Create("LuckyWheel", Node.Parent)?.Get<LuckyWheelCtrl>()?.InitLuckyWheel();
}
