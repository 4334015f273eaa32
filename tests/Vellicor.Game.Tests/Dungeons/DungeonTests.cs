using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

public class DungeonTests
{
    [Theory]
    //          server  quality  level  count  chance in percent
    [InlineData(1,      B,       1,     3,     100)]
    [InlineData(1,      A,       10,    5,     20)]
    [InlineData(1,      S,       10,    1,     1.5)]
    [InlineData(2,      B,       34,    17,    100)]
    [InlineData(2,      A,       34,    7,     68)]
    [InlineData(2,      A,       36,    8,     70)]      // the highest chance
    [InlineData(2,      S,       33,    1,     4.95)]
    [InlineData(2,      S,       34,    2,     5.1)]
    public void Higher_levels_give_more_items(int mainServer, eItemQuality quality, int level, int count, float chancePercent)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        DungeonInfo dungeon = DataManager.Instance.userData.dungeonData.dungeonList[0];
        PossibleReward reward = dungeon.GetPossibleRewards(level).First(reward => reward.Item.itemQuality == quality);
        Assert.Equal(count, reward.Count);
        Assert.Equal(chancePercent, reward.Rate * 100f, 0.001f);
        Assert.Equal(chancePercent, dungeon.GetDropRatePercentage(quality, level), 0.001f);
    }

    [Fact]
    public void The_second_and_third_item_of_quality_S_are_rarer_than_the_first()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 1);
        List<PossibleReward> rewards = DataManager.Instance.userData.dungeonData.dungeonList[0].GetPossibleRewards(level: 26);
        Assert.Equal([(78, 100f), (13, 52f), (3, 3.9f), (1, 1.95f), (1, 1.95f)], rewards.Select(reward => (reward.Count, MathF.Round(reward.Rate * 100f, 2))));
    }

    [Fact]
    public void Only_a_victory_at_the_highest_level_opens_the_next()
    {
        using var play = Headless.NewPlayer(seed: 1);
        DungeonData dungeons = DataManager.Instance.userData.dungeonData;
        dungeons.LoadSave("""[{"maxClearLevel":7},{"maxClearLevel":3},{}]""");
        foreach (DungeonInfo dungeon in dungeons.dungeonList)
            dungeon.OpenNextLevel(7, sendEvent: true);
        Assert.Equal([8, 3, 1, 1], dungeons.dungeonList.Select(dungeon => dungeon.maxClearLevel));
    }

    /// <summary>A red dot leads to a daily dungeon while the player can use the run of the day. After the run, a badge says when the dungeon opens again.</summary>
    [Theory]
    //          stage  wasEntered  isMarked  badge
    [InlineData(499,   false,      false,    "")]
    [InlineData(500,   false,      true,     "")]
    [InlineData(500,   true,       false,    "15시간")]    // the player's time is 9:00
    public void A_daily_dungeon_is_marked_until_its_run_is_used(int stage, bool wasEntered, bool isMarked, string badge)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserData player = DataManager.Instance.userData;
        player.SetHighestStageEver(eStageMode.Forest, stage);
        if (wasEntered)
            player.userSaveData.dailyInfinityDungeonDate = Util.GetStartOfDay(1);
        DailyDungeonAccess dungeon = DailyDungeonAccess.Get(eWorldMapDungeonType.InfinityDungeon);
        Assert.Equal((isMarked, badge), (dungeon.HasUsableRun(player), dungeon.GetBadgeText(player)));
    }

    /// <summary>The level that the game offers for a ticket is neither lost nor far below what the party could win.</summary>
    /// <param name="heroCount">The party's size.</param>
    [Theory]
    [InlineData(4, 20)]
    [InlineData(4, 60)]
    [InlineData(4, 1000)]
    [InlineData(9, 30)]
    [InlineData(9, 300)]
    [InlineData(9, 3000)]
    public void A_party_wins_at_the_level_that_is_offered_to_it(int heroCount, int heroLevel)
    {
        const int levelsThatAreSurelyTooHard = 3;
        using Headless play = Veteran.Start(stage: 30, strength: 0);
        HeroData heroes = DataManager.Instance.userData.heroData;
        foreach (Hero spareHero in heroes.GetAllocatedHeroList(Formation.InUse).Skip(heroCount).ToList())
            spareHero.allPosition = eUnitPosition.None;
        heroes.GetHeroList().ForEach(hero => hero.SetLevel(heroLevel));

        foreach (DungeonInfo dungeon in DataManager.Instance.userData.dungeonData.GetDungeonList())
        {
            while (dungeon.BestLevelForTicket == dungeon.maxClearLevel)
                dungeon.maxClearLevel++;
            int offeredLevel = dungeon.BestLevelForTicket;

            Assert.True(Fight(play, dungeon, offeredLevel), $"The party loses level {offeredLevel} of {dungeon.dungeonType}.");
            Assert.False(Fight(play, dungeon, offeredLevel + levelsThatAreSurelyTooHard), $"The party could go further in {dungeon.dungeonType}.");
        }
    }

    /// <summary>Fights at a level of a dungeon, and returns whether the party has won.</summary>
    static bool Fight(Headless play, DungeonInfo dungeon, int level)
    {
        GameManager game = GameManager.Instance;
        dungeon.maxClearLevel = level;
        game.SetDungeonLevel(dungeon, level);
        game.StartDungeon();
        play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 600f);
        play.StepUntil(() => game.IsOnLadder, seconds: 10f);
        return dungeon.maxClearLevel > level;
    }

    /// <summary>A tenth more strength is enough to try the level again.</summary>
    [Theory]
    [InlineData(105, false)]
    [InlineData(120, true)]
    public void After_a_defeat_a_level_is_offered_again_once_the_party_is_clearly_stronger(int heroLevel, bool isOffered)
    {
        using var play = Headless.NewPlayer(seed: 1);
        DungeonInfo dungeon = DataManager.Instance.userData.dungeonData.dungeonList[0];
        SetLevels(100);
        Assert.Equal(1, dungeon.BestLevelForTicket);

        dungeon.RaiseNeededStrengthAfterDefeat();
        SetLevels(heroLevel);

        Assert.Equal(isOffered, dungeon.BestLevelForTicket == 1);

        static void SetLevels(int level) => DataManager.Instance.userData.heroData.GetHeroList().ForEach(hero => hero.SetLevel(level));
    }

    [Fact]
    public void The_raid_gives_souls_and_its_own_equipment()
    {
        using var play = Headless.NewPlayer(seed: 1);
        DungeonInfo raid = Assert.Single(DataManager.Instance.userData.dungeonData.GetRaidList());
        Assert.Equal(24, raid.GetRaidItems().Count);
        Assert.All(raid.GetRaidItems().Skip(1), item => Assert.True(item.IsRaidItem()));
        Assert.Equal("0.13", raid.GetEquipmentDropPercentage(1));
        Assert.Equal(0.133f, raid.GetEquipmentDropRate(167));
    }
}
