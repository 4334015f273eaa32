using static Vellicor.Game.eDailyQuestID;

namespace Vellicor.Game.Tests;

// What the player does after the last mission: follows the red marks, and works at the daily quest.
sealed partial class Newcomer
{
    /// <summary>The number of touches after which something must have been achieved. Marks that lead in a circle reach it.</summary>
    const int MaxTouches = 100;

    /// <summary>Captions of buttons that always give something to the player.</summary>
    static readonly string[] claimCaptions = [Captions.Claim, Captions.ClaimAll, Captions.ClaimByMail, Captions.Free];

    /// <summary>Captions of buttons that the player touches in a window to which a mark has led, when no mark is left in that window.</summary>
    static readonly string[] actionCaptions =
    [
        Captions.Equip, Captions.Promote, Captions.PromoteItem, Captions.Reinforce, Captions.ReinforceAtOnce, Captions.Rebirth,
        Captions.DismantleItems, Captions.AddSlots, Captions.Choose, Captions.Synthesize, Captions.Upgrade,
    ];

    /// <summary>Captions of buttons that the player touches for as long as they have a mark.</summary>
    static readonly string[] markedActionCaptions = [.. actionCaptions, Captions.ReinforceRepeatedly];

    static DailyQuestInfo Quest => DataManager.Instance.userData.dailyQuestData.dailyQuestInfo;

    /// <summary>The visible marks of the top window. While no window is open, those of the main screen and its tabs.</summary>
    static IEnumerable<Badge> Marks
    {
        get
        {
            if (TopWindow is { } window)
                return FindActive<Badge>(window);
            SceneObject screen = HeroEquipmentUI.Instance.IsShown() ? HeroEquipmentUI.Instance.Object : UIManager.Instance.Object;
            return FindActive<Badge>(screen).Concat(FindActive<Badge>(MainMenu.Instance.Object));
        }
    }

    static IEnumerable<KitButton> MainScreenButtons => FindActive<KitButton>(UIManager.Instance.Object);

    /// <summary>Whether one of the first quests is still closed. These take minutes after a rebirth; each later quest takes hours.</summary>
    static bool CanSaveForQuest => DataManager.Instance.userData.questData.questList.Take(5).Any(quest => !quest.isOpen);

    /// <summary>
    /// Follows every red mark, and collects or does what the mark leads to. Then works at the daily quest, until nothing is left to do.
    /// Fails if a mark leads to nothing and doesn't disappear.
    /// </summary>
    public void TakeRewards()
    {
        // The item is remembered too, because a cell with a mark can show another hero's item later.
        var followedMarks = new HashSet<(Badge Mark, ItemInfo? Item)>();
        int touches = 0;
        while (true)
        {
            // A mark may have led to a battle.
            if (!GameManager.Instance.IsOnLadder)
                WaitForEndOfBattle();

            followedMarks.RemoveWhere(followed => !followed.Mark.Object.IsActive);
            Badge? mark = Marks.FirstOrDefault(IsNew);
            if (mark is null)
            {
                if (!GoOnWithoutMark())
                    return;
                continue;
            }

            followedMarks.Add((mark, GetItem(mark)));
            WaitForProgress();
            touches += FollowMark(mark);
            if (ClaimAll())
            {
                touches = 0;
                followedMarks.Clear();
                continue;
            }
            bool hasLedOn = !mark.Object.IsActive || Marks.Any(IsNew);
            Assert.True(touches < MaxTouches && hasLedOn, $"The mark of {mark.Object.Parent!.Parent!.Name} leads to nothing, after {touches} touches. {lastMiss}");
        }

        bool IsNew(Badge mark) => !followedMarks.Contains((mark, GetItem(mark)));
    }

    /// <summary>Closes a window in which no mark is left. On the main screen, works at the daily quest.</summary>
    /// <returns>False when nothing is left to do.</returns>
    bool GoOnWithoutMark()
    {
        const float secondsUntilMarksAppear = 2f;

        if (TopWindow is not null)
        {
            // While something is being made, its window can't be closed.
            if (FindCloseButton() is { } closeButton)
                Touch(closeButton);
            else
                play.Step(TouchInterval);
            return true;
        }

        // While a hero's equipment is open, the marks of the main screen don't count.
        if (HeroEquipmentUI.Instance.IsShown())
        {
            HeroEquipmentUI.Instance.Hide();
            return true;
        }

        if (!AdvanceDailyQuest())
            return false;
        CloseAllWindows();
        play.Step(secondsUntilMarksAppear);
        return true;
    }

