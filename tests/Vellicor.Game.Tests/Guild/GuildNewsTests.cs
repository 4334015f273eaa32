/*
 * Feeds the game with news about the player's guild and checks the messages, the stored members
 * and the requests that follow. ReceiveNews delivers the news; the tests then answer or lose the
 * requests and often deliver news again, since the game's reaction depends on what it knew before.
 * The tests of the timing count requests for the guild while LetGuildWait lets time pass.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;

namespace Vellicor.Game.Tests;

/// <summary>What the game makes of news about the player's guild, and what it requests because of them.</summary>
public sealed class GuildNewsTests : GuildWindowPlay
{
    [Fact]
    public void A_player_is_told_when_a_guild_accepts_the_application_later()
    {
        // Gives the game a known state without a guild, so that the next news are a change worth a
        // message.
        ReceiveNews(new UserGuildInfo());    // The player is in no guild yet.

        ReceiveNews(new UserGuildInfo { guildNo = 7 });

        Assert.True(WaitForMessage(GuildIsJoined));
    }

    /// <summary>The server learns the new name only with the next save.</summary>
    [Fact]
    public void News_with_the_players_old_name_dont_replace_the_new_one()
    {
        GuildUserInfo player = new() { userNo = DataManager.GetUserNo(), userNickName = "Olgan" };

        // The new name is set before the news arrive, so the game has to prefer it to the older
        // one.
        NicknameAndPortrait.Set("Mirael");
        ReceiveNews(new UserGuildInfo { guildNo = 7, guildMemerList = [player] });

        Assert.Equal("Mirael", Guild.GetGuildMember(DataManager.GetUserNo())!.userNickName);
    }

    [Fact]
    public void When_the_members_heroes_couldnt_be_loaded_the_next_news_of_the_guild_lead_to_another_try()
    {
        ReceiveNews(guildNo: 7);
        LoseAnswer(RequestGuildArmy);

        ReceiveNews(guildNo: 7);

        // One request was lost, the other is the new try. Only the missing answer calls for it, as
        // the news are the same.
        Assert.Equal(2, CountRequests(RequestGuildArmy));
    }

    [Fact]
    public void While_the_members_stay_the_same_their_heroes_arent_loaded_again()
    {
        ReceiveNews(guildNo: 7, members: [Mirael, Olgan]);
        Answer(RequestGuildArmy, new GuildArmyInfoClass());

        // The same members in another order must not count as a change.
        ReceiveNews(guildNo: 7, members: [Olgan, Mirael]);

        Assert.Equal(1, CountRequests(RequestGuildArmy));
    }

    [Fact]
    public void When_somebody_takes_the_place_of_a_member_the_heroes_are_loaded_again()
    {
        ReceiveNews(guildNo: 7, members: [Mirael, Olgan]);
        Answer(RequestGuildArmy, new GuildArmyInfoClass());

        // The number of members stays 2, so comparing numbers alone would miss that Tessa has
        // replaced Olgan.
        ReceiveNews(guildNo: 7, members: [Mirael, Tessa]);

        Assert.Equal(2, CountRequests(RequestGuildArmy));
    }

    /// <summary>When the game was ended between the payment and the delivery, the gift is delivered at the next start, before the guild is loaded.</summary>
    [Fact]
    public void A_gift_waits_until_the_members_of_its_guild_are_loaded()
    {
        GuildGiftOutbox.Instance.Send([new() { userNo = Mirael, amount = 5 }]);
        // Read before the news, which release the gift.
        bool isSentAtOnce = HasSent(SendGuildGift);

        ReceiveNews(guildNo: 7, members: [Mirael]);

        Assert.False(isSentAtOnce);
        Assert.True(HasSent(SendGuildGift));
    }

    [Fact]
    public void Another_account_on_the_same_machine_doesnt_send_the_players_gift()
    {
        GuildGiftOutbox.Instance.Send([new() { userNo = Mirael, amount = 5 }]);

        // Mirael is a member here too, so only the changed user number can hold the gift back.
        DataManager.Instance.userData.userSaveData.no++;    // the user number of another account
        ReceiveNews(guildNo: 7, members: [Mirael]);

        Assert.False(HasSent(SendGuildGift));
    }

    [Fact]
    public void A_player_whose_gift_couldnt_be_sent_reads_that_it_will_be_sent_again()
    {
        GuildGiftOutbox.Instance.Send([new() { userNo = Mirael, amount = 5 }]);
        ReceiveNews(guildNo: 7, members: [Mirael]);

        LoseAnswer(SendGuildGift);

        Assert.True(WaitForMessage(GiftIsSentAgain));
    }

    [Fact]
    public void The_game_asks_for_news_two_minutes_after_the_last_ones()
    {
        ReceiveNews(guildNo: 7);
        int earlierRequests = CountRequests(RequestGuildInfo);

        LetGuildWait(seconds: 119f);
        int requestsInTwoMinutes = CountRequests(RequestGuildInfo) - earlierRequests;
        // 119 and 2 seconds make 121, just over the limit of 120.
        LetGuildWait(seconds: 2f);
        int requestsAfterTwoMinutes = CountRequests(RequestGuildInfo) - earlierRequests;

        Assert.Equal(0, requestsInTwoMinutes);
        Assert.Equal(1, requestsAfterTwoMinutes);
    }

    [Fact]
    public void When_news_come_without_a_request_the_game_waits_two_minutes_before_it_asks_for_more()
    {
        ReceiveNews(guildNo: 7);
        LetGuildWait(seconds: 100f);
        int earlierRequests = CountRequests(RequestGuildInfo);

        // Of the 200 seconds in all, only 100 pass after these news, less than 120.
        ReceiveNews(guildNo: 7);
        LetGuildWait(seconds: 100f);

        Assert.Equal(earlierRequests, CountRequests(RequestGuildInfo));
    }

    [Fact]
    public void When_the_player_changes_something_in_the_guild_the_game_waits_two_minutes_before_it_asks_for_news()
    {
        ReceiveNews(guildNo: 7);
        LetGuildWait(seconds: 100f);
        int earlierRequests = CountRequests(RequestGuildInfo);

        // The data stay the same; the call alone must start the two minutes anew.
        Guild.UpdateGuildInfo(Guild.guildInfo);
        LetGuildWait(seconds: 100f);

        Assert.Equal(earlierRequests, CountRequests(RequestGuildInfo));
    }

    void LetGuildWait(float seconds)
    {
        // Calls Guild.Update once for each frame's time, so the wait can exceed the given seconds
        // by less than one frame. DeltaTime must be positive, or the loop wouldn't end.
        for (float elapsed = 0f; elapsed < seconds; elapsed += play.World.DeltaTime)
            Guild.Update();
    }
}
