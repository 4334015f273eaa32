using System.Text.RegularExpressions;

namespace Vellicor.LocalServer.Tests;

/// <summary>What a player does in several steps, such as a whole battle.</summary>
sealed partial class GameWithServer
{
    /// <summary>The kind of guild battle in which all members fight together.</summary>
    public const eGuildBattleType BattleOfAllMembers = eGuildBattleType.RepresentativeHero;

    /// <summary>Lets the calling thread work in the world of this game. Whatever calculates with heroes and items outside of a request needs that.</summary>
    public void EnterWorld() => world.MakeCurrent();

    /// <summary>The player starts the game again, which was closed before it could save. So the newest save is older than his last deeds.</summary>
    /// <returns>The player record of that save.</returns>
    public Task<UserSaveDataOrgClass> RestartWithoutSaving() => Load();

    /// <summary>Lets time pass until the present season of a guild ranking ends.</summary>
    /// <param name="hoursBefore">If this is more than 0, the season goes on for so many hours.</param>
    public void SkipToEndOfSeason(eGuildBattleType ranking = BattleOfAllMembers, double hoursBefore = 0.0)
    {
        DateTime end = Season.GetCurrent(CreateContext().Realm, ranking).End;
        Clock.Now = new DateTimeOffset(end.AddHours(-hoursBefore), TimeSpan.Zero);
    }

    /// <summary>Finds another guild and begins the battle, which costs a ticket. The battle counts as lost until the game reports a victory.</summary>
    /// <returns>The number of the battle.</returns>
    public async Task<int> BeginGuildBattle(eGuildBattleType type = BattleOfAllMembers)
    {
        int battleNo = (await SearchGuildBattle(type)).pvpNo;
        await Send(Api.ConsumeGuildBattleTicket);
        return battleNo;
    }

    public Task ReportGuildVictory(int battleNo) => Send(Api.SendGuildBattleWin, new RequestSendGuildBattleWinClass { pvpNo = battleNo });

    public async Task WinGuildBattle(eGuildBattleType type = BattleOfAllMembers) => await ReportGuildVictory(await BeginGuildBattle(type));

    /// <summary>Wins a guild battle with each of the day's tickets.</summary>
    public async Task WinAllGuildBattlesOfDay(eGuildBattleType type = BattleOfAllMembers)
    {
        for (int ticket = 0; ticket < CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY; ticket++)
            await WinGuildBattle(type);
    }

    /// <summary>The player, who is the master, chooses himself and three other members for the elite battles of this season.</summary>
    public async Task ChooseEliteSquad()
    {
        int[] squad = (await GetGuildMemberNumbers())[..CommonDefinition.MAX_ELITE_MEMBER];
        await Send(Api.RequestSetGuildBattleEliteSquad, new RequestSetGuildBattleEliteSquad { squad = squad });
    }

    /// <summary>The lines in the chat of the player's guild that are said on this occasion, such as "guild gift".</summary>
    public async Task<ChatInfo[]> GetGuildChatAbout(string occasion) =>
        [.. (await GetGuildChat((await GetGuild()).guildNo)).Where(line => IsSaidOn(occasion, line))];

    /// <summary>Whether a chat line begins one of the talks that citizens have on this occasion.</summary>
    public static bool IsSaidOn(string occasion, ChatInfo line)
    {
        IEnumerable<string> firstLines = Phrasebook.GetForCountry("KR")[occasion].Select(dialogue => dialogue[0].Text);
        return firstLines.Any(text => Regex.IsMatch(line.message!, $"^{Regex.Escape(text).Replace(@"\{name}", ".+")}$"));
    }

    /// <summary>The player takes part in the islands' present season, in which players fight for places on six islands.</summary>
    public async Task JoinIslands() => Assert.True((await Get<IslandParticipantResult>(Api.DoIslandParticipant)).participant);

    /// <summary>The player leaves the islands' season, which costs a ticket and his island.</summary>
    /// <returns>Whether it was a bought ticket.</returns>
    public async Task<bool> LeaveIslands()
    {
        var result = await Get<IslandParticipantResult>(Api.DoIslandParticipant);
        Assert.False(result.participant);
        return result.usedPurchasedTicket;
    }

    /// <summary>Begins a battle for a free place on an island, which costs a ticket.</summary>
    /// <param name="island">1 for the easiest island.</param>
    /// <returns>Whether it was a bought ticket.</returns>
    public async Task<bool> FightIslandMonsters(int island = 1) =>
        (await Get<IslandRequestedBattleInfoClass>(Api.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = island })).usedPurchasedTicket;

    /// <summary>Reports that the battle against the monsters on an island is won, which brings a place there.</summary>
    public Task<IslandDominationResultClass> ReportVictoryOverMonsters(int island = 1) =>
        Get<IslandDominationResultClass>(Api.RequestIslandDomination, new RequestIslandInfo { level = island });

    /// <summary>Wins a battle against the monsters on an island, and so gets a place there.</summary>
    public async Task TakeIsland(int island = 1)
    {
        await FightIslandMonsters(island);
        await ReportVictoryOverMonsters(island);
    }

    /// <summary>Starts a game in which the player has won a place on the easiest island.</summary>
    /// <param name="defenders">How many heroes he has sent there. Nine are enough to keep it for days.</param>
    public static async Task<GameWithServer> StartWithIslandAsync(int defenders)
    {
        GameWithServer game = await StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000, guardCount: defenders);
        await game.JoinIslands();
        await game.TakeIsland();
        return game;
    }

    /// <summary>Lets time pass until somebody has taken the player's island.</summary>
    public async Task WaitUntilIslandIsLost()
    {
        for (int hours = 0; (await GetIslands()).myIslandInfo!.hasDomination; hours++)
        {
            Assert.InRange(hours, 0, 24 * 7);
            Clock.Now += TimeSpan.FromHours(1);
        }
    }

    /// <summary>Begins a battle against the first simulated player on an island who has no shield, for his place.</summary>
    public async Task<IslandRequestedBattleVsPlayerClass> FightIslandHolder(int island = 1)
    {
        IslandUserInfo holder = (await GetIslandHolders(island)).First(holder => holder.userNo != PlayerNo && holder.finishedShieldTime.Length == 0);
        var request = new RequestIslandCanFightWithPlayer { islandLevel = island, userNo = holder.userNo };
        return await Get<IslandRequestedBattleVsPlayerClass>(Api.RequestIslandCanFightWithPlayer, request);
    }

    public Task ReportVictoryOverHolder(IslandRequestedBattleVsPlayerClass battle) =>
        Send(Api.SendIslandBattleWin, new SendIslandBattleWin { logNo = battle.battleLogNo });

    /// <summary>What the server tells the game every few seconds.</summary>
    public Task<CheckConnectClass> GetNews() => Get<CheckConnectClass>(Api.CheckConnect, new RequestCheckConnectClass { userNo = PlayerNo });
}
