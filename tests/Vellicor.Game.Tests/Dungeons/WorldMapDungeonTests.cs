/*
 * Checks the times and rewards of WorldMapDungeonInfo directly on the player's data, without
 * opening a window. A test counts a victory or loads a save, moves the game's time with SkipTime,
 * and asks the dungeon whether it can be entered or can convert an item. Answers that should
 * change with time are stored in variables before the next skip, and the assertions follow at the
 * end. Each test has its own headless player, so victories don't carry over.
 */
namespace Vellicor.Game.Tests;

/// <summary>The rules of the dungeons on the map: when they open, what they give, and when they convert an item.</summary>
public sealed class WorldMapDungeonTests : IDisposable
{
    const string OneDay = "1일";
    const string TwentyThreeHours = "23시간";
    const string TwentyThreeHoursAnd59Minutes = "23시간 59분";

    readonly Headless play = Headless.NewPlayer(seed: 1);

    /// <summary>
    /// Asks the user data at each access, so that the tests that load a save see the list as it is
    /// afterwards.
    /// </summary>
    static List<WorldMapDungeonInfo> Dungeons => DataManager.Instance.userData.worldMapDungeonData.dungeonList;

    public void Dispose() => play.Dispose();

    static IEnumerable<AssetInfoClass> GetAcceptedItems(WorldMapDungeonConversion conversion) =>
        conversion.otherBasicItem is null ? [conversion.basicItem] : [conversion.basicItem, conversion.otherBasicItem];

    /// <summary>
    /// Three values together make up the kind. Tuples compare them one by one, so a single
    /// difference makes two items unlike.
    /// </summary>
    static (eEquipmentType, eArmorType, eWeaponType) GetKind(AssetInfoClass asset)
    {
        ItemInfo item = ItemData.Instance.GetItem(asset.itemID)!;
        return (item.equipmentType, item.armorType, item.weaponType);
    }

    [Fact]
    public void A_victory_closes_a_dungeon_of_the_map_for_a_day()
    {
        WorldMapDungeonInfo dungeon = Dungeons[0];
        bool wasOpen = dungeon.CanEnter();

        dungeon.CountVictory();
        bool isOpenAfterVictory = dungeon.CanEnter();
        SkipTime(days: 1);

        Assert.True(wasOpen);
        Assert.False(isOpenAfterVictory);
        Assert.True(dungeon.CanEnter());
    }

    [Fact]
    public void A_closed_dungeon_of_the_map_says_how_long_it_stays_closed()
    {
        WorldMapDungeonInfo dungeon = Dungeons[0];
        dungeon.CountVictory();
        string timeAtFirst = dungeon.GetTimeUntilOpen();

        SkipTime(minutes: 1);

        Assert.Equal(OneDay, timeAtFirst);
        // 24 hours less one minute.
        Assert.Equal(TwentyThreeHoursAnd59Minutes, dungeon.GetTimeUntilOpen());
        // The short form leaves out the minutes and doesn't round: 23 hours and 59 minutes become
        // 23 hours, not a day.
        Assert.Equal(TwentyThreeHours, dungeon.GetShortTimeUntilOpen());    // fits into a badge on the map
    }

    [Fact]
    public void A_dungeon_of_the_map_converts_its_first_item_two_weeks_after_the_first_victory()
    {
        WorldMapDungeonInfo dungeon = Dungeons[0];
        string timeBeforeVictory = dungeon.GetTimeUntilConversion();

        dungeon.CountVictory();
        SkipTime(days: 13);
        bool canConvertTooEarly = dungeon.CanConvert();
        // 13 + 1 = 14 days. Asking on both sides of the limit shows that the wait is neither
        // shorter nor longer by a day.
        SkipTime(days: 1);

        Assert.Equal("-", timeBeforeVictory);
        Assert.False(canConvertTooEarly);
        Assert.True(dungeon.CanConvert());
    }

