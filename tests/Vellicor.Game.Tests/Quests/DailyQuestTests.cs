using Vellicor.Testing;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

public class DailyQuestTests
{
    /// <summary>Which stone comes first on the days 1 to 31 of a month.</summary>
    const string FirstStones = "1202010121202010121202010121202";

    static DailyQuestData Quests => DataManager.Instance.userData.dailyQuestData;

    static (eDailyQuestID, int, int) State =>
        (Quests.dailyQuestInfo.GetDailyQuestID(), Quests.dailyQuestInfo.GetCurrentProgressCount(), Quests.dailyQuestInfo.GetMaxProcressCount());

    [Fact]
    public void The_day_of_the_month_turns_the_stones_of_a_Wednesday()
    {
        using var play = Headless.NewPlayer(seed: 1);
        eItemID[] stones = [AncientStone, DragonHeart, SpritDead];
        for (int day = 1; day <= FirstStones.Length; day++)
        {
            TimeManager.serverTime = Enumerable.Range(0, 1000).Select(later => new DateTime(2026, 1, 1).AddDays(later))
                .First(date => date.Day == day && date.DayOfWeek == DayOfWeek.Wednesday);
            Quests.dailyQuestInfo = new DailyQuestInfo();
            Quests.dailyQuestInfo.Init();
            int first = FirstStones[day - 1] - '0';
            for (int step = 0; step < 3; step++)
            {
                Assert.Equal((day, stones[(first + step) % 3]), (day, Quests.dailyQuestInfo.GetAssetItem().itemID));
                Quests.dailyQuestInfo.DoGetReward();
            }
        }
    }

