/*
 * Checks how the missions are started, completed, paid, skipped and saved, in a game without a
 * screen that each test case sets up anew. Typically a test brings the player to a mission with
 * StartMission, acts through touches, managers or player data, and then reads CurrentMission, a
 * row of the window or a message. The state lives in the game's singletons and not in this class,
 * so the static properties look it up at each use. StartMission marks the earlier missions as done
 * but doesn't call TryGiveReward for them, so tests that need an earlier reward hand it out
 * themselves.
 */
using static Vellicor.Game.Tests.MissionProgress;

namespace Vellicor.Game.Tests;

/// <summary>Tests the missions, which lead new players through the game one after the other.</summary>
public sealed class MissionTests : IDisposable
{
    /// <summary>
    /// The tests look for these literal texts through WaitForMessage, so a new wording in the game
    /// must be repeated here.
    /// </summary>
    const string RewardWaits = "미션을 완료했습니다. 보상을 받으세요.";
    const string RewardHasCome = "보상을 받았습니다.";
    const string MissionsAreOver = "초보자 미션을 모두 완료했습니다!\r\n이제 일일 퀘스트와 빨간 N이 할 일을 알려 줍니다.";
    const string SentByMail = "아이템이 우편함으로 발송되었습니다.";

    /// <summary>The last mission that has a task.</summary>
    const eMissionID LastMission = eMissionID.BeginnerPvP;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so each case gets its own
    /// play, and Dispose ends it before the next case touches the same singletons.
    /// </summary>
    readonly ShellPlay play = new();

    /// <summary>
    /// A property and not a field, so that after Headless.StartPlayer the tests read the data of
    /// the player who was started last.
    /// </summary>
    static UserData Player => DataManager.Instance.userData;

    static MissionData Missions => Player.missionData;

    /// <summary>
    /// Looked up at each use, so it can be another mission after StartMission or a claimed reward.
    /// The tests use it only while a mission is still to be done.
    /// </summary>
    static MissionInfo CurrentMission => Missions.GetCurrentMission()!;

    static InventoryManager Bag => InventoryManager.Instance;

    public void Dispose() => play.Dispose();

    /// <summary>The main servers from 11 on have one mission less, in the middle of the list.</summary>
    [Theory]
    //          from  to server
    [InlineData(1,    1)]
    [InlineData(1,    11)]
    [InlineData(11,   1)]
    [InlineData(11,   11)]
    public void After_a_move_to_another_main_server_the_same_mission_is_completed(int oldServer, int newServer)
    {
        // The two lists differ in length, so a save that went by position would mark a neighbour.
        // From server 1 to 11, the old place of the last mission would hold the entry after it.
        // From 11 to 1, it would hold the one before it.
        Headless.StartPlayer(oldServer);
        Find(LastMission).completed = true;
        // The save must be taken before the next StartPlayer, because Missions then belongs to the
        // new player.
        string savedMissions = Missions.ToJson();

        Headless.StartPlayer(newServer);
        Missions.LoadSave(savedMissions);

        // Single also fails when a second mission is marked, so the mark must have moved without
        // leaving another behind.
        MissionInfo completedMission = Assert.Single(Missions.missionList, mission => mission.completed);
        Assert.Equal(LastMission, completedMission.missionID);
    }

    /// <summary>
    /// The two cases sit on either side of the border: 10 is the last main server with the mission,
    /// 11 the first without it.
    /// </summary>
    [Theory]
    //          main server  has mission
    [InlineData(10,          true)]
    [InlineData(11,          false)]
    public void Only_the_older_main_servers_have_a_mission_for_the_free_game_speed(int mainServer, bool hasMission)
    {
        Headless.StartPlayer(mainServer);

        Assert.Equal(hasMission, Missions.missionList.Exists(mission => mission.missionID == eMissionID.FreeGameSpeedUse));
    }

    [Fact]
    public void Who_passes_all_missions_gets_the_rewards_that_he_hasnt_collected_by_mail()
    {
        StartMission(LastMission);
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        // Copied into a list at once. A lazy query would run only in the assertions, after the
        // skip, when the rewards may no longer count as uncollected.
        List<AssetInfoClass> waitingRewards = [.. Missions.missionList.Where(mission => !mission.getReward).SelectMany(mission => mission.rewardList)];
        // Only the mail that the skip sends may be compared below.
        Player.mailData.mailList.Clear();

        MissionManager.Instance.SkipAllMissions();

        IEnumerable<AssetInfoClass> mailedRewards = Player.mailData.mailList.SelectMany(mail => mail.assetList);
        // Without this check, two empty sequences would be equal, and the test would pass without
        // any reward.
        Assert.NotEmpty(waitingRewards);
        // The amounts are compared one by one, so the mail must also keep the order of the
        // missions.
        Assert.Equal(waitingRewards.Select(reward => reward.amount), mailedRewards.Select(reward => reward.amount));
    }

