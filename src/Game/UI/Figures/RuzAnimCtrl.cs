using Harborbite.Engine.Animation;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Items;

namespace Harborbite.UI.Figures;

/// <summary>Shows Ruz, the heroine: her everyday armature, or a skeleton in another outfit while the player owns her skin.</summary>
public class RuzAnimCtrl : Component
{
    private const int SkinItem = 102001;
    private const string Figures = "Assets/Animations/Spine/NPC/";

    private SpineAnimCtrlBase? spineAnimCtrlBase;
    private DBAnimLoadHandle? dbAnimCtrl;

    /// <summary>Where the skeleton figure stands: in the world or in the interface.</summary>
    public enum RuzAnimType
    {
        Nomal,
        Graphic,
    }

    /// <summary>Builds the figure with the creation.</summary>
    public bool IsAotuInit { get; set; } = true;

    public RuzAnimType Type { get; set; }

    /// <summary>The clip to play as soon as the figure is built.</summary>
    public string AutoPlayAnimName { get; set; } = "";

    public bool IsLoop { get; set; }

    public string SortingLayerName { get; set; } = "Default";

    public int SortingOrder { get; set; }

    /// <summary>The figure, a child of this object.</summary>
    public Node? AnimGo { get; private set; }

    /// <summary>Whether the figure is a skeleton, or will be one when it is next built.</summary>
    public virtual bool isSpine => PropManager.HaveProp(SkinItem);

    private string SkeletonTemplate => Type == RuzAnimType.Graphic ? "Ruz_Graphic" : "Ruz_Normal";

    protected override void Created()
    {
        if (IsAotuInit)
            Init();
    }

    protected override void Destroyed() => PropManager.IsUsingProp_RuzSkin.Remove(RereshRuzSkin);

    /// <summary>Builds the figure, in place of any earlier one.</summary>
    public void Init()
    {
        AnimGo?.Destroy();
        spineAnimCtrlBase = null;
        dbAnimCtrl = null;
        string template = isSpine ? SkeletonTemplate : "Ruz_DB";
        AnimGo = Assets.Load<Template>($"{Figures}{template}.prefab")?.Instantiate(Node);
        if (AnimGo is null)
            return;
        if (isSpine)
            PrepareSkeleton(AnimGo);
        else
            PrepareArmature(AnimGo);
        AnimGo.LocalPosition = Vector2.Zero;
        PlayRuzAnim(AutoPlayAnimName, IsLoop);

        PropManager.IsUsingProp_RuzSkin.Remove(RereshRuzSkin);
        PropManager.IsUsingProp_RuzSkin.Add(RereshRuzSkin);
    }

    public void PlayRuzAnim(string animName, bool loop)
    {
        spineAnimCtrlBase?.PlaySpineAnim(animName, loop);
        dbAnimCtrl?.SetDBAnimation(ArmatureClip(animName), loop);
    }

    /// <summary>Mirrors any figure but the skeleton in the world.</summary>
    public void SetFlipX(bool isFlip)
    {
        dbAnimCtrl?.SetInitalFlipX(isFlip);
        (spineAnimCtrlBase as UISpineAnimCtrl)?.SetInitalFlipX(isFlip);
    }

    public void RereshRuzSkin()
    {
        // An object that was never shown is not told of its destruction, and so still listens.
        if (!IsDestroyed)
            Init();
    }

    public void InitialRuzSkin() => spineAnimCtrlBase?.InitialSkin(FiexdSkinName());

    public string FiexdSkinName() => Puppet.DefaultSkin;

    private static string ArmatureClip(string name) => name switch
    {
        "kuanglirenwu" => "kuanglirenwu1",
        "daiji_3" => "daiji_2",
        _ => name,
    };

    private void PrepareSkeleton(Node figure)
    {
        spineAnimCtrlBase = figure.Require<SpineAnimCtrlBase>();
        spineAnimCtrlBase.Init();
        spineAnimCtrlBase.SetSortingOrder(SortingLayerName, SortingOrder);
    }

    private void PrepareArmature(Node figure)
    {
        bool needsSecondArmature = AutoPlayAnimName is "xiedongxi" or "daiji_2" or "daiji_3";
        Node armature = figure.Children[needsSecondArmature ? 1 : 0];
        armature.Active = true;
        dbAnimCtrl = armature.Require<DBAnimLoadHandle>();
        dbAnimCtrl.InitAnim();
        dbAnimCtrl.SetSortingLayer(SortingLayerName, SortingOrder);
    }
}
