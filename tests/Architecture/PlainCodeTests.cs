/*
 * Parses the repository's C# files and searches their syntax trees for forms that the rules
 * forbid. Each test hands Forbid a kind of node, a check for it and the advice to print; Forbid
 * gathers all the places before it fails. Nothing is compiled, so the checks know shapes and text
 * but no types.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Harborbite.Tests.Architecture;

/// <summary>Rules that keep each statement easy to read. A failed test lists the places and says what to write there.</summary>
public class PlainCodeTests
{
    /// <summary>
    /// Static and lazy, so the files are parsed once for all the tests, though xUnit makes a new
    /// instance for each. Parsing in parallel does not promise the order of the files.
    /// </summary>
    private static readonly Lazy<IReadOnlyList<(string File, SyntaxNode Root)>> sources = new(() =>
        [.. Repository.SourceFiles.AsParallel().Select(file => (file, CSharpSyntaxTree.ParseText(File.ReadAllText(file)).GetRoot()))]);

    [Fact]
    public void A_statement_makes_one_assignment() =>
        Forbid<AssignmentExpressionSyntax>(SetsSeveral, "one assignment per line; only a swap needs a tuple");

    [Fact]
    public void A_condition_declares_no_variable_with_a_var_pattern() =>
        Forbid<VarPatternSyntax>(IsPartOfCondition, "the variable on a line of its own");

    [Fact]
    public void A_conditional_contains_no_other_conditional() =>
        Forbid<ConditionalExpressionSyntax>(IsInsideConditional, "early returns, a switch expression, or a named step");

    [Fact]
    public void A_pattern_with_or_has_brackets_inside_a_longer_condition() =>
        Forbid<IsPatternExpressionSyntax>(LacksBrackets, "(x is A or B) && y");

    [Fact]
    public void A_for_loop_counts() =>
        Forbid<ForStatementSyntax>(loop => !Counts(loop), "while or foreach");

    [Fact]
    public void An_assertion_compares_no_tuple_with_true_or_false() =>
        Forbid<InvocationExpressionSyntax>(ExpectsTupleWithBoolean, "one assertion for each value");

    /// <summary>
    /// Finds "a = b = 0;" and "(a, b) = (1, 2)". In a longer chain only the outermost assignment is
    /// the statement itself, so the place is listed once. Taking apart what a call returns is
    /// allowed, as the right side is then no tuple.
    /// </summary>
    private static bool SetsSeveral(AssignmentExpressionSyntax assignment)
    {
        if (assignment.Right is AssignmentExpressionSyntax)
            return assignment.Parent is ExpressionStatementSyntax;
        if (assignment.Right is not TupleExpressionSyntax values)
            return false;
        return assignment.Left switch
        {
            TupleExpressionSyntax targets => !TextsOf(targets).SequenceEqual(TextsOf(values)),
            DeclarationExpressionSyntax => true,
            _ => false,
        };
    }

    /// <summary>
    /// Sorted, so the swap "(a, b) = (b, a)" has equal texts on both sides and passes.
    /// </summary>
    private static IEnumerable<string> TextsOf(TupleExpressionSyntax tuple) => tuple.Arguments.Select(part => part.ToString()).Order();

    /// <summary>
    /// Catches "x is var y", also when joined with "and" or "or". A var inside a property or list
    /// pattern, or in a switch arm, has another parent and passes.
    /// </summary>
    private static bool IsPartOfCondition(VarPatternSyntax pattern) =>
        pattern.Designation is SingleVariableDesignationSyntax && (pattern.Parent is IsPatternExpressionSyntax or BinaryPatternSyntax);

    /// <summary>What stands inside the brackets of a call is read on its own, so it may have a conditional too.</summary>
    private static bool IsInsideConditional(ConditionalExpressionSyntax conditional) =>
        conditional.Ancestors().TakeWhile(IsSameDecision).Any(outer => outer is ConditionalExpressionSyntax);

    /// <summary>
    /// Ends the climb through the ancestors: "a ? b : (c ? d : e)" is found through the brackets,
    /// while "a ? F(c ? d : e) : b" is not.
    /// </summary>
    private static bool IsSameDecision(SyntaxNode outer) =>
        outer is ExpressionSyntax and not (InvocationExpressionSyntax or BaseObjectCreationExpressionSyntax or LambdaExpressionSyntax);

    /// <summary>
    /// Brackets would stand as a node of their own between the test and the &amp;&amp; or ||, so a
    /// direct parent of that kind means they are missing.
    /// </summary>
    private static bool LacksBrackets(IsPatternExpressionSyntax test) =>
        test.Pattern.IsKind(SyntaxKind.OrPattern)
        && (test.Parent.IsKind(SyntaxKind.LogicalAndExpression) || test.Parent.IsKind(SyntaxKind.LogicalOrExpression));

    /// <summary>Whether a loop has a variable, a limit for it, and a step that changes it.</summary>
    private static bool Counts(ForStatementSyntax loop)
    {
        // Exactly one step is allowed, and only the first variable declared is looked at.
        if (loop.Declaration?.Variables is not [var variable, ..] || loop.Incrementors is not [var step])
            return false;
        if (loop.Condition is not BinaryExpressionSyntax limit || limit.IsKind(SyntaxKind.LogicalAndExpression))
            return false;
        // The variable must stand left of the comparison: "i < n" passes, "n > i" does not.
        return Names(step, variable) && Names(limit.Left, variable);
    }

    /// <summary>
    /// Compares the text of whole nodes, so "i" is not found in "index".
    /// </summary>
    private static bool Names(SyntaxNode expression, VariableDeclaratorSyntax variable) =>
        expression.DescendantNodesAndSelf().Any(part => part.ToString() == variable.Identifier.Text);

    private static bool ExpectsTupleWithBoolean(InvocationExpressionSyntax call)
    {
        // Only the expected value, the first argument, is judged: "Assert.Equal((1, true), pair)"
        // is found, "Assert.Equal(true, done)" is not.
        if (call.Expression.ToString() != "Assert.Equal" || call.ArgumentList.Arguments[0].Expression is not TupleExpressionSyntax expected)
            return false;
        return expected.Arguments.Any(part =>
            part.Expression.IsKind(SyntaxKind.TrueLiteralExpression) || part.Expression.IsKind(SyntaxKind.FalseLiteralExpression));
    }

    private static void Forbid<T>(Func<T, bool> isForbidden, string remedy) where T : SyntaxNode
    {
        // Roslyn counts lines from zero, hence the 1 added to match what an editor shows.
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
