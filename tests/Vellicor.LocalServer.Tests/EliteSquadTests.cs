/*
 * These tests check who may fight elite battles for a guild, who chooses the squad, and when a
 * choice lapses. Each test starts its own game with a server, moves the game's clock past the
 * events it needs, and then reads the guild, its battle log or its chat. The order of clock steps
 * matters: GetFightersOfLastDay looks back 24 hours, so a test moves on far enough that this
 * window begins after the change it checks.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>Elite battles, in which only four chosen members fight for the guild. The master chooses them anew for each season of four days.</summary>
public class EliteSquadTests
{
    [Fact]
    public async Task Without_an_elite_squad_the_guild_cant_fight_elite_battles()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        // The same kind of search is tried before and after the choice, so the missing squad is
        // the only thing that can explain the refusal.
        await game.ExpectRefusal(Api.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = eGuildBattleType.Elite });
        await game.ChooseEliteSquad();

        await game.SearchGuildBattle(eGuildBattleType.Elite);
    }

    [Fact]
    public async Task Nobody_can_be_chosen_for_the_elite_squad_twice()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int[] members = await game.GetGuildMemberNumbers();

        // The squad has the full four entries but only three people, so the refusal is due to the
        // repeated number and not to a wrong size.
        int[] squad = [members[0], members[1], members[2], members[2]];

        await game.ExpectRefusal(Api.RequestSetGuildBattleEliteSquad, new RequestSetGuildBattleEliteSquad { squad = squad });
    }

    [Fact]
    public async Task In_an_elite_battle_the_player_and_three_others_fight_against_four()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.ChooseEliteSquad();

        SearchGuildBattleResultClass battle = await game.SearchGuildBattle(eGuildBattleType.Elite);

        // The player isn't listed among his allies, so three allies and he make four.
        Assert.Equal(3, battle.ally!.Length);
        Assert.Equal(4, battle.opponent!.Length);
    }

    [Fact]
    public async Task Only_members_of_the_squad_fight_elite_battles_and_they_fight_no_others()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.SkipToEndOfSeason(eGuildBattleType.Elite);
        await game.ChooseEliteSquad();
        int[] squad = (await game.GetGuild()).eliteSquad!;

        // The window of the last day now begins half a day after the choice, so battles fought
        // before it stay out.
        game.Clock.Now += TimeSpan.FromDays(1.5);

        int[] eliteFighters = await GetFightersOfLastDay(game, inEliteBattles: true);
        int[] otherFighters = await GetFightersOfLastDay(game, inEliteBattles: false);
        // Assert.All passes on an empty list, so the test must first make sure that somebody has
        // fought.
        Assert.NotEmpty(eliteFighters);
        Assert.All(eliteFighters, fighter => Assert.Contains(fighter, squad));
        Assert.NotEmpty(otherFighters);
        Assert.All(otherFighters, fighter => Assert.DoesNotContain(fighter, squad));
    }

    [Fact]
    public async Task The_squad_that_the_player_has_chosen_fights_no_elite_battles_in_the_next_season()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.ChooseEliteSquad();

        game.SkipToEndOfSeason(eGuildBattleType.Elite);
        // Two days on, the last 24 hours no longer reach back to the season for which the squad
        // was chosen.
        game.Clock.Now += TimeSpan.FromDays(2);

        Assert.Empty(await GetFightersOfLastDay(game, inEliteBattles: true));
        // The guild still fights other battles, so the lack of elite battles doesn't come from an
        // idle guild.
        Assert.NotEmpty(await GetFightersOfLastDay(game, inEliteBattles: false));
    }

    [Fact]
    public async Task In_a_guild_that_the_player_has_joined_the_master_chooses_a_squad_that_fights()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.JoinOpenGuild();

        // Eight days are two seasons' length, so a new season begins while the player is a member,
        // on whatever day he joined.
        game.Clock.Now += TimeSpan.FromDays(8);
        int[] squad = (await game.GetGuild()).eliteSquad!;
        game.Clock.Now += TimeSpan.FromDays(1.3);

        int[] eliteFighters = await GetFightersOfLastDay(game, inEliteBattles: true);
        Assert.NotEmpty(eliteFighters);
        Assert.All(eliteFighters, fighter => Assert.Contains(fighter, squad));
    }

    [Fact]
    public async Task A_new_master_chooses_an_elite_squad_as_soon_as_the_guild_is_large_enough()
    {
        await using GameWithServer game = await StartWithGuildOfTwoLedByOther();

        int[] squadOfTwo = (await game.GetGuild()).eliteSquad!;
        game.Clock.Now += TimeSpan.FromDays(1);
        UserGuildInfo grownGuild = await game.GetGuild();

        Assert.Empty(squadOfTwo);
        Assert.Equal(CommonDefinition.MAX_ELITE_MEMBER, grownGuild.eliteSquad!.Length);
        Assert.Contains(grownGuild.guildMasterNo, grownGuild.eliteSquad);
    }

    /// <summary>The first squad has no victories yet for which it could be praised.</summary>
    [Fact]
    public async Task The_master_praises_an_elite_squad_whose_members_have_won_battles_before()
    {
        await using GameWithServer game = await StartWithGuildOfTwoLedByOther();
        game.Clock.Now += TimeSpan.FromDays(1);
        ChatInfo[] praiseOfFirstSquad = await game.GetGuildChatAbout("guild squad");

        game.Clock.Now += TimeSpan.FromDays(4);    // The next season has begun.
        // The answer is dropped; the request has the server deal with the guild at this time,
        // before six more hours pass.
        await game.GetGuild();
        game.Clock.Now += TimeSpan.FromHours(6);

        Assert.Empty(praiseOfFirstSquad);
        Assert.NotEmpty(await game.GetGuildChatAbout("guild squad"));
    }

    /// <summary>The master chooses those who have won most battles for the guild in the season before.</summary>
    [Fact]
    public async Task Victories_for_an_earlier_guild_dont_count_for_the_elite_squad()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(highestStage: 100);
        // The victories fall on two days, about 48 and 24 hours before the season ends.
        game.SkipToEndOfSeason(eGuildBattleType.Elite, hoursBefore: 48);
        await game.WinAllGuildBattlesOfDay();
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.WinAllGuildBattlesOfDay();

        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromHours(CommonDefinition.GUILD_REJOIN_DELAY_HOUR);
        await game.JoinOpenGuild();
        game.SkipToEndOfSeason(eGuildBattleType.Elite);
        game.Clock.Now += TimeSpan.FromHours(12);
        int[] squad = (await game.GetGuild()).eliteSquad!;

        // Without this check, a guild that has no squad at all would pass the next one too.
        Assert.NotEmpty(squad);
        Assert.DoesNotContain(GameWithServer.PlayerNo, squad);
    }

    /// <summary>Starts a game in which the player has made the only other member the master of his new guild.</summary>
    static async Task<GameWithServer> StartWithGuildOfTwoLedByOther()
    {
        GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.SkipToEndOfSeason(eGuildBattleType.Elite);
        // The guild starts about 1.5 days into a season of four. A test can add one day and stay
        // in that season (2.5), and four more lead into the next (6.5).
        game.Clock.Now += TimeSpan.FromHours(36);
        await game.CreateGuild();
        game.Clock.Now += TimeSpan.FromMinutes(3);
        // Single throws unless exactly one other member has joined, so the three minutes before
        // must bring one newcomer and no second.
        int otherMember = (await game.GetGuildMemberNumbers()).Single(userNo => userNo != GameWithServer.PlayerNo);
        await game.Send(Api.RequestSetGuildMaster, new RequestSetGuildMaster { userNo = otherMember });
        return game;
    }

    /// <summary>Who has fought for the guild within the last 24 hours.</summary>
    static async Task<int[]> GetFightersOfLastDay(GameWithServer game, bool inEliteBattles)
    {
        // Only attacks are read, so being attacked makes nobody a fighter here. The flag splits
        // the log in two: true keeps elite battles, false keeps those of every other type.
        IEnumerable<GuildBattleLogInfoClass> battles = (await game.GetGuildBattleLog(eBattleLogType.Attack))
            .Where(battle => battle.date!.ToDateTime() > game.Clock.Now.DateTime.AddDays(-1))
            .Where(battle => inEliteBattles == (battle.battleType == eGuildBattleType.Elite));
        // Whoever fought several times is listed once for each battle, so the length counts
        // battles and not people.
        return [.. battles.Select(battle => battle.attacker!.userNo)];
    }
}
