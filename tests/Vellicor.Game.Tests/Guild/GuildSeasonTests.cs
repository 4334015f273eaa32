using static Vellicor.Protocol.eGuildBattleType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Twelve days of guild battles, which contain at least two whole seasons of each kind. Every screen has to show what the player has fought, and each
/// season has to pay the rewards of its table.
/// </summary>
public sealed class GuildSeasonTests : IDisposable
{
    const int TicketsPerDay = 5;

    /// <summary>The last rank of each reward tier but the tenth, which contains all others.</summary>
    static readonly int[] lastRanks = [1, 3, 8, 15, 25, 35, 50, 70, 100];

    /// <summary>The player's battles, from the first to the last.</summary>
    readonly List<(eGuildBattleType Type, eBattleResult Result, int OpponentGuildNo)> battles = [];

    /// <summary>The seasons in which the player has fought.</summary>
    readonly HashSet<(eGuildBattleType Type, int Season)> foughtSeasons = [];

    /// <summary>Victories in which all members could fight, and those in which the formation had only five.</summary>
    int wins, winsWithFewMembers;

    Headless play = null!;

    static UserData Player => DataManager.Instance.userData;
    static UserGuildData Guild => Player.userGuildData;
    static GuildCurrentBattleInfoClass Standing => Guild.army.Standing!;
    static GameManager Game => GameManager.Instance;

    /// <summary>After each battle and each night, the results, ratings, ranks, logs and rewards are compared with what the player has fought.</summary>
    [Theory, Trait("Length", "Long")]
    //          leads the guild  seasons in the elite
    [InlineData(true,            4)]
    [InlineData(false,           3)]    // Another master chooses the player only after his first victories.
    public void In_twelve_days_of_guild_battles_screens_and_rewards_agree_with_what_the_player_has_fought(bool leadsGuild, int eliteSeasons)
    {
        play = leadsGuild ? OwnGuild.StartWithMembers() : StartInOtherGuild();

        for (int day = 1; day <= 12; day++)
        {
            FightWithAllTickets();
            AssertNoTicketIsLeft();
            AssertLogsContainBattlesOfToday();
            SleepAndAssertRewards();
        }

        AssertAboutHalfOfTheBattlesAreWon();
        Assert.Equal(eliteSeasons, foughtSeasons.Count(season => season.Type == Elite));
    }

    public void Dispose() => play?.Dispose();

    /// <summary>Joins a guild of the server, and starts the game again a day later.</summary>
    static Headless StartInOtherGuild()
    {
        Headless start = Veteran.Start(stage: 500, strength: 100);
        DataManager.Instance.SaveNow();
        Wait(seconds: 1f);
        OpenWindow(eWindowType.GuildList);
        Wait(seconds: 1f);
        Window.GetComponentsInChildren<GuildListRow>().First(row => row.Read().Contains(Captions.JoinAtOnce, StringComparison.Ordinal)).Touch(Captions.JoinAtOnce);
        Wait(seconds: 1f);
        return OwnGuild.Restart(start, hoursLater: 24f);
    }

    /// <summary>Fights five battles: three that the player tries to win, one that he gives up, and one with few members.</summary>
    void FightWithAllTickets()
    {
        Assert.Equal(TicketsPerDay, Guild.guildInfo.battleTicketCount);
        if (Guild.IsPlayerMaster() && Guild.guildInfo.eliteSquad is { Length: 0 })
            ChooseSquad();
        bool isInSquad = Guild.CanFightEliteBattles();
        if (!isInSquad)
            CheckSquadWindow();

        eGuildBattleType usualBattle = isInSquad ? Elite : RepresentativeHero;
        wins += Fight(RepresentativeHero);
        wins += Fight(usualBattle);
        wins += Fight(usualBattle);
        Assert.Equal(0, Fight(usualBattle, givesUp: true));
        winsWithFewMembers += Fight(RepresentativeHero, memberCount: GuildFormation.MinMembers);
    }

    static void AssertNoTicketIsLeft()
    {
        Assert.Equal(0, Guild.guildInfo.battleTicketCount);
        FindCard(RepresentativeHero).Touch(Captions.Search);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>Victories bring stronger opponents. With few members the guild hardly has a chance.</summary>
    void AssertAboutHalfOfTheBattlesAreWon()
    {
        int days = battles.Count / TicketsPerDay;
        Assert.InRange(wins, days * 3 / 2, days * 3);
        Assert.InRange(winsWithFewMembers, 0, days / 4);
    }

    void ChooseSquad()
    {
        OpenWindow(eWindowType.GuildEliteBattleSelectMember);
        foreach (Toggle toggle in Window.GetComponentsInChildren<Toggle>().Take(3))
            Touch(toggle);
        Touch(Captions.SetEliteMembers);
        Wait(seconds: 1f);
    }

    /// <summary>A player who isn't in the squad sees its members instead of searching for an opponent.</summary>
    static void CheckSquadWindow()
    {
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle);
        Wait(seconds: 0.1f);
        FindCard(Elite).Touch(Captions.Search);
        Assert.Equal(CommonDefinition.MAX_ELITE_MEMBER, Window.GetComponentsInChildren<PersonRow>().Count());
        CloseWindows();
    }

