using System.Collections.Concurrent;
using System.Reflection;

namespace Harborbite.Engine.Objects;

/// <summary>The recurring steps of a component, each named after its method.</summary>
[Flags]
internal enum Steps
{
    None = 0,
    Update = 1,
    AfterUpdate = 2,
    FixedStep = 4,
}

/// <summary>Steps the running components in their order. A component costs nothing in a step that it does not override.</summary>
internal sealed class Lifecycle
{
    [ProcessWide("Facts about types.")]
    private static readonly ConcurrentDictionary<Type, Steps> stepsOfType = new();

    private readonly StepList updates = new(Steps.Update, static component => component.RunUpdate());
    private readonly StepList afterUpdates = new(Steps.AfterUpdate, static component => component.RunAfterUpdate());
    private readonly StepList fixedSteps = new(Steps.FixedStep, static component => component.RunFixedStep());
    private readonly List<Component> newcomers = [];

    /// <summary>The components by their order number, and as they were given where that is equal.</summary>
    public static List<Component> InOrder(List<Component> components) =>
        components.Exists(static component => component.StepOrder != 0)
            ? [.. components.OrderBy(component => component.StepOrder)]
            : components;

    public static void NotifyAll(Action<Component> notice)
    {
        foreach (Component component in InOrder(Scenes.FindAll<Component>(includeHidden: true)))
        {
            if (component.IsCreated && !component.IsDestroyed)
                notice(component);
        }
    }

    public void Enlist(Component component)
    {
        if (!component.IsStarted)
            newcomers.Add(component);
        Steps steps = stepsOfType.GetOrAdd(component.GetType(), OverriddenSteps) & ~component.Enlisted;
        updates.AddIfStepped(component, steps);
        afterUpdates.AddIfStepped(component, steps);
        fixedSteps.AddIfStepped(component, steps);
    }

    public void StartNewcomers()
    {
        while (newcomers.Count > 0)
        {
            List<Component> batch = InOrder([.. newcomers]);
            newcomers.Clear();
            foreach (Component component in batch)
            {
                if (component is { IsRunning: true, IsStarted: false })
                    component.RunStart();
            }
        }
    }

    public void Update() => Run(updates);

    public void AfterUpdate() => Run(afterUpdates);

    public void FixedStep() => Run(fixedSteps);

    private static Steps OverriddenSteps(Type type) =>
        Overrides(type, Steps.Update, typeof(float)) | Overrides(type, Steps.AfterUpdate) | Overrides(type, Steps.FixedStep);

    private static Steps Overrides(Type type, Steps step, params Type[] parameters) =>
        type.GetMethod(step.ToString(), BindingFlags.Instance | BindingFlags.NonPublic, parameters)?.DeclaringType == typeof(Component)
            ? Steps.None
            : step;

    private void Run(StepList list)
    {
        StartNewcomers();
        list.Run();
    }

    private sealed class StepList(Steps step, Action<Component> run)
    {
        private readonly List<Component> members = [];
        private readonly List<Component> joining = [];

        public void AddIfStepped(Component component, Steps steps)
        {
            if ((steps & step) == 0)
                return;
            component.Enlisted |= step;
            joining.Add(component);
        }

        public void Run()
        {
            InsertJoining();
            int keptCount = 0;
            for (int i = 0; i < members.Count; i++)
            {
                Component component = members[i];
                if (!component.IsRunning)
                {
                    component.Enlisted &= ~step;
                    continue;
                }
                if (keptCount < i)
                    members[keptCount] = component;
                keptCount++;
                if (component.IsStarted)
                    run(component);
            }
            members.RemoveRange(keptCount, members.Count - keptCount);
        }

        private void InsertJoining()
        {
            foreach (Component component in joining)
            {
                int index = members.Count;
                while (index > 0 && members[index - 1].StepOrder > component.StepOrder)
                    index--;
                members.Insert(index, component);
            }
            joining.Clear();
        }
    }
}
