/*
 * Keeps a taken flag for each seat of a level and, beside it, a count of the free ones; after
 * construction Mark alone changes them, so that the two agree.
 */
namespace Harborbite.Level.Control;

/// <summary>A place at the counter.</summary>
/// <param name="Status">It is taken.</param>
public record struct GameSeatInfo(Vector2 Position, bool Status = false);

/// <summary>Which of a level's seats are taken.</summary>
public sealed class Seating(IReadOnlyList<Vector2> positions)
{
    private readonly GameSeatInfo[] seats = [.. positions.Select(position => new GameSeatInfo(position))];

    public int EmptySeatCount { get; private set; } = positions.Count;

    public bool HasEmptySeat() => EmptySeatCount > 0;

    public bool AllSeatsEmpty() => EmptySeatCount == seats.Length;

    public bool IsCustomerSeatEmpty(int SeatIdx) => SeatIdx >= 0 && SeatIdx < seats.Length && !seats[SeatIdx].Status;

    /// <summary>Any free seat, or -1.</summary>
    public int GetEmptySeatIdx()
    {
        if (!HasEmptySeat())
            return -1;
        var draw = Rng.Range(0, EmptySeatCount);
        // Counts through the free seats only: if seats 0 and 2 are free, a draw of 1 gives seat 2.
        // Nothing is reserved until CustomerOrderSeat is called.
        var seat = Enumerable.Range(0, seats.Length).Where(IsCustomerSeatEmpty).ElementAt(draw);
        Log.Info($"Get Seat Index is:{seat}");
        return seat;
    }

    public void CustomerOrderSeat(int SeatIdx) => Mark(SeatIdx, isTaken: true);

    public void OnCustomerLeave(int SeatIdx) => Mark(SeatIdx, isTaken: false);

    private void Mark(int seat, bool isTaken)
    {
        // A repeated call must not move the count, or EmptySeatCount would drift from the flags.
        if (seats[seat].Status == isTaken)
            return;
        seats[seat].Status = isTaken;
        EmptySeatCount += isTaken ? -1 : 1;
    }
}