    /// <summary>Fights a battle from the search to the return to the guild's home, and checks the guild's results, rating and rank.</summary>
    /// <param name="memberCount">How many members are in the formation at most.</param>
    /// <returns>1 for a victory, otherwise 0.</returns>
    int Fight(eGuildBattleType type, int memberCount = GuildFormation.PositionCount, bool givesUp = false)
    {
        RefreshStanding();
        string startTime = Util.Now();    // Battles of other members from before this time are already counted.
        int winsBefore = Standing.totalWin;
        int defeatsBefore = Standing.totalLose;
        int ratingBefore = Standing.rankRating[(int)type];
        int ticketsBefore = Guild.guildInfo.battleTicketCount;

        bool isWon = PlayBattle(type, memberCount, givesUp);
        eBattleResult ownResult = isWon ? eBattleResult.Win : eBattleResult.Lose;
        battles.Add((type, ownResult, Game.guildMatch!.SearchResult.guildNo));
        foughtSeasons.Add((type, GetSeason(type)));
        Assert.Equal(ticketsBefore - 1, Guild.guildInfo.battleTicketCount);

        // Other members have fought meanwhile, too.
        RefreshStanding();
        GuildBattleLogInfoClass[] othersBattles = LoadOtherMembersBattles(startTime);
        (int wins, int defeats) = CountResults([ownResult, .. othersBattles.Select(battle => battle.result)]);
        Assert.Equal(winsBefore + wins, Standing.totalWin);
        Assert.Equal(defeatsBefore + defeats, Standing.totalLose);

        // Each kind of battle has a rating of its own.
        (wins, defeats) = CountResults([ownResult, .. othersBattles.Where(battle => battle.battleType == type).Select(battle => battle.result)]);
        int firstRating = ratingBefore == 0 ? 1000 : ratingBefore;
        Assert.Equal(firstRating + 5 * wins - 3 * defeats, Standing.rankRating[(int)type]);
        GuildRankingInfoClass rankingEntry = LoadOwnRanking(type, GetSeason(type));
        Assert.Equal(rankingEntry.rating, Standing.rankRating[(int)type]);
        Assert.InRange(rankingEntry.ranking - Standing.rankRanking[(int)type], -1, 1);    // other guilds may have fought between the two answers
        return isWon ? 1 : 0;
    }

    static GuildBattleCard FindCard(eGuildBattleType type) => WorldMapGuild.Instance.Object.Find<GuildBattleCard>(Util.GetGuildBattleName(type));

    static void RefreshStanding()
    {
        GuildCurrentBattleInfoClass oldStanding = Standing;
        Guild.army.RefreshStanding();
        WaitUntil(() => Standing != oldStanding, seconds: 1f);
    }

    /// <returns>Whether the battle was won.</returns>
    bool PlayBattle(eGuildBattleType type, int memberCount, bool givesUp)
    {
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle);
        Wait(seconds: 0.1f);
        FindCard(type).Touch(Captions.Search);
        if (type == RepresentativeHero)
            ArrangeFormation(memberCount);
        WaitUntil(() => Game.GetCurrentGameType() is eGameType.GuildHeadHeroBattle or eGameType.GuildEliteBattle && !Game.IsPause(), seconds: 10f);
        if (givesUp)
            Game.GiveUp();

