/*
 * Plays the daily quest in a headless game and checks its targets, rewards, replacement by
 * dungeons, saving, change of day and display. A test usually moves the clock to a weekday with
 * BeginQuestOf, counts deeds with DoTask, and collects with FinishStep or through the window. The
 * static properties look up the present quest on each access, so they stay valid when RestartGame
 * replaces the data. The quest notices a new day or a task that has become possible or impossible
 * in UpdateNow, so the helpers that change these things call it at their end.
 */
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>Tests the daily quest: three steps of one task, each with a reward. The weekday decides about the task.</summary>
public sealed class DailyQuestTests : IDisposable
{
    /// <summary>
    /// These names are compared with the window's text as they stand, while the two sentences below
    /// go through Locale.Text first.
    /// </summary>
    const string Easy = "쉬움", Normal = "중간", Hard = "어려움", Done = "완료";
    const string NextStepBeginsAfterReward = "보상을 받아야 다음 난이도가 시작됩니다.";
    const string SentByMail = "아이템이 우편함으로 발송되었습니다.";

    /// <summary>The game begins on Monday, January 5th, at nine o'clock. The player has finished the missions, so the main screen shows the quest's card.</summary>
    Headless play = Headless.NewPlayer(seed: 1);

    /// <summary>
    /// Runs before each test row. The mails are cleared so that tests can count on finding only the
    /// quest's own, and the quest is updated last, when the missions are out of the way.
    /// </summary>
    public DailyQuestTests()
    {
        Player.missionData.SkipAllMissions();
        Player.mailData.mailList.Clear();
        Quests.UpdateNow();
    }

    static UserData Player => DataManager.Instance.userData;

    static List<MailInfo> Mails => Player.mailData.mailList;

    static DailyQuestData Quests => Player.dailyQuestData;

    static DailyQuestInfo Quest => Quests.dailyQuestInfo;

    /// <summary>
    /// This can change within a day: UpdateNow may put dungeons in the place of the weekday's task,
    /// or bring the task back.
    /// </summary>
    static eDailyQuestID Task => Quest.GetDailyQuestID();

    /// <summary>How often the player has done the present step's task.</summary>
    static int Progress => Quest.GetCurrentProgressCount();

    static SceneObject Card => DailyQuestNotice.Instance.Object;

    /// <summary>The quest in the window of achievements, which must be open.</summary>
    static SceneObject Panel => Window.GetComponentsInChildren<DailyQuestUI>().Single().Object;

    /// <summary>
    /// Ends the game that is in the field at that time, which may be a later one than the
    /// constructor has seen.
    /// </summary>
    public void Dispose() => play.Dispose();

    [Fact]
    public void The_quest_counts_only_its_own_task()
    {
        BeginQuestOf(DayOfWeek.Monday);

        Quests.IncreaseCount(eDailyQuestID.Reborn, 5);
        // The first step of a Monday asks for at least 10 levels, so 3 isn't cut off, and counting
        // the rebirths too would give 8.
        Quests.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, 3);    // what a Monday asks for

