namespace Harborbite.Engine.Drawing;

/// <summary>Tells the graphics that someone listens to when they enter and leave the view, whether or not frames are drawn.</summary>
internal sealed class ViewWatcher
{
    private readonly List<ViewWatch> watches = [];

    public ViewWatcher() => App.Current.EveryFrame(FramePhase.End, Update);

    public ViewWatch Watch(Graphic graphic)
    {
        watches.Add(new ViewWatch(graphic));
        return watches[^1];
    }

    private void Update()
    {
        watches.RemoveAll(static watch => watch.Graphic.IsDestroyed);
        for (int i = 0; i < watches.Count; i++)
            watches[i].Update();
    }
}

/// <summary>Whether one graphic was in view, and who wants to hear of a change.</summary>
internal sealed class ViewWatch(Graphic graphic)
{
    private bool wasInView = graphic.IsInView;

    public Graphic Graphic => graphic;

    public Signal Entered { get; } = new();

    public Signal Left { get; } = new();

    public void Update()
    {
        if (graphic.IsInView == wasInView)
            return;
        wasInView = !wasInView;
        if (graphic.IsRunning)
            (wasInView ? Entered : Left).Raise();
    }
}
