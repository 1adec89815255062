namespace Harborbite.Shop;

/// <summary>A feature with products of its own, which the shop's lists do not know.</summary>
public interface ICampaignGoods
{
    bool Sells(string productId);

    /// <summary>Grants a purchase that was paid and then cut off.</summary>
    void GrantLate(string productId);
}
