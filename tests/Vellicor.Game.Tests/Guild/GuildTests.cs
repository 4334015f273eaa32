namespace Vellicor.Game.Tests;

/// <summary>Levels, rewards, research and penalties of guilds.</summary>
public class GuildTests
{
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Theory]
    [InlineData(0, 1)]
    [InlineData(209, 1)]
    [InlineData(210, 2)]
    [InlineData(917, 3)]
    [InlineData(127_572, 14)]
    [InlineData(127_573, 15)]
    [InlineData(int.MaxValue, 15)]
    public void A_guilds_level_follows_from_its_experience(int experience, int level) => Assert.Equal(level, Util.GetGuildLevel(experience));

    [Theory]
    [InlineData(0, 1)]
    [InlineData(109, 1)]
    [InlineData(110, 2)]
    [InlineData(384, 3)]
    [InlineData(2529, 6)]
    public void The_level_of_a_research_follows_from_its_experience(int experience, int level) => Assert.Equal(level, Util.GetResearchLevel(experience));

    /// <summary>The first level of a guild asks for 210 experience, and that of a research for 110.</summary>
    [Fact]
    public void Half_of_the_experience_that_a_level_asks_for_fills_half_of_the_bar() =>
        Assert.Equal((0.5f, 0.5f), (Util.GetGuildExpProgress(105), Util.GetResearchExpProgress(55)));

    /// <param name="stageSilver">Percent by which stages bring more silver. The first level's reward also belongs to players without a guild.</param>
    /// <param name="questSilver">Percent by which quests bring more silver.</param>
    [Theory]
    [InlineData(0, 10, 0, 0)]
    [InlineData(210, 10, 5, 0)]
    [InlineData(127_573, 10, 5, 15_000)]
    public void Each_guild_level_adds_a_reward(long experience, int stageSilver, int questSilver, int attendanceGold)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Guild.guildInfo.guildExperience = experience;
        Assert.Equal(stageSilver, Guild.guildInfo.GetStageSilverGain() * 100f, 0.001f);
        Assert.Equal(questSilver, Guild.guildInfo.GetQuestSilverGain() * 100f, 0.001f);
        Assert.Equal(attendanceGold, Guild.guildInfo.GetAttendanceGoldGain());
    }

    /// <param name="secondsPerTicket">Seconds after which the player gets another ticket.</param>
    /// <param name="minutesPerTicket">The same time as the ticket's tooltip tells it.</param>
    /// <param name="attack">The hero's attack on the islands, in percent of its attack elsewhere.</param>
    /// <param name="defence">The hero's defence on the islands, in percent of its defence elsewhere.</param>
    [Theory]
    [InlineData(9, 1800, "30", 100, 100)]
    [InlineData(10, 1710, "28.5", 100, 100)]
    [InlineData(11, 1710, "28.5", 100, 110)]
    [InlineData(13, 1710, "28.5", 105, 110)]
    public void High_guild_levels_bring_tickets_sooner_and_make_heroes_stronger_on_the_islands(int level, int secondsPerTicket, string minutesPerTicket, int attack, int defence)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Hero hero = DataManager.Instance.userData.heroData.GetHeroList()[0];
        hero.level = 10_000;
        Guild.guildInfo.guildLevel = level;
        Assert.Equal(secondsPerTicket, DataManager.Instance.userData.userSaveData.GetSecondsPerTicket());
        Assert.Contains($" {minutesPerTicket}분", Util.GetAssetTooltip(eAssetType.PvPTicket), StringComparison.Ordinal);
        Assert.Equal((attack, defence), (GetIslandPercent(eStatType.Attack), GetIslandPercent(eStatType.Defence)));

        // The player's guild doesn't help the heroes of an opponent.
        hero.userData = new UserData();
        Assert.Equal((100, 100), (GetIslandPercent(eStatType.Attack), GetIslandPercent(eStatType.Defence)));

        long GetIslandPercent(eStatType stat)
        {
            long islandValue = hero.GetTotalStatLongValue(stat, eUserInfoType.Island);
            long normalValue = hero.GetTotalStatLongValue(stat, eUserInfoType.Normal);
            return (long)MathF.Round(100f * islandValue / normalValue);
        }
    }

    [Fact]
    public void Percentages_are_converted_by_multiplication_which_makes_them_a_hair_smaller()
    {
        var guild = new UserGuildInfo { guildLevel = 15 };
        Assert.Equal(0.099999994f, guild.GetIslandHeroDefenceIncrease());
        Assert.Equal(0.049999997f, guild.GetIslandHeroAttackIncrease());
    }

    [Fact]
    public void A_research_needs_the_level_of_the_one_before_it_and_belongs_to_one_guild()
    {
        using var play = Headless.NewPlayer(seed: 1);
        JoinGuild(7);
        AnswerResearch(masterLevel: 3, memberExperience: 384);
        Assert.True(Guild.masterResearchList[1].IsNextLevelUnlocked());
        Assert.Equal(0.09f, Guild.GetMasterResearchBonus(eMasterResearchType.StoreFreeGoldAmountIncrease), 0.0001f);
        Assert.Equal([3, 1, 0], Guild.memberResearchList.Take(3).Select(research => research.GetLevel()));

        JoinGuild(8);
        Assert.Equal(0f, Guild.GetMasterResearchBonus(eMasterResearchType.StoreFreeGoldAmountIncrease));
        Assert.Equal(0, Guild.memberResearchList[0].exp);
    }

    /// <summary>Some researches cost less and bring more on the first main server.</summary>
    /// <param name="firstPrice">The price of the first level in guild points.</param>
    /// <param name="lastPrice">The price of the highest level.</param>
    /// <param name="lastBonus">What the highest level brings, in percent or tickets.</param>
    [Theory]
    [InlineData(1,  eMasterResearchType.StoreFreeGoldAmountIncrease,  200,  10_100,  500)]
    [InlineData(20, eMasterResearchType.StoreFreeGoldAmountIncrease,  200,  10_100,  300)]
    [InlineData(20, eMasterResearchType.AutoExtractNeedGoldDecrease,  200,  5100,    50)]
    [InlineData(20, eMasterResearchType.AutoLevelUpNeedJewelDecrease, 300,  10_100,  50)]
    [InlineData(20, eMasterResearchType.StageGoldIncrease,            500,  50_000,  20.8)]
    [InlineData(1,  eMasterResearchType.Game3xSpeedDurationIncrease,  500,  25_000,  50)]
    [InlineData(20, eMasterResearchType.Game3xSpeedDurationIncrease,  500,  25_000,  15.7)]
    [InlineData(20, eMasterResearchType.QualityAChanceIncrease,       500,  50_000,  1)]
    [InlineData(20, eMasterResearchType.QualityBChanceIncrease,       1000, 100_000, 0.01)]
    [InlineData(1,  eMasterResearchType.DungeonTicketMaxHoldIncrease, 2000, 4000,    2)]
    [InlineData(20, eMasterResearchType.PvPTicketMaxHoldIncrease,     3000, 8000,    2)]
    public void The_masters_researches_become_dearer_with_each_level(int mainServer, eMasterResearchType type, int firstPrice, int lastPrice, double lastBonus)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        MasterResearchInfo research = Guild.masterResearchList[(int)type];
        Assert.Equal(firstPrice, research.GetLevelUpPrice());
        research.level = research.maxLevel - 1;
        Assert.Equal((true, lastPrice), (research.CanLevelUp(), research.GetLevelUpPrice()));
        research.level++;
        Assert.False(research.CanLevelUp());
        Assert.Equal(lastBonus, research.GetShownBonus(), 0.001);
    }

    [Fact]
    public void A_research_that_doesnt_exist_has_no_texts_and_no_effect()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.Equal(0, Guild.GetMemberResearchPercent(eMemberResearchType.Max));
        Assert.Equal(0f, Guild.GetMasterResearchBonus(eMasterResearchType.Max));
        var research = new MemberResearchInfo(requiredResearch: null, eMemberResearchType.Max) { exp = 5000 };
        Assert.Equal(("", "", "", 0), (research.icon, research.title, research.GetBonusName(), research.GetBonusPercent()));
    }

    /// <param name="penalties">Percent by which other members' heroes are weakened for the player, by the player's rank in research.</param>
    [Theory]
    [InlineData(10, new[] { 0, 10, 10, 20, 20, 30, 30, 40, 40, 40 })]
    [InlineData(5, new[] { 10, 20, 30, 40, 40 })]
    public void Players_who_research_less_get_weaker_helpers(int memberCount, int[] penalties)
    {
        using var play = Headless.NewPlayer(seed: 1);
        int playerNo = DataManager.GetUserNo();
        for (int playerRank = 1; playerRank <= memberCount; playerRank++)
        {
            Guild.guildInfo.guildMemerList = [.. Enumerable.Range(1, memberCount)
                .Select(rank => new GuildUserInfo { userNo = rank == playerRank ? playerNo : 1000 + rank, totalResearchTime = 5, index = rank })];
            Assert.Equal(penalties[playerRank - 1], Guild.GetAllyStatPenalty());
        }
    }

    /// <param name="joinTime">When the player has joined, founded or left a guild. It is 09:00 on the next day now.</param>
    [Theory]
    [InlineData(null, true, 0)]
    [InlineData("2026-01-04 23:00:00", true, 0)]
    [InlineData("2026-01-04 23:01:00", false, 1)]
    public void A_player_can_join_another_guild_after_ten_hours(string? joinTime, bool canJoin, int remainingHours)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Guild.guildInfo.joinOrCreateTime = joinTime;
        Assert.Equal((canJoin, remainingHours), (Guild.CanJoinOrCreate(), Guild.GetHoursUntilCanJoin()));
    }

    static void JoinGuild(int guildNo) =>
        Guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = guildNo, guildName = "Oak" });

    /// <summary>Lets the server send the levels of the guild's research, among them one that this version of the game doesn't know.</summary>
    static void AnswerResearch(int masterLevel, int memberExperience)
    {
        var answer = new UserGuildResearchInfoClass
        {
            masterResearchList = [new() { index = 0, level = masterLevel }, new() { index = 99, level = 1 }],
            userResearchList = [new() { index = 0, exp = memberExperience }, new() { index = 1, exp = 50 }],
        };
        Guild.OnResult(eServerAPIType.RequestGuildResearchInfo, eServerResult.OK, answer);
    }
}
