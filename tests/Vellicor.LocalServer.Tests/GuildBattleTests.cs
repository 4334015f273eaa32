namespace Vellicor.LocalServer.Tests;

/// <summary>Battles between guilds, their seasons, formations and elite squads.</summary>
public class GuildBattleTests
{
    [Fact]
    public async Task A_battle_starts_with_its_ticket_and_is_in_the_log_when_it_is_over()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.SearchGuildBattle(eGuildBattleType.RepresentativeHero);
        Assert.Equal((0, 0, 0), await CountBattles());
        int matchNo = (await game.SearchGuildBattle(eGuildBattleType.RepresentativeHero)).pvpNo;
        await game.Send(Api.ConsumeGuildBattleTicket);
        Assert.Equal((0, 0, 0), await CountBattles());

        game.Clock.Now += TimeSpan.FromSeconds(10);
        Assert.Equal((0, 1, 1), await CountBattles());    // without a reported win, the battle counts as lost
        await ReportWin(game, matchNo);
        Assert.Equal((1, 0, 1), await CountBattles());
        Assert.Equal(1005, (await game.GetGuildBattleInfo()).rankRating[(int)eGuildBattleType.RepresentativeHero]);

        async Task<(int Won, int Lost, int InLog)> CountBattles()
        {
            GuildCurrentBattleInfoClass results = await game.GetGuildBattleInfo();
            GuildBattleLogInfoClass[] log = await game.GetGuildBattleLog(eBattleLogType.Attack);
            return (results.totalWin, results.totalLose, log.Count(battle => battle.attacker!.userNo == 1));
        }
    }

    /// <summary>Ratings begin at 1000. A victory or a successful defence adds 5 points, a lost attack costs 3. After some hours, the logs still contain all battles.</summary>
    [Fact]
    public async Task The_rating_and_the_experience_of_a_guild_are_the_sum_of_its_logs()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 5, 0, 0, 0, TimeSpan.Zero);    // a season begins
        await game.CreateGuild();
        game.Clock.Now += TimeSpan.FromHours(1);
        await WinBattle(game, eGuildBattleType.RepresentativeHero);
        game.Clock.Now += TimeSpan.FromHours(27);

        UserGuildInfo guild = await game.GetGuild();
        GuildBattleLogInfoClass[] attacks = await game.GetGuildBattleLog(eBattleLogType.Attack);
        GuildBattleLogInfoClass[] defences = await game.GetGuildBattleLog(eBattleLogType.Defence);
        int wins = attacks.Count(IsWon), defeats = attacks.Length - wins;
        GuildCurrentBattleInfoClass results = await game.GetGuildBattleInfo();
        Assert.True(wins > 1 && defeats > 0 && defences.Any(IsWon));
        Assert.NotEqual(defences.Count(IsWon), defences.Length - defences.Count(IsWon));    // otherwise, it wouldn't matter which of them count
        Assert.Equal((wins, defeats), (results.totalWin, results.totalLose));
        Assert.Equal(1000 + 5 * (wins + defences.Count(IsWon)) - 3 * defeats, results.rankRating[(int)eGuildBattleType.RepresentativeHero]);

        GuildExperienceLogClass[] log = (await game.Get<GuildExperienceLogDataClass>(Api.RequestGuildExperienceLog, "{}")).logList!;
        int experience = log.Sum(entry => CommonDefinition.GetGuildIncreaseExpAmount(entry.guildExpLogType));
        Assert.Equal((experience, experience), (guild.guildExperience, guild.guildPoint));
        Assert.Equal(wins, log.Count(entry => entry.guildExpLogType == eGuildExperienceLogType.MemberGuildBattleWin));

        static bool IsWon(GuildBattleLogInfoClass battle) => battle.result == eBattleResult.Win;
    }

    /// <summary>The game saves as soon as a battle starts. If no save knows the battle, the game has ended before it.</summary>
    [Theory]
    [InlineData(false, 5, 0)]
    [InlineData(true, 4, 1)]
    public async Task A_ticket_comes_back_if_its_battle_did_not_take_place(bool isSaved, int ticketsLeft, int lostBattles)
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        UserSaveDataOrgClass player = await game.Load();
        await game.SearchGuildBattle(eGuildBattleType.RepresentativeHero);
        await game.Send(Api.ConsumeGuildBattleTicket);
        if (isSaved)
            await game.Save(player);
        game.Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(1, (await game.GetGuildBattleInfo()).totalLose);    // at first, the battle counts as lost in any case
        await game.Load();
        Assert.Equal(ticketsLeft, (await game.GetGuild()).battleTicketCount);
        Assert.Equal(lostBattles, (await game.GetGuildBattleInfo()).totalLose);
    }

    /// <summary>The player uses two tickets in the morning, and can join another guild on the same evening.</summary>
    [Fact]
    public async Task Another_guild_brings_no_new_tickets()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 5, 8, 0, 0, TimeSpan.Zero);
        await game.JoinOpenGuild();
        await game.Send(Api.ConsumeGuildBattleTicket);
        await game.Send(Api.ConsumeGuildBattleTicket);
        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromHours(11);
        await game.JoinOpenGuild();
        Assert.Equal(3, (await game.GetGuild()).battleTicketCount);

        for (int ticket = 0; ticket < 3; ticket++)
        {
            await game.Send(Api.CheckDoGuildBattle);
            await game.Send(Api.ConsumeGuildBattleTicket);
        }
        await game.ExpectRefusal(Api.CheckDoGuildBattle);
        await game.ExpectRefusal(Api.ConsumeGuildBattleTicket);
        game.Clock.Now += TimeSpan.FromHours(5);    // the next day has begun
        Assert.Equal(5, (await game.GetGuild()).battleTicketCount);
    }

    /// <summary>The only match and the only guild battle of a season count as lost at first. But no save knows them, so they are undone.</summary>
    [Fact]
    public async Task Undone_battles_leave_no_trace_in_the_rankings()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(2);
        await ChooseEliteSquad(game);
        await game.SearchMatch(ePvPType.Season);
        await game.SearchGuildBattle(eGuildBattleType.Elite);
        await game.Send(Api.ConsumeGuildBattleTicket);
        game.Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Equal((true, true), await AreRanked());
        await game.Load();
        Assert.Equal((false, false), await AreRanked());

        async Task<(bool IsPlayerRanked, bool IsGuildRanked)> AreRanked()
        {
            int playerRank = (await game.GetPvPInfo()).ranking[(int)ePvPType.Season];
            int guildRank = (await game.GetGuildBattleInfo()).rankRanking[(int)eGuildBattleType.Elite];
            return (playerRank != CommonDefinition.NOT_RANKED, guildRank != CommonDefinition.NOT_RANKED);
        }
    }

    /// <summary>
    /// The squad has fought all season long. On the last evening, the player closes the game just before a battle of his own. When he comes back, the guild's log
    /// only has newer battles.
    /// </summary>
    [Fact]
    public async Task An_undone_battle_does_not_cost_the_guild_the_reward_of_its_squad()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now = new(2026, 3, 6, 8, 0, 0, TimeSpan.Zero);
        await ChooseEliteSquad(game);

        game.Clock.Now = new(2026, 3, 9, 22, 0, 0, TimeSpan.Zero);
        await game.SearchGuildBattle(eGuildBattleType.Elite);
        await game.Send(Api.ConsumeGuildBattleTicket);
        game.Clock.Now += TimeSpan.FromDays(6);
        await game.Load();

        Assert.Contains(await game.GetMails(), mail => mail.title.StartsWith("길드 엘리트전: ", StringComparison.Ordinal));
    }

    /// <summary>When the player joins a guild, its results aren't calculated any more, but stored. It must not lose its rank by that.</summary>
    [Theory]
    [InlineData(eGuildBattleType.RepresentativeHero)]
    [InlineData(eGuildBattleType.Elite)]
    [InlineData(eGuildBattleType.GuildExperience)]
    public async Task A_guild_keeps_its_rank_when_the_player_joins_it(eGuildBattleType type)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromDays(16.5);
        int season = (await game.Get<GuildBattleInfoClass>(Api.GetGuildBattleInfo)).seasonCount[(int)type - 1];
        HashSet<int> openGuilds = [.. (await game.GetGuildList()).Where(guild => !guild.guildManualJoin).Select(guild => guild.no)];
        int[] ranking = await GetRanking(game, type, season), earlierRanking = await GetRanking(game, type, season - 2);
        Assert.NotEqual(ranking, earlierRanking);
        int guildNo = ranking.First(openGuilds.Contains);
        await game.JoinGuild(guildNo);
        await game.GetGuild();
        CheckRank(ranking, await GetRanking(game, type, season));
        CheckRank(earlierRanking, await GetRanking(game, type, season - 2));

        // Stored guilds come first among those with the same rating, so the guild can move up a little.
        void CheckRank(int[] rankingBefore, int[] rankingNow)
        {
            int rankBefore = Array.IndexOf(rankingBefore, guildNo);
            Assert.InRange(Array.IndexOf(rankingNow, guildNo), Math.Max(0, rankBefore - 8), rankBefore + 3);
        }
    }

    /// <summary>The numbers of the guilds on the first pages of a season's ranking, the best one first.</summary>
    static async Task<int[]> GetRanking(GameWithServer game, eGuildBattleType type, int season)
    {
        const int pageCount = 5;
        List<int> guilds = [];
        for (int page = 0; page < pageCount; page++)
        {
            var request = new RequestGuildRankingClass { battleType = type, seasonCount = season, page = page };
            guilds.AddRange((await game.Get<GuildRankingDataClass>(Api.GuildRankingList, request)).rankingList!.Select(row => row.guildNo));
        }
        return [.. guilds];
    }

    /// <summary>Members fight on while the player is away. In four weeks, ten seasons of three days end, and four of a week.</summary>
    [Fact]
    public async Task A_player_who_was_away_gets_the_rewards_of_all_seasons()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromHours(20);
        await game.GetGuild();
        game.Clock.Now += TimeSpan.FromDays(28);
        const int seasons = 10 + 4, minPoints = 50, maxPoints = 2000;
        int pointsBefore = (await game.GetGuild()).guildPoint;
        Assert.Equal(seasons, (await game.GetMails()).Count(GameWithServer.IsGuildReward));
        Assert.InRange((await game.GetGuild()).guildPoint - pointsBefore, seasons * minPoints, seasons * maxPoints);

        // Members win a little more than half of their battles.
        GuildCurrentBattleInfoClass results = await game.GetGuildBattleInfo();
        Assert.InRange((float)results.totalWin / (results.totalWin + results.totalLose), 0.51f, 0.59f);
        Assert.Equal(50, (await game.Get<GuildExperienceLogDataClass>(Api.RequestGuildExperienceLog, "{}")).logList!.Length);    // the newest entries

        // The rankings of these seasons can still be read when the next ones have begun.
        int guildNo = (await game.GetGuild()).guildNo;
        int season = (await game.Get<GuildBattleInfoClass>(Api.GetGuildBattleInfo)).seasonCount[(int)eGuildBattleType.GuildExperience - 1];
        game.Clock.Now += TimeSpan.FromDays(7);
        await game.GetGuild();
        Assert.Contains(guildNo, await GetRanking(game, eGuildBattleType.GuildExperience, season - 1));
    }

    /// <summary>
    /// A battle begins a few minutes before the end of a season, and can still be won after it. So the reward waits for it, unless the player leaves the guild.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task The_reward_of_a_season_waits_for_the_last_battle(bool leavesGuild)
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now = new(2026, 3, 4, 23, 55, 0, TimeSpan.Zero);
        await game.SearchGuildBattle(eGuildBattleType.RepresentativeHero);
        await game.Send(Api.ConsumeGuildBattleTicket);
        game.Clock.Now += TimeSpan.FromMinutes(7);
        if (leavesGuild)
            await game.LeaveGuild();
        Assert.Equal(leavesGuild, await HasReward());
        game.Clock.Now += TimeSpan.FromMinutes(7);
        Assert.True(await HasReward());

        async Task<bool> HasReward() => (await game.GetMails()).Any(GameWithServer.IsGuildReward);
    }

    /// <summary>The log doesn't change when the player grows stronger.</summary>
    [Fact]
    public async Task Attacks_stay_in_the_log_as_they_were()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(2);
        HashSet<string> attacks = await GetAttacks();
        Assert.InRange(attacks.Count, 15, 60);
        await game.SaveWithTeam(highestStage: 5000, battlePower: 1_000_000);
        game.Clock.Now += TimeSpan.FromHours(5);
        Assert.Superset(attacks, await GetAttacks());

        async Task<HashSet<string>> GetAttacks()
        {
            var attacksOnPlayer = await game.Get<BattleLogDataClass>(Api.BattleLogList, new RequestBattleLogClass { logType = eBattleLogType.Defence });
            GuildBattleLogInfoClass[] attacksOnGuild = await game.GetGuildBattleLog(eBattleLogType.Defence);
            return
            [
                .. attacksOnPlayer.battleLogList!.Select(battle => $"{battle.date} {battle.userNo} {battle.result}"),
                .. attacksOnGuild.Select(battle => $"{battle.date} {battle.attacker!.userNo} {battle.result}"),
            ];
        }
    }

    /// <summary>The game saves the attack formation with each search. Somebody who joined while its window was open isn't in it, but takes a free slot.</summary>
    [Fact]
    public async Task New_members_take_free_slots_of_a_saved_formation()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int[] firstMembers = await game.GetGuildMemberNumbers();
        Assert.Equal(firstMembers.Order(), (await GetFormation()).Where(userNo => userNo != 0).Order());    // as long as none was saved, everybody fights
        game.Clock.Now += TimeSpan.FromHours(3.05);
        await game.GetGuild();    // two citizens have joined
        int[] savedFormation = [0, .. firstMembers[1..]];    // the player doesn't fight
        await game.Send(Api.SaveGuildBattlePosition, new GuildArmyPositionInfoClass { positionList = savedFormation });
        int[] formation = await GetFormation();
        Assert.Equal(savedFormation[1..], formation[1..savedFormation.Length]);
        Assert.Equal(2, formation.Except([0, .. firstMembers]).Count());

        game.Clock.Now += TimeSpan.FromDays(8);
        int[] members = await game.GetGuildMemberNumbers();
        formation = await GetFormation();
        Assert.Equal(members.Except(firstMembers[..1]).Order(), formation.Where(userNo => userNo != 0).Order());

        async Task<int[]> GetFormation()
        {
            int[] formation = (await game.Get<GuildArmyInfoClass>(Api.RequestGuildArmy, "{}")).position!.positionList!;
            Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, formation.Length);
            return formation;
        }
    }

    /// <param name="minDefences">Successful defences among the last thirty attacks.</param>
    [Theory]
    [InlineData(20, 12, 27)]
    [InlineData(5, 0, 2)]
    public async Task A_guild_needs_enough_defenders(int defenderCount, int minDefences, int maxDefences)
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(8);
        int[] weakestMembers =
        [
            .. (await game.GetGuildMembers()).OrderBy(member => member.realMaxClearStage).Take(defenderCount).Select(member => member.userNo),
        ];
        await game.Send(Api.SaveGuildDefaultBattlePosition, new GuildArmyPositionInfoClass { positionList = weakestMembers });
        game.Clock.Now += TimeSpan.FromDays(10);
        GuildBattleLogInfoClass[] attacks = await game.GetGuildBattleLog(eBattleLogType.Defence);
        Assert.InRange(attacks.Count(attack => attack.result == eBattleResult.Win), minDefences, maxDefences);
        double days = (attacks[0].date!.ToDateTime() - attacks[^1].date!.ToDateTime()).TotalDays;
        Assert.InRange(attacks.Length / days, 4.0, 9.0);    // a guild is attacked about six times a day
    }

    /// <summary>The others fight in the battles of all members. Everybody fights against guilds with about as much experience.</summary>
    [Fact]
    public async Task The_elite_squad_of_another_master_fights()
    {
        const int neighbours = 12, growthWithinDay = 8;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int guildNo = await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromDays(8);
        int[] squad = (await game.GetGuild()).eliteSquad!;
        game.Clock.Now += TimeSpan.FromDays(1.3);
        Assert.InRange((await game.GetGuildBattleInfo()).rankRanking[(int)eGuildBattleType.Elite], 1, 150);
        GuildBattleLogInfoClass[] battles = await game.GetGuildBattleLog(eBattleLogType.Attack);
        Assert.Contains(battles, battle => battle.battleType == eGuildBattleType.Elite);
        Assert.All(battles, battle => Assert.Equal(battle.battleType == eGuildBattleType.Elite, squad.Contains(battle.attacker!.userNo)));

        int[] guildsByExperience = await GetRanking(game, eGuildBattleType.Normal, season: 0);
        int ownRank = Array.IndexOf(guildsByExperience, guildNo);
        Assert.Equal(ownRank + 1, (await game.GetGuildBattleInfo()).rankRanking[(int)eGuildBattleType.Normal]);
        Assert.All(battles, battle =>
            Assert.InRange(Math.Abs(Array.IndexOf(guildsByExperience, battle.guildNo) - ownRank), 1, neighbours + growthWithinDay));
    }

    /// <summary>The player chooses a squad at the beginning of a season, and none for the next one.</summary>
    [Fact]
    public async Task The_players_elite_squad_fights_until_the_season_ends()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now = new(2026, 3, 6, 8, 0, 0, TimeSpan.Zero);
        await ChooseEliteSquad(game);
        int[] squad = (await game.GetGuild()).eliteSquad!;

        game.Clock.Now += TimeSpan.FromDays(1.5);
        GuildBattleLogInfoClass[] battles = await game.GetGuildBattleLog(eBattleLogType.Attack);
        game.Clock.Now += TimeSpan.FromDays(5);
        GuildBattleLogInfoClass[] battlesOfNextSeason = await game.GetGuildBattleLog(eBattleLogType.Attack);

        Assert.Contains(battles, battle => battle.battleType == eGuildBattleType.Elite);
        Assert.All(battles, battle => Assert.Equal(battle.battleType == eGuildBattleType.Elite, squad.Contains(battle.attacker!.userNo)));
        Assert.DoesNotContain(battlesOfNextSeason, battle => battle.battleType == eGuildBattleType.Elite);
    }

    /// <summary>The elite fights four against four. In other battles, the player's guild meets at most as many opponents as it has members.</summary>
    [Fact]
    public async Task Both_sides_of_a_battle_have_about_as_many_fighters()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(2);
        await game.ExpectRefusal(Api.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = eGuildBattleType.Elite });    // there is no squad yet
        await ChooseEliteSquad(game);
        int memberCount = (await game.GetGuildMembers()).Length;
        (eGuildBattleType Type, int MinOpponents, int MaxOpponents, int Allies)[] battles =
        [
            (eGuildBattleType.Elite, 4, 4, 3),    // the game adds the player himself
            (eGuildBattleType.RepresentativeHero, 8, memberCount, 0),
        ];
        foreach (var (type, minOpponents, maxOpponents, allies) in battles)
        {
            SearchGuildBattleResultClass battle = await game.SearchGuildBattle(type);
            Assert.InRange(battle.opponent!.Length, minOpponents, maxOpponents);
            Assert.Equal(allies, battle.ally!.Length);
            IEnumerable<int> opponents = battle.opponent.Select(save => new UserData(save).GetUserNo());
            Assert.Equal([.. opponents, .. new int[CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT - battle.opponent.Length]], battle.opponentPosition!.positionList!);
        }
        await game.ExpectRefusal(Api.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = eGuildBattleType.GuildExperience });
    }

    /// <summary>
    /// The first opponents are a little weaker, even if the player has come much further than all citizens. Few strong teams fight as well as many weak ones with
    /// a larger sum.
    /// </summary>
    [Theory]
    [InlineData(500)]
    [InlineData(5_000_000)]
    public async Task The_opponents_of_a_guild_are_about_as_strong(int highestStage)
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(highestStage);
        float ownSide = GetStrength([await game.LoadSave(), .. await game.GetGuildTeams()]);
        float otherSide = GetStrength((await game.SearchGuildBattle(eGuildBattleType.RepresentativeHero)).opponent!);
        Assert.InRange(otherSide / ownSide, 0.9f * 0.88f, 0.9f * 1.12f);

        static float GetStrength(SaveDataClass[] teams) => teams.Sum(team => (float)GameWithServer.GetStrength(team)) / MathF.Sqrt(teams.Length);
    }

    /// <summary>The player joins a guild on the last evening of a week. Its rank in experience brings the guild points, too.</summary>
    [Fact]
    public async Task A_joined_guild_gets_the_points_of_the_running_season()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 8, 23, 0, 0, TimeSpan.Zero);
        await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromHours(2);
        int pointsBefore = (await game.GetGuild()).guildPoint;
        await game.GetMails();
        int[] possiblePoints = [2000, 1500, 1000, 700, 500, 400, 300, 200, 100, 50];
        Assert.Contains((await game.GetGuild()).guildPoint - pointsBefore, possiblePoints);
    }

    /// <summary>The player has five tickets on each of the season's four days.</summary>
    [Fact]
    public async Task A_player_who_wins_every_battle_of_the_elite_is_among_the_first()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        for (int day = 0; day < 4; day++)
        {
            game.Clock.Now = new(2026, 3, 6 + day, 22, 0, 0, TimeSpan.Zero);
            if (day == 0)
                await ChooseEliteSquad(game);
            await WinBattlesOfDay(game, eGuildBattleType.Elite);
        }
        int rank = (await game.GetGuildBattleInfo()).rankRanking[(int)eGuildBattleType.Elite];
        Assert.InRange(rank, 1, 5);

        // Whoever has fought for the elite gets a tenth more than the 20, 15 or 10 items of these ranks.
        game.Clock.Now += TimeSpan.FromHours(3);
        int reward = rank switch { 1 => 22, <= 3 => 17, _ => 11 };
        MailInfoClass mail = Assert.Single(await game.GetMails(), mail => mail.title == $"길드 엘리트전: {rank}위");
        Assert.Equal(reward, mail.assetList[0].amount);
    }

    /// <summary>
    /// A master who is a citizen chooses a squad as soon as the guild has five members. At the next choice, its members have won battles, and the master
    /// praises them during the next visit.
    /// </summary>
    [Fact]
    public async Task Another_master_chooses_an_elite_squad_and_praises_its_victories()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now = new(2026, 3, 7, 12, 0, 0, TimeSpan.Zero);
        await game.CreateGuild("Oak");
        game.Clock.Now += TimeSpan.FromMinutes(3);
        await game.Send(Api.RequestSetGuildMaster, new RequestSetGuildMaster { userNo = (await game.GetGuildMembers())[^1].userNo });
        Assert.Equal((0, false), await GetSquad());
        game.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal((4, false), await GetSquad());
        game.Clock.Now += TimeSpan.FromDays(4);
        Assert.Equal((4, false), await GetSquad());
        game.Clock.Now += TimeSpan.FromHours(6);
        Assert.Equal((4, true), await GetSquad());

        async Task<(int Size, bool IsPraised)> GetSquad()
        {
            UserGuildInfo guild = await game.GetGuild();
            ChatInfo[] chat = await game.GetGuildChat(guild.guildNo);
            return (guild.eliteSquad!.Length, chat.Any(line => line.message!.Contains("지난 시즌", StringComparison.Ordinal)));
        }
    }

    /// <summary>The player wins with every ticket, and then joins another guild, whose master chooses the elite squad on the next day.</summary>
    [Fact]
    public async Task Victories_for_another_guild_do_not_count_for_the_elite_squad()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(highestStage: 100);
        for (int day = 0; day < 3; day++)
        {
            game.Clock.Now = new(2026, 3, 6 + day, 22, 0, 0, TimeSpan.Zero);
            await WinBattlesOfDay(game, eGuildBattleType.RepresentativeHero);
        }
        await game.LeaveGuild();
        await game.ExpectRefusal(Api.CreateGuild, new RequestCreateGuildClass { guildName = "두번째" });    // the player has to wait for ten hours
        game.Clock.Now += TimeSpan.FromHours(13);
        await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromDays(1);
        int userNo = (await game.Load()).no;
        Assert.DoesNotContain(userNo, (await game.GetGuild()).eliteSquad!);
    }

    [Fact]
    public async Task Nobody_is_in_the_elite_squad_twice()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(2);
        int[] members = await game.GetGuildMemberNumbers();
        var squad = new RequestSetGuildBattleEliteSquad { squad = [members[0], members[1], members[2], members[2]] };
        await game.ExpectRefusal(Api.RequestSetGuildBattleEliteSquad, squad);
    }

    /// <summary>Chooses the player, who is the master, and three other members.</summary>
    static async Task ChooseEliteSquad(GameWithServer game)
    {
        int[] squad = (await game.GetGuildMemberNumbers())[..CommonDefinition.MAX_ELITE_MEMBER];
        await game.Send(Api.RequestSetGuildBattleEliteSquad, new RequestSetGuildBattleEliteSquad { squad = squad });
    }

    static async Task WinBattlesOfDay(GameWithServer game, eGuildBattleType type)
    {
        for (int ticket = 0; ticket < CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY; ticket++)
            await WinBattle(game, type);
    }

    static async Task WinBattle(GameWithServer game, eGuildBattleType type)
    {
        int matchNo = (await game.SearchGuildBattle(type)).pvpNo;
        await game.Send(Api.ConsumeGuildBattleTicket);
        await ReportWin(game, matchNo);
    }

    static Task ReportWin(GameWithServer game, int matchNo) => game.Send(Api.SendGuildBattleWin, new RequestSendGuildBattleWinClass { pvpNo = matchNo });
}
