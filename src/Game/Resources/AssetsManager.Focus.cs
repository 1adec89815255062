namespace Harborbite.Resources;

public static partial class AssetsManager
{
    private static readonly PerStart<int> needLoadShopNum = new(() => Common.InvalidValue);

    /// <summary>The restaurant whose download button the next map is to show, or -1.</summary>
    public static ref int NeedLoadShopNum => ref needLoadShopNum.Value;
}
