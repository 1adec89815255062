/*
 * Answers the game's backend calls from the account book and the cloud files on this computer. A
 * public method wraps its work in a function and passes it to Answer, or to AnswerPlayer if the
 * work needs a logged-in player; Called is raised, and the service line gets the work and the
 * callback. A login must come first, because it issues the ticket by which later calls find their
 * account. Work that alters an account saves the book before it reports success, and expected
 * failures come back as error replies, not as exceptions.
 */
using System.Runtime.CompilerServices;
using System.Text.Json;
using Harborbite.ConfigureTable;
using Harborbite.Core;
using Harborbite.Core.Language;
using Harborbite.Engine.Storage;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Online.Outside;

namespace Harborbite.Services.Accounts;

/// <summary>Stands in for the backend: accounts, cloud files and an inventory with one gift of welcome, all on this computer.</summary>
public sealed class LocalBackend : IBackend
{
    public const int WelcomeDiamonds = 5;

    private const string WelcomeGiftId = "welcome";

    private static readonly ServiceError notAuthenticated = new(BackendError.NotAuthenticated, "Not authenticated");
    private static readonly ServiceError invalidParams = new(1000, "Invalid input parameters");

    private readonly ServiceLine line = new(OutsideService.Backend);
    private readonly CloudFiles files = new();
    private readonly AccountBook accounts;

    public LocalBackend(AccountBook accounts)
    {
        this.accounts = accounts;
        // Uploads and downloads arrive as web requests, not as method calls, so Called hears their
        // HTTP verb, such as PUT, instead of a method name.
        line.Serve(CloudFiles.Address, request =>
        {
            Called?.Invoke(request.Method.Method);
            return files.Answer(request);
        });
    }

    /// <summary>Names each call as it is made, for those who want to follow the conversation.</summary>
    public event Action<string>? Called;

    /// <summary>No ticket is valid any more, as after a long night.</summary>
    public void EndSessions() => accounts.EndSessions();

    /// <summary>
    /// The prefix keeps identities of different kinds apart: device 7 becomes "device:7" and custom
    /// id 7 becomes "custom:7", which may lead to different accounts.
    /// </summary>
    public void LoginWithDevice(string deviceId, bool createAccount, Action<ServiceReply<LoginResult>> done) =>
        Answer(done, () => accounts.LogIn($"device:{deviceId}", createAccount));

    /// <summary>
    /// A token that LocalSocial does not recognise is refused before the account book is asked, so
    /// it cannot create an account.
    /// </summary>
    public void LoginWithSocial(string accessToken, bool createAccount, Action<ServiceReply<LoginResult>> done) =>
        Answer(done, () => LocalSocial.UserOf(accessToken) is { } user ? accounts.LogIn($"social:{user}", createAccount) : invalidParams);

    public void LinkSocial(string? ticket, string accessToken, Action<ServiceReply<Done>> done) =>
        AnswerPlayer(ticket, done, account =>
            LocalSocial.UserOf(accessToken) is { } user ? Link(account, $"social:{user}") : invalidParams);

    public void LinkDevice(string? ticket, string deviceId, Action<ServiceReply<Done>> done) =>
        AnswerPlayer(ticket, done, account => Link(account, $"device:{deviceId}"));

    public void LinkCustomId(string? ticket, string customId, Action<ServiceReply<Done>> done) =>
        AnswerPlayer(ticket, done, account => Link(account, $"custom:{customId}"));

    /// <summary>Nothing is ever pushed from here, so the token is not kept.</summary>
    public void RegisterPushToken(string? ticket, string pushToken, Action<ServiceReply<Done>> done) =>
        AnswerPlayer(ticket, done, _ => new Done());

    public void GetDisplayName(string? ticket, Action<ServiceReply<string>> done) =>
        AnswerPlayer(ticket, done, account => account.DisplayName);

