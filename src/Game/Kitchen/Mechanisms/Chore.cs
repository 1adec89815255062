using Harborbite.Kitchen.Description;
using Harborbite.Kitchen.Devices;

namespace Harborbite.Kitchen.Mechanisms;

/// <summary>Blocks its fixture after some uses, until it has had its taps and then its seconds.</summary>
public sealed class Chore : Component
{
    public bool IsDue => usesLeft == 0;

    /// <summary>The step of its last tap still runs.</summary>
    public bool IsAtWork => tapTimer.IsRunning;

    /// <summary>It is due, and a tap would bring it on.</summary>
    public bool WantsTap => IsDue && tapsLeft > 0 && !IsAtWork && !IsWaiting;

    /// <summary>The taps that it still wants before it is done.</summary>
    public int TapsLeft => IsDue ? tapsLeft : 0;

    /// <summary>Says whether there is nothing to work on yet: no parcel that could be unwrapped.</summary>
    public Func<bool>? MustWait { get; set; }

    /// <summary>A tap has brought it on.</summary>
    public Signal Tended { get; } = new();

    /// <summary>Whether parts of its fixture show its state.</summary>
    public bool HasParts => parts is not [];

    private readonly WorkTimer timer = new();
    private readonly WorkTimer tapTimer = new();
    private bool wasWaiting;
    private List<PartLook> parts = [];
    private IReadOnlyList<Node> looks = [];
    private CountDownItem? clock;
    private ChoreSpec spec = null!;
    private int level;
    private int usesLeft;
    private int tapsLeft;

    private bool IsWaiting => MustWait?.Invoke() == true;

    private int Uses => AtLevel(spec.Uses);

    private int Taps => AtLevel(spec.Taps);

    protected override void Update(float seconds)
    {
        if (IsWaiting != wasWaiting)
            ShowParts();
        if (tapTimer.Step(seconds))
            Advance();
        bool isOver = timer.Step(seconds);
        bool isNeedless = KitchenState.CooksAtOnce && Taps == 0 && usesLeft < Uses;
        if (isOver || isNeedless)
        {
            Renew();
            KitchenEffects.Squash(Node.Require<TmDevice>().Springy);
        }
        else if (timer.IsRunning)
            clock?.ShowCooking(timer.Share);
    }

    /// <param name="upgradeLevel">Picks its numbers.</param>
    public void Begin(ChoreSpec chore, int upgradeLevel)
    {
        spec = chore;
        level = upgradeLevel;
        parts = PartLook.Of(Node);
        clock = Node.Find<CountDownItem>("CountDown");
        looks = spec.Looks is [] ? [] : Node.Find("Body/Picture")!.Children;
        Renew();
        while (spec.BeginsDue && !IsDue)
            Use();
    }

    public void Use()
    {
        if (IsDue)
            return;
        usesLeft--;
        Advance();
    }

    /// <summary>Returns whether the tap was meant for it.</summary>
    public bool TryTap()
    {
        if (!WantsTap)
            return IsAtWork;
        tapsLeft--;
        KitchenEffects.Squash(Node.Require<TmDevice>().Springy);
        KitchenEffects.PlaySound(spec.Sound, Node);
        ShowParts();
        tapTimer.Start(spec.TapSeconds);
        Tended.Raise();
        return true;
    }

    private T AtLevel<T>(List<T> values) => values[Math.Min(level, values.Count) - 1];

    private void Advance()
    {
        ShowParts();
        if (!IsDue || tapsLeft > 0)
            return;
        float seconds = AtLevel(spec.Seconds);
        timer.Start(seconds);

        // The fire under a pot does not burn while that is scrubbed.
        if (seconds > 0 && Node.Get<TmProductContainer>() is null)
            Node.Require<DeviceRunningAnimHandle>().PlayRunningAnim(seconds);
    }

    private void Renew()
    {
        usesLeft = Uses;
        tapsLeft = Taps;
        clock?.Hide();
        ShowParts();
    }

    /// <summary>Shows its state at once: what has just been wrapped is not seen for a moment before.</summary>
    internal void ShowParts()
    {
        wasWaiting = IsWaiting;
        PartLook.Show(parts, PartTime.Left, true, (float)usesLeft / Uses);
        PartLook.Show(parts, PartTime.Due, IsDue && !wasWaiting, Taps == 0 ? 0 : (float)tapsLeft / Taps);
        for (int i = 0; i < looks.Count; i++)
            looks[i].Active = i == usesLeft;
    }
}
