namespace Vellicor.LocalServer.Tests;

/// <summary>
/// Two accounts on one machine that play on the same main server. In these tests, Lenka has the account of server 0, and Marek that of server 1.
/// </summary>
public class SecondAccountTests
{
    const string GuildName = "LanternOak";

    [Fact]
    public async Task A_new_account_is_not_taken_for_a_deleted_one()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        int lenka = await SwitchToLenka(game);
        await game.CreateGuild(GuildName);
        game.Clock.Now += TimeSpan.FromHours(30);
        await game.GetGuild();    // others have joined
        await game.Send(Api.DeleteAccount);

        int marek = await game.SwitchToAccount(0, "Marek");
        GuildListInfoClass listedGuild = await JoinGuild(game);
        Assert.NotEqual((lenka, "Marek"), (listedGuild.guildMasterUserNo, listedGuild.guildMasterNickName));
        UserGuildInfo guild = await game.GetGuild();
        Assert.Equal(marek, Assert.Single(guild.guildMemerList!, member => member.userNickName == "Marek").userNo);
        Assert.Contains(guild.guildMemerList!, member => member.userNo == guild.guildMasterNo);
        Assert.Equal(guild.guildMemerList!.Length - 1, (await game.GetGuildTeams()).Length);
    }

    [Fact]
    public async Task Both_accounts_read_each_others_chat_lines()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        int lenka = await SwitchToLenka(game);
        await game.Send(Api.SendChatMessage, new SendChatMessageInfoClass { language = "KR", message = "Hello from Lenka" });
        await SwitchToMarek(game);
        Assert.Equal("Lenka", Assert.Single(await game.GetChat("KR"), line => line.userNo == lenka).userNickname);
    }

    /// <summary>Both have cleared many stages. Lenka is alone at first.</summary>
    [Fact]
    public async Task Only_another_experienced_account_lets_a_player_skip_the_beginners_missions()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await SwitchToLenka(game);
        Assert.False(await CanSkipMissions());
        await SwitchToMarek(game);
        Assert.True(await CanSkipMissions());

        async Task<bool> CanSkipMissions() => (await game.Get<CheckQuestPassableInfoClass>(Api.CheckPassableQuest)).canQuestPass;
    }

    /// <summary>Lenka leads a guild. Marek is expelled from it, or has applied and finds that Lenka has left it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task An_account_can_found_a_guild_after_losing_that_of_the_other(bool hasApplied)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        int marek = await SwitchToMarek(game);
        await SwitchToLenka(game);
        await game.CreateGuild(GuildName, needsApproval: hasApplied);
        await SwitchToMarek(game);
        await JoinGuild(game);
        await SwitchToLenka(game);
        if (hasApplied)
            await game.LeaveGuild();
        else
            await game.ExpelMember(marek);
        game.Clock.Now += TimeSpan.FromDays(8);    // the guild's week has ended

        await SwitchToMarek(game);
        await game.GetMails(marek);
        Assert.Equal(0, (await game.GetGuild()).guildNo);
        await game.CreateGuild("IvyGate");
    }

    /// <summary>
    /// One account sends the other jewels, twice within the same second. The game repeats a request until it gets an answer, even after days, but the other
    /// account must not get the gift again.
    /// </summary>
    [Fact]
    public async Task Gifts_arrive_once()
    {
        const int jewels = 750;
        await using GameWithServer game = await GameWithServer.StartAsync();
        int marek = await SwitchToMarek(game);
        await SwitchToLenka(game);
        await game.CreateGuild(GuildName);
        await SwitchToMarek(game);
        await JoinGuild(game);

        await SwitchToLenka(game);
        SendGuildGiftInfo gift = new() { userNo = marek, assetType = eAssetType.Jewel, amount = jewels };
        string request = new RequestSendGuildGiftClass { sendGuildGiftList = [gift, gift] }.ToJson();
        for (int day = 0; day < 3; day++)
        {
            foreach (string idempotencyKey in (string[])["first", "second"])
                Assert.Equal("OK", (await game.Forms.SendWithKey(idempotencyKey, Api.SendGuildGift, request)).Text);
            game.Clock.Now += TimeSpan.FromDays(1);
        }

        await SwitchToMarek(game);
        MailInfoClass[] mails = await game.GetMails(marek);
        Assert.Equal(4, mails.Count(mail => mail.assetList is [{ assetType: eAssetType.Jewel, amount: jewels }]));
    }

    /// <summary>The master chooses the squad first without the other account, then with it, and hands over a squad without the new master.</summary>
    [Fact]
    public async Task The_chosen_members_and_the_master_fight_for_the_elite()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        int lenka = await SwitchToLenka(game);
        await game.CreateGuild(GuildName);
        int marek = await SwitchToMarek(game);
        await JoinGuild(game);
        game.Clock.Now += TimeSpan.FromHours(30);
        await SwitchToLenka(game);
        int[] otherMembers = [.. (await game.GetGuildMembers()).Select(member => member.userNo).Except([lenka, marek]).Take(3)];
        var squadWithoutMarek = new RequestSetGuildBattleEliteSquad { squad = [lenka, .. otherMembers] };
        await game.Send(Api.RequestSetGuildBattleEliteSquad, squadWithoutMarek);
        await SwitchToMarek(game);
        await game.ExpectRefusal(Api.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = eGuildBattleType.Elite });

        await SwitchToLenka(game);
        await game.Send(Api.RequestSetGuildBattleEliteSquad, new RequestSetGuildBattleEliteSquad { squad = [lenka, marek, .. otherMembers[1..]] });
        await SwitchToMarek(game);
        await CheckMarekFightsForElite();

        await SwitchToLenka(game);
        await game.Send(Api.RequestSetGuildBattleEliteSquad, squadWithoutMarek);
        await game.Send(Api.RequestSetGuildMaster, new RequestSetGuildMaster { userNo = marek });
        await SwitchToMarek(game);
        await CheckMarekFightsForElite();

        async Task CheckMarekFightsForElite() => Assert.Equal(3, (await game.SearchGuildBattle(eGuildBattleType.Elite)).ally!.Length);
    }

    /// <summary>
    /// Both accounts fight side by side. If only the weak one counted, the strong one would win every battle alone. A rebirth has just made the strong one weaker.
    /// </summary>
    [Fact]
    public async Task The_team_of_the_other_account_counts_for_the_strength_of_opponents()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await SwitchToLenka(game);
        await game.SaveWithTeam(highestStage: 500, battlePower: 30_000_000);
        await game.SaveWithTeam(highestStage: 500, battlePower: 3_000_000);
        await game.CreateGuild(GuildName);
        await SwitchToMarek(game);
        await JoinGuild(game);
        float ownSide = GetStrength([await game.LoadSave(), .. await game.GetGuildTeams()]);
        float otherSide = GetStrength((await game.SearchGuildBattle(eGuildBattleType.RepresentativeHero)).opponent!);
        Assert.InRange(otherSide / ownSide, 0.8f, 1f);

        static float GetStrength(SaveDataClass[] teams) => teams.Sum(team => (float)GameWithServer.GetStrength(team)) / MathF.Sqrt(teams.Length);
    }

    [Fact]
    public async Task The_member_with_the_highest_record_follows_a_master_who_leaves()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await SwitchToLenka(game);
        await game.CreateGuild(GuildName);
        int marek = await SwitchToMarek(game);
        UserSaveDataOrgClass player = await game.Load();
        player.realMaxStageLevel = 5000;
        await game.Forms.Save(player, server: 1);
        await JoinGuild(game);
        await SwitchToLenka(game);
        game.Clock.Now += TimeSpan.FromHours(30);
        await game.LeaveGuild();
        await SwitchToMarek(game);
        Assert.Equal(marek, (await game.GetGuild()).guildMasterNo);
    }

    /// <summary>In the present season and in the one before, for a member and for somebody else. Nobody has fought for the elite.</summary>
    [Fact]
    public async Task A_guild_has_the_same_rank_for_everybody()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await SwitchToLenka(game);
        await game.CreateGuild(GuildName);
        int guildNo = (await game.GetGuild()).guildNo;
        await SwitchToMarek(game);
        game.Clock.Now += TimeSpan.FromDays(13);
        await GetRanks();    // also while none of the guild's accounts plays

        await SwitchToLenka(game);
        await game.GetGuild();
        string[] ranksForMember = await GetRanks();
        await SwitchToMarek(game);
        Assert.Equal(ranksForMember, await GetRanks());
        await SwitchToLenka(game);
        await game.LeaveGuild();
        Assert.Equal(ranksForMember, await GetRanks());

        async Task<string[]> GetRanks()
        {
            const int pageCount = 6;
            List<string> ranks = [];
            int[] seasons = (await game.Get<GuildBattleInfoClass>(Api.GetGuildBattleInfo)).seasonCount;
            for (var type = eGuildBattleType.RepresentativeHero; type <= eGuildBattleType.GuildExperience; type++)
                for (int seasonsAgo = 0; seasonsAgo < 2; seasonsAgo++)
                    for (int page = 0; page < pageCount; page++)
                    {
                        var request = new RequestGuildRankingClass { battleType = type, seasonCount = seasons[(int)type - 1] - seasonsAgo, page = page };
                        var ranking = await game.Get<GuildRankingDataClass>(Api.GuildRankingList, request);
                        ranks.AddRange(ranking.rankingList!.Where(row => row.guildNo == guildNo).Select(row => $"{type} {seasonsAgo}: {row.ranking} {row.rating}"));
                    }
            Assert.Equal(4, ranks.Count);
            return [.. ranks];
        }
    }

    /// <summary>
    /// Marek belongs to the guild for two weeks, in which five seasons of three days and two of a week end. The founder plays on for another week, in which
    /// Marek earns nothing more.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Former_members_get_the_rewards_of_their_seasons(bool isExpelled)
    {
        const int rewardCount = 7;
        await using GameWithServer game = await GameWithServer.StartAsync();
        int lenka = await SwitchToLenka(game);
        await game.CreateGuild(GuildName);
        int marek = await SwitchToMarek(game);
        await JoinGuild(game);
        game.Clock.Now += TimeSpan.FromDays(14);
        int pointsBefore = (await game.GetGuild()).guildPoint;
        if (isExpelled)
        {
            await SwitchToLenka(game);
            await game.ExpelMember(marek);
        }
        else
            await game.LeaveGuild();

        // The guild gets its own points for each season, too, but not for each member.
        await SwitchToLenka(game);
        int points = (await game.GetGuild()).guildPoint;
        Assert.InRange(points - pointsBefore, 50 * rewardCount, 2000 * rewardCount);
        Assert.Equal(rewardCount, (await game.GetMails(lenka)).Count(GameWithServer.IsGuildReward));
        Assert.Equal(points, (await game.GetGuild()).guildPoint);
        game.Clock.Now += TimeSpan.FromDays(8);
        await game.GetMails(lenka);
        await SwitchToMarek(game);
        Assert.Equal(rewardCount, (await game.GetMails(marek)).Count(GameWithServer.IsGuildReward));
    }

    /// <summary>Marek is in Lenka's guild. Its life is also calculated while Marek plays, but then nobody can accept the citizens who apply.</summary>
    [Fact]
    public async Task Citizens_only_join_with_the_masters_approval()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        int lenka = await SwitchToLenka(game);
        await game.CreateGuild(GuildName, needsApproval: true);
        int marek = await SwitchToMarek(game);
        await JoinGuild(game);
        game.Clock.Now += TimeSpan.FromMinutes(11);
        await game.GetGuild();
        game.Clock.Now += TimeSpan.FromHours(30);
        Assert.Equal([lenka, marek], (await game.GetGuildMembers()).Select(member => member.userNo));
    }

    /// <summary>Marek has come ten times as far as Lenka. While only he plays, citizens join Lenka's guild, but they fit her.</summary>
    [Fact]
    public async Task Citizens_who_join_are_like_the_guilds_own_player()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await SwitchToLenka(game);
        await game.CreateGuild(GuildName);
        await SwitchToMarek(game);
        UserSaveDataOrgClass player = await game.Load();
        player.realMaxStageLevel = 5000;
        await game.Forms.Save(player, server: 1);
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.Send(Api.GuildRankingList, new RequestGuildRankingClass { battleType = eGuildBattleType.GuildExperience });

        await SwitchToLenka(game);
        GuildUserInfo[] citizens = (await game.GetGuildMembers())[1..];
        Assert.InRange(citizens.Length, 10, 19);
        Assert.InRange(citizens.Average(citizen => citizen.realMaxClearStage), 300, 1000);
    }

    static Task<int> SwitchToLenka(GameWithServer game) => game.SwitchToAccount(0, "Lenka");

    static Task<int> SwitchToMarek(GameWithServer game) => game.SwitchToAccount(1, "Marek");

    /// <summary>Joins the guild that the other account has founded, or applies to it.</summary>
    static async Task<GuildListInfoClass> JoinGuild(GameWithServer game)
    {
        GuildListInfoClass guild = Assert.Single(await game.GetGuildList(GuildName));
        Assert.NotEqual(eRequestGuildJoinResult.Error, (await game.JoinGuild(guild.no)).result);
        return guild;
    }
}
