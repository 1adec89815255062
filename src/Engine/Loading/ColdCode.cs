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
        Module code = assembly.ManifestModule;
        foreach (MemberReferenceHandle handle in reader.MemberReferences)
        {
            MemberReference member = reader.GetMemberReference(handle);
            if (member.Parent.Kind == HandleKind.TypeSpecification && member.GetKind() == MemberReferenceKind.Method)
                Attempt(() => Prepare(code.ResolveMethod(MetadataTokens.GetToken(handle))));
        }
        foreach (int token in Tokens(TableIndex.MethodSpec))
            Attempt(() => Prepare(code.ResolveMethod(token)));
        foreach (int token in Tokens(TableIndex.TypeSpec))
            Attempt(() => PrepareCollection(code.ResolveType(token)));

        IEnumerable<int> Tokens(TableIndex table) => Enumerable.Range(1, reader.GetTableRowCount(table))
            .Select(row => MetadataTokens.GetToken(MetadataTokens.EntityHandle(table, row)));
    }

    private static void Attempt(Action preparation)
    {
        try
        {
            preparation();
        }
        catch (Exception open) when (open is ArgumentException or BadImageFormatException or TypeLoadException or NotSupportedException)
        {
            // Called from generic code of our own: its types are only known there.
        }
    }

    /// <summary>A list or dictionary of our own values: what its operations call in turn stands in no table.</summary>
    private static void PrepareCollection(Type type)
    {
        if (type is { IsInterface: false, ContainsGenericParameters: false, Namespace: "System.Collections.Generic" }
            && Array.Exists(type.GetGenericArguments(), argument => argument is { IsValueType: true, IsPrimitive: false }))
            Array.ForEach(type.GetMethods(OwnMethods), Prepare);
    }

    private static void Prepare(MethodBase? method)
    {
        if (method is not { IsAbstract: false, ContainsGenericParameters: false })
            return;
        Type[] methodArguments = method.IsGenericMethod ? method.GetGenericArguments() : [];
        Type[] typeArguments = [.. method.DeclaringType?.GetGenericArguments() ?? [], .. methodArguments];
        RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. typeArguments.Select(type => type.TypeHandle)]);
    }
}
