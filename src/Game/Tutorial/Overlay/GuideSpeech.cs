using Harborbite.ConfigureTable;
using Harborbite.Core.Language;
using Harborbite.Engine.Templates;
using Harborbite.Engine.Text;
using Harborbite.Engine.Tweens;
using Harborbite.Save;
using Harborbite.UI.Figures;

namespace Harborbite.Tutorial.Overlay;

/// <summary>The heroine and what she says, in a bubble or in the box at the bottom. Odd places are on the left, even ones on the right.</summary>
public sealed class GuideSpeech : Component
{
    public const float FadeSeconds = 0.25f;

    private const string GirlPlace = "GirlPos";

    [Child("Bottom")] private readonly Node bottom = null!;
    [Child("Bottom/TextBG")] private readonly Node box = null!;
    [Child("Bottom/TextBG/DialogTxt")] private readonly Label boxText = null!;
    [Child("Bottom/GirlPos1/GirlPos")] private readonly Node girl = null!;
    [Child("Bubble")] private readonly Node bubblePlaces = null!;
    [Child("Bubble/DialogPos1/BubbleDialog")] private readonly Node bubble = null!;
    [Child("Bubble/DialogPos1/BubbleDialog/Text")] private readonly Label bubbleText = null!;

    /// <summary>The parts of the screen that the heroine and her words cover.</summary>
    public IEnumerable<Rect> Covered =>
        new[] { girl, bubble, box }.Where(part => part.IsActiveInTree).Select(part => ScreenArea.Of(part == box ? box : part.Parent!));

    private List<Node> GirlPlaces => [.. bottom.Children.Where(place => place.Name.StartsWith(GirlPlace, StringComparison.Ordinal))];

    /// <summary>The step's own place is taken unless it would cover something; then the one that covers least.</summary>
    public void Say(int step, IReadOnlyList<Rect> taken)
    {
        Hide();
        if (GuideSteps.Table.GetActionType(step) == TriggerAction.Dialog)
        {
            ShowGirl(Math.Max(0, GuideSteps.Table.GetNPCType(step) - 1));
            Appear(box, boxText, step);
            return;
        }

        (IReadOnlyList<Node> places, List<Node> stands) = (bubblePlaces.Children, GirlPlaces);
        int wished = GuideSteps.Table.GetBubbleStyle(step) - 1;
        int chosen = Enumerable.Range(0, places.Count).MinBy(i => (Overlap(places[i]) + Overlap(stands[i % 2]), i != wished));
        ShowGirl(chosen % 2);
        places[chosen].Active = true;
        bubble.SetParent(places[chosen]);
        bubble.LocalPosition = Vector2.Zero;
        Appear(bubble, bubbleText, step);

        float Overlap(Node place)
        {
            Rect area = ScreenArea.Of(place);
            return taken.Select(other => Vector2.Max(default, Vector2.Min(area.Max, other.Max) - Vector2.Max(area.Min, other.Min)))
                .Sum(shared => shared.X * shared.Y);
        }
    }

    /// <param name="place">Counted from 0.</param>
    public void ShowGirl(int place)
    {
        Node stand = GirlPlaces[place % GirlPlaces.Count];
        girl.SetParent(stand);
        (girl.LocalPosition, stand.Active) = (Vector2.Zero, true);
        girl.Child<RuzAnimCtrl>("GirlAnim").SetFlipX(place % 2 == 1);
    }

    public void Hide()
    {
        box.Active = false;
        foreach (Node place in bubblePlaces.Children.Concat(GirlPlaces))
            place.Active = false;
    }

    private static void Appear(Node frame, Label label, int step)
    {
        label.Text = TextOf(step);
        Tween.StopAll(frame);
        (frame.Active, frame.Opacity) = (true, 0);
        frame.FadeTo(1, FadeSeconds);
    }

    private static string TextOf(int step)
    {
        int number = BeginnerGuideManager.CurrentTextParam;
        object? value = step switch
        {
            GuideSteps.CityWelcome => LanguageManager.Instance.GetCityName(PlayerRuntimeData.CanSelectWorld()),
            GuideSteps.GoalTime or GuideSteps.SuperHeart when number == 0 => null,
            GuideSteps.GoalTime => number,
            GuideSteps.SuperHeart => CDManager.Table<BoosterInfoTable>().GetImmortality(number) / TimeSpan.SecondsPerMinute,
            _ => PlayerRuntimeData.PlayerLocalName(),
        };
        int key = GuideSteps.Table.GetDialogueContentID(step);
        if (key <= 0)
            Log.Warning($"Can't find Text. CurrentID:{step}");
        return key <= 0 || value is null ? "" : LanguageManager.Instance.GetText(key, value);
    }
}
