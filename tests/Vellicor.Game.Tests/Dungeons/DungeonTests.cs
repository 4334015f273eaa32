/*
 * Checks which rewards, levels and red dots the dungeons of the battle menu offer, by asking a
 * running headless game. Each test first starts its own game, because Player and Swamp read the
 * data of the current one through DataManager at each use. It then sets levels, time or random
 * numbers on that shared data and looks at the answer. FindRewards narrows the rewards of the
 * swamp to one quality, while FindOfferedLevel and Fight both overwrite maxClearLevel, so their
 * order matters.
 */
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The rewards and levels of the dungeons in the battle menu, and which of them the game recommends.</summary>
public class DungeonTests
{
    const string FifteenHours = "15시간";

    static UserData Player => DataManager.Instance.userData;
    static DungeonInfo Swamp => Player.dungeonData.GetDungeonList().Find(dungeon => dungeon.dungeonType == eDungeonType.Swamp)!;

    /// <summary>
    /// At this level, the chance for quality A has reached its limit. Whoever changes what a dungeon gives writes the new numbers here.
    /// </summary>
    [Theory]
    //          server  quality  count  percent
    [InlineData(20,     B,       50,    100)]
    [InlineData(20,     A,       20,    70)]
    [InlineData(20,     S,       3,     15)]
    [InlineData(1,      B,       300,   100)]
    [InlineData(1,      A,       50,    70)]
    [InlineData(1,      S,       10,    15)]
    public void A_victory_at_level_100_of_a_dungeon_gives_materials_of_each_quality_with_this_chance(int mainServer, eItemQuality quality, int count, float percent)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);

        PossibleReward reward = FindRewards(quality, level: 100)[0];

        Assert.Equal(count, reward.Count);
        Assert.Equal(percent, reward.Rate * 100f, tolerance: 0.01f);
        // Rate is a fraction and GetDropRatePercentage already a percentage, 0.7 and 70 for
        // quality A. Both must tell the same chance.
        Assert.Equal(percent, Swamp.GetDropRatePercentage(quality, level: 100), tolerance: 0.01f);
    }

    /// <summary>The random number decides about the better materials, for which the chance is 40 % at this level.</summary>
    [Theory]
    //          random number  materials
    [InlineData(0.39f,         "10 of quality B, 4 of quality A")]
    [InlineData(0.41f,         "10 of quality B")]
    public void A_victory_at_level_20_of_a_dungeon_always_gives_ten_materials_and_with_luck_four_better_ones(float randomNumber, string materials)
    {
        const float unlucky = 0.99f;
        using Headless play = Headless.NewPlayer(seed: 1);
        GameManager.Instance.SetDungeonLevel(Swamp, 20);

        // The second number decides about quality A: 0.39 lies below its chance of 0.4 and wins,
        // 0.41 does not. Quality B arrives although the first number is unlucky. The text lists
        // all mailed rewards, so a material of quality S would fail the test.
        play.World.Random.QueueValues(unlucky, randomNumber, unlucky, unlucky, unlucky);
        GameManager.Instance.RewardDungeonVictory(wasSwept: true);

        Assert.Equal(materials, string.Join(", ", DungeonScenes.MailedRewards.Select(reward => $"{reward.amount} of quality {reward.itemQuility}")));
    }

    [Theory]
    [InlineData(A)]
    [InlineData(S)]
    public void Twice_the_level_of_a_dungeon_gives_its_better_materials_twice_as_often(eItemQuality quality)
    {
        using var play = Headless.NewPlayer(seed: 1);

        // Both levels must lie below the limit of the chance. Quality A has 20 % at level 10 and
        // 40 % at level 20, but level 40 would need 80 %, more than its limit of 70 %.
        PossibleReward reward = FindRewards(quality, level: 10)[0];
        PossibleReward laterReward = FindRewards(quality, level: 20)[0];

        Assert.Equal(2f * reward.Rate, laterReward.Rate, tolerance: 0.0001f);
    }

    [Theory]
    [InlineData(B)]
    [InlineData(A)]
    [InlineData(S)]
    public void Even_the_first_level_of_a_dungeon_can_give_a_material_of_each_quality(eItemQuality quality)
    {
        using var play = Headless.NewPlayer(seed: 1);

        PossibleReward reward = FindRewards(quality, level: 1)[0];

        // In proportion to the 10 of quality B at level 20, level 1 would give only half a
        // material. One is the least that a reward may contain.
        Assert.Equal(1, reward.Count);
        Assert.True(reward.Rate > 0f);
    }

    /// <summary>A victory can give three materials of the highest quality, which is S.</summary>
    [Theory]
    //          material  count  percent
    [InlineData(1,        10,    15f)]
    [InlineData(2,        5,     5f)]
    [InlineData(3,        1,     2f)]
    public void The_second_and_third_material_of_quality_S_are_rarer_and_fewer_than_the_first(int material, int count, float percent)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 1);

        List<PossibleReward> rewards = FindRewards(S, level: 100);

        Assert.Equal(3, rewards.Count);
        Assert.Equal(count, rewards[material - 1].Count);
        Assert.Equal(percent, 100f * rewards[material - 1].Rate, tolerance: 0.01f);
    }

    [Fact]
    public void At_low_levels_of_a_dungeon_the_second_and_third_material_of_quality_S_come_half_as_often_as_the_first()
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer: 1);

        List<PossibleReward> rewards = FindRewards(S, level: 10);

        // Holds only while no limit cuts the chances: at level 100 they are 15, 5 and 2 %. Halving
        // a float is exact, so no tolerance is needed.
        Assert.Equal(rewards[0].Rate / 2f, rewards[1].Rate);
        Assert.Equal(rewards[0].Rate / 2f, rewards[2].Rate);
    }

    [Theory]
    //          cleared  highest afterwards
    [InlineData(7,       8)]
    [InlineData(6,       7)]
    public void Only_a_victory_at_the_highest_level_of_a_dungeon_opens_the_next(int clearedLevel, int highestLevelAfterwards)
    {
        using var play = Headless.NewPlayer(seed: 1);
        // Despite its name, maxClearLevel is the highest level that is open, not the highest one
        // cleared: a victory at 7 turns it into 8, and one at 6 leaves it at 7.
        Swamp.maxClearLevel = 7;

        Swamp.OpenNextLevel(clearedLevel, sendEvent: true);

        Assert.Equal(highestLevelAfterwards, Swamp.maxClearLevel);
    }

    [Fact]
    public void Dungeons_that_are_missing_in_a_save_begin_at_level_1()
    {
        using var play = Headless.NewPlayer(seed: 1);

        // This save knows two dungeons, one of them without a level. The empty entry and the two
        // absent ones must come out as level 1, not 0, and the saved 7 must stay first.
        Player.dungeonData.LoadSave("""[{"maxClearLevel":7},{}]""");

        Assert.Equal([7, 1, 1, 1], Player.dungeonData.dungeonList.Select(dungeon => dungeon.maxClearLevel));
    }

    [Theory]
    //          stage  isMarked
    [InlineData(499,   false)]
    [InlineData(500,   true)]
    public void A_red_dot_leads_to_the_infinity_dungeon_once_the_player_has_cleared_stage_500(int stage, bool isMarked)
    {
        using var play = Headless.NewPlayer(seed: 1);

        Player.SetHighestStageEver(eStageMode.Forest, stage);

        Assert.Equal(isMarked, InfinityDungeon.HasUsableRun(Player));
        Assert.Empty(InfinityDungeon.GetBadgeText(Player));
    }

    [Fact]
    public void After_todays_run_a_daily_dungeon_has_no_red_dot_but_says_in_how_many_hours_it_opens()
    {
        using var play = Headless.NewPlayer(seed: 1);
        // Without stage 500 the red dot would be missing anyway, and the test would prove nothing
        // about today's run.
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        // From nine o'clock to midnight it is 24 − 9 = 15 hours. The fixed hour makes the expected
        // text independent of the time at which the test runs.
        TimeManager.serverTime = TimeManager.serverTime.Date.AddHours(9);

        Player.userSaveData.dailyInfinityDungeonDate = Util.GetStartOfDay(1);    // closed until the next midnight

        Assert.False(InfinityDungeon.HasUsableRun(Player));
        Assert.Equal(FifteenHours, InfinityDungeon.GetBadgeText(Player));
    }

    /// <summary>The level that the game offers for a ticket is neither lost nor far below what the party could win.</summary>
    [Theory]
    //          heroes  level of each
    [InlineData(4,      20)]
    [InlineData(4,      60)]
    [InlineData(4,      1000)]
    [InlineData(9,      30)]
    [InlineData(9,      300)]
    [InlineData(9,      3000)]
    public void A_party_wins_at_the_dungeon_level_that_is_offered_to_it_and_loses_three_levels_above(int heroCount, int heroLevel)
    {
        using Headless play = StartWithParty(heroCount, heroLevel);

        foreach (DungeonInfo dungeon in Player.dungeonData.GetDungeonList())
        {
            int offeredLevel = FindOfferedLevel(dungeon);

            bool winsOfferedLevel = Fight(dungeon, offeredLevel);
            // One and two levels above the offer are not checked, so the game may offer up to two
            // levels less than the party could win.
            bool winsHigherLevel = Fight(dungeon, offeredLevel + 3);

            Assert.True(winsOfferedLevel, $"The party loses level {offeredLevel} of {dungeon.dungeonType}.");
            Assert.False(winsHigherLevel, $"The party could go further in {dungeon.dungeonType}.");
        }
    }

    /// <summary>A tenth more strength is enough to try the level again.</summary>
    [Theory]
    //          level   isOffered
    [InlineData(105,    false)]
    [InlineData(120,    true)]
    public void A_dungeon_level_that_heroes_of_level_100_have_lost_is_offered_again_once_they_are_clearly_stronger(int newHeroLevel, bool isOffered)
    {
        using var play = Headless.NewPlayer(seed: 1);
        SetLevelOfHeroes(100);
        // Asked before the defeat, since the row with level 105 would otherwise also pass if the
        // level had never been offered.
        bool wasOffered = IsHighestLevelOffered();

        Swamp.RaiseNeededStrengthAfterDefeat();
        SetLevelOfHeroes(newHeroLevel);

        Assert.True(wasOffered);
        Assert.Equal(isOffered, IsHighestLevelOffered());

        static bool IsHighestLevelOffered() => Swamp.BestLevelForTicket == Swamp.maxClearLevel;
    }

    [Fact]
    public void The_raid_gives_souls_and_23_pieces_of_equipment_that_are_found_nowhere_else()
    {
        using var play = Headless.NewPlayer(seed: 1);

        List<ItemInfo> rewards = Player.dungeonData.GetRaidList().Single().GetRaidItems();

        List<ItemInfo> equipment = rewards.FindAll(item => item.itemID != eItemID.DustOfSoul);
        Assert.Contains(rewards, item => item.itemID == eItemID.DustOfSoul);
        Assert.Equal(23, equipment.Count);
        Assert.All(equipment, item => Assert.True(item.IsRaidItem()));
    }

    [Theory]
    //          level  percent
    [InlineData(1,     "0.13")]
    [InlineData(167,   "13.3")]    // the highest chance
    [InlineData(1000,  "13.3")]
    public void The_chance_of_equipment_rises_with_the_level_of_the_raid_up_to_a_limit(int level, string percent)
    {
        using var play = Headless.NewPlayer(seed: 1);

        DungeonInfo raid = Player.dungeonData.GetRaidList().Single();

        Assert.Equal(percent, raid.GetEquipmentDropPercentage(level));
    }

    static DailyDungeonAccess InfinityDungeon => DailyDungeonAccess.Get(eWorldMapDungeonType.InfinityDungeon);

    /// <summary>What a victory in the swamp can give of a quality, beginning with the likeliest.</summary>
    static List<PossibleReward> FindRewards(eItemQuality quality, int level) =>
        Swamp.GetPossibleRewards(level).FindAll(reward => reward.Item.itemQuality == quality);

    static void SetLevelOfHeroes(int level) => Player.heroData.GetHeroList().ForEach(hero => hero.SetLevel(level));

    static Headless StartWithParty(int heroCount, int heroLevel)
    {
        Headless play = Veteran.Start(stage: 30, strength: 0);
        // ToList fixes the selection before the loop takes heroes out of the formation that it
        // reads. If the formation has no more than heroCount heroes, Skip leaves nothing to
        // remove.
        foreach (Hero spareHero in Player.heroData.GetAllocatedHeroList(Formation.InUse).Skip(heroCount).ToList())
            spareHero.allPosition = eUnitPosition.None;
        SetLevelOfHeroes(heroLevel);
        return play;
    }

    /// <summary>Opens one level after the other until the game no longer offers the highest one, but that below.</summary>
    static int FindOfferedLevel(DungeonInfo dungeon)
    {
        // If the party is good for level 12, the loop ends with maxClearLevel at 13 and the offer
        // at 12, which is returned. The dungeon is left open one level above the result.
        while (dungeon.BestLevelForTicket == dungeon.maxClearLevel)
            dungeon.maxClearLevel++;
        return dungeon.BestLevelForTicket;
    }

    /// <summary>Fights at a level of a dungeon, and returns whether the party has won.</summary>
    static bool Fight(DungeonInfo dungeon, int level)
    {
        // A victory raises maxClearLevel only at the highest open level, so the level of the fight
        // must be that one. After FindOfferedLevel it could be 13 for a fight at 12, and even a
        // defeat would look like a victory. Set to 12, it shows 13 if won and 12 if lost.
        dungeon.maxClearLevel = level;
        GameManager.Instance.SetDungeonLevel(dungeon, level);
        GameManager.Instance.StartDungeon();
        DungeonScenes.WaitForResult(seconds: 600f);
        // The next fight may start as soon as this method returns, so the game must be back at the
        // stages first.
        DungeonScenes.WaitForStageLadder();
        return dungeon.maxClearLevel > level;
    }
}
