using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class MissionTests
{
    /// <summary>The main servers from 11 on lack one mission. Accounts may move between main servers.</summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(1, 11)]
    [InlineData(11, 1)]
    [InlineData(11, 11)]
    public void Progress_moves_with_the_account(int from, int to)
    {
        string saved;
        using (Headless.NewPlayer(seed: 1, mainServer: from))
        {
            MissionData missions = DataManager.Instance.userData.missionData;
            missions.missionList.Find(mission => mission.missionID == eMissionID.BeginnerPvP)!.completed = true;
            saved = missions.ToJson();
        }
        using var play = Headless.NewPlayer(seed: 1, mainServer: to);
        DataManager.Instance.userData.missionData.SetData(saved);
        Assert.Equal(eMissionID.BeginnerPvP, Assert.Single(DataManager.Instance.userData.missionData.missionList, mission => mission.completed).missionID);
    }

    static Headless BeforeTheLastTwo()
    {
        var play = Headless.NewPlayer(seed: 1);
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.SkipLast(2))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        return play;
    }

    [Fact]
    public void Passing_all_missions_mails_what_was_not_collected()
    {
        using Headless play = BeforeTheLastTwo();
        Assert.Equal(eMissionID.BeginnerPvP, MissionManager.Instance.GetCurrentMissionID());
        MissionManager.Instance.SetCompleteCurrentMission(showToolTip: false);    // its reward waits
        MissionManager.Instance.PassAllMission();
        Assert.True(MissionManager.Instance.CompletedAllMission());
        Assert.Equal([30, 1000], DataManager.Instance.userData.mailData.mailList.Select(mail => mail.assetList[0].amount));
    }

    [Fact]
    public void The_window_names_only_rewards_that_it_pays_and_closes_after_the_last()
    {
        using Headless play = BeforeTheLastTwo();
        MissionManager.Instance.SetCompleteCurrentMission(showToolTip: false);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Mission);
        play.Step(1f);
        Assert.Single(MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<MissionItem>()).OnClick_GetReward();
        play.Step(3f);
        Assert.False(MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.Mission));
    }

    /// <summary>Who has climbed to 30 once need not clear stage 20 again; for others the next stage from there on counts.</summary>
    [Theory]
    [InlineData(29, false)]
    [InlineData(30, true)]
    public void The_mission_for_stage_20_ends_on_arrival_from_a_record_of_30_on(int record, bool isDone)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserData user = DataManager.Instance.userData;
        user.SetClearedStageLevel(record);
        foreach (MissionInfo mission in user.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.ItemReinforce))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        MissionManager.Instance.SetCompleteCurrentMission(showToolTip: false);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Mission);
        play.Step(1f);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<MissionItem>().First().OnClick_GetReward();
        play.Step(3f);
        MissionInfo stages = user.missionData.GetCurrentMission()!;
        Assert.Equal((eMissionID.StageClear, isDone), (stages.missionID, stages.completed));
        user.SetClearedStageLevel(19);
        Assert.Equal(isDone, stages.completed);
        user.SetClearedStageLevel(20);
        Assert.True(stages.completed);
    }

    /// <summary>After the first two missions the arrow is enough; a touch on the mission still explains it.</summary>
    [Theory]
    [InlineData(eMissionID.SetQuestAuto, true)]
    [InlineData(eMissionID.HeroLevelUp, true)]
    [InlineData(eMissionID.StageClear, false)]
    public void The_guide_follows_the_window_of_the_first_missions(eMissionID current, bool follows)
    {
        using var player = new Newcomer();
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != current))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        MissionManager.Instance.OnResult(eMessageBoxType.Mission, eMessageBoxResult.Close, MissionManager.Instance.Object);
        Live(seconds: 1.4f);
        Assert.Equal(follows, GuideManager.Instance.IsShow());
    }

    /// <summary>Gear is reinforced in a window, and the guide waits until it closes to explain the end of a mission.</summary>
    [Fact]
    public void Whoever_takes_a_reward_at_once_hears_nothing_of_the_next_mission_instead()
    {
        using var player = new Newcomer();
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.ItemReinforce))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.SimpleOK, "");
        MissionManager.Instance.SetCompleteCurrentMission(showToolTip: true);
        Live(seconds: 1f);
        MessageBoxManager.Instance.OnClick_Confirm();
        MissionManager.Instance.OnClick_Item();
        Live(seconds: 1f);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<MissionItem>().First().OnClick_GetReward();
        Live(seconds: 2f);
        MessageBoxManager.Instance.CloseAll();
        Live(seconds: 2f);
        Assert.Equal((eMissionID.StageClear, false), (MissionManager.Instance.GetCurrentMissionID(), GuideManager.Instance.IsShow()));
    }

    [Fact]
    public void Whoever_asks_for_the_first_mission_before_the_welcome_is_welcomed_first_and_only_once()
    {
        using var player = new Newcomer();
        MissionManager.Instance.OnClick_Item();
        Assert.Contains(GuideManager.Instance.Object.GetComponentsInChildren<Label>(), label => label.Text.Contains("환영", StringComparison.Ordinal));
        while (GuideManager.Instance.IsShow())
            GuideManager.Instance.OnClick_Guide();
        while (!DataManager.Instance.IsEnoughAsset(eAssetType.Silver, DataManager.Instance.userData.questData.questList[0].GetQuestOpenAmount()))
            Live(seconds: 1f);
        Live(seconds: 3f);
        Assert.False(GuideManager.Instance.IsShow());
    }

    static void Live(float seconds)
    {
        for (float lived = 0f; lived < seconds; lived += 1f / 30f)
            World.Current.Step(1f / 30f);
    }

    /// <summary>Whoever goes on playing before taking the last reward is asked for what has just been done, and the next of its kind may be far too dear.</summary>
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
    public void What_was_done_before_it_is_asked_for_counts(eMissionID asked)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserData user = DataManager.Instance.userData;
        UserArtifactInfo scroll = user.userArtifactData.GetUnPurchasedArtifactList()[0];
        scroll.DoPurchase();
        ItemInfo rune = ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!;
        InventoryManager.Instance.AddNewItem(rune);
        user.userCharacterData.GetCharacterList().Find(hero => !hero.purchased)!.purchased = true;
        foreach (MissionInfo mission in user.missionData.missionList.TakeWhile(mission => mission.missionID != asked))
            mission.SetDone();
        MissionManager.Instance.UpdateInfo();
        Assert.Equal(asked, MissionManager.Instance.GetCurrentMissionID());

        while (!RuneInventoryManager.Instance.IsFullInventory())
            RuneInventoryManager.Instance.AddItem(ItemData.Instance.GetItem(eItemID.RareRune1, eItemQuality.B)!);
        scroll.SetAllocated(true);
        user.SetClearedRealMaxStageLevel(eStageMode.Forest, 25);
        user.userCharacterData.GetCharacterList().ForEach(hero => hero.purchased = true);
        var team = new Formation();
        team.SetAutoPosition();
        team.Apply();
        user.userCharacterData.GetCharacterList()[0].IncreaseReinforceLevel(1);
        user.userCharacterData.GetCharacterList()[0].GetSkillList()[0].DoIncreaseLevel(1);
        BuffManager.Instance.AddBuff(eBuffMenuType.AutoLevelUp, Util.HourSeconds, is3xSpeed: false);
        user.questData.questList[0].DoOpen();
        user.questData.questList[0].SetAuto();
        MissionManager.Instance.UpdateInfo();
        Assert.True(user.missionData.GetCurrentMission()!.completed);
    }

    /// <summary>The last mission has paid with what the next one takes, and the player has taken it apart.</summary>
    [Theory]
    [InlineData(eMissionID.AutoEquipItem)]
    [InlineData(eMissionID.RuneEquip)]
    [InlineData(eMissionID.HeroPromote)]
    public void Nobody_waits_at_a_mission_for_which_all_is_gone(eMissionID asked)
    {
        using var play = Headless.NewPlayer(seed: 1);
        MissionData missions = DataManager.Instance.userData.missionData;
        foreach (MissionInfo mission in missions.missionList.TakeWhile(mission => mission.missionID != asked))
            mission.SetDone();
        missions.missionList[(int)asked - 1].DoGetReward();
        MissionManager.Instance.UpdateInfo();
        Assert.Equal(asked, MissionManager.Instance.GetCurrentMissionID());
        foreach (ItemInfo item in InventoryManager.Instance.GetItemDataList().ToList())
            InventoryManager.Instance.RemoveItem(item);
        MissionManager.Instance.OnClick_Item();
        Assert.True(missions.GetCurrentMission()!.completed);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void A_mission_pays_all_or_nothing(int freeSlots, bool pays)
    {
        using var play = Headless.NewPlayer(seed: 1);
        InventoryManager bag = InventoryManager.Instance;
        while (bag.GetEmptySlotCount() > freeSlots)
            bag.AddNewItem(ItemData.Instance.GetItem(eItemID.Bow)!);
        MissionInfo mission = DataManager.Instance.userData.missionData.missionList[(int)eMissionID.SetQuestAuto];
        Assert.Equal((pays, pays), (mission.DoGetReward(), mission.getReward));
        Assert.Equal(pays ? 0 : freeSlots, bag.GetEmptySlotCount());
    }

    /// <summary>The first one by ten levels at once, the other in the skill's own window.</summary>
    [Fact]
    public void However_a_hero_is_strengthened_the_mission_that_asks_for_it_is_done()
    {
        using var play = new ShellPlay();
        UserData user = DataManager.Instance.userData;
        UserCharacterInfo hero = user.userCharacterData.GetAllCharacterList()[0];
        play.GiveAsset(eAssetType.RebirthPoint, hero.GetAmountHonorForReinforce(10));
        play.GiveAsset(eAssetType.Gold, hero.GetSkillList()[0].GetLevelUpCost(10));
        foreach (MissionInfo mission in user.missionData.missionList.TakeWhile(mission => mission.missionID != eMissionID.HeroReinforce))
            mission.SetDone();

        MissionManager.Instance.UpdateInfo();
        HeroUI.Instance.ShowHeroInfo(hero);
        play.Step(0.2f);
        play.Touch(HeroInfoUI.Instance.Object.GetComponentsInChildren<PriceButton>().ElementAt(1).Object);
        MissionInfo reinforce = user.missionData.GetCurrentMission()!;
        Assert.Equal((eMissionID.HeroReinforce, true), (reinforce.missionID, reinforce.completed));

        reinforce.SetDone();
        MissionManager.Instance.UpdateInfo();
        ShellPlay.Windows.Show(null, eMessageBoxType.SkillInfo, hero.GetSkillList()[0], true);
        play.Step(0.5f);
        play.Touch(ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<PriceButton>().Last().Object);
        MissionInfo skill = user.missionData.GetCurrentMission()!;
        Assert.Equal((eMissionID.HeroSkillLevelUp, true), (skill.missionID, skill.completed));
    }
}
