/*
 * Ties the backend's welcome diamonds to the gift panel that the base class empties, both when
 * they are earned and on later starts.
 */
using Harborbite.Core;
using Harborbite.Online;
using Harborbite.Playtest.Driving;
using Harborbite.Services.Accounts;

namespace Harborbite.Playtest.Saves.Owed;

/// <summary>The diamonds with which the backend welcomes a new player.</summary>
public sealed class BackendGift : SentGift
{
    public override string Name => "a gift from the backend";

    public override int Due => LocalBackend.WelcomeDiamonds;

    protected override void GoToMap(GameDriver game)
    {
        game.WaitForLogin();
        base.GoToMap(game);
        // Asks for the gifts before Take looks for one.
        Global.FBPFmanager.CheckCompensationGiftList();
        game.Seconds(1);
    }
}
