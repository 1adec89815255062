/*
 * Walks the tree of one template or scene from its root and reports what its components need but
 * cannot reach. Check visits a node, then its children, and carries the branch: a stack with the
 * current node on top and the root at the bottom. Children are sought from that node by path,
 * operations from it upwards. Names of assets and texts are not resolved here but passed to
 * build.Refer. For a part, missing children and operations are not reported.
 */
using System.Collections.Immutable;
using System.Reflection;
using Harborbite.Content.Animation;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Loading;
using Harborbite.Engine.Templates;

namespace Harborbite.Content.Templates;

/// <summary>Checks that all which a template points at is there: assets, texts, layers, children and operations.</summary>
/// <param name="isPart">A part is only ever included in others, which may be the ones to give it its children and operations.</param>
internal sealed class BlueprintCheck(ContentBuild build, Blueprint root, bool isPart)
{
    public void Run() => Check([root]);

    /// <summary>Follows a path from the last object of a branch that begins at the root.</summary>
    private static Blueprint? Find(ImmutableStack<Blueprint> branch, string path)
    {
        // The stack is immutable, so moving along the path leaves the caller's branch as it was.
        // From Root/A the path "../B" pops A, then pushes Root's child B; an empty path or "."
        // gives A itself. A path that climbs above the root finds nothing.
        foreach (string step in path.Split('/').Where(step => step is not ("." or "")))
        {
            if (step == "..")
                branch = branch.Pop();
            else if (branch.Peek().Children.Find(child => child.Name == step) is { } found)
                branch = branch.Push(found);
            else
                return null;
            if (branch.IsEmpty)
                return null;
        }
        return branch.Peek();
    }

    private void Check(ImmutableStack<Blueprint> branch)
    {
        Blueprint node = branch.Peek();
        if (node.Settings.Layer is { } layer && !HarborbiteGame.SortingLayers.Contains(layer))
            build.Fault(node.Place, $"there is no layer \"{layer}\"; expected one of {string.Join(", ", HarborbiteGame.SortingLayers)}");

        foreach (ComponentBlueprint component in node.Components)
        {
            // Optional children are left out, so a missing one is no fault.
            foreach (ChildMember member in ChildAttribute.MembersOf(component.Type).Where(member => !member.Child.Optional))
                CheckChild(branch, member.Child.Path, member.Type, component.Place, component.Type.Name);
            foreach (Setting setting in component.Settings)
                CheckSetting(branch, setting);
        }
        foreach (Blueprint child in node.Children)
            Check(branch.Push(child));
    }

    private void CheckSetting(ImmutableStack<Blueprint> branch, Setting setting)
    {
        // The type of the entries decides first, the attribute on the property second. With a
        // kind, the entry is the name of something outside the tree; without one, it may be a path
        // or a call within it.
        string? kind = Assets.KindOf(setting.EntryType) ?? setting.Property.GetCustomAttribute<RefersToAttribute>()?.Kind;
        foreach (string entry in setting.Entries)
        {
            if (kind is not null)
                build.Refer(kind, entry, setting.Place);
            else if (setting.Kind == SettingKind.Reference)
                CheckChild(branch, entry, setting.EntryType, setting.Place, setting.Property.Name);
            else if (setting.Kind == SettingKind.Signal)
                CheckOperation(branch, setting);
        }
        if (ClipNeeds.Of(build, setting) is { } needs)
            CheckClips(branch, needs, setting);
    }

    private void CheckClips(ImmutableStack<Blueprint> branch, ClipNeeds needs, Setting setting)
    {
        foreach (string path in needs.Paths)
            CheckChild(branch, path, typeof(Node), setting.Place, $"\"{setting.Text}\"");
        // Unlike missing children and operations, missing clips are reported for parts as well.
        foreach (ContentFault fault in needs.MissingClips(branch.Peek()))
            build.Fault(fault.Place, fault.Message);
        foreach (ClipEvent call in needs.Calls)
            CheckOperation(branch, call.Name, call.Argument, call.Argument is not null, setting.Place);
    }

    private void CheckChild(ImmutableStack<Blueprint> branch, string path, Type expected, SourcePlace place, string owner)
    {
        // For Node it is enough that the object exists. Any other type must be met by a component
        // on that object, of the type itself or one derived from it or implementing it.
        bool exists = Find(branch, path) is { } child
            && (expected == typeof(Node) || child.Components.Exists(component => component.Type.IsAssignableTo(expected)));
        if (!exists && !isPart)
            build.Fault(place, $"{owner} expects a {expected.Name} at \"{path}\" from \"{branch.Peek().Name}\" in {root.Name}");
    }

    private void CheckOperation(ImmutableStack<Blueprint> branch, Setting setting)
    {
        (string operation, string? argument) = SignalBase.ParseCall(setting.Text);
        // A generic signal counts as bringing an argument even if the text writes none. The
        // operation is then sought as one with an argument, but there is no written value to
        // check.
        CheckOperation(branch, operation, argument, hasArgument: argument is not null || setting.EntryType.IsGenericType, setting.Place);
    }

    private void CheckOperation(ImmutableStack<Blueprint> branch, string operation, string? argument, bool hasArgument, SourcePlace place)
    {
        // A stack is enumerated from its top, so the nearest node is asked first and the root
        // last. The first match wins, and its parameter is the one that the argument is checked
        // against.
        MethodInfo? method = branch.SelectMany(node => node.Components)
            .Select(component => Calls.Find(component.Type, operation, hasArgument))
            .FirstOrDefault(found => found is not null);
        if (method is null && !isPart)
            build.Fault(place, $"no component from \"{branch.Peek().Name}\" upwards in {root.Name} has an operation \"{operation}\"");
        else if (method?.GetParameters() is [var parameter] && argument is not null)
            CheckArgument(parameter, argument, place);
    }

    private void CheckArgument(ParameterInfo parameter, string argument, SourcePlace place)
    {
        try
        {
            string value = RefersToAttribute.WithNumbers(parameter, argument);
            // The parsed value is thrown away; the call is made for the FormatException that a bad
            // argument raises. Parameters of reference types, such as strings, are not parsed.
            if (parameter.ParameterType.IsValueType)
                Values.Parse(parameter.ParameterType, value);
            if (parameter.GetCustomAttribute<RefersToAttribute>()?.Kind is { } kind)
                build.Refer(kind, value, place);
        }
        catch (FormatException mistake)
        {
            build.Fault(place, $"{parameter.Member.Name}({argument}): {mistake.Message}");
        }
    }
}
