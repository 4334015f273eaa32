namespace Vellicor.Game;

/// <summary>The row of a quest with its progress, its reward and the buttons for levels. A touch on the row collects the waiting silver.</summary>
public sealed class QuestRow : Component
{
    public const float Width = 700f, Pitch = 112f;
    const float Height = 104f, IconHeightRatio = 0.75f, LineHeight = 24f, ProgressBarHeight = 26f, EffectTime = 0.5f;

    /// <summary>The width of the area with the quest's level. The reward stands to the right of it.</summary>
    const float LevelWidth = 110f;

    /// <summary>The width of each of the three buttons that buy levels.</summary>
    const float LevelButtonWidth = 108f;

    /// <summary>The width of the button that opens a closed quest. It stands in place of the three buttons for levels.</summary>
    const float OpenButtonWidth = 340f;

    const int TenLevels = 10;

    /// <summary>The opacity of the silver icon while the quest is closed.</summary>
    const float ClosedSilverOpacity = 0.33f;

    /// <summary>The opacity of the amount of silver while the quest is closed.</summary>
    const float ClosedAmountOpacity = 0.6f;

    /// <summary>The colour by which the quest's icon is darkened while the quest is closed.</summary>
    static readonly Color closedIconColor = Util.ToColor(83, 83, 83);

    /// <summary>The colour of the quest's title while the quest is closed.</summary>
    static readonly Color closedTextColor = Util.ToColor(126, 126, 126);

    QuestInfo quest = null!;    // assigned by Build
    ListRow row = null!;
    SceneObject reward = null!;
    Sprite icon = null!, silverIcon = null!, autoBadge = null!;
    Label titleLabel = null!, levelLabel = null!, rewardLabel = null!;
    ProgressBar progressBar = null!;
    PriceButton openButton = null!, oneLevelButton = null!, tenLevelsButton = null!, maxLevelsButton = null!;

    /// <summary>The value of <see cref="shownSeconds"/> while the progress bar has no text yet.</summary>
    const int NothingShown = int.MinValue;

    /// <summary>The value of <see cref="shownSeconds"/> while the progress bar asks for a touch, because silver waits to be collected.</summary>
    const int TouchRequest = int.MaxValue;

    /// <summary>The remaining seconds that the progress bar shows, or <see cref="NothingShown"/>, or <see cref="TouchRequest"/>.</summary>
    int shownSeconds = NothingShown;

    public SceneObject FirstButton => quest.isOpen ? oneLevelButton.Object : openButton.Object;

    public QuestInfo GetQuest() => quest;

    internal static QuestRow Build(SceneObject list, QuestInfo quest)
    {
        ListRow row = Kit.ClickableRow(list, Width, Height);
        QuestRow questRow = row.Object.AddComponent<QuestRow>();
        questRow.row = row;
        questRow.quest = quest;
        row.Clicked = questRow.OnClick_GetReward;
        questRow.icon = row.AddIcon(Util.GetAtlas(quest.atlas), quest.icon, IconHeightRatio);
        questRow.autoBadge = BuildAutoBadge(questRow.icon);
        questRow.titleLabel = row.AddTitle(quest.title);
        questRow.AddLevelAndReward(row.AddRoomBelowTexts(LineHeight));
        questRow.progressBar = row.AddProgressBar(ProgressBarHeight);
        questRow.AddButtons();
        Mark.Add(questRow.icon.Object, questRow.icon.Width, () => DataManager.Instance.userData.questData.IsCollectingDue(quest));
        questRow.UpdateRow();
        return questRow;
    }

