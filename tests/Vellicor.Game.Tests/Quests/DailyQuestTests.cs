using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>Tests the daily quest: three steps of one task, each with a reward. The weekday decides about the task.</summary>
public class DailyQuestTests
{
    const int StepCount = 3;

    /// <summary>The index of the stone that the first step pays on a Wednesday, for each day of the month from 1 to 31.</summary>
    const string FirstStones = "1202010121202010121202010121202";

    /// <summary>The date on which new players of these tests begin. It is a Monday.</summary>
    const string FirstDay = "2026-01-05 00:00:00";

    static UserData Player => DataManager.Instance.userData;

    static DailyQuestData Quests => Player.dailyQuestData;

    /// <summary>The task of the current step, its progress, and the progress that completes the step.</summary>
    static (eDailyQuestID, int, int) CurrentStep =>
        (Quests.dailyQuestInfo.GetDailyQuestID(), Quests.dailyQuestInfo.GetCurrentProgressCount(), Quests.dailyQuestInfo.TargetCount);

    [Fact]
    public void On_Wednesdays_the_day_of_the_month_decides_in_which_order_the_three_stones_are_paid()
    {
        using var play = Headless.NewPlayer(seed: 1);
        eItemID[] stones = [AncientStone, DragonHeart, SpritDead];
        for (int day = 1; day <= FirstStones.Length; day++)
        {
            TimeManager.serverTime = FindWednesday(day);
            Quests.dailyQuestInfo = new DailyQuestInfo();
            Quests.dailyQuestInfo.StartNewQuestOnNewDay();

            int firstStone = FirstStones[day - 1] - '0';
            for (int step = 0; step < StepCount; step++)
            {
                eItemID expectedStone = stones[(firstStone + step) % stones.Length];
                Assert.Equal((day, expectedStone), (day, Quests.dailyQuestInfo.GetReward().itemID));
                Quests.dailyQuestInfo.FinishStep();
            }
        }

        static DateTime FindWednesday(int dayOfMonth)
        {
            var date = new DateTime(2026, 1, 1);
            while (date.Day != dayOfMonth || date.DayOfWeek != DayOfWeek.Wednesday)
                date = date.AddDays(1);
            return date;
        }
    }

    /// <summary>A Monday asks for 10, 20 and 30 levels of heroes.</summary>
    [Fact]
    public void A_step_counts_only_its_own_task_and_no_further_than_its_target()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Quests.UpdateNow();
        Quests.IncreaseCount(eDailyQuestID.Reborn, 5);
        Assert.Equal(0, Quests.dailyQuestInfo.GetCurrentProgressCount());

        foreach (int target in (int[])[10, 20, 30])
        {
            Quests.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, target - 1);
            Assert.False(Quests.dailyQuestInfo.CanGetReward());

