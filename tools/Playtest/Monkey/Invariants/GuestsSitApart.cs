using Harborbite.Level.Control;
using Harborbite.Level.Customers;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>A seat is one guest's, from the moment he heads for it until he has got up.</summary>
public sealed class GuestsSitApart : IInvariant
{
    public string? Check(GameDriver game)
    {
        if (GameLogicManager.Current is not { } level)
            return null;
        var seats = level.CusManager.InSceneCustomer.Where(IsAtSeat).GroupBy(guest => guest.CurSeatIdx);
        var shared = seats.FirstOrDefault(seat => seat.Count() > 1);
        return shared is null ? null : $"Seat {shared.Key} is taken by {string.Join(" and ", shared.Select(guest => guest.Node.Name))}.";
    }

    private static bool IsAtSeat(Customer guest) =>
        guest.IsSeated || (guest.MyStatus is ECustomerStatus.CS_Entering or ECustomerStatus.CS_WaitLeave);
}
