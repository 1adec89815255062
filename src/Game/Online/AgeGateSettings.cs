namespace Harborbite.Online;

/// <summary>The publisher's age limits. The local one is ready and disabled.</summary>
[NotYet]
public sealed class AgeGateSettings
{
    public bool IsInitialized => true;

    public bool IsReady => true;

    public bool IsEnabled => false;

    public bool IsRequesting => false;

    public void Request()
    {
    }

    public void UseDefaults()
    {
    }
}
