using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class MineTests
{
    static UserData User => DataManager.Instance.userData;
    static IceKingdomMineData Mines => User.iceKingdomMineData;

    [Theory]
    [InlineData(eMinerType.ProbationaryMiner, 1, 8, 1082)]
    [InlineData(eMinerType.ProbationaryMiner, 2, 11, 1684)]
    [InlineData(eMinerType.ExpertMinder, 1, 13, 2154)]
    public void Better_miners_find_more(eMinerType type, int level, int gold, int price)
    {
        using var play = Headless.NewPlayer(seed: 1);
        WorldMapMinerInfo miner = User.worldMapMinerData.minerList[(int)type];
        miner.level = level;
        Assert.Equal((gold, price), (miner.GetProductAmount(), miner.GetLevelUpNeedAmount()));
    }

    [Fact]
    public void A_mine_keeps_the_started_item_when_it_is_emptied()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Mines.SetData("[]");
        IceKingdomMineInfo mine = Mines.GetMine(1);
        mine.AddMiner();
        TimeManager.serverTime = TimeManager.serverTime.AddMinutes(125);
        Assert.Equal(4, IceKingdomMineData.Collect([mine]).Sum(item => item.amount));
        Assert.Equal((4, "2026-01-05 11:00:00"), (mine.exp, mine.lastGetDate));
        Assert.Equal(4, User.mailData.mailList.Sum(mail => mail.assetList.Sum(item => item.amount)));

        TimeManager.serverTime = TimeManager.serverTime.AddDays(5);
        Assert.Equal((96, 0), (mine.CanGetMiningItemCount(), mine.GetCurrentMiningPercentage()));
        mine.SetReceivedMiningItem();
        Assert.Equal((100, Util.Now()), (mine.exp, mine.lastGetDate));
        Assert.Empty(IceKingdomMineData.Collect([mine]));
    }

    [Theory]
    [InlineData(null, "1--4--")]
    [InlineData("[]", "1--4--")]
    [InlineData("""[{"isOpen":true,"exp":300,"lastGetDate":"2026-01-05 08:00:00","allocatedMiner":[{"allocated":true}]},{},{}]""", "12-4--")]
    [InlineData("""[null,{"isOpen":true,"lastGetDate":"?"},null,null,null,null,{"isOpen":true}]""", "12-4--")]
    public void The_first_mine_of_each_region_is_open_after_every_load(string? saved, string open)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Mines.SetData(saved);
        Assert.Equal(open, string.Concat(Mines.mines.Select(mine => mine.IsOpenMine() ? mine.mineLevel.ToString() : "-")));
        TimeManager.serverTime = TimeManager.serverTime.AddHours(2);
        Assert.All(Mines.mines, mine => Assert.Equal(mine.IsOpenMine(), mine.CanGetMiningItemCount() > 0));
    }

    /// <summary>Also when the power fails, before or after the next save.</summary>
    [Theory]
    [InlineData("closed")]
    [InlineData("cut off")]
    [InlineData("saved and cut off")]
    [InlineData("taken and cut off")]
    [InlineData("saved and cut off, taken and cut off")]
    public void Gold_in_the_basket_comes_once(string ends)
    {
        const long night = 9 * 12 * 8;    // nine hours, twelve periods an hour, eight gold each
        Headless play = Headless.NewGame(seed: 3);
        try
        {
            play.TouchToStart();
            User.worldMapMinerData.minerList[0].DoPurchase();
            play.CloseWindow();
            play = play.StartAgain(hoursLater: 9f);
            play.TouchToStart();
            Assert.Equal(night, User.worldMapMinerData.GetOfflineAccureGoldAmount());
            GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
            long gold = DataManager.Instance.GetAssetAmount(eAssetType.Gold);
            foreach (string end in ends.Split(", "))
            {
                if (end == "closed")
                    play.CloseWindow();
                else if (end == "saved and cut off")
                    DataManager.Instance.SaveNow();
                else if (end == "taken and cut off")
                    User.worldMapMinerData.GetOfflineAccureGold();
                if (end != "closed")
                    play.Step(1f);
                play = play.StartAgain(hoursLater: 0f);
                play.TouchToStart();
            }
            Assert.InRange(DataManager.Instance.GetAssetAmount(eAssetType.Gold) + User.worldMapMinerData.GetOfflineAccureGoldAmount() - gold,
                night, night + 100);
        }
        finally
        {
            play.Dispose();
        }
    }

    [Fact]
    public void A_miner_is_hired_with_jewels_and_levelled_with_gold()
    {
        using var play = new ShellPlay();
        WorldMap.Instance.Init();
        User.SetClearedRealMaxStageLevel(eStageMode.Forest, 500);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.OnClick_EnterMine1();
        play.Step(0.2f);
        SceneObject button = WorldMapMine.Instance.Object.GetComponentsInChildren<MinerItem>().First().Object.GetComponentsInChildren<PriceButton>().Single().Object;
        WorldMapMinerInfo miner = User.worldMapMinerData.minerList[0];
        play.Give(eAssetType.Jewel, 100 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        play.Give(eAssetType.Gold, 1082 - DataManager.Instance.GetAssetAmount(eAssetType.Gold));
        GameManager.Instance.SetPause(ePauseReason.Player, pause: true);
        foreach (var (purchased, level, jewels, gold) in new[] { (true, 1, 0, 1082), (true, 2, 0, 0), (true, 2, 0, 0) })
        {
            ShellPlay.Windows.CloseAll();
            play.Touch(button);
            Assert.Equal((purchased, level, (long)jewels, (long)gold),
                (miner.purchased, miner.level, DataManager.Instance.GetAssetAmount(eAssetType.Jewel), DataManager.Instance.GetAssetAmount(eAssetType.Gold)));
        }
        Assert.Equal(eMessageBoxType.NotEnoughAssetConfirm, ShellPlay.Windows.GetCurrentMessageBoxType());
    }
}
