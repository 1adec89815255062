namespace Harborbite.Items;

/// <summary>A way to show rewards. It can only be given a <see cref="Payment"/>, so what it shows is in the save.</summary>
public interface IRewardShow
{
    void Begin(Payment paid);
}