    [Fact]
    public void After_the_missions_the_card_of_the_daily_quest_takes_the_place_of_the_missions_card()
    {
        StartMission(LastMission);
        Player.dailyQuestData.UpdateNow();
        // A card without width counts as hidden. The look beforehand proves that the skip has
        // hidden it, and that it wasn't missing from the start.
        bool isMissionShownBefore = MissionManager.Instance.CardBox.Width > 0f;

        MissionManager.Instance.SkipAllMissions();

        Assert.True(isMissionShownBefore);
        Assert.Equal(0f, MissionManager.Instance.CardBox.Width);
        Assert.True(DailyQuestNotice.Instance.IsShown());
    }

    [Fact]
    public void The_guide_leaves_when_the_player_passes_all_missions()
    {
        StartMission(eMissionID.HeroLevelUp);
        GuideManager.Instance.Show(eGuideStep.HeroLevelUp1);

        MissionManager.Instance.SkipAllMissions();

        Assert.False(GuideManager.Instance.IsShown());
    }

    /// <summary>The server says who has played before, with another account.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_players_who_know_the_game_already_can_pass_all_missions(bool knowsGame)
    {
        StartForPlayer(knowsGame);

        OpenWindow(eWindowType.Mission);

        Assert.Equal(knowsGame, Window.GetVisibleTexts().Contains(Locale.Text(Captions.SkipMissions)));
    }

    /// <summary>
    /// Cancel leads back to the window of missions, which stays open. OK closes it together with
    /// the question.
    /// </summary>
    [Theory]
    //          answer           passes all
    [InlineData(Captions.Cancel, false)]
    [InlineData(Captions.OK,     true)]
    public void Before_the_player_passes_all_missions_he_is_asked_whether_he_is_sure(string answer, bool passesAll)
    {
        StartForPlayer(knowsGame: true);
        OpenWindow(eWindowType.Mission);

        Touch(Captions.SkipMissions);
        Touch(answer);

        Assert.Equal(passesAll, MissionManager.Instance.AreAllMissionsDone());
        Assert.Equal(passesAll ? eWindowType.None : eWindowType.Mission, ShownWindow);
        // For Cancel, the expected result is false, so the wait has to end without the message.
        Assert.Equal(passesAll, WaitForMessage(SentByMail));
    }

    [Fact]
    public void A_completed_mission_tells_the_player_that_its_reward_waits()
    {
        // This test completes the mission through CompleteIfCurrent because it wants the message.
        // Other tests pass showsToast: false to keep it away from what they check.
        StartMission(eMissionID.HeroLevelUp);

        MissionManager.Instance.CompleteIfCurrent(eMissionID.HeroLevelUp);

        Assert.True(WaitForMessage(RewardWaits));
    }

    [Fact]
    public void The_window_lists_the_last_mission_alone_and_closes_with_its_reward()
    {
        StartMission(LastMission);
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        OpenMissions();
        int listedMissions = Window.GetComponentsInChildren<MissionRow>().Count();

        Touch(Captions.Claim);
        Wait(seconds: 3f);

        // The earlier missions are done and leave the list, and the entry that marks the end gets
        // no row. So one row remains.
        Assert.Equal(1, listedMissions);
        Assert.NotEqual(eWindowType.Mission, ShownWindow);
    }

    [Theory]
    //          mission                      message
    [InlineData(eMissionID.ArtifactAllocate, RewardHasCome)]
    [InlineData(LastMission,                 MissionsAreOver)]
    public void Only_the_last_reward_comes_with_the_message_that_the_missions_are_over(eMissionID mission, string message)
    {
        StartMission(mission);
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        OpenMissions();

        FindRow(mission).Touch(Captions.Claim);

        Assert.True(WaitForMessage(message));
    }

