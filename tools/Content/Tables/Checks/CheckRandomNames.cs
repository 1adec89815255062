/*
 * Checks that the rows with a first half stand together at the top and that even the longest
 * pairing fits.
 */
using Harborbite.ConfigureTable;
using Harborbite.Core.CommonDefine;

namespace Harborbite.Content.Tables.Checks;

/// <summary>Every first half of a name can be drawn, and every name fits.</summary>
public sealed class CheckRandomNames : TableCheck
{
    protected override void Check()
    {
        var rows = Rows<RandomNameInfo>().ToList();
        // Max passes over rows without a last half and gives null if none has one, hence the 0.
        var longestLast = rows.Max(row => row.last?.Length) ?? 0;
        foreach (var (index, row) in rows.Index())
        {
            bool isFirstMissing = index == 0 && row.first is null;
            // For first halves A, null, B the fault falls on the row of B, where the gap ends.
            bool isAfterGap = index > 0 && row.first is not null && rows[index - 1].first is null;
            Require(!isFirstMissing && !isAfterGap, row,
                "first halves stand in the leading rows, from the first on");
            Require((row.first?.Length ?? 0) + longestLast <= Common.MaxNameLenght, row, "a name made of this is too long");
        }
    }
}
