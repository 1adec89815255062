/*
 * Keeps a list of delegates for each pair of type and key, and a dispatch calls them one after
 * another, in the order of registration, before it returns. The overloads for registering and
 * dispatching only fix the number and types of the arguments; Register and Dispatch do the work.
 * The signature is no part of the address, so both sides must agree on it too.
 */
namespace Harborbite.Core.Messages;

/// <summary>
/// A bus for code that must not know each other: one side listens under a type and a key, the other dispatches under them.
/// </summary>
public sealed class MessageManager : Singleton<MessageManager>
{
    private readonly Dictionary<(string Type, string Key), List<Delegate>> listeners = [];

    /// <summary>Adds a listener, unless it is listening there already.</summary>
    public void RegisterMessage(string type, string key, Action listener) => Register(type, key, listener);

    public void RegisterMessage<T>(string type, string key, Action<T> listener) => Register(type, key, listener);

    public void RegisterMessage<T1, T2>(string type, string key, Action<T1, T2> listener) => Register(type, key, listener);

    public void RegisterMessage<T1, T2, T3>(string type, string key, Action<T1, T2, T3> listener) => Register(type, key, listener);

    public void RegisterMessage<T1, T2, T3, T4>(string type, string key, Action<T1, T2, T3, T4> listener) => Register(type, key, listener);

    public void RemoveMessage(string type, string key, Delegate listener) => listeners.GetValueOrDefault((type, key))?.Remove(listener);

    /// <summary>
    /// Empties the list but leaves it in the dictionary, so a dispatch that is going through it
    /// finds a count of 0 and ends.
    /// </summary>
    public void RemoveMessage(string type, string key) => listeners.GetValueOrDefault((type, key))?.Clear();

    public void DispatchMessage(string type, string key) => Dispatch<Action>(type, key, call => call());

    public void DispatchMessage<T>(string type, string key, T first) => Dispatch<Action<T>>(type, key, call => call(first));

    public void DispatchMessage<T1, T2>(string type, string key, T1 first, T2 second) =>
        Dispatch<Action<T1, T2>>(type, key, call => call(first, second));

    public void DispatchMessage<T1, T2, T3>(string type, string key, T1 first, T2 second, T3 third) =>
        Dispatch<Action<T1, T2, T3>>(type, key, call => call(first, second, third));

    public void DispatchMessage<T1, T2, T3, T4>(string type, string key, T1 first, T2 second, T3 third, T4 fourth) =>
        Dispatch<Action<T1, T2, T3, T4>>(type, key, call => call(first, second, third, fourth));

    /// <summary>
    /// Delegates are equal if their target and method are, so a method registered twice for the
    /// same object is still called once per message.
    /// </summary>
    private void Register(string type, string key, Delegate listener)
    {
        listeners.TryAdd((type, key), []);
        if (!listeners[(type, key)].Contains(listener))
            listeners[(type, key)].Add(listener);
    }

    /// <summary>
    /// The cast throws if a listener's arguments don't fit: one that takes an int fails when a
    /// string is dispatched. A listener added during the round is still called in it.
    /// </summary>
    private void Dispatch<TListener>(string type, string key, Action<TListener> call) where TListener : Delegate
    {
        if (!listeners.TryGetValue((type, key), out List<Delegate>? list))
            return;

        // By position, since listeners may come and go while the message is handed round.
        for (int i = 0; i < list.Count; i++)
            call((TListener)list[i]);
    }
}
