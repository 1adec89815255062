using Harborbite.ConfigureTable;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;
using Harborbite.Items;

namespace Harborbite.LevelUI.MaxCombo;

/// <summary>A button that stays hidden until it is opened, and whose listeners hear only the next click.</summary>
public abstract class OneShotButton<TListener> : Component where TListener : Delegate
{
    [Child] private readonly Button button = null!;

    private TListener? listeners;

    public bool IsRuning => Node.Active;

    public void Open(TListener? listener = null)
    {
        AddEvent(listener);
        Node.Active = true;
    }

    public void AddEvent(TListener? listener) => listeners = (TListener?)Delegate.Combine(listeners, listener);

    public void Close() => Node.Active = false;

    public virtual void OnClick()
    {
        TListener? current = listeners;
        listeners = null;
        if (current is not null)
            Notify(current);
    }

    protected override void Created()
    {
        button.Clicked.Add(OnClick);
        Close();
    }

    protected abstract void Notify(TListener listener);
}

/// <summary>The button that the longest combo can bring up.</summary>
public sealed class MaxComboBut : OneShotButton<Action>
{
    private static readonly PerStart<MaxComboBut?> instance = new();

    public static MaxComboBut? maxComboBut => instance.Value.Alive();

    protected override void Attached() => instance.Value = this;

    protected override void Notify(Action listener) => listener();
}

/// <summary>A button that runs through the boosters of a level and tells the name of the icon at which it was clicked.</summary>
public sealed class MaxCombo5But : OneShotButton<Action<string>>
{
    private const float ChangeSeconds = 0.3f;

    private static readonly PerStart<MaxCombo5But?> instance = new();

    [Child("Image")] private readonly Image ButImage = null!;

    private List<Sprite> PropsSprites = [];

    public static MaxCombo5But? maxComboBut => instance.Value.Alive();

    /// <summary>Which icon shows; -1 for none.</summary>
    public int Idx
    {
        get;
        set
        {
            int first = PropsSprites.Count > 0 ? 0 : -1;
            field = value < PropsSprites.Count ? value : first;
        }
    } = -1;

    protected override void Attached() => instance.Value = this;

    protected override void Start()
    {
        CDManager.Table<BoosterInfoTable>().GetItemIDsFromConfine((int)EItemType.IT_UsableGameScene, out List<int> boosters);
        PropsSprites = [.. boosters.Select(Booster.Icon).OfType<Sprite>()];
        Every(0, ChangeSeconds, ShowNext);
    }

    protected override void Notify(Action<string> listener)
    {
        if (Idx >= 0)
            listener(PropsSprites[Idx].Name);
    }

    private void ShowNext()
    {
        Idx++;
        ButImage.Sprite = PropsSprites.ElementAtOrDefault(Idx);
    }
}
