namespace Vellicor.LocalServer.Tests;

/// <summary>The members of a guild, as the player gets to know them.</summary>
public class GuildMemberTests
{
    /// <summary>The player looks at a new guild every twenty minutes. Citizens join it while the player looks, or at the beginning of an hour.</summary>
    [Fact]
    public async Task Citizens_do_nothing_for_a_guild_before_they_join_it()
    {
        const int hours = 26;    // until the next morning
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 5, 8, 0, 0, TimeSpan.Zero);    // many citizens come online for the first time on this day
        await game.CreateGuild();
        DateTime lastLook = game.Clock.Now.DateTime;
        var earliestJoiningTimes = new Dictionary<int, DateTime> { [1] = lastLook };
        for (int look = 0; look < hours * 3; look++)
        {
            game.Clock.Now += TimeSpan.FromMinutes(20);
            DateTime now = game.Clock.Now.DateTime;
            bool hasHourBegun = now.Hour != lastLook.Hour;
            foreach (int member in await game.GetGuildMemberNumbers())
                earliestJoiningTimes.TryAdd(member, hasHourBegun ? lastLook : now);
            lastLook = now;
        }
        GuildExperienceLogClass[] log = (await game.Get<GuildExperienceLogDataClass>(Api.RequestGuildExperienceLog, "{}")).logList!;
        Assert.InRange(log.Length, 10, 50);
        Assert.All(log, entry => Assert.InRange(entry.logTime!.ToDateTime(), earliestJoiningTimes[entry.userNo], lastLook));

        // However often the player looks, everything happens once.
        Assert.Distinct(log.Select(entry => (entry.userNo, entry.guildExpLogType, entry.logTime)));
        Assert.Distinct((await game.GetGuildBattleLog(eBattleLogType.Attack)).Select(battle => (battle.attacker!.userNo, battle.date)));
        Assert.Distinct((await game.GetGuildBattleLog(eBattleLogType.Defence)).Select(battle => battle.date));
    }

    /// <summary>The first citizen joins within two minutes. Those come first who are online and speak the player's language.</summary>
    [Fact]
    public async Task The_first_members_of_a_guild_can_talk_with_its_founder()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.CreateGuild();
        for (int members = 2; members <= 4; members++)
        {
            game.Clock.Now += TimeSpan.FromMinutes(members == 2 ? 2 : 14);
            GuildUserInfo[] list = await game.GetGuildMembers();
            GuildUserInfo founder = list[0], newMember = list[^1];
            Assert.All([founder, newMember], member => Assert.Equal((game.Clock.Now.DateTime, "kr"), (member.lastSaveTime!.ToDateTime(), member.location)));
        }
    }

    /// <summary>Whoever joins a guild says hello, each in other words. If it is the player, the others do.</summary>
    [Fact]
    public async Task New_members_are_welcomed()
    {
        Phrasebook book = Phrasebook.GetForCountry("KR");
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int[] newMembers = (await game.GetGuildMemberNumbers())[1..];
        ChatInfo[] greetings = await GetLines("guild newcomer");
        Assert.Equal(newMembers.Order(), greetings.Select(line => line.userNo).Order());
        Assert.Distinct(greetings.Select(line => line.message));
        Assert.Empty(await GetLines("your guild"));    // the player has founded it

        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromHours(10);
        await game.JoinOpenGuild();
        Assert.Single(await GetLines("your guild"));

        async Task<ChatInfo[]> GetLines(string occasion)
        {
            game.Clock.Now += TimeSpan.FromMinutes(5);
            string[] firstLines = [.. book[occasion].Select(dialogue => dialogue[0].Text.Replace("{name}", "Hero1"))];
            return [.. (await game.GetGuildChat((await game.GetGuild()).guildNo)).Where(line => firstLines.Contains(line.message))];
        }
    }

    /// <summary>Up to three members thank for a gift when they are next online, each in other words.</summary>
    [Fact]
    public async Task Some_members_thank_for_a_gift()
    {
        const int thankingMembers = 3;
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int guildNo = (await game.GetGuild()).guildNo;
        int[] receivers = (await game.GetGuildMemberNumbers())[1..];
        SendGuildGiftInfo[] gifts = [.. receivers.Select(userNo => new SendGuildGiftInfo { userNo = userNo, assetType = eAssetType.Jewel, amount = 10 })];
        await game.Send(Api.SendGuildGift, new RequestSendGuildGiftClass { sendGuildGiftList = gifts });
        game.Clock.Now += TimeSpan.FromHours(18);
        string[] words = [.. Phrasebook.GetForCountry("KR")["guild gift"].Select(dialogue => dialogue[0].Text.Replace("{name}", "Hero1"))];
        ChatInfo[] thanks = [.. (await game.GetGuildChat(guildNo)).Where(line => words.Contains(line.message))];
        Assert.Equal(thankingMembers, thanks.DistinctBy(line => line.message).Count());
        Assert.Equal(thankingMembers, thanks.Select(line => line.userNo).Intersect(receivers).Count());
    }

    /// <summary>The lead over the other members decides how much larger the player's share of a reward is.</summary>
    [Theory]
    [InlineData(0, 0f)]
    [InlineData(4, 0.5f)]
    [InlineData(9, 1f)]
    public void Research_counts_by_how_many_members_have_done_less(int playerHours, float expectedLead)
    {
        const int player = 1;
        int[] hours = [playerHours, 1, 3, 5, 7];
        var guild = new Guild
        {
            members = [.. Enumerable.Range(player, hours.Length)],
            hours = [.. hours.Select((hours, index) => new MemberResearchHours { userNo = player + index, hours = hours })],
        };
        var request = new ServerRequest(new Uri(LocalGameServer.Address), Form: [], IdempotencyKey: null);
        var context = new RequestContext(realm: null!, MainServers.Recommended, request) { Account = Account.None with { UserNo = player } };
        Assert.Equal(expectedLead, GuildRequests.GetResearchLead(context, guild));
    }

    /// <summary>The player chooses a hero who stands for him in the guild. The next save contains the choice, and perhaps already another one.</summary>
    [Fact]
    public async Task The_guild_sees_the_hero_whom_the_player_has_chosen_last()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.CreateGuild();
        Assert.Equal(eUnitID.GrandKnight, await GetShownHero());
        await game.Send(Api.RequestChangeRepresentationHero, new RequestChangeRepresentationHeroClass { heroUnitID = eUnitID.Lord });
        Assert.Equal(eUnitID.Lord, await GetShownHero());

        UserSaveDataOrgClass player = await game.Load();
        player.representationHeroID = (int)eUnitID.Champion;
        await game.Save(player);
        Assert.Equal(eUnitID.Champion, await GetShownHero());

        async Task<eUnitID> GetShownHero() => (await game.GetGuildMembers())[0].representationHeroID;
    }
}
