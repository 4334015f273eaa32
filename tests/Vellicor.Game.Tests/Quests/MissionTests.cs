using static Vellicor.Game.Tests.MissionProgress;

namespace Vellicor.Game.Tests;

/// <summary>Tests the missions, which lead new players through the game one after the other.</summary>
public class MissionTests
{
    static UserData Player => DataManager.Instance.userData;

    static MissionData Missions => Player.missionData;

    static MissionInfo CurrentMission => Missions.GetCurrentMission()!;

    /// <summary>The main servers from 11 on lack one mission. Accounts may move between main servers.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(1, 11)]
    [InlineData(11, 1)]
    [InlineData(11, 11)]
    public void Progress_moves_with_the_account(int oldServer, int newServer)
    {
        string savedMissions;
        using (Headless.NewPlayer(seed: 1, mainServer: oldServer))
        {
            Missions.missionList.Find(mission => mission.missionID == eMissionID.BeginnerPvP)!.completed = true;
            savedMissions = Missions.ToJson();
        }

        using var play = Headless.NewPlayer(seed: 1, mainServer: newServer);
        Missions.LoadSave(savedMissions);
        Assert.Equal(newServer <= 10, Missions.missionList.Exists(mission => mission.missionID == eMissionID.FreeGameSpeedUse));
        MissionInfo completedMission = Assert.Single(Missions.missionList, mission => mission.completed);
        Assert.Equal(eMissionID.BeginnerPvP, completedMission.missionID);
    }

    [Fact]
    public void Passing_all_missions_mails_the_rewards_that_were_not_collected()
    {
        using Headless play = StartBeforeLastTwoMissions();
        Assert.Equal(eMissionID.BeginnerPvP, MissionManager.Instance.GetCurrentMissionID());

        // This mission is completed, but its reward isn't collected.
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        GuideManager.Instance.Show(eGuideStep.HeroLevelUp1);
        Player.dailyQuestData.UpdateNow();
        DailyQuestNotice.Instance.Hide();
        MissionManager.Instance.SkipAllMissions();
        Assert.True(MissionManager.Instance.AreAllMissionsDone());

        // The card of the daily quest takes the place of the mission's card.
        Assert.Equal((false, true), (MissionManager.Instance.CardBox.Width > 0f, DailyQuestNotice.Instance.IsShown()));
        Assert.False(GuideManager.Instance.IsShown());
        Assert.Equal([30, 1000], Player.mailData.mailList.Select(mail => mail.assetList[0].amount));
    }

    /// <param name="canPass">What the server has answered. It lets players pass the missions who know the game already.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Players_who_know_the_game_can_pass_all_missions_after_a_question(bool canPass)
    {
        using var play = new ShellPlay();
        FinishMissionsBefore(eMissionID.HeroLevelUp);
        MissionManager.Instance.Init();
        Assert.Equal(eMissionID.HeroLevelUp, MissionManager.Instance.GetCurrentMissionID());
        play.Server.Answer(eServerAPIType.CheckPassableQuest, Json.Write(new CheckQuestPassableInfoClass { canQuestPass = canPass }).ToZip());
        OpenWindow(eWindowType.Mission);
        KitButton passButton = Captions.FindButton(WindowManager.Instance.GetTopWindow()!, Captions.SkipMissions);
        Assert.Equal(canPass, passButton.Object.IsActive);
        if (!canPass)
            return;

        foreach (eWindowResult answer in (ReadOnlySpan<eWindowResult>)[eWindowResult.Cancel, eWindowResult.Confirm])
        {
            passButton.Button.Click();
            WindowManager.Instance.CloseWindow(answer);
            bool isConfirmed = answer == eWindowResult.Confirm;
            Assert.Equal((isConfirmed, !isConfirmed), (MissionManager.Instance.AreAllMissionsDone(), WindowManager.Instance.IsAnyWindowOpen()));
        }
        Assert.True(WaitForMessage("아이템이 우편함으로 발송되었습니다."));
    }