            Quests.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, 7);
            Assert.Equal(target, Quests.dailyQuestInfo.GetCurrentProgressCount());
            Quests.dailyQuestInfo.FinishStep();
        }
        Assert.True(Quests.dailyQuestInfo.IsCompleted());
    }

    /// <summary>Otherwise he could spend his tickets on dungeons that don't count for the next step.</summary>
    [Fact]
    public void While_a_reward_waits_the_card_and_the_window_say_that_the_next_step_begins_after_it()
    {
        using var play = Veteran.Start(stage: 100, strength: 1);
        string hint = Locale.Text("보상을 받아야 다음 난이도가 시작됩니다.");
        OpenWindow(eWindowType.Achievement);
        Wait(seconds: 1f);
        Assert.DoesNotContain(hint, Window.GetVisibleTexts());

        Quests.IncreaseCount(Quests.dailyQuestInfo.GetDailyQuestID(), Quests.dailyQuestInfo.TargetCount);
        Wait(seconds: 1f);

        Assert.Contains(hint, Window.GetVisibleTexts());
        Assert.Contains(hint, DailyQuestNotice.Instance.Object.GetComponentsInChildren<Label>().Select(label => label.Text));
    }

    /// <summary>For players who have cleared stage 500, a Saturday asks for four victories instead of one, and pays half as much.</summary>
    [Fact]
    public void A_player_who_clears_stage_500_gets_the_harder_quest_only_on_the_next_day()
    {
        var saturday = new DateTime(2026, 1, 10);

        using var play = Headless.NewPlayer(seed: 1);
        TimeManager.serverTime = saturday;
        Quests.UpdateNow();
        Quests.IncreaseCount(eDailyQuestID.WinPvPBattle, 1);
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        SaveAndLoad();
        Assert.Equal((true, 100), (Quests.dailyQuestInfo.CanGetReward(), Quests.dailyQuestInfo.GetReward().amount));

        TimeManager.serverTime = saturday.AddDays(7);
        SaveAndLoad();
        Quests.UpdateNow();
        Assert.Equal((4, 50), (Quests.dailyQuestInfo.TargetCount, Quests.dailyQuestInfo.GetReward().amount));
    }

    /// <summary>
    /// A Monday asks for 50 levels of heroes, a Friday for the opening of 4 quests. The player has done half of that when all heroes have reached
    /// their highest level, or all quests are open. Then the step asks for 4 dungeons, until a rebirth makes its task possible again.
    /// </summary>
    [Theory]
    [InlineData(5, eDailyQuestID.UpgradeHeroLevel, 25)]
    [InlineData(9, eDailyQuestID.UnlockQuests, 2)]
    public void A_step_asks_for_dungeons_while_its_task_is_impossible(int day, eDailyQuestID task, int halfOfTarget)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        TimeManager.serverTime = new DateTime(2026, 1, day);
        Quests.UpdateNow();
        AssetInfoClass promisedReward = Quests.dailyQuestInfo.GetReward();
        Quests.IncreaseCount(task, halfOfTarget);
        Assert.Equal((task, halfOfTarget, 2 * halfOfTarget), CurrentStep);

        MakeTaskImpossible();
        SaveAndLoad();
        Assert.Equal((eDailyQuestID.ClearDungeon, 2, 4), CurrentStep);

        // This is what a rebirth does.
        Player.heroData.GetHeroList().ForEach(hero => hero.ResetLevel());
        Player.questData.ResetQuest();
        Quests.UpdateNow();
        Assert.Equal((task, halfOfTarget, 2 * halfOfTarget), CurrentStep);

        MakeTaskImpossible();
        Quests.IncreaseCount(eDailyQuestID.ClearDungeon, 2);
        AssetInfoClass reward = Quests.dailyQuestInfo.GetReward();
        Assert.Equal(
            (true, promisedReward.assetType, promisedReward.itemID, promisedReward.amount),
            (Quests.dailyQuestInfo.CanGetReward(), reward.assetType, reward.itemID, reward.amount));

        void MakeTaskImpossible()
        {
            Player.heroData.GetHeroList().ForEach(hero => hero.SetLevel(Hero.GetMaxLevel()));
            Player.questData.questList.ForEach(quest => quest.Open());
            Quests.UpdateNow();
        }
    }

    /// <summary>49 of 50 levels of heroes are nearly 4 of 4 dungeons.</summary>
    [Fact]
    public void A_step_that_was_nearly_done_still_asks_for_one_dungeon()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        TimeManager.serverTime = new DateTime(2026, 1, 5);
        Quests.UpdateNow();
        Quests.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, 49);
        Player.heroData.GetHeroList().ForEach(hero => hero.SetLevel(Hero.GetMaxLevel()));
        Quests.UpdateNow();
        Assert.Equal((eDailyQuestID.ClearDungeon, 3, 4), CurrentStep);
    }

    /// <summary>While something is missing for a potion, the step asks for a dungeon. Once the player has cleared a dungeon, the step keeps this task.</summary>
    /// <param name="isStorageFull">Whether the storage has no room for a potion until the player makes some.</param>
    [Theory]
    [InlineData(false, true, false)]
    [InlineData(true, false, false)]
    [InlineData(true, true, true)]
    public void A_Thursday_asks_for_dungeons_only_while_something_is_missing_for_a_potion(bool hasMaterials, bool hasJewels, bool isStorageFull)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, -CountOwned(eAssetType.Jewel));
        if (hasMaterials)
            AddMaterials();
        if (hasJewels)
            AddJewels();
        ItemInfo bulkyItem = ItemData.Instance.GetItem(Flower1)!;
        while (isStorageFull && StorageManager.Instance.AddNewItem(bulkyItem)) { }
        TimeManager.serverTime = new DateTime(2026, 1, 8);
        Quests.UpdateNow();
        Assert.Equal((eDailyQuestID.ClearDungeon, 0, 4), CurrentStep);

        if (!hasMaterials)
            AddMaterials();
        if (!hasJewels)
            AddJewels();
        if (isStorageFull)
            StorageManager.Instance.ConsumeItem(bulkyItem, 1);

        // The dungeon in which the party fights at that moment must still count.
        GameManager.Instance.SetCurrentGameType(eGameType.Dungeon);
        Quests.UpdateNow();
        Assert.Equal((eDailyQuestID.ClearDungeon, 0, 4), CurrentStep);
        GameManager.Instance.SetCurrentGameType(eGameType.Stage);

        SaveAndLoad();
        Quests.UpdateNow();
        Assert.Equal((eDailyQuestID.CreatePotion, 0, 2), CurrentStep);
        Quests.IncreaseCount(eDailyQuestID.CreatePotion, 1);

        // The potion counts as half of the dungeons, and still as one potion when the jewels for the next one are there again.
        TakeJewels();
        Assert.Equal((eDailyQuestID.ClearDungeon, 2, 4), CurrentStep);
        AddJewels();
        Quests.UpdateNow();
        Assert.Equal((eDailyQuestID.CreatePotion, 1, 2), CurrentStep);

        TakeJewels();
        Quests.IncreaseCount(eDailyQuestID.ClearDungeon, 1);
        AddJewels();
        SaveAndLoad();
        Quests.UpdateNow();
        Assert.Equal((eDailyQuestID.ClearDungeon, 3, 4), CurrentStep);

        Quests.IncreaseCount(eDailyQuestID.ClearDungeon, 1);
        Assert.Equal((true, eAssetType.ResetTicket), (Quests.dailyQuestInfo.CanGetReward(), Quests.dailyQuestInfo.GetReward().assetType));
        Quests.dailyQuestInfo.FinishStep();
        Assert.Equal((eDailyQuestID.CreatePotion, 0, 3), CurrentStep);

        // Without jewels, the last step begins with dungeons.
        TakeJewels();
        Quests.IncreaseCount(eDailyQuestID.ClearDungeon, 8);
        Quests.dailyQuestInfo.FinishStep();
        Assert.Equal((eDailyQuestID.ClearDungeon, 0, 12), CurrentStep);

        static void TakeJewels()
        {
            DataManager.Instance.UpdateAsset(eAssetType.Jewel, -CountOwned(eAssetType.Jewel));
            Quests.UpdateNow();
        }

        static void AddMaterials()
        {
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Lumber1)!, 100);
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(Flower2)!, 100);
        }

        static void AddJewels() => DataManager.Instance.UpdateAsset(eAssetType.Jewel, 1000);
    }

    [Theory]
    [InlineData(FirstDay, 1, 3)]
    [InlineData("2026-01-04 00:00:00", 0, 0)]
    [InlineData("some day", 0, 0)]
    public void Saved_progress_counts_only_on_the_day_on_which_it_was_made(string savedDate, int expectedStep, int expectedProgress)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Quests.LoadSave($$"""{"questDate":"{{savedDate}}","questStep":1,"questProgress":3}""");
        Quests.UpdateNow();
        Assert.Equal((expectedStep, expectedProgress), (Quests.dailyQuestInfo.questStep, Quests.dailyQuestInfo.questProgress));
        Assert.Equal(FirstDay, Quests.dailyQuestInfo.questDate);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_done_after_midnight_counts_for_the_new_day(bool isPausedAtMidnight)
    {
        var minuteBeforeMidnight = new DateTime(2026, 1, 5, 23, 59, 0);

        Headless play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        play.CloseWindow();
        play = play.StartAgain((float)(minuteBeforeMidnight - Util.GetNowDateTime()).TotalHours);
        play.TouchToStart();
        play.PlayUntil(() => WindowManager.Instance.IsTopWindow(eWindowType.AutoBattleResult), seconds: 10f);
        WindowManager.Instance.CloseWindow(eWindowResult.Close);
        play.Step(2f);

        UIManager.Instance.SetPause(isPausedAtMidnight);
        play.Step(60f);

        // The new day is a Tuesday, which asks for a rebirth.
        Quests.IncreaseCount(eDailyQuestID.Reborn, 1);
        UIManager.Instance.SetPause(false);
        play.Step(2f);
        Assert.Equal((eDailyQuestID.Reborn, 1), (Quests.dailyQuestInfo.GetDailyQuestID(), Quests.dailyQuestInfo.GetCurrentProgressCount()));
        play.Dispose();
    }

    /// <summary>The day is a Wednesday, the 7th, whose first reward is five ancient stones.</summary>
    /// <param name="isRestarted">Whether the game is closed when the day ends.</param>
    /// <param name="elapsedDays">Negative when the computer's clock was ahead and has been corrected.</param>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 1)]
    [InlineData(true, 6)]
    [InlineData(false, -30)]
    [InlineData(true, -1)]
    public void A_reward_that_was_not_collected_comes_by_mail_once_when_the_day_is_over(bool isRestarted, int elapsedDays)
    {
        using var play = Headless.NewPlayer(seed: 1);
        List<MailInfo> mails = Player.mailData.mailList;
        mails.Clear();
        TimeManager.serverTime = new DateTime(2026, 1, 7, 22, 0, 0);
        Quests.UpdateNow();
        Quests.IncreaseCount(eDailyQuestID.ClearDungeon, 1);
        string savedQuest = Quests.ToJson();

        TimeManager.serverTime += TimeSpan.FromDays(elapsedDays);
        if (isRestarted)
            Restart(savedQuest);
        StoredTimes.ClampToNow(Player);
        Quests.UpdateNow();

        // Another restart doesn't send the mail again.
        Restart(Quests.ToJson());
        Quests.UpdateNow();
        Assert.Equal((AncientStone, 5L), (mails.Single().assetList.Single().itemID, mails[0].assetList[0].amount));
        Assert.Equal((0, 0), (Quests.dailyQuestInfo.questStep, Quests.dailyQuestInfo.questProgress));

        static void Restart(string savedQuest)
        {
            Player.dailyQuestData = new();
            Quests.LoadSave(savedQuest);
        }
    }

    [Fact]
    public void A_touch_on_the_quests_card_opens_the_achievements()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Quests.UpdateNow();
        DailyQuestNotice.Instance.OnClick_Notice();
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.AchievementWindow));
    }

    /// <summary>The main screen shows the quest's card to players who have finished the missions.</summary>
    [Fact]
    public void Rewards_come_by_mail_and_the_card_disappears_after_the_last_reward()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.missionData.SkipAllMissions();
        Player.mailData.mailList.Clear();
        Quests.UpdateNow();
        OpenWindow(eWindowType.Achievement);
        DailyQuestUI questPanel = Window.GetComponentsInChildren<DailyQuestUI>().Single();

        // The player can switch the card off and on.
        Toggle cardSwitch = questPanel.Object.GetComponentsInChildren<Toggle>().Single();
        Assert.True(cardSwitch.IsOn);
        cardSwitch.ChangedByPlayer!(false);
        Assert.False(DailyQuestNotice.Instance.IsShown());
        cardSwitch.ChangedByPlayer!(true);

        string[] difficulties =
        [
            "[u][b]쉬움[/b][/u] | 중간 | 어려움 | 완료",
            "[s]쉬움[/s] | [u][b]중간[/b][/u] | 어려움 | 완료",
            "[s]쉬움[/s] | [s]중간[/s] | [u][b]어려움[/b][/u] | 완료",
            "[s]쉬움[/s] | [s]중간[/s] | [s]어려움[/s] | [u][b]완료[/b][/u]",
        ];
        int[] rewards = [100, 300, 500];
        Assert.Contains("남은 시간: 15시간", GetPanelTexts(), StringComparison.Ordinal);
        for (int step = 0; step < StepCount; step++)
        {
            Assert.True(DailyQuestNotice.Instance.IsShown());
            Assert.Contains(difficulties[step], GetPanelTexts(), StringComparison.Ordinal);
            Assert.Equal(rewards[step], questPanel.Object.GetComponentsInChildren<RewardCell>().Single().GetAsset().amount);

            // The first click pays nothing, because the step isn't done yet.
            questPanel.OnClick_Get();
            Quests.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, 30);
            Assert.Contains(DailyQuestNotice.Instance.Object.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == "quest_reward");
            play.Step(1f);
            Assert.True(Captions.FindButton(questPanel.Object, Captions.Claim).IsEnabled);
            questPanel.OnClick_Get();
        }
        Assert.Contains(difficulties[^1], GetPanelTexts(), StringComparison.Ordinal);
        Assert.False(Captions.FindButton(questPanel.Object, Captions.Done).IsEnabled);

        string sentByMailText = Locale.Text("아이템이 우편함으로 발송되었습니다.");
        Assert.Contains(sentByMailText, Toast.Instance.Object.GetVisibleTexts());
        Assert.False(DailyQuestNotice.Instance.IsShown());
        Assert.Equal(rewards, Player.mailData.mailList.Select(mail => (int)mail.assetList.Single().amount));

        // The next day brings a new quest.
        SkipTime(days: 1);
        Quests.UpdateNow();
        CloseWindows();
        play.Step(2f);
        Assert.True(DailyQuestNotice.Instance.IsShown());
        AssertCardNamesTask();

        // Three days later, the quest is to open quests. When all are open, it asks for dungeons instead.
        SkipTime(days: 3);
        Quests.UpdateNow();
        Player.questData.questList.ForEach(quest => quest.Open());
        play.Step(3f);
        Assert.Equal(eDailyQuestID.ClearDungeon, Quests.dailyQuestInfo.GetDailyQuestID());
        AssertCardNamesTask();

        static void AssertCardNamesTask() => Assert.Contains(Quests.dailyQuestInfo.GetDailyQuestTitle(), DailyQuestNotice.Instance.Object.GetVisibleTexts());

        string GetPanelTexts() => string.Join('\n', questPanel.Object.GetComponentsInChildren<Label>().Select(label => label.Text));
    }

    static void SaveAndLoad() => Quests.LoadSave(Quests.ToJson());
}