    /// <summary>Works at the daily quest if its card is visible and its task needs only touches and tickets. A rebirth has its own mark.</summary>
    /// <returns>Whether the quest has made progress.</returns>
    bool AdvanceDailyQuest()
    {
        bool isCardVisible = DailyQuestNotice.Instance.Object.GetComponentsInChildren<NoticeCard>().First().Object.IsActive;
        if (!isCardVisible || Quest.CanGetReward())
            return false;
        if (Quest.GetDailyQuestID() is not (UpgradeArtifact or ClearDungeon or CreatePotion or WinPvPBattle))
            return false;

        int previousProgress = Quest.GetCurrentProgressCount();
        return WorkAt(Quest.GetDailyQuestID()) && Quest.GetCurrentProgressCount() > previousProgress;
    }

    /// <summary>Plays the daily quest to its end, and collects its rewards in the window of the achievements.</summary>
    /// <returns>False when the player must wait for new tickets.</returns>
    public bool DoDailyQuest()
    {
        const float maxSecondsPerStep = 600f;

        int step = -1;
        float stepStartTime = 0f;
        while (!Quest.IsCompleted())
        {
            if (Quest.questStep != step)
            {
                step = Quest.questStep;
                stepStartTime = ElapsedSeconds;
            }
            string progress = $"{Quest.GetCurrentProgressCount()}/{Quest.TargetCount}";
            Assert.True(ElapsedSeconds < stepStartTime + maxSecondsPerStep, $"{Quest.GetDailyQuestID()} gets stuck at {progress} of step {step + 1}. {lastMiss}");

            CloseAllWindows();
            OpenAchievements();
            if (FindButton(Captions.Claim) is { IsEnabled: true } claimButton)
            {
                Touch(claimButton);
                continue;
            }
            CloseAllWindows();
            if (!WorkAt(Quest.GetDailyQuestID()))
                return false;
        }
        CloseAllWindows();
        return true;
    }

    /// <summary>Fights other players and dungeons until all tickets are used.</summary>
    public void UseTickets()
    {
        CloseAllWindows();
        foreach (eDailyQuestID battle in (ReadOnlySpan<eDailyQuestID>)[WinPvPBattle, ClearDungeon])
        {
            while (WorkAt(battle))
                CloseAllWindows();
        }
    }

    /// <summary>Buys the first hero in the catalogue who is for sale.</summary>
    public void BuyHero()
    {
        CloseAllWindows();
        Touch(eMainMenu.Hero);
        TouchButton(Captions.HeroCatalogue);
        foreach (CatalogueHeroCard hero in FindActive<CatalogueHeroCard>().Where(hero => !hero.hero.purchased).ToList())
        {
            Touch(hero);
            KitButton? buyButton = FindButton(Captions.Buy);
            if (buyButton is null)
                continue;

            Touch(buyButton);
            TouchButton(Captions.Buy);    // confirms the purchase
            break;
        }
        CloseAllWindows();
    }

    /// <summary>Does once what a daily quest asks for, or makes a step towards it.</summary>
    /// <returns>False when a ticket is missing.</returns>
    bool WorkAt(eDailyQuestID task)
    {
        switch (task)
        {
            case UpgradeHeroLevel:
                SpendSilver();
                return true;
            case Reborn:
                PrepareRebirth();
                return true;
            case UnlockQuests:
                if (CanSaveForQuest)
                    SaveForQuest();
                else
                    PrepareRebirth();
                return true;
            case WinPvPBattle:
                return FightPlayer();
            case ClearDungeon:
                return FightDungeon();
            case CreatePotion:
                MakePotion();
                return true;
            case UpgradeArtifact:
                UpgradeFirstArtifact();
                return true;
            default:
                return true;
        }
    }

