namespace Harborbite.Engine.Inputs;

/// <summary>
/// Takes input from the host and hands it out frame by frame, so that even a click within one frame is seen as down, then up.
/// </summary>
public sealed class InputFeed
{
    /// <summary>Each event takes effect and says whether the frame is full.</summary>
    private readonly Queue<Func<bool>> events = new();

    internal Vector2 Pointer { get; private set; }

    internal bool IsPressed { get; private set; }

    internal bool WentDown { get; private set; }

    internal bool WentUp { get; private set; }

    internal int Fingers { get; private set; }

    internal float Wheel { get; private set; }

    internal string Typed { get; private set; } = "";

    internal string Composition { get; private set; } = "";

    internal Rect? EditedArea { get; set; }

    internal List<Key> Keys { get; } = [];

    internal bool WasUsed { get; private set; }

    public void Move(Vector2 to) => Add(() => Pointer = to);

    public void Press(Vector2 at) => Add(() =>
    {
        Pointer = at;
        WentDown = !IsPressed;
        IsPressed = true;
    }, endsFrame: true);

    public void Release(Vector2 at) => Add(() =>
    {
        Pointer = at;
        WentUp = IsPressed;
        IsPressed = false;
    }, endsFrame: true);

    /// <summary>Ends a press that nobody saw end: it is neither a click nor a release.</summary>
    public void ForgetPress() => Add(() => IsPressed = false, endsFrame: true);

    /// <summary>How many fingers are on a touch screen.</summary>
    public void SetFingers(int count) => Add(() => Fingers = count);

    public void Scroll(float notches) => Add(() => Wheel += notches);

    public void PressKey(Key key) => Add(() => Keys.Add(key), endsFrame: true);

    public void Type(string text) => Add(() =>
    {
        Typed = Typed + text;
        Composition = "";
    });

    public void Compose(string text) => Add(() => Composition = text);

    internal void BeginFrame()
    {
        WentDown = false;
        WentUp = false;
        Wheel = 0;
        Typed = "";
        Keys.Clear();
        Vector2 before = Pointer;
        bool isFull = false;
        while (!isFull && events.TryDequeue(out Func<bool>? next))
            isFull = next();
        WasUsed = Pointer != before || WentDown || WentUp || Wheel != 0 || Typed.Length > 0 || Keys.Count > 0;
    }

    private void Add(Action effect, bool endsFrame = false) => events.Enqueue(() =>
    {
        effect();
        return endsFrame;
    });
}
