using Harborbite.City;
using Harborbite.City.Buildings;
using Harborbite.Engine.Drawing;
using Harborbite.Events.Festival;
using Harborbite.Playtest.Driving;

namespace Harborbite.Playtest.Seeing;

/// <summary>Looks at the things on a map one by one, each in the middle of the view, or as near to it as the map's edges allow.</summary>
public static class MapLook
{
    /// <param name="manner">Joins each subject's name.</param>
    public static void LookAtEach(this Lookout lookout, GameDriver game, IEnumerable<Subject> subjects, string manner, string moment)
    {
        foreach (Subject subject in subjects)
        {
            Center(subject);
            game.Frames();
            lookout.Look([subject with { Name = $"{subject.Name} {manner}" }], moment);
        }
    }

    /// <summary>Whether the map's edge keeps the camera from it, so that it can lie behind what stands at the screen's sides.</summary>
    public static bool IsAtEdge(Subject subject)
    {
        Center(subject);
        return Vector2.Distance(View.World.Center, MiddleOf(subject)) > 1;
    }

    private static void Center(Subject subject) => CameraHandle.Instance!.MoveToPos(MiddleOf(subject), 0);

    private static Vector2 MiddleOf(Subject subject)
    {
        Node node = subject.Nodes[0];
        Rect? outline = node.Get<CityBuilding>()?.Outline ?? node.Get<ActivityMapBuildingCtrl>()?.Outline;
        return outline?.Center ?? node.Position;
    }
}
