/*
 * Creates the sign on the first Refresh or Drop and afterwards only switches its child node on and
 * off. Refresh derives the state from the level's limits, so the sign can vanish again when extra
 * time or customers are added; Drop shows it regardless. Both go through Show, which plays the
 * clip only when the sign turns from hidden to shown.
 */
using Harborbite.Engine.Animation;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Level.Control;

/// <summary>The sign that drops from the awning when nobody else will come.</summary>
internal sealed class ClosedSign
{
    private const string TemplatePath = "Assets/Prefabs/Closed/ClosedParent.prefab";
    private const float LastSeconds = 2;

    private static readonly Vector2 contClosePosi = new(-3.53f, 5.57f);
    private static readonly Vector2 contClosePosSpecial = new(-5.9f, 5.57f);

    private Node? closedObj;
    private Node? animaClosed;

    private static bool IsDue
    {
        get
        {
            // A time limit takes precedence over a customer limit, and goal time serves the rest.
            // With MaxTime 60, 10 extra and 68.5 played, 1.5 seconds remain, fewer than 2, so it
            // is due.
            if (GameModeBase.HasTimeLimit)
                return GameModeBase.MaxTime + GameInstance.AddExtraTime - GameInstance.PlayTime < LastSeconds;
            if (GameModeBase.HasCustomerLimit)
                return GameInstance.CustomerPresentCount >= GameModeBase.MaxCustomerNum + GameInstance.AddExtraCustomer;
            return GameModeBase.GoalTime - PlayerLevelData.GetKeepGoalTime() < LastSeconds;
        }
    }

    public bool IsShown => animaClosed is { Active: true };

    /// <summary>Shows or hides the sign, and returns whether it shows.</summary>
    public bool Refresh(bool isMirrored) => Show(IsDue, isMirrored);

    /// <summary>For a level that is given up.</summary>
    public void Drop(bool isMirrored) => Show(true, isMirrored);

    private bool Show(bool isShown, bool isMirrored)
    {
        // The side is chosen once; later values of isMirrored move nothing.
        if (closedObj is null)
            Create(isMirrored ? contClosePosSpecial : contClosePosi);
        if (animaClosed is null)
            return false;
        if (animaClosed.Active != isShown)
        {
            animaClosed.Active = isShown;
            if (isShown)
                animaClosed.Require<ClipPlayer>().Play("ClosedAnima");
        }
        return IsShown;
    }

    private void Create(Vector2 position)
    {
        // The empty node keeps closedObj set, so a missing template is not loaded again on each
        // call.
        closedObj = Assets.Load<Template>(TemplatePath)?.Instantiate() ?? new Node("ClosedParent");
        closedObj.LocalPosition = position;
        animaClosed = closedObj.Find("Closed");
        if (animaClosed is null)
            Log.Warning("dont find closed animation object!");
    }
}
