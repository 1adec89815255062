namespace Harborbite.Level;

/// <summary>The life of one level; every restaurant extends it.</summary>
[NotYet]
public abstract partial class GameModeBase : Component
{
    /// <summary>The restaurant of the running level.</summary>
    public static int ShopType => 0;
}
