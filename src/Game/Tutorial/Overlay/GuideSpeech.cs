using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI.Figures;

namespace Harborbite.Tutorial.Overlay;

/// <summary>
/// The heroine and what she says, in a bubble or in the box at the bottom. At odd places she faces right, at even ones left.
/// </summary>
public sealed class GuideSpeech : Component
{
    public const float FadeSeconds = 0.25f;

    private const string GirlPlace = "GirlPos";
    private const string Explaining = "xinshouyindao2", Worried = "worried";
    private const int MiddleBubble = 4, MiddleStand = 2;

    /// <summary>Where she has stood until so lately she goes on standing; anywhere else she has to come first.</summary>
    private const double PauseSeconds = 0.1;

    [Child("Bottom")] private readonly Node bottom = null!;
    [Child("Bottom/TextBG")] private readonly Node textBG = null!;
    [Child("Bottom/TextBG/DialogTxt")] private readonly Label bottomDialogTxt = null!;
    [Child("Bottom/GirlPos1/GirlPos")] private readonly Node girlPos = null!;
    [Child("Bubble")] private readonly Node bubblePlaces = null!;
    [Child("Bubble/DialogPos1/BubbleDialog")] private readonly Node bubbleDialog = null!;
    [Child("Bubble/DialogPos1/BubbleDialog/Text")] private readonly Label bubbleText = null!;

    private Node? lastStand;
    private double leftAt;
    private bool isLeaving;

    /// <summary>The parts of the screen that the heroine and her words cover.</summary>
    public IEnumerable<Rect> Covered => isLeaving ? [] :
        new[] { girlPos.Parent!, bubbleDialog.Parent!, textBG }.Where(part => part.IsActiveInTree).Select(ScreenArea.Of);

    private List<Node> GirlPosList => [.. bottom.Children.Where(place => place.Name.StartsWith(GirlPlace, StringComparison.Ordinal))];

    /// <param name="taken">The parts of the screen to keep clear of.</param>
    /// <param name="besides">What the words may be about too: as little of it as possible is covered.</param>
    public void Say(int step, IReadOnlyList<Rect> taken, IReadOnlyList<Rect> besides)
    {
        Hide();
        if (GuideSteps.Table.GetActionType(step) != TriggerAction.Dialog)
        {
            SetBubbleDialog(step, taken, besides);
            return;
        }
        CheckGirlActive(step);
        SetTextBGActive(textBG, bottomDialogTxt, step);
    }

    /// <summary>Shows the heroine where the step wants her, if it does.</summary>
    public void CheckGirlActive(int step)
    {
        int place = GuideSteps.Table.GetNPCType(step);
        if (place > 0 || GuideSteps.Table.GetDialogueContentID(step) > 0)
            SetGirlActive(Math.Max(0, place - 1), step);
    }

    /// <summary>Lets the heroine and her words fade, unless the next step wants her at once.</summary>
    public void Leave()
    {
        if (isLeaving)
            return;
        isLeaving = true;
        bubblePlaces.FadeTo(0, FadeSeconds);
        bottom.FadeTo(0, FadeSeconds).OnComplete(Hide);
    }

    public void Hide()
    {
        Tween.StopAll(bottom);
        Tween.StopAll(bubblePlaces);
        isLeaving = false;
        bottom.Opacity = 1;
        bubblePlaces.Opacity = 1;
        textBG.Active = false;
        if (GirlPosList.Find(stand => stand.Active) is { } left)
        {
            lastStand = left;
            leftAt = Time.Unscaled;
        }
        foreach (Node place in bubblePlaces.Children.Concat(GirlPosList))
            place.Active = false;
    }

    /// <summary>Takes the place that covers least: of what has to be seen, then of the rest; among equals the step's own.</summary>
    private void SetBubbleDialog(int step, IReadOnlyList<Rect> taken, IReadOnlyList<Rect> besides)
    {
        IReadOnlyList<Node> places = bubblePlaces.Children;
        List<Node> stands = GirlPosList;
        int preferred = GuideSteps.Table.GetBubbleStyle(step) - 1;
        int chosen = Enumerable.Range(0, places.Count)
            .MinBy(i => (AreaCovered(i, taken), i == MiddleBubble, AreaCovered(i, besides), i != preferred));
        SetGirlActive(StandFor(chosen), step);
        places[chosen].Active = true;
        bubbleDialog.SetParent(places[chosen]);
        bubbleDialog.LocalPosition = Vector2.Zero;
        SetTextBGActive(bubbleDialog, bubbleText, step);

        float AreaCovered(int place, IReadOnlyList<Rect> things) =>
            Overlap(ScreenArea.Of(places[place]), things) + Overlap(ScreenArea.Of(stands[StandFor(place)]), things);
    }

    /// <param name="place">Counted from 0.</param>
    private void SetGirlActive(int place, int step)
    {
        Node stand = GirlPosList[place % GirlPosList.Count];
        girlPos.SetParent(stand);
        girlPos.LocalPosition = Vector2.Zero;
        stand.Active = true;
        if (stand != lastStand || Time.Unscaled > leftAt + PauseSeconds)
        {
            Tween.StopAll(girlPos);
            girlPos.Opacity = 0;
            girlPos.FadeTo(1, FadeSeconds);
        }
        RuzAnimCtrl girl = girlPos.Child<RuzAnimCtrl>("GirlAnim");
        girl.SetFlipX(place % 2 == 1);
        girl.PlayRuzAnim(GuideSteps.Table.GetTriggerActionDialogParameter(step)?.isSad == true ? Worried : Explaining, loop: true);
    }

    private static float Overlap(Rect area, IReadOnlyList<Rect> things) =>
        things.Select(thing => Vector2.Max(default, Vector2.Min(area.Max, thing.Max) - Vector2.Max(area.Min, thing.Min)))
            .Sum(shared => shared.X * shared.Y);

    private static int StandFor(int bubblePlace) => bubblePlace == MiddleBubble ? MiddleStand : bubblePlace % 2;

    private static void SetTextBGActive(Node frame, Label label, int step)
    {
        label.Text = setFormatTxt(step);
        Tween.StopAll(frame);
        frame.Active = true;
        frame.Opacity = 0;
        frame.FadeTo(1, FadeSeconds);
    }

    private static string setFormatTxt(int step)
    {
        int number = BeginnerGuideManager.CurrentTextParam;
        int key = GuideSteps.Table.GetDialogueContentID(step);
        if (key <= 0)
        {
            Log.Warning($"Can't find Text. CurrentID:{step}");
            return "";
        }
        bool lacksNumber = number == 0 && (step is GuideSteps.GoalTime or GuideSteps.SuperHeart);
        return lacksNumber ? "" : LanguageManager.Instance.GetText(key, TextArgument(step, number));
    }

    private static object TextArgument(int step, int number)
    {
        if (GuideSteps.TriggerOf(step) == TriggerType.UnlockNewCity)
            return LanguageManager.Instance.GetCityName(PlayerRuntimeData.CanSelectWorld());
        return step switch
        {
            GuideSteps.GoalTime => number,
            GuideSteps.SuperHeart => Global.SuperHeartTime / TimeSpan.SecondsPerMinute,
            _ => PlayerRuntimeData.PlayerLocalName(),
        };
    }
}
