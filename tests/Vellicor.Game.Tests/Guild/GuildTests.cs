using Vellicor.Testing;

namespace Vellicor.Game.Tests;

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
    public void Experience_makes_the_level(int experience, int level) => Assert.Equal(level, Util.GetGuildLevel(experience));

    [Theory]
    [InlineData(0, 1)]
    [InlineData(109, 1)]
    [InlineData(110, 2)]
    [InlineData(384, 3)]
    [InlineData(2529, 6)]
    public void Research_has_a_curve_of_its_own(int experience, int level) => Assert.Equal(level, Util.GetResearchLevel(experience));

    /// <summary>Without a guild the player has the reward of the first level.</summary>
    [Theory]
    [InlineData(0, 10, 0, 0)]
    [InlineData(210, 10, 5, 0)]
    [InlineData(127_573, 10, 5, 15_000)]
    public void Each_level_adds_its_reward(long experience, int stageSilver, int questSilver, int attendanceGold)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Guild.guildInfo.guildExperience = experience;
        Assert.Equal(stageSilver, Guild.guildInfo.GetStageSilverGain() * 100f, 0.001f);
        Assert.Equal(questSilver, Guild.guildInfo.GetQuestSilverGain() * 100f, 0.001f);
        Assert.Equal(attendanceGold, Guild.guildInfo.GetAttendanceGoldGain());
    }

    /// <summary>In percent of the hero's stats without a guild.</summary>
    [Theory]
    [InlineData(9, 1800, 100, 100)]
    [InlineData(10, 1710, 100, 100)]
    [InlineData(11, 1710, 100, 110)]
    [InlineData(13, 1710, 105, 110)]
    public void High_levels_bring_tickets_sooner_and_help_on_the_islands(int level, int secondsForTicket, int attack, int defence)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserCharacterInfo hero = DataManager.Instance.userData.userCharacterData.GetCharacterList()[0];
        hero.level = 10_000;
        Guild.guildInfo.guildLevel = level;
        Assert.Equal((secondsForTicket, attack, defence),
            (DataManager.Instance.userData.userSaveData.GetTimeToCreateTicketTime(), OnIsland(eStatType.Attack), OnIsland(eStatType.Defence)));
        hero.userData = new UserData();    // somebody else's, who is fought there
        Assert.Equal((100, 100), (OnIsland(eStatType.Attack), OnIsland(eStatType.Defence)));

        long OnIsland(eStatType stat) => (long)MathF.Round(100f * Total(stat, eUserInfoType.Island) / Total(stat, eUserInfoType.Normal));
        long Total(eStatType stat, eUserInfoType where) => hero.GetTotalStatLongValue(stat, where);
    }

    /// <summary>A hair less than the tenth and the twentieth part: with them, half points fall.</summary>
    [Fact]
    public void Shares_are_as_single_precision_makes_them()
    {
        var guild = new UserGuildInfo { guildLevel = 15 };
        Assert.Equal((0.099999994f, 0.049999997f), (guild.GetIslandHeroDefenceIncrease(), guild.GetIslandHeroAttackIncrease()));
    }

    [Fact]
    public void Research_waits_for_its_parent_and_stays_with_its_guild()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Join(7);
        AnswerResearch(master: 3, experience: 384);
        Assert.True(Guild.masterResearchList[1].CanOpen());
        Assert.Equal(0.09f, Guild.GetMasterEffectValue(eMasterResearchType.StoreFreeGoldAmountIncrease), 0.0001f);
        Assert.Equal([3, 1, 0], Guild.userResearchList.Take(3).Select(research => research.GetLevel()));

        Join(8);
        Assert.Equal(0f, Guild.GetMasterEffectValue(eMasterResearchType.StoreFreeGoldAmountIncrease));
        Assert.Equal(0, Guild.userResearchList[0].exp);
    }

    /// <summary>The end of each list counts as a kind that nobody researches.</summary>
    [Fact]
    public void What_is_no_research_brings_nothing()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Assert.Equal((0, 0f), (Guild.GetUserResearchValue(eUserResearchType.Max), Guild.GetMasterEffectValue(eMasterResearchType.Max)));
        var none = new UserGuildUserResearchInfo(parent: null, eUserResearchType.Max) { exp = 5000 };
        Assert.Equal(("", "", "", 0), (none.icon, none.title, none.GetValueInfo(), none.GetValue()));
    }

    [Theory]
    [InlineData(10, new[] { 0, 10, 10, 20, 20, 30, 30, 40, 40, 40 })]
    [InlineData(5, new[] { 10, 20, 30, 40, 40 })]
    public void Who_researches_less_has_weaker_allies(int members, int[] penalties)
    {
        using var play = Headless.NewPlayer(seed: 1);
        for (int place = 1; place <= members; place++)
        {
            Guild.guildInfo.guildMemerList = [.. Enumerable.Range(1, members)
                .Select(rank => new GuildUserInfo { userNo = rank == place ? 1 : 1000 + rank, totalResearchTime = 5, index = rank })];
            Assert.Equal(penalties[place - 1], Guild.GetMyAllyPenalty());
        }
    }

    [Theory]
    [InlineData(null, true, 0)]
    [InlineData("2026-01-04 23:00:00", true, 0)]
    [InlineData("2026-01-04 23:01:00", false, 1)]
    public void The_next_guild_must_wait_ten_hours(string? joined, bool canJoin, int hours)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Guild.guildInfo.joinOrCreateTime = joined;
        Assert.Equal((canJoin, hours), (Guild.CanJoinOrCreate(), Guild.GetRemainHour()));
    }

    static void Join(int guildNo) =>
        Guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = guildNo, guildName = "Oak" });

    static void AnswerResearch(int master, int experience) => Guild.OnResult(eServerAPIType.RequestGuildResearchInfo,
        eServerResult.OK, new UserGuildResearchInfoClass
    {
        masterResearchList = [new() { index = 0, level = master }, new() { index = 99, level = 1 }],
        userResearchList = [new() { index = 0, exp = experience }, new() { index = 1, exp = 50 }],
    });
}
