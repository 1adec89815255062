using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Harborbite.Tests.Architecture;

/// <summary>Rules that keep each statement easy to read. A failure lists the places, with what to write there.</summary>
public class PlainCodeTests
{
    private static readonly Lazy<IReadOnlyList<(string File, SyntaxNode Root)>> sources = new(() =>
        [.. Repository.SourceFiles.AsParallel().Select(file => (file, CSharpSyntaxTree.ParseText(File.ReadAllText(file)).GetRoot()))]);

    [Fact]
    public void A_statement_makes_one_assignment() => Forbid<AssignmentExpressionSyntax>(
        "one assignment per line; only a swap needs a tuple",
        assignment => assignment.Right switch
        {
            AssignmentExpressionSyntax => assignment.Parent is ExpressionStatementSyntax,
            TupleExpressionSyntax right => IsTuple(assignment.Left) && !IsSwap(assignment.Left, right),
            _ => false,
        });

    [Fact]
    public void A_condition_names_no_value_with_a_var_pattern() => Forbid<VarPatternSyntax>(
        "a variable on a line of its own",
        pattern => pattern.Designation is SingleVariableDesignationSyntax && (pattern.Parent is IsPatternExpressionSyntax or BinaryPatternSyntax));

    [Fact]
    public void A_conditional_holds_no_other() => Forbid<ConditionalExpressionSyntax>(
        "early returns, a switch, or a named step",
        conditional => conditional.Ancestors().TakeWhile(IsSameDecision).Any(outer => outer is ConditionalExpressionSyntax));

    [Fact]
    public void Alternatives_in_a_longer_condition_have_brackets() => Forbid<IsPatternExpressionSyntax>(
        "(x is A or B) && y",
        test => test.Pattern is BinaryPatternSyntax { RawKind: (int)SyntaxKind.OrPattern }
            && test.Parent is BinaryExpressionSyntax { RawKind: (int)SyntaxKind.LogicalAndExpression or (int)SyntaxKind.LogicalOrExpression });

    [Fact]
    public void A_for_loop_counts() => Forbid<ForStatementSyntax>("while or foreach", loop => !Counts(loop));

    [Fact]
    public void An_assertion_compares_no_tuple_of_truths() => Forbid<InvocationExpressionSyntax>(
        "one assertion for each value",
        call => call.Expression.ToString() == "Assert.Equal" && call.ArgumentList.Arguments[0].Expression is TupleExpressionSyntax expected
            && expected.Arguments.Any(part => part.Expression.Kind() is SyntaxKind.TrueLiteralExpression or SyntaxKind.FalseLiteralExpression));

    private static bool IsTuple(ExpressionSyntax left) =>
        left is TupleExpressionSyntax or DeclarationExpressionSyntax { Designation: ParenthesizedVariableDesignationSyntax };

    private static bool IsSwap(ExpressionSyntax left, TupleExpressionSyntax right) =>
        left is TupleExpressionSyntax targets && targets.Arguments.Select(Text).Order().SequenceEqual(right.Arguments.Select(Text).Order());

    private static string Text(ArgumentSyntax argument) => argument.ToString();

    /// <summary>False for a call or a lambda: what is decided inside its brackets is read separately.</summary>
    private static bool IsSameDecision(SyntaxNode node) =>
        node is ExpressionSyntax and not (InvocationExpressionSyntax or ObjectCreationExpressionSyntax or LambdaExpressionSyntax);

    /// <summary>Whether a loop has a variable, a limit for it, and a step that changes it.</summary>
    private static bool Counts(ForStatementSyntax loop)
    {
        if (loop.Declaration?.Variables is not [var variable, ..] || loop.Incrementors is not [var step])
            return false;
        string name = variable.Identifier.Text;
        ExpressionSyntax? changed = step switch
        {
            PostfixUnaryExpressionSyntax unary => unary.Operand,
            PrefixUnaryExpressionSyntax unary => unary.Operand,
            AssignmentExpressionSyntax assignment => assignment.Left,
            _ => null,
        };
        return changed?.ToString() == name && loop.Condition is BinaryExpressionSyntax limit && !limit.IsKind(SyntaxKind.LogicalAndExpression)
            && limit.Left.DescendantNodesAndSelf().Any(part => part.ToString() == name);
    }

    private static void Forbid<T>(string remedy, Func<T, bool> isForbidden) where T : SyntaxNode
    {
        string[] offenders =
        [
            .. from source in sources.Value
               from node in source.Root.DescendantNodes().OfType<T>()
               where isForbidden(node)
               select $"{source.File}:{node.GetLocation().GetLineSpan().StartLinePosition.Line + 1}",
        ];

        Assert.True(offenders.Length == 0, $"{offenders.Length} places. Write {remedy}:\n{string.Join('\n', offenders)}");
    }
}
