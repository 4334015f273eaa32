using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>Reinforcing items: the rules, and the windows for one attempt and for many. The tests queue random values: 0 is a success, 0.999 a failure.</summary>
public sealed class ReinforcingTests : ItemWindowPlay
{
    const float Success = 0f, Failure = 0.999f;

    /// <summary>Adds the materials for reinforcing a staff.</summary>
    static void AddMaterials(eItemQuality quality, int count)
    {
        Add(Essence, quality, count);
        Add(Metal, quality, count);
        Add(Fabric, quality, count);
    }

    /// <summary>Opens the window that reinforces an item again and again.</summary>
    RepeatedReinforcing OpenContinuityReinforce(ItemInfo item)
    {
        ShellPlay.Windows.Show(play, eWindowType.RepeatedReinforcing, item, false);
        return GetWindow<RepeatedReinforcing>();
    }

    [Fact]
    public void An_attempt_takes_its_materials_and_changes_the_item_in_one_step()
    {
        ItemInfo staff = Add(Staff, B, level: 2);
        staff.failedCount = 1;
        Assert.Equal(eReinforceOutcome.NotAttempted, Reinforcing.TryReinforce(staff, blessingJewelCount: 0));
        Assert.Equal(2, staff.reinforceLevel);
        Assert.Equal(1, staff.failedCount);

        AddMaterials(B, 100);
        Add(BlessingJewel, A, 3);
        (ItemInfo Item, int Count)[] neededMaterials = Reinforcing.GetMaterials(staff);
        play.World.Random.QueueValues(Failure, Success);
        Assert.Equal(eReinforceOutcome.Failed, Reinforcing.TryReinforce(staff, blessingJewelCount: 0));
        Assert.Equal(2, staff.reinforceLevel);
        Assert.Equal(2, staff.failedCount);
        Assert.All(neededMaterials, material => Assert.Equal(100 - material.Count, Bag.GetItemCount(material.Item)));

        const int moreJewelsThanOwned = 5;
        Assert.Equal(eReinforceOutcome.Succeeded, Reinforcing.TryReinforce(staff, moreJewelsThanOwned));
        Assert.Equal(3, staff.reinforceLevel);
        Assert.Equal(0, staff.failedCount);
        Assert.Equal(0, Bag.GetItemCount(BlessingJewel));
    }

    /// <summary>The chance is 58 % at first. The last failure and each blessing jewel add 3 %.</summary>
    [Fact]
    public void Blessing_jewels_raise_the_chance_as_the_window_says()
    {
        ItemInfo sword = Add(Sword, A, level: 2);
        sword.failedCount = 1;
        AddMaterials(A, 100);
        Add(BlessingJewel, A, 20);
        ShellPlay.Windows.Show(play, eWindowType.ItemReinforce, sword, false);
        foreach (var (button, jewels, chance) in ((string, int, int)[])[("plus", 1, 64), ("plus", 2, 67), ("minus", 1, 64), (Captions.Max, 13, 100)])
        {
            Window.GetComponentsInChildren<KitButton>().Last(kitButton => kitButton.Icon?.SpriteName == button || kitButton.HasCaption(button)).Button.Click();
            CheckNextAttempt(jewels, $"{chance}% (+3%)");
        }

        Captions.FindButton(Window, Captions.TestChance).Button.Click();
        Assert.Equal(100, GetTexts().Count(text => text == "강화 성공"));
        Assert.Contains(GetTexts(), text => text.EndsWith("테스트 결과 강화 확률: 100%", StringComparison.Ordinal));
        ShellPlay.Windows.CloseWindow();

        Captions.FindButton(Window, Captions.ReinforceAtOnce).Button.Click();
        Assert.Equal((3, 7), (sword.reinforceLevel, Bag.GetItemCount(BlessingJewel)));
        Assert.Equal("아이템 강화가 성공했습니다.", ShownMessage);
        CheckNextAttempt(jewels: 7, "65%");

        // An attempt that can fail uses up the chosen jewels. The player chooses anew for the next one, even after he has cancelled.
        Captions.FindButton(Window, Captions.Reinforce).Button.Click();
        GetWindow<ReinforceProgress>().OnClick_Cancel();
        CheckNextAttempt(jewels: 0, "44%");

        Captions.FindButton(Window, Captions.OpenRepeatedReinforcing).Button.Click();
        Assert.Equal(eWindowType.RepeatedReinforcing, WindowType);
        ShellPlay.Windows.CloseWindow();
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());