    /// <returns>False when there is no ticket.</returns>
    bool FightPlayer()
    {
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.PvPTicket, 1))
            return false;
        OpenBattleTab(ePvPMenu.PvP);
        Touch(FindActive<PvPRow>().Select(league => league.SearchButton.GetRequiredComponent<KitButton>()).Last(search => search.IsEnabled));
        WaitForEndOfBattle();
        return true;
    }

    /// <returns>False when there is no ticket.</returns>
    bool FightDungeon()
    {
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.DungeonTicket, 1))
            return false;
        OpenBattleTab(ePvPMenu.Dungeon);
        TouchButton(Captions.EnterDungeon);

        // The last level of the list is the easiest. The one above might be too hard.
        Touch(FindActive<DungeonLevelRow>().Last().EnterButton);
        WaitForEndOfBattle();
        return true;
    }

    void OpenBattleTab(ePvPMenu tab)
    {
        Touch(eMainMenu.PvP);
        TabControl tabs = PvPUI.Instance.Object.GetComponentsInChildren<TabControl>().First();
        Touch(tabs.GetTabObject((int)tab).GetCanvasBounds().Centre);
    }

    void MakePotion()
    {
        Touch(eMainMenu.WorldMap);
        TouchButton(Captions.Alchemy);

        // The chosen potion may lack material while another potion has enough.
        if (FindButton(Captions.Make) is { IsEnabled: false })
        {
            KitButton? possiblePotion = FindActive<KitButton>(Windows.GetTopWindow()).FirstOrDefault(IsPossiblePotion);
            if (possiblePotion is not null)
                Touch(possiblePotion);
        }
        TouchButton(Captions.Make);

        // When the storage is full, the game offers more slots, or to dismantle items once there are no more slots to buy.
        bool isStorageFull = FindButton(Captions.AddSlots) is not null || Windows.IsTopWindow(eWindowType.StorageDismantling);
        if (isStorageFull && StorageManager.Instance.GetItemsChosenByFilter().Count > 0)
            MakeRoomInStorage();
        else
            TouchButton(Captions.AddSlots);
        CloseAllWindows();
    }

    /// <summary>Dismantles the materials that the storage proposes. More slots could cost the material that the potion needs.</summary>
    void MakeRoomInStorage()
    {
        CloseAllWindows();
        TouchButton(Captions.Storage);
        TouchButton(Captions.Dismantle);
        TouchButton(Captions.DismantleItems);
    }

    void UpgradeFirstArtifact()
    {
        Touch(eMainMenu.Artifact);
        TouchButton(Captions.LevelUp);
        if (Windows.IsTopWindow(eWindowType.NotEnoughItemConfirm))
            BuyMaterial(Window);
    }

    /// <summary>Starts a rebirth. While the party hasn't climbed far enough for that, makes it stronger.</summary>
    void PrepareRebirth()
    {
        Touch(eMainMenu.Hero);
        TouchButton(Captions.Rebirth);
        if (FindButton(Captions.Rebirth) is { IsEnabled: true } rebirthButton)
        {
            Touch(rebirthButton);
            return;
        }
        CloseAllWindows();
        SpendSilver();
    }

    /// <summary>Opens the next quest. While the silver is missing, makes the party stronger on the first stages, and saves from then on.</summary>
    void SaveForQuest()
    {
        const int firstStageToSave = 20;
        const float savingSeconds = 10f;

        Touch(eMainMenu.Quest);
        string openCaption = Locale.Text(Captions.OpenQuest);
        KitButton? openButton = FindActive<KitButton>().FirstOrDefault(button => button.IsEnabled && button.Caption?.Text == openCaption);
        if (openButton is not null)
            Touch(openButton);
        else if (GameManager.Instance.GetCurrentStage() < firstStageToSave)
            SpendSilver();
        else
            play.Step(savingSeconds);
    }

    /// <summary>Follows the small button beside a missing material to the place where the player gets it: the shop, the mailbox, or the bag.</summary>
    /// <param name="missingMaterial">The window or the cell that shows the material.</param>
    void BuyMaterial(SceneObject missingMaterial)
    {
        Touch(FindActive<KitButton>(missingMaterial).First(button => button.Icon?.SpriteName is "plus" or "shop" or "mail"));
        play.Step(1f);
        if (Windows.IsTopWindow(eWindowType.MailBox))
            TouchButton(Captions.ClaimAll);
        else if (Windows.IsTopWindow(eWindowType.ItemShop))
            BuyChosenOffer();
        MakeRoomAsProposed();
        if (FindCloseButton() is { } closeButton)
            Touch(GetCentre(closeButton));
    }

    /// <summary>Does what the window proposes that has opened because the bag is full, if there is one. Buys no slots: those that are worth their price have a mark.</summary>
    /// <returns>Whether the player has dismantled something.</returns>
    bool MakeRoomAsProposed()
    {
        eWindowType proposedWindow = ShownWindow;
        switch (proposedWindow)
        {
            case eWindowType.BagDismantling or eWindowType.SingleDismantling:
                ChooseItemsToDismantle();
                TouchButton(Captions.DismantleItems);
                Confirm();
                return ShownWindow != proposedWindow;
            case eWindowType.ItemConvert:
                Touch(FindChosenRow<ConversionRow>().GetComponentsInChildren<PriceButton>().Last());
                break;
            case eWindowType.NeedAssetQuestion:
                TouchButton(Captions.Cancel);
                break;
        }
        return false;
    }

    /// <summary>Gives each hero the better gear that the bag contains, in the window with the heroes' equipment. Then closes this window.</summary>
    void EquipHeroes()
    {
        foreach (EquipmentHeroPortrait hero in FindActive<EquipmentHeroPortrait>().ToList())
        {
            Touch(hero);
            bool isBetterGearInBag = FindButton(Captions.EquipAutomatically) is { } equipButton && FindActive<Badge>(equipButton.Object).Any();
            if (!isBetterGearInBag)
                continue;
            TouchButton(Captions.EquipAutomatically);
            TouchButton(Captions.Equip);
        }
        HeroEquipmentUI.Instance.Hide();
    }

    /// <summary>Follows the marks that choose items for dismantling, until none is left. Fails if they lead in a circle.</summary>
    void ChooseItemsToDismantle()
    {
        int touches = 0;
        while (Marks.FirstOrDefault() is { } mark)
        {
            touches += FollowMark(mark);
            Assert.True(touches < MaxTouches, $"The mark of {mark.Object.Parent!.Parent!.Name} stays, after {touches} touches. {lastMiss}");
        }
    }

    /// <summary>Buys the offer that the shop has highlighted, which is the material that the player came for.</summary>
    void BuyChosenOffer()
    {
        Touch(FindChosenRow<ItemShopRow>().GetComponentsInChildren<PriceButton>().First());

        // The shop asks before it takes jewels.
        if (Windows.IsTopWindow(eWindowType.NeedAssetQuestion))
            TouchButton(Captions.Buy);
    }

    /// <summary>Finds the highlighted row of the open window.</summary>
    static SceneObject FindChosenRow<T>() where T : Component =>
        FindActive<T>().Select(row => row.Object).First(row => row.GetComponentsInChildren<Sprite>().First().SpriteName == "row chosen");

    /// <summary>Buys the materials of the open window that have a mark, until they suffice or can't be paid.</summary>
    /// <returns>Whether the player has bought any.</returns>
    bool BuyMissingMaterials()
    {
        int firstVersion = Ownership.ItemVersion;
        SceneObject? window = Windows.GetTopWindow();
        if (window is null)
            return false;

        foreach (MaterialCell material in FindActive<MaterialCell>(window).ToList())
        {
            // The version changes with each purchase.
            int previousVersion = -1;
            while (FindActive<Badge>(material.Object).Any() && Ownership.ItemVersion != previousVersion)
            {
                previousVersion = Ownership.ItemVersion;
                BuyMaterial(material.Object);
            }
        }
        return Ownership.ItemVersion != firstVersion;
    }

    /// <summary>Waits while an item is being reinforced, a celebration is shown, or a battle begins. They cover the marks.</summary>
    void WaitForProgress()
    {
        while (Windows.IsTopWindow(eWindowType.ReinforceProgress) || FindActive<RepeatedReinforcing>().Any(reinforcing => reinforcing.IsRunning)
            || CelebrationScreen.Instance.IsShown() || GameManager.Instance.IsChangingMode)
            play.Step(TouchInterval);
    }

    /// <summary>Waits until a battle has begun and ended, and the party is back on its stages.</summary>
    void WaitForEndOfBattle()
    {
        play.Step(5f);
        while (GameManager.Instance.GetCurrentGameType() != eGameType.Stage)
            play.Step(TouchInterval);
        play.Step(3f);
    }

    /// <summary>Opens the window of the achievements, which also shows the daily quest. Its button may be hidden in a folded menu.</summary>
    void OpenAchievements()
    {
        if (!MainScreenButtons.Any(button => button.Icon?.SpriteName == "trophy"))
            Touch(MainScreenButtons.First(button => button.Icon?.SpriteName == "down"));
        Touch(MainScreenButtons.First(button => button.Icon?.SpriteName == "trophy"));
    }

    /// <summary>Touches what has a mark. The first touch may only select it. Buttons with a price are touched until the mark disappears.</summary>
    /// <returns>The number of touches.</returns>
    int FollowMark(Badge mark)
    {
        if (mark.Object.GetComponentInParents<MaterialCell>() is not null)
        {
            BuyMissingMaterials();
            return 1;
        }

        Panel markedPanel = mark.Object.Parent!.GetComponentInParents<Panel>()!;
        if (markedPanel.Object.GetComponent<HeldRepeat>() is not null)
        {
            HoldButton(markedPanel, mark);
            return 1;
        }

        bool hasPrice = markedPanel.Object.GetComponent<PriceButton>() is not null;
        int maxTouches = hasPrice ? MaxTouches : 2;
        int touches = 0;
        while (touches < maxTouches && Marks.Contains(mark))
        {
            Touch(markedPanel);
            touches++;
        }
        Confirm();
        if (ChatManager.Instance.IsShown())
            CloseAllWindows();
        return touches;
    }

    /// <summary>Keeps a button pressed until its mark disappears.</summary>
    void HoldButton(Panel button, Badge mark)
    {
        const float maxSeconds = 30f;

        // The first touch also scrolls to the button. If it is enough, the player stops here: another touch could make the mark appear again, because the gain of
        // a level isn't always smaller than that of the level before.
        Touch(button);
        if (!mark.Object.IsActive)
            return;

        play.World.Pointer.Press(GetCentre(button));
        for (float elapsed = 0f; elapsed < maxSeconds && mark.Object.IsActive; elapsed += QuickTouchInterval)
            play.Step(QuickTouchInterval);
        play.World.Pointer.Release();
        play.Step(TouchInterval);
    }

    /// <summary>Touches the last button of a question, or of the window that shows a new reinforcement limit. Does nothing while neither is open.</summary>
    void Confirm()
    {
        if (Windows.IsTopWindow(eWindowType.ReinforceLimit))
            play.Step(3f);
        else if (!Windows.IsTopWindow(eWindowType.SimpleConfirm))
            return;
        Touch(FindActive<KitButton>(Windows.GetTopWindow()).Last());
    }

    /// <summary>Collects and does everything that the open window offers, and buys missing materials. Rewards without room in the bag stay.</summary>
    /// <returns>Whether the player has got or done anything.</returns>
    bool ClaimAll()
    {
        var buttonsWithoutRoom = new HashSet<KitButton>();
        WaitForProgress();
        bool hasClaimed = BuyMissingMaterials();
        while (FindReward() is { } button)
        {
            string previousTexts = GetTextsAround(button);
            Touch(button);
            bool isClaim = HasAnyCaption(button, claimCaptions);
            if (isClaim && GetTextsAround(button) == previousTexts)
                buttonsWithoutRoom.Add(button);
            else
                hasClaimed = true;
            if (isClaim && MakeRoomAsProposed())
                buttonsWithoutRoom.Remove(button);
            WaitForProgress();
            BuyMissingMaterials();
        }
        return hasClaimed;

        KitButton? FindReward()
        {
            List<KitButton> rewards = [.. FindActive<KitButton>(Windows.GetTopWindow()).Where(IsReward)];

            // A button of the mailbox takes everything for which there is room, so the single mails needn't be tried.
            if (Windows.IsTopWindow(eWindowType.MailBox))
                rewards.RemoveAll(button => button.HasCaption(Captions.Claim));
            return rewards.Find(button => !buttonsWithoutRoom.Contains(button));
        }
    }

    static string GetTextsAround(KitButton button) => string.Join('|', FindActive<Label>(button.Object.Parent).Select(label => label.Text));

    /// <summary>The item of the cell on which a mark is, or null for marks elsewhere.</summary>
    static ItemInfo? GetItem(Badge mark) => mark.Object.Parent!.GetComponent<ItemSlot>()?.GetItem();

    void CloseAllWindows()
    {
        while (FindCloseButton() is { } closeButton)
            Touch(closeButton);
    }

    /// <summary>Touches the button with a caption, if there is one.</summary>
    void TouchButton(string caption)
    {
        if (FindButton(caption) is { } button)
            Touch(button);
    }

    /// <summary>Finds a button in the open window, or on the whole screen while no window is open.</summary>
    static KitButton? FindButton(string caption) =>
        FindActive<KitButton>(Windows.GetTopWindow()).FirstOrDefault(button => button.HasCaption(caption));

    /// <summary>Whether the player should touch a button to get or do something. While there are marks, actions without a mark don't count.</summary>
    static bool IsReward(KitButton button)
    {
        if (!button.IsEnabled)
            return false;
        if (HasAnyCaption(button, claimCaptions))
            return true;
        if (!Windows.IsAnyWindowOpen())
            return false;
        if (Marks.Any())
            return FindActive<Badge>(button.Object).Any() && HasAnyCaption(button, markedActionCaptions);
        return HasAnyCaption(button, actionCaptions);
    }

    static bool HasAnyCaption(KitButton button, string[] captions) =>
        button.Caption is { } caption && captions.Any(text => Locale.Text(text) == caption.Text);

    /// <summary>Whether a row of the alchemist names a potion for which there is material. Such a row ends with the possible number, as in "Fortitude Potion [2]".</summary>
    static bool IsPossiblePotion(KitButton row)
    {
        string? name = row.Caption?.Text;
        return name is not null && name.EndsWith(']') && !name.EndsWith("[0]", StringComparison.Ordinal);
    }
}
