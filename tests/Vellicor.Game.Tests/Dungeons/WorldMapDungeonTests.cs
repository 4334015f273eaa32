using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class WorldMapDungeonTests
{
    static List<WorldMapDungeonInfo> Dungeons => DataManager.Instance.userData.worldMapDungeonData.dungeonList;

    [Fact]
    public void A_win_closes_a_dungeon_for_a_day_and_starts_the_wait_for_a_conversion()
    {
        using var play = Headless.NewPlayer(seed: 1);
        WorldMapDungeonInfo dungeon = Dungeons[4];
        DateTime start = TimeManager.serverTime;
        Assert.True(dungeon.CanEnter());
        Assert.Equal("-", dungeon.GetRemainTimeForConvert());
        dungeon.SetCleared();
        Assert.Equal((86_400, "1일"), (dungeon.GetRemainSec(), dungeon.GetRemainTime()));
        TimeManager.serverTime = start.AddSeconds(1);
        Assert.Equal(("23시간 59분", "23시간"), (dungeon.GetRemainTime(), dungeon.GetRemainTimeShort()));
        TimeManager.serverTime = start.AddDays(1);
        Assert.Equal((true, false), (dungeon.CanEnter(), dungeon.CanConvert()));
        TimeManager.serverTime = start.AddDays(14);
        Assert.True(dungeon.CanConvert());
        dungeon.DoConvert();
        TimeManager.serverTime = start.AddDays(14 + 29);
        Assert.False(dungeon.CanConvert());
    }

    [Fact]
    public void An_artifact_shortens_the_wait_by_minutes()
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo timer = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.WorldMapDungeonTimer];
        timer.allocated = true;
        Dungeons[0].SetCleared();
        Assert.Equal(86_400 - 5 * 60, Dungeons[0].GetRemainSec());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(14)]
    public void A_level_that_doesnt_exist_gives_nothing_but_dust(int level)
    {
        using var play = Headless.NewPlayer(seed: 1);
        var dungeon = new WorldMapDungeonInfo(level);
        Assert.Equal(eItemID.DustOfSoul, Assert.Single(dungeon.worldMapDungeonRewardList).asset.itemID);
        Assert.Empty(dungeon.unitList);
        Assert.Empty(dungeon.worldMapDungeonConvertItemList);
    }

    [Fact]
    public void Conversions_keep_the_kind_of_item()
    {
        using var play = Headless.NewPlayer(seed: 1);
        foreach (WorldMapDungeonItemConvertInfo row in Dungeons.SelectMany(dungeon => dungeon.worldMapDungeonConvertItemList))
            foreach (var source in new[] { row.needItem, row.needItem2 ?? row.needItem })
            {
                ItemInfo from = ItemData.Instance.GetItem(source.itemID)!, to = ItemData.Instance.GetItem(row.resultItem.itemID)!;
                Assert.Equal((from.equipmentType, from.armorType, from.weaponType), (to.equipmentType, to.armorType, to.weaponType));
            }
    }

    [Fact]
    public void An_old_save_gets_its_wait_for_a_conversion()
    {
        using var play = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.worldMapDungeonData.SetData("""[{"clearedCount":3},{"clearedCount":1,"lastClearedTime":"yesterday"}]""");
        Assert.Equal(["2026-01-19 09:00:00", "2026-01-19 09:00:00", ""], Dungeons.Take(3).Select(dungeon => dungeon.canConvertTime));
        Assert.True(Dungeons[1].CanEnter());
    }
}