    [Fact]
    public void The_window_lists_only_rewards_that_it_can_pay_and_closes_after_the_last()
    {
        using Headless play = StartBeforeLastTwoMissions();
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        OpenWindow(eWindowType.Mission);
        play.Step(1f);
        Assert.Single(GetListedMissions()).OnClick_GetReward();
        play.Step(3f);
        Assert.False(WindowManager.Instance.IsTopWindow(eWindowType.Mission));
    }

    [Theory]
    [InlineData(eMissionID.ArtifactAllocate, "보상을 받았습니다.")]
    [InlineData(eMissionID.BeginnerPvP, "초보자 미션을 모두 완료했습니다!\r\n이제 일일 퀘스트가 열리고, 빨간 N이 할 일을 알려 줍니다.")]
    public void Only_the_last_reward_comes_with_the_message_that_the_missions_are_over(eMissionID mission, string message)
    {
        using var play = Headless.NewPlayer(seed: 1);
        StartMission(mission);
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        OpenWindow(eWindowType.Mission);

        GetListedMissions().First().OnClick_GetReward();

        Assert.True(WaitForMessage(message));
    }

    /// <summary>The battle goes on behind the window, and can complete the mission for stage 20.</summary>
    [Fact]
    public void A_reward_can_be_collected_at_once_when_its_mission_is_completed_while_the_window_is_open()
    {
        using var play = Headless.NewPlayer(seed: 1);
        StartMission(eMissionID.StageClear);
        OpenWindow(eWindowType.Mission);
        play.Step(1f);
        KitButton claimButton = GetListedMissions().First().Object.GetComponentsInChildren<KitButton>().Single();
        Assert.False(claimButton.IsEnabled);
        Player.SetClearedStageLevel(20);
        play.Step(1f);
        Assert.True(claimButton.IsEnabled);
    }

    /// <summary>Players who have cleared stage 20 before needn't do it again. For all others, the mission ends when they clear it.</summary>
    [Theory]
    [InlineData(19, false)]
    [InlineData(20, true)]
    public void The_mission_for_stage_20_is_completed_at_once_for_players_who_have_cleared_it(int highestStage, bool isCompletedAtOnce)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.SetClearedStageLevel(highestStage);
        StartMission(eMissionID.ItemReinforce);
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        OpenWindow(eWindowType.Mission);
        play.Step(1f);
        MissionRow finishedMission = GetListedMissions().First();
        finishedMission.OnClick_GetReward();
        Assert.False(finishedMission.Object.IsActive);
        play.Step(3f);
        Assert.Equal(0f, GetListedMissions().First(row => row.Object.IsActive).Object.LocalPosition.Y);    // there is no gap in place of the finished mission

