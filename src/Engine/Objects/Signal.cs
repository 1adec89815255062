namespace Harborbite.Engine.Objects;

/// <summary>
/// An event that a template can bind to an operation of an object above: <c>Clicked="Close"</c> or <c>Clicked="Choose(2)"</c>.
/// Listeners added by code can be removed as a set; the template's binding stays.
/// </summary>
public abstract class SignalBase
{
    private (Node Sender, string Operation, string? Argument)? binding;

    /// <summary>Whether anybody would hear it.</summary>
    public abstract bool HasListener { get; }

    private protected bool IsBound => binding is not null;

    /// <summary>Takes "Choose(2)" apart.</summary>
    public static (string Operation, string? Argument) ParseCall(string call)
    {
        int bracket = call.IndexOf('(');
        if (bracket < 0 || !call.EndsWith(')'))
            return (call, null);
        return (call[..bracket], call[(bracket + 1)..^1]);
    }

    internal void Bind(Node sender, string call)
    {
        (string operation, string? argument) = ParseCall(call);
        binding = (sender, operation, argument);
    }

    private protected void CallBound(object? value)
    {
        if (binding is not { } bound)
            return;
        bool isReceived = bound.Sender.SendUp(bound.Operation, bound.Argument ?? value);
        if (!isReceived && bound.Sender.IsAlive())
            Log.Error($"{bound.Sender}: no object from here upwards has an operation \"{bound.Operation}\".");
    }
}

/// <inheritdoc cref="SignalBase"/>
public sealed class Signal : SignalBase
{
    private Action? listeners;

    public override bool HasListener => IsBound || listeners is not null;

    public void Add(Action listener) => listeners += listener;

    public void Remove(Action listener) => listeners -= listener;

    /// <summary>Makes this the only listener added by code.</summary>
    public void Set(Action listener) => listeners = listener;

    public void Clear() => listeners = null;

    public void Raise()
    {
        CallBound(null);
        listeners?.Invoke();
    }
}

/// <inheritdoc cref="SignalBase"/>
public sealed class Signal<T> : SignalBase
{
    private Action<T>? listeners;

    public override bool HasListener => IsBound || listeners is not null;

    public void Add(Action<T> listener) => listeners += listener;

    public void Remove(Action<T> listener) => listeners -= listener;

    /// <summary>Makes this the only listener added by code.</summary>
    public void Set(Action<T> listener) => listeners = listener;

    public void Clear() => listeners = null;

    public void Raise(T value)
    {
        if (IsBound)
            CallBound(value);
        listeners?.Invoke(value);
    }
}
