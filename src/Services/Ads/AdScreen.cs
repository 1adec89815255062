using Harborbite.Core.Sound;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Tweens;

namespace Harborbite.Services.Ads;

/// <summary>Plays one clip over everything else. It can be skipped while its bar fills, and collected afterwards.</summary>
public sealed class AdScreen : Component
{
    public const float ClipSeconds = 3;

    private const float FadeSeconds = 0.25f;

    private Action<bool> closed = null!;
    private ProgressBar bar = null!;
    private Node clip = null!;
    private Node spinner = null!;
    private Node skipButton = null!;
    private Node endButton = null!;
    private double beginsAt;
    private bool isOver;

    /// <param name="number">The clips take turns.</param>
    /// <param name="delay">The seconds in which it only pretends to load.</param>
    /// <param name="closed">Is told whether the clip was watched to its end.</param>
    public static void Open(int number, bool isRewarded, double delay, Action<bool> closed)
    {
        Node root = Assets.Load<Template>(Template.FullPath("UI/AdScreen"))!.Instantiate();
        root.MakePersistent();
        IReadOnlyList<Node> clips = root.Find("Set/Picture/Clips")!.Children;
        AdScreen screen = root.Add<AdScreen>();
        screen.closed = closed;
        screen.beginsAt = Time.Unscaled + delay;
        screen.clip = clips[number % clips.Count];
        screen.spinner = root.Find("Set/Picture/Spinner")!;
        screen.bar = root.Child<ProgressBar>("Bar");
        screen.skipButton = screen.Wire("SkipBtn");
        screen.endButton = screen.Wire(isRewarded ? "CollectBtn" : "ContinueBtn");
        root.Opacity = 0;
        root.FadeTo(1, FadeSeconds);
    }

    protected override void Update(float seconds)
    {
        double played = Time.Unscaled - beginsAt;
        bool isPlaying = played >= 0;
        clip.Active = isPlaying;
        spinner.Active = !isPlaying;
        bar.Value = (float)Math.Clamp(played / ClipSeconds, 0, 1);
        if (played >= ClipSeconds && !isOver)
            OfferEnd();
        if (Input.WasPressed(Key.Back) || WasClickedThroughLock(isOver ? endButton : skipButton))
            Close();
    }

    /// <summary>The game's input lock, which is held between scenes, is no business of an ad.</summary>
    private static bool WasClickedThroughLock(Node button) => Input.IsLocked && Input.WentUp && HitTest.PressedAt(Input.Pointer) == button;

    private Node Wire(string name)
    {
        Button button = Node.Child<Button>(name);
        button.Clicked.Add(Close);
        return button.Node;
    }

    private void OfferEnd()
    {
        isOver = true;
        skipButton.Active = false;
        bar.Node.Active = false;
        endButton.Active = true;
        endButton.Scale = Vector2.Zero;
        endButton.ScaleTo(1, FadeSeconds).Eased(Ease.OutBack);
        VoiceManager.PlayEarnReward();
    }

    private void Close()
    {
        bool wasWatched = isOver;
        Enabled = false;
        Node.TakesInput = false;
        Node.FadeTo(0, FadeSeconds).OnComplete(Node.Destroy);
        closed(wasWatched);
    }
}
