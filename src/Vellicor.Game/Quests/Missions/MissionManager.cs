using static Vellicor.Game.eMissionID;

namespace Vellicor.Game;

/// <summary>
/// Leads a new player through the beginner's missions: shows the current mission on a card over the battle, points the arrow at what it needs,
/// and notices when it is completed.
/// </summary>
public sealed class MissionManager : SingletonComponent<MissionManager>, iWindowListener, iWWWResult
{
    /// <summary>A player who has ever cleared this stage of the Forest skips the mission that explains battles against other players.</summary>
    const int SkilledPlayerStage = 300;

    /// <summary>Seconds after which the guide tries again to speak, when the player was in a window, in the chat or in another battle.</summary>
    const float GuideRetryDelay = 1f;

    /// <summary>Seconds from the completion of a mission until the card over the battle shows that the reward is waiting.</summary>
    const float CardDelay = 0.1f;

    /// <summary>Seconds from the completion of a mission until the guide, a figure who explains the missions, speaks about it.</summary>
    const float GuideDelay = 0.3f;

    /// <summary>Seconds after the mission window has closed until the guide explains the next mission.</summary>
    const float GuideDelayAfterWindow = 0.5f;

    /// <summary>The card that shows the current mission.</summary>
    NoticeCard card = null!;    // Build sets it.

    /// <summary>The first mission that isn't finished. Null after the last one.</summary>
    MissionInfo? currentMission;

    DelayedCall? guideRetry;
    bool canSkipAllMissions;

    /// <summary>Whether the guide still has to greet a new player. It waits until the party has earned the price of the first quest.</summary>
    bool isWelcomeDue;

    /// <summary>Whether the guide has explained a mission since the game was started.</summary>
    bool hasGuideSpoken;

