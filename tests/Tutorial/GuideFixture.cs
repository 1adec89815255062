/*
 * Gives tutorial tests a running game with the tutorial switched on, and the means to swap in
 * their own steps and scenes. xUnit creates the class anew for each case, so each has its own
 * driver, which Dispose ends.
 */
using Harborbite.ConfigureTable;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;
using Harborbite.Playtest.Driving;
using Harborbite.Tutorial;

namespace Harborbite.Tests.Tutorial;

/// <summary>A bare scene and a tutorial table of the test's own, for what no step of the game uses yet.</summary>
public abstract class GuideFixture : IDisposable
{
    protected GameDriver Game { get; } = GameDriver.InLevel(new LevelStart(3), new DriverOptions { Tutorial = true });

    public void Dispose()
    {
        Game.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>A step that says something and ends on any click.</summary>
    protected static TutorialInfo Step(
        int id, TriggerType trigger, int parameter = 0, int next = 0, int group = 0, RollBack rollback = RollBack.Save) => new()
        {
            id = id,
            nextId = next,
            groupId = group,
            trigger = (int)trigger,
            triggerParameter = parameter,
            rollback = (int)rollback,
            finishCondition = (int)FinishCondition.ClickWin,
            action = new() { type = (int)TriggerAction.Dialog, textId = 540002, dialogue = new() },
        };

    protected static void UseTable(params TutorialInfo[] steps)
    {
        // The table has to be in place before Init, which makes the manager start again from the
        // new rows.
        CDManager.Put(new TutorialInfoTable { Rows = [.. steps] });
        BeginnerGuideManager.Init(forceInit: true);
    }

    protected void EnterScene(string name, string inInterface = "", string inWorld = "")
    {
        // The asset must be stored under the scene's path before Load asks for it. World nodes
        // land beside the camera, interface nodes inside the canvas.
        Assets.Put(Scenes.AssetPath(name), Template.Parse($"""
            <Scene><Camera name="Main Camera"/>{inWorld}<Node name="UICanvas" like="Parts/UICanvas">{inInterface}</Node></Scene>
            """));
        Scenes.Load(name);
        Game.WaitForScene(name);
        Game.Frames();
    }
}
