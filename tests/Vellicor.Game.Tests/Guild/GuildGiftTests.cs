/*
 * Plays the window for guild gifts and the outbox that sends the paid shares, with a server whose
 * answers the tests decide. The tests of the window choose the smallest package and read the rows
 * and switches of the members. The tests of the outbox pass the window by: SendGift hands shares
 * straight to GuildGiftOutbox, and the recorded requests show who gets them and under which key.
 * Together they fix its rules: one request at a time, a repetition under the same key while the
 * outcome is unknown, and no repetition after an OK.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;

namespace Vellicor.Game.Tests;

/// <summary>The window in which the player buys jewels for several members of the guild, and how the game sends their shares.</summary>
public sealed class GuildGiftTests : GuildWindowPlay
{
    /// <summary>The jewels in the smallest package.</summary>
    const int PackageSize = 5200;

    /// <summary>
    /// Inactive rows are left out, so an empty result means that the list of members isn't shown.
    /// </summary>
    static IEnumerable<PersonRow> ShownMembers => Window.GetComponentsInChildren<PersonRow>().Where(row => row.Object.IsActive);

    /// <summary>What the list of members says about the player, who comes first.</summary>
    static string PlayersRow => ShownMembers.First().Read();

    /// <summary>
    /// Filters the server's requests again at each use, so a test that reads it after a wait sees
    /// those sent meanwhile, too.
    /// </summary>
    IEnumerable<ServerPlay.SentRequest> SentGifts => play.Server.Requests.Where(request => request.IsFor(SendGuildGift));

    /// <summary>The members for whom the gifts of the last request are.</summary>
    IEnumerable<int> LastReceivers => Json.Read<RequestSendGuildGiftClass>(SentGifts.Last().Data).sendGuildGiftList!.Select(gift => gift.userNo);

    [Fact]
    public void Each_time_the_window_opens_the_player_first_chooses_a_package()
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildGift);
        ChoosePackage();
        // Closes the window while it shows the members, so that a window that kept its page would
        // be noticed when it opens again.
        CloseWindows();

        OpenWindow(eWindowType.GuildGift);

        Assert.Empty(ShownMembers);
        Assert.DoesNotContain(Locale.Text(Captions.PayAndSendGifts), LoadedTexts);
    }

    [Fact]
    public void While_nobody_else_is_selected_the_player_gets_the_whole_package()
    {
        // The player counts as a member, so the list shows him and Mirael.
        LeadGuild(memberCount: 2);
        OpenWindow(eWindowType.GuildGift);

        ChoosePackage();

        Assert.Equal(2, ShownMembers.Count());
        Assert.Contains(Phrase.Amount(eAssetType.Jewel, PackageSize), PlayersRow, StringComparison.Ordinal);
        Assert.DoesNotContain(PackageSize.ToNumberFormat(), Window.Find<PersonRow>("Mirael").Read(), StringComparison.Ordinal);
        CheckThatNoRowCoversAnother();
    }

    [Fact]
    public void Three_people_who_share_a_package_get_a_third_each_rounded_up()
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildGift);
        ChoosePackage();

        Touch(FindSwitch("Mirael"));
        Touch(FindSwitch("Olgan"));

        // The player shares with Mirael and Olgan: 5,200 / 3 = 1,733.3, rounded up to 1,734. The
        // three shares add up to 5,202, two more than the package.
        string third = Phrase.Amount(eAssetType.Jewel, 1734);    // of 5,200
        Assert.Contains(third, PlayersRow, StringComparison.Ordinal);
        Assert.Contains(third, Window.Find<PersonRow>("Mirael").Read(), StringComparison.Ordinal);
        Assert.Contains(third, Window.Find<PersonRow>("Olgan").Read(), StringComparison.Ordinal);
    }

    [Fact]
    public void A_switch_selects_all_members_at_once()
    {
        LeadGuild(memberCount: 3);
        OpenWindow(eWindowType.GuildGift);
        ChoosePackage();

        Touch(Window.Find<OptionSwitch>(SelectAll).Object.GetComponentsInChildren<Toggle>().Single());

        Assert.True(FindSwitch("Mirael").IsOn);
        Assert.True(FindSwitch("Olgan").IsOn);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void From_the_members_the_back_key_and_a_button_lead_back_to_the_packages(bool usesKey)
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildGift);
        ChoosePackage();

        if (usesKey)
            World.Current.PressBack();
        else
            Touch(Captions.PreviousPage);
        Wait(seconds: 0.1f);

        // The back key goes only one page back; the window itself has to stay open.
        Assert.Equal(eWindowType.GuildGift, ShownWindow);
        Assert.Empty(ShownMembers);
    }

    [Fact]
    public void On_a_machine_without_purchases_a_touched_package_says_so()
    {
        LeadGuild();
        IAPManager.Instance.Service = new NoPurchases();
        OpenWindow(eWindowType.GuildGift);

        ChoosePackage();

        Assert.True(WaitForMessage(CantBuyOnThisMachine));
        Assert.Empty(ShownMembers);
    }

    [Fact]
    public void While_some_gifts_are_being_sent_later_ones_wait()
    {
        ReceiveNews(guildNo: 7, members: [Mirael, Olgan]);

        SendGift(Mirael);
        // Nothing has answered the first request yet, so this gift has to wait in the outbox.
        SendGift(Olgan);

        Assert.Equal(1, CountRequests(SendGuildGift));
        Assert.Equal([Mirael], LastReceivers);
    }

    /// <summary>The server takes a second request with the same key for a repetition of the first one.</summary>
    [Fact]
    public void When_the_server_has_some_gifts_those_that_have_waited_are_sent_under_a_key_of_their_own()
    {
        ReceiveNews(guildNo: 7, members: [Mirael, Olgan]);
        SendGift(Mirael);
        SendGift(Olgan);

        Answer(SendGuildGift, "OK");
        Wait(seconds: 0.2f);

        Assert.Equal([Olgan], LastReceivers);
        Assert.Distinct(SentGifts.Select(request => request.Key));
    }

    /// <summary>The server recognises a repeated request by its key.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Gifts_whose_answer_cant_be_read_are_sent_again_under_the_same_key(bool hasNewsOfGuild)
    {
        ReceiveNews(guildNo: 7, members: [Mirael]);
        SendGift(Mirael);
        // After such an answer the game can't know whether the server has handed out the gifts. A
        // repetition under a new key could give them twice.
        AnswerWithWebPage(SendGuildGift);

        // Either event leads to the repetition: news of the guild, or half a minute, which 31
        // seconds just exceed.
        if (hasNewsOfGuild)
            ReceiveNews(guildNo: 7, members: [Mirael]);
        else
            Wait(seconds: 31f);

        Assert.Equal(2, SentGifts.Count());
        Assert.Single(SentGifts.Select(request => request.Key).Distinct());
    }

    [Fact]
    public void Gifts_that_the_server_has_arent_sent_again()
    {
        ReceiveNews(guildNo: 7, members: [Mirael]);
        SendGift(Mirael);
        Answer(SendGuildGift, "OK");

        // Both events that repeat an unclear request happen here, and neither may send a confirmed
        // one again.
        ReceiveNews(guildNo: 7, members: [Mirael]);
        Wait(seconds: 31f);

        Assert.Single(SentGifts);
    }

    /// <summary>The server refuses all gifts of a request if one of them is for somebody who isn't in the guild.</summary>
    [Fact]
    public void When_one_of_two_members_has_left_the_guild_the_other_one_still_gets_the_gift()
    {
        ReceiveNews(guildNo: 7, members: [Mirael, Olgan]);
        SendGift(Mirael, Olgan);

        Refuse(SendGuildGift, "Only members get a gift.");
        // The refused gifts go out again only after this news, which says who is still a member.
        // Mirael's share is left out, so the server has no more reason to refuse Olgan's.
        ReceiveNews(guildNo: 7, members: [Olgan]);

        Assert.Equal([Olgan], LastReceivers);
    }

    /// <summary>Touches the button of the smallest package, which leads to the list of members.</summary>
    static void ChoosePackage() => Window.Find<ListRow>(PackageSize.ToNumberFormat()).Touch(Captions.Choose);

    /// <summary>
    /// Fails for a row without a switch, such as the player's own.
    /// </summary>
    static Toggle FindSwitch(string member) => Window.Find<PersonRow>(member).Object.GetComponentsInChildren<Toggle>().Single();

    /// <summary>Hands over gifts that the player has paid.</summary>
    static void SendGift(params int[] receivers)
    {
        // The receivers of one call share a request, while a second call makes gifts that may have
        // to wait. The amount is the same for all, since the tests look only at receivers and
        // keys.
        GuildGiftOutbox.Instance.Send([.. receivers.Select(userNo => new SendGuildGiftInfo { userNo = userNo, amount = 750 })]);
        Wait(seconds: 0.2f);
    }
}