    /// <summary>The battle goes on behind the window, and can complete the mission for stage 20.</summary>
    [Fact]
    public void A_reward_can_be_collected_at_once_when_its_mission_is_completed_while_the_window_is_open()
    {
        StartMission(eMissionID.StageClear);
        OpenMissions();
        // Read before the stage is cleared, because only the change from disabled to enabled shows
        // that the open window has noticed the progress.
        bool canClaimBefore = FindRow(eMissionID.StageClear).FindButton(Captions.Claim).IsEnabled;

        Player.SetClearedStageLevel(20);
        Wait(seconds: 1f);

        Assert.False(canClaimBefore);
        Assert.True(FindRow(eMissionID.StageClear).FindButton(Captions.Claim).IsEnabled);
    }

    [Fact]
    public void When_a_reward_is_collected_the_next_mission_takes_its_place_in_the_list()
    {
        StartMission(eMissionID.ItemReinforce);
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        OpenMissions();
        // The finished mission is the first one not done yet, so its row stands at the top. The
        // next row must end at exactly this height, which is why the test waits before it
        // compares.
        float topOfList = FindRow(eMissionID.ItemReinforce).Object.LocalPosition.Y;

        FindRow(eMissionID.ItemReinforce).Touch(Captions.Claim);
        Wait(seconds: 3f);

        Assert.DoesNotContain(Find(eMissionID.ItemReinforce).title, Window.GetVisibleTexts());
        Assert.Equal(topOfList, FindRow(eMissionID.StageClear).Object.LocalPosition.Y);
    }

    [Theory]
    //          highest stage  completed
    [InlineData(19,            false)]
    [InlineData(20,            true)]
    public void The_mission_for_stage_20_is_completed_at_once_for_players_who_have_cleared_it_before(int highestStage, bool isCompleted)
    {
        // The stage is cleared before the mission starts, so the start itself must look at the
        // progress. The next test turns this order round, and there the clearing must complete the
        // mission.
        Player.SetClearedStageLevel(highestStage);

        StartMission(eMissionID.StageClear);

        Assert.Equal(isCompleted, CurrentMission.completed);
    }

    [Theory]
    //          cleared stage  completed
    [InlineData(19,            false)]
    [InlineData(20,            true)]
    public void The_mission_for_stage_20_is_completed_when_the_player_clears_it(int clearedStage, bool isCompleted)
    {
        StartMission(eMissionID.StageClear);

        Player.SetClearedStageLevel(clearedStage);

        Assert.Equal(isCompleted, CurrentMission.completed);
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
    public void A_mission_is_completed_at_once_if_the_player_has_done_its_task_before(eMissionID mission)
    {
        // Must come first. A player who lacks what a mission needs has it completed at once, and
        // the check for isCompletedWithoutTask would fail.
        OwnWhatMissionsNeed();
        StartMission(mission);
        bool isCompletedWithoutTask = CurrentMission.completed;

        DoWhatMissionsAskFor();
        // The second start makes the mission manager look at the current mission again, now that
        // the tasks are done.
        StartMission(mission);

        Assert.False(isCompletedWithoutTask);
        // Completing a mission doesn't move on to the next one. It stays current until it is done,
        // so the check below reads the mission that was meant.
        Assert.Equal(mission, CurrentMission.missionID);
        Assert.True(CurrentMission.completed);
    }

    /// <summary>The open window shows the next reward, so the message that the last one has come stays alone.</summary>
    [Fact]
    public void Who_collects_a_reward_isnt_told_that_the_next_one_waits_for_something_done_before()
    {
        StartMission(eMissionID.ArtifactAllocate);
        // The last mission isn't current here, so this call doesn't complete it yet. It is
        // remembered, and the mission is completed when its turn comes after the claim below.
        MissionManager.Instance.CompleteIfCurrent(LastMission);    // too early
        MissionManager.Instance.CompleteCurrentMission(showsToast: false);
        OpenMissions();

        FindRow(eMissionID.ArtifactAllocate).Touch(Captions.Claim);

        Assert.False(WaitForMessage(RewardWaits));
        Assert.True(FindRow(LastMission).FindButton(Captions.Claim).IsEnabled);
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
        // Any of the tested missions comes later than this one, so CompleteIfCurrent meets each of
        // them before its turn.
        StartMission(eMissionID.QuestOpen);
        MissionManager.Instance.CompleteIfCurrent(mission);
        // Writing and reading the save stands for the restart. What was remembered about the early
        // task must be part of the JSON to survive it.
        Missions.LoadSave(Missions.ToJson());

        StartMission(mission);

        Assert.Equal(mission, CurrentMission.missionID);
        Assert.Equal(counts, CurrentMission.completed);
    }

    /// <summary>No tab has a mark during the missions, so nothing else would lead to the armour.</summary>
    [Fact]
    public void Who_has_put_on_gear_early_is_still_led_to_the_armour_that_a_later_mission_brings()
    {
        StartMission(eMissionID.HeroLevelUp);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.AutoEquipItem);

        // Must happen before the next start, while CurrentMission is still HeroLevelUp, whose
        // reward is the armour. With new armour to put on, the gear put on earlier no longer
        // counts for AutoEquipItem.
        CurrentMission.TryGiveReward();    // the armour
        StartMission(eMissionID.AutoEquipItem);

        Assert.False(CurrentMission.completed);
    }

