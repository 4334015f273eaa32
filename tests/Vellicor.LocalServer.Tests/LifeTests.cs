/*
 * Starts a local server through AtHome in each test and moves its clock by setting home.Time.Now,
 * so that days or weeks pass between two requests without waiting. Most requests go through
 * home.Get, whose answer is cast to the expected class; home.Ask is used where the Result itself
 * matters, such as a refusal. Asking again after moving the clock shows what the server has worked
 * out for the time between, so the order of requests and clock changes is part of what each test
 * checks. Tests that start a second server on the same folder dispose of the first one before.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>What the server remembers and works out over days.</summary>
public class LifeTests
{
    /// <summary>The line breaks when the server has opened the match already. The game asks again by itself.</summary>
    [Fact]
    public async Task A_match_whose_answer_is_lost_on_the_way_is_opened_once()
    {
        // The test and the function around the server share this flag. The test sets it for the
        // one request whose answer shall be lost, and the function clears it again.
        bool isCut = false;
        await using AtHome home = await AtHome.StartAsync(around: async (context, next) =>
        {
            if (!isCut)
            {
                await next();
                return;
            }
            // Cleared before the request is handled, so that the game's second attempt passes
            // unharmed. If it stayed set, the repeated request would be cut as well.
            isCut = false;
            // The server does its whole work, but its answer goes nowhere. Aborting afterwards
            // breaks the line, so the match exists on the server while the game knows nothing of
            // it.
            context.Response.Body = Stream.Null;
            await next();
            context.Abort();
        });
        await home.Load();
        // Set after loading, so that the search for a match is the request that is cut and not one
        // of those that loading needs.
        isCut = true;
        var match = (SearchPvPResultClass)await home.Get(eServerAPIType.SearchPvP, new RequestSearchPvPClass().ToJson());
        // Proves that an answer was really lost. Without this check the test would also pass if
        // nothing had been cut.
        Assert.False(isCut);
        // A match without a reported result counts as lost after a while. Exactly one loss after a
        // minute means that the repeated request has opened no second match.
        home.Time.Now += TimeSpan.FromMinutes(1);
        Assert.Equal(1, ((MyPvPInfoClass)await home.Get(eServerAPIType.GetMyPvPInfo)).totalBattleLose);
        // The number comes from the second answer. Reporting it turns the loss into a win, 0:1
        // into 1:0, so it belongs to the match that was opened at first.
        await home.Get(eServerAPIType.SendPvPWin, new RequestSendPvPWinClass { pvpNo = match.pvpNo }.ToJson());
        var standing = (MyPvPInfoClass)await home.Get(eServerAPIType.GetMyPvPInfo);
        Assert.Equal((1, 0), (standing.totalBattleWin, standing.totalBattleLose));
    }

    /// <summary>
    /// Follows one match of a daily season from search to reward: it counts as lost until the win
    /// is reported, the win counts once, and the reward waits in the mail until a save claims it.
    /// </summary>
    [Fact]
    public async Task A_won_match_counts_once_and_pays_when_the_season_is_over()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        int match = ((SearchPvPResultClass)await home.Get(eServerAPIType.SearchPvP, new RequestSearchPvPClass { pvpType = ePvPType.BeginnerDaily }.ToJson())).pvpNo;
        string win = new RequestSendPvPWinClass { pvpNo = match }.ToJson();
        home.Time.Now += TimeSpan.FromSeconds(10);
        Assert.Equal(1, (await Standing(home)).totalBattleLose);    // not reported yet, so it was lost
        await home.Get(eServerAPIType.SendPvPWin, win);
        // The same report again, as after a lost answer. It must not raise the wins to 2 or move
        // the rating beyond the 1005 that is expected below.
        await home.Get(eServerAPIType.SendPvPWin, win);
        MyPvPInfoClass standing = await Standing(home);
        Assert.Equal((1, 0, 1005), (standing.totalBattleWin, standing.totalBattleLose, standing.rating[(int)ePvPType.BeginnerDaily]));
        Assert.InRange(standing.ranking[(int)ePvPType.BeginnerDaily], 1, 2000);
        Assert.Equal(eServerResult.ERROR, (await home.Ask(eServerAPIType.SendPvPWin, """{"pvpNo":99}""")).Result);

        home.Time.Now += TimeSpan.FromDays(2);
        Assert.Single(await home.Mails(), mail => mail.title == "PvP 보상");
        home.Time.Now += TimeSpan.FromDays(30);
        MailInfoClass reward = Assert.Single(await home.Mails(), mail => mail.title == "PvP 보상");    // the same one again: no save holds it yet
        // The claim goes to the server together with a save. From then on the reward counts as
        // received, so the mail is gone a day later, while the unclaimed gift is still offered.
        await home.Forms.Save(await home.Load(), goods: new() { claims = [reward.claim!] });
        home.Time.Now += TimeSpan.FromDays(1);
        MailInfoClass[] others = await home.Mails();
        Assert.DoesNotContain(others, mail => mail.title == "PvP 보상");
        Assert.Contains(others, mail => mail.title == "선물");    // that one may have got lost on the way
    }

    /// <summary>One match was lost, and the next one lasts past midnight on Sunday.</summary>
    [Fact]
    public async Task A_season_pays_for_the_place_that_its_ranking_shows()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        // This is a Sunday, ten minutes before midnight. The first match begins at 23:50 and is
        // never reported, the second begins at 23:59, and its win arrives at 00:01 on Monday.
        home.Time.Now = new(2026, 3, 8, 23, 50, 0, TimeSpan.Zero);
        // Read before midnight, because the ranking of this season is asked for when the next one
        // runs. The array seasonCount is indexed one lower than rating and ranking, which take the
        // type's number as it is.
        int season = ((PvPInfoClass)await home.Get(eServerAPIType.GetPvPInfo)).seasonCount[(int)ePvPType.Season - 1];
        string search = new RequestSearchPvPClass { pvpType = ePvPType.Season }.ToJson();
        await home.Get(eServerAPIType.SearchPvP, search);
        home.Time.Now += TimeSpan.FromMinutes(9);
        await Standing(home);
        int match = ((SearchPvPResultClass)await home.Get(eServerAPIType.SearchPvP, search)).pvpNo;
        home.Time.Now += TimeSpan.FromMinutes(2);
        // Asks for the mails at 00:01, when the season is over but the second match has no result
        // yet. This early look must not fix a reward that the win reported next would contradict.
        await home.Mails();
        await home.Get(eServerAPIType.SendPvPWin, new RequestSendPvPWinClass { pvpNo = match }.ToJson());
        home.Time.Now += TimeSpan.FromMinutes(10);
        int place = ((RankingDataClass)await home.Get(eServerAPIType.RankingList, new RequestRankingClass { pvpType = ePvPType.Season, seasonCount = season }.ToJson())).myRanking!.ranking;
        Assert.InRange(place, 1001, 1500);
        // The amount must fit the place checked above, and there must be a single reward although
        // the mails were asked for twice since midnight.
        Assert.Equal(80, Assert.Single(await home.Mails(), mail => mail.title == "PvP 보상").assetList![0].amount);
    }

    [Fact]
    public async Task A_badge_tells_of_the_best_season()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        for (int won = 0; won < 20; won++)
            await Win(home, ePvPType.Season);
        // Taken in the week of the wins, so that the ranking asked for a week later is that of the
        // season in which they happened.
        int season = ((PvPInfoClass)await home.Get(eServerAPIType.GetPvPInfo)).seasonCount[(int)ePvPType.Season - 1];
        home.Time.Now += TimeSpan.FromDays(7);
        var end = (RankingDataClass)await home.Get(eServerAPIType.RankingList,
            new RequestRankingClass { pvpType = ePvPType.Season, seasonCount = season }.ToJson());
        // Makes sure that the season brought a grade worth remembering. The loop below compares
        // with it and would prove little if the player had none.
        Assert.InRange(end.myRanking!.rankGrade, eRankGrade.Silver2, eRankGrade.Challenger);
        // Looks at the badge nine times, from 7 to 63 days after the wins. No match is won in the
        // later seasons, and they must not lower the badge.
        for (int week = 0; week < 9; week++)
        {
            Assert.Equal(end.myRanking.rankGrade, (await home.Load()).badgeLevel);
            home.Time.Now += TimeSpan.FromDays(7);
        }
    }

    /// <summary>Early on a Monday one win is enough to lead, and people wake up. Nobody has paid it to a player who didn't lead yet.</summary>
    [Theory]
    [InlineData(0, 1, new[] { 10, 9, 8 })]
    [InlineData(8, 12, new[] { 10, 9 })]
    public async Task Respect_is_told_when_it_has_been_paid(int hour, int wins, int[] paid)
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        // A Monday, at 00:59 or 08:59. In the second case the player begins to lead at 08:59, so
        // the hour of eight is missing among the expected payments, while the first case has it.
        home.Time.Now = new(2026, 3, 9, hour, 59, 0, TimeSpan.Zero);
        for (int won = 0; won < wins; won++)
            await Win(home, ePvPType.Season);
        await home.Mails();
        // At the moment of the wins nothing has been paid. An entry here would be respect for a
        // time before the player led.
        Assert.Empty(((RespectLogClass)await home.Get(eServerAPIType.GetRespectLog)).logList!);
        // Later on the same Monday. The log lists the newest entry first, so the hours are
        // expected in falling order: 10, 9, 8 in the first case and 10, 9 in the second.
        home.Time.Now = new(2026, 3, 9, 11, 0, 0, TimeSpan.Zero);
        DateTime[] times = [.. ((RespectLogClass)await home.Get(eServerAPIType.GetRespectLog)).logList!.Select(respect => respect.date!.ToDateTime())];
        Assert.Equal(paid, times.Select(time => time.Hour));
        Assert.DoesNotContain(times, time => (time.Minute, time.Second) == (0, 0));    // nobody comes by the clock
    }

    /// <summary>
    /// Opens a match of the given type and reports it as won at once, using the number from the
    /// answer. The clock is not moved between the two.
    /// </summary>
    static async Task Win(AtHome home, ePvPType type)
    {
        int match = ((SearchPvPResultClass)await home.Get(eServerAPIType.SearchPvP, new RequestSearchPvPClass { pvpType = type }.ToJson())).pvpNo;
        await home.Get(eServerAPIType.SendPvPWin, new RequestSendPvPWinClass { pvpNo = match }.ToJson());
    }

    static async Task<MyPvPInfoClass> Standing(AtHome home) => (MyPvPInfoClass)await home.Get(eServerAPIType.GetMyPvPInfo);

    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    [InlineData(1000)]
    [InlineData(50_000)]
    public async Task Opponents_are_about_as_strong_as_the_player(int record)
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record);
        var match = (SearchPvPResultClass)await home.Get(eServerAPIType.SearchPvP, "{}");
        // The player's strength comes from the save that the server holds and is measured by the
        // same function as the opponent's, so that the two can be divided.
        long own = AtHome.StrengthOf(new UserData(await home.LoadSave()));
        var opponent = new UserData(match.opponent!);
        Assert.InRange(opponent.userCharacterData.GetAllocatedCharacterList(0).Count, 3, 9);
        // Converted before dividing, because a quotient of whole numbers would be cut to 0 for any
        // weaker opponent. The opponent may have from 75 to 105 percent of the player's strength.
        Assert.InRange((float)AtHome.StrengthOf(opponent) / own, 0.75f, 1.05f);
        Assert.InRange(opponent.userSaveData.GetRanking(ePvPType.Normal), 1, 2000);    // they take part themselves
    }

    [Fact]
    public async Task A_new_guild_fills_up_and_grows()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        await home.Get(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "우리길드" }.ToJson());
        Assert.Equal(eServerResult.ERROR, (await home.Ask(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "두번째" }.ToJson())).Result);
        // The ages are steps from one look to the next and not totals. The guild is therefore seen
        // with 1 member at its founding, 5 after an hour, 13 after a day and 20 after a week.
        int[] members = [1, 5, 13, 20];
        TimeSpan[] ages = [TimeSpan.Zero, TimeSpan.FromHours(1), TimeSpan.FromHours(23), TimeSpan.FromDays(6)];
        UserGuildInfo guild = new();
        for (int i = 0; i < ages.Length; i++)
        {
            home.Time.Now += ages[i];
            guild = (UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}");
            Assert.Equal(members[i], guild.guildMemerList!.Length);
        }
        // The guild from the last look, a week after its founding. Its founder, who has number 1,
        // must still stand at the head of the list.
        Assert.Equal(1, guild.guildMemerList![0].userNo);
        Assert.InRange(guild.guildExperience, 300, 3000);
    }

    [Fact]
    public async Task A_guild_battle_counts_from_its_ticket_on_and_is_told_when_it_is_over()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        await home.Get(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "우리길드" }.ToJson());
        home.Time.Now += TimeSpan.FromMinutes(50);
        string search = new RequestSearchGuildBattleClass { battleType = eGuildBattleType.RepresentativeHero }.ToJson();
        // A search alone is no battle. This one gets no ticket and must not appear in any later
        // count, whereas the next one is followed by a ticket.
        await home.Get(eServerAPIType.SearchGuildBattle, search);
        Assert.Equal((0, 0, 0), await Battles(home));
        int match = ((SearchGuildBattleResultClass)await home.Get(eServerAPIType.SearchGuildBattle, search)).pvpNo;
        await home.Get(eServerAPIType.ConsumeGuildBattleTicket);
        Assert.Equal((0, 0, 0), await Battles(home));
        // Ten seconds after the ticket, the battle without a result counts as lost: (0, 1, 1). The
        // report then turns it into a win, (1, 0, 1), and the log still holds one entry.
        home.Time.Now += TimeSpan.FromSeconds(10);
        Assert.Equal((0, 1, 1), await Battles(home));
        await home.Get(eServerAPIType.SendGuildBattleWin, new RequestSendGuildBattleWinClass { pvpNo = match }.ToJson());
        Assert.Equal((1, 0, 1), await Battles(home));
    }

    /// <summary>Won, lost, and those of the player in the log.</summary>
    static async Task<(int, int, int)> Battles(AtHome home)
    {
        var standing = (GuildCurrentBattleInfoClass)await home.Get(eServerAPIType.RequestGuildCurrentBattleInfo, "{}");
        var log = (GuildBattleLogDataClass)await home.Get(eServerAPIType.GuildBattleLogList, "{}");
        // The log can also hold battles of other members, so those of the player, who has number
        // 1, are picked out.
        return (standing.totalWin, standing.totalLose, log.battleLogList!.Count(battle => battle.attacker!.userNo == 1));
    }

    [Fact]
    public async Task The_weeks_reward_is_larger_for_who_researches_more()
    {
        // Both worlds begin as copies of one world with the same guild, so that research is what
        // sets them apart. The server is disposed of before its files are copied.
        string idle = Directory.CreateTempSubdirectory("vellicor").FullName, busy = Directory.CreateTempSubdirectory("vellicor").FullName;
        await using (AtHome home = await AtHome.StartWithPlayerAsync(record: 500, idle))
            await home.Get(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "우리길드" }.ToJson());
        foreach (string file in Directory.GetFiles(idle))
            File.Copy(file, Path.Combine(busy, Path.GetFileName(file)));
        int without = await RewardOfWeek(idle, researches: false), with = await RewardOfWeek(busy, researches: true);
        // Research must bring at least one more, but at most twice as much. If the idle guild got
        // nothing, the range from 1 to 0 would hold no number and the test would fail.
        Assert.InRange(with, without + 1, without * 2);
    }

    static async Task<int> RewardOfWeek(string folder, bool researches)
    {
        // Declared outside the block, because the folder can be deleted only after the server that
        // uses it has stopped.
        int jewels;
        await using (AtHome home = await AtHome.StartAsync(folder))
        {
            // Goes through a week in 28 steps of six hours. Both worlds ask for the guild at each
            // step; the busy one also requests research that is given as five hours, less than the
            // time to the next step.
            for (int hours = 0; hours < 24 * 7; hours += 6)
            {
                await home.Get(eServerAPIType.RequestGuildInfo, "{}");
                if (researches)
                    await home.Get(eServerAPIType.RequestGuildResearchLevelUp,
                        new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 }.ToJson());
                home.Time.Now += TimeSpan.FromHours(6);
            }
            jewels = (int)(await home.Mails()).Where(mail => mail.title == "길드전 보상").Sum(mail => mail.assetList![0].amount);
        }
        Directory.Delete(folder, recursive: true);
        return jewels;
    }

    /// <summary>The first steps of the path are short: people of a beginner's own strength would stand there in one heap.</summary>
    [Fact]
    public async Task A_beginner_sees_people_on_the_way_ahead()
    {
        await using AtHome home = await AtHome.StartAsync();
        await home.Load();
        // Sorted, so that the last minus the first is the distance between the people who are
        // farthest ahead and farthest behind.
        int[] stages = [.. ((ArmyUserDataClass)await home.Get(eServerAPIType.RequestOtherStageUser)).armyUserList!.Select(person => person.stage).Order()];
        Assert.InRange(stages[^1] - stages[0], 100, 300);
    }

    [Fact]
    public async Task An_island_is_won_held_and_lost()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        UserSaveDataOrgClass player = await home.Load();
        string level = new RequestIslandInfo { level = 2 }.ToJson();
        Assert.Equal(eServerResult.ERROR, (await home.Ask(eServerAPIType.RequestIslandDomination, level)).Result);    // without a battle
        await home.Get(eServerAPIType.CheckIslandCanFightWithMonster, level);
        Assert.True(((IslandDominationResultClass)await home.Get(eServerAPIType.RequestIslandDomination, level)).appliedFreeShield);
        var islands = (IslandAllInfoClass)await home.Get(eServerAPIType.GetIslandInfo);
        // The list begins with level 1, so the island of level 2 is the second entry.
        Assert.Equal([false, true, false, false, false, false], islands.islandList!.Select(island => island!.isMine));
        string other = new RequestIslandInfo { level = 3 }.ToJson();
        // The battle for level 2 took the first ticket, and these take the second and third. The
        // fourth request is refused.
        for (int i = 0; i < 2; i++)
            await home.Get(eServerAPIType.CheckIslandCanFightWithMonster, other);
        Assert.Equal(eServerResult.ERROR, (await home.Ask(eServerAPIType.CheckIslandCanFightWithMonster, other)).Result);    // three tickets a day

        // The save itself tells of one purchased ticket. The server must take it from there: one
        // more battle is allowed, and the one after it is refused.
        player.islandTicketPurchase = 1;    // word of the purchase got lost
        await home.Save(player);
        await home.Get(eServerAPIType.CheckIslandCanFightWithMonster, other);
        Assert.Equal(eServerResult.ERROR, (await home.Ask(eServerAPIType.CheckIslandCanFightWithMonster, other)).Result);

        home.Time.Now += TimeSpan.FromDays(4);
        islands = (IslandAllInfoClass)await home.Get(eServerAPIType.GetIslandInfo);
        var attacks = ((IslandBattleLogDataClass)await home.Get(eServerAPIType.IslandBattleLogList)).battleLogList!;
        // Whether the island is lost within four days is left open. The two answers must agree,
        // though: if the possession has ended, the newest attack, which comes first, is a defeat
        // for the player, and otherwise it is not.
        Assert.Equal(islands.myIslandInfo!.finishedDominationTime.Length > 0, attacks[0].result == eBattleResult.Lose);
        Assert.All(attacks, attack => Assert.True(attack.date!.ToDateTime() > "2026-03-05 00:00:00".ToDateTime()));    // not under the shield
    }

    /// <summary>
    /// Only a second team may fight there. It meets its equals until it is a good one, and then holds its place for days, however much the party
    /// grows meanwhile: guards learn nothing as long as the season lasts.
    /// </summary>
    /// <param name="least">Strength of whoever holds the easiest island, measured by the player's guards.</param>
    /// <param name="holds">Null where it is a matter of luck.</param>
    [Theory]
    [InlineData(0, 10f, 100_000f, false)]
    [InlineData(1, 0.55f, 1.35f, null)]
    [InlineData(9, 0.05f, 0.5f, true)]
    public async Task Islands_fit_the_team_that_fights(int guards, float least, float most, bool? holds)
    {
        await using AtHome home = await AtHome.StartAsync();
        await home.Grow(record: 500, power: 100_000, guards);
        float own = StrengthOf(await home.LoadSave());
        await home.Get(eServerAPIType.DoIslandParticipant);
        var island = (IslandDetailInfoClass)await home.Get(eServerAPIType.GetIslandDetailInfo, new RequestIslandInfo { level = 1, page = 1 }.ToJson());
        // Takes the first holder without a running shield, since this is the one who is going to
        // be attacked.
        int holder = island.userList!.First(holder => holder.finishedShieldTime.Length == 0).userNo;
        var battle = (IslandRequestedBattleVsPlayerClass)await home.Get(eServerAPIType.RequestIslandCanFightWithPlayer,
            new RequestIslandCanFightWithPlayer { islandLevel = 1, userNo = holder }.ToJson());
        Assert.InRange(StrengthOf(battle.opponent!) / own, least, most);

        await home.Get(eServerAPIType.SendIslandBattleWin, new SendIslandBattleWin { logNo = battle.battleLogNo, islandLevel = 1, opponentNo = holder }.ToJson());
        // The party becomes far stronger after the island has been won, with the same number of
        // guards. The three days that follow show whether the place is held.
        await home.Grow(record: 2000, power: 3_000_000, guards);
        home.Time.Now += TimeSpan.FromDays(3);
        bool hasHeld = ((IslandAllInfoClass)await home.Get(eServerAPIType.GetIslandInfo)).myIslandInfo!.hasDomination;
        // Where null is given, the result is compared with itself, so that both outcomes pass.
        Assert.Equal(holds ?? hasHeld, hasHeld);

        // Measures the team set up for islands, by the rules for islands, and not the party that
        // fights in matches.
        static long StrengthOf(SaveDataClass save) =>
            Strength.Of(new UserData(save).userCharacterData.GetAllocatedCharacterList(Formation.Island), eUserInfoType.Island);
    }

    /// <summary>Neighbours in strength make a guild, so that members are among those who fit best. Nor do the others come by the clock.</summary>
    [Fact]
    public async Task Nobody_fights_against_members_of_the_own_guild()
    {
        await using AtHome home = await AtHome.StartAsync();
        await home.Grow(record: 500, power: 100_000, guards: 9);
        // A guild that admits without asking, so that the player is a member right after the
        // request and the list of members can be read.
        int guild = ((GuildListDataClass)await home.Get(eServerAPIType.RequestGuildList, "")).guildList!.First(guild => !guild.guildManualJoin).no;
        await home.Get(eServerAPIType.RequestGuildJoin, new RequestGuildJoinClass { guildNo = guild }.ToJson());
        int[] members = [.. ((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).guildMemerList!.Select(member => member.userNo)];
        string island = new RequestIslandInfo { level = 1 }.ToJson();
        // Win an island first, because without one there would be no attacks on it to look at.
        await home.Get(eServerAPIType.CheckIslandCanFightWithMonster, island);
        await home.Get(eServerAPIType.RequestIslandDomination, island);
        home.Time.Now += TimeSpan.FromDays(4.4);
        await home.Get(eServerAPIType.GetIslandInfo);
        var attacks = ((IslandBattleLogDataClass)await home.Get(eServerAPIType.IslandBattleLogList)).battleLogList!;
        Assert.InRange(attacks.Length, 12, 24);
        DateTime[] times = [.. attacks.Select(attack => attack.date!.ToDateTime())];
        // The newest attack comes first, so each difference is a positive span. 12 attacks have 11
        // spans, of which at least 10 must differ: one repetition is tolerated, a regular rhythm
        // is not.
        Assert.InRange(times.Zip(times.Skip(1), (later, earlier) => later - earlier).Distinct().Count(), attacks.Length - 2, attacks.Length);
        // Collects whoever the player meets in three ways: attackers of the island, attackers in
        // the log of matches, and the enemies on 20 floors of the dungeon. None may be a member of
        // the guild.
        List<int> others =
        [
            .. attacks.Select(attack => attack.userNo),
            .. ((BattleLogDataClass)await home.Get(eServerAPIType.BattleLogList, new RequestBattleLogClass { logType = eBattleLogType.Defence }.ToJson())).battleLogList!
                .Select(attack => attack.userNo),
        ];
        for (int floor = 1; floor <= 20; floor++)
            others.Add(new UserData(((SearchPvPResultClass)await home.Get(eServerAPIType.RequestBasementDungeonEnemy,
                new RequestBasementDungeonEnemy { myRealMaxClearStage = 500, stage = floor }.ToJson())).opponent!).GetUserNo());
        Assert.Empty(others.Intersect(members));
    }

    [Fact]
    public async Task Whoever_is_met_on_an_island_can_be_met_in_a_match()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        var island = (IslandDetailInfoClass)await home.Get(eServerAPIType.GetIslandDetailInfo, new RequestIslandInfo { level = 1, page = 1 }.ToJson());
        var holder = new UserData((SaveDataClass)await home.Get(eServerAPIType.GetUserInfo,
            new RequestUserInfoClass { userNo = island.userList![0].userNo, userInfoType = eUserInfoType.Island }.ToJson()));
        // The holder was asked for as somebody on an island, but must have a team for matches too.
        Assert.All([Formation.Island, Formation.InUse], formation => Assert.NotEmpty(holder.userCharacterData.GetAllocatedCharacterList(formation)));
    }

    /// <summary>A battle is fought over midnight, and comes to nothing.</summary>
    [Fact]
    public async Task A_ticket_that_comes_back_counts_beside_those_of_the_new_day()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        int free = await Count();
        await home.Get(eServerAPIType.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = 2 }.ToJson());
        home.Time.Now += TimeSpan.FromDays(1);
        // A new day restores the free tickets, so the one spent yesterday no longer shows. The
        // ticket that comes back is then added on top and not cut off at the daily number.
        Assert.Equal(free, await Count());
        await home.Get(eServerAPIType.IncreaseIslandTicket, new RequestIncreaseIslandTicket { increaseCount = 1 }.ToJson());
        Assert.Equal(free + 1, await Count());

        async Task<int> Count() => ((CheckConnectClass)await home.Get(eServerAPIType.CheckConnect, new RequestCheckConnectClass { userNo = 1 }.ToJson())).islandTicket;
    }

    [Fact]
    public async Task A_world_is_the_same_after_a_restart()
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        eServerAPIType[] asked =
            [eServerAPIType.StageClearRankingList, eServerAPIType.RequestGuildList, eServerAPIType.RequestChatList, eServerAPIType.GetEventList];
        List<string> answers = [];
        for (int run = 0; run < 2; run++)
        {
            // Disposed of at the end of each round, so that the second server starts on the folder
            // that the first has left. The last argument differs: zero, then 16 days and 9 hours.
            await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500, folder, TimeSpan.FromDays(run * 16.375));
            // Both runs are asked at the same moment of the server's clock, since the answers may
            // depend on the time.
            home.Time.Now = new(2026, 3, 20, 21, 0, 0, TimeSpan.Zero);
            foreach (eServerAPIType mode in asked)
                answers.Add(Json.Write(await home.Get(mode, mode == eServerAPIType.GetEventList ? null : "{}")));
        }
        // The first four answers come from the first run and the last four from the second. They
        // are compared as text, in the order in which they were asked.
        Assert.Equal(answers[..asked.Length], answers[asked.Length..]);
        Directory.Delete(folder, recursive: true);
    }
}
