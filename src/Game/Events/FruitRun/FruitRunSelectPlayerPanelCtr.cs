/*
 * Keeps the index of the chosen slot, marks that slot alone as selected, and hands the index to
 * FruitRunDataMgr on confirmation.
 */
using Harborbite.Engine.Controls;
using Harborbite.Engine.Templates;

namespace Harborbite.Events.FruitRun;

/// <summary>Lets the player choose one of the eight racers.</summary>
public sealed class FruitRunSelectPlayerPanelCtr : Component
{
    private const int None = -1;

    [Child("Bg/ComformButton")] private readonly Button confirmButton = null!;
    [Child("Bg/Players")] private readonly Node players = null!;

    private IReadOnlyList<RacerSlot> slots = [];
    private int currentSelectIndex;
    private Action? closeCallBack;

    public void Show(Action onClose)
    {
        closeCallBack = onClose;
        // Clears the choice of an earlier showing, which also disables the button until a slot is
        // chosen.
        Select(None);
    }

    /// <summary>Answers the button, which needs a choice to be pressed.</summary>
    public void Confirm()
    {
        // The choice is set before the callback runs, so whoever is called back already finds it
        // there.
        FruitRunDataMgr.Instance.SetPlayerSelectIndex(currentSelectIndex);
        closeCallBack?.Invoke();
    }

    protected override void Created()
    {
        // A slot's position in this list is the racer number that gets saved, so hidden slots are
        // counted too and the order matters.
        slots = players.AllBelow<RacerSlot>(includeHidden: true);
        foreach ((int index, RacerSlot slot) in slots.Index())
            slot.Chosen.Add(() => Select(index));
    }

    private void Select(int index)
    {
        currentSelectIndex = index;
        confirmButton.Interactable = index != None;
        foreach ((int number, RacerSlot slot) in slots.Index())
            slot.SetSelected(number == index);
    }
}
