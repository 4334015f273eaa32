using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Reinforcing items: the rules, and the windows for one attempt and for many.</summary>
public sealed class ReinforcingTests : ItemWindowPlay
{
    /// <summary>Random values that decide an attempt.</summary>
    const float Success = 0f, Failure = 0.999f;

    const string HasSucceeded = "아이템 강화가 성공했습니다.";

    const string StopAttempts = "연속 강화 취소";

    /// <summary>Lines of the test with a hundred attempts.</summary>
    const string TestedSuccess = "강화 성공", ChanceInTest = "테스트 결과 강화 확률";

    /// <summary>What the log for repeated attempts says about each of them.</summary>
    const string Attempt = "강화 시도", FirstLevelReached = "[성공] +1";

    /// <summary>Lines of the log for repeated attempts.</summary>
    const string Started = "연속 강화 시작", Stopped = "연속 강화 중단", StoppedAtGoal = "연속 강화 중단(목표 레벨 도달)",
        StoppedWithoutMaterials = "연속 강화 중단(재료 부족)",
        StoppedWithoutServer = "연속 강화 중단(서버 연결 실패)", NotPossibleWithoutMaterials = "연속 강화 불가능(재료 부족)", AtHighestLevel = "최대 강화 레벨 도달";

    /// <summary>The stepper with the level at which repeated attempts end.</summary>
    static Stepper Goal => Window.GetComponentsInChildren<Stepper>().Single();

    [Fact]
    public void Without_materials_there_is_no_attempt()
    {
        ItemInfo staff = Own(Staff, B, level: 2);

        eReinforceOutcome outcome = Reinforcing.TryReinforce(staff, blessingJewelCount: 0);

        Assert.Equal(eReinforceOutcome.NotAttempted, outcome);
        Assert.Equal(2, staff.reinforceLevel);
        Assert.Equal(0, staff.failedCount);
    }

    [Theory]
    //          random   outcome                      level  failures in a row
    [InlineData(Failure, eReinforceOutcome.Failed,    2,     2)]
    [InlineData(Success, eReinforceOutcome.Succeeded, 3,     0)]
    public void An_attempt_takes_its_materials_whether_it_fails_or_succeeds(float randomValue, eReinforceOutcome expectedOutcome, int level, int failures)
    {
        ItemInfo staff = Own(Staff, B, level: 2);
        staff.failedCount = 1;
        AddMaterials(B, 100);
        (ItemInfo Item, int Count)[] neededMaterials = Reinforcing.GetMaterials(staff);

        play.World.Random.QueueValues(randomValue);
        eReinforceOutcome outcome = Reinforcing.TryReinforce(staff, blessingJewelCount: 0);

        Assert.Equal(expectedOutcome, outcome);
        Assert.Equal(level, staff.reinforceLevel);
        Assert.Equal(failures, staff.failedCount);
        Assert.All(neededMaterials, material => Assert.Equal(100 - material.Count, Bag.GetItemCount(material.Item)));
    }

    /// <summary>Some jewels may have been used up since the player has chosen them.</summary>
    [Fact]
    public void Only_the_blessing_jewels_that_the_player_still_has_help_an_attempt()
    {
        ItemInfo staff = Own(Staff, B, level: 2);
        AddMaterials(B, 100);
        Own(BlessingJewel, count: 3);
        int chanceWithThreeJewels = Reinforcing.GetSuccessPercent(staff, blessingJewelCount: 3);

        play.World.Random.QueueValues((chanceWithThreeJewels + 0.5f) / 100f);    // a success only with more jewels
        eReinforceOutcome outcome = Reinforcing.TryReinforce(staff, blessingJewelCount: 5);

        Assert.Equal(eReinforceOutcome.Failed, outcome);
        Assert.Equal(0, CountOwned(BlessingJewel));
    }

    /// <summary>The chance is 58 % at first, and 3 % higher after a failure.</summary>
    [Fact]
    public void Each_blessing_jewel_adds_3_percent_to_the_chance()
    {
        OpenReinforcingAfterFailure(blessingJewels: 20);
        AssertNextAttempt(usedJewels: 0, "61% (+3%)");

        Touch("plus");
        AssertNextAttempt(usedJewels: 1, "64% (+3%)");
        Touch("plus");
        AssertNextAttempt(usedJewels: 2, "67% (+3%)");
        Touch("minus");
        AssertNextAttempt(usedJewels: 1, "64% (+3%)");
        Touch(Captions.Max);
        AssertNextAttempt(usedJewels: 13, "100% (+3%)");
    }

