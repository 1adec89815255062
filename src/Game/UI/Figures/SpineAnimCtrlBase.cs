using Harborbite.Engine.Animation;
using Harborbite.Engine.Tweens;

namespace Harborbite.UI.Figures;

/// <summary>The skeleton player: plays the clips of its object's puppet. Without a puppet it does nothing and answers -1.</summary>
public class SpineAnimCtrlBase : Component
{
    private const float Unknown = -1;

    private bool inited;
    private Tween? completeTween;

    /// <summary>The names of the clips, in the order of <see cref="Items"/>.</summary>
    public IReadOnlyList<string> AnimNames { get; private set; } = [];

    public IReadOnlyList<Clip> Items { get; private set; } = [];

    protected Puppet? Skeleton { get; private set; }

    protected override void Created()
    {
        if (!inited)
            Init();
    }

    /// <summary>Takes the puppet and lists its clips; needed again after the puppet was given another rig.</summary>
    public virtual void Init()
    {
        Skeleton = Node.Get<Puppet>();
        Items = Skeleton?.Rig?.Clips ?? [];
        AnimNames = [.. Items.Select(clip => clip.Name)];
        inited = true;
    }

    /// <summary>Names the skin for a puppet that has not begun to move; a running one keeps its own.</summary>
    public void InitialSkin(string skinName)
    {
        if (Skeleton?.Current is null)
            ResetSkin(skinName);
    }

    public void ResetSkin(string skinName) => Skeleton?.Skin = skinName;

    public void SetSortingOrder(string orderName, int sortingOrder)
    {
        Node.Layer = orderName;
        Node.Order = sortingOrder;
    }

    /// <summary>Replaces the clip, and with it the pending completion call. An unknown name changes nothing.</summary>
    /// <param name="complete">Comes once after the clip's length, also for a loop and whatever the time scale.</param>
    public void PlaySpineAnim(string? animClipName, bool isLoop, bool updateAnim = false, Action? complete = null)
    {
        if (Skeleton?.Rig?.Find(animClipName) is not { } clip)
            return;
        completeTween?.Stop();
        completeTween = complete is null ? null : Tween.After(clip.Length, complete, this);
        Skeleton.Play(clip.Name, isLoop ? Puppet.Endless : 1);
        UpdateAnim(updateAnim, 0);
    }

    public void PlaySpineAnim(int animIndex, bool isLoop, bool updateAnim = false, Action? complete = null) =>
        PlaySpineAnim(AnimNames.ElementAtOrDefault(animIndex), isLoop, updateAnim, complete);

    public void UpdateAnim(bool isUpdate, float time)
    {
        if (isUpdate)
            Skeleton?.Advance(time);
    }

    public float GetDuration(int index) => Items.ElementAtOrDefault(index)?.Length ?? Unknown;

    public float GetDuration(string animName) => Skeleton?.Duration(animName) ?? Unknown;

    /// <summary>Puts the running clip at this many seconds.</summary>
    public void AdvancePlay(float advanceTime) => Skeleton?.Position = advanceTime;

    /// <summary>Adds a listener for the end of every play, so for every round of a loop.</summary>
    public void SetComplete(Action complete) => Skeleton?.Completed.Add(complete);

    public void SetCompleteOnce(Action complete)
    {
        Signal? completed = Skeleton?.Completed;
        completed?.Add(Once);

        void Once()
        {
            completed!.Remove(Once);
            complete();
        }
    }

    /// <summary>Makes this the only listener for the end of a play.</summary>
    public void updateComplete(Action complete) => Skeleton?.Completed.Set(complete);

    public void SetStart(Action start) => Skeleton?.Started.Add(start);

    public void SetEnd(Action end) => Skeleton?.Ended.Add(end);

    public void SetTimeScale(float scale) => Skeleton?.TimeScale = scale;

    public float GetTimeScale() => Skeleton?.TimeScale ?? Unknown;

    /// <summary>Adds a listener for the clips' events of this name.</summary>
    public void AddEvent(string name, Action? action) => Skeleton?.EventReached.Add(reached =>
    {
        if (reached.Name == name)
            action?.Invoke();
    });
}
