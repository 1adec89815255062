namespace Harborbite.Engine.Loading;

/// <summary>An asset that draws with others. Unless they are loaded ahead, its first picture waits for them.</summary>
public interface IHasParts
{
    void LoadParts();
}
