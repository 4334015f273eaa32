/*
 * Shows one quest as a row in a list and lets the player collect its silver, open it or buy levels
 * for it. Build creates the widgets, binds them to the quest and ends with a full refresh, so the
 * component is usable only after it. The quest object holds the state: UpdateInfo copies it to the
 * widgets, while UpdateTime, which also runs on each fixed step, handles just the progress bar and
 * the row's chosen state. DoOpen and DoLevelUp check the price, take the silver, change the quest
 * and then call QuestUI.UpdateAll.
 */
namespace Vellicor.Game;

/// <summary>The row of a quest with its progress, its reward and the buttons for levels. A touch on the row collects the waiting silver.</summary>
public sealed class QuestItem : Component
{
    public const float Width = 700f, Pitch = 112f;
    /// <summary>
    /// ButtonY leaves equal space above and below a button: 14 + 76 + 14 = 104, the row's Height.
    /// </summary>
    const float Height = 104f, IconSize = 80f, TextX = 104f, TextWidth = 240f, LevelWidth = 110f, ButtonY = 14f, ButtonHeight = 76f, EffectTime = 0.5f;

    const int TenLevels = 10;

    /// <summary>The colours of closed quests.</summary>
    static readonly Color closedIconColor = Util.ToColor(83, 83, 83), closedTextColor = Util.ToColor(126, 126, 126);

    QuestInfo quest = null!;    // bound by Build
    KitButton row = null!;
    /// <summary>
    /// Parents that let their children move together: texts shifts down for a closed quest, and
    /// reward slides sideways with its icon and amount.
    /// </summary>
    SceneObject texts = null!, reward = null!;
    Sprite icon = null!, silver = null!, autoMark = null!;
    Label title = null!, level = null!, toGetAmount = null!;
    ProgressBar progressBar = null!;
    PriceButton openButton = null!, oneLevelButton = null!, tenLevelsButton = null!, maxLevelsButton = null!;
    /// <summary>
    /// The seconds last written to the progress bar, or -1 while it asks for a touch.
    /// </summary>
    int shownSeconds;

    /// <summary>The button that opens the quest, or the one for a level if the quest is open.</summary>
    public SceneObject FirstButton => quest.isOpen ? oneLevelButton.Object : openButton.Object;

    public QuestInfo GetQuestInfo() => quest;

    internal static QuestItem Build(SceneObject list, QuestInfo quest)
    {
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, Width, Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        QuestItem item = row.Object.AddComponent<QuestItem>();
        item.row = row;
        item.quest = quest;
        // Set only now because the handler belongs to the component, which is added to the row
        // after the row is built.
        row.Clicked = item.OnClick_GetReward;
        item.icon = Kit.Icon(row.Content, new Rect(12f, (Height - IconSize) / 2f, IconSize, IconSize), Util.GetAtlas(quest.atlas), quest.icon);
        item.autoMark = Kit.NineSlice(row.Content, new Rect(74f, 8f, 22f, 22f), "badge automatic");
        Kit.Label(item.autoMark.Object, new Rect(0f, 0f, 22f, 21f), "A", Theme.Badge, TextAlign.Centre);
        SceneObject texts = item.texts = new SceneObject("texts", row.Content);
        item.title = Kit.Label(texts, new Rect(TextX, 8f, TextWidth, 28f), quest.title, Theme.RowTitle with { Size = 20f });
        item.level = Kit.Label(texts, new Rect(TextX, 38f, LevelWidth - 6f, 24f), "", Theme.Value with { Size = 19f });
        item.reward = Kit.Container(texts, "reward", new Rect(TextX, 38f, 0f, 0f));
        item.silver = Kit.Icon(item.reward, new Rect(0f, 1f, 22f, 22f), Util.GetAssetAtlas(eAssetType.Silver), Util.GetAssetSprite(eAssetType.Silver));
        // The width is 240 - 110 - 27 = 103, so in an open quest the amount ends at 214 + 27 + 103
        // = 344, the right edge of the title.
        item.toGetAmount = Kit.Label(item.reward, new Rect(27f, 0f, TextWidth - LevelWidth - 27f, 24f), "", Theme.Price);
        item.progressBar = Kit.ProgressBar(row.Content, new Rect(TextX, 67f, TextWidth, 26f));
        item.BuildButtons();
        Mark.Add(row.Content, TextX, () => DataManager.Instance.userData.questData.IsCollectingDue(quest));
        // Has to come after BuildButtons, since it sets prices and visibility on the four buttons.
        item.UpdateInfo();
        return item;
    }

