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

    /// <summary>Follows a path from the last object of a line that begins at the root.</summary>
    private static Blueprint? Find(ImmutableStack<Blueprint> line, string path)
    {
        foreach (string step in path.Split('/').Where(step => step is not ("." or "")))
        {
            if (step == "..")
                line = line.Pop();
            else if (line.Peek().Children.Find(child => child.Name == step) is { } found)
                line = line.Push(found);
            else
                return null;
            if (line.IsEmpty)
                return null;
        }
        return line.Peek();
    }

    private void Check(ImmutableStack<Blueprint> line)
    {
        Blueprint node = line.Peek();
        if (node.Settings.Layer is { } layer && !HarborbiteGame.SortingLayers.Contains(layer))
            build.Fault(node.Place, $"there is no layer \"{layer}\"; expected one of {string.Join(", ", HarborbiteGame.SortingLayers)}");

        foreach (ComponentBlueprint component in node.Components)
        {
            foreach (ChildMember member in ChildAttribute.MembersOf(component.Type).Where(member => !member.Child.Optional))
                CheckChild(line, member.Child.Path, member.Type, component.Place, component.Type.Name);
            foreach (Setting setting in component.Settings)
                CheckSetting(line, setting);
        }
        foreach (Blueprint child in node.Children)
            Check(line.Push(child));
    }

    private void CheckSetting(ImmutableStack<Blueprint> line, Setting setting)
    {
        string? kind = Assets.KindOf(setting.EntryType) ?? setting.Property.GetCustomAttribute<RefersToAttribute>()?.Kind;
        foreach (string entry in setting.Entries)
        {
            if (kind is not null)
                build.Refer(kind, entry, setting.Place);
            else if (setting.Kind == SettingKind.Reference)
                CheckChild(line, entry, setting.EntryType, setting.Place, setting.Property.Name);
            else if (setting.Kind == SettingKind.Signal)
                CheckOperation(line, setting);
        }
        if (ClipNeeds.Of(build, setting) is { } needs)
            CheckClips(line, needs, setting);
    }

    private void CheckClips(ImmutableStack<Blueprint> line, ClipNeeds needs, Setting setting)
    {
        foreach (string path in needs.Paths)
            CheckChild(line, path, typeof(Node), setting.Place, $"\"{setting.Text}\"");
        foreach (ContentFault fault in needs.MissingClips(line.Peek()))
            build.Fault(fault.Place, fault.Message);
        foreach (ClipEvent call in needs.Calls)
            CheckOperation(line, call.Name, call.Argument, call.Argument is not null, setting.Place);
    }

    private void CheckChild(ImmutableStack<Blueprint> line, string path, Type wanted, SourcePlace place, string asker)
    {
        bool exists = Find(line, path) is { } child
            && (wanted == typeof(Node) || child.Components.Exists(component => component.Type.IsAssignableTo(wanted)));
        if (!exists && !isPart)
            build.Fault(place, $"{asker} expects a {wanted.Name} at \"{path}\" from \"{line.Peek().Name}\" in {root.Name}");
    }

    private void CheckOperation(ImmutableStack<Blueprint> line, Setting setting)
    {
        (string operation, string? argument) = SignalBase.ParseCall(setting.Text);
        CheckOperation(line, operation, argument, hasArgument: argument is not null || setting.EntryType.IsGenericType, setting.Place);
    }

    private void CheckOperation(ImmutableStack<Blueprint> line, string operation, string? argument, bool hasArgument, SourcePlace place)
    {
        MethodInfo? method = line.SelectMany(node => node.Components)
            .Select(component => Calls.Find(component.Type, operation, hasArgument))
            .FirstOrDefault(found => found is not null);
        if (method is null && !isPart)
            build.Fault(place, $"no component from \"{line.Peek().Name}\" upwards in {root.Name} has an operation \"{operation}\"");
        else if (method?.GetParameters() is [var parameter] && argument is not null)
            CheckArgument(parameter, argument, place);
    }

    private void CheckArgument(ParameterInfo parameter, string argument, SourcePlace place)
    {
        try
        {
            string value = RefersToAttribute.WithNumbers(parameter, argument);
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
