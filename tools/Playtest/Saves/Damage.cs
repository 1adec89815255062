/*
 * Makes bad save files out of a good one, for DamageTrial to start the game on. Break harms the
 * file from outside or exchanges what is enciphered in it, while FillWithNonsense deciphers it,
 * alters values in the JSON tree and enciphers the result under the same key. Both take their
 * choices from the Random they are given, and neither writes to the array passed in, because the
 * caller goes on using it as the valid copy.
 */
using System.Text;
using System.Text.Json.Nodes;
using Harborbite.Core.Utilities;

namespace Harborbite.Playtest.Saves;

/// <summary>The ways in which a save file goes bad.</summary>
public static class Damage
{
    private const int CipherBlock = 16;

    /// <summary>
    /// Enciphered with the right key, so that only the parser can object: no JSON at all, JSON of
    /// another kind, or a member of the wrong type. The last entry nests 100,000 arrays and closes
    /// none.
    /// </summary>
    private static readonly string[] otherShapes =
    [
        "", "null", "[]", "{}", "42", "\"save\"", "{\"Level\":3,\"Gold\":10}", "<Save/>", "{\"PlayerWorldInfos\":[1,2]}",
        "{\"PlayerWorldInfos\":null}", "{\"PlayerWorldInfos\":{}}", "{\"PlayerWorldInfos\":{\"Worlds\":null}}", new('[', 100_000),
    ];

    /// <summary>
    /// JSON literals, which is why the texts below carry quotes of their own. Both ends of the int
    /// range are among the numbers.
    /// </summary>
    private static readonly string[] absurdNumbers = ["-1", "0", "77", "2147483647", "-2147483648", "1000000000"];
    private static readonly string[] absurdTexts = ["\"\"", "\"soon\"", "\"12/31/9999 23:59:59\"", "\"01/01/0001 00:00:00\"", "null"];
    /// <summary>
    /// 1e999 is valid JSON, but lies beyond the range of a double.
    /// </summary>
    private static readonly string[] misfits = ["null", "[]", "{}", "[null]", "1e999", "\"x\""];

    /// <summary>A file from which the progress cannot be had, unless the damage happened to hit nothing that matters.</summary>
    public static byte[] Break(byte[] validSave, Random random)
    {
        var file = (byte[])validSave.Clone();
        switch (random.Next(8))
        {
            case 0:
                return [];
            case 1:
                // The upper bound is exclusive, so at least one byte is lost, and perhaps the
                // whole file.
                return file[..random.Next(file.Length)];
            case 2:
                // Flips a single bit. With a shift of 3, 'A' (65) becomes 'I' (73), which is still
                // a Base64 character.
                file[random.Next(file.Length)] ^= (byte)(1 << random.Next(8));
                return file;
            case 3:
                file.AsSpan(random.Next(file.Length)).Clear();
                return file;
            case 4:
                random.NextBytes(file);
                return file;
            case 5:
                // Works beneath the Base64, so the file still decodes and only the cipher is
                // wrong. In 48 bytes, the block starts at 0, 16 or 32.
                var cipher = Convert.FromBase64String(Encoding.ASCII.GetString(file));
                random.NextBytes(cipher.AsSpan(random.Next(cipher.Length / CipherBlock) * CipherBlock, CipherBlock));
                return Encoding.ASCII.GetBytes(Convert.ToBase64String(cipher));
            case 6:
                // The right text under another key of the same length.
                return Encipher(Decipher(file), new string('7', Rijandel.TmpTestKey.Length));
            default:
                return Encipher(Pick(otherShapes, random), Rijandel.TmpTestKey);
        }
    }

    /// <summary>A well enciphered file in which many values are nonsense, and now and then one is of the wrong kind.</summary>
    public static byte[] FillWithNonsense(byte[] validSave, Random random)
    {
        var root = JsonNode.Parse(Decipher(validSave))!;
        var share = random.NextDouble();
        // The share is drawn once, so files range from hardly touched to nearly all nonsense. The
        // list is complete before the first replacement, as replacing changes the collections
        // being walked. Booleans match neither branch and stay.
        foreach (var value in Descendants(root).OfType<JsonValue>().Where(_ => random.NextDouble() < share).ToList())
        {
            if (value.TryGetValue<double>(out _))
                value.ReplaceWith(JsonNode.Parse(Pick(absurdNumbers, random)));
            else if (value.TryGetValue<string>(out _))
                value.ReplaceWith(JsonNode.Parse(Pick(absurdTexts, random)));
        }
        // The root is not among its own descendants, so it is never replaced. Pick needs at least
        // one object or array below it.
        if (random.Next(2) == 0)
            Pick([.. Descendants(root).Where(node => node is not JsonValue)], random).ReplaceWith(JsonNode.Parse(Pick(misfits, random)));
        return Encipher(root.ToJsonString(), Rijandel.TmpTestKey);
    }

    /// <summary>
    /// Yields each parent before what it holds, but not the node itself. JSON nulls are null
    /// references here and are dropped: {"A":[1,null]} gives the array, then 1.
    /// </summary>
    private static IEnumerable<JsonNode> Descendants(JsonNode node)
    {
        IEnumerable<JsonNode?> children = node switch
        {
            JsonObject members => members.Select(member => member.Value),
            JsonArray items => items,
            _ => [],
        };
        return children.OfType<JsonNode>().SelectMany(child => Descendants(child).Prepend(child));
    }

    private static T Pick<T>(T[] items, Random random) => items[random.Next(items.Length)];

    private static string Decipher(byte[] file) => Rijandel.RijndaelDecrypt(Encoding.ASCII.GetString(file), Rijandel.TmpTestKey);

    private static byte[] Encipher(string text, string key) => Encoding.ASCII.GetBytes(Rijandel.RijndaelEncrypt(text, key));
}