    /// <summary>
    /// Both limits are inclusive. A name outside them is refused, and the old one stays.
    /// </summary>
    public void UpdateDisplayName(string? ticket, string name, Action<ServiceReply<Done>> done) => AnswerPlayer(ticket, done, account =>
        name.Length is >= TmFacebookPlayFabManager.PfDisplayNameMinLength and <= TmFacebookPlayFabManager.PfDisplayNameMaxLength
            ? Change(() => account.DisplayName = name)
            : invalidParams);

    public void UpdateAvatarUrl(string? ticket, string address, Action<ServiceReply<Done>> done) =>
        AnswerPlayer(ticket, done, account => Change(() => account.AvatarUrl = address));

    /// <summary>Even a confused backend names the files, so that the game meets a body that is no save.</summary>
    public void ListFiles(string? ticket, EntityKey? owner, Action<ServiceReply<Dictionary<string, string>>> done)
    {
        // This method calls the line itself because it supplies its own nonsense reply, so it has
        // to raise Called and check the ticket on its own. A ticket that belongs to another
        // account than the owner gets the same error as an unknown one.
        Called?.Invoke(nameof(ListFiles));
        line.Answer(
            done,
            () => accounts.ByTicket(ticket) is { } account && account.Id == owner?.Id ? files.List(account) : notAuthenticated,
            nonsense: () => new() { [CloudCopy.FileName] = CloudFiles.Address });
    }

    public void InitiateUpload(string? ticket, EntityKey? owner, string fileName, Action<ServiceReply<string>> done) =>
        AnswerPlayer(ticket, done, account => files.Initiate(account, fileName));

    /// <summary>The answer waits for the disk, as the game notes the copy's stamp as soon as it hears it.</summary>
    public void FinalizeUpload(string? ticket, EntityKey? owner, string fileName, Action<ServiceReply<Done>> done)
    {
        AnswerPlayer<FileWrite>(ticket, WaitForDisk, account => files.Commit(account, fileName));

        // Success here means only that the write has been handed over. The line waits until it is
        // done and only then is its outcome read, so a refusal by the disk still reaches the
        // caller. A failed commit has no write to wait for and is passed on at once.
        void WaitForDisk(ServiceReply<FileWrite> upload)
        {
            if (upload.Succeeded)
                line.When(() => upload.Value.IsDone, () => done(OutcomeOf(upload.Value)));
            else
                done(upload.Error);
        }
    }

    public void AbortUpload(string? ticket, EntityKey? owner, string fileName, Action<ServiceReply<Done>> done) =>
        AnswerPlayer(ticket, done, account => files.Abort(account, fileName));

    /// <summary>
    /// The inventory is not stored: it follows from the account's flag, so it holds the gift until
    /// ConsumeItem sets that flag and is empty afterwards.
    /// </summary>
    public void GetInventory(string? ticket, Action<ServiceReply<List<ItemInstance>>> done) =>
        AnswerPlayer(ticket, done, account => account.HasTakenWelcomeGift ? [] : new List<ItemInstance> { WelcomeGift() });

    public void ConsumeItem(string? ticket, string? itemInstanceId, int count, Action<ServiceReply<Done>> done) =>
        AnswerPlayer(ticket, done, account =>
        {
            // The flag makes the gift good for one use: a second call with the same id finds no
            // item and changes nothing.
            bool hasItem = itemInstanceId == WelcomeGiftId && !account.HasTakenWelcomeGift;
            return hasItem ? Change(() => account.HasTakenWelcomeGift = true) : new ServiceError(1047, "Item not found");
        });

    public void GetSharedGroupData(string? ticket, string groupId, Action<ServiceReply<List<string>>> done) =>
        AnswerPlayer(ticket, done, account =>
        {
            // The letters are brought up to date before they are read, and the book is saved only
            // if that changed something.
            bool hasNews = account.Letters.CatchUp(account);
            if (hasNews)
                accounts.Save();
            List<string>? letters = LettersIn(account, groupId);
            // The caller gets a copy, so what it does to the list cannot alter the account's own
            // letters.
            return letters is null ? new ServiceError(invalidParams.Code, BackendError.InvalidSharedGroupId) : new List<string>(letters);
        });