        static IEnumerable<string> GetTexts() => Window.GetVisibleTexts().Select(Markup.Strip);

        static void CheckNextAttempt(int jewels, string chance)
        {
            Assert.Contains($"×{jewels}", GetTexts());
            Assert.Contains(GetTexts(), text => text.EndsWith($" {chance}", StringComparison.Ordinal));
        }
    }

    /// <summary>
    /// The player has raised his limit once, up to level 6. For the next limit, the items of quality S that the party wears must have 20 times as many levels.
    /// </summary>
    [Theory]
    [InlineData(119, 6, "업그레이드 할 수 없습니다")]
    [InlineData(120, 9, "6 → 9")]
    public void The_limit_is_raised_where_it_stops_the_player(int wornLevels, int expectedLimit, string expectedText)
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 1;
        ItemInfo staff = Add(Staff, S, level: 6);
        AddMaterials(S, 100);
        ItemInfo wornSword = GetItem(Sword, S);
        wornSword.reinforceLevel = wornLevels;
        DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse)[0].EquipItem(wornSword, eEquipSlotType.Weapon);
        OpenContinuityReinforce(staff);
        Assert.Equal(wornLevels == 120, LimitNote.GetTotalsText().Contains("[00FF00]120[-]", StringComparison.Ordinal));    // green once it suffices
        Captions.FindVisibleButton(Window, Captions.RaiseReinforceLimit).Button.Click();
        play.Step(2.5f);
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.Contains(expectedText, StringComparison.Ordinal));
        Captions.FindVisibleButton(Window, Captions.OK).Button.Click();
        Assert.Equal(expectedLimit, Window.GetComponentsInChildren<Stepper>().Single().Value);
        Assert.Equal(expectedLimit > staff.reinforceLevel, Captions.FindButton(Window, Captions.ReinforceRepeatedly).IsEnabled);
    }

    [Fact]
    public void An_attempt_can_be_cancelled_in_its_first_half()
    {
        ItemInfo staff = Add(Staff, A, level: 3);
        AddMaterials(A, 100);
        var attempt = new ReinforceAttempt(staff, staff, BlessingJewelCount: 0);
        ShellPlay.Windows.Show(play, eWindowType.ReinforceProgress, attempt);
        play.Step(0.3f);
        ShellPlay.Windows.CloseWindow();    // does nothing while the attempt is running
        GetWindow<ReinforceProgress>().OnClick_Cancel();
        play.Step(2f);
        Assert.Equal((eWindowType.ReinforceProgress, eWindowResult.Cancel), Assert.Single(play.ClosedWindows));
        Assert.Equal(3, staff.reinforceLevel);
        Assert.Equal(0, staff.failedCount);
        Assert.Equal(100, Bag.GetItemCount(Essence));

        // The same attempt is started again, and now runs to its end.
        play.World.Random.QueueValues(Success);
        ShellPlay.Windows.Show(play, eWindowType.ReinforceProgress, attempt);
        play.Step(1.2f);
        Assert.Equal(4, staff.reinforceLevel);
        Assert.Contains("아이템 강화가 성공했습니다.", Window.GetVisibleTexts());
        ShellPlay.Windows.CloseWindow();
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    [Fact]
    public void Each_fifth_level_is_celebrated_and_other_players_read_about_every_attempt()
    {
        GameManager.Instance.InitBG();    // without a screen, nothing is celebrated
        ItemInfo staff = Add(Staff, A, level: 3);
        AddMaterials(A, 100);
        foreach (var (outcome, isCelebrated) in ((float, bool)[])[(Success, false), (Failure, false), (Success, true)])
        {
            ShellPlay.Windows.Show(play, eWindowType.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));
            play.Step(0.6f);
            play.World.Random.QueueValues(outcome);    // the attempt is decided after 0.7 seconds
            play.Step(0.6f);
            Assert.Equal(isCelebrated, CelebrationScreen.Instance.IsShown());
            CloseWindows();
        }
        IEnumerable<RequestSendEventInfo> news = play.Server.Requests.Where(request => request.IsFor(eServerAPIType.SendEventInfo))
            .Select(request => Json.Read<RequestSendEventInfo>(request.Data));
        Assert.Equal([(eEventResult.ReinforceSuccess, 3), (eEventResult.ReinforceFail, 4), (eEventResult.ReinforceSuccess, 4)],
            news.Select(item => (item.eventResult, item.eventValue)));
    }

    /// <summary>While an attempt is running, the player can't close its window.</summary>
    [Fact]
    public void The_window_of_an_attempt_closes_when_materials_are_missing()
    {
        ItemInfo staff = Add(Staff, A);
        ShellPlay.Windows.Show(play, eWindowType.ReinforceProgress, new ReinforceAttempt(staff, staff, BlessingJewelCount: 0));
        play.Step(2f);
        Assert.Equal((false, 0), (ShellPlay.Windows.IsAnyWindowOpen(), staff.reinforceLevel));
        Assert.Equal("재료가 부족합니다.", ShownMessage);
    }

    [Fact]
    public void Continuous_attempts_end_at_the_highest_level_or_without_materials()
    {
        ItemInfo staff = Add(Staff, B);
        AddMaterials(B, 200);
        RepeatedReinforcing window = OpenContinuityReinforce(staff);
        play.World.Random.QueueValues(Success, Failure, Success, Success, Success, Success);
        window.StartOrStopAttempts();
        play.Step(12f);
        Assert.Equal(5, staff.reinforceLevel);
        Assert.False(window.IsRunning);
        Assert.Contains("연속 강화 중단(목표 레벨 도달)", Window.GetVisibleTexts());

        // The essence suffices for a single attempt, which fails.
        staff.reinforceLevel = 4;
        foreach (ItemInfo essence in Bag.GetItems().FindAll(item => item.itemID == Essence))
            Bag.RemoveItem(essence);
        Add(Essence, B, Reinforcing.GetMaterials(staff)[0].Count);
        play.World.Random.QueueValues(Failure);
        window.Show(staff, reinforceSocketJewel: false);
        Stepper goal = Window.GetComponentsInChildren<Stepper>().Single();
        KitButton lowerGoalButton = goal.Object.GetComponentsInChildren<KitButton>().First();
        Assert.Equal((5, false), (goal.Value, lowerGoalButton.IsEnabled));    // the goal can't be a level that the item has already
        window.StartOrStopAttempts();
        play.Step(4f);
        Assert.Equal(4, staff.reinforceLevel);
        Assert.Equal(1, staff.failedCount);
        Assert.Equal(0, Bag.GetItemCount(Essence));
        Assert.False(window.IsRunning);
        Assert.Contains("연속 강화 중단(재료 부족)", Window.GetVisibleTexts());

        window.Show(staff, reinforceSocketJewel: false);
        Assert.Contains("연속 강화 불가능(재료 부족)", Window.GetVisibleTexts());
    }

    /// <summary>A long series of attempts needs no touch. The player who watches it isn't paid for an absence.</summary>
    [Fact]
    public void Whoever_watches_attempts_is_not_away()
    {
        ItemInfo staff = Add(Staff, B);
        AddMaterials(B, 200);
        UnattendedTime.Instance.RestartMeasurement();
        SkipTime(minutes: 8);
        OpenContinuityReinforce(staff).StartOrStopAttempts();
        play.Step(1f);
        SkipTime(minutes: 8);
        Assert.False(UnattendedTime.Instance.HasUnrewardedAbsence);
    }

    /// <summary>
    /// The player stops the attempts when one is already decided but not shown yet. The back key only stops them, so the log shows the outcome. The button that
    /// closes the window leaves a toast for it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_player_learns_the_outcome_of_an_attempt_that_was_decided_before_he_stopped(bool isBackKeyPressed)
    {
        MissionProgress.StartMission(eMissionID.ItemReinforce);
        ItemInfo staff = Add(Staff, B);
        AddMaterials(B, 200);
        RepeatedReinforcing window = OpenContinuityReinforce(staff);
        play.World.Random.QueueValues(Success, Success);
        window.StartOrStopAttempts();
        while (staff.reinforceLevel == 0)
            play.Step(0.03f);

        if (isBackKeyPressed)
            DeviceManager.Instance.HandleBackKey();
        else
            ShellPlay.Windows.CloseWindow();
        play.Step(2f);    // the toast about the mission comes first
        Assert.Equal(1, staff.reinforceLevel);
        Assert.False(window.IsRunning);
        Assert.Equal(isBackKeyPressed, ShellPlay.Windows.IsTopWindow(eWindowType.RepeatedReinforcing));
        Assert.Equal(eMissionID.Max, MissionManager.Instance.GetCurrentMissionID());

        SceneObject outcomeParent = isBackKeyPressed ? window.Object : Toast.Instance.Object;
        string outcome = isBackKeyPressed ? "[00FF00]" : Locale.Text("아이템 강화가 성공했습니다.");
        Assert.Contains(outcomeParent.GetComponentsInChildren<Label>(), label => label.Text.Contains(outcome, StringComparison.Ordinal));

        DeviceManager.Instance.HandleBackKey();
        Assert.False(ShellPlay.Windows.IsTopWindow(eWindowType.RepeatedReinforcing));
    }

    /// <summary>An attempt is decided after 0.7 seconds. Before that, nothing has happened yet, so the log doesn't mention the attempt.</summary>
    [Theory]
    [InlineData(0.3f, 0)]
    [InlineData(0.9f, 1)]
    public void The_log_of_continuous_attempts_says_that_the_player_has_stopped_them(float secondsUntilStop, int expectedAttempts)
    {
        ItemInfo staff = Add(Staff, B);
        AddMaterials(B, 200);
        RepeatedReinforcing window = OpenContinuityReinforce(staff);
        window.StartOrStopAttempts();
        play.Step(secondsUntilStop);
        window.StartOrStopAttempts();
        play.Step(1f);

        SceneObject log = window.Object.GetComponentsInChildren<ReinforceLog>().Single().Object;
        string[] lines = [.. log.GetComponentsInChildren<Label>().Select(label => label.Text)];
        Assert.Contains("연속 강화 중단", lines);
        Assert.Equal(expectedAttempts, lines.Count(line => line.Contains("강화 시도", StringComparison.Ordinal)));
    }

    /// <summary>Without the check, the attempt would be decided while the window's closing animation is playing.</summary>
    [Fact]
    public void Closing_the_window_cancels_the_current_attempt()
    {
        ItemInfo staff = Add(Staff, B);
        AddMaterials(B, 200);
        OpenContinuityReinforce(staff).StartOrStopAttempts();
        play.Step(0.6f);
        ShellPlay.Windows.CloseWindow();
        play.Step(1f);
        Assert.Equal(0, staff.reinforceLevel);
        Assert.Equal(0, staff.failedCount);
        Assert.Equal(200, Bag.GetItemCount(Essence));
    }

    /// <summary>Items of a high grade and level need the server for each attempt.</summary>
    [Fact]
    public void Without_a_connection_continuous_attempts_end_before_they_take_anything()
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 20;
        ItemInfo staff = Add(Staff, S, level: 6);
        AddMaterials(S, 500);
        RepeatedReinforcing window = OpenContinuityReinforce(staff);
        Assert.Contains(Window.GetComponentsInChildren<ItemSlot>(), slot => slot.GetItem()?.reinforceLevel == 7);    // what the next attempt can bring
        SetConnection(eServerState.AnswersLost);
        window.StartOrStopAttempts();
        play.Step(3f);
        Assert.True(window.IsRunning);
        play.Step(4f);
        Assert.Equal(6, staff.reinforceLevel);
        Assert.Equal(500, Bag.GetItemCount(Essence));
        Assert.False(window.IsRunning);
        Assert.Contains("연속 강화 중단(서버 연결 실패)", Window.GetVisibleTexts());
    }

    [Fact]
    public void Continuous_attempts_end_when_an_outcome_cant_be_saved()
    {
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 20;
        ItemInfo staff = Add(Staff, S, level: 6);
        AddMaterials(S, 500);
        OpenContinuityReinforce(staff).StartOrStopAttempts();
        play.World.Random.QueueValues(Success);
        play.Step(0.2f);
        play.Server.Answer(eServerAPIType.JustCheckConnect, "OK");
        while (staff.reinforceLevel == 6)
            play.Step(0.1f);
        play.Server.Answer("no");
        Assert.Equal(Messages.Error, ShownMessage);
        play.Step(2.5f);
        Assert.Equal((false, 7), (ShellPlay.Windows.IsAnyWindowOpen(), staff.reinforceLevel));
        Assert.Equal("", ShownMessage);    // There is no message that the attempt has succeeded.
    }

    [Fact]
    public void At_the_players_limit_no_attempt_starts()
    {
        ItemInfo staff = Add(Staff, S);
        staff.reinforceLevel = staff.GetMaxReinforceLevel(applyLimitLevel: true);
        AddMaterials(S, 200);
        ShellPlay.Windows.Show(play, eWindowType.ItemReinforce, staff, false);
        play.Step(0.4f);
        KitButton reinforceButton = Window.GetComponentsInChildren<KitButton>().Last(button => button.HasCaption(Captions.Reinforce));
        play.Touch(reinforceButton.Object);
        Assert.Equal(eWindowType.ItemReinforce, WindowType);
    }

    /// <summary>The player doesn't have to close anything between two attempts. At the highest level, the window closes and no higher one is shown.</summary>
    [Fact]
    public void Each_attempt_takes_one_touch_at_the_same_position()
    {
        const int maxLevel = 5;
        ItemInfo staff = Add(Staff, A);
        AddMaterials(A, 200);
        float[] successes = new float[100];
        play.World.Random.QueueValues(successes);
        ShellPlay.Windows.Show(play, eWindowType.ItemReinforce, staff, false);
        play.Step(0.4f);
        Vector2 buttonPosition = Captions.FindButton(Window, Captions.Reinforce).Object.GetCanvasBounds().Centre;
        for (int level = 1; level <= maxLevel; level++)
        {
            Assert.Equal(eWindowType.ItemReinforce, WindowType);
            play.Touch(buttonPosition);
            play.Step(2.6f);
            Assert.Equal(level, staff.reinforceLevel);
        }
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());

        OpenContinuityReinforce(staff);
        Assert.DoesNotContain(Window.GetComponentsInChildren<ItemSlot>(), slot => slot.GetItem()?.reinforceLevel > maxLevel);
        Assert.Contains("최대 강화 레벨 도달", Window.GetVisibleTexts());
        Assert.False(Captions.FindButton(Window, Captions.RaiseReinforceLimit).Object.IsActive);    // another limit wouldn't help
    }
}
