namespace Vellicor.Game;

/// <summary>
/// The window that raises the reinforce level of an item, or of the jewel in its socket, by one. The player can add blessing jewels, which raise the chance of
/// success.
/// </summary>
public sealed class ItemReinforceWindow : Component, iShow<ItemInfo, bool>, iWindowListener
{
    /// <summary>The largest number of blessing jewels that the player can add.</summary>
    const int MaxJewels = 9999;

    ItemUpgradePreview preview = null!;    // assigned by Build
    MaterialCell[] materialCells = null!;
    MaterialCell blessingJewelCell = null!;
    Label successRateLabel = null!;
    KitButton maxJewelsButton = null!, addJewelButton = null!, removeJewelButton = null!;
    KitButton repeatedReinforceButton = null!, reinforceButton = null!;

    /// <summary>Shown in place of <see cref="normalContent"/> while the item has its highest level.</summary>
    LimitNote limitNote = null!;

    SceneObject normalContent = null!;

    /// <summary>The item for which the player has opened the window. The window reinforces either this item or the jewel in its socket.</summary>
    ItemInfo openedItem = null!;    // assigned by Show

    bool reinforcesSocketJewel;

    /// <summary>The number of blessing jewels that the next attempt uses up.</summary>
    int jewelCount;

    int ChanceWithChosenJewels => Reinforcing.GetSuccessPercent(GetItemToReinforce(), jewelCount);

    /// <summary>How many blessing jewels the player has. Items with a high reinforce level need another kind of these jewels.</summary>
    int OwnedJewelCount => InventoryManager.Instance.GetItemCount(GetItemToReinforce().GetBlessingJewelItemID());

    [Window(eWindowType.ItemReinforce, PausesBattle = true)]
    public static SceneObject Build() => Kit.Window<ItemReinforceWindow>("아이템 강화", (window, body) => window.Build(body), WindowSize.Medium);

    void Build(Body body)
    {
        preview = ItemUpgradePreview.BuildWithMainStat(body);
        Rect contentOrLimitNoteBox = body.ReserveBox(336f);
        limitNote = LimitNote.Build(body.Object, contentOrLimitNoteBox, this);
        normalContent = Kit.Container(body.Object, "normal", contentOrLimitNoteBox);
        BuildNormalContent(contentOrLimitNoteBox.Width);
        repeatedReinforceButton = body.Button("연속 강화", OnClick_ReinforceRepeatedly);
        repeatedReinforceButton.MarkWhile(() => UpgradePath.HasMaterialsToStart(GetItemToReinforce()));
        reinforceButton = body.MainButton("강화", OnClick_Reinforce);
    }

    /// <summary>Builds the materials, the chance of success with a button to test it, and the controls for blessing jewels.</summary>
    void BuildNormalContent(float width)
    {
        const float chanceTop = 100f, testButtonTop = 172f, jewelsTop = 256f, rowHeight = 60f, textMargin = 20f, lowerTextMargin = 2f;
        var chanceTextBox = new Rect(textMargin, chanceTop, width - 2f * textMargin, rowHeight - lowerTextMargin);

        materialCells = MaterialCell.BuildForReinforcing(normalContent, this);

        Kit.NineSlice(normalContent, new Rect(0f, chanceTop, width, rowHeight), "well");
        successRateLabel = Kit.Label(normalContent, chanceTextBox, "", Theme.Body, TextAlign.Centre);
        Kit.Button(normalContent, new Rect(0f, testButtonTop, width, rowHeight), "현재 강화 확률 테스트", OnClick_ReinforceTest);
        BuildJewels(normalContent, jewelsTop);
    }

    /// <summary>Builds the cell for the blessing jewels, and the buttons that change their number.</summary>
    void BuildJewels(SceneObject content, float y)
    {
        const float size = 64f, minusLeft = 200f, plusLeft = 276f, maxLeft = 352f, maxWidth = 248f;
        float buttonY = y + 8f;

        blessingJewelCell = MaterialCell.Build(content, 0f, y, this);
        removeJewelButton = Kit.SquareButton(content, new Rect(minusLeft, buttonY, size, size), "minus", () => ChangeJewelCount(-1), "button secondary");
        addJewelButton = Kit.SquareButton(content, new Rect(plusLeft, buttonY, size, size), "plus", () => ChangeJewelCount(1), "button secondary");
        removeJewelButton.AcceptsRapidClicks = true;
        addJewelButton.AcceptsRapidClicks = true;
        maxJewelsButton = Kit.Button(content, new Rect(maxLeft, buttonY, maxWidth, size), "최대", OnClick_AddUsefulJewels);
    }

