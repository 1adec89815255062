using Harborbite.Content.Tables.Checks;

namespace Harborbite.Content.Tables;

/// <summary>Runs every <see cref="TableCheck"/>; adding a rule means adding a file.</summary>
public sealed class TableCheckStep : ContentStep
{
    public override Stage Stage => Stage.Checks;

    public override void Run(ContentBuild build)
    {
        Type[] types = typeof(TableCheck).Assembly.GetTypes();
        foreach (Type type in types.Where(type => type.IsSubclassOf(typeof(TableCheck)) && !type.IsAbstract))
            ((TableCheck)Activator.CreateInstance(type)!).Run(build);
    }
}
