using static Vellicor.Game.eMasterResearchType;

namespace Vellicor.Game.Tests;

/// <summary>Levels, rewards, research and penalties of guilds.</summary>
public sealed class GuildTests : IDisposable
{
    Headless play = Headless.NewPlayer(seed: 1);

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    /// <summary>The experience with which a research of the members reaches level 3.</summary>
    const int ExperienceForLevel3 = 384;

    static Hero FirstHero => DataManager.Instance.userData.heroData.GetHeroList()[0];

    public void Dispose() => play.Dispose();

    [Theory]
    //          experience  level
    [InlineData(0,          1)]
    [InlineData(209,        1)]
    [InlineData(210,        2)]
    [InlineData(917,        3)]
    [InlineData(127_572,    14)]
    [InlineData(127_573,    15)]
    [InlineData(1_000_000,  15)]    // There is no higher level.
    public void A_guilds_level_follows_from_its_experience(int experience, int level) => Assert.Equal(level, Util.GetGuildLevel(experience));

    [Theory]
    //          experience  level
    [InlineData(0,          1)]
    [InlineData(109,        1)]
    [InlineData(110,        2)]
    [InlineData(384,        3)]
    [InlineData(2529,       6)]
    public void The_level_of_a_members_research_follows_from_its_experience(int experience, int level) => Assert.Equal(level, Util.GetResearchLevel(experience));

    [Theory]
    //          level  stage silver +%  quest silver +%  gold for attendance
    [InlineData(1,     10,              0,               0)]         // also for players without a guild
    [InlineData(2,     10,              5,               0)]
    [InlineData(15,    10,              5,               15_000)]    // the highest level
    public void On_higher_levels_a_guild_pays_its_members_more_kinds_of_bonuses(int level, int stageSilver, int questSilver, int attendanceGold)
    {
        Guild.guildInfo.guildLevel = level;

        Assert.Equal(stageSilver, Guild.guildInfo.GetStageSilverGain() * 100f, tolerance: 0.001f);
        Assert.Equal(questSilver, Guild.guildInfo.GetQuestSilverGain() * 100f, tolerance: 0.001f);
        Assert.Equal(attendanceGold, Guild.guildInfo.GetAttendanceGoldGain());
    }

    [Theory]
    //          level  seconds  minutes in the tooltip
    [InlineData(9,     1800,    "30")]
    [InlineData(10,    1710,    "28.5")]
    public void From_level_10_on_a_guild_brings_a_ticket_every_28_minutes_and_a_half(int level, int secondsPerTicket, string minutesPerTicket)
    {
        Guild.guildInfo.guildLevel = level;

        Assert.Equal(secondsPerTicket, DataManager.Instance.userData.userSaveData.GetSecondsPerTicket());
        Assert.Contains($" {minutesPerTicket}", Util.GetAssetTooltip(eAssetType.PvPTicket), StringComparison.Ordinal);
    }

    [Theory]
    //          level  attack %  defence %
    [InlineData(10,    100,      100)]
    [InlineData(11,    100,      110)]
    [InlineData(13,    105,      110)]
    public void High_levels_of_a_guild_make_heroes_stronger_on_the_islands(int level, int attack, int defence)
    {
        Guild.guildInfo.guildLevel = level;

        Assert.Equal(attack, GetStrengthOnIslands(FirstHero, eStatType.Attack));
        Assert.Equal(defence, GetStrengthOnIslands(FirstHero, eStatType.Defence));
    }

    [Fact]
    public void The_players_guild_doesnt_help_the_heroes_of_an_opponent_on_the_islands()
    {
        Guild.guildInfo.guildLevel = 15;
        Hero heroOfOpponent = FirstHero;

        heroOfOpponent.userData = new UserData();

        Assert.Equal(100, GetStrengthOnIslands(heroOfOpponent, eStatType.Attack));
        Assert.Equal(100, GetStrengthOnIslands(heroOfOpponent, eStatType.Defence));
    }

    /// <summary>Some amounts are rounded down, and would be one higher with the full tenth.</summary>
    [Fact]
    public void A_bonus_of_ten_percent_is_a_hair_smaller_than_a_tenth()
    {
        Guild.guildInfo.guildLevel = 15;

        float bonus = Guild.guildInfo.GetIslandHeroDefenceIncrease();

        Assert.True(bonus < 0.1f);
        Assert.Equal(0.1f, bonus, tolerance: 0.0000001f);
    }

