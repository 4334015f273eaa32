namespace Vellicor.Game.Tests;

/// <summary>The data of the dungeons on the map: waiting times, rewards and conversions.</summary>
public class WorldMapDungeonTests
{
    static List<WorldMapDungeonInfo> Dungeons => DataManager.Instance.userData.worldMapDungeonData.dungeonList;

    [Fact]
    public void A_victory_closes_a_dungeon_for_a_day_and_starts_the_wait_for_a_conversion()
    {
        using var play = Headless.NewPlayer(seed: 1);
        WorldMapDungeonInfo dungeon = Dungeons[4];
        DateTime start = TimeManager.serverTime;
        Assert.True(dungeon.CanEnter());
        Assert.Equal("-", dungeon.GetTimeUntilConversion());

        dungeon.CountVictory();
        Assert.Equal((86_400, "1일"), (dungeon.GetSecondsUntilOpen(), dungeon.GetTimeUntilOpen()));
        TimeManager.serverTime = start.AddSeconds(1);
        Assert.Equal(("23시간 59분", "23시간"), (dungeon.GetTimeUntilOpen(), dungeon.GetShortTimeUntilOpen()));
        TimeManager.serverTime = start.AddDays(1);
        Assert.Equal((true, false), (dungeon.CanEnter(), dungeon.CanConvert()));

        TimeManager.serverTime = start.AddDays(14);
        Assert.True(dungeon.CanConvert());
        dungeon.StartWaitForNextConversion();
        TimeManager.serverTime = start.AddDays(14 + 29);
        Assert.False(dungeon.CanConvert());
    }

    [Fact]
    public void An_artifact_shortens_the_wait_by_some_minutes()
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo timer = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.WorldMapDungeonTimer];
        timer.allocated = true;
        Dungeons[0].CountVictory();
        Assert.Equal(86_400 - 5 * 60, Dungeons[0].GetSecondsUntilOpen());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(14)]
    public void A_level_without_a_dungeon_gives_only_souls(int level)
    {
        using var play = Headless.NewPlayer(seed: 1);
        var dungeon = new WorldMapDungeonInfo(level);
        WorldMapDungeonRewardInfo souls = Assert.Single(dungeon.rewardList);
        Assert.Equal((eItemID.DustOfSoul, 5 * level, 10 * level), (souls.asset.itemID, souls.minDropCount, souls.maxDropCount));
        Assert.Empty(dungeon.unitList);
        Assert.Empty(dungeon.conversionList);
    }

    [Fact]
    public void A_converted_item_is_of_the_same_kind_as_the_given_one()
    {
        using var play = Headless.NewPlayer(seed: 1);
        foreach (WorldMapDungeonConversion conversion in Dungeons.SelectMany(dungeon => dungeon.conversionList))
            foreach (AssetInfoClass source in new[] { conversion.basicItem, conversion.otherBasicItem ?? conversion.basicItem })
                Assert.Equal(GetKind(source), GetKind(conversion.resultItem));

        static (eEquipmentType, eArmorType, eWeaponType) GetKind(AssetInfoClass asset)
        {
            ItemInfo item = ItemData.Instance.GetItem(asset.itemID)!;
            return (item.equipmentType, item.armorType, item.weaponType);
        }
    }

    /// <summary>Old saves contain victories, but not when the next conversion is possible. One of them contains a time that can't be read.</summary>
    [Fact]
    public void In_an_old_save_the_wait_for_a_conversion_begins_when_it_is_loaded()
    {
        using var play = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.worldMapDungeonData.LoadSave("""[{"clearedCount":3},{"clearedCount":1,"lastClearedTime":"yesterday"}]""");
        Assert.Equal(["2026-01-19 09:00:00", "2026-01-19 09:00:00", ""], Dungeons.Take(3).Select(dungeon => dungeon.canConvertTime));
        Assert.True(Dungeons[1].CanEnter());
    }
}