    public void UpdateRow()
    {
        long ownedSilver = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        icon.Color = quest.isOpen ? Color.White : closedIconColor;
        silverIcon.Color = Color.White.WithOpacity(quest.isOpen ? 1f : ClosedSilverOpacity);
        rewardLabel.Color = Color.White.WithOpacity(quest.isOpen ? 1f : ClosedAmountOpacity);
        levelLabel.Object.SetActive(quest.isOpen);
        reward.X = quest.isOpen ? LevelWidth : 0f;
        titleLabel.Style = titleLabel.Style with { Color = quest.isOpen ? Theme.Caption : closedTextColor };
        levelLabel.Text = Phrase.ShortLevel(quest.level.ToAbbFormat());
        rewardLabel.Text = quest.GetRewardWithBonuses().ToAbbFormat();
        autoBadge.Object.SetActive(quest.isAuto);
        progressBar.Object.Parent!.SetActive(quest.isOpen);    // Without the progress bar, the texts get its room.
        openButton.Object.SetActive(!quest.isOpen);
        oneLevelButton.Object.SetActive(quest.isOpen);
        tenLevelsButton.Object.SetActive(quest.isOpen);
        maxLevelsButton.Object.SetActive(quest.isOpen);
        if (quest.isOpen)
        {
            ShowPrice(oneLevelButton, quest.GetLevelPrice(1), ownedSilver);
            ShowPrice(tenLevelsButton, quest.GetLevelPrice(TenLevels), ownedSilver);
            ShowPrice(maxLevelsButton, Math.Max(quest.GetAffordableLevels(ownedSilver).Price, oneLevelButton.Price), ownedSilver);
        }
        else
        {
            row.IsChosen = false;    // a rebirth may have closed the quest while silver was waiting
            bool canOpen = DataManager.Instance.userData.questData.CanOpen(quest);
            ShowPrice(openButton, quest.GetOpenPrice(), ownedSilver, isForSale: canOpen);
        }
        UpdateTime();
    }

