namespace Harborbite.Core;

/// <summary>The base of a plain class that exists once in each start of the game and is made on first use.</summary>
public abstract class Singleton<T> where T : class, new()
{
    public static T Instance => Session.Get<T>();
}