    public void ExecuteCloudScript(string? ticket, string function, object argument, Action<ServiceReply<Done>> done) =>
        AnswerPlayer(ticket, done, account =>
        {
            // The trip through JSON lets callers pass an object of their own type, as long as its
            // property names match those of ScriptValues, including upper and lower case. What is
            // left out arrives as null or 0, hence the empty lists below.
            var values = JsonSerializer.SerializeToElement(argument, argument.GetType()).Deserialize<ScriptValues>()!;
            // SendHeart succeeds without changing anything; the other known functions change the
            // account and save it.
            return function switch
            {
                "SendHeart" => new Done(),
                "SendRequest" => Change(() => account.Letters.Ask(values.recipientIds ?? [])),
                "AcceptHeart" => Change(() => account.Letters.Hearts.RemoveAll((values.senderIds ?? []).Contains)),
                "AcceptRequest" => Change(() => account.Letters.Requests.RemoveAll((values.senderIds ?? []).Contains)),
                "UpdatePlayerLevels" => Change(() => account.Level = values.Level),
                "UpdatePlayerStars" => Change(() => account.Stars = values.Stars),
                _ => new ServiceError(invalidParams.Code, $"There is no function {function}"),
            };
        });

    /// <summary>
    /// A group id is the account's own id plus a suffix that picks the hearts or the requests.
    /// Another player's group therefore gives null, just like an unknown one.
    /// </summary>
    private static List<string>? LettersIn(Account account, string groupId)
    {
        if (groupId == account.Id + FriendHearts.SendGroupId_Suf)
            return account.Letters.Hearts;
        return groupId == account.Id + FriendHearts.RequestGroupID_Suf ? account.Letters.Requests : null;
    }

    /// <summary>
    /// Meaningful only once the write is done, since a failure may still appear before that.
    /// </summary>
    private static ServiceReply<Done> OutcomeOf(FileWrite upload) =>
        upload.Failure is { } refusal ? new ServiceError(500, refusal.Message) : new Done();

    /// <summary>
    /// The custom data maps a property's number, written as text, to an amount, here "5" diamonds.
    /// </summary>
    private static ItemInstance WelcomeGift() =>
        new(WelcomeGiftId, LanguageManager.Instance.GetText(TextIds.WelcomeGift),
            new() { [$"{(int)EProp.EP_PropDiamonds}"] = $"{WelcomeDiamonds}" });

    /// <summary>
    /// The compiler fills in the name of the calling method, which is what Called reports.
    /// AnswerPlayer has to pass its own value on, or its name would be reported instead.
    /// </summary>
    private void Answer<T>(Action<ServiceReply<T>> done, Func<ServiceReply<T>> work, [CallerMemberName] string call = "")
    {
        Called?.Invoke(call);
        line.Answer(done, work);
    }

    /// <summary>
    /// The ticket is looked up inside the work, not when the call is made, so a session that ends
    /// in between is refused.
    /// </summary>
    private void AnswerPlayer<T>(
        string? ticket, Action<ServiceReply<T>> done, Func<Account, ServiceReply<T>> work, [CallerMemberName] string call = "") =>
        Answer(done, () => accounts.ByTicket(ticket) is { } account ? work(account) : notAuthenticated, call);

    /// <summary>
    /// The book saves by itself if the link is new. Linking an identity that the account already
    /// has succeeds too.
    /// </summary>
    private Done Link(Account account, string identity)
    {
        accounts.Link(account, identity);
        return new Done();
    }

    private Done Change(Action change)
    {
        change();
        accounts.Save();
        return new Done();
    }

    /// <summary>What the functions may be given; each reads its own.</summary>
    private sealed record ScriptValues(List<string>? recipientIds, List<string>? senderIds, int Level, int Stars);
}
