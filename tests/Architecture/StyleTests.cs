/*
 * Checks the width of source lines and the names of test methods, each by collecting offenders and
 * printing them in the failure message, so that one run shows them together.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Harborbite.Tests.Architecture;

/// <summary>The rules of style that the compiler has no warning for.</summary>
public class StyleTests
{
    private const int LineWidth = 140;

    [Fact]
    public void No_line_of_code_is_too_wide()
    {
        // Index counts from zero, so one is added to give the line number an editor shows.
        string[] offenders =
        [
            .. from file in Repository.SourceFiles
               from line in File.ReadLines(file).Index()
               where line.Item.Length > LineWidth
               select $"{file}:{line.Index + 1}",
        ];

        Assert.True(offenders.Length == 0, $"Wider than {LineWidth}:\n{string.Join('\n', offenders)}");
    }

    [Fact]
    public void A_test_is_named_by_a_sentence_with_underscores()
    {
        // Theories are covered too, since TheoryAttribute derives from FactAttribute. The pattern
        // wants a capital and at least two underscores: A_bubble_hides passes, A_bubble does not.
        string[] offenders =
        [
            .. from type in typeof(StyleTests).Assembly.GetTypes()
               from method in type.GetMethods()
               where method.IsDefined(typeof(FactAttribute)) && !Regex.IsMatch(method.Name, @"^[A-Z][A-Za-z\d]*(_[A-Za-z\d]+){2,}$")
               select $"{type.Name}.{method.Name}",
        ];

        Assert.True(offenders.Length == 0, $"Name_these_like_this:\n{string.Join('\n', offenders)}");
    }
}