    public void UpdateInfo()
    {
        long owned = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        icon.Color = quest.isOpen ? Color.White : closedIconColor;
        silver.Color = Color.White.WithOpacity(quest.isOpen ? 1f : 0.33f);
        // A closed quest has no progress bar, so its texts are centred.
        texts.Y = quest.isOpen ? 0f : 16f;
        toGetAmount.Color = Color.White.WithOpacity(quest.isOpen ? 1f : 0.6f);
        level.Object.SetActive(quest.isOpen);
        // The level is hidden for a closed quest, so the reward takes its place at 104 instead of
        // standing beside it at 214.
        reward.X = quest.isOpen ? TextX + LevelWidth : TextX;
        title.Style = title.Style with { Color = quest.isOpen ? Theme.Caption : closedTextColor };
        level.Text = Phrase.ShortLevel(quest.level.ToAbbFormat());
        toGetAmount.Text = quest.GetGainAmount().ToAbbFormat();
        autoMark.Object.SetActive(quest.isAuto);
        progressBar.Object.SetActive(quest.isOpen);
        openButton.Object.SetActive(!quest.isOpen);
        foreach (PriceButton button in (ReadOnlySpan<PriceButton>)[oneLevelButton, tenLevelsButton, maxLevelsButton])
            button.Object.SetActive(quest.isOpen);
        if (quest.isOpen)
        {
            ShowPrice(oneLevelButton, quest.GetLevlUpNeedAmount(1), owned);
            ShowPrice(tenLevelsButton, quest.GetLevlUpNeedAmount(TenLevels), owned);
            // Relies on the one-level price set just above. If no level is affordable and
            // GetMaxLevelUp gives a price of 0, the button shows the price of one level and stays
            // unpayable: with 50 silver and a level at 80, Max(0, 80) = 80 and 50 >= 80 is false.
            ShowPrice(maxLevelsButton, Math.Max(quest.GetMaxLevelUp(owned).Price, oneLevelButton.Price), owned);
        }
        else
        {
            row.IsChosen = false;    // a rebirth may have closed the quest while silver was waiting
            // Passing -1 as the owned silver makes the button unpayable even at a price of 0 while
            // the quest can't be opened yet.
            ShowPrice(openButton, quest.GetQuestOpenAmount(), DataManager.Instance.userData.questData.CanOpen(quest) ? owned : -1);
        }
        UpdateTime();
    }

