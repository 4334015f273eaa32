/*
 * Checks how a local game server keeps account of guild battles, by sending it the requests a game
 * would send. A test starts a game through GameWithServer, moves game.Clock.Now instead of
 * waiting, and then reads the tickets, counts, logs or formations in the server's answers.
 * Searching, beginning, saving, reporting a victory and loading again are separate steps, and many
 * tests depend on their exact order. The static helpers at the end turn answers into numbers,
 * strings or arrays that can be compared. The class keeps no state between tests.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>Battles between guilds: their tickets, results and opponents, and what the guild's log tells about them.</summary>
public class GuildBattleTests
{
    const eGuildBattleType BattleOfAllMembers = GameWithServer.BattleOfAllMembers;

    [Fact]
    public async Task A_search_for_an_opponent_doesnt_count_as_a_guild_battle_yet()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        // Only the search is sent here. BeginGuildBattle is left out on purpose, since that is the
        // step from which a battle counts.
        await game.SearchGuildBattle(BattleOfAllMembers);
        game.Clock.Now += TimeSpan.FromMinutes(1);

        GuildCurrentBattleInfoClass results = await game.GetGuildBattleInfo();
        Assert.Equal(0, results.totalWin);
        Assert.Equal(0, results.totalLose);
    }

    [Fact]
    public async Task A_guild_battle_counts_as_lost_until_the_game_reports_the_victory()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int battleNo = await game.BeginGuildBattle();
        game.Clock.Now += TimeSpan.FromMinutes(1);

        // This answer has to be fetched before the victory is reported, because it is the only
        // evidence of the loss that is counted in the meantime.
        GuildCurrentBattleInfoClass beforeReport = await game.GetGuildBattleInfo();
        await game.ReportGuildVictory(battleNo);
        GuildCurrentBattleInfoClass afterReport = await game.GetGuildBattleInfo();

        Assert.Equal(1, beforeReport.totalLose);
        // The same battle moves from the losses to the wins: 1 lost and 0 won becomes 0 lost and 1
        // won. A report that only added a win would leave totalLose at 1 and fail here.
        Assert.Equal(0, afterReport.totalLose);
        Assert.Equal(1, afterReport.totalWin);
    }

    [Fact]
    public async Task A_guild_battle_appears_in_the_log_when_it_is_over()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        int battleNo = await game.BeginGuildBattle();
        // Counted between beginning and report, so that an entry written too early would show up
        // as 1 instead of 0.
        int battlesInLogBefore = await CountPlayersBattlesInLog(game);
        await game.ReportGuildVictory(battleNo);

        Assert.Equal(0, battlesInLogBefore);
        Assert.Equal(1, await CountPlayersBattlesInLog(game));
    }

    /// <summary>The game saves as soon as a battle begins. Without such a save, the player hasn't seen anything of the battle.</summary>
    [Fact]
    public async Task A_guild_battle_that_was_never_saved_is_undone_and_its_ticket_comes_back()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int ticketsBefore = await GetTickets(game);
        await game.BeginGuildBattle();
        game.Clock.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(1, (await game.GetGuildBattleInfo()).totalLose);    // For now, it counts as lost.

        // No save has reached the server since the battle began, so the restart has to take back
        // both of its traces: the spent ticket and the provisional loss.
        await game.RestartWithoutSaving();

        Assert.Equal(ticketsBefore, await GetTickets(game));
        Assert.Equal(0, (await game.GetGuildBattleInfo()).totalLose);
    }

    [Fact]
    public async Task A_guild_battle_that_was_saved_is_lost_if_the_game_is_closed()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // Loaded before the battle, because the test needs save data that it can send back once
        // the battle has begun.
        UserSaveDataOrgClass player = await game.Load();
        int ticketsBefore = await GetTickets(game);

        await game.BeginGuildBattle();
        // This save is the only thing that sets this test apart from the one above. It proves that
        // the player has seen the battle begin, so the next load must neither return the ticket
        // nor remove the loss.
        await game.Save(player);
        game.Clock.Now += TimeSpan.FromMinutes(1);
        await game.Load();    // at the next start

        Assert.Equal(ticketsBefore - 1, await GetTickets(game));
        Assert.Equal(1, (await game.GetGuildBattleInfo()).totalLose);
    }

    [Fact]
    public async Task A_player_who_changes_his_guild_gets_no_new_battle_tickets_on_that_day()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        // The delay before joining again has to end on the same day. From eight o'clock there are
        // sixteen hours left for it; if it ran past the end of the day, new tickets would be due
        // and the last comparison would fail.
        game.Clock.WaitForHour(8);
        await game.JoinOpenGuild();
        await game.BeginGuildBattle();
        int ticketsLeft = await GetTickets(game);

        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromHours(CommonDefinition.GUILD_REJOIN_DELAY_HOUR);
        await game.JoinOpenGuild();

        // Makes sure that a ticket was really spent in the first guild. Otherwise the next line
        // would compare two full sets of tickets and prove nothing.
        Assert.Equal(CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY - 1, ticketsLeft);
        Assert.Equal(ticketsLeft, await GetTickets(game));
    }

    [Fact]
    public async Task When_the_days_tickets_are_used_up_no_guild_battle_can_begin_until_the_next_day()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.WinAllGuildBattlesOfDay();

        // Both requests must be refused: the question whether a battle may begin, and the spending
        // of a ticket itself, in case it is sent without asking first.
        await game.ExpectRefusal(Api.CheckDoGuildBattle);
        await game.ExpectRefusal(Api.ConsumeGuildBattleTicket);
        game.Clock.Now += TimeSpan.FromDays(1);

        Assert.Equal(CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY, await GetTickets(game));
        // The request that was refused above has to go through now.
        await game.Send(Api.CheckDoGuildBattle);
    }

    [Fact]
    public async Task The_log_keeps_earlier_attacks_as_they_were_when_the_player_grows_stronger()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(2);
        // The descriptions are taken before the player grows. If the server worked out old results
        // from present strength, the second reading would differ from these strings.
        string[] attacksOnPlayer = await DescribeAttacksOnPlayer(game);
        string[] attacksOnGuild = await DescribeAttacksOnGuild(game);

        // The clock stands still from here on, so no new attacks can be added and the logs can be
        // compared for exact equality.
        await game.SaveWithTeam(highestStage: 5000, battlePower: 1_000_000);

        // Two empty logs would be equal as well, so there must be something to compare.
        Assert.NotEmpty(attacksOnPlayer);
        Assert.Equal(attacksOnPlayer, await DescribeAttacksOnPlayer(game));
        Assert.NotEmpty(attacksOnGuild);
        Assert.Equal(attacksOnGuild, await DescribeAttacksOnGuild(game));
    }

    [Fact]
    public async Task Until_the_player_saves_a_formation_all_members_of_the_guild_fight()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        int[] fighters = await GetFighters(game);

        // Both sides are sorted, because only who fights matters here and not in which slot. The
        // player himself is among the numbers.
        Assert.Equal((await game.GetGuildMemberNumbers()).Order(), fighters.Order());
    }

    /// <summary>The player may have opened the formation before somebody joined, so he can't have left them out on purpose.</summary>
    [Fact]
    public async Task Members_who_join_after_the_player_has_saved_a_formation_fight_too()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int[] firstMembers = await game.GetGuildMemberNumbers();
        int[] chosenMembers = firstMembers[1..];    // all but the player

        await SaveFormation(game, chosenMembers);
        game.Clock.Now += TimeSpan.FromDays(8);
        // Whoever is in the guild now and wasn't at the start. The wait of eight days is there to
        // let such members arrive.
        int[] newMembers = [.. (await game.GetGuildMemberNumbers()).Except(firstMembers)];

        Assert.NotEmpty(newMembers);
        // The player stays out, because he was a member when the formation was saved without him.
        // With members 1, 2 and 3, a saved formation of 2 and 3 and a newcomer 4, the fighters
        // must be 2, 3 and 4.
        Assert.Equal(chosenMembers.Concat(newMembers).Order(), (await GetFighters(game)).Order());
    }

    [Fact]
    public async Task New_members_dont_push_others_out_of_their_slots_in_a_saved_formation()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // The player's number is replaced by 0 and not just removed, so that the others keep their
        // places and a gap is left at the front.
        int[] formation = [0, .. (await game.GetGuildMemberNumbers())[1..]];    // The first slot is free.

        await SaveFormation(game, formation);
        game.Clock.Now += TimeSpan.FromDays(8);
        int[] laterFormation = await GetFormation(game);

        // A newcomer has taken the free slot at the front.
        Assert.NotEqual(0, laterFormation[0]);
        // The formation that comes back has a slot for each possible member and is longer than the
        // saved one, so only the slots that were saved are compared, one by one.
        Assert.Equal(formation[1..], laterFormation[1..formation.Length]);
    }

    [Fact]
    public async Task A_guild_with_few_defenders_fends_off_far_fewer_attacks()
    {
        // With the greatest possible number of members, nobody of the full guild is left out of
        // the defence.
        float successOfAll = await GetSuccessOfDefence(defenders: CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT);
        float successOfFew = await GetSuccessOfDefence(defenders: 5);

        // Both values are fractions from 0 to 1. Fights are partly a matter of luck, so the test
        // asks for a clear factor and not for exact rates.
        Assert.True(successOfAll > 4f * successOfFew, $"All fend off {successOfAll:P0} of the attacks, and a few {successOfFew:P0}.");
    }

    [Fact]
    public async Task A_guild_is_attacked_about_six_times_a_day()
    {
        const int days = 4;
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        game.Clock.Now += TimeSpan.FromDays(days);
        GuildBattleLogInfoClass[] attacks = await game.GetGuildBattleLog(eBattleLogType.Defence);

        // The cast keeps the fraction: 25 attacks in 4 days are 6.25 a day and not 6. The limits
        // allow 16 to 32 attacks altogether, so the log has to be long enough to hold those of
        // four days.
        Assert.InRange((float)attacks.Length / days, 4f, 8f);
    }

    [Fact]
    public async Task In_a_battle_of_all_members_the_opponents_are_at_most_as_many_as_the_players_side()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(2);

        SearchGuildBattleResultClass battle = await game.SearchGuildBattle(BattleOfAllMembers);

        int memberCount = (await game.GetGuildMembers()).Length;
        // The lower limit is rounded down by integer division: a guild of 15 must meet between 7
        // and 15 opponents.
        Assert.InRange(battle.opponent!.Length, memberCount / 2, memberCount);
    }

    [Fact]
    public async Task Each_opponent_stands_in_a_slot_of_the_field()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        SearchGuildBattleResultClass battle = await game.SearchGuildBattle(BattleOfAllMembers);

        IEnumerable<int> opponents = battle.opponent!.Select(save => new UserData(save).GetUserNo());
        // The order counts too. If the slots hold 0, 7, 0, 9, the opponents must be listed as 7
        // and then 9, and nobody may stand in the field without a team or have a team without a
        // slot.
        Assert.Equal(opponents, battle.opponentPosition!.positionList!.Where(userNo => userNo != 0));
    }

    [Theory]
    [InlineData(500)]
    [InlineData(5_000_000)]    // much further than any citizen
    public async Task The_first_guild_that_the_player_fights_against_is_a_little_weaker_than_his_own(int highestStage)
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(highestStage);
        // The player's own save is added to the teams of his guild. Numbers and strength both
        // count: four teams of strength 100 make 400 / 2 = 200, while a single team of 400 makes
        // 400 / 1 = 400.
        float ownStrength = GetStrengthOfSide([await game.LoadSave(), .. await game.GetGuildTeams()]);

        SearchGuildBattleResultClass battle = await game.SearchGuildBattle(BattleOfAllMembers);

        // Between 80 and 100 percent of the own strength, by the same measure on both sides.
        Assert.InRange(GetStrengthOfSide(battle.opponent!), 0.8f * ownStrength, ownStrength);
    }

    /// <summary>How many battles the player can still fight for the guild today.</summary>
    static async Task<int> GetTickets(GameWithServer game) => (await game.GetGuild()).battleTicketCount;

    /// <summary>
    /// The attack log also holds battles that other members have fought, so only those with the
    /// player as attacker are counted.
    /// </summary>
    static async Task<int> CountPlayersBattlesInLog(GameWithServer game) =>
        (await game.GetGuildBattleLog(eBattleLogType.Attack)).Count(battle => battle.attacker!.userNo == GameWithServer.PlayerNo);

    /// <summary>
    /// Turns each attack into a string of date, attacker and result, so that two readings are
    /// compared by content and not by object identity.
    /// </summary>
    static async Task<string[]> DescribeAttacksOnPlayer(GameWithServer game)
    {
        var log = await game.Get<BattleLogDataClass>(Api.BattleLogList, new RequestBattleLogClass { logType = eBattleLogType.Defence });
        return [.. log.battleLogList!.Select(battle => $"{battle.date} {battle.userNo} {battle.result}")];
    }

    /// <summary>
    /// The same description for attacks on the guild, where the attacker's number is found one
    /// level deeper.
    /// </summary>
    static async Task<string[]> DescribeAttacksOnGuild(GameWithServer game) =>
        [.. (await game.GetGuildBattleLog(eBattleLogType.Defence)).Select(battle => $"{battle.date} {battle.attacker!.userNo} {battle.result}")];

    /// <summary>The formation with which the guild attacks: a user number for each slot, or 0 for a free one.</summary>
    static async Task<int[]> GetFormation(GameWithServer game)
    {
        int[] formation = (await game.Get<GuildArmyInfoClass>(Api.RequestGuildArmy, "{}")).position!.positionList!;
        // Checked with each reading, because callers rely on one entry per slot, with free slots
        // included as 0.
        Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, formation.Length);
        return formation;
    }

    /// <summary>
    /// Leaves out the free slots but keeps the order of the others.
    /// </summary>
    static async Task<int[]> GetFighters(GameWithServer game) => [.. (await GetFormation(game)).Where(userNo => userNo != 0)];

    /// <summary>
    /// The position in the array is the slot, so a caller who wants to leave a slot free has to put
    /// a 0 there.
    /// </summary>
    static Task SaveFormation(GameWithServer game, int[] members) =>
        game.Send(Api.SaveGuildBattlePosition, new GuildArmyPositionInfoClass { positionList = members });

    /// <summary>How many of the latest attacks fail if only the weakest members of a full guild defend it, as a fraction.</summary>
    static async Task<float> GetSuccessOfDefence(int defenders)
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // The guild must be full before the weakest are chosen. Otherwise later members would be
        // missing from the choice, and the call for all defenders would not cover the whole guild.
        await game.WaitUntilGuildIsFull();
        IEnumerable<GuildUserInfo> membersFromWeakest = (await game.GetGuildMembers()).OrderBy(member => member.realMaxClearStage);
        int[] weakestMembers = [.. membersFromWeakest.Take(defenders).Select(member => member.userNo)];
        // This is the formation for defence, which is saved by a request of its own and not by the
        // one that SaveFormation sends.
        await game.Send(Api.SaveGuildDefaultBattlePosition, new GuildArmyPositionInfoClass { positionList = weakestMembers });

        // Time for attacks that meet the new formation, since the result is read from the log.
        game.Clock.Now += TimeSpan.FromDays(10);
        GuildBattleLogInfoClass[] attacks = await game.GetGuildBattleLog(eBattleLogType.Defence);
        // In the defence log, a win is a win of the defenders. With an empty log the division
        // gives NaN, and the comparison in the calling test then fails instead of passing
        // unnoticed.
        return (float)attacks.Count(attack => attack.result == eBattleResult.Win) / attacks.Length;
    }

    /// <summary>The strength of several teams that fight together. A few strong teams win against many weak ones with the same sum.</summary>
    static float GetStrengthOfSide(SaveDataClass[] teams) => teams.Sum(team => (float)GameWithServer.GetStrength(team)) / MathF.Sqrt(teams.Length);
}
