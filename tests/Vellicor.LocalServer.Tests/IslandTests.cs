/*
 * Plays through the life of an island place: battle, victory, shield, attacks, loss, leaving and
 * the change of season. Further tests compare opponents with the heroes sent to the islands, and
 * check that members of the player's guild are spared. A battle has to be begun before its victory
 * can be reported, and time passes by moving the test clock. GetAttacks asks for the islands
 * before it reads the battle log, because the server works out the attacks of the elapsed time
 * only then. GetHolders collects the pages of an island's list for the tests that look at its
 * holders.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>Places on the six islands, which bring goods: how the player wins and loses them, and who his opponents are.</summary>
public class IslandTests
{
    [Fact]
    public async Task The_player_only_gets_a_place_on_an_island_after_a_battle_for_it()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        // The refusal comes first to show that the victory below is what opens the island, and not
        // merely the player's progress.
        await game.ExpectRefusal(Api.RequestIslandDomination, new RequestIslandInfo { level = 2 });
        await game.FightIslandMonsters(island: 2);
        await game.ReportVictoryOverMonsters(island: 2);

        MyIslandInfoClass ownIsland = (await game.GetIslands()).myIslandInfo!;
        Assert.True(ownIsland.hasDomination);
        Assert.Equal(2, ownIsland.islandLevel);
    }

    [Fact]
    public async Task After_the_player_has_taken_an_island_a_shield_keeps_attackers_away_for_half_a_day()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.FightIslandMonsters();
        // The shield counts from the victory, so the time is taken right before it is reported.
        DateTime endOfShield = game.Clock.Now.DateTime.AddHours(12);

        IslandDominationResultClass result = await game.ReportVictoryOverMonsters();
        game.Clock.Now += TimeSpan.FromDays(4);
        IslandBattleLogInfoClass[] attacks = await GetAttacks(game);

        Assert.True(result.appliedFreeShield);
        // Assert.All accepts an empty list, so without this check the test would also pass if
        // nobody ever attacked.
        Assert.NotEmpty(attacks);
        Assert.All(attacks, attack => Assert.True(attack.date!.ToDateTime() > endOfShield));
    }

    [Fact]
    public async Task The_player_keeps_his_island_until_an_attack_succeeds()
    {
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: 0);

        await game.WaitUntilIslandIsLost();
        // If attacks went on after the loss, they would turn up in these hours and push the lost
        // battle from the first place of the log.
        game.Clock.Now += TimeSpan.FromHours(12);
        IslandBattleLogInfoClass[] attacksFromLatest = await GetAttacks(game);

        Assert.Equal(eBattleResult.Lose, attacksFromLatest[0].result);
        // If the very first attack succeeded, this range is empty and the check passes.
        Assert.All(attacksFromLatest[1..], attack => Assert.Equal(eBattleResult.Win, attack.result));
    }

    [Fact]
    public async Task However_often_the_player_looks_at_his_island_each_attack_happens_once()
    {
        // Nine defenders hold the island, so attacks go on during all the 50 hours.
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: 9);

        for (int look = 0; look < 50; look++)
        {
            game.Clock.Now += TimeSpan.FromHours(1);
            await game.GetIslands();
            // No time has passed since the look before, so this one mustn't add an attack.
            await game.GetIslands();
        }

        // Attacks are told apart by their time alone. One that was calculated twice would appear
        // with the same date again.
        Assert.Distinct((await GetAttacks(game)).Select(attack => attack.date));
    }

    [Fact]
    public async Task An_island_is_attacked_several_times_a_day_at_irregular_intervals()
    {
        const int days = 4;
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: 9);

        game.Clock.Now += TimeSpan.FromDays(days);
        DateTime[] timesFromLatest = [.. (await GetAttacks(game)).Select(attack => attack.date!.ToDateTime())];

        // Over four days, 8 to 24 attacks are allowed. The cast keeps the fraction, so that 27
        // attacks count as 6.75 a day and not as 6.
        Assert.InRange((float)timesFromLatest.Length / days, 2f, 6f);
        // Pairs each time with the next older one. Twelve attacks give eleven intervals, none of
        // them negative as the newest comes first.
        TimeSpan[] intervals = [.. timesFromLatest.Zip(timesFromLatest.Skip(1), (later, earlier) => later - earlier)];
        // Of eleven intervals, at least six must differ. A few may be equal by chance, but a fixed
        // rhythm fails.
        Assert.True(intervals.Distinct().Count() > intervals.Length / 2);
    }

    [Fact]
    public async Task Whoever_defeats_somebody_on_an_island_gets_his_place()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromDays(2);
        // The list has to be read before the battle, since the victory changes it.
        List<int> holders = await GetAllHolders(game, island: 2);

        IslandRequestedBattleVsPlayerClass battle = await game.FightIslandHolder(island: 2);
        await game.ReportVictoryOverHolder(battle);

        int defeatedHolder = new UserData(battle.opponent!).GetUserNo();
        // The player comes first and the others keep their order. If 8 is defeated among 7, 8 and
        // 9, the list becomes player, 7, 9, so the number of holders stays the same.
        Assert.Equal(holders.Except([defeatedHolder]).Prepend(GameWithServer.PlayerNo), await GetAllHolders(game, island: 2));
    }

    [Fact]
    public async Task Nobody_can_be_attacked_while_a_shield_protects_his_island()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromDays(2);

        // A holder without a shield has an empty time. If nobody has a shield after two days,
        // First throws and the test fails.
        IslandUserInfo shieldedHolder = (await GetHolders(game, island: 1)).First(holder => holder.finishedShieldTime.Length > 0);

        await game.ExpectRefusal(Api.RequestIslandCanFightWithPlayer, new RequestIslandCanFightWithPlayer { islandLevel = 1, userNo = shieldedHolder.userNo });
    }

    [Fact]
    public async Task Whoever_leaves_the_islands_loses_his_place_there()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.JoinIslands();
        await game.TakeIsland();

        await game.LeaveIslands();

        // The loss must show in three answers of the server: the list of islands, the holders of
        // the island and the news.
        Assert.DoesNotContain((await game.GetIslands()).islandList!, island => island!.isMine);
        Assert.DoesNotContain(GameWithServer.PlayerNo, await GetAllHolders(game, island: 1));
        Assert.False((await game.GetNews()).participateIsland);
    }

    /// <summary>The game repeats a report if it has got no answer.</summary>
    [Fact]
    public async Task A_victory_that_is_reported_again_doesnt_bring_back_an_island_that_was_given_up()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.JoinIslands();
        IslandRequestedBattleVsPlayerClass battle = await game.FightIslandHolder();
        await game.ReportVictoryOverHolder(battle);
        await game.LeaveIslands();

        // Reports the same battle as before, although the player has left in the meantime.
        await game.ReportVictoryOverHolder(battle);

        Assert.DoesNotContain((await game.GetIslands()).islandList!, island => island!.isMine);
    }

    [Fact]
    public async Task In_a_new_season_the_player_has_no_island_and_has_to_join_again()
    {
        // With nine defenders, the island isn't lost to an attacker, so its loss comes from the
        // new season.
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: 9);

        game.Clock.BeginNextSeason();

        Assert.False((await game.GetIslands()).myIslandInfo!.hasDomination);
        Assert.False((await game.GetNews()).participateIsland);
    }

    [Fact]
    public async Task After_the_end_of_a_season_nobody_attacks_its_islands_any_more()
    {
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: 9);

        game.Clock.BeginNextSeason();
        DateTime endOfSeason = game.Clock.Now.DateTime;
        // Nobody asks for the islands during these two weeks, so the server has to make up for
        // them at once and stop at the end of the season.
        game.Clock.Now += TimeSpan.FromDays(14);
        IslandBattleLogInfoClass[] attacks = await GetAttacks(game);

        Assert.NotEmpty(attacks);
        Assert.All(attacks, attack => Assert.True(attack.date!.ToDateTime() < endOfSeason));
    }

    /// <summary>The game tells the player of each lost island.</summary>
    [Fact]
    public async Task An_island_that_was_lost_in_the_season_before_isnt_reported_any_more()
    {
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: 0);
        await game.WaitUntilIslandIsLost();
        // Has to be read before the season changes, as the number is gone afterwards.
        int reportedLossBefore = (await game.GetNews()).myIslandLostLogNo;

        game.Clock.BeginNextSeason();

        // Proves that a loss had been reported at all. Otherwise the 0 below would say nothing.
        Assert.NotEqual(0, reportedLossBefore);
        Assert.Equal(0, (await game.GetNews()).myIslandLostLogNo);
    }

    /// <summary>An island pays for the time since the last payment. The save still contains that of an earlier island.</summary>
    [Fact]
    public async Task An_island_pays_nothing_for_the_time_before_the_player_has_taken_it()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await SaveWithLastPayment(game, game.Clock.Now.DateTime.AddDays(-3));

        await game.TakeIsland();
        // The game saves nothing after the victory, so the new time in the loaded save can only
        // come from the server.
        UserSaveDataOrgClass player = await game.RestartWithoutSaving();

        // The three days before the victory are skipped: payment starts at the present time of the
        // clock.
        Assert.Equal(game.Clock.Now.DateTime, player.islandLastGetItemTime.ToDateTime());
    }

    [Fact]
    public async Task An_island_doesnt_pay_again_for_time_that_was_paid_in_advance()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        DateTime endOfPaidTime = game.Clock.Now.DateTime.AddHours(2);
        await SaveWithLastPayment(game, endOfPaidTime);

        await game.TakeIsland();
        UserSaveDataOrgClass player = await game.RestartWithoutSaving();

        // Of the present time and the saved one, the later counts. If the island is taken at 12:00
        // and paid until 14:00, 14:00 stays; setting it to 12:00 would pay two hours twice.
        Assert.Equal(endOfPaidTime, player.islandLastGetItemTime.ToDateTime());
    }

    [Fact]
    public async Task Opponents_on_an_island_are_about_as_strong_as_the_heroes_sent_there()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        // Only one hero is sent to the islands, so the opponent has to be measured against him and
        // not against the whole team.
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000, guardCount: 1);

        SaveDataClass opponent = (await game.FightIslandHolder(island: 1)).opponent!;

        // Both strengths are calculated by the same helper from the heroes in the island
        // formation, which makes them comparable.
        float ratio = (float)GetStrengthOnIslands(opponent) / GetStrengthOnIslands(await game.LoadSave());
        Assert.InRange(ratio, 0.5f, 1.4f);
    }

    [Fact]
    public async Task Whoever_sends_nine_heroes_to_the_islands_meets_much_weaker_opponents_there()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000, guardCount: 9);

        SaveDataClass opponent = (await game.FightIslandHolder(island: 1)).opponent!;

        // If the player's nine heroes have a strength of 1000 together, the opponent must stay
        // below 500.
        Assert.True(GetStrengthOnIslands(opponent) < GetStrengthOnIslands(await game.LoadSave()) / 2);
    }

    [Fact]
    public async Task When_the_player_grows_much_stronger_those_who_attack_his_island_dont()
    {
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: 9);

        await game.SaveWithTeam(highestStage: 2000, battlePower: 3_000_000, guardCount: 9);
        // Three days are much longer than the shield of half a day, so there is time for attacks.
        game.Clock.Now += TimeSpan.FromDays(3);

        Assert.True((await game.GetIslands()).myIslandInfo!.hasDomination);    // The same nine heroes still hold it.
    }

    /// <summary>The members of the player's guild are about as strong as he, so they would be the first to attack him.</summary>
    [Fact]
    public async Task Nobody_of_the_players_own_guild_attacks_his_island_or_himself()
    {
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: 9);
        await game.JoinOpenGuild();
        // The numbers are read after joining, since the player has no fellow members before.
        int[] members = await game.GetGuildMemberNumbers();

        game.Clock.Now += TimeSpan.FromDays(4);
        IslandBattleLogInfoClass[] attacksOnIsland = await GetAttacks(game);
        // Attacks on the player himself are in a log of their own, apart from those on his island.
        var attacksOnPlayer = await game.Get<BattleLogDataClass>(Api.BattleLogList, new RequestBattleLogClass { logType = eBattleLogType.Defence });

        Assert.NotEmpty(attacksOnIsland);
        Assert.All(attacksOnIsland, attack => Assert.DoesNotContain(attack.userNo, members));
        // Both logs need an attack, or the check of their attackers would pass without looking at
        // anybody.
        Assert.NotEmpty(attacksOnPlayer.battleLogList!);
        Assert.All(attacksOnPlayer.battleLogList!, attack => Assert.DoesNotContain(attack.userNo, members));
    }

    /// <summary>The basement is a dungeon with endless floors. On some of them, the player fights against the team of a simulated player.</summary>
    [Fact]
    public async Task Opponents_in_the_basement_have_come_as_far_as_the_player_and_arent_in_his_guild()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.JoinOpenGuild();
        int[] members = await game.GetGuildMemberNumbers();

        for (int floor = 1; floor <= 20; floor++)
        {
            var request = new RequestBasementDungeonEnemy { myRealMaxClearStage = 500, stage = floor };
            var enemy = new UserData((await game.Get<SearchPvPResultClass>(Api.RequestBasementDungeonEnemy, request)).opponent!);

            // The range is a tenth of the player's 500 stages in both directions. It stays the
            // same on all twenty floors, so a deeper floor doesn't bring an opponent from further
            // ahead.
            Assert.InRange(enemy.userSaveData.realMaxStageLevel, 450, 550);
            Assert.DoesNotContain(enemy.GetUserNo(), members);
        }
    }

    static async Task SaveWithLastPayment(GameWithServer game, DateTime endOfPaidTime)
    {
        // The whole save is loaded and written back, so that only the time of the payment changes.
        UserSaveDataOrgClass player = await game.Load();
        player.islandLastGetItemTime = endOfPaidTime.ToStringTime();
        await game.Save(player);
    }

    /// <summary>The newest attacks on the player's island come first. A won battle is a successful defence.</summary>
    static async Task<IslandBattleLogInfoClass[]> GetAttacks(GameWithServer game)
    {
        await game.GetIslands();    // The server calculates the latest attacks.
        return (await game.Get<IslandBattleLogDataClass>(Api.IslandBattleLogList)).battleLogList!;
    }

    /// <summary>Everybody who has a place on an island, in the order of the list.</summary>
    static async Task<List<IslandUserInfo>> GetHolders(GameWithServer game, int island)
    {
        List<IslandUserInfo> holders = [];
        for (int page = 1; ; page++)
        {
            IslandDetailInfoClass info = await game.Get<IslandDetailInfoClass>(Api.GetIslandDetailInfo, new RequestIslandInfo { level = island, page = page });
            holders.AddRange(info.userList!);
            // Only an empty page ends the list. A page that is merely short is followed by another
            // request.
            if (info.userList!.Length > 0)
                continue;
            // Checks the paging for each test that uses this list: a holder who was left out or
            // listed twice would make the sum differ from the server's own count.
            Assert.Equal(info.currentUserCount, holders.Count);
            return holders;
        }
    }

    static async Task<List<int>> GetAllHolders(GameWithServer game, int island) => [.. (await GetHolders(game, island)).Select(holder => holder.userNo)];

    /// <summary>The strength of the heroes whom somebody has sent to the islands.</summary>
    static long GetStrengthOnIslands(SaveDataClass save) =>
        Strength.GetStrength(new UserData(save).heroData.GetAllocatedHeroList(Formation.Island), eUserInfoType.Island);
}
