using static Vellicor.Game.eMissionID;

namespace Vellicor.Game;

/// <summary>Tells all rooms which beginner's mission is current, takes the news that it is done, and shows it on the battle picture.</summary>
public sealed class MissionManager : SingletonMono_Destroyable<MissionManager>, iMessageBox, iWWWResult
{
    /// <summary>Players who have cleared this Forest stage know PvP.</summary>
    const int StageOfSkilledPlayers = 300;

    const float GuideDelay = 1f;

    NoticeCard main = null!;    // bound by Build
    MissionInfo? currentMission;
    DelayedCall? laterGuide;
    bool canPassQuest, isWelcomed;

    /// <summary>Whether the guide still has to welcome a new player, who first sees the party fight.</summary>
    bool isWelcomeDue;

    [Hud(eHudPlace.Mission)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(MissionManager), World.Current.Root);
        MissionManager manager = root.AddComponent<MissionManager>();
        manager.main = NoticeCard.Build(root, manager.OnClick_Item);
        manager.main.Object.SetActive(false);
        return root;
    }

    /// <summary>When the player enters the stage ladder.</summary>
    public void Init()
    {
        UpdateInfo();
        if (DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) > 1)
            ShowQuestGuide();
        else
            isWelcomeDue = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.CheckPassableQuest);
    }

    /// <summary><see cref="Max"/> when there is none, also while the reward of one waits.</summary>
    public eMissionID GetCurrentMissionID() => currentMission is { completed: false } mission ? mission.missionID : Max;

    /// <summary>Where the mission stands on the canvas.</summary>
    internal Rect CardBox => main.Object.IsActive ? main.Object.GetCanvasBounds() : default;

    public bool CompletedAllMission() => currentMission is null;

    /// <summary>The server lets players with some experience skip the missions.</summary>
    public bool CanPassableQuest() => canPassQuest;

    public void SetCompleteCurrentMission(bool showToolTip)
    {
        if (currentMission is null)
            return;
        currentMission.completed = true;
        if (showToolTip)
            Toast.Show("미션을 완료했습니다. 보상을 받으세요.");
        CallAfter(0.1f, UpdateInfo);
        CallAfter(0.3f, ShowQuestGuide);
    }

    /// <summary>Looks which mission comes next, and ends it at once when its task is done already.</summary>
    public void UpdateInfo()
    {
        currentMission = DataManager.Instance.userData.missionData.GetCurrentMission();
        bool wasShown = main.Object.ActiveSelf;
        main.Object.SetActive(currentMission is not null);
        if (currentMission is not { } mission)
        {
            SelectArrow.Instance.DoHide();
            if (wasShown)
                DailyQuestAlramUI.Instance.Show();    // it takes the place of the missions
            return;
        }
        if (mission.missionID == FreeGameSpeedUse)
            mission.completed = true;
        ShowCard(mission);
        if (mission.completed)
            SelectArrow.Instance.DoHide();
        else if (IsDoneAlready(mission.missionID))
            SetCompleteCurrentMission(showToolTip: true);
        else
            Point(MissionPlace.Get(mission.missionID));
    }

    public void PassAllMission()
    {
        DataManager.Instance.userData.missionData.PassAllMission();
        UpdateInfo();
        GuideManager.Instance.SetHide();
    }

    /// <summary>
    /// Explains the first missions, and some of their ends. It waits until another battle is over and neither a window nor the chat is open,
    /// but not for the next mission.
    /// </summary>
    public void ShowQuestGuide()
    {
        laterGuide?.Cancel();
        MissionInfo? explained = currentMission;
        if (GameManager.Instance.GetCurrentGameType() != eGameType.Stage || MessageBoxManager.Instance.IsActiveMessageBox() || ChatManager.Instance.IsShow())
            laterGuide = CallAfter(GuideDelay, () =>
            {
                if (currentMission == explained)
                    ShowQuestGuide();
            });
        // The game would wait for a reader.
        else if (currentMission is { } mission && GameManager.Instance.hasScreen)
        {
            isWelcomed = true;
            GuideManager.Instance.Show(GuideOf(mission));
        }
    }

    // Not a routine: another battle hides the mission's card, and that ends all routines of this component.
    protected override void OnFrame()
    {
        if (isWelcomeDue)
            WelcomeOnceFirstQuestIsPayable();
    }

    void WelcomeOnceFirstQuestIsPayable()
    {
        bool isAtFirstMission = GetCurrentMissionID() == QuestOpen;
        long price = DataManager.Instance.userData.questData.questList[0].GetQuestOpenAmount();
        if (isAtFirstMission && !DataManager.Instance.IsEnoughAsset(eAssetType.Silver, price))
            return;

        isWelcomeDue = false;
        if (isAtFirstMission && !isWelcomed)
        {
            QuestUI.Instance.UpdateAll();    // time stands still while the guide speaks, and the button that it shows would stay grey
            ShowQuestGuide();
        }
    }

    public void OnClick_Item()
    {
        if (currentMission is not { } mission || CharacterInventoryUI.Instance.IsShow())
            return;
        SoundManager.PlayButtonClick();
        MissionPlace place = MissionPlace.Get(mission.missionID);
        if (mission.completed)
            MessageBoxManager.Instance.Show(this, eMessageBoxType.Mission);
        else
        {
            // Whoever asks before the welcome hears it now, not after the answer.
            laterGuide?.Cancel();
            GuideManager.Instance.Show(mission.missionID == QuestOpen && isWelcomed ? eGuideStep.QuestOpen1 : GuideOf(mission));
            isWelcomed = true;
            if (place.Menu != eMainManu.Max)
                MainMenu.Instance.ShowMenu(place.Menu, reload: false);
        }
    }

    /// <summary>The mission window has closed: what comes next is pointed at, and the first two are explained as well.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType != eMessageBoxType.Mission)
            return;
        UpdateInfo();
        if (GetCurrentMissionID() is SetQuestAuto or HeroLevelUp)
            CallAfter(0.5f, ShowQuestGuide);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.CheckPassableQuest && data is CheckQuestPassableInfoClass answer)
            canPassQuest = answer.canQuestPass;
    }

    void ShowCard(MissionInfo mission)
    {
        main.HasReward = mission.completed;
        main.Title = mission.completed ? $"[{Locale.Text("완료")}] {mission.title}"
            : mission.missionID == HeroPromote && HeroToPromote is { } hero ? Phrase.WithNote(mission.title, hero.GetHeroName())
            : mission.title;
    }

    /// <summary>The material that the missions have given fits only some.</summary>
    static UserCharacterInfo? HeroToPromote
    {
        get
        {
            UserCharacterData heroes = DataManager.Instance.userData.userCharacterData;
            UserCharacterInfo hero = heroes.GetHeroToPromote(HeroUI.Instance.GetSelectedHero() ?? heroes.GetCharacterList()[0]);
            return hero.CanBePromoted ? hero : null;
        }
    }

    static void Point(MissionPlace place)
    {
        if (place.Menu == eMainManu.Max)
            SelectArrow.Instance.DoHide();
        else if (GameManager.Instance.hasScreen)
            MainMenu.Instance.ShowQuestArrow(place.Menu);
    }

    /// <summary>
    /// Many do the next thing before they take the reward for the last one, and some have lost what it takes: nobody waits for days to go on.
    /// </summary>
    static bool IsDoneAlready(eMissionID mission)
    {
        UserData user = DataManager.Instance.userData;
        List<UserCharacterInfo> heroes = user.userCharacterData.GetCharacterList();
        return mission switch
        {
            AutoEquipItem => CharacterInventoryUI.AskedHero is null,
            RuneEquip => RuneInventoryManager.Instance.IsFullInventory() || InventoryManager.Instance.GetRune() is null,
            ItemReinforce => HasGearButNoMaterials(heroes),
            Rebirth => user.GetClearedMaxStageLevel(eStageMode.Forest) < user.GetClearedRealMaxStageLevel(eStageMode.Forest),
            HeroReinforce => heroes.Exists(hero => hero.reinforceLevel > 0),
            HeroSkillLevelUp => heroes.Exists(hero => hero.GetSkillList().Exists(skill => skill.level > (skill.skillType == eSkillType.Passive ? 0 : 1))),
            HeroPromote => heroes.Exists(hero => hero.grade >= 2) || !heroes.Exists(hero => hero.purchased && Payment.CanPay(hero.GetPromotionMaterials())),
            HeroPurchase => !HeroUI.HasFreeHero,
            HeroFormation => !HeroUI.HasNewHero,
            HeroAutoLevelUp => user.userCharacterData.IsAtLimitLevel || BuffManager.Instance.GetBuffItem(eBuffMenuType.AutoLevelUp).IsEnable(),
            ReQuestOpen => user.questData.questList.Exists(quest => quest.isOpen),
            ReSetQuestAuto => user.questData.questList.Exists(quest => quest.isAuto),
            ArtifactAllocate => user.userArtifactData.GetUnAllocatedArtifactList().Count == 0
                && user.userArtifactData.GetAllocatedArtifactList().Count > 0,
            BeginnerPvP => user.GetClearedRealMaxStageLevel(eStageMode.Forest) >= StageOfSkilledPlayers,
            _ => false,
        };
    }

    /// <summary>Whether the player has gear that could be reinforced, but has used up or taken apart the materials for every piece of it.</summary>
    static bool HasGearButNoMaterials(List<UserCharacterInfo> heroes)
    {
        IEnumerable<ItemInfo> wornGear = heroes.SelectMany(hero => hero.GetCharacterItemList().OfType<ItemInfo>());
        List<ItemInfo> gear = InventoryManager.Instance.GetItemDataList().FindAll(item => item.IsHeroEquipmentItem());
        gear.AddRange(wornGear);
        gear.RemoveAll(item => !Reinforcing.CanBeReinforced(item));
        return gear.Count > 0 && !gear.Exists(Reinforcing.IsEnoughMaterial);
    }

    static eGuideStep GuideOf(MissionInfo mission) => (mission.missionID, mission.completed) switch
    {
        (QuestOpen, false) => eGuideStep.Welcome1,
        (QuestOpen, true) => eGuideStep.QuestOpenComplete1,
        (SetQuestAuto, false) => eGuideStep.AutoQuest1,
        (SetQuestAuto, true) => eGuideStep.AutoQuestComplete1,
        (HeroLevelUp, false) => eGuideStep.HeroLevelUp1,
        (HeroLevelUp, true) => eGuideStep.HeroLevelUpComplete1,
        (StageClear, false) => eGuideStep.StageClear1,
        _ => eGuideStep.Max,
    };
}
