using System.Security.Cryptography;
using System.Text;
using Harborbite.Core;
using Harborbite.Engine.Storage;
using Harborbite.Online.Outside;
using Harborbite.Save;

namespace Harborbite.Services.Accounts;

/// <summary>What the backend and the game server know of one player.</summary>
public sealed class Account
{
    public string Id { get; init; } = "";

    /// <summary>The devices, social users and other identities that lead here, each as "kind:id".</summary>
    public HashSet<string> Identities { get; init; } = [];

    public string DisplayName { get; set; } = "";

    public string AvatarUrl { get; set; } = "";

    public int AvatarFrame { get; set; }

    public bool HasTakenWelcomeGift { get; set; }

    /// <summary>On how many days the player has played; the other cooks have kept busy on as many.</summary>
    public int DaysPlayed { get; set; }

    public DateTime LastDay { get; set; }

    /// <summary>The furthest level and the stars, as the player has told them for the boards.</summary>
    public int Level { get; set; }

    public int Stars { get; set; }

    /// <summary>The hearts that friends have sent or asked for.</summary>
    public Mailbox Letters { get; init; } = new();
}

/// <summary>The accounts on this computer, and the tickets issued in this run, which are never written down.</summary>
public sealed class AccountBook
{
    /// <summary>In the data folder.</summary>
    public const string FilePath = $"{ServiceFolder.Name}/{FileName}{ServiceFolder.Extension}";

    private const string FileName = "accounts";
    private const int IdLength = 16;
    private const int TicketLength = 40;

    private readonly ServiceFile<List<Account>> file = new(FileName);
    private readonly Dictionary<string, Account> tickets = [];

    public Account? ById(string? id) => file.State.Find(account => account.Id == id);

    public void EndSessions() => tickets.Clear();

    public Account? ByTicket(string? ticket) => tickets.GetValueOrDefault(ticket ?? "");

    /// <summary>Nobody logs in while another program holds what tells who the player is: he would become another.</summary>
    public ServiceReply<LoginResult> LogIn(string identity, bool createAccount)
    {
        if (!HostDevice.IsKnown || !Session.Get<StoredFiles>().IsKnown(FilePath))
            return new ServiceError(503, "The accounts cannot be read now");
        Account? account = file.State.Find(known => known.Identities.Contains(identity));
        if (account is null && createAccount)
            account = Create(identity);
        if (account is null)
            return new ServiceError(BackendError.AccountNotFound, "User not found");
        CountDay(account);
        string ticket = RandomNumberGenerator.GetHexString(TicketLength);
        tickets[ticket] = account;
        return new LoginResult(account.Id, ticket, new EntityKey(account.Id, "title_player_account"));
    }

    /// <summary>Makes the identity lead to this account and no other.</summary>
    public void Link(Account account, string identity)
    {
        if (account.Identities.Contains(identity))
            return;
        file.State.ForEach(other => other.Identities.Remove(identity));
        account.Identities.Add(identity);
        Save();
    }

    public void Save() => file.Save();

    private void CountDay(Account account)
    {
        DateTime today = PlayerDay.Today;
        if (today == account.LastDay || SaveDates.NotFarAhead(account.LastDay, today) > today)
            return;
        account.LastDay = today;
        account.DaysPlayed++;
        Save();
    }

    /// <summary>The id follows from the identity, so a device finds its cloud copy again even if this book was lost.</summary>
    private Account Create(string identity)
    {
        string id = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(identity)))[..IdLength];
        Account? account = ById(id);
        if (account is null)
        {
            account = new Account { Id = id };
            file.State.Add(account);
        }
        Link(account, identity);
        return account;
    }
}