    public void OpenQuest()
    {
        if (!DataManager.Instance.userData.questData.CanOpen(quest))
        {
            Toast.Show("앞의 퀘스트를 먼저 오픈해주세요.");
            return;
        }
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.Silver, openButton.Price))
        {
            Toast.Show(eToastMessage.NotEnoughAsset);
            return;
        }
        TakeSilver(openButton.Price);
        quest.Open();
        MissionManager.Instance.CompleteIfCurrent(eMissionID.QuestOpen);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.ReQuestOpen);
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.UnlockQuests, 1);
        QuestUI.Instance.UpdateAll();
        QuestUI.Instance.ShowMissionArrow();
    }

    /// <summary>Buys levels.</summary>
    /// <returns>False when the player can't pay.</returns>
    public bool TryLevelUp(int levels)
    {
        long price = quest.GetLevelPrice(levels);
        bool canBuy = levels >= 1 && DataManager.Instance.IsEnoughAsset(eAssetType.Silver, price);
        if (!canBuy)
            return false;

        TakeSilver(price);
        quest.IncreaseLevel(levels);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, icon, EffectTime);
        QuestUI.Instance.UpdateAll();
        return true;
    }

    /// <summary>Takes silver of which the player has enough, so the payment can't fail.</summary>
    static void TakeSilver(long amount) => Payment.TryPay(caller: null, eAssetType.Silver, amount);

    public void OnClick_GetReward()
    {
        if (!quest.canGetReward)
            return;
        SoundManager.PlayButtonClick();
        quest.CollectSilver();
        UpdateRow();
    }

    /// <summary>Updates the remaining time, also while the game is paused.</summary>
    protected override void OnFixedStep() => UpdateTime();

    void UpdateTime()
    {
        if (!quest.isOpen)
            return;
        bool isRewardWaiting = quest.canGetReward;
        progressBar.Value = isRewardWaiting ? 1f : quest.GetProgress();
        int secondsOrTouchRequest = isRewardWaiting ? TouchRequest : quest.GetRemainTime();
        bool isTextUpToDate = secondsOrTouchRequest == shownSeconds;
        if (isTextUpToDate)
            return;

        shownSeconds = secondsOrTouchRequest;
        row.IsChosen = isRewardWaiting;
        progressBar.Text = isRewardWaiting ? Locale.Text("터치 하세요") : quest.GetRemainTimeString();
    }

    /// <summary>A badge on the icon of a quest that collects its silver by itself.</summary>
    static Sprite BuildAutoBadge(Sprite icon)
    {
        const float size = 22f, distanceAbove = 6f;
        Sprite badge = Kit.NineSlice(icon.Object, new Rect(icon.Width - size, -distanceAbove, size, size), "badge automatic");
        Kit.Label(badge.Object, new Rect(0f, 0f, size, size - 1f), "A", Theme.Badge, TextAlign.Centre);
        return badge;
    }

    /// <summary>The line below the title: the quest's level, and the silver that it pays.</summary>
    void AddLevelAndReward(SceneObject line)
    {
        const float gap = 6f;
        const float coinSize = 22f;
        const float amountLeft = 27f;
        const float amountWidth = 103f;
        var levelBox = new Rect(0f, 0f, LevelWidth - gap, LineHeight);
        var coinBox = new Rect(0f, (LineHeight - coinSize) / 2f, coinSize, coinSize);
        var amountBox = new Rect(amountLeft, 0f, amountWidth, LineHeight);

        levelLabel = Kit.Label(line, levelBox, "", Theme.Value with { Size = 19f });
        reward = new SceneObject("reward", line);
        silverIcon = Kit.Icon(reward, coinBox, Util.GetAssetAtlas(eAssetType.Silver), Util.GetAssetSprite(eAssetType.Silver));
        rewardLabel = Kit.Label(reward, amountBox, "", Theme.Price);
    }

    void AddButtons()
    {
        openButton = AddButton(OpenButtonWidth);
        openButton.KitButton.Caption!.Text = Locale.Text("퀘스트 오픈");
        openButton.KitButton.Clicked = OnClick_Open;
        openButton.KitButton.MarkWhile(() => DataManager.Instance.userData.questData.IsOpeningDue(quest));

        string levelUpText = Locale.Text("+{0} 레벨업");
        oneLevelButton = AddLevelUpButton(() => 1);
        oneLevelButton.KitButton.Caption!.Text = string.Format(levelUpText, 1);
        tenLevelsButton = AddLevelUpButton(() => TenLevels);
        tenLevelsButton.KitButton.Caption!.Text = string.Format(levelUpText, TenLevels);
        maxLevelsButton = AddLevelUpButton(GetMaxLevels);
        maxLevelsButton.KitButton.Caption!.Text = Locale.Text("최대 레벨업");
    }

    /// <summary>How many levels the player can buy at once.</summary>
    int GetMaxLevels() => quest.GetAffordableLevels(DataManager.Instance.GetAssetAmount(eAssetType.Silver)).Levels;

    PriceButton AddButton(float width)
    {
        PriceButton button = row.AddPriceButton("", eAssetType.Silver, price: 0, onClicked: null, width);
        button.KitButton.IsClickableWhenDisabled = true;
        return button;
    }

    /// <summary>Adds a button for levels. While it is held, it buys more levels until the silver runs out.</summary>
    PriceButton AddLevelUpButton(Func<int> getLevels)
    {
        PriceButton button = AddButton(LevelButtonWidth);
        HeldRepeat.Add(button.KitButton, () => TryLevelUpByButton(button, getLevels()));
        return button;
    }

    bool TryLevelUpByButton(PriceButton button, int levels)
    {
        bool hasBoughtLevels = TryLevelUp(levels);
        // A player who keeps the button pressed buys until the silver runs out, and needn't be told that.
        bool isHeldDown = button.KitButton.IsPressed;
        if (!hasBoughtLevels && !isHeldDown)
            Toast.Show(eToastMessage.NotEnoughAsset);
        return hasBoughtLevels;
    }

    void OnClick_Open()
    {
        SoundManager.PlayButtonClick();
        OpenQuest();
    }

    static void ShowPrice(PriceButton button, long price, long ownedSilver, bool isForSale = true)
    {
        if (button.Price != price)
            button.SetPrice(eAssetType.Silver, price);
        button.IsPayable = isForSale && ownedSilver >= price;
    }
}
