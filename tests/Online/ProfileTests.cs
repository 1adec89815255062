/*
 * Checks what a player can change about himself, his name and his picture, and a few calls to the
 * backend around it. The tests work the dialogs by tap and key, then compare the value stored here
 * with the one that Profile() fetches from the server, since the two may differ on purpose. The
 * picture test bypasses the dialogs and looks at the files that downloads leave. Local functions
 * such as Enter, Visit and Download hold the repeated steps and expect the dialog or the state
 * that their test has set up.
 */
using Harborbite.Core;
using Harborbite.Core.CommonDefine;
using Harborbite.Core.Gating;
using Harborbite.Engine.Animation;
using Harborbite.Engine.Controls;
using Harborbite.Engine.Inputs;
using Harborbite.Engine.Storage;
using Harborbite.Engine.Web;
using Harborbite.Items;
using Harborbite.Online;
using Harborbite.Online.Account;
using Harborbite.Online.HarborbiteApi;
using Harborbite.Online.Legacy;
using Harborbite.Online.Outside;
using Harborbite.Profile;
using Harborbite.Save;
using Harborbite.UI;

namespace Harborbite.Tests.Online;

public sealed class ProfileTests : AccountTest
{
    [Fact]
    public void A_name_is_filtered_checked_and_sent_in_the_length_that_the_backend_takes()
    {
        int callbacks = 0;
        UIManager.Open(new ModifyNameDialog.Args(() => callbacks++));
        (string Typed, string Complaint)[] refused =
            [(" !🙂", "enter a name"), (new string('a', 26), "25 characters"), ("a Bitch", "friendlier")];
        // Each name fails for its own reason: the first has nothing left after filtering, the
        // second is one character over the limit of 25, and the third contains a word that is not
        // allowed.
        foreach ((string typed, string complaint) in refused)
        {
            Enter(typed);
            Assert.Contains(complaint, Game.Text("BadWordPop"));
            Game.Tap("HideBtn");
        }

        // The hyphen and the outer blanks are dropped, which leaves one character here. The
        // backend gets it filled up with two blanks to a length of three.
        Enter(" 厨-  ");
        Assert.Equal("厨", PlayerRuntimeData.PlayerLocalName());
        Assert.Equal("厨  ", Profile().displayName);
        // The three refused names must not have called back, so the one accepted name makes it
        // exactly 1.
        Assert.Equal(1, callbacks);

        void Enter(string typed)
        {
            Game.TapWhenReady("EnterNameInputField");
            // The field still holds the last refused name. Selecting it makes the new text replace
            // it.
            Game.Press(Key.SelectAll);
            Game.Type(typed);
            Game.Tap("ModifyNameDialog/BG/EnterBtn");
        }
    }

    [Fact]
    public void A_name_can_be_typed_mended_and_confirmed_without_the_mouse()
    {
        UIManager.OpenPanel(Common.ModifyNameDialog);
        Game.Seconds(1);
        // No click comes first, so the field must have the focus as soon as the dialog is open.
        Game.Type("<");
        Game.Seconds(0.5);
        Assert.Contains("only letters, digits and spaces", Game.Text("BadWordPop"));
        // The first Enter closes the complaint, the later one confirms the name. Typing has to
        // reach the field again in between, and the refused "<" may not be left in it.
        Game.Press(Key.Enter);
        Game.Type("Ada");
        Game.Press(Key.Enter);
        Game.WaitUntilGone(Common.ModifyNameDialog);
        Assert.Equal("Ada", PlayerRuntimeData.PlayerLocalName());
    }

    /// <summary>
    /// Each ending looks like one character but is stored as several: the emoji takes 4 units, the
    /// accented e takes 2. With 24 letters before it, that makes 28 or 26, over the limit of 25, so
    /// the ending must go as a whole and not be split.
    /// </summary>
    [Theory]
    [InlineData("👍🏽")]
    [InlineData("e\u0301")]
    public void A_long_name_is_cut_before_a_character_that_no_longer_fits(string last)
    {
        string whole = new('a', 24);
        PlayerRuntimeData.PlayerLocalName(whole + last);
        // The limit is checked on both ways, through the server and on a profile filled directly.
        Assert.Equal((whole, whole), (Profile().displayName, new UserProfile { displayName = whole + last }.displayName));
    }

    [Fact]
    public void Only_a_pick_that_is_confirmed_in_the_same_opening_is_stored()
    {
        Game.Tap("SettingsBtn");
        // Closing the dialog drops the pick, so the OK of the next opening has nothing to store
        // and the photo id stays 0.
        Visit("Photo3", "PersonalInfoDialog/BG/CloseBtn");
        Visit("OkBtn");
        Assert.Equal(0, PlayerRuntimeData.GetPlayerPersonalPhotoId());
        Assert.Equal("", Profile().avatarUrl);
        // Several taps in one opening: the last one, Photo5, is what OK stores.
        Visit("Photo3", "Photo-999", "Photo5", "OkBtn");
        Assert.Equal(5, PlayerRuntimeData.GetPlayerPersonalPhotoId());
        Assert.Equal("5", Profile().avatarUrl);

        void Visit(params string[] taps)
        {
            // Opens the dialog first, so each visit is an opening of its own. The last tap must be
            // one that closes it, or the wait below fails.
            foreach (string tap in taps.Prepend("ProfileBtn"))
            {
                // A picture may be scrolled out of view and could then not be tapped. Buttons
                // outside the list are not found under this path and are tapped directly.
                if (Scenes.Find($"PhotoPart/ScrollView/Viewport/Content/{tap}") is { } picture)
                    Game.Find<ScrollView>("PhotoPart/ScrollView").CentreOn(picture);
                Game.TapWhenReady(tap);
            }
            Game.WaitUntilGone(Common.PersonalInfoDialog);
        }
    }

