using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>A month of somebody who looks after his forest: an hour each morning with the map open, the rest of the day away.</summary>
[Collection(nameof(RunsAlone))]
public class ForestMonthTests
{
    const int HoursAway = 23;

    [Fact, Trait("Length", "Long")]
    public void A_month_in_the_forest_brings_what_its_rules_say()
    {
        const int days = 30, usualDay = 5;
        const long growth = 4 << 20;
        long usual = 0, gifts = 0;
        Headless play = Headless.NewGame(seed: 9);
        try
        {
            play.TouchToStart();
            foreach (WorldMapMinerInfo miner in Player.worldMapMinerData.minerList)
                miner.DoPurchase();
            for (int day = 1; day <= days; day++)
            {
                Visit(play, isSample: day is 2 or 13 or 30);
                gifts += WorldMap.Instance.GetAllGoldAmount();
                WorldMap.Instance.GetAllGold();
                play.CloseWindow();
                play = play.StartAgain(HoursAway);
                play.TouchToStart();
                // The mine's level by its day: 15, 40, 78, 127, 187 and 257 finds lead from one to the next.
                IceKingdomMineInfo mine = Player.iceKingdomMineData.mines[0];
                mine.SetReceivedMiningItem();
                if (day is 2 or 13 or 30)
                    Assert.Equal(day switch { 2 => 2, 13 => 5, _ => 7 }, mine.GetLevel());
                if (day == usualDay)
                    usual = GC.GetTotalMemory(forceFullCollection: true);
            }
            // Of twenty others, some leave a hundred gold in an hour.
            Assert.InRange(gifts, days * 100, days * 2000);
            Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, usual + growth);
        }
        finally
        {
            play.Dispose();
        }
    }

    static UserData Player => DataManager.Instance.userData;
    static long Gold => DataManager.Instance.GetAssetAmount(eAssetType.Gold);

    static void Visit(Headless play, bool isSample)
    {
        MessageBoxManager.Instance.CloseAll();
        foreach (ItemInfo item in StorageManager.Instance.GetItemDataList().ToList())
            StorageManager.Instance.RemoveItem(item);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        if (isSample)
            CountAnHour(play);
        else
            Watch(play);
        Assert.DoesNotContain(Player.mailData.mailList.SelectMany(mail => mail.assetList), asset => IsYield(asset.itemID));

        static bool IsYield(eItemID item) => item
            is >= eItemID.Flower1 and <= eItemID.Flower5
            or >= eItemID.Lumber1 and <= eItemID.Lumber3
            or >= eItemID.Ore1 and <= eItemID.Ore5;
    }

    /// <summary>With nobody fighting, all that comes in comes from the map.</summary>
    static void CountAnHour(Headless play)
    {
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        // 23 hours: 276 periods of 5 minutes with 8 gold, 345 of 4 with 11, 460 of 3 with 13.
        Assert.Equal(276 * 8 + 345 * 11 + 460 * 13, Player.worldMapMinerData.GetOfflineAccureGoldAmount());
        long gold = Gold;
        Watch(play);
        // 12 periods, 15 and 20, of which one may have begun before.
        Assert.InRange(Gold - gold, 11 * 8 + 14 * 11 + 19 * 13, 12 * 8 + 15 * 11 + 20 * 13);
        // Four stacks of 110, 90 and 30 seconds. The last of each may still wait for the worker.
        Assert.InRange(Count(item => item.IsLumber()), 7, 8);
        Assert.InRange(Count(item => item.IsFlower()), 9, 10);
        Assert.InRange(Count(item => item.IsOre()), 28, 30);
        GameManager.Instance.SetPause(ePauseReason.Player, pause: false);
    }

    /// <summary>An hour. What comes in between is closed, or there would be no news of the others.</summary>
    static void Watch(Headless play)
    {
        for (int minute = 0; minute < 60; minute++)
        {
            MessageBoxManager.Instance.CloseAll();
            play.PlayUntil(() => !GuideManager.Instance.IsShow(), seconds: 10f);
            play.Step(60f);
        }
    }

    static int Count(Predicate<ItemInfo> kind) => StorageManager.Instance.GetItemDataList().FindAll(kind).Sum(item => item.count);
}