        MissionInfo stageMission = CurrentMission;
        Assert.Equal((eMissionID.StageClear, isCompletedAtOnce), (stageMission.missionID, stageMission.completed));
        Player.SetClearedStageLevel(19);
        Assert.Equal(isCompletedAtOnce, stageMission.completed);
        Player.SetClearedStageLevel(20);
        Assert.True(stageMission.completed);
    }

    /// <summary>For later missions the arrow is enough. A touch on the mission still calls the guide.</summary>
    [Theory]
    [InlineData(eMissionID.SetQuestAuto, true)]
    [InlineData(eMissionID.HeroLevelUp, true)]
    [InlineData(eMissionID.StageClear, false)]
    public void The_guide_explains_only_the_first_missions_when_their_window_closes(eMissionID mission, bool isExplained)
    {
        using var player = new Newcomer();
        StartMission(mission);
        MissionManager.Instance.OnResult(eWindowType.Mission, eWindowResult.Close, MissionManager.Instance.Object);
        PlayOn(seconds: 1.4f);
        Assert.Equal(isExplained, GuideManager.Instance.IsShown());
    }

    /// <summary>
    /// Items are reinforced in a window. The guide waits until that window closes before she explains what to do with the finished mission.
    /// Players who collect its reward before that don't need the explanation, and must not hear one about the next mission instead.
    /// </summary>
    [Fact]
    public void The_guide_stays_away_when_the_reward_is_collected_before_she_can_speak()
    {
        using var player = new Newcomer();
        StartMission(eMissionID.ItemReinforce);
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, "");
        MissionManager.Instance.CompleteCurrentMission(showsToast: true);
        Assert.Equal(Locale.Text("미션을 완료했습니다. 보상을 받으세요."), ShownMessage);
        PlayOn(seconds: 1f);
        WindowManager.Instance.OnClick_Confirm();

        MissionManager.Instance.OnClick_Card();
        PlayOn(seconds: 1f);
        GetListedMissions().First().OnClick_GetReward();
        PlayOn(seconds: 2f);
        CloseWindows();
        PlayOn(seconds: 2f);
        Assert.Equal((eMissionID.StageClear, false), (MissionManager.Instance.GetCurrentMissionID(), GuideManager.Instance.IsShown()));
    }

    [Fact]
    public void The_guide_welcomes_a_new_player_who_can_pay_for_the_first_quest()
    {
        using var player = new Newcomer();
        Assert.False(GuideManager.Instance.IsShown());
        DataManager.Instance.UpdateAsset(eAssetType.Silver, Player.questData.questList[0].GetOpenPrice());
        PlayOn(seconds: 0.1f);
        Assert.True(GuideManager.Instance.IsShown());
        Assert.True(QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().First().FirstButton.GetRequiredComponent<PriceButton>().IsPayable);
    }

    [Fact]
    public void The_guide_explains_the_present_mission_when_a_player_comes_back()
    {
        using var player = new Newcomer();
        FinishMissionsBefore(eMissionID.HeroLevelUp);
        Player.SetHighestStageEver(eStageMode.Forest, 10);
        MissionManager.Instance.Init();
        Assert.True(GuideManager.Instance.IsShown());
    }

    [Fact]
    public void A_touch_on_the_first_mission_before_the_welcome_brings_the_welcome_only_once()
    {
        const string welcomeWord = "환영";

        using var player = new Newcomer();
        MissionManager.Instance.OnClick_Card();
        Assert.Contains(GuideManager.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text.Contains(welcomeWord, StringComparison.Ordinal));
        while (GuideManager.Instance.IsShown())
            GuideManager.Instance.OnClick_Guide();

        // The welcome usually comes when the player has the silver for the first quest.
        while (!DataManager.Instance.IsEnoughAsset(eAssetType.Silver, Player.questData.questList[0].GetOpenPrice()))
            PlayOn(seconds: 1f);
        PlayOn(seconds: 3f);
        Assert.False(GuideManager.Instance.IsShown());
        MissionManager.Instance.OnClick_Card();
        Assert.True(GuideManager.Instance.IsShown());
        Assert.DoesNotContain(GuideManager.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text.Contains(welcomeWord, StringComparison.Ordinal));
    }

    /// <summary>
    /// Many players go on playing before they collect a reward, and do what the next mission will ask for. To do the same again could be far too expensive.
    /// </summary>
    [Theory]
    [InlineData(eMissionID.RuneEquip)]
    [InlineData(eMissionID.Rebirth)]
    [InlineData(eMissionID.HeroReinforce)]
    [InlineData(eMissionID.HeroSkillLevelUp)]
    [InlineData(eMissionID.HeroPurchase)]
    [InlineData(eMissionID.HeroFormation)]
    [InlineData(eMissionID.ReQuestOpen)]
    [InlineData(eMissionID.ReSetQuestAuto)]
    [InlineData(eMissionID.HeroAutoLevelUp)]
    [InlineData(eMissionID.ArtifactAllocate)]
    public void What_was_done_before_a_mission_asks_for_it_counts(eMissionID mission)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo artifact = Player.userArtifactData.GetUnPurchasedArtifactList()[0];
        artifact.MarkAsPurchased();
        ItemInfo rune = ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!;
        InventoryManager.Instance.AddNewItem(rune);
        Player.heroData.GetHeroList().Find(hero => !hero.purchased)!.purchased = true;
        StartMission(mission);
        Assert.Equal(mission, MissionManager.Instance.GetCurrentMissionID());

        DoWhatMissionsAskFor(artifact);
        MissionManager.Instance.UpdateCurrentMission();
        Assert.True(CurrentMission.completed);
    }

    /// <summary>These tasks leave nothing behind by which the mission could see later that they were done.</summary>
    [Theory]
    [InlineData(eMissionID.HeroLevelUp, true)]
    [InlineData(eMissionID.ItemExtract, true)]
    [InlineData(eMissionID.DungeonClear, true)]
    [InlineData(eMissionID.BeginnerPvP, true)]
    [InlineData(eMissionID.ReQuestOpen, false)]    // A rebirth has closed the quest since then.
    public void A_task_that_was_done_before_its_turn_counts_also_after_a_restart(eMissionID mission, bool counts)
    {
        using var play = Headless.NewPlayer(seed: 1);
        StartMission(eMissionID.QuestOpen);
        MissionManager.Instance.CompleteIfCurrent(mission);
        Missions.LoadSave(Missions.ToJson());

        StartMission(mission);

        Assert.Equal((mission, counts), (CurrentMission.missionID, CurrentMission.completed));
    }

    /// <summary>No tab has a mark during the missions, so nothing else would lead to the armour.</summary>
    [Fact]
    public void Who_has_put_on_gear_early_is_still_led_to_the_armour_that_a_later_mission_brings()
    {
        using var play = Headless.NewPlayer(seed: 1);
        StartMission(eMissionID.HeroLevelUp);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.AutoEquipItem);

        Assert.True(CurrentMission.TryGiveReward());
        StartMission(eMissionID.AutoEquipItem);

        Assert.False(CurrentMission.completed);
    }

    static void DoWhatMissionsAskFor(UserArtifactInfo artifact)
    {
        while (!RuneInventoryManager.Instance.IsFull())
            RuneInventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!);
        artifact.SetAllocated(true);
        Player.SetHighestStageEver(eStageMode.Forest, 25);

        List<Hero> heroes = Player.heroData.GetHeroList();
        heroes.ForEach(hero => hero.purchased = true);
        var formation = new Formation();
        formation.PlaceStrongestHeroes();
        formation.Apply();
        heroes[0].IncreaseReinforceLevel(1);
        heroes[0].GetSkillList()[0].IncreaseLevel(1);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);

        QuestInfo firstQuest = Player.questData.questList[0];
        firstQuest.Open();
        firstQuest.SetAuto();
    }

    /// <summary>Each of these missions needs items that the mission before has paid. The player has got rid of these items.</summary>
    [Theory]
    [InlineData(eMissionID.AutoEquipItem)]
    [InlineData(eMissionID.RuneEquip)]
    [InlineData(eMissionID.HeroPromote)]
    public void A_touch_completes_a_mission_whose_items_are_gone(eMissionID mission)
    {
        using var play = Headless.NewPlayer(seed: 1);
        FinishMissionsBefore(mission);
        Missions.missionList[(int)mission - 1].TryGiveReward();
        MissionManager.Instance.UpdateCurrentMission();
        Assert.Equal(mission, MissionManager.Instance.GetCurrentMissionID());

        foreach (ItemInfo item in InventoryManager.Instance.GetItems().ToList())
            InventoryManager.Instance.RemoveItem(item);
        MissionManager.Instance.OnClick_Card();
        Assert.True(CurrentMission.completed);
    }

    [Fact]
    public void A_mission_that_asks_for_materials_is_completed_for_a_player_who_can_use_none()
    {
        using var play = Headless.NewPlayer(seed: 1);
        Hero archer = Player.heroData.GetHero(eUnitID.Marksman)!;
        InventoryManager.Instance.AddNewItem(ItemData.Instance.GetItem(eItemID.LeatherHat)!);
        ItemInfo hat = InventoryManager.Instance.GetItems()[0];
        archer.EquipFromBag(hat, archer.GetEquipmentSlotType(hat));
        StartMission(eMissionID.ItemReinforce);
        Assert.Equal((eMissionID.ItemReinforce, true), (CurrentMission.missionID, CurrentMission.completed));

        // The previous mission pays what promotes a hero, but this player owns none.
        FinishMissionsBefore(eMissionID.HeroPromote);
        Missions.missionList[(int)eMissionID.HeroPromote - 1].TryGiveReward();
        Player.heroData.GetHeroList().ForEach(hero => hero.purchased = false);
        MissionManager.Instance.UpdateCurrentMission();
        Assert.Equal((eMissionID.HeroPromote, true), (CurrentMission.missionID, CurrentMission.completed));
    }

    /// <summary>The reward of this mission is three items.</summary>
    [Theory]
    [InlineData(2, false, 2)]
    [InlineData(3, true, 0)]
    public void A_mission_pays_nothing_while_the_bag_lacks_room_for_the_whole_reward(int emptySlots, bool isPaid, int expectedEmptySlots)
    {
        using var play = Headless.NewPlayer(seed: 1);
        InventoryManager bag = InventoryManager.Instance;
        while (bag.GetEmptySlotCount() > emptySlots)
            bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Bow)!);

        MissionInfo mission = Missions.missionList[(int)eMissionID.SetQuestAuto];
        Assert.Equal((isPaid, isPaid), (mission.TryGiveReward(), mission.getReward));
        Assert.Equal(expectedEmptySlots, bag.GetEmptySlotCount());
    }

    /// <summary>The hero is reinforced ten levels at once, and the skill is raised in its own window instead of the hero's page.</summary>
    [Fact]
    public void Missions_that_ask_for_a_stronger_hero_accept_each_button_that_makes_one()
    {
        using var play = new ShellPlay();
        Hero hero = Player.heroData.GetAllHeroList()[0];
        play.GiveAsset(eAssetType.RebirthPoint, hero.GetReinforcePrice(10));
        play.GiveAsset(eAssetType.Gold, hero.GetSkillList()[0].GetLevelUpCost(10));

        StartMission(eMissionID.HeroReinforce);
        HeroUI.Instance.ShowHeroInfo(hero);
        play.Step(0.2f);
        PriceButton reinforceTenLevels = HeroInfoUI.Instance.Object.GetComponentsInChildren<PriceButton>().ElementAt(1);
        play.Touch(reinforceTenLevels.Object);
        MissionInfo reinforceMission = CurrentMission;
        Assert.Equal((eMissionID.HeroReinforce, true), (reinforceMission.missionID, reinforceMission.completed));

        reinforceMission.SetDone();
        MissionManager.Instance.UpdateCurrentMission();
        ShellPlay.Windows.Show(null, eWindowType.SkillInfo, hero.GetSkillList()[0], true);
        play.Step(0.5f);
        PriceButton raiseSkill = ShellPlay.Windows.GetTopWindow()!.GetComponentsInChildren<PriceButton>().Last();
        play.Touch(raiseSkill.Object);
        MissionInfo skillMission = CurrentMission;
        Assert.Equal((eMissionID.HeroSkillLevelUp, true), (skillMission.missionID, skillMission.completed));
    }

    static Headless StartBeforeLastTwoMissions()
    {
        var play = Headless.NewPlayer(seed: 1);
        foreach (MissionInfo mission in Missions.missionList.SkipLast(2))
            mission.SetDone();
        MissionManager.Instance.UpdateCurrentMission();
        return play;
    }

    /// <summary>The rows of the mission window, which must be open.</summary>
    static IEnumerable<MissionRow> GetListedMissions() =>
        WindowManager.Instance.GetTopWindow()!.GetComponentsInChildren<MissionRow>();

    static void PlayOn(float seconds)
    {
        const float frameTime = 1f / 30f;
        for (float elapsed = 0f; elapsed < seconds; elapsed += frameTime)
            World.Current.Step(frameTime);
    }
}