    /// <summary>Each of these missions needs items that the mission before it has paid.</summary>
    [Theory]
    [InlineData(eMissionID.AutoEquipItem)]
    [InlineData(eMissionID.RuneEquip)]
    [InlineData(eMissionID.HeroPromote)]
    public void A_touch_on_the_mission_completes_it_when_the_player_has_thrown_away_what_it_needs(eMissionID mission)
    {
        // CollectRewardBefore takes the entry at index (int)mission - 1, so the numbers of
        // eMissionID must agree with the positions in this player's list up to that mission.
        CollectRewardBefore(mission);
        StartMission(mission);
        bool isCompletedBefore = CurrentMission.completed;

        // The start has already found the items, so the mission is open. Only the touch on the
        // card makes the game look again and find that they are gone.
        Bag.GetItems().Clear();
        Touch(MissionManager.Instance.Card);

        Assert.False(isCompletedBefore);
        Assert.Equal(mission, CurrentMission.missionID);
        Assert.True(CurrentMission.completed);
    }

    [Fact]
    public void The_mission_to_reinforce_an_item_is_completed_at_once_for_a_player_without_materials()
    {
        Hero archer = Player.heroData.GetHero(eUnitID.Marksman)!;
        // The hat gives him something to reinforce, so only the missing materials can be the
        // reason why the mission is completed.
        archer.Wear(Own(eItemID.LeatherHat));

        StartMission(eMissionID.ItemReinforce);

        Assert.Equal(eMissionID.ItemReinforce, CurrentMission.missionID);
        Assert.True(CurrentMission.completed);
    }

    [Fact]
    public void The_mission_to_promote_a_hero_is_completed_at_once_for_a_player_without_a_hero_who_could_be_promoted()
    {
        CollectRewardBefore(eMissionID.HeroPromote);
        // The reward is already collected, so the items for a promotion are there, and only the
        // heroes are missing.
        Player.heroData.GetHeroList().ForEach(hero => hero.purchased = false);

        StartMission(eMissionID.HeroPromote);

        Assert.Equal(eMissionID.HeroPromote, CurrentMission.missionID);
        Assert.True(CurrentMission.completed);
    }

    /// <summary>The reward of this mission is a sword, a staff and a bow.</summary>
    [Theory]
    //          empty slots  paid   empty slots afterwards
    [InlineData(2,           false, 2)]
    [InlineData(3,           true,  0)]
    public void A_mission_pays_nothing_while_the_bag_lacks_room_for_the_whole_reward(int emptySlots, bool isPaid, int emptySlotsAfterwards)
    {
        // Each bow must take a slot of its own, or this loop wouldn't end.
        while (Bag.GetEmptySlotCount() > emptySlots)
            Own(eItemID.Bow);

        // Asks for the reward directly, without completing the mission first. It has three items:
        // with 2 free slots nothing is paid and 2 stay free, with 3 all are paid and 0 stay free.
        // A part of the reward is never handed out.
        Find(eMissionID.SetQuestAuto).TryGiveReward();

        Assert.Equal(isPaid, Find(eMissionID.SetQuestAuto).getReward);
        Assert.Equal(emptySlotsAfterwards, Bag.GetEmptySlotCount());
    }

