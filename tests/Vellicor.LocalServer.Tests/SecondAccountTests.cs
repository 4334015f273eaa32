namespace Vellicor.LocalServer.Tests;

/// <summary>
/// Two players with accounts on the same machine and the same main server, who play one after the other. In most tests, one has founded a guild, and his friend
/// is a member.
/// </summary>
public class SecondAccountTests
{
    const string GuildName = "LanternOak";
    const int NoGuild = 0;

    /// <summary>The servers of the accounts within the main server.</summary>
    const int ServerOfFounder = 0, ServerOfFriend = 1;

    static readonly RequestSearchGuildBattleClass searchEliteBattle = new() { battleType = eGuildBattleType.Elite };

    [Fact]
    public async Task When_the_founder_of_a_guild_deletes_his_account_another_member_becomes_the_master()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        int founder = await SwitchToFounder(game);

        await game.Send(Api.DeleteAccount);
        await SwitchToFriend(game);
        UserGuildInfo guild = await game.GetGuild();

        Assert.NotEqual(founder, guild.guildMasterNo);
        Assert.Contains(guild.guildMasterNo, guild.guildMemerList!.Select(member => member.userNo));
    }

    /// <summary>The new account lies on the same server as the deleted one.</summary>
    [Fact]
    public async Task A_new_account_isnt_taken_for_the_deleted_one_of_a_guilds_founder()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        int founder = await SwitchToFounder(game);
        await game.Send(Api.DeleteAccount);

        int newcomer = await game.SwitchToAccount(ServerOfFounder, "Newcomer");
        int guildOfNewcomer = (await game.GetGuild()).guildNo;
        GuildListInfoClass guildOfFounder = await JoinGuild(game);

        Assert.NotEqual(founder, newcomer);
        Assert.Equal(NoGuild, guildOfNewcomer);
        Assert.NotEqual("Newcomer", guildOfFounder.guildMasterNickName);
        Assert.Equal(newcomer, Assert.Single(await game.GetGuildMembers(), member => member.userNickName == "Newcomer").userNo);
    }

    [Fact]
    public async Task A_player_reads_in_the_chat_what_his_friend_has_written_on_the_same_machine()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await SwitchToFounder(game);
        await game.WriteInChat("Hello from the founder", "KR");

        await SwitchToFriend(game);
        ChatInfo[] lines = await game.GetChat("KR");

        Assert.Equal("Founder", Assert.Single(lines, line => line.message == "Hello from the founder").userNickname);
    }

    /// <summary>Both players have cleared 500 stages.</summary>
    [Fact]
    public async Task A_player_can_skip_the_beginners_missions_if_another_account_of_the_machine_is_experienced()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        await SwitchToFounder(game);
        bool canFirstPlayerSkip = await CanSkipMissions(game);
        await SwitchToFriend(game);
        bool canSecondPlayerSkip = await CanSkipMissions(game);

        Assert.False(canFirstPlayerSkip);
        Assert.True(canSecondPlayerSkip);
    }

    [Fact]
    public async Task A_player_who_was_expelled_from_the_others_guild_can_found_his_own()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        int friend = await SwitchToFriend(game);

        await SwitchToFounder(game);
        await game.ExpelMember(friend);
        game.Clock.Now += TimeSpan.FromHours(CommonDefinition.GUILD_REJOIN_DELAY_HOUR);
        await SwitchToFriend(game);
        int guildAfterwards = (await game.GetGuild()).guildNo;
        await game.CreateGuild("IvyGate");

        Assert.Equal(NoGuild, guildAfterwards);
        Assert.Equal("IvyGate", (await game.GetGuild()).guildName);
    }

    [Fact]
    public async Task A_player_who_has_applied_to_the_others_guild_can_found_his_own_when_its_founder_has_left()
    {
        await using GameWithServer game = await StartWithGuildOfBoth(needsApproval: true);

        await SwitchToFounder(game);
        await game.LeaveGuild();
        await SwitchToFriend(game);
        int guildAfterwards = (await game.GetGuild()).guildNo;
        await game.CreateGuild("IvyGate");

        Assert.Equal(NoGuild, guildAfterwards);
        Assert.Equal("IvyGate", (await game.GetGuild()).guildName);
    }

    /// <summary>The game sends a request again until it gets an answer, even after days.</summary>
    [Fact]
    public async Task A_gift_to_another_member_arrives_once_even_if_the_game_sends_it_again_on_the_next_days()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        int friend = await SwitchToFriend(game);
        await SwitchToFounder(game);

        for (int day = 0; day < 3; day++)
        {
            await SendJewels(game, friend, amounts: [750], key: "same request");
            game.Clock.Now += TimeSpan.FromDays(1);
        }

        Assert.Equal(1, await CountMailsWithJewels(game, amount: 750));
    }

    [Fact]
    public async Task Equal_gifts_to_another_member_all_arrive_even_if_they_are_sent_within_a_second()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        int friend = await SwitchToFriend(game);
        await SwitchToFounder(game);

        await SendJewels(game, friend, amounts: [750, 750], key: "two gifts at once");
        await SendJewels(game, friend, amounts: [750], key: "third gift");

        Assert.Equal(3, await CountMailsWithJewels(game, amount: 750));
    }

    /// <summary>The elite squad consists of four members. The master chooses them.</summary>
    [Fact]
    public async Task A_member_who_isnt_in_the_elite_squad_cant_fight_for_it()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        await ChooseEliteSquad(game, withFriend: false);

        await SwitchToFriend(game);

        await game.ExpectRefusal(Api.SearchGuildBattle, searchEliteBattle);
    }

    [Fact]
    public async Task A_member_of_the_elite_squad_fights_together_with_its_three_others()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        await ChooseEliteSquad(game, withFriend: true);

        await SwitchToFriend(game);
        SearchGuildBattleResultClass battle = await game.SearchGuildBattle(eGuildBattleType.Elite);

        Assert.Equal(3, battle.ally!.Length);
    }

    [Fact]
    public async Task A_new_master_fights_for_the_elite_squad_even_if_he_wasnt_chosen_for_it()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        int friend = await SwitchToFriend(game);
        await ChooseEliteSquad(game, withFriend: false);

        await game.Send(Api.RequestSetGuildMaster, new RequestSetGuildMaster { userNo = friend });
        await SwitchToFriend(game);
        SearchGuildBattleResultClass battle = await game.SearchGuildBattle(eGuildBattleType.Elite);

        Assert.Equal(3, battle.ally!.Length);
    }

    /// <summary>If only the weak player counted, the strong one would win every battle for both. After a rebirth, his best team still counts.</summary>
    [Fact]
    public async Task A_guilds_opponents_are_nearly_as_strong_as_all_its_members_even_for_its_weaker_player()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        await SwitchToFounder(game);
        await game.SaveWithTeam(highestStage: 500, battlePower: 30_000_000);
        await game.SaveWithTeam(highestStage: 500, battlePower: 3_000_000);    // after his rebirth

        await SwitchToFriend(game);
        float strengthOfGuild = GetStrength(game, [await game.LoadSave(), .. await game.GetGuildTeams()]);
        float strengthOfOpponents = GetStrength(game, (await game.SearchGuildBattle(eGuildBattleType.RepresentativeHero)).opponent!);

        Assert.InRange(strengthOfOpponents, 0.8f * strengthOfGuild, strengthOfGuild);
    }

    [Fact]
    public async Task The_member_who_has_cleared_most_stages_follows_a_master_who_leaves_the_guild()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        int friend = await SwitchToFriend(game);
        await SaveHighestStageOfFriend(game, 5000);
        await SwitchToFounder(game);
        await WaitForCitizensInGuild(game);

        await game.LeaveGuild();
        await SwitchToFriend(game);

        Assert.Equal(friend, (await game.GetGuild()).guildMasterNo);
    }

    [Fact]
    public async Task The_rankings_show_a_guild_at_the_same_rank_to_a_member_and_to_a_stranger()
    {
        await using GameWithServer game = await StartWithRankedGuild();

        string[] ranksForMember = await GetRanksOfGuild(game);
        await SwitchToFriend(game);
        string[] ranksForStranger = await GetRanksOfGuild(game);

        Assert.Equal(ranksForMember, ranksForStranger);
    }

    [Fact]
    public async Task The_rankings_show_a_guild_at_the_same_rank_after_its_founder_has_left_it()
    {
        await using GameWithServer game = await StartWithRankedGuild();

        string[] ranksBefore = await GetRanksOfGuild(game);
        await game.LeaveGuild();
        string[] ranksAfterwards = await GetRanksOfGuild(game);

        Assert.Equal(ranksBefore, ranksAfterwards);
    }

    /// <summary>The seasons of some guild rankings last three days, those of others a week. All members get a mail with their reward for each.</summary>
    [Theory]
    [InlineData("leaves")]
    [InlineData("is expelled")]
    public async Task A_former_member_still_gets_his_rewards_for_the_seasons_that_ended_before_he_left(string end)
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        int friend = await SwitchToFriend(game);
        game.Clock.Now += TimeSpan.FromDays(14);

        await EndMembership(game, friend, end);
        int founder = await SwitchToFounder(game);
        int rewardsOfFounder = await CountGuildRewards(game, founder);
        game.Clock.Now += TimeSpan.FromDays(8);
        await SwitchToFriend(game);
        int rewardsOfFormerMember = await CountGuildRewards(game, friend);

        Assert.True(rewardsOfFounder > 0);
        Assert.Equal(rewardsOfFounder, rewardsOfFormerMember);
    }

    /// <summary>The guild gets points of its own for each season, with which it pays for research. They come together with the mails of its members.</summary>
    [Fact]
    public async Task A_guild_gets_its_points_for_the_ended_seasons_once_and_not_for_each_of_its_players()
    {
        await using GameWithServer game = await StartWithGuildOfBoth();
        game.Clock.Now += TimeSpan.FromDays(14);

        int friend = await SwitchToFriend(game);
        int pointsWithFirstMails = await ReadMailsAndCountNewPointsOfGuild(game, friend);
        int founder = await SwitchToFounder(game);
        int pointsWithSecondMails = await ReadMailsAndCountNewPointsOfGuild(game, founder);

        Assert.True(pointsWithFirstMails > 0);
        Assert.Equal(0, pointsWithSecondMails);
    }

    /// <summary>A day in the life of the guild is calculated as soon as one of its players looks. Only the master can accept those who apply.</summary>
    [Fact]
    public async Task While_only_a_member_plays_nobody_joins_a_guild_whose_master_decides_who_may_join()
    {
        await using GameWithServer game = await StartWithGuildOfBoth(needsApproval: true);
        await WaitUntilFriendIsAccepted(game);
        int founder = await SwitchToFounder(game);

        int friend = await SwitchToFriend(game);
        game.Clock.Now += TimeSpan.FromHours(30);

        Assert.Equal([founder, friend], await game.GetGuildMemberNumbers());
    }

    /// <summary>Each day in the life of the guild is calculated as soon as somebody on this machine plays, even if he isn't a member.</summary>
    [Fact]
    public async Task Those_who_join_a_guild_fit_its_founder_even_while_only_a_much_stronger_player_plays()
    {
        const int stageOfFounder = 500, stageOfStranger = 5000;
        await using GameWithServer game = await GameWithServer.StartAsync();
        await SwitchToFounder(game);
        await game.CreateGuild(GuildName);

        await SwitchToFriend(game);
        await SaveHighestStageOfFriend(game, stageOfStranger);
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.Send(Api.GuildRankingList, new RequestGuildRankingClass { battleType = eGuildBattleType.GuildExperience });
        await SwitchToFounder(game);
        GuildUserInfo[] citizens = (await game.GetGuildMembers())[1..];

        Assert.NotEmpty(citizens);
        Assert.InRange(citizens.Average(citizen => citizen.realMaxClearStage), stageOfFounder / 2, stageOfFounder * 2);
    }

    static Task<int> SwitchToFounder(GameWithServer game) => game.SwitchToAccount(ServerOfFounder, "Founder");

    static Task<int> SwitchToFriend(GameWithServer game) => game.SwitchToAccount(ServerOfFriend, "Friend");

    /// <summary>Starts a game in which one player has founded a guild, and the other has just joined it. The latter plays at present.</summary>
    /// <param name="needsApproval">Whether the founder decides who may join. Then the other one has only applied.</param>
    static async Task<GameWithServer> StartWithGuildOfBoth(bool needsApproval = false)
    {
        GameWithServer game = await GameWithServer.StartAsync();
        await SwitchToFounder(game);
        await game.CreateGuild(GuildName, needsApproval);
        await SwitchToFriend(game);
        await JoinGuild(game);
        return game;
    }

    /// <summary>Starts a game in which a player has founded a guild 13 days ago, which has ranks in all rankings since then.</summary>
    static async Task<GameWithServer> StartWithRankedGuild()
    {
        GameWithServer game = await GameWithServer.StartAsync();
        await SwitchToFounder(game);
        await game.CreateGuild(GuildName);
        game.Clock.Now += TimeSpan.FromDays(13);
        await game.GetGuild();    // calculates what has happened in the guild
        return game;
    }

    /// <summary>Joins the guild that the other account has founded, or applies to it.</summary>
    static async Task<GuildListInfoClass> JoinGuild(GameWithServer game)
    {
        GuildListInfoClass guild = Assert.Single(await game.GetGuildList(GuildName));
        Assert.NotEqual(eRequestGuildJoinResult.Error, (await game.JoinGuild(guild.no)).result);
        return guild;
    }

    /// <summary>A player who has applied to a guild becomes a member within ten minutes.</summary>
    static async Task WaitUntilFriendIsAccepted(GameWithServer game)
    {
        game.Clock.Now += TimeSpan.FromMinutes(11);
        Assert.Equal(GuildName, (await game.GetGuild()).guildName);
    }

    /// <summary>Lets a day pass, after which about ten citizens have joined the guild.</summary>
    static async Task WaitForCitizensInGuild(GameWithServer game)
    {
        game.Clock.Now += TimeSpan.FromHours(30);
        Assert.InRange((await game.GetGuildMembers()).Length, 10, 20);
    }

    static async Task<bool> CanSkipMissions(GameWithServer game) => (await game.Get<CheckQuestPassableInfoClass>(Api.CheckPassableQuest)).canQuestPass;

    /// <summary>Sends gifts to another member of the guild with one request. With the same key, it is the same request again.</summary>
    static async Task SendJewels(GameWithServer game, int receiver, int[] amounts, string key)
    {
        SendGuildGiftInfo[] gifts = [.. amounts.Select(amount => new SendGuildGiftInfo { userNo = receiver, assetType = eAssetType.Jewel, amount = amount })];
        ServerAnswer answer = await game.Forms.SendWithKey(key, Api.SendGuildGift, new RequestSendGuildGiftClass { sendGuildGiftList = gifts }.ToJson());
        Assert.Equal("OK", answer.Text);
    }

    static async Task<int> CountMailsWithJewels(GameWithServer game, int amount)
    {
        int friend = await SwitchToFriend(game);
        return (await game.GetMails(friend)).Count(mail => mail.assetList is [{ assetType: eAssetType.Jewel } asset] && asset.amount == amount);
    }

    /// <summary>The founder chooses an elite squad of himself and three others.</summary>
    static async Task ChooseEliteSquad(GameWithServer game, bool withFriend)
    {
        int friend = await SwitchToFriend(game);
        int founder = await SwitchToFounder(game);
        await WaitForCitizensInGuild(game);
        int[] citizens = [.. (await game.GetGuildMemberNumbers()).Except([founder, friend])];
        int[] squad = withFriend ? [founder, friend, .. citizens[..2]] : [founder, .. citizens[..3]];
        await game.Send(Api.RequestSetGuildBattleEliteSquad, new RequestSetGuildBattleEliteSquad { squad = squad });
    }

    /// <summary>How strong teams are that fight together. It grows with the square root of their number.</summary>
    static float GetStrength(GameWithServer game, SaveDataClass[] teams)
    {
        game.EnterWorld();
        return teams.Sum(team => (float)GameWithServer.GetStrength(team)) / MathF.Sqrt(teams.Length);
    }

    static async Task SaveHighestStageOfFriend(GameWithServer game, int highestStage)
    {
        UserSaveDataOrgClass player = await game.Load();
        player.realMaxStageLevel = highestStage;
        await game.Forms.Save(player, server: ServerOfFriend);
    }

    /// <summary>The ranks and points of the guild in all rankings but that of the elite battles, in the present season and in the one before.</summary>
    static async Task<string[]> GetRanksOfGuild(GameWithServer game)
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
                    ranks.AddRange(ranking.rankingList!.Where(row => row.guildName == GuildName).Select(row => $"{type} {seasonsAgo}: {row.ranking} {row.rating}"));
                }
        Assert.Equal(4, ranks.Count);
        return [.. ranks];
    }

    static async Task EndMembership(GameWithServer game, int member, string end)
    {
        if (end == "leaves")
        {
            await game.LeaveGuild();
            return;
        }
        await SwitchToFounder(game);
        await game.ExpelMember(member);
    }

    /// <summary>The number of mails with rewards for seasons of guild rankings that have ended.</summary>
    static async Task<int> CountGuildRewards(GameWithServer game, int userNo) => (await game.GetMails(userNo)).Count(GameWithServer.IsGuildReward);

    static async Task<int> ReadMailsAndCountNewPointsOfGuild(GameWithServer game, int userNo)
    {
        int pointsBefore = (await game.GetGuild()).guildPoint;
        await game.GetMails(userNo);
        return (await game.GetGuild()).guildPoint - pointsBefore;
    }
}