    public void DoOpen()
    {
        // Checked before the silver, so a player who lacks both is told first about the earlier
        // quest.
        if (!DataManager.Instance.userData.questData.CanOpen(quest))
        {
            Toast.Show("앞의 퀘스트를 먼저 오픈해주세요.");
            return;
        }
        // The price comes from the button, so the player pays the amount that the last UpdateInfo
        // displayed.
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.Silver, openButton.Price))
        {
            Toast.Show(eToastMessage.NotEnoughAsset);
            return;
        }
        Payment.TryTakePrice(caller: null, eAssetType.Silver, openButton.Price);
        quest.DoOpen();
        MissionManager.Instance.CompleteIfCurrent(eMissionID.QuestOpen);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.ReQuestOpen);
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.UnlockQuests, 1);
        QuestUI.Instance.UpdateAll();
        // Comes after the missions are completed, so that the arrow can follow the mission that is
        // current by then.
        QuestUI.Instance.ShowQuestArrow();
    }

    /// <summary>Buys levels.</summary>
    /// <returns>False when the player can't pay.</returns>
    public bool DoLevelUp(int levels)
    {
        long price = quest.GetLevlUpNeedAmount(levels);
        // The button for the most levels can ask for 0 levels; that counts as a failed purchase,
        // although a price of 0 would be payable.
        if (levels < 1 || !DataManager.Instance.IsEnoughAsset(eAssetType.Silver, price))
            return false;
        Payment.TryTakePrice(caller: null, eAssetType.Silver, price);
        quest.IncreaseLevel(levels);
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, icon, EffectTime);
        QuestUI.Instance.UpdateAll();
        return true;
    }

    public void OnClick_GetReward()
    {
        // The row can be touched at any time, so a touch with no silver waiting ends here without
        // a sound.
        if (!quest.canGetReward)
            return;
        SoundManager.PlayButtonClick();
        quest.DoGet();
        UpdateInfo();
    }

    /// <summary>Updates the remaining time, also while the game is paused.</summary>
    protected override void OnFixedStep() => UpdateTime();

    /// <summary>
    /// Runs from both UpdateInfo and the fixed step. The bar's value moves on every call, but the
    /// text is rebuilt only when the displayed second or the waiting state changes.
    /// </summary>
    void UpdateTime()
    {
        if (!quest.isOpen)
            return;
        progressBar.Value = quest.canGetReward ? 1f : quest.GetProgress();
        int seconds = quest.canGetReward ? -1 : quest.GetRemainTime();
        // The length check matters on the first call: shownSeconds starts at 0, so a remaining
        // time of 0 would otherwise count as already shown and leave the bar without text.
        if (seconds == shownSeconds && progressBar.Text.Length > 0)
            return;
        shownSeconds = seconds;
        row.IsChosen = quest.canGetReward;
        progressBar.Text = quest.canGetReward ? Locale.Text("터치 하세요") : quest.GetRemainTimeString();
    }

    void BuildButtons()
    {
        // The three level buttons start at 352, 466 and 580 with gaps of 6. The open button is 2 *
        // 114 + 108 = 336 wide and covers the same span, since the two kinds are never shown
        // together.
        const float left = 352f, pitch = 114f, width = 108f;
        string levelUp = Locale.Text("+{0} 레벨업");
        openButton = AddButton(left, 2f * pitch + width);
        openButton.Button.Clicked = OnClick_Open;
        openButton.Button.MarkWhile(() => DataManager.Instance.userData.questData.IsOpeningDue(quest));
        oneLevelButton = AddLevelUp(left, width, () => 1);
        tenLevelsButton = AddLevelUp(left + pitch, width, () => TenLevels);
        // The count is worked out at each purchase from the silver owned then, so repeats while
        // the button is held don't reuse an old number.
        maxLevelsButton = AddLevelUp(left + 2f * pitch, width, () => quest.GetMaxLevelUp(DataManager.Instance.GetAssetAmount(eAssetType.Silver)).Levels);
        openButton.Button.Caption!.Text = Locale.Text("퀘스트 오픈");
        oneLevelButton.Button.Caption!.Text = string.Format(levelUp, 1);
        tenLevelsButton.Button.Caption!.Text = string.Format(levelUp, TenLevels);
        maxLevelsButton.Button.Caption!.Text = Locale.Text("최대 레벨업");
    }

    PriceButton AddButton(float x, float width)
    {
        PriceButton button = Kit.PriceButton(row.Content, new Rect(x, ButtonY, width, ButtonHeight), "", eAssetType.Silver, 0, clicked: null);
        // Lets a click on an unpayable button still reach its handler, which explains the refusal
        // with a toast.
        button.Button.Button.IsClickableWhenDisabled = true;
        return button;
    }

    /// <summary>Adds a button for levels. While it is held, it buys more levels until the silver runs out.</summary>
    PriceButton AddLevelUp(float x, float width, Func<int> getLevels)
    {
        PriceButton button = AddButton(x, width);
        HeldRepeat.Add(button.Button, () =>
        {
            if (DoLevelUp(getLevels()))
                return true;
            // Still pressed means that the silver ran out during a hold, which needs no message; a
            // failed single click gets the toast.
            if (!button.Button.Button.IsPressed)
                Toast.Show(eToastMessage.NotEnoughAsset);
            return false;
        });
        return button;
    }

    void OnClick_Open()
    {
        SoundManager.PlayButtonClick();
        DoOpen();
    }

    /// <param name="owned">The player's silver, or a negative number when the purchase isn't possible.</param>
    static void ShowPrice(PriceButton button, long price, long owned)
    {
        // Sets the price only when it differs, as refreshes are frequent, whereas IsPayable is set
        // each time because the owned silver can change alone.
        if (button.Price != price)
            button.SetPrice(eAssetType.Silver, price);
        button.IsPayable = owned >= price;
    }
}