    [Fact]
    public void The_mission_to_reinforce_a_hero_also_accepts_the_button_for_ten_levels()
    {
        Hero hero = Player.heroData.GetAllHeroList()[0];
        long priceOfTenLevels = hero.GetReinforcePrice(10);
        // Exactly the price of ten levels, which also serves below to find the button. Single
        // fails if no button or more than one has this price.
        Own(eAssetType.RebirthPoint, priceOfTenLevels);
        StartMission(eMissionID.HeroReinforce);
        HeroUI.Instance.ShowHeroInfo(hero);
        Wait(seconds: 0.2f);

        Touch(HeroInfoUI.Instance.Object.GetComponentsInChildren<PriceButton>().Single(button => button.Price == priceOfTenLevels));

        Assert.Equal(10, hero.reinforceLevel);
        Assert.True(CurrentMission.completed);
    }

    /// <summary>The mission's arrow leads to the same button on the hero's page.</summary>
    [Fact]
    public void The_mission_to_raise_a_skill_also_accepts_the_button_in_the_skills_own_window()
    {
        SkillData skill = Player.heroData.GetAllHeroList()[0].GetSkillList()[0];
        // Kept as a number, because the touch changes the level in the same skill object that the
        // window received.
        int previousLevel = skill.level;
        Own(eAssetType.Gold, skill.GetLevelUpCost(10));
        StartMission(eMissionID.HeroSkillLevelUp);
        WindowManager.Instance.Show(caller: null, eWindowType.SkillInfo, skill, true);
        Wait(seconds: 0.5f);

        Touch(Window.GetComponentsInChildren<PriceButton>().Last());

        Assert.True(skill.level > previousLevel);
        Assert.True(CurrentMission.completed);
    }

    /// <summary>
    /// The mission must be in the list of the player's server. FreeGameSpeedUse, for example, is
    /// missing from main server 11 on.
    /// </summary>
    static MissionInfo Find(eMissionID id) => Missions.missionList.Find(mission => mission.missionID == id)!;

    /// <summary>Starts the missions, and lets the server say whether the player knows the game already.</summary>
    void StartForPlayer(bool knowsGame)
    {
        StartMission(eMissionID.HeroLevelUp);
        // Init runs before the server's answer, as at a start of the game. The answer then decides
        // whether the window offers to skip the missions.
        MissionManager.Instance.Init();
        play.Server.Answer(eServerAPIType.CheckPassableQuest, new CheckQuestPassableInfoClass { canQuestPass = knowsGame });
    }

    static void OpenMissions()
    {
        OpenWindow(eWindowType.Mission);
        Wait(seconds: 0.4f);    // until the window has reached its size
    }

    /// <summary>The row of a mission in its window, which must be open.</summary>
    static MissionRow FindRow(eMissionID mission) => Window.Find<MissionRow>(Find(mission).title);

    /// <summary>Gives the player the reward of the mission that comes before another one.</summary>
    static void CollectRewardBefore(eMissionID mission) => Missions.missionList[(int)mission - 1].TryGiveReward();

    /// <summary>An artifact, a rune and a new hero. Without them, some missions are completed at once.</summary>
    static void OwnWhatMissionsNeed()
    {
        // DoWhatMissionsAskFor later allocates the first artifact that is purchased but not
        // allocated, so one must be owned by then.
        Player.userArtifactData.GetUnPurchasedArtifactList()[0].MarkAsPurchased();
        Own(eItemID.RareRune1, eItemQuality.B);
        Player.heroData.GetHeroList().Find(hero => !hero.purchased)!.purchased = true;
    }

    static void DoWhatMissionsAskFor()
    {
        while (!RuneInventoryManager.Instance.IsFull())
            RuneInventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!);
        Player.userArtifactData.GetUnAllocatedArtifactList()[0].SetAllocated(true);
        // No rebirth is played here. The highest stage ever reached is what the Rebirth mission
        // can find afterwards.
        Player.SetHighestStageEver(eStageMode.Forest, 25);

        List<Hero> heroes = Player.heroData.GetHeroList();
        // The heroes must be purchased before the formation is filled, so that there are enough to
        // choose from.
        heroes.ForEach(hero => hero.purchased = true);
        var formation = new Formation();
        formation.PlaceStrongestHeroes();
        formation.Apply();
        heroes[0].IncreaseReinforceLevel(1);
        heroes[0].GetSkillList()[0].IncreaseLevel(1);
        // The buff lasts an hour, so it is still running when the mission is checked.
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);

        QuestInfo firstQuest = Player.questData.questList[0];
        // The quest is opened first and then set to run by itself, in the order in which
        // ReQuestOpen and ReSetQuestAuto ask for it.
        firstQuest.Open();
        firstQuest.SetAuto();
    }
}