    [Fact]
    public void The_player_can_test_the_chance_with_a_hundred_attempts_that_cost_nothing()
    {
        OpenReinforcingAfterFailure(blessingJewels: 20);
        Touch(Captions.Max);    // The success is certain.

        Touch(Captions.TestChance);

        string[] lines = Markup.Strip(WindowText).Split('\n');
        Assert.Equal(100, lines.Count(line => line == TestedSuccess));
        Assert.Contains(lines, line => line.EndsWith($"{ChanceInTest}: 100%", StringComparison.Ordinal));
        Assert.Equal(20, CountOwned(BlessingJewel));
    }

    [Fact]
    public void With_enough_blessing_jewels_an_attempt_succeeds_without_any_waiting()
    {
        ItemInfo sword = OpenReinforcingAfterFailure(blessingJewels: 20);
        Touch(Captions.Max);

        Touch(Captions.ReinforceAtOnce);

        Assert.Equal(2 + 1, sword.reinforceLevel);
        Assert.Equal(HasSucceeded, ShownMessage);
    }

    [Fact]
    public void After_an_attempt_that_couldnt_fail_the_remaining_blessing_jewels_are_chosen_for_the_next_one()
    {
        const int jewelsForCertainSuccess = 13;
        OpenReinforcingAfterFailure(blessingJewels: 20);
        Touch(Captions.Max);

        Touch(Captions.ReinforceAtOnce);

        Assert.Equal(20 - jewelsForCertainSuccess, CountOwned(BlessingJewel));
        AssertNextAttempt(usedJewels: 20 - jewelsForCertainSuccess, "65%");
    }

    [Fact]
    public void After_an_attempt_that_could_fail_the_player_chooses_jewels_anew_even_if_he_has_cancelled_it()
    {
        OpenReinforcingAfterFailure(blessingJewels: 20);
        Touch("plus");

        Touch(Captions.Reinforce);
        Touch(Captions.Cancel);

        AssertNextAttempt(usedJewels: 0, "61% (+3%)");
    }

