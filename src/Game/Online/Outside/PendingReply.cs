namespace Harborbite.Online.Outside;

/// <summary>
/// The reply that a routine waits for. The routine hands <see cref="Receive"/> to the service as the callback, and then yields
/// <c>Wait.For(reply)</c>.
/// </summary>
public sealed class PendingReply<T> : IPending
{
    private ServiceReply<T>? received;

    public bool IsDone => received is not null;

    public ServiceReply<T> Reply => received ?? throw new InvalidOperationException("The service has not replied yet.");

    public void Receive(ServiceReply<T> reply) => received = reply;
}