    [Fact]
    public void What_the_guild_has_researched_counts_as_soon_as_the_server_has_sent_it()
    {
        const float bonusPerLevel = 0.03f;
        ReceiveGuild(guildNo: 7);

        ReceiveResearch(levelOfMaster: 3, experienceOfMembers: ExperienceForLevel3);

        Assert.Equal(3 * bonusPerLevel, Guild.GetMasterResearchBonus(StoreFreeGoldAmountIncrease), tolerance: 0.0001f);
        Assert.Equal(3, Guild.memberResearchList[0].GetLevel());
    }

    [Theory]
    //          level of the first one  next one is open
    [InlineData(2,                      false)]
    [InlineData(3,                      true)]
    public void The_masters_next_research_needs_level_3_of_the_first_one(int level, bool isNextOpen)
    {
        ReceiveGuild(guildNo: 7);

        ReceiveResearch(levelOfMaster: level);

        Assert.Equal(isNextOpen, Guild.masterResearchList[1].IsNextLevelUnlocked());
    }

    [Fact]
    public void A_player_who_has_changed_the_guild_loses_the_research_of_the_old_one()
    {
        ReceiveGuild(guildNo: 7);
        ReceiveResearch(levelOfMaster: 3, experienceOfMembers: ExperienceForLevel3);

        ReceiveGuild(guildNo: 8);

        Assert.Equal(0f, Guild.GetMasterResearchBonus(StoreFreeGoldAmountIncrease));
        Assert.Equal(0, Guild.memberResearchList[0].exp);
    }

    /// <summary>
    /// The game's designers have chosen these prices, in guild points, and bonuses, in percent or tickets. Some researches cost less and bring more on the first main
    /// server.
    /// </summary>
    [Theory]
    //          server  research                      first price  last price  last bonus
    [InlineData(1,      StoreFreeGoldAmountIncrease,  200,         10_100,     500)]
    [InlineData(20,     StoreFreeGoldAmountIncrease,  200,         10_100,     300)]
    [InlineData(20,     AutoExtractNeedGoldDecrease,  200,         5100,       50)]
    [InlineData(20,     AutoLevelUpNeedJewelDecrease, 300,         10_100,     50)]
    [InlineData(20,     StageGoldIncrease,            500,         50_000,     20.8)]
    [InlineData(1,      Game3xSpeedDurationIncrease,  500,         25_000,     50)]
    [InlineData(20,     Game3xSpeedDurationIncrease,  500,         25_000,     15.7)]
    [InlineData(20,     QualityAChanceIncrease,       500,         50_000,     1)]
    [InlineData(20,     QualityBChanceIncrease,       1000,        100_000,    0.01)]
    [InlineData(1,      DungeonTicketMaxHoldIncrease, 2000,        4000,       2)]
    [InlineData(20,     PvPTicketMaxHoldIncrease,     3000,        8000,       2)]
    public void Each_research_of_the_master_has_a_first_and_a_last_price_and_a_highest_bonus(
        int mainServer, eMasterResearchType type, int firstPrice, int lastPrice, double lastBonus)
    {
        StartOnServer(mainServer);
        MasterResearchInfo research = Guild.masterResearchList[(int)type];

        int priceAtFirst = research.GetLevelUpPrice();
        research.level = research.maxLevel - 1;
        int priceAtLast = research.GetLevelUpPrice();
        bool isLastLevelSold = research.CanLevelUp();
        research.level++;

        Assert.Equal(firstPrice, priceAtFirst);
        Assert.Equal(lastPrice, priceAtLast);
        Assert.Equal(lastBonus, research.GetShownBonus(), tolerance: 0.001);
        Assert.True(isLastLevelSold);
        Assert.False(research.CanLevelUp());
    }

    [Fact]
    public void A_research_that_only_a_newer_version_of_the_game_knows_has_no_effect()
    {
        const eMasterResearchType unknownResearchOfMaster = eMasterResearchType.Max;
        const eMemberResearchType unknownResearch = eMemberResearchType.Max;
        var research = new MemberResearchInfo(requiredResearch: null, unknownResearch) { exp = 5000 };

        Assert.Equal(0, research.GetBonusPercent());
        Assert.Equal("", research.title);
        Assert.Equal(0, Guild.GetMemberResearchPercent(unknownResearch));
        Assert.Equal(0f, Guild.GetMasterResearchBonus(unknownResearchOfMaster));
    }

