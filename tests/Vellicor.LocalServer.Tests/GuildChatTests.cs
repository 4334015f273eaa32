/*
 * Checks who speaks in a guild's chat, when, and in how many different words. The tests join or
 * found a guild through GameWithServer, move its clock by minutes or hours so that the simulated
 * members have time to write, and then pick out the lines about one occasion or read the whole
 * chat. Because members also react to the player's visits, ReadChatOfFirstMinutes looks at the
 * guild again and again and doesn't jump ahead in one step.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>What the members of a guild say in its chat.</summary>
public class GuildChatTests
{
    [Fact]
    public async Task Each_new_member_says_hello_in_words_of_his_own()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int[] newMembers = (await game.GetGuildMemberNumbers())[1..];    // all but the founder

        game.Clock.Now += TimeSpan.FromMinutes(5);
        ChatInfo[] greetings = await game.GetGuildChatAbout("guild newcomer");

        // Comparing the sorted numbers also rules out a second greeting by the same member, since
        // a repeated number would make the lists differ.
        Assert.Equal(newMembers.Order(), greetings.Select(line => line.userNo).Order());
        Assert.Distinct(greetings.Select(line => line.message));
    }

    [Fact]
    public async Task Somebody_welcomes_the_player_who_has_joined_a_guild()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromMinutes(5);

        Assert.Single(await game.GetGuildChatAbout("your guild"));
    }

    /// <summary>
    /// The founder was there before all others. Whether anybody could welcome him in the first minutes is a matter of luck, so he founds several guilds.
    /// </summary>
    [Fact]
    public async Task Nobody_welcomes_the_player_to_a_guild_that_he_has_founded()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        // A wrong welcome that appears only now and then could be missed in one guild, so the
        // check is repeated for eight.
        for (int guild = 1; guild <= 8; guild++)
        {
            await game.CreateGuild($"Night Owls {guild}");
            ChatInfo[] chat = await ReadChatOfFirstMinutes(game);

            // The whole chat is searched, whoever the writer is, for the occasion that the test
            // above expects after joining.
            Assert.DoesNotContain(chat, line => GameWithServer.IsSaidOn("your guild", line));

            await game.LeaveGuild();
            // Without this wait the player couldn't enter the next guild, as he has only just left
            // one.
            game.Clock.Now += TimeSpan.FromHours(CommonDefinition.GUILD_REJOIN_DELAY_HOUR);
        }
    }

    [Fact]
    public async Task When_the_player_gives_something_to_all_members_three_thank_him_in_different_words()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int[] others = (await game.GetGuildMemberNumbers())[1..];

        await SendGifts(game, others);
        // The thanks don't come at once, so most of a day passes before the chat is read.
        game.Clock.Now += TimeSpan.FromHours(18);
        ChatInfo[] thanks = await game.GetGuildChatAbout("guild gift");

        // Intersect drops repeated numbers and whoever is not a receiver, so three different
        // members must have written.
        Assert.Equal(3, thanks.Select(line => line.userNo).Intersect(others).Count());
        // Counts different wordings. Together with the line above, three people must have used
        // three wordings between them.
        Assert.Equal(3, thanks.DistinctBy(line => line.message).Count());
    }

    [Fact]
    public async Task Only_members_write_in_the_chat_of_a_guild()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        UserGuildInfo guild = await game.GetGuild();

        game.Clock.Now += TimeSpan.FromDays(1);
        ChatInfo[] chat = await game.GetGuildChat(guild.guildNo);

        int[] members = await game.GetGuildMemberNumbers();
        // Assert.All passes for an empty list, so there must be some talk first.
        Assert.NotEmpty(chat);
        Assert.All(chat, line => Assert.Contains(line.userNo, members));
    }

    static Task SendGifts(GameWithServer game, int[] receivers)
    {
        // Everybody gets the same small gift, and all of them go out in a single request.
        SendGuildGiftInfo[] gifts = [.. receivers.Select(userNo => new SendGuildGiftInfo { userNo = userNo, assetType = eAssetType.Jewel, amount = 10 })];
        return game.Send(Api.SendGuildGift, new RequestSendGuildGiftClass { sendGuildGiftList = gifts });
    }

    /// <summary>Looks at a new guild every 20 seconds, because simulated players only join it when the player looks, or at the beginning of an hour.</summary>
    static async Task<ChatInfo[]> ReadChatOfFirstMinutes(GameWithServer game)
    {
        // Nine looks of 20 seconds cover the first three minutes.
        for (int look = 0; look < 9; look++)
        {
            game.Clock.Now += TimeSpan.FromSeconds(20);
            // The answer isn't needed. The request itself counts as the player's look, which gives
            // others the occasion to join.
            await game.GetGuild();
        }
        return await game.GetGuildChat((await game.GetGuild()).guildNo);
    }
}
