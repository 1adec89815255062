using Harborbite.Engine.Drawing;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Cooking;

/// <summary>A cook's hand on the mouse: it takes its time to get somewhere, and now and then it goes wide.</summary>
/// <param name="slips">Decides which clicks go wide, and where to.</param>
/// <param name="passTime">Lets so many seconds of the game go by.</param>
internal sealed class Hand(GameDriver game, CookSkill skill, Random slips, Action<double> passTime)
{
    /// <summary>A slip lands up to this far from where it was aimed, so a large target forgives most and a small one few.</summary>
    private const float WidestSlip = 160;

    /// <summary>The driver's press and release, which are part of a click's time.</summary>
    private const double PressSeconds = 2 * GameDriver.FrameSeconds;

    private const double DoubleTapGap = 0.08;

    /// <summary>Where to click a target, for as long as it stands there: a bottle goes to its machine and back.</summary>
    private readonly Dictionary<Node, (Vector2 Place, Vector2 Aim)> aims = [];

    private Vector2 pointer = View.ScreenSize / 2;

    public void MoveTo(Node target)
    {
        if (!aims.TryGetValue(target, out var known) || known.Place != target.Position)
        {
            known = (target.Position, Aim.At(target));
            aims[target] = known;
        }
        Vector2 aim = known.Aim;
        Vector2 size = Aim.SizeOnScreen(target);
        passTime(skill.ClickSeconds(Vector2.Distance(pointer, aim), Math.Min(size.X, size.Y)) - PressSeconds);
        pointer = aim;
    }

    /// <summary>Clicks where the pointer is or, by a slip, beside it; a miss takes a moment to see.</summary>
    public void Click(CookMove move)
    {
        bool slipped = slips.NextDouble() < skill.SlipShare;
        Node? hit = slipped ? Slip() : move.Target;
        if (hit is not null)
        {
            game.Click(pointer, hit.Name);
            if (move.Twice)
            {
                passTime(DoubleTapGap);
                game.Click(pointer, hit.Name);
            }
        }
        bool missed = hit is null || !hit.IsWithin(move.Target);
        if (missed)
            passTime(skill.NoticeSeconds);
    }

    /// <summary>Moves the pointer off its aim, and answers the part of the kitchen that lies there.</summary>
    private Node? Slip()
    {
        (float sin, float cos) = MathF.SinCos(slips.Between(0, MathF.Tau));
        pointer += new Vector2(cos, sin) * slips.Between(0, WidestSlip);
        return Aim.Hit(pointer) is { IsInInterface: false } hit ? hit : null;
    }
}
