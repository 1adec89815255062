using Harborbite.Core.Gating;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.UI;

/// <summary>The layers of the interface canvas.</summary>
public enum EUIRootType { EURT_Top = 1, EURT_Bottom, EURT_Medium, EURT_XMask, EURT_NewNoticeIcon }

/// <summary>Creates, finds, opens and closes panels. A panel's name is that of its template in "Main" and of its object.</summary>
public static partial class UIManager
{
    private const string PanelFolder = Template.Folder + "Main/";
    private const string LayerPrefix = "EURT_";

    /// <summary>The interface canvas.</summary>
    public static Node? UIRoot
    {
        get
        {
            Registry state = State;
            if (!state.UIRoot.IsAlive())
                state.UIRoot = Scenes.FindByTag(Common.UICanvasTag);
            return state.UIRoot;
        }
    }

    /// <summary>Held by panels that give a lesson of their own, for as long as that lasts.</summary>
    public static Held PanelLessons => State.PanelLessons;

    private static Registry State => Session.Get<Registry>();

    /// <summary>Whether the game has a panel of this name.</summary>
    public static bool Exists(string name) => Registered(name) is not null || Assets.Exists<Template>(TemplateOf(name));

    /// <summary>Opens a panel of a feature that the game may not have.</summary>
    public static WinBase? OpenIfBuilt(string panel, UIParam? param = null) => Exists(panel) ? OpenPanel(panel, param) : null;

    /// <summary>Opens the panel whose arguments these are. Answers null if it was queued for later.</summary>
    public static WinBase? Open(PanelArgs args, bool NeedCtrl = true) => OpenPanel(args.Panel, args.ToParam(), NeedCtrl: NeedCtrl);

    /// <inheritdoc cref="OpenIfBuilt(string, UIParam?)"/>
    public static WinBase? OpenIfBuilt(PanelArgs args) => OpenIfBuilt(args.Panel, args.ToParam());

    /// <summary>Opens a panel, which is created if need be. Answers null if it was queued for later or has no template.</summary>
    /// <param name="parent">Where a panel that is created now is put at first.</param>
    /// <param name="NeedCtrl">False opens it at once, whatever is shown or queued.</param>
    public static WinBase? OpenPanel(string PanelName, UIParam? param = null, Node? parent = null, bool NeedCtrl = true)
    {
        MultiPanelCtrl? stack = NeedCtrl ? MultiPanelCtrl.Instance : null;
        if (stack?.CheckPanelCanOpen(PanelName, param, parent) == false)
            return null;

        WinBase? panel = Registered(PanelName) ?? CreatePanel(PanelName, parent);
        panel?.SetupParam(param);
        panel?.Open();
        MultiPanelCtrl.Instance?.OpeningBegun(PanelName, panel);
        return panel;
    }

    public static WinBase? CreatePanel(string name, Node? parent = null)
    {
        WinBase? panel = Instantiate(name, parent, active: null);
        panel?.PanelName = name;
        return panel;
    }

    /// <summary>The panel of this name, which is created hidden if there is none yet.</summary>
    public static WinBase? GetPanelByName(string name) => Registered(name) ?? Instantiate(name, null, active: false);

    /// <inheritdoc cref="GetPanelByName(string)"/>
    public static T? GetPanelByName<T>(string name) where T : WinBase => GetPanelByName(name) as T;

    /// <summary>The panel of this name, only if it has been created.</summary>
    public static T? GetExistencePanelByName<T>(string name) where T : WinBase => Registered(name) as T;

    public static void ClosePanel(string name)
    {
        if (Registered(name) is not { } panel)
            return;
        if (panel.IsOpened)
            panel.Close();
        else
            panel.Node.Active = false;
    }

    /// <summary>A panel has just opened by itself. What the player does in this moment cannot be meant for it.</summary>
    public static bool IsAnyPanelUnseen => State.WinDic.Values.Any(static panel => panel is { IsDestroyed: false, IsUnseen: true });

    public static bool CheckPanelOpeningByName(string name) => Registered(name) is { IsOpened: true };

    /// <summary>Does something with a panel, if that panel is open.</summary>
    public static void UpdateOpendWindowInfo<T>(string PanelName, Action<T> update) where T : WinBase
    {
        if (Registered(PanelName) is T { IsOpened: true } panel)
            update(panel);
    }

    /// <summary>Lets the open panels catch up with the time for which the game was paused.</summary>
    public static void CatchUpOpenPanels() => OpenPanels().ForEach(panel => panel.CatchUp());

    /// <summary>For a show that takes the whole screen.</summary>
    public static void CloseAllPanels() => OpenPanels().ForEach(panel => panel.Close());

    public static void AddPanelToWinDic(string name, WinBase panel)
    {
        if (Registered(name) is null)
            State.WinDic[name] = panel;
        else
            Log.Error("have" + name);
    }

    public static void RemovePanelFromWinDic(string name) => State.WinDic.Remove(name);

    /// <summary>A layer of the interface canvas; for a value that names none, the canvas itself.</summary>
    public static Node? getCanvasPartByIndex(EUIRootType layer) =>
        Enum.IsDefined(layer) ? UIRoot?.Find($"{layer}"[LayerPrefix.Length..]) : UIRoot;

    /// <summary>
    /// Makes a panel once, hidden, and throws it away: so its template and pictures are loaded and its code has run before it opens.
    /// </summary>
    public static void Preload(string name) => Assets.Load<Template>(TemplateOf(name))?.Instantiate(parent: null, active: false).Destroy();

    /// <summary>Drops a destroyed panel, but not another that holds its name.</summary>
    internal static void Forget(WinBase panel)
    {
        if (State.WinDic.GetValueOrDefault(panel.Node.Name) == panel)
            RemovePanelFromWinDic(panel.Node.Name);
    }

    /// <summary>Read from the template, since a panel that waits its turn has not been created yet.</summary>
    internal static int? QueuePlaceOf(string name) =>
        Assets.TryLoad<Template>(TemplateOf(name))?.Root.ValueOf<WinBase>(nameof(WinBase.QueuePlace)) as int?;

    /// <summary>A template whose name ends in "_" serves all panels that begin so and have none of their own.</summary>
    private static string TemplateOf(string name)
    {
        string exactPath = PanelFolder + name;
        int end = name.IndexOf('_');
        bool isShared = end > 0 && !Assets.Exists<Template>(exactPath);
        return isShared ? PanelFolder + name[..(end + 1)] : exactPath;
    }

    private static List<WinBase> OpenPanels() =>
        [.. State.WinDic.Values.Where(panel => panel is { IsDestroyed: false, IsOpened: true })];

    private static WinBase? Registered(string name) => State.WinDic.GetValueOrDefault(name).Alive();

    private static WinBase? Instantiate(string name, Node? parent, bool? active) =>
        Assets.Load<Template>(TemplateOf(name))?.Instantiate(parent.Alive(), active, root =>
        {
            root.Name = name;
            root.Scale = Vector2.One;
            root.Stretch();
            State.WinDic[name] = root.Require<WinBase>();
        }).Get<WinBase>();

    private sealed class Registry
    {
        public readonly Dictionary<string, WinBase> WinDic = [];
        public readonly Held PanelLessons = new();
        public Node? UIRoot;

        public Registry() => Scenes.Unloaded += _ => ForgetDestroyed();

        /// <summary>A panel that went with its scene would keep all of that in memory.</summary>
        private void ForgetDestroyed()
        {
            foreach ((string name, WinBase panel) in WinDic)
            {
                if (panel.IsDestroyed)
                    WinDic.Remove(name);
            }
            UIRoot = UIRoot.Alive();
        }
    }
}
