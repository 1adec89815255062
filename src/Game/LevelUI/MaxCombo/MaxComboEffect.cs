using Harborbite.Engine.Drawing;
using Harborbite.Engine.Templates;

namespace Harborbite.LevelUI.MaxCombo;

/// <summary>A shower of icons that drift up and to the left, for the longest combo. Its units are the world's.</summary>
public sealed class MaxComboEffect : Component
{
    public const float UntilClosed = -1;

    private const int PoolMaxCount = 20;
    private const float RowSeconds = 0.07f;
    private const float Top = 10;

    private static readonly Vector2 velocity = new(-18, 18);
    private static readonly PerStart<MaxComboEffect?> instance = new();

    private readonly List<Node> flying = [];
    private readonly Queue<Node> GObjPool = [];

    [Child("Icon")] private readonly Node model = null!;
    [Child("Children")] private readonly Node holder = null!;

    private double closeTime;
    private double tempTime;

    public static MaxComboEffect? maxComboEffect => instance.Value.Alive();

    public Sprite[] Sprites { get; set; } = [];

    /// <summary>Half the width of a row.</summary>
    public float Range { get; set; }

    /// <summary>The least margin around an icon.</summary>
    public float Interval { get; set; } = 1;

    /// <summary>The fewest icons in a row.</summary>
    public int MinCount { get; set; }

    public bool IsRuning { get; private set; }

    public void Open(float duration)
    {
        IsRuning = true;
        Node.Active = true;
        closeTime = duration == UntilClosed ? double.MaxValue : Time.Now + duration;
    }

    public void Close()
    {
        flying.ForEach(PutAway);
        flying.Clear();
        IsRuning = false;
        Node.Active = false;
    }

    protected override void Created() => instance.Value = this;

    protected override void Update(float seconds)
    {
        if (!IsRuning)
            return;
        for (int i = flying.Count - 1; i >= 0; i--)
        {
            flying[i].LocalPosition += velocity * seconds;
            if (flying[i].LocalPosition.Y <= Top)
                continue;
            PutAway(flying[i]);
            flying.RemoveAt(i);
        }
        if (Time.Now - tempTime > RowSeconds)
            AddRow();
        if (Time.Now > closeTime)
            Close();
    }

    private void AddRow()
    {
        tempTime = Time.Now;
        int count = Rng.Cosmetic.Next(MinCount, Math.Max(MinCount, (int)(Range / Interval)));
        for (int i = 0; i < count; i++)
        {
            float cell = 2 * Range / count;
            Node icon = GObjPool.TryDequeue(out Node? waiting) ? waiting : model.Copy(holder);
            icon.LocalPosition = new Vector2(cell * i - Range + Rng.Cosmetic.Between(0, cell - 2 * Interval), 0);
            icon.Require<Image>().Sprite = Sprites[Rng.Cosmetic.Next(Sprites.Length)];
            icon.Active = true;
            flying.Add(icon);
        }
    }

    private void PutAway(Node icon)
    {
        icon.Active = false;
        GObjPool.Enqueue(icon);
        if (GObjPool.Count > PoolMaxCount)
            GObjPool.Dequeue().Destroy();
    }
}
