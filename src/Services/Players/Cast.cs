using System.Security.Cryptography;
using System.Text;
using Harborbite.ConfigureTable;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Services.Calendar;

namespace Harborbite.Services.Players;

/// <summary>One of the cooks whom the player meets on boards, in contests and as friends. They are figures of the game.</summary>
/// <param name="Zeal">Between 0 for the laziest and 1 for the keenest.</param>
public sealed record CastMember(string Id, string Name, int Picture, double Zeal)
{
    private const double LevelsOnFirstDay = 6;
    private const double MaxLevelsPerDay = 9;

    public UserProfile Profile => new() { userId = Id, displayName = Name, avatarUrl = $"{Picture}", countryCode = "" };

    /// <summary>How many of the game's levels this one has won after so many days on which the player has played.</summary>
    public int LevelsWon(int days, int levels) =>
        (int)Math.Min(levels, LevelsOnFirstDay * Zeal + 1 + days * (1 + (MaxLevelsPerDay - 1) * Zeal));
}

/// <summary>The other cooks: the same for an account wherever they appear, and for as long as it exists.</summary>
public sealed class Cast
{
    public const int Size = 60;

    /// <summary>How many of the cast are the player's friends.</summary>
    private const int FriendCount = 8;

    private static readonly PerStart<Dictionary<string, Cast>> casts = new(() => []);

    public Cast(string account)
    {
        Random random = RandomFor(account);
        RandomNameInfoTable names = CDManager.Table<RandomNameInfoTable>();
        int[] pictures = [.. CDManager.Table<HeadImageInfoTable>().Rows.Where(row => row.itemID < 0).Select(row => row.id)];
        string[] all = [.. names.AllNames()];
        random.Shuffle(all);
        random.Shuffle(pictures);
        List<CastMember> members = [];
        foreach ((int index, string name) in all.Take(Size).Index())
        {
            double zeal = (index + random.NextDouble()) / Size;
            members.Add(new CastMember($"cook{index + 1}", name, pictures[index % pictures.Length], zeal));
        }
        Members = members;
    }

    public static Cast Of(string account)
    {
        if (!casts.Value.TryGetValue(account, out Cast? cast))
        {
            cast = new Cast(account);
            casts.Value[account] = cast;
        }
        return cast;
    }

    /// <summary>From all over the cast, so that some are ahead of the player and some behind.</summary>
    public IReadOnlyList<CastMember> Friends =>
        field ??= [.. Enumerable.Range(0, FriendCount).Select(index => Members[(2 * index + 1) * Size / (2 * FriendCount)])];

    /// <summary>From the laziest to the keenest.</summary>
    public IReadOnlyList<CastMember> Members { get; }

    /// <summary>The rivals in the player's group of one run, who come from all over the cast.</summary>
    public IReadOnlyList<CastMember> RivalsIn(Run run, int count)
    {
        Random random = RandomFor(run.Mark);
        List<CastMember> rivals = [];
        for (int i = 0; i < count; i++)
            rivals.Add(Members[random.Next(i * Size / count, (i + 1) * Size / count)]);
        return rivals;
    }

    /// <summary>Draws the same for the same words, on every computer and in every start.</summary>
    internal static Random RandomFor(params ReadOnlySpan<string> words) =>
        new(BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('/', words)))));
}