    /// <param name="item">The item that the player has opened.</param>
    /// <param name="reinforceSocketJewel">Whether to reinforce the jewel in the item's socket instead of the item.</param>
    public void Show(ItemInfo item, bool reinforceSocketJewel)
    {
        openedItem = item;
        reinforcesSocketJewel = reinforceSocketJewel;
        jewelCount = 0;
        UpdateWindow();
        CallAfter(Util.MissionArrowDelay, ShowMissionArrow);
    }

    public ItemInfo GetItemToReinforce() => reinforcesSocketJewel ? openedItem.socketItem! : openedItem;

    /// <summary>Makes an attempt. One that can't fail is done at once, all others open a window with a progress bar.</summary>
    public void OnClick_Reinforce()
    {
        SoundManager.PlayButtonClick();
        if (!Reinforcing.RequireMaterials(GetItemToReinforce()))
            return;

        SelectArrow.Instance.Hide();
        bool isSuccessCertain = ChanceWithChosenJewels == 100;
        if (isSuccessCertain)
        {
            ReinforceAtOnce();
            return;
        }

        var attempt = new ReinforceAttempt(openedItem, Item: GetItemToReinforce(), BlessingJewelCount: jewelCount) { OnOutcomeShown = UpdateWindow };
        WindowManager.Instance.Show(this, eWindowType.ReinforceProgress, attempt);
    }

