using Harborbite.Playtest.Driving;
using Harborbite.Playtest.Seeing;
namespace Harborbite.Playtest.Commands;
public sealed class TmpVerb : IVerb
{
    public string Name => "tmp";
    public string Usage => "";
    public string Summary => "";
    public Verdict Run(Arguments arguments, TextWriter output)
    {
        if (arguments.Word(0, "") == "map") { foreach (var f in SideBySide.Run([1,2], MapWatch.FlawsIn).SelectMany(x => x)) output.WriteLine(f); return new(true, ""); }
        LevelStart[] l = [new(10,3), new(40,3), new(70,3), new(90,3), new(30,3,2), new(60,3,2), new(90,3,2)];
        foreach (var f in SideBySide.Run(l.Concat(l.Select(x => x with { Upgrades = Upgrades.Full })), x => { try { return KitchenWatch.FlawsIn(x); } catch (PlayFailure e) { return [x + e.Reason]; } }).SelectMany(x => x)) output.WriteLine(f);
        return new(true, "");
    }
}