    [Hud(eHudPlace.Mission)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(MissionManager), World.Current.Root);
        MissionManager manager = root.AddComponent<MissionManager>();
        manager.card = NoticeCard.Build(root, manager.OnClick_Card);
        manager.card.Object.SetActive(false);
        return root;
    }

    /// <summary>Called when the player enters the stage ladder after the title screen.</summary>
    public void Init()
    {
        UpdateCurrentMission();
        int highestStageEver = DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);
        bool isNewPlayer = highestStageEver <= 1;
        if (isNewPlayer)
            isWelcomeDue = true;
        else
            ExplainCurrentMission();
        RequestWhetherMissionsCanBeSkipped();
    }

    void RequestWhetherMissionsCanBeSkipped() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.CheckPassableQuest);

    /// <summary>The mission whose task is still to be done. <see cref="Max"/> when there is none, also while a reward waits to be collected.</summary>
    public eMissionID GetCurrentMissionID()
    {
        bool hasOpenTask = currentMission is not null && !currentMission.completed;
        return hasOpenTask ? currentMission!.missionID : Max;
    }

    /// <summary>The canvas area of the card with the current mission; empty while it is hidden.</summary>
    internal Rect CardBox => card.Object.IsActive ? card.Object.GetCanvasBounds() : default;

    internal SceneObject Card => card.Object;

    public bool AreAllMissionsDone() => currentMission is null;

    /// <summary>Whether the player may skip all beginner's missions. The server allows it to players who know the game already.</summary>
    public bool CanSkipAllMissions() => canSkipAllMissions;

    /// <summary>Marks the current mission's task as done. Its reward then waits in the mission window.</summary>
    /// <param name="showsToast">Whether to tell the player that the mission is completed.</param>
    public void CompleteCurrentMission(bool showsToast)
    {
        if (currentMission is null)
            return;
        currentMission.completed = true;
        if (showsToast)
            Toast.Show("미션을 완료했습니다. 보상을 받으세요.");
        CallAfter(CardDelay, UpdateCurrentMission);
        CallAfter(GuideDelay, ExplainCurrentMission);
    }

    /// <summary>
    /// Finds the current mission, shows it on the card and points the arrow at what it needs. A mission whose task is done already is completed at once.
    /// </summary>
    public void UpdateCurrentMission()
    {
        currentMission = DataManager.Instance.userData.missionData.GetCurrentMission();
        if (currentMission is null)
        {
            SelectArrow.Instance.Hide();
            ReplaceCardByDailyQuests();
            return;
        }
        card.Object.SetActive(true);
        if (HasNoTask(currentMission))
            currentMission.completed = true;
        UpdateCard();
        if (currentMission.completed)
            SelectArrow.Instance.Hide();
        else if (currentMission.wasDoneEarly || CanBeSkipped(currentMission.missionID))
            CompleteCurrentMission(showsToast: !IsMissionWindowOpen);
        else
            PointAt(MissionPlace.Get(currentMission.missionID));
    }

    /// <summary>Whether the mission window is open. It shows that a reward waits, so no message has to say it.</summary>
    static bool IsMissionWindowOpen => WindowManager.Instance.IsWindowOpen(eWindowType.Mission);

    /// <summary>Whether the player gets the mission's reward without doing anything for it.</summary>
    static bool HasNoTask(MissionInfo mission) => mission.missionID == FreeGameSpeedUse;

    /// <summary>After the last mission, the card of the daily quests takes the place of the mission card.</summary>
    void ReplaceCardByDailyQuests()
    {
        bool wasShown = card.Object.ActiveSelf;
        card.Object.SetActive(false);
        if (wasShown)
            DailyQuestNotice.Instance.Show();
    }

    public void SkipAllMissions()
    {
        DataManager.Instance.userData.missionData.SkipAllMissions();
        UpdateCurrentMission();
        GuideManager.Instance.Hide();
    }

    /// <summary>
    /// Lets the guide explain the current mission, if it has something to say about it. The guide waits while the player is in a battle outside
    /// the stage ladder, in a window or in the chat, and says nothing when the mission has changed in the meantime.
    /// </summary>
    public void ExplainCurrentMission()
    {
        guideRetry?.Cancel();
        bool isPlayerElsewhere = GameManager.Instance.GetCurrentGameType() != eGameType.Stage
            || WindowManager.Instance.IsAnyWindowOpen()
            || ChatManager.Instance.IsShown();
        if (isPlayerElsewhere)
        {
            ExplainMissionLater();
            return;
        }
        // The guide pauses the game until the player has turned all its pages. In tests without a screen nobody can do that, so the guide must not appear.
        if (currentMission is null || !GameManager.Instance.hasScreen)
            return;
        hasGuideSpoken = true;
        GuideManager.Instance.Show(GetGuideStep(currentMission));
    }

    void ExplainMissionLater()
    {
        MissionInfo? missionToExplain = currentMission;
        guideRetry = CallAfter(GuideRetryDelay, () =>
        {
            if (currentMission == missionToExplain)
                ExplainCurrentMission();
        });
    }

    // The guide greets a new player as soon as he can pay for his first quest. This is checked in each frame and not by a routine, because the routines of this
    // object end when it is hidden, as in battles outside the stage ladder.
    protected override void OnFrame()
    {
        if (isWelcomeDue)
            WelcomeOnceFirstQuestIsPayable();
    }

    void WelcomeOnceFirstQuestIsPayable()
    {
        bool isAtFirstMission = GetCurrentMissionID() == QuestOpen;
        if (!isAtFirstMission || hasGuideSpoken)
        {
            isWelcomeDue = false;
            return;
        }
        QuestInfo firstQuest = DataManager.Instance.userData.questData.questList[0];
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.Silver, firstQuest.GetOpenPrice()))
            return;

        isWelcomeDue = false;
        // Enables the button that the guide shows. It would stay disabled otherwise, because the game is paused while the guide speaks.
        QuestUI.Instance.UpdateAll();
        ExplainCurrentMission();
    }

    /// <summary>
    /// Called when the player has clicked the mission card. If a reward is waiting, opens the window with it. Otherwise the guide explains the mission, the menu
    /// for it opens, and the arrow catches the player's eye.
    /// </summary>
    public void OnClick_Card()
    {
        if (currentMission is null)
            return;
        bool isCardCovered = HeroEquipmentUI.Instance.IsShown();
        if (isCardCovered)
            return;
        SoundManager.PlayButtonClick();
        if (currentMission.completed)
        {
            WindowManager.Instance.Show(this, eWindowType.Mission);
            return;
        }

        ExplainAgain(currentMission);
        MissionPlace place = MissionPlace.Get(currentMission.missionID);
        if (place.HasMenu)
            MainMenu.Instance.ShowMenu(place.Menu, reload: false);
        SelectArrow.Instance.DrawAttention();
    }

    /// <summary>Lets the guide explain a mission because the player asks for it.</summary>
    void ExplainAgain(MissionInfo mission)
    {
        const eGuideStep firstPageAfterGreeting = eGuideStep.QuestOpen1;
        guideRetry?.Cancel();
        bool canSkipGreeting = mission.missionID == QuestOpen && hasGuideSpoken;
        GuideManager.Instance.Show(canSkipGreeting ? firstPageAfterGreeting : GetGuideStep(mission));
        hasGuideSpoken = true;
    }

    /// <summary>
    /// Called when the mission window has closed: shows the next mission. The guide explains the second and the third mission without being asked.
    /// </summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType != eWindowType.Mission)
            return;
        UpdateCurrentMission();
        if (GetCurrentMissionID() is SetQuestAuto or HeroLevelUp)
            CallAfter(GuideDelayAfterWindow, ExplainCurrentMission);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.CheckPassableQuest && data is CheckQuestPassableInfoClass answer)
            canSkipAllMissions = answer.canQuestPass;
    }

    /// <summary>Updates what the card says about the current mission. It can name a hero: the one to whom the arrow leads.</summary>
    public void UpdateCard()
    {
        if (currentMission is null)
            return;
        card.HasReward = currentMission.completed;
        card.Title = GetCardTitle(currentMission);
    }

    static string GetCardTitle(MissionInfo mission)
    {
        if (mission.completed)
            return $"[{Locale.Text("완료")}] {mission.title}";
        Hero? heroToPromote = mission.missionID == HeroPromote ? FindHeroToPromote() : null;
        return heroToPromote is null ? mission.title : Phrase.WithNote(mission.title, heroToPromote.GetHeroName());
    }

    /// <summary>
    /// Finds a hero for whose promotion the player has the materials. Each hero needs other materials, and earlier missions gave only some of them.
    /// </summary>
    static Hero? FindHeroToPromote()
    {
        HeroData heroes = DataManager.Instance.userData.heroData;
        Hero preferredHero = HeroInfoUI.Instance.GetShownHero() ?? HeroUI.Instance.GetSelectedHero() ?? heroes.GetHeroList()[0];
        Hero hero = heroes.GetHeroToPromote(preferredHero);
        return hero.CanBePromoted ? hero : null;
    }

    static void PointAt(MissionPlace place)
    {
        if (!place.HasMenu)
            SelectArrow.Instance.Hide();
        else if (GameManager.Instance.hasScreen)
            MainMenu.Instance.ShowMissionArrow(place.Menu);
    }

    /// <summary>Whether a mission is completed without being done, for example because the player has already done its task, or lacks what it needs.</summary>
    static bool CanBeSkipped(eMissionID mission)
    {
        UserData user = DataManager.Instance.userData;
        List<Hero> heroes = user.heroData.GetHeroList();
        return mission switch
        {
            AutoEquipItem => HeroEquipmentUI.HeroToEquipOrReinforceForMission is null,
            RuneEquip => RuneInventoryManager.Instance.IsFull() || InventoryManager.Instance.GetRune() is null,
            ItemReinforce => HasGearButNoMaterials(heroes),
            StageClear => user.GetHighestStageEver(eStageMode.Forest) >= UserData.CAN_REBIRTH_STAGE,
            Rebirth => HasStartedAnew(user),
            HeroReinforce => heroes.Exists(hero => hero.reinforceLevel > 0),
            HeroSkillLevelUp => heroes.Exists(HasRaisedSkill),
            HeroPromote => heroes.Exists(HasBeenPromoted) || !heroes.Exists(CanPayPromotion),
            HeroPurchase => !HeroUI.CanGetFreeHero,
            HeroFormation => !HeroUI.HasHeroForEmptyPosition,
            HeroAutoLevelUp => user.heroData.HasWholePartyMaxLevel || BuffManager.Instance.GetBoosterIcon(eBuffMenuType.AutoLevelUp).IsEnabled(),
            ReQuestOpen => user.questData.questList.Exists(quest => quest.isOpen),
            ReSetQuestAuto => user.questData.questList.Exists(quest => quest.isAuto),
            DungeonClear => user.dungeonData.GetDungeonList().Exists(dungeon => dungeon.maxClearLevel > 1),
            ArtifactAllocate => AreAllArtifactsPlaced(user.userArtifactData),
            BeginnerPvP => user.GetHighestStageEver(eStageMode.Forest) >= SkilledPlayerStage,
            _ => false,
        };
    }

    /// <summary>Whether a rebirth has taken the player back, so that the highest stage since then is below the highest one ever.</summary>
    static bool HasStartedAnew(UserData user)
    {
        int highestStageSinceRebirth = user.GetHighestStageSinceRebirth(eStageMode.Forest);
        int highestStageEver = user.GetHighestStageEver(eStageMode.Forest);
        return highestStageSinceRebirth < highestStageEver;
    }

    static bool AreAllArtifactsPlaced(UserArtifactData artifacts) =>
        artifacts.GetUnAllocatedArtifactList().Count == 0 && artifacts.GetAllocatedArtifactList().Count > 0;

    static bool HasBeenPromoted(Hero hero) => hero.grade >= 2;

    static bool CanPayPromotion(Hero hero) => hero.purchased && Payment.CanPay(hero.GetPromotionMaterials());

    static bool HasRaisedSkill(Hero hero) => hero.GetSkillList().Exists(IsAboveFirstLevel);

    /// <summary>Whether a skill is above its first level: passive skills start at 0, the others at 1.</summary>
    static bool IsAboveFirstLevel(SkillData skill)
    {
        int firstLevel = skill.skillType == eSkillType.Passive ? 0 : 1;
        return skill.level > firstLevel;
    }

    /// <summary>Whether the player has equipment that could be reinforced, but not the materials for any piece of it.</summary>
    static bool HasGearButNoMaterials(List<Hero> heroes)
    {
        IEnumerable<ItemInfo> wornGear = heroes.SelectMany(hero => hero.GetWornItems().OfType<ItemInfo>());
        List<ItemInfo> gear = InventoryManager.Instance.GetItems().FindAll(item => item.IsHeroEquipmentItem());
        gear.AddRange(wornGear);
        gear.RemoveAll(item => !Reinforcing.CanBeReinforced(item));
        return gear.Count > 0 && !gear.Exists(Reinforcing.HasEnoughMaterials);
    }

    /// <summary>The guide's first page about a mission, or about the reward of a completed one.</summary>
    static eGuideStep GetGuideStep(MissionInfo mission) => (mission.missionID, mission.completed) switch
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