    /// <summary>Makes an attempt that can't fail, and prepares the next one.</summary>
    void ReinforceAtOnce()
    {
        ItemInfo itemToReinforce = GetItemToReinforce();
        int levelBefore = itemToReinforce.reinforceLevel;
        eReinforceOutcome outcome = Reinforcing.TryReinforce(itemToReinforce, jewelCount, openedItem);
        if (outcome == eReinforceOutcome.NotAttempted)
        {
            UpdateWindow();
            return;
        }

        Reinforcing.CelebrateSuccess(itemToReinforce, levelBefore);
        Toast.Show("아이템 강화가 성공했습니다.");
        MissionManager.Instance.CompleteIfCurrent(eMissionID.ItemReinforce);
        if (CloseIfPlayersLimitIsReached())
            return;

        jewelCount = 0;
        bool addsJewelsForNextAttempt = itemToReinforce.itemQuality != eItemQuality.C;
        if (addsJewelsForNextAttempt)
            AddUsefulJewels();
        UpdateWindow();
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.ReinforceProgress)
        {
            jewelCount = 0;
            if (CloseIfMaxLevelOfQualityIsReached())
                return;
        }
        UpdateWindow();
    }

    /// <summary>Closes the window if the item has reached the highest level that both its quality and the player's own limit allow.</summary>
    /// <returns>Whether the window was closed.</returns>
    bool CloseIfPlayersLimitIsReached() => CloseIfLevelIsReached(Reinforcing.GetMaxLevelWithinPlayersLimit(GetItemToReinforce()));

    /// <summary>
    /// Closes the window if the item has reached the highest level of its quality. If only the player's own limit is reached, the window stays open, because he
    /// can raise this limit here.
    /// </summary>
    /// <returns>Whether the window was closed.</returns>
    bool CloseIfMaxLevelOfQualityIsReached() => CloseIfLevelIsReached(Reinforcing.GetMaxLevelOfQuality(GetItemToReinforce()));

    bool CloseIfLevelIsReached(int level)
    {
        bool isReached = GetItemToReinforce().reinforceLevel >= level;
        if (isReached)
            this.CloseContainingWindow(eWindowResult.Confirm);
        return isReached;
    }

    /// <summary>Shows the item, its materials and its chance, and enables the buttons that work now.</summary>
    void UpdateWindow()
    {
        ItemInfo itemToReinforce = GetItemToReinforce();
        bool canReinforce = Reinforcing.CanBeReinforced(itemToReinforce);
        preview.Show(itemToReinforce);
        limitNote.Show(canReinforce ? null : itemToReinforce);
        normalContent.SetActive(canReinforce);
        MaterialCell.Show(materialCells, itemToReinforce);
        successRateLabel.Text = GetChanceText(itemToReinforce);
        UpdateJewels(itemToReinforce);
        UpdateStartButtons(itemToReinforce, canReinforce);
    }

    /// <summary>Shows the blessing jewels that the next attempt uses up, and enables the buttons that change their number.</summary>
    void UpdateJewels(ItemInfo itemToReinforce)
    {
        ItemInfo blessingJewel = ItemData.Instance.GetItem(itemToReinforce.GetBlessingJewelItemID())!;
        blessingJewelCell.Show((blessingJewel, jewelCount));

        int chanceWithoutJewels = Reinforcing.GetSuccessPercent(itemToReinforce, blessingJewelCount: 0);
        bool areJewelsUseful = chanceWithoutJewels < 100;
        bool canAddJewels = ChanceWithChosenJewels < 100 && jewelCount < OwnedJewelCount;
        addJewelButton.IsEnabled = canAddJewels;
        maxJewelsButton.IsEnabled = canAddJewels;
        removeJewelButton.IsEnabled = areJewelsUseful && jewelCount > 0;
    }

    /// <summary>Enables the buttons that start an attempt. If only materials are missing, a click on the disabled buttons says so.</summary>
    /// <param name="hasHigherLevel">Whether the item can get a higher reinforce level.</param>
    void UpdateStartButtons(ItemInfo itemToReinforce, bool hasHigherLevel)
    {
        bool hasMaterials = Reinforcing.HasEnoughMaterials(itemToReinforce);
        bool canStart = hasHigherLevel && hasMaterials;
        bool areOnlyMaterialsMissing = hasHigherLevel && !hasMaterials;

        foreach (KitButton startButton in new[] { reinforceButton, repeatedReinforceButton })
        {
            startButton.IsEnabled = canStart;
            startButton.IsClickableWhenDisabled = areOnlyMaterialsMissing;
        }

        bool isSuccessCertain = ChanceWithChosenJewels == 100;
        reinforceButton.Caption!.Text = Locale.Text(canStart && isSuccessCertain ? "즉시 강화" : "강화");
    }

    /// <summary>The chance of success, and how much of it comes from earlier failures.</summary>
    string GetChanceText(ItemInfo itemToReinforce)
    {
        string name = Locale.Text("강화 성공 확률");
        int chanceWithoutFailureBonus = Reinforcing.GetSuccessPercent(itemToReinforce, jewelCount, withoutFailureBonus: true);
        bool hasFailureBonus = itemToReinforce.failedCount > 0 && chanceWithoutFailureBonus < 100;
        if (!hasFailureBonus)
            return Phrase.NameAndValue(name, Phrase.Percent(chanceWithoutFailureBonus));

        string failureBonus = Phrase.Percent(itemToReinforce.GetBonusPercentFromFailures());
        return Phrase.NameAndValue(name, $"{Phrase.Percent(ChanceWithChosenJewels)} ([FFC200]+{failureBonus}[-])");
    }

    /// <summary>Adds blessing jewels until the attempt can't fail, or until the player has no more.</summary>
    void AddUsefulJewels()
    {
        while (jewelCount < OwnedJewelCount && ChanceWithChosenJewels < 100)
            jewelCount++;
    }

    void ChangeJewelCount(int change)
    {
        SoundManager.PlayButtonClick();
        jewelCount = Math.Clamp(jewelCount + change, 0, MaxJewels);
        UpdateWindow();
    }

    void OnClick_AddUsefulJewels()
    {
        SoundManager.PlayButtonClick();
        AddUsefulJewels();
        UpdateWindow();
    }

    void OnClick_ReinforceTest()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.ItemReinforceTest, ChanceWithChosenJewels);
    }

    /// <summary>Closes this window and opens the one that reinforces the item again and again.</summary>
    void OnClick_ReinforceRepeatedly()
    {
        SoundManager.PlayButtonClick();
        if (!Reinforcing.RequireMaterials(GetItemToReinforce()))
            return;

        this.CloseContainingWindow(eWindowResult.Cancel);
        iWindowListener callerThatStaysOpen = InventoryUI.Instance;
        WindowManager.Instance.Show(callerThatStaysOpen, eWindowType.RepeatedReinforcing, openedItem, reinforcesSocketJewel);
    }

    void ShowMissionArrow()
    {
        if (Object.IsActive && MissionManager.Instance.GetCurrentMissionID() == eMissionID.ItemReinforce)
            SelectArrow.Instance.PointTo(reinforceButton.Object);
    }
}
