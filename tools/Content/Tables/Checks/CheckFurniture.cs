/*
 * Checks the yacht's decorations, whose skin names and price lists follow fixed forms, and the
 * numbering of the festival decorations.
 */
using Harborbite.ConfigureTable;

namespace Harborbite.Content.Tables.Checks;

/// <summary>The names and prices of the yacht's skins can be taken apart again.</summary>
public sealed class CheckFurniture : TableCheck
{
    protected override void Check()
    {
        foreach (var item in Rows<YachtDecoInfo>())
        {
            Require(item.name != "" && !item.name.Contains(YachtDecoInfoTable.SkinSeparator), item, "it needs a name without \"_\"");
            Require(item.roomId is >= 1 and <= YachtDecoInfoTable.MaxRoom, item, $"rooms run from 1 to {YachtDecoInfoTable.MaxRoom}");
            // From the first -1 on, nothing else may follow: 100, 200, -1 passes and 100, -1, 200
            // fails. A list without -1 passes too.
            Require(item.diamond.SkipWhile(price => price != YachtDecoInfoTable.NoSkin).All(price => price == YachtDecoInfoTable.NoSkin),
                item, "prices of -1 stand at the end");
        }
        RequireCounted(Rows<ActivityYachtDecoInfo>(), row => row.id, "festival decorations");
    }
}