    [Fact]
    public void A_picture_that_was_won_can_be_chosen_and_comes_alive()
    {
        const string Melon = "Photo101", Golden = "Photo103";
        Assert.Empty(WonPictures());
        // This single item brings both pictures.
        Wallet.Pay([new(101305, 1)]);
        Assert.Equal([Melon, Golden], WonPictures());
        Game.Tap(Golden);
        Game.Tap("OkBtn");
        Assert.Equal("103", Profile().avatarUrl);

        // Opens the dialog and leaves it open, which the tap on the golden picture relies on.
        // Pictures are recognised by the Puppet below them, the part that moves.
        string[] WonPictures()
        {
            UIManager.OpenPanel(Common.PersonalInfoDialog);
            Game.Seconds(1);
            return [.. Scenes.FindAll<PersonalInfoItem>().Select(item => item.Node).Where(item => item.GetBelow<Puppet>() is not null)
                .Select(item => item.Name)];
        }
    }

    [Fact]
    public void Only_a_real_picture_from_an_https_address_under_a_plain_id_reaches_the_cache()
    {
        string good = Common.SplicePlayerFBPhotoUrl("1");
        // The one valid download comes first, so that the bad ones under the same id would have a
        // file to overwrite.
        byte[] picture = Download(good, "Ann1")!;
        Network.Serve("https://bad.example/text", _ => WebReply.Ok("no picture"));
        // Lacks its last 2000 bytes, so it begins like a real picture and shows up only if it is
        // read to the end.
        Network.Serve("https://bad.example/cut", _ => WebReply.Ok(picture[..^2000]));
        // Begins with the complete picture but exceeds the size limit, so it has to be refused for
        // its length.
        Network.Serve("https://bad.example/huge", _ => WebReply.Ok([.. picture, .. new byte[PlayerPictures.MaxBytes]]));
        Network.Serve("http://plain.example/", _ => WebReply.Ok(picture));

        string[] bad =
            ["https://bad.example/text", "https://bad.example/cut", "https://bad.example/huge", "http://plain.example/", "12", ""];
        Assert.All(bad, address => Assert.Null(Download(address, "Ann1")));
        // The slash in the id would lead the file into another folder, so the id is refused
        // although the address is good.
        Assert.Null(Download(good, "services/Ann"));
        // A search through all folders finds one file, and it still equals the first download:
        // nothing bad was stored beside it or over it.
        Assert.Equal(picture, File.ReadAllBytes(Assert.Single(Directory.GetFiles(Game.DataFolder, "*.png", SearchOption.AllDirectories))));

        // Returns the bytes stored for the player, or null if the callback never came. The order
        // matters: frames for the reply, then the wait for the disk, then one more frame for the
        // callback.
        byte[]? Download(string address, string player)
        {
            byte[]? stored = null;
            Manager.DownLoadSinglePlayerPic(address, player, id => stored = File.ReadAllBytes(Common.DownloadedPhotoPath(id)!));
            Game.Frames(3);

            // A driven game is ahead of a slow disk.
            Session.Get<DiskQueue>().Wait();
            Game.Frames();
            return stored;
        }
    }

    [Fact]
    public void The_gift_of_welcome_can_be_used_up_only_once()
    {
        IBackend backend = Session.Find<IBackend>()!;
        string? ticket = Manager.GetPlayFabSessionTicket();
        List<bool> granted = [];
        backend.GetInventory(ticket, inventory =>
        {
            // The second request goes out without waiting for the first one's reply, and both name
            // the same item. Single also makes sure that there is just one item to begin with.
            for (int i = 0; i < 2; i++)
                backend.ConsumeItem(ticket, inventory.Value!.Single().ItemInstanceId, 1, reply => granted.Add(reply.Succeeded));
        });
        Game.Frames(3);
        Assert.Equal([true, false], granted);
    }

    [Fact]
    public void The_older_servers_login_names_a_nameless_player_and_keeps_nobody_waiting()
    {
        // The name and the idle status are there straight after the login, without a wait for a
        // server.
        Global.MsgClient.Login();
        Assert.Equal("Robot", Profile().displayName);
        Assert.Equal(EPlayerGameStatus.EPGS_Idle, PlayerStatus.PlayerGS);

        // The substitute name is only for players without one, so "Ann" must survive another
        // login.
        PlayerRuntimeData.PlayerLocalName("Ann");
        Global.MsgClient.Login();
        Assert.Equal("Ann", Profile().displayName);
        // The six arguments appear in their order, 1-0-30-4-7-2, after a leading 0 and before a
        // fixed 1-0-0-0.
        Assert.EndsWith("-0-1-0-30-4-7-2-1-0-0-0", HbLog.CostLine(1, 0, 30, 4, 7, 2));
    }

    /// <summary>
    /// Asks the server instead of reading the local save. The two frames let a change made just
    /// before go out first, and a reply without a profile leaves it waiting until the time limit.
    /// </summary>
    private UserProfile Profile()
    {
        UserProfile? profile = null;
        Game.Frames(2);
        ServerApi.GetUserProfile(new(Manager.GetLocalPlayFabID()), result => profile = result?.userProfile);
        Game.WaitUntil(() => profile is not null);
        return profile!;
    }
}