    [Fact]
    public void A_button_leads_from_a_single_attempt_to_repeated_ones()
    {
        OpenReinforcingAfterFailure(blessingJewels: 0);

        Touch(Captions.OpenRepeatedReinforcing);
        Assert.Equal(eWindowType.RepeatedReinforcing, ShownWindow);

        ShellPlay.Windows.CloseWindow();
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>The player can reinforce items up to level 6. He can raise this limit once his party wears items of the highest grade with 120 levels in all.</summary>
    [Theory]
    //          worn levels  limit  can go on
    [InlineData(119,         6,     false)]
    [InlineData(120,         9,     true)]
    public void Where_his_limit_stops_the_player_he_can_raise_it_and_go_on(int wornLevels, int limit, bool canGoOn)
    {
        SetLimitToLevel6();
        WearSword(wornLevels);
        AddMaterials(S, 100);
        OpenRepeatedReinforcing(Own(Staff, S, level: 6));

        Touch(Captions.RaiseReinforceLimit);
        Wait(seconds: 2.5f);
        Touch(Captions.OK);

        Assert.Equal(limit, Goal.Value);
        Assert.Equal(canGoOn, Window.FindButton(Captions.ReinforceRepeatedly).IsEnabled);
    }

    /// <summary>The player can raise the limit for his items once his party wears items of the highest grade with 120 levels in all.</summary>
    [Theory]
    //          worn levels  colour
    [InlineData(119,         "[A9A9A9]")]    // grey
    [InlineData(120,         "[00FF00]")]    // green
    public void The_sum_of_the_worn_levels_turns_green_once_the_player_can_raise_his_limit(int wornLevels, string colour)
    {
        SetLimitToLevel6();

        WearSword(wornLevels);

        Assert.Contains($"{colour}{wornLevels}[-]", LimitNote.GetTotalsText(), StringComparison.Ordinal);
    }

    [Fact]
    public void An_attempt_that_is_cancelled_in_its_first_half_takes_and_changes_nothing()
    {
        ItemInfo staff = Own(Staff, A, level: 3);
        AddMaterials(A, 100);
        StartAttempt(staff);

        Wait(seconds: 0.3f);
        Touch(Captions.Cancel);
        Wait(seconds: 2f);

        var (closedWindow, result) = Assert.Single(play.ClosedWindows);
        Assert.Equal(eWindowType.ReinforceProgress, closedWindow);
        Assert.Equal(eWindowResult.Cancel, result);
        Assert.Equal(3, staff.reinforceLevel);
        Assert.Equal(0, staff.failedCount);
        Assert.Equal(100, CountOwned(Essence));
    }

    [Fact]
    public void A_cancelled_attempt_can_be_started_again()
    {
        ItemInfo staff = Own(Staff, A, level: 3);
        AddMaterials(A, 100);
        ReinforceAttempt attempt = StartAttempt(staff);
        Touch(Captions.Cancel);

        play.World.Random.QueueValues(Success);
        OpenWindow(eWindowType.ReinforceProgress, attempt);
        Wait(seconds: 1.2f);

        Assert.Equal(4, staff.reinforceLevel);
        Assert.Contains(HasSucceeded, Window.GetVisibleTexts());
    }

    [Fact]
    public void The_window_of_an_attempt_cant_be_closed_before_the_player_has_seen_the_outcome()
    {
        ItemInfo staff = Own(Staff, A, level: 3);
        AddMaterials(A, 100);
        StartAttempt(staff);

        Wait(seconds: 0.3f);
        ShellPlay.Windows.CloseWindow();
        Assert.Equal(eWindowType.ReinforceProgress, ShownWindow);

        Wait(seconds: 0.9f);
        ShellPlay.Windows.CloseWindow();
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void The_window_of_an_attempt_closes_without_an_outcome_when_materials_are_missing()
    {
        ItemInfo staff = Own(Staff, A);

        StartAttempt(staff);
        Wait(seconds: 1f);

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(0, staff.reinforceLevel);
        Assert.Equal(ItemTexts.MaterialIsMissing, ShownMessage);
    }

    [Theory]
    //          level  random   celebrated
    [InlineData(3,     Success, false)]
    [InlineData(4,     Failure, false)]
    [InlineData(4,     Success, true)]
    public void Only_the_fifth_level_is_celebrated_on_the_whole_screen(int level, float randomValue, bool isCelebrated)
    {
        GameManager.Instance.InitBG();    // Without a screen, nothing is celebrated.

        MakeAttempt(level, randomValue);

        Assert.Equal(isCelebrated, CelebrationScreen.Instance.IsShown());
    }

    [Theory]
    [InlineData(Success, eEventResult.ReinforceSuccess)]
    [InlineData(Failure, eEventResult.ReinforceFail)]
    public void Other_players_read_about_each_attempt(float randomValue, eEventResult result)
    {
        MakeAttempt(level: 3, randomValue);

        ServerPlay.SentRequest request = Assert.Single(play.Server.Requests, request => request.IsFor(eServerAPIType.SendEventInfo));
        RequestSendEventInfo news = Json.Read<RequestSendEventInfo>(request.Data);
        Assert.Equal(result, news.eventResult);
        Assert.Equal(3, news.eventValue);    // the level before the attempt
    }

    [Fact]
    public void Repeated_attempts_go_on_after_a_failure_and_end_at_the_goal()
    {
        ItemInfo staff = Own(Staff, B);
        AddMaterials(B, 200);
        OpenRepeatedReinforcing(staff);    // The goal is 5, the highest level of this grade.

        play.World.Random.QueueValues(Success, Failure, Success, Success, Success, Success);
        Touch(Captions.ReinforceRepeatedly);
        Wait(seconds: 12f);

        Assert.Equal(5, staff.reinforceLevel);
        AssertHaveEnded(StoppedAtGoal);
    }

    [Fact]
    public void Repeated_attempts_end_when_the_materials_are_used_up()
    {
        ItemInfo staff = Own(Staff, B, level: 4);
        AddMaterials(B, 200);
        LeaveEssenceForOneAttempt(staff);
        OpenRepeatedReinforcing(staff);

        play.World.Random.QueueValues(Failure);
        Touch(Captions.ReinforceRepeatedly);
        Wait(seconds: 4f);

        Assert.Equal(4, staff.reinforceLevel);
        Assert.Equal(1, staff.failedCount);
        Assert.Equal(0, CountOwned(Essence));
        AssertHaveEnded(StoppedWithoutMaterials);
    }

    [Fact]
    public void Without_materials_the_log_says_from_the_beginning_that_repeated_attempts_arent_possible()
    {
        OpenRepeatedReinforcing(Own(Staff, B));

        Assert.Contains(NotPossibleWithoutMaterials, Window.GetVisibleTexts());
    }

    [Fact]
    public void The_goal_of_repeated_attempts_cant_be_a_level_that_the_item_has_already()
    {
        AddMaterials(B, 200);

        OpenRepeatedReinforcing(Own(Staff, B, level: 4));

        Assert.Equal(5, Goal.Value);
        Assert.False(Goal.FindButton("minus").IsEnabled);
    }

    [Theory]
    [InlineData(eWindowType.ItemReinforce)]
    [InlineData(eWindowType.RepeatedReinforcing)]
    public void The_player_reads_how_much_attack_the_next_level_brings(eWindowType window)
    {
        ItemInfo sword = Own(Sword, B, level: 2);
        AddMaterials(B, 200);
        string attackBefore = GetAttack();

        ShellPlay.Windows.Show(caller: null, window, sword, false);
        string promise = WindowText;
        play.World.Random.QueueValues(Success);
        Reinforcing.TryReinforce(sword, blessingJewelCount: 0);

        Assert.Contains($"{attackBefore} → {GetAttack()}", promise, StringComparison.Ordinal);

        string GetAttack() => sword.GetStatLongValue(eStatType.Attack, eStatValueCalcType.Value).ToNumberFormat();
    }

    [Fact]
    public void At_the_highest_level_of_its_grade_an_item_is_shown_without_a_next_level_or_a_higher_limit()
    {
        OpenRepeatedReinforcing(Own(Staff, A, level: 5));

        Window.AssertShows("{Staff A+5}", AtHighestLevel);
        Window.AssertHides("{Staff A+6}");
        Window.AssertHides(Captions.RaiseReinforceLimit);
    }

    /// <summary>A long series of attempts needs no touch. The player who watches it isn't paid for an absence, which begins after ten minutes without a deed.</summary>
    [Fact]
    public void Whoever_watches_attempts_is_not_away()
    {
        ItemInfo staff = Own(Staff, B);
        AddMaterials(B, 200);
        UnattendedTime.Instance.RestartMeasurement();

        SkipTime(minutes: 8);
        OpenRepeatedReinforcing(staff).StartOrStopAttempts();
        Wait(seconds: 1f);
        SkipTime(minutes: 8);

        Assert.False(UnattendedTime.Instance.HasUnrewardedAbsence);
    }

    [Fact]
    public void The_back_key_stops_repeated_attempts_and_the_log_shows_the_one_that_was_decided_before()
    {
        ItemInfo staff = StartAttemptsAndWaitForSuccess();

        DeviceManager.Instance.HandleBackKey();
        Wait(seconds: 2f);

        Assert.Equal(1, staff.reinforceLevel);
        Window.AssertShows(FirstLevelReached, Stopped);
    }

    [Fact]
    public void When_the_back_key_has_stopped_repeated_attempts_a_second_press_closes_their_window()
    {
        StartAttemptsAndWaitForSuccess();
        DeviceManager.Instance.HandleBackKey();
        Wait(seconds: 2f);

        DeviceManager.Instance.HandleBackKey();

        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void If_the_player_closes_the_window_of_repeated_attempts_a_message_tells_him_about_the_one_that_was_decided_before()
    {
        ItemInfo staff = StartAttemptsAndWaitForSuccess();

        ShellPlay.Windows.CloseWindow();

        Assert.True(WaitForMessage(HasSucceeded));
        Assert.Equal(1, staff.reinforceLevel);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void The_first_of_repeated_attempts_completes_the_mission_to_reinforce_an_item()
    {
        MissionProgress.StartMission(eMissionID.ItemReinforce);

        StartAttemptsAndWaitForSuccess();

        Assert.NotEqual(eMissionID.ItemReinforce, MissionManager.Instance.GetCurrentMissionID());
    }

    /// <summary>An attempt is decided after 0.7 seconds. Before that, nothing has happened yet.</summary>
    [Theory]
    //          seconds  attempts in the log
    [InlineData(0.3f,    0)]
    [InlineData(0.9f,    1)]
    public void When_the_player_stops_repeated_attempts_the_log_only_mentions_those_that_were_decided(float seconds, int loggedAttempts)
    {
        AddMaterials(B, 200);
        OpenRepeatedReinforcing(Own(Staff, B));

        Touch(Captions.ReinforceRepeatedly);
        Wait(seconds);
        GetWindow<RepeatedReinforcing>().StartOrStopAttempts();
        Wait(seconds: 1f);

        string[] lines = [.. Window.GetComponentsInChildren<ReinforceLog>().Single().Object.GetVisibleTexts()];
        Assert.Contains(Started, lines);
        Assert.Contains(Stopped, lines);
        Assert.Equal(loggedAttempts, lines.Count(line => line.Contains(Attempt, StringComparison.Ordinal)));
    }

    /// <summary>An attempt takes a moment. It must not be decided while the window is closing.</summary>
    [Fact]
    public void Closing_the_window_cancels_the_current_attempt()
    {
        ItemInfo staff = Own(Staff, B);
        AddMaterials(B, 200);
        OpenRepeatedReinforcing(staff).StartOrStopAttempts();

        Wait(seconds: 0.6f);
        ShellPlay.Windows.CloseWindow();
        Wait(seconds: 1f);

        Assert.Equal(0, staff.reinforceLevel);
        Assert.Equal(0, staff.failedCount);
        Assert.Equal(200, CountOwned(Essence));
    }

    /// <summary>Attempts with an item of a high grade and level are saved on the server at once.</summary>
    [Fact]
    public void Without_a_connection_repeated_attempts_with_a_precious_item_end_before_they_take_anything()
    {
        ItemInfo staff = AddPreciousStaffWithMaterials();
        RepeatedReinforcing window = OpenRepeatedReinforcing(staff);
        SetConnection(eServerState.AnswersLost);

        window.StartOrStopAttempts();
        Wait(seconds: 3f);
        Assert.True(window.IsRunning);    // It still waits for an answer.
        Wait(seconds: 4f);

        Assert.Equal(6, staff.reinforceLevel);
        Assert.Equal(500, CountOwned(Essence));
        AssertHaveEnded(StoppedWithoutServer);
    }

    /// <summary>Attempts with an item of a high grade and level are saved on the server at once.</summary>
    [Fact]
    public void If_the_outcome_for_a_precious_item_cant_be_saved_repeated_attempts_end_with_an_error()
    {
        StartPreciousAttemptsAndWaitForSuccess();

        RefuseSave();
        string firstMessage = ShownMessage;
        Wait(seconds: 2.5f);

        Assert.Equal(Messages.Error, firstMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal("", ShownMessage);    // There is no message that the attempt has succeeded.
    }

    [Fact]
    public void The_player_can_reinforce_an_item_up_to_its_highest_level_by_touching_the_same_position_again_and_again()
    {
        ItemInfo staff = Own(Staff, A);
        AddMaterials(A, 200);
        play.World.Random.QueueValues(new float[100]);    // only successes
        OpenReinforcing(staff);
        Wait(seconds: 0.4f);
        Vector2 buttonPosition = Window.FindButton(Captions.Reinforce).Object.GetCanvasBounds().Centre;

        for (int level = 1; level <= 5; level++)
        {
            Assert.Equal(eWindowType.ItemReinforce, ShownWindow);
            Touch(buttonPosition);
            Wait(seconds: 2.6f);
            Assert.Equal(level, staff.reinforceLevel);
        }

        Assert.Equal(eWindowType.None, ShownWindow);
    }

    /// <summary>Adds the materials for reinforcing a staff or a sword.</summary>
    static void AddMaterials(eItemQuality quality, int count)
    {
        Own(Essence, quality, count);
        Own(Metal, quality, count);
        Own(Fabric, quality, count);
    }

    static void LeaveEssenceForOneAttempt(ItemInfo item)
    {
        ItemInfo essences = Bag.GetItems().Single(stack => stack.itemID == Essence);
        essences.SetItemCount(Reinforcing.GetEssence(item).Count);
    }

    /// <summary>Adds a staff of the highest grade and of level 6, which the player can reinforce further.</summary>
    static ItemInfo AddPreciousStaffWithMaterials()
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 20;
        AddMaterials(S, 500);
        return Own(Staff, S, level: 6);
    }

    /// <summary>Starts repeated attempts with a staff of level 6, and waits until the first one has succeeded. The game is being saved then.</summary>
    void StartPreciousAttemptsAndWaitForSuccess()
    {
        ItemInfo staff = AddPreciousStaffWithMaterials();
        play.World.Random.QueueValues(Success);
        OpenRepeatedReinforcing(staff).StartOrStopAttempts();
        Wait(seconds: 0.2f);
        play.Server.Answer(eServerAPIType.JustCheckConnect, "OK");
        WaitUntil(() => staff.reinforceLevel == 7, seconds: 5f);
    }

    void RefuseSave() => play.Server.Answer("no");

    /// <summary>Lets the player reinforce items up to level 6, until he raises this limit.</summary>
    static void SetLimitToLevel6() => DataManager.Instance.userData.userSaveData.limitReinforceLevel = 1;

    /// <summary>Lets a hero of the party wear a sword of the highest grade.</summary>
    static void WearSword(int level) =>
        DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0].Wear(Own(Sword, S, level: level));

    void OpenReinforcing(ItemInfo item) => ShellPlay.Windows.Show(play, eWindowType.ItemReinforce, item, false);

    /// <summary>Opens the window that reinforces an item again and again.</summary>
    RepeatedReinforcing OpenRepeatedReinforcing(ItemInfo item)
    {
        ShellPlay.Windows.Show(play, eWindowType.RepeatedReinforcing, item, false);
        return GetWindow<RepeatedReinforcing>();
    }

    /// <summary>Opens the window that reinforces a sword of level 2, for which the last attempt has failed.</summary>
    ItemInfo OpenReinforcingAfterFailure(int blessingJewels)
    {
        AddMaterials(A, 100);
        if (blessingJewels > 0)
            Own(BlessingJewel, count: blessingJewels);
        ItemInfo sword = Own(Sword, A, level: 2);
        sword.failedCount = 1;
        OpenReinforcing(sword);
        return sword;
    }

    /// <summary>Asserts how many blessing jewels are chosen for the next attempt, and which chance it has.</summary>
    static void AssertNextAttempt(int usedJewels, string chance)
    {
        IEnumerable<string> texts = Window.GetVisibleTexts().Select(Markup.Strip);
        Assert.Contains($"×{usedJewels}", texts);
        Assert.Contains(texts, text => text.EndsWith($" {chance}", StringComparison.Ordinal));
    }

    /// <summary>Opens the window that shows a single attempt.</summary>
    ReinforceAttempt StartAttempt(ItemInfo item)
    {
        var attempt = new ReinforceAttempt(item, item, BlessingJewelCount: 0);
        ShellPlay.Windows.Show(play, eWindowType.ReinforceProgress, attempt);
        return attempt;
    }

    /// <summary>Makes a single attempt with a staff, and waits until the player sees its outcome.</summary>
    void MakeAttempt(int level, float randomValue)
    {
        ItemInfo staff = Own(Staff, A, level: level);
        AddMaterials(A, 100);
        StartAttempt(staff);
        Wait(seconds: 0.6f);
        play.World.Random.QueueValues(randomValue);    // The attempt is decided after 0.7 seconds.
        Wait(seconds: 0.6f);
    }

    /// <summary>Starts repeated attempts, and waits until the first one has succeeded. The player hasn't seen that yet.</summary>
    ItemInfo StartAttemptsAndWaitForSuccess()
    {
        ItemInfo staff = Own(Staff, B);
        AddMaterials(B, 200);
        play.World.Random.QueueValues(Success, Success);
        OpenRepeatedReinforcing(staff).StartOrStopAttempts();
        WaitUntil(() => staff.reinforceLevel == 1, seconds: 2f);
        return staff;
    }

    /// <summary>Asserts that repeated attempts have ended, and that the log gives a certain reason.</summary>
    static void AssertHaveEnded(string reason)
    {
        Assert.False(GetWindow<RepeatedReinforcing>().IsRunning);
        Assert.Contains(reason, Window.GetVisibleTexts());
    }
}
