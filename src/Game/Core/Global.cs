using Harborbite.Save.TolmiraFile;

namespace Harborbite.Core;

/// <summary>
/// The manager that outlives every scene: scene changes, and what subsystems leave for each other. Folders further up add operations to
/// it as extension members, and the <see cref="IShell"/> does for it what takes all of them.
/// </summary>
public sealed partial class Global : Component
{
    private static readonly PerStart<Global?> instance = new();

    /// <summary>The start scene's manager. A scene that is played without the start scene gets one on first use.</summary>
    public static Global Instance => instance.Value ?? new Node(nameof(Global)).Add<Global>();

    public static bool IsOnTitle => Scenes.Kind == SceneKind.Title;

    private static IShell Shell => Session.Find<IShell>() ?? throw new InvalidOperationException("The game was created without its shell.");

    /// <inheritdoc cref="IShell.GameInitSuccessHandle"/>
    public static void GameInitSuccessHandle() => Shell.GameInitSuccessHandle();

    /// <inheritdoc cref="IShell.JumpGameMainScene"/>
    public static bool JumpGameMainScene() => Shell.JumpGameMainScene();

    /// <summary>The version of the tables, which analytics events carry; empty while the version list does not name them.</summary>
    public static string GetGameConfigVersion() =>
        (TmFileManager.Instance.GetReadResultFromName(Common.VersionFileName) as TmVersion)?.GetConfigVersion() ?? "";

    protected override void Created()
    {
        LoginAnimLoaded = false;
        if (instance.Value is { } live)
        {
            Node.Root.Destroy();
            IsBackToStart = true;
            Shell.BackAtTitle(live);
            return;
        }

        instance.Value = this;
        Node.MakePersistent();
        Shell.Attach(this);
    }
}
