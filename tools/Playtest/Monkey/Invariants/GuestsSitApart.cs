using Harborbite.Level.Control;
using Harborbite.Level.Customers;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Monkey.Invariants;

/// <summary>A seat is one guest's, from the moment he heads for it until he has got up.</summary>
public sealed class GuestsSitApart : IInvariant
{
    public string? Check(GameDriver game) => GameLogicManager.Current?.CusManager.InSceneCustomer.Where(IsAtSeat)
        .GroupBy(guest => guest.CurSeatIdx).Where(seat => seat.Count() > 1)
        .Select(seat => $"Seat {seat.Key} is taken by {string.Join(" and ", seat.Select(guest => guest.Node.Name))}.")
        .FirstOrDefault();

    private static bool IsAtSeat(Customer guest) =>
        guest.IsSeated || (guest.MyStatus is ECustomerStatus.CS_Entering or ECustomerStatus.CS_WaitLeave);
}
