/*
 * Finds the types that a type depends on, from its metadata and from the IL of its methods. Of
 * collects raw types through the two Named overloads, one for a type and one for a method, which
 * in turn asks MembersInBody for the members its instructions mention. Ingredients then splits
 * arrays and generics into their parts, and Outermost replaces nested types by the type that
 * encloses them, before duplicates are dropped.
 */
using System.Collections.Frozen;
using System.Reflection;
using System.Reflection.Emit;

namespace Harborbite.Tests.Architecture;

/// <summary>Reads from compiled code which types a type uses. Constants are copied by the compiler, and so are no use.</summary>
internal static class TypeUses
{
    /// <summary>
    /// DeclaredOnly keeps inherited members out, so that their types count as uses of the base type
    /// alone.
    /// </summary>
    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private const byte TwoByteOpCode = 0xFE;

    /// <summary>
    /// Keys are signed: the two-byte code 0xFE01 is stored as -511, which is why the lookup in
    /// MembersInBody casts to short first.
    /// </summary>
    private static readonly FrozenDictionary<short, OperandType> operands = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToFrozenDictionary(code => code.Value, code => code.OperandType);

    /// <summary>The outermost types that the type, with all that is nested in it, derives from, holds, takes or calls.</summary>
    public static IEnumerable<Type> Of(Type type) => Named(type).SelectMany(Ingredients).Select(Outermost).Distinct();

    /// <summary>
    /// Interfaces and object itself have no base type, hence the fallbacks. Interfaces that the
    /// base type already implements are subtracted, and nested types are walked recursively, so
    /// their uses count for the outer type.
    /// </summary>
    private static IEnumerable<Type> Named(Type type) =>
    [
        type.BaseType ?? typeof(object),
        .. type.GetInterfaces().Except(type.BaseType?.GetInterfaces() ?? []),
        .. type.GetFields(Declared).Select(field => field.FieldType),
        .. type.GetMethods(Declared).Select(method => method.ReturnType),
        .. type.GetMembers(Declared).OfType<MethodBase>().SelectMany(Named),
        .. type.GetNestedTypes(Declared).SelectMany(Named),
    ];

    /// <summary>
    /// GetMembers passes constructors here as well as methods. A called method yields its generic
    /// arguments besides its declaring type; a field or constructor yields the declaring type.
    /// </summary>
    private static IEnumerable<Type> Named(MethodBase method) =>
    [
        .. method.GetParameters().Select(parameter => parameter.ParameterType),
        .. MembersInBody(method).SelectMany(member => member switch
        {
            Type type => [type],
            MethodInfo generic => generic.GetGenericArguments().Append(generic.DeclaringType!),
            _ => [member.DeclaringType!],
        }),
    ];

    /// <summary>
    /// Walks the IL one instruction at a time. The operand size must be right for each opcode, or
    /// the following bytes would be read as instructions. Abstract methods have no body and yield
    /// nothing.
    /// </summary>
    private static IEnumerable<MemberInfo> MembersInBody(MethodBase method)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        int at = 0;
        while (at < code.Length)
        {
            int opCode = code[at++];
            // The shift binds before the or: 0xFE followed by 0x01 becomes 0xFE01.
            if (opCode == TwoByteOpCode)
                opCode = TwoByteOpCode << 8 | code[at++];
            OperandType operand = operands[(short)opCode];
            if (operand is OperandType.InlineField or OperandType.InlineMethod or OperandType.InlineTok or OperandType.InlineType)
            {
                // A token may mention type parameters, so it is resolved with the generic
                // arguments of the type and the method. Constructors throw when asked for generic
                // arguments, hence the check before asking.
                yield return method.Module.ResolveMember(
                    BitConverter.ToInt32(code, at),
                    method.DeclaringType!.GetGenericArguments(),
                    method.IsGenericMethod ? method.GetGenericArguments() : null)!;
            }
            // The position still points at the operand here, also after a member was yielded. A
            // switch holds a count and then that many four-byte targets: three targets take 4 + 4
            // * 3 = 16 bytes.
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }

    /// <summary>A list of arrays of dishes is made of the list and the dish.</summary>
    private static IEnumerable<Type> Ingredients(Type type) => type switch
    {
        { IsGenericParameter: true } => [],
        { HasElementType: true } => Ingredients(type.GetElementType()!),
        { IsConstructedGenericType: true } => type.GenericTypeArguments.SelectMany(Ingredients).Append(type.GetGenericTypeDefinition()),
        _ => [type],
    };

    private static Type Outermost(Type type) => type.DeclaringType is { } outer ? Outermost(outer) : type;
}