    /// <summary>In the material dungeon, the other members help the player. His rank is 1 if nobody has researched longer for the guild.</summary>
    [Theory]
    //          members  rank  helpers are weaker by %
    [InlineData(10,      1,    0)]
    [InlineData(10,      2,    10)]
    [InlineData(10,      3,    10)]
    [InlineData(10,      4,    20)]
    [InlineData(10,      6,    30)]
    [InlineData(10,      8,    40)]
    [InlineData(10,      10,   40)]
    [InlineData(5,       1,    10)]    // In a small guild, nobody gets their full help.
    [InlineData(5,       5,    40)]
    public void The_less_a_player_has_researched_for_the_guild_the_weaker_are_those_who_help_him(int memberCount, int rank, int penalty)
    {
        JoinGuildWithResearchRank(rank, memberCount);

        Assert.Equal(penalty, Guild.GetAllyStatPenalty());
    }

    [Fact]
    public void Of_two_members_who_have_researched_equally_long_the_one_who_has_joined_first_has_the_better_rank()
    {
        GuildUserInfo firstMember = new() { userNo = 1001, totalResearchTime = 5, index = 1 };
        GuildUserInfo player = new() { userNo = DataManager.GetUserNo(), totalResearchTime = 5, index = 2 };

        Guild.guildInfo.guildMemerList = [player, firstMember];

        Assert.Equal(2, Guild.GetOwnResearchRank());
    }

    [Theory]
    //          minutes since he left  can join  hours to wait
    [InlineData(600,                   true,     0)]
    [InlineData(599,                   false,    1)]
    public void A_player_who_has_left_a_guild_can_join_another_one_after_ten_hours(int minutesSinceLeft, bool canJoin, int hoursToWait)
    {
        Guild.guildInfo.joinOrCreateTime = Util.GetAddTime(-60 * minutesSinceLeft);

        Assert.Equal(canJoin, Guild.CanJoinOrCreate());
        Assert.Equal(hoursToWait, Guild.GetHoursUntilCanJoin());
    }

    [Fact]
    public void A_player_who_was_never_in_a_guild_can_join_one_at_once()
    {
        Guild.guildInfo.joinOrCreateTime = null;

        Assert.True(Guild.CanJoinOrCreate());
    }

    void StartOnServer(int mainServer)
    {
        play.Dispose();
        play = Headless.NewPlayer(seed: 1, mainServer);
    }

    /// <summary>A stat of a hero on the islands, in percent of the same stat elsewhere.</summary>
    static long GetStrengthOnIslands(Hero hero, eStatType stat)
    {
        hero.level = 10_000;    // The stats of a weak hero would be rounded too much.
        long islandValue = hero.GetTotalStatLongValue(stat, eUserInfoType.Island);
        long normalValue = hero.GetTotalStatLongValue(stat, eUserInfoType.Normal);
        return (long)MathF.Round(100f * islandValue / normalValue);
    }

    /// <summary>Puts the player into a guild in which all members have researched for different times.</summary>
    static void JoinGuildWithResearchRank(int rank, int memberCount)
    {
        GuildUserInfo[] members = [.. Enumerable.Range(1, memberCount).Select(no => new GuildUserInfo { userNo = 1000 + no, totalResearchTime = 100 - no, index = no })];
        members[rank - 1].userNo = DataManager.GetUserNo();
        Guild.guildInfo.guildMemerList = members;
        Assert.Equal(rank, Guild.GetOwnResearchRank());
    }

    static void ReceiveGuild(int guildNo) => Guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = guildNo });

    /// <summary>Lets the server send the state of the first researches, and one that this version of the game doesn't know.</summary>
    static void ReceiveResearch(int levelOfMaster, int experienceOfMembers = 0)
    {
        var answer = new UserGuildResearchInfoClass
        {
            masterResearchList = [new() { index = 0, level = levelOfMaster }, new() { index = 99, level = 1 }],
            userResearchList = [new() { index = 0, exp = experienceOfMembers }],
        };
        Guild.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, answer);
    }
}