    [Fact]
    public void After_a_conversion_a_dungeon_of_the_map_converts_no_item_for_thirty_days()
    {
        WorldMapDungeonInfo dungeon = Dungeons[0];
        dungeon.CountVictory();

        // Replaces the two weeks that began with the victory. After 29 days they would long be
        // over, yet the dungeon still refuses.
        dungeon.StartWaitForNextConversion();
        SkipTime(days: 29);
        bool canConvertTooEarly = dungeon.CanConvert();
        SkipTime(days: 1);

        Assert.False(canConvertTooEarly);
        Assert.True(dungeon.CanConvert());
    }

    [Fact]
    public void An_artifact_opens_the_dungeons_of_the_map_five_minutes_earlier_than_after_a_day()
    {
        // Allocated before the victory, so that it is in effect when the dungeon closes.
        DataManager.Instance.userData.userArtifactData.GetArtifact(eArtifactType.WorldMapDungeonTimer).allocated = true;

        Dungeons[0].CountVictory();

        var timeUntilOpen = TimeSpan.FromSeconds(Dungeons[0].GetSecondsUntilOpen());
        // 24 hours less 5 minutes. No time is skipped after the victory, so the value can be
        // compared exactly.
        Assert.Equal(new TimeSpan(hours: 23, minutes: 55, seconds: 0), timeUntilOpen);
    }

    /// <summary>The map has thirteen dungeons. A save can name others.</summary>
    [Theory]
    //          dungeon  souls at least  at most
    [InlineData(0,       0,              0)]
    [InlineData(14,      70,             140)]    // five to ten times its number, as everywhere
    public void A_dungeon_that_the_map_doesnt_have_gives_only_souls_and_converts_nothing(int level, int fewestSouls, int mostSouls)
    {
        // Levels count from 1 to 13, so 0 and 14 lie just outside. For 14, the souls range from 5
        // * 14 = 70 to 10 * 14 = 140; for 0, both limits are 0.
        var dungeon = new WorldMapDungeonInfo(level);

        WorldMapDungeonRewardInfo reward = Assert.Single(dungeon.rewardList);
        Assert.Equal(eItemID.DustOfSoul, reward.asset.itemID);
        Assert.Equal(fewestSouls, reward.minDropCount);
        Assert.Equal(mostSouls, reward.maxDropCount);
        Assert.Empty(dungeon.unitList);
        Assert.Empty(dungeon.conversionList);
    }

    /// <summary>A dungeon converts a well enhanced item into one of its own. Some accept two different ones.</summary>
    [Fact]
    public void A_converted_item_is_of_the_same_kind_as_the_given_one()
    {
        IEnumerable<WorldMapDungeonConversion> conversions = Dungeons.SelectMany(dungeon => dungeon.conversionList);

        // Assert.All also passes for an empty sequence, so without this line the test would prove
        // nothing if no dungeon had a conversion.
        Assert.NotEmpty(conversions);
        Assert.All(conversions, conversion =>
        {
            foreach (AssetInfoClass givenItem in GetAcceptedItems(conversion))
                Assert.Equal(GetKind(givenItem), GetKind(conversion.resultItem));
        });
    }

    /// <summary>Old saves contain victories, but not when the next conversion is possible.</summary>
    [Fact]
    public void In_an_old_save_the_two_weeks_until_a_conversion_begin_when_it_is_loaded()
    {
        // The save has a single entry, which belongs to the first dungeon. It has victories but no
        // times, so the wait can only begin now.
        DataManager.Instance.userData.worldMapDungeonData.LoadSave("""[{"clearedCount":3}]""");

        SkipTime(days: 13);
        bool canConvertTooEarly = Dungeons[0].CanConvert();
        SkipTime(days: 1);

        Assert.False(canConvertTooEarly);
        Assert.True(Dungeons[0].CanConvert());
        Assert.False(Dungeons[1].CanConvert());    // has never been won
    }

    [Fact]
    public void A_dungeon_of_the_map_is_open_if_the_save_contains_no_readable_time_for_it()
    {
        // One victory is recorded, so it is the unreadable time, and not a lack of victories, that
        // leaves the dungeon open.
        DataManager.Instance.userData.worldMapDungeonData.LoadSave("""[{"clearedCount":1,"lastClearedTime":"yesterday"}]""");

        Assert.True(Dungeons[0].CanEnter());
    }
}
