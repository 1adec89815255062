using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Runtime.CompilerServices;

namespace Harborbite.Engine.Loading;

/// <summary>Compiles on another thread what the build cannot compile ahead: the framework's generic code for our own types.</summary>
/// <remarks>Left until it is called, a panel that opens for the first time would compile fifty such methods within one frame.</remarks>
public static class ColdCode
{
    private const BindingFlags OwnMethods =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    public static Task Compile(params IReadOnlyList<Assembly> assemblies) => Task.Run(() =>
    {
        foreach (Assembly assembly in assemblies)
            Compile(assembly);
    });

    /// <summary>The assembly's own tables list every generic method that its code calls.</summary>
    private static unsafe void Compile(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out byte* tables, out int length))
            return;
        var reader = new MetadataReader(tables, length);
        foreach (MemberReferenceHandle handle in reader.MemberReferences)
        {
            MemberReference member = reader.GetMemberReference(handle);
            if (member.Parent.Kind == HandleKind.TypeSpecification && member.GetKind() == MemberReferenceKind.Method)
                Prepare(assembly.ManifestModule, MetadataTokens.GetToken(handle));
        }
        for (int row = 1; row <= reader.GetTableRowCount(TableIndex.MethodSpec); row++)
            Prepare(assembly.ManifestModule, MetadataTokens.GetToken(MetadataTokens.MethodSpecificationHandle(row)));
        for (int row = 1; row <= reader.GetTableRowCount(TableIndex.TypeSpec); row++)
            PrepareCollection(assembly.ManifestModule, MetadataTokens.GetToken(MetadataTokens.TypeSpecificationHandle(row)));
    }

    private static void Prepare(Module module, int token)
    {
        try
        {
            if (module.ResolveMethod(token) is { } method)
                Prepare(method);
        }
        catch (Exception exception) when (IsOfOpenCode(exception))
        {
        }
    }

    /// <summary>A list or dictionary of our own values: what its operations call in turn stands in no table.</summary>
    private static void PrepareCollection(Module module, int token)
    {
        try
        {
            Type type = module.ResolveType(token);
            if (type is { IsInterface: false, ContainsGenericParameters: false, Namespace: "System.Collections.Generic" }
                && Array.Exists(type.GetGenericArguments(), argument => argument is { IsValueType: true, IsPrimitive: false }))
                Array.ForEach(type.GetMethods(OwnMethods), Prepare);
        }
        catch (Exception exception) when (IsOfOpenCode(exception))
        {
        }
    }

    private static void Prepare(MethodBase method)
    {
        if (method is not { IsAbstract: false, ContainsGenericParameters: false })
            return;
        Type[] own = method.IsGenericMethod ? method.GetGenericArguments() : [];
        Type[] all = [.. method.DeclaringType?.GetGenericArguments() ?? [], .. own];
        RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. all.Select(type => type.TypeHandle)]);
    }

    /// <summary>Called from generic code of our own: its types are only known there.</summary>
    private static bool IsOfOpenCode(Exception exception) =>
        exception is ArgumentException or BadImageFormatException or TypeLoadException or NotSupportedException;
}