        WaitUntil(BattleResultBanner.Instance.IsShown, seconds: 400f);
        bool isWon = BattleResultBanner.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Locale.Text(Messages.Victory));
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        Wait(seconds: 2f);
        Assert.True(WorldMapGuild.Instance.IsShown());
        return isWon;
    }

    /// <summary>Fills the formation automatically, empties all positions behind the first ones, and starts the search.</summary>
    static void ArrangeFormation(int memberCount)
    {
        Touch(Captions.SetFormationAutomatically);
        foreach (PositionCell position in Window.GetComponentsInChildren<FormationBoard>().Single().Object.GetComponentsInChildren<PositionCell>().Skip(memberCount))
            Touch(position);
        Touch(Captions.Search);
    }

    static int GetSeason(eGuildBattleType type) => DataManager.Instance.commonData.guildBattleInfo.GetSeasonNumber(type);

    GuildRankingInfoClass LoadOwnRanking(eGuildBattleType type, int season)
    {
        var request = new RequestGuildRankingClass { battleType = type, seasonCount = season };
        return play.Request<GuildRankingDataClass>(eServerAPIType.GuildRankingList, request.ToJson()).myGuildRanking!;
    }

    /// <summary>The guild's last attacks, the newest first.</summary>
    GuildBattleLogInfoClass[] LoadLog()
    {
        var request = new RequestGuildBattleLogClass { logType = eBattleLogType.Attack };
        return play.Request<GuildBattleLogDataClass>(eServerAPIType.GuildBattleLogList, request.ToJson()).battleLogList!;
    }

    /// <summary>The battles that other members have fought since a point in time.</summary>
    GuildBattleLogInfoClass[] LoadOtherMembersBattles(string startTime) =>
        [.. LoadLog().Where(battle => battle.attacker!.userNo != DataManager.GetUserNo() && string.CompareOrdinal(battle.date, startTime) > 0)];

    static (int Wins, int Defeats) CountResults(eBattleResult[] results)
    {
        int wins = results.Count(result => result == eBattleResult.Win);
        return (wins, results.Length - wins);
    }

    /// <summary>Checks that the guild's log contains the battles of this day, and that the list of members shows no ticket for the player.</summary>
    void AssertLogsContainBattlesOfToday()
    {
        var loggedBattles = LoadLog()
            .Where(battle => battle.attacker!.userNo == DataManager.GetUserNo())
            .Select(battle => (battle.battleType, battle.result, battle.guildNo));
        Assert.Equal(battles.AsEnumerable().Reverse().Take(TicketsPerDay), loggedBattles.Take(TicketsPerDay));

        var request = new RequestGuildBattleActivityLogClass { guildMemberNo = [DataManager.GetUserNo()] };
        var activity = play.Request<GuildBattleActivityLogDataClass>(eServerAPIType.RequestGuildBattleActivityLog, request.ToJson());
        Assert.Equal(0, activity.logList!.Single().ticket);
    }

    /// <summary>Starts the game again on the next morning, and checks the rewards of the seasons that have ended during the night.</summary>
    void SleepAndAssertRewards()
    {
        eGuildBattleType[] types = [RepresentativeHero, Elite, GuildExperience];
        int[] seasonsBefore = [.. types.Select(GetSeason)];
        ReloadGuild();
        long rewardPoints = Guild.guildInfo.guildPoint - Guild.guildInfo.guildExperience;
        int mailsBefore = FindRewardMails().Count();

        DateTime morning = Util.GetNowDateTime().Date.AddDays(1).AddHours(10);
        play = OwnGuild.Restart(play, (float)(morning - Util.GetNowDateTime()).TotalHours);
        Wait(seconds: 60f);
        ReloadGuild();

        List<int> expectedAmounts = [];
        foreach (var (type, season) in types.Zip(seasonsBefore))
        {
            bool hasEnded = GetSeason(type) > season;
            if (!hasEnded)
                continue;
            int ranking = LoadOwnRanking(type, season).ranking;
            if (ranking == CommonDefinition.NOT_RANKED)
                continue;

            GuildBattleRewardAsset reward = FindReward(type, ranking);
            rewardPoints += reward.guildPointAmount;
            bool hasFoughtInSquad = type == Elite && foughtSeasons.Contains((type, season));
            int amountWithBonus = (reward.amount[0] * 11 + 9) / 10;    // ten percent more, rounded up
            expectedAmounts.Add(hasFoughtInSquad ? amountWithBonus : reward.amount[0]);
        }

        IEnumerable<int> receivedAmounts = FindRewardMails().Skip(mailsBefore).Select(mail => (int)mail.assetList[0].amount);
        Assert.Equal(expectedAmounts.Order(), receivedAmounts.Order());
        if (Guild.IsPlayerMaster())    // another master would spend the points
            Assert.Equal(rewardPoints, Guild.guildInfo.guildPoint - Guild.guildInfo.guildExperience);
    }

    static GuildBattleRewardAsset FindReward(eGuildBattleType type, int ranking)
    {
        int tier = Array.FindIndex([.. lastRanks, int.MaxValue], lastRank => ranking <= lastRank);
        return DataManager.Instance.commonData.guildBattleRewardInfo.GetRewards(type)!.rewardItem[tier]!;
    }

    void ReloadGuild()
    {
        Guild.RequestGuildInfo(needToForceUpdate: true);
        Wait(seconds: 1f);
    }

    static IEnumerable<MailInfo> FindRewardMails() => Player.mailData.mailList.Where(mail => mail.title.EndsWith('위') && !mail.title.Contains("PvP", StringComparison.Ordinal));
}
