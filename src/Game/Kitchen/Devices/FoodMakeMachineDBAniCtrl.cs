using Harborbite.Engine.Animation;
using Harborbite.Items;

namespace Harborbite.Kitchen.Devices;

/// <summary>A machine whose still parts give way to a puppet while that plays. The instant-cook booster stops it.</summary>
public sealed class FoodMakeMachineDBAniCtrl : DeviceHandle
{
    public TmProductDBAnimHandle DbGo { get; set; } = null!;

    /// <summary>The still parts.</summary>
    public Node? NeedHideGO { get; set; }

    /// <summary>When it stops, the puppet stays and plays its idle clip.</summary>
    public bool UseIdleInsteadHide { get; set; }

    public string WorkAniName { get; set; } = "work";
    public string IdleAniName { get; set; } = "idle";

    private int? playedLevel;

    protected override void Created()
    {
        base.Created();
        PropManager.IsUsingProp_CookTime.Add(StopDbAni);
    }

    protected override void Destroyed() => PropManager.IsUsingProp_CookTime.Remove(StopDbAni);

    public void PlayDbWorkAni(int level, int playtimes) => PlayInPlaceOfParts(WorkAniName, level, playtimes);

    public void PlayDbIdleAni(int level, int playtimes) => PlayInPlaceOfParts(IdleAniName, level, playtimes);

    /// <summary>Plays any clip, and leaves the still parts as they are.</summary>
    public void PlayDbAni(string dbName, int playtimes) => DbGo.ShowAndPlay(dbName, playtimes);

    public void StopDbAni()
    {
        if (UseIdleInsteadHide)
            PlayDbIdleAni(playedLevel ?? itemLevel, 1);
        else
            DbGo.StopAnim();
    }

    /// <summary>Puts the still parts back in place of the puppet.</summary>
    public void ForceStopDbAni()
    {
        SetHideObjState(true);
        DbGo.Node.Active = false;
    }

    public void SetHideObjState(bool isshow) => NeedHideGO?.Active = isshow;

    protected internal override void ShowWork(float seconds)
    {
        PlayDbWorkAni(itemLevel, Puppet.Endless);
        Timer.Start(seconds);
    }

    protected override void ShowRest()
    {
        if (UseIdleInsteadHide)
            StopDbAni();
        else
            ForceStopDbAni();
    }

    private void PlayInPlaceOfParts(string stem, int level, int playtimes)
    {
        playedLevel = level;
        SetHideObjState(false);
        PlayDbAni(stem + level, playtimes);
    }
}
