using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;

namespace Harborbite.World;

/// <summary>The globe at the end of a city's path, which leads to the world map.</summary>
public sealed class TellurionCtrl : Component
{
    protected override void Created()
    {
        Node.Require<Button>().Clicked.Add(() => Global.JumpSceneAsync(Common.GameWorldMapName));
        Node.Active = Scenes.Exists(Common.GameWorldMapName);
    }

    public void PlayTellurionAnimCtrl() => Node.Require<ClipPlayer>().Play();
}
