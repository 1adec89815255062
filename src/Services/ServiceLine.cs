using System.Text;
using Harborbite.Engine.Web;
using Harborbite.Online.Outside;

namespace Harborbite.Services;

/// <summary>The way between the game and one stand-in: it answers once, in a later frame, and as the service's switch says.</summary>
public sealed class ServiceLine
{
    public const double SlowSeconds = 12;

    private const string Gibberish = "<html>{\"code\":[200,";

    private readonly OutsideService service;
    private readonly List<(long SentInFrame, Func<bool> IsDue, Action Deliver)> underWay = [];

    public ServiceLine(OutsideService service)
    {
        this.service = service;
        App.Current.EveryFrame(FramePhase.Input, DeliverDue);
    }

    public ServiceCondition Condition => ServiceSwitches.Of(service);

    /// <summary>Does the <paramref name="work"/> when the answer is due, unless the service is offline, failing or confused.</summary>
    /// <param name="nonsense">What a confused service answers; without it the answer arrives as unreadable.</param>
    /// <param name="seconds">How long the call takes when all is well.</param>
    public void Answer<T>(Action<ServiceReply<T>> done, Func<ServiceReply<T>> work, Func<T>? nonsense = null, double seconds = 0)
    {
        ServiceCondition condition = Condition;
        double delay = condition == ServiceCondition.Slow ? seconds + SlowSeconds : seconds;
        After(delay, () => done(MakeReply()));

        ServiceReply<T> MakeReply() => condition switch
        {
            ServiceCondition.Offline => ServiceError.Unreachable,
            ServiceCondition.Failing => ServiceError.Internal,
            ServiceCondition.Nonsense when nonsense is null => ServiceError.Unreadable,
            ServiceCondition.Nonsense => nonsense(),
            _ => work(),
        };
    }

    /// <summary>Runs the action in a later frame, after real seconds, whatever the switch says and whatever scene is shown.</summary>
    public void After(double seconds, Action action)
    {
        double dueAt = Time.Unscaled + seconds;
        When(() => Time.Unscaled >= dueAt, action);
    }

    /// <summary>Runs the action in the first later frame in which the condition holds.</summary>
    public void When(Func<bool> isDue, Action action) => underWay.Add((Time.Frame, isDue, action));

    /// <summary>Answers the web requests to this address inside the process.</summary>
    public void Serve(string baseAddress, Func<WebRequest, WebReply> server) => Network.Serve(baseAddress, request => Condition switch
    {
        ServiceCondition.Offline => WebReply.Failed(WebFailure.Network),
        ServiceCondition.Slow => server(request) with { DelaySeconds = SlowSeconds },
        ServiceCondition.Failing => new WebReply(500, Encoding.UTF8.GetBytes(ServiceError.Internal.Message)),
        ServiceCondition.Nonsense => WebReply.Ok(Gibberish),
        _ => server(request),
    });

    private void DeliverDue()
    {
        int index = 0;
        while (index < underWay.Count)
        {
            (long sentInFrame, Func<bool> isDue, Action deliver) = underWay[index];
            if (sentInFrame == Time.Frame || !isDue())
            {
                index++;
                continue;
            }
            underWay.RemoveAt(index);
            Log.Guard(deliver);
        }
    }
}