    [Fact]
    public void A_step_counts_to_its_target_and_waits_for_its_reward()
    {
        using var play = Headless.NewPlayer(seed: 1);    // A Monday: hero levels, 10, 20 and 30.
        Quests.DoUpdate();
        Quests.IncreaseCount(eDailyQuestID.Reborn, 5);
        Assert.Equal(0, Quests.dailyQuestInfo.GetCurrentProgressCount());
        foreach (int target in (int[])[10, 20, 30])
        {
            Quests.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, target - 1);
            Assert.False(Quests.dailyQuestInfo.CanGetReward());
            Quests.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, 7);
            Assert.Equal(target, Quests.dailyQuestInfo.GetCurrentProgressCount());
            Quests.dailyQuestInfo.DoGetReward();
        }
        Assert.True(Quests.dailyQuestInfo.IsCompleted());
    }

    /// <summary>From stage 500 on, a Saturday asks for four victories, and pays half as much.</summary>
    [Fact]
    public void Who_comes_far_on_a_day_keeps_its_quest_over_a_restart_and_gets_a_harder_one_later()
    {
        using var play = Headless.NewPlayer(seed: 1);
        TimeManager.serverTime = new DateTime(2026, 1, 10);
        Quests.DoUpdate();
        Quests.IncreaseCount(eDailyQuestID.WinPvPBattle, 1);
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, 500);
        Quests.SetData(Quests.ToJson());
        Assert.Equal((true, 100), (Quests.dailyQuestInfo.CanGetReward(), Quests.dailyQuestInfo.GetAssetItem().amount));
        TimeManager.serverTime = new DateTime(2026, 1, 17);
        Quests.SetData(Quests.ToJson());
        Quests.DoUpdate();
        Assert.Equal((4, 50), (Quests.dailyQuestInfo.GetMaxProcressCount(), Quests.dailyQuestInfo.GetAssetItem().amount));
    }

    /// <summary>
    /// Half of the day's first step is done: of 50 hero levels on a Monday, of 4 silver quests on a Friday. Then 4 dungeons are asked for, until a rebirth.
    /// </summary>
    [Theory]
    [InlineData(5, eDailyQuestID.UpgradeHeroLevel, 25)]
    [InlineData(9, eDailyQuestID.UnlockQuests, 2)]
    public void A_day_of_which_nothing_is_left_to_do_pays_for_dungeons(int day, eDailyQuestID quest, int half)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserData user = DataManager.Instance.userData;
        user.SetClearedRealMaxStageLevel(eStageMode.Forest, 500);
        TimeManager.serverTime = new DateTime(2026, 1, day);
        Quests.DoUpdate();
        AssetInfoClass reward = Quests.dailyQuestInfo.GetAssetItem();
        Quests.IncreaseCount(quest, half);
        Assert.Equal((quest, half, 2 * half), State);

        UseUp();
        Quests.SetData(Quests.ToJson());
        Assert.Equal((eDailyQuestID.ClearDungeon, 2, 4), State);
        user.userCharacterData.GetCharacterList().ForEach(hero => hero.ResetLevel());    // a rebirth
        user.questData.ResetQuest();
        Quests.DoUpdate();
        Assert.Equal((quest, half, 2 * half), State);
        UseUp();
        Quests.IncreaseCount(eDailyQuestID.ClearDungeon, 2);
        AssetInfoClass paid = Quests.dailyQuestInfo.GetAssetItem();
        Assert.Equal((true, reward.assetType, reward.itemID, reward.amount), (Quests.dailyQuestInfo.CanGetReward(), paid.assetType, paid.itemID, paid.amount));

        void UseUp()
        {
            user.userCharacterData.GetCharacterList().ForEach(hero => hero.SetLevel(UserCharacterInfo.GetLimitLevel()));
            user.questData.questList.ForEach(opened => opened.DoOpen());
            Quests.DoUpdate();
        }
    }

    [Fact]
    public void A_Thursday_asks_for_dungeons_until_there_is_material_for_a_potion()
    {
        using var play = Headless.NewPlayer(seed: 1);
        TimeManager.serverTime = new DateTime(2026, 1, 8);
        Quests.DoUpdate();
        Assert.Equal((eDailyQuestID.ClearDungeon, 0, 1), State);

        StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Lumber1)!, 20);
        StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Flower2)!, 20);
        Quests.DoUpdate();
        Assert.Equal((eDailyQuestID.ClearDungeon, 0, 1), State);    // what a step asks for stays

        Quests.IncreaseCount(eDailyQuestID.ClearDungeon, 1);
        Assert.Equal((true, eAssetType.ResetTicket), (Quests.dailyQuestInfo.CanGetReward(), Quests.dailyQuestInfo.GetAssetItem().assetType));
        Quests.dailyQuestInfo.DoGetReward();
        Assert.Equal((eDailyQuestID.CreatePotion, 0, 1), State);
    }

    [Theory]
    [InlineData("2026-01-05 00:00:00", 1)]    // of today
    [InlineData("2026-01-04 00:00:00", 0)]    // of yesterday
    [InlineData("some day", 0)]
    public void A_saved_quest_lives_for_its_day(string date, int step)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Quests.SetData($$"""{"questDate":"{{date}}","questStep":1,"questProgress":3}""");
        Quests.DoUpdate();
        Assert.Equal((step, 3 * step), (Quests.dailyQuestInfo.questStep, Quests.dailyQuestInfo.questProgress));
        Assert.Equal("2026-01-05 00:00:00", Quests.dailyQuestInfo.questDate);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_done_after_midnight_counts_for_the_new_day(bool isPaused)
    {
        Headless play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        play.CloseWindow();
        play = play.StartAgain((float)(new DateTime(2026, 1, 5, 23, 59, 0) - Util.GetNowDateTime()).TotalHours);
        play.TouchToStart();
        play.PlayUntil(() => MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.AutoBattleResult), seconds: 10f);
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Close);
        play.Step(2f);
        UIManager.Instance.SetPause(isPaused);
        play.Step(60f);
        Quests.IncreaseCount(eDailyQuestID.Reborn, 1);    // a Tuesday asks for it
        UIManager.Instance.SetPause(false);
        play.Step(2f);
        Assert.Equal((eDailyQuestID.Reborn, 1), (Quests.dailyQuestInfo.GetDailyQuestID(), Quests.dailyQuestInfo.GetCurrentProgressCount()));
        play.Dispose();
    }

    /// <summary>A Wednesday pays with stones, the seventh first with this one.</summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    [InlineData(true, 6)]
    [InlineData(false, -30)]    // the clock was ahead, and was put right
    [InlineData(true, -1)]
    public void What_could_be_taken_comes_by_mail_when_the_day_is_over(bool isClosed, int days)
    {
        using var play = Headless.NewPlayer(seed: 1);
        List<MailInfo> mails = DataManager.Instance.userData.mailData.mailList;
        mails.Clear();
        TimeManager.serverTime = new DateTime(2026, 1, 7, 22, 0, 0);
        Quests.DoUpdate();
        Quests.IncreaseCount(eDailyQuestID.ClearDungeon, 1);
        string saved = Quests.ToJson();
        TimeManager.serverTime += TimeSpan.FromDays(days);
        if (isClosed)
            Restart(saved);
        StoredTimes.ClampToNow(DataManager.Instance.userData);
        Quests.DoUpdate();
        Restart(Quests.ToJson());
        Quests.DoUpdate();
        Assert.Equal((AncientStone, 5L), (mails.Single().assetList.Single().itemID, mails[0].assetList[0].amount));
        Assert.Equal((0, 0), (Quests.dailyQuestInfo.questStep, Quests.dailyQuestInfo.questProgress));

        static void Restart(string saved)
        {
            DataManager.Instance.userData.dailyQuestData = new();
            Quests.SetData(saved);
        }
    }

    [Fact]
    public void A_touch_on_the_card_leads_to_the_achievements()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Quests.DoUpdate();
        DailyQuestAlramUI.Instance.OnClick_Item();
        Assert.True(MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.Archivement2));
    }

    /// <summary>Its card is there for players who have done the missions, until the last step is paid.</summary>
    [Fact]
    public void Rewards_come_by_mail_and_the_card_goes_with_the_last()
    {
        using var play = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.missionData.PassAllMission();
        DataManager.Instance.userData.mailData.mailList.Clear();
        Quests.DoUpdate();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Archivement);
        DailyQuestUI window = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<DailyQuestUI>().Single();
        for (int step = 0; step < 3; step++)
        {
            Assert.True(DailyQuestAlramUI.Instance.IsShow());
            window.OnClick_Get();    // nothing to get yet
            Quests.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, 30);
            window.OnClick_Get();
        }
        Assert.False(DailyQuestAlramUI.Instance.IsShow());
        Assert.Equal([100, 300, 500], DataManager.Instance.userData.mailData.mailList.Select(mail => mail.assetList.Single().amount));
    }
}
