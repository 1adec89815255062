using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Playtest.Driving;
using Harborbite.Title;

namespace Harborbite.Playtest.Gallery.Stops;

/// <summary>The splash and the title as a new player first sees them, and the loading scene.</summary>
public sealed class TitleStop : IGalleryStop
{
    public string Name => "title";

    public void Visit(GameDriver game, Album album)
    {
        game.WaitForScene(SplashScene.SceneName);
        album.Take("splash");
        Node screen = Scenes.Find<SplashScene>()!.Node.Parent!;
        TakeRefusal("file-refused", TextIds.FileRefused);
        TakeRefusal("file-still-refused", TextIds.FileStillRefused);
        TakeRefusal("file-without-backup", TextIds.FileWithoutBackup);
        TakeRefusal("file-left-out", TextIds.FileLeftOut);
        game.WaitForTitle();
        album.TakeAfter(1, "first-start");

        Global.RefreshScene();
        album.TakeLoading();

        void TakeRefusal(string picture, int message)
        {
            FilesRefused notice = FilesRefused.Show(screen, message, Common.PlayerSaveFileName);
            game.Frames(2);
            album.Take(picture);
            notice.Node.Destroy();
        }
    }
}