        Assert.Equal(3, Progress);
    }

    [Fact]
    public void What_is_done_beyond_the_target_of_a_step_doesnt_count_for_the_next_step()
    {
        int target = Quest.TargetCount;
        // With a target of 10 this does 12 and then 1 more. The progress must stop at 10 and begin
        // the next step at 0, not at 3.
        DoTask(times: target + 2);
        DoTask(times: 1);    // while the reward waits
        int progressWhileRewardWaits = Progress;

        Quest.FinishStep();

        Assert.Equal(target, progressWhileRewardWaits);
        Assert.Equal(0, Progress);
    }

    /// <summary>Designers have chosen these numbers.</summary>
    [Theory]
    //          weekday              cleared stage  three steps                 their rewards
    [InlineData(DayOfWeek.Sunday,    499,           new[] { 1, 1, 1 },          new[] { 3, 5, 8 })]
    [InlineData(DayOfWeek.Sunday,    500,           new[] { 1, 2, 3 },          new[] { 3, 5, 8 })]
    [InlineData(DayOfWeek.Monday,    499,           new[] { 10, 20, 30 },       new[] { 100, 300, 500 })]
    [InlineData(DayOfWeek.Monday,    500,           new[] { 50, 200, 500 },     new[] { 100, 300, 500 })]
    [InlineData(DayOfWeek.Tuesday,   499,           new[] { 1, 2, 3 },          new[] { 10_000, 30_000, 50_000 })]
    [InlineData(DayOfWeek.Tuesday,   500,           new[] { 2, 4, 6 },          new[] { 10_000, 30_000, 50_000 })]
    [InlineData(DayOfWeek.Wednesday, 499,           new[] { 1, 1, 1 },          new[] { 5, 5, 5 })]
    [InlineData(DayOfWeek.Wednesday, 500,           new[] { 4, 8, 12 },         new[] { 5, 5, 5 })]
    [InlineData(DayOfWeek.Thursday,  499,           new[] { 1, 1, 1 },          new[] { 2, 2, 2 })]
    [InlineData(DayOfWeek.Thursday,  500,           new[] { 2, 3, 4 },          new[] { 2, 2, 2 })]
    [InlineData(DayOfWeek.Friday,    499,           new[] { 1, 2, 3 },          new[] { 20, 10, 10 })]
    [InlineData(DayOfWeek.Friday,    500,           new[] { 4, 9, 11 },         new[] { 20, 10, 10 })]
    [InlineData(DayOfWeek.Saturday,  499,           new[] { 1, 1, 1 },          new[] { 100, 200, 300 })]
    [InlineData(DayOfWeek.Saturday,  500,           new[] { 4, 8, 12 },         new[] { 50, 70, 100 })]
    public void A_player_who_has_cleared_stage_500_is_asked_for_more_on_each_weekday(DayOfWeek weekday, int clearedStage, int[] targets, int[] rewards)
    {
        // Stage and materials come before the quest begins: a quest keeps the target it began
        // with, and without materials a Thursday would ask for dungeons.
        Player.SetHighestStageEver(eStageMode.Forest, clearedStage);
        GetReadyToBrewPotions();
        BeginQuestOf(weekday);

        List<(int Target, AssetInfoClass Reward)> steps = FinishAllSteps();

        Assert.Equal(targets, steps.Select(step => step.Target));
        Assert.Equal(rewards, steps.Select(step => (int)step.Reward.amount));
    }

    [Fact]
    public void Who_clears_stage_500_keeps_the_target_and_the_reward_until_the_day_is_over()
    {
        BeginQuestOf(DayOfWeek.Saturday);
        int targetBefore = Quest.TargetCount;
        long rewardBefore = Quest.GetReward().amount;

        // A Saturday begun below stage 500 asks for 1 win and pays 100. Choosing anew after this
        // line would give 4 wins and 50, so the restart shows that the old choice is kept.
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        RestartGame();

        Assert.Equal(targetBefore, Quest.TargetCount);
        Assert.Equal(rewardBefore, Quest.GetReward().amount);
    }

    [Fact]
    public void On_a_Wednesday_the_three_steps_pay_three_different_stones()
    {
        BeginQuestOf(DayOfWeek.Wednesday);

        // The elements are evaluated from left to right, so this plays the three steps in turn.
        // Their order differs between weeks, which is why the result is sorted before it is
        // compared.
        eItemID[] stones = [FinishStep().itemID, FinishStep().itemID, FinishStep().itemID];

        Assert.Equal([AncientStone, DragonHeart, SpritDead], stones.Order());
    }

    [Fact]
    public void Each_of_the_three_stones_comes_first_on_some_Wednesdays()
    {
        HashSet<eItemID> firstStones = [];

        // BeginQuestOf moves on by at least a day, so each round reaches the next Wednesday. A
        // year of them gives each stone the chance to come first.
        for (int week = 0; week < 52; week++)
        {
            BeginQuestOf(DayOfWeek.Wednesday);
            firstStones.Add(Quest.GetReward().itemID);
        }

        Assert.Equal([AncientStone, DragonHeart, SpritDead], firstStones.Order());
    }

    /// <summary>A Monday asks for levels of heroes, which end some day. A Friday asks for the opening of quests, which are all open some day.</summary>
    [Theory]
    [InlineData(DayOfWeek.Monday)]
    [InlineData(DayOfWeek.Friday)]
    public void When_the_task_is_no_longer_possible_dungeons_take_its_place_until_a_rebirth(DayOfWeek weekday)
    {
        BeginQuestOf(weekday);
        eDailyQuestID taskOfDay = Task;

        LevelUpAllHeroesAndOpenAllQuests();
        eDailyQuestID replacedTask = Task;
        BeReborn();

        // Without this check the test would prove nothing on a day that asks for dungeons anyway.
        Assert.NotEqual(eDailyQuestID.ClearDungeon, taskOfDay);
        Assert.Equal(eDailyQuestID.ClearDungeon, replacedTask);
        Assert.Equal(taskOfDay, Task);
    }

    [Fact]
    public void Who_has_done_half_of_a_task_has_also_done_half_of_the_dungeons_that_take_its_place()
    {
        // From stage 500 on several dungeons are asked for, so half of them is a whole number. On
        // the other side, 25 of 50 levels are done.
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        BeginQuestOf(DayOfWeek.Monday);
        DoTask(times: Quest.TargetCount / 2);

        LevelUpAllHeroesAndOpenAllQuests();

        Assert.Equal(eDailyQuestID.ClearDungeon, Task);
        Assert.Equal(0.5f, Quest.GetProgress());
    }

    [Fact]
    public void When_the_task_comes_back_half_of_the_dungeons_in_its_place_count_as_half_of_it()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        BeginQuestOf(DayOfWeek.Monday);
        LevelUpAllHeroesAndOpenAllQuests();
        // The task is ClearDungeon by now, so this counts dungeons, and the target is theirs too.
        DoTask(times: Quest.TargetCount / 2);

        // The restart comes before the rebirth, so the save must carry enough to turn the dungeons
        // back into levels.
        RestartGame();
        BeReborn();

        Assert.Equal(eDailyQuestID.UpgradeHeroLevel, Task);
        Assert.Equal(0.5f, Quest.GetProgress());
    }

    [Fact]
    public void Who_has_nearly_done_a_task_must_still_clear_one_of_the_dungeons_that_take_its_place()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        BeginQuestOf(DayOfWeek.Monday);
        // This is 49 of 50 levels. Carried over to a few dungeons, 98 percent could be rounded up
        // to all of them, which would give the reward without a single dungeon.
        DoTask(times: Quest.TargetCount - 1);

        LevelUpAllHeroesAndOpenAllQuests();

        // TargetCount now belongs to the dungeons, so exactly one of them is left to clear.
        Assert.Equal(Quest.TargetCount - 1, Progress);
    }

    [Fact]
    public void Dungeons_that_take_the_place_of_a_task_earn_the_reward_that_was_promised_for_it()
    {
        BeginQuestOf(DayOfWeek.Monday);
        // The promise is read before the task is replaced, as GetReward describes the quest at the
        // time of the call.
        AssetInfoClass promisedReward = Quest.GetReward();

        LevelUpAllHeroesAndOpenAllQuests();
        AssetInfoClass reward = FinishStep();

        Assert.Equal(promisedReward.assetType, reward.assetType);
        Assert.Equal(promisedReward.amount, reward.amount);
    }

    [Theory]
    [InlineData("materials")]
    [InlineData("jewels")]
    [InlineData("room in the storage")]
    public void A_Thursday_asks_for_dungeons_in_place_of_potions_while_something_is_missing_for_them(string missing)
    {
        GetReadyToBrewPotions(allBut: missing);
        BeginQuestOf(DayOfWeek.Thursday);
        eDailyQuestID taskBefore = Task;

        // Now nothing is missing, and no dungeon has been counted yet, so the update at the end of
        // this call may bring the potions back.
        GetReadyToBrewPotions();

        Assert.Equal(eDailyQuestID.ClearDungeon, taskBefore);
        Assert.Equal(eDailyQuestID.CreatePotion, Task);
    }

    /// <summary>Otherwise this dungeon would no longer count.</summary>
    [Fact]
    public void Who_has_cleared_a_dungeon_in_place_of_a_potion_goes_on_with_dungeons()
    {
        BeginThursdayWithoutMaterialsForPotions();
        DoTask(times: 1);

        GetReadyToBrewPotions();
        // Neither the update in the line above nor loading the save may switch the task, since one
        // dungeon is already counted.
        RestartGame();

        Assert.Equal(eDailyQuestID.ClearDungeon, Task);
        Assert.Equal(1, Progress);
    }

    [Fact]
    public void The_step_after_dungeons_in_place_of_potions_asks_for_potions_again()
    {
        BeginThursdayWithoutMaterialsForPotions();
        DoTask(times: 1);
        GetReadyToBrewPotions();

        // The surplus from the dungeon already done is cut off at the target. The next step then
        // chooses its task anew, and potions are possible by now.
        FinishStep();

        Assert.Equal(eDailyQuestID.CreatePotion, Task);
    }

    [Fact]
    public void A_dungeon_in_place_of_a_potion_still_counts_when_potions_become_possible_during_its_battle()
    {
        BeginThursdayWithoutMaterialsForPotions();
        // Puts the game into a dungeon battle, so that the potions become possible while it is
        // going on.
        GameManager.Instance.SetCurrentGameType(eGameType.Dungeon);

        GetReadyToBrewPotions();
        // The count names ClearDungeon itself, because DoTask would follow the present task and
        // hide a wrong switch to potions.
        Quests.IncreaseCount(eDailyQuestID.ClearDungeon, 1);

        Assert.Equal(1, Progress);
    }

    /// <summary>Today is January 5th.</summary>
    [Theory]
    //          saved on               counts
    [InlineData("2026-01-05 00:00:00", true)]
    [InlineData("2026-01-04 00:00:00", false)]
    [InlineData("some day",            false)]    // a damaged save
    public void Saved_progress_counts_only_on_the_day_on_which_it_was_made(string savedDate, bool counts)
    {
        // Step 1 is the second one, as steps count from 0. On a Monday it asks for at least 20
        // levels, so a progress of 3 fits in.
        Quests.LoadSave($$"""{"questDate":"{{savedDate}}","questStep":1,"questProgress":3}""");
        Quests.UpdateNow();

        Assert.Equal(counts ? 3 : 0, Progress);
        Assert.Equal(counts ? 1 : 0, Quest.questStep);
    }

    [Theory]
    //          paused at midnight
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_done_after_midnight_counts_for_the_new_day(bool isGamePausedAtMidnight)
    {
        StartGameOneMinuteBeforeMidnight();

        UIManager.Instance.SetPause(isGamePausedAtMidnight);
        // The game has started at 23:59, so a minute surely leads past midnight.
        Wait(seconds: 60f);
        // In the paused case this deed comes before the game runs on, so the count itself must
        // find the new day's quest.
        Quests.IncreaseCount(eDailyQuestID.Reborn, 1);    // The new day is a Tuesday, which asks for a rebirth.
        UIManager.Instance.SetPause(false);
        // Gives the running game time to notice the new day as well, which must not wipe out the
        // rebirth just counted.
        Wait(seconds: 2f);

        Assert.Equal(eDailyQuestID.Reborn, Task);
        Assert.Equal(1, Progress);
    }

    [Theory]
    //          days  game is closed
    [InlineData(1,    false)]
    [InlineData(1,    true)]
    [InlineData(6,    true)]
    [InlineData(-1,   true)]     // The computer's clock was ahead, and has been corrected.
    [InlineData(-30,  false)]
    public void A_reward_that_was_not_collected_comes_by_mail_once_when_the_day_is_over(int daysLater, bool isGameClosed)
    {
        BeginQuestOf(DayOfWeek.Wednesday);
        DoTask(times: Quest.TargetCount);
        // The target is reached but FinishStep isn't called, so the reward stays uncollected. It
        // is noted now because the next day's quest will have another one.
        AssetInfoClass reward = Quest.GetReward();

        PassDays(daysLater, isGameClosed);
        RestartGame();    // Another start must not send the reward again.

        // The two checks demand exactly one mail with exactly one item, so a reward sent twice
        // fails here.
        AssetInfoClass mailedReward = Assert.Single(Assert.Single(Mails).assetList);
        Assert.Equal(reward.itemID, mailedReward.itemID);
        Assert.Equal(reward.amount, mailedReward.amount);
        Assert.Equal(0, Progress);
    }

    [Fact]
    public void A_collected_reward_comes_by_mail()
    {
        OpenQuestPanel();
        // The amount is taken from the window, so the test compares what the player was shown with
        // what the mail brings.
        long shownReward = Panel.GetComponentsInChildren<RewardCell>().Single().GetAsset().amount;

        DoTask(times: Quest.TargetCount);
        // The panel needs a moment to notice the finished task before its button can be touched.
        Wait(seconds: 1f);
        Panel.Touch(Captions.Claim);

        Assert.Equal(shownReward, Assert.Single(Assert.Single(Mails).assetList).amount);
        Assert.Equal(Locale.Text(SentByMail), ShownMessage);
    }

    [Fact]
    public void Before_the_task_is_done_its_reward_cannot_be_collected()
    {
        DoTask(times: Quest.TargetCount - 1);
        OpenQuestPanel();

        // Calls the handler directly, past the disabled button, so that the refusal is tested
        // apart from the button's look.
        Panel.GetRequiredComponent<DailyQuestUI>().OnClick_Get();

        Assert.Empty(Mails);
        Assert.False(Panel.FindButton(Captions.Claim).IsEnabled);
    }

    [Fact]
    public void The_window_crosses_out_finished_steps_and_highlights_the_present_one()
    {
        FinishStep();

        OpenQuestPanel();

        Assert.Contains($"{CrossOut(Easy)} | {Highlight(Normal)} | {Hard} | {Done}", Panel.Read(), StringComparison.Ordinal);
    }

    [Fact]
    public void After_the_last_step_the_window_says_that_the_quest_is_done()
    {
        FinishAllSteps();

        OpenQuestPanel();

        Assert.Contains($"{CrossOut(Easy)} | {CrossOut(Normal)} | {CrossOut(Hard)} | {Highlight(Done)}", Panel.Read(), StringComparison.Ordinal);
        Assert.False(Panel.FindButton(Captions.Done).IsEnabled);
    }

    [Fact]
    public void The_window_says_how_long_the_day_still_lasts()
    {
        // At nine o'clock this gives 24 - 9 = 15 hours.
        int hoursUntilMidnight = 24 - Util.GetNowDateTime().Hour;

        OpenQuestPanel();

        Assert.Contains(Locale.Text("{0}시간", hoursUntilMidnight), Panel.Read(), StringComparison.Ordinal);
    }

    /// <summary>Otherwise he could spend his tickets on dungeons that don't count for the next step.</summary>
    [Fact]
    public void While_a_reward_waits_the_card_and_the_window_say_that_the_next_step_begins_after_it()
    {
        string hint = Locale.Text(NextStepBeginsAfterReward);
        OpenQuestPanel();
        // Read before the task is done, so that a hint which is always visible fails the test.
        bool isSaidBefore = Panel.GetVisibleTexts().Contains(hint);

        DoTask(times: Quest.TargetCount);
        Wait(seconds: 1f);
        bool isSaidInWindow = Panel.GetVisibleTexts().Contains(hint);
        // The window is closed so that the card is checked on the main screen, where the player
        // would see it.
        CloseWindows();
        Wait(seconds: 0.1f);

        Assert.False(isSaidBefore);
        Assert.True(isSaidInWindow);
        Assert.Contains(hint, Card.GetVisibleTexts());
    }

    [Fact]
    public void A_question_mark_on_the_card_says_that_a_reward_waits()
    {
        bool isShownBefore = Card.ShowsSprite("quest_reward");

        DoTask(times: Quest.TargetCount);
        Wait(seconds: 0.1f);

        Assert.False(isShownBefore);
        Assert.True(Card.ShowsSprite("quest_reward"));
    }

    [Fact]
    public void A_touch_on_the_card_opens_the_window_with_the_quest()
    {
        DailyQuestNotice.Instance.OnClick_Notice();

        Assert.Equal(eWindowType.AchievementWindow, ShownWindow);
    }

    [Fact]
    public void The_player_can_switch_the_card_off_and_on()
    {
        OpenQuestPanel();
        Toggle cardSwitch = Panel.GetComponentsInChildren<Toggle>().Single();

        // The first touch switches the card off and the second one on again, so the state in
        // between must be read before the second.
        Touch(cardSwitch);
        bool isShownWhenOff = DailyQuestNotice.Instance.IsShown();
        Touch(cardSwitch);

        Assert.False(isShownWhenOff);
        Assert.True(DailyQuestNotice.Instance.IsShown());
    }

    [Fact]
    public void The_card_disappears_after_the_last_reward_and_comes_back_on_the_next_day()
    {
        bool isShownBefore = DailyQuestNotice.Instance.IsShown();
        FinishAllSteps();
        bool isShownWhenDone = DailyQuestNotice.Instance.IsShown();

        SkipTime(days: 1);
        // Moving the clock alone doesn't begin a quest. The card returns when the update has put
        // an unfinished one in place.
        Quests.UpdateNow();

        Assert.True(isShownBefore);
        Assert.False(isShownWhenDone);
        Assert.True(DailyQuestNotice.Instance.IsShown());
    }

    [Fact]
    public void The_card_names_the_dungeons_that_have_taken_the_place_of_the_task()
    {
        BeginQuestOf(DayOfWeek.Friday);
        string titleOfDay = Quest.GetTitle();

        LevelUpAllHeroesAndOpenAllQuests();
        // The card gets its text a little later than the quest gets its new task.
        Wait(seconds: 3f);

        Assert.NotEqual(titleOfDay, Quest.GetTitle());
        Assert.Contains(Quest.GetTitle(), Card.Read(), StringComparison.Ordinal);
    }

    /// <summary>Lets the time pass until the next day of this name, and begins its quest.</summary>
    static void BeginQuestOf(DayOfWeek weekday)
    {
        // The day is checked after the step, so asking for a Monday on a Monday leads to the one a
        // week later, never to the same day.
        do
            SkipTime(days: 1);
        while (Util.GetNowDateTime().DayOfWeek != weekday);
        Quests.UpdateNow();
    }

    static void PassDays(int days, bool isGameClosed)
    {
        // The clock moves first and the quest isn't updated in between. A closed game thus saves
        // the quest of the old day, and the next start has to deal with it.
        SkipTime(days);
        if (isGameClosed)
            RestartGame();
        else
            Quests.UpdateNow();
    }

    /// <summary>Begins a quest that asks for several dungeons, because the player can't brew potions.</summary>
    static void BeginThursdayWithoutMaterialsForPotions()
    {
        Player.SetHighestStageEver(eStageMode.Forest, 500);
        GetReadyToBrewPotions(allBut: "materials");
        BeginQuestOf(DayOfWeek.Thursday);
        // Stops a test at once if the quest isn't the one it relies on.
        Assert.Equal(eDailyQuestID.ClearDungeon, Task);
    }

    /// <summary>
    /// Replaces the constructor's game with one that is started again late in the evening, and
    /// leaves it running on the main screen.
    /// </summary>
    void StartGameOneMinuteBeforeMidnight()
    {
        var minuteBeforeMidnight = new DateTime(2026, 1, 5, 23, 59, 0);

        play.Dispose();
        play = Headless.NewGame(seed: 1);
        play.TouchToStart();
        play.CloseWindow();
        // StartAgain takes the hours to let pass. From nine o'clock to 23:59 these are about
        // 14.98.
        play = play.StartAgain((float)(minuteBeforeMidnight - Util.GetNowDateTime()).TotalHours);
        play.TouchToStart();
        // After the long absence the game reports what was won meanwhile. That window must have
        // come before it can be closed.
        play.PlayUntil(() => ShownWindow == eWindowType.AutoBattleResult, seconds: 10f);
        CloseWindows();
        Wait(seconds: 2f);
    }

    /// <summary>Does what the present step asks for.</summary>
    static void DoTask(int times) => Quests.IncreaseCount(Task, times);

    /// <summary>Does the present step's whole task, and collects its reward.</summary>
    /// <returns>The reward.</returns>
    static AssetInfoClass FinishStep()
    {
        DoTask(times: Quest.TargetCount);
        Assert.True(Quest.CanGetReward());
        // The reward must be read before FinishStep, after which the quest describes the next
        // step.
        AssetInfoClass reward = Quest.GetReward();
        Quest.FinishStep();
        return reward;
    }

    /// <returns>How often the player had to do the task in each step, and what he has got for it.</returns>
    static List<(int Target, AssetInfoClass Reward)> FinishAllSteps()
    {
        List<(int, AssetInfoClass)> steps = [];
        // The target is evaluated before FinishStep, so it belongs to the same step as the reward
        // beside it. Each round finishes one step, so the loop ends with the quest.
        while (!Quest.IsCompleted())
            steps.Add((Quest.TargetCount, FinishStep()));
        return steps;
    }

    static void LevelUpAllHeroesAndOpenAllQuests()
    {
        Player.heroData.GetHeroList().ForEach(hero => hero.SetLevel(Hero.GetMaxLevel()));
        Player.questData.questList.ForEach(quest => quest.Open());
        // The levels and quests are set directly, so the daily quest has to be told to look again
        // whether its task is possible.
        Quests.UpdateNow();
    }

    /// <summary>A rebirth takes the heroes' levels, and closes the quests that pay silver.</summary>
    static void BeReborn()
    {
        Player.heroData.GetHeroList().ForEach(hero => hero.ResetLevel());
        Player.questData.ResetQuest();
        Quests.UpdateNow();
    }

    /// <param name="allBut">What the player doesn't have.</param>
    static void GetReadyToBrewPotions(string allBut = "")
    {
        StorageManager storage = StorageManager.Instance;
        // Starts from an empty storage, so that a second call can make up for what the first one
        // has left out.
        storage.GetItems().Clear();
        Own(eAssetType.Jewel, allBut == "jewels" ? 0 : 1000);
        if (allBut != "materials")
        {
            storage.AddItem(ItemData.Instance.GetItem(Lumber1)!, 100);
            storage.AddItem(ItemData.Instance.GetItem(Flower2)!, 100);
        }
        // Adds new items until the storage refuses one. This comes after the materials, which must
        // find their place first, so that only the room is missing.
        while (allBut == "room in the storage" && storage.AddNewItem(ItemData.Instance.GetItem(Flower1)!)) { }
        Quests.UpdateNow();
    }

    /// <summary>Loads the saved quest, as each start of the game does.</summary>
    static void RestartGame()
    {
        string savedQuest = Quests.ToJson();
        // The new object forgets all that isn't in the save, so what the tests find afterwards has
        // really been stored.
        Player.dailyQuestData = new();
        Quests.LoadSave(savedQuest);
        // Runs between loading and updating, as the clock may have been set back since a time was
        // stored.
        StoredTimes.ClampToNow(Player);
        Quests.UpdateNow();
    }

    static void OpenQuestPanel()
    {
        OpenWindow(eWindowType.Achievement);
        Wait(seconds: 0.4f);    // until the window has reached its size
    }

    static string Highlight(string step) => $"[u][b]{step}[/b][/u]";

    static string CrossOut(string step) => $"[s]{step}[/s]";
}
