namespace Vellicor.Game;

/// <summary>A quest: how far the work is, what it pays, and its next levels. A touch on the row takes the silver that waits.</summary>
public sealed class QuestItem : Component
{
    public const float Width = 700f, Pitch = 112f;
    const float Height = 104f, IconSize = 80f, TextX = 104f, TextWidth = 240f, LevelWidth = 110f, ButtonY = 14f, ButtonHeight = 76f, EffectTime = 0.5f;

    const int TenLevels = 10;

    /// <summary>Closed quests are dark.</summary>
    static readonly Color closedIcon = Util.ToColor(83, 83, 83), closedText = Util.ToColor(126, 126, 126);

    QuestInfo quest = null!;    // bound by Build
    KitButton row = null!;
    SceneObject texts = null!, reward = null!;
    Sprite icon = null!, silver = null!, autoMark = null!;
    Label title = null!, level = null!, toGetAmount = null!;
    ProgressBar progressBar = null!;
    PriceButton open = null!, one = null!, ten = null!, most = null!;
    int shownSeconds;

    /// <summary>Opens the quest, or raises it by one level.</summary>
    public SceneObject FirstButton => quest.isOpen ? one.Object : open.Object;

    public QuestInfo GetQuestInfo() => quest;

    internal static QuestItem Build(SceneObject list, QuestInfo quest)
    {
        KitButton row = KitButton.Build(list, new Rect(0f, 0f, Width, Height), "row", clicked: null);
        row.Object.GetRequiredComponent<Panel>().CanBeCulled = true;
        QuestItem item = row.Object.AddComponent<QuestItem>();
        (item.row, item.quest, row.Clicked) = (row, quest, item.OnClick_GetReward);
        item.icon = Kit.Icon(row.Content, new Rect(12f, (Height - IconSize) / 2f, IconSize, IconSize), Util.GetAtlas(quest.atlas), quest.icon);
        item.autoMark = Kit.NineSlice(row.Content, new Rect(74f, 8f, 22f, 22f), "badge automatic");
        Kit.Label(item.autoMark.Object, new Rect(0f, 0f, 22f, 21f), "A", Theme.Badge, TextAlign.Centre);
        SceneObject texts = item.texts = new SceneObject("texts", row.Content);
        item.title = Kit.Label(texts, new Rect(TextX, 8f, TextWidth, 28f), quest.title, Theme.RowTitle with { Size = 20f });
        item.level = Kit.Label(texts, new Rect(TextX, 38f, LevelWidth - 6f, 24f), "", Theme.Value with { Size = 19f });
        item.reward = Kit.Container(texts, "reward", new Rect(TextX, 38f, 0f, 0f));
        item.silver = Kit.Icon(item.reward, new Rect(0f, 1f, 22f, 22f), Util.GetAssetAtlas(eAssetType.Silver), Util.GetAssetSprite(eAssetType.Silver));
        item.toGetAmount = Kit.Label(item.reward, new Rect(27f, 0f, TextWidth - LevelWidth - 27f, 24f), "", Theme.Price);
        item.progressBar = Kit.ProgressBar(row.Content, new Rect(TextX, 67f, TextWidth, 26f));
        item.BuildButtons();
        Mark.Add(row.Content, TextX, () => DataManager.Instance.userData.questData.IsCollectingDue(quest));
        item.UpdateInfo();
        return item;
    }

    public void UpdateInfo()
    {
        long owned = DataManager.Instance.GetAssetAmount(eAssetType.Silver);
        icon.Color = quest.isOpen ? Color.White : closedIcon;
        silver.Color = Color.White.WithOpacity(quest.isOpen ? 1f : 0.33f);
        // Without a bar below them the two lines stand in the middle.
        texts.Y = quest.isOpen ? 0f : 16f;
        toGetAmount.Color = Color.White.WithOpacity(quest.isOpen ? 1f : 0.6f);
        level.Object.SetActive(quest.isOpen);
        reward.X = quest.isOpen ? TextX + LevelWidth : TextX;
        title.Style = title.Style with { Color = quest.isOpen ? Theme.Caption : closedText };
        level.Text = Phrase.ShortLevel(quest.level.ToAbbFormat());
        toGetAmount.Text = quest.GetGainAmount().ToAbbFormat();
        autoMark.Object.SetActive(quest.isAuto);
        progressBar.Object.SetActive(quest.isOpen);
        open.Object.SetActive(!quest.isOpen);
        foreach (PriceButton button in (ReadOnlySpan<PriceButton>)[one, ten, most])
            button.Object.SetActive(quest.isOpen);
        if (quest.isOpen)
        {
            Price(one, quest.GetLevlUpNeedAmount(1), owned);
            Price(ten, quest.GetLevlUpNeedAmount(TenLevels), owned);
            Price(most, Math.Max(quest.GetMaxLevelUp(owned).Price, one.Price), owned);
        }
        else
        {
            row.IsChosen = false;    // a rebirth takes the silver that waited
            Price(open, quest.GetQuestOpenAmount(), DataManager.Instance.userData.questData.CanOpen(quest) ? owned : -1);
        }
        UpdateTime();
    }

    public void DoOpen()
    {
        if (!DataManager.Instance.userData.questData.CanOpen(quest))
        {
            Toast.Show("앞의 퀘스트를 먼저 오픈해주세요.");
            return;
        }
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.Silver, open.Price))
        {
            Toast.Show(eToastMessage.NotEnoughAsset);
            return;
        }
        Payment.TryTakePrice(caller: null, eAssetType.Silver, open.Price);
        quest.DoOpen();
        MissionManager.Instance.TryComplete(eMissionID.QuestOpen);
        MissionManager.Instance.TryComplete(eMissionID.ReQuestOpen);
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.UnlockQuests, 1);
        QuestUI.Instance.UpdateAll();
        QuestUI.Instance.ShowQuestArrow();
    }

    public bool DoLevelUp(int levels)
    {
        long price = quest.GetLevlUpNeedAmount(levels);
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
        if (!quest.canGetReward)
            return;
        SoundManager.PlayButtonClick();
        quest.DoGet();
        UpdateInfo();
    }

    /// <summary>Also while the game is paused, so that the time left is never stale.</summary>
    protected override void OnFixedStep() => UpdateTime();

    void UpdateTime()
    {
        if (!quest.isOpen)
            return;
        progressBar.Value = quest.canGetReward ? 1f : quest.GetProgress();
        int seconds = quest.canGetReward ? -1 : quest.GetRemainTime();
        if (seconds == shownSeconds && progressBar.Text.Length > 0)
            return;
        shownSeconds = seconds;
        row.IsChosen = quest.canGetReward;
        progressBar.Text = quest.canGetReward ? Locale.Text("터치 하세요") : quest.GetRemainTimeString();
    }

    void BuildButtons()
    {
        const float left = 352f, pitch = 114f, width = 108f;
        string levelUp = Locale.Text("+{0} 레벨업");
        open = AddButton(left, 2f * pitch + width);
        open.Button.Clicked = OnClick_Open;
        open.Button.MarkWhile(() => DataManager.Instance.userData.questData.IsOpeningDue(quest));
        one = AddLevelUp(left, width, () => 1);
        ten = AddLevelUp(left + pitch, width, () => TenLevels);
        most = AddLevelUp(left + 2f * pitch, width, () => quest.GetMaxLevelUp(DataManager.Instance.GetAssetAmount(eAssetType.Silver)).Levels);
        open.Button.Caption!.Text = Locale.Text("퀘스트 오픈");
        one.Button.Caption!.Text = string.Format(levelUp, 1);
        ten.Button.Caption!.Text = string.Format(levelUp, TenLevels);
        most.Button.Caption!.Text = Locale.Text("최대 레벨업");
    }

    PriceButton AddButton(float x, float width)
    {
        PriceButton button = Kit.PriceButton(row.Content, new Rect(x, ButtonY, width, ButtonHeight), "", eAssetType.Silver, 0, clicked: null);
        button.Button.Button.IsClickableWhenDisabled = true;
        return button;
    }

    /// <summary>Held, it goes on until the silver ends.</summary>
    PriceButton AddLevelUp(float x, float width, Func<int> levels)
    {
        PriceButton button = AddButton(x, width);
        HeldRepeat.Add(button.Button, () =>
        {
            if (DoLevelUp(levels()))
                return true;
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

    /// <param name="owned">Below 0 when it can't be bought at all.</param>
    static void Price(PriceButton button, long price, long owned)
    {
        if (button.Price != price)
            button.SetPrice(eAssetType.Silver, price);
        button.IsPayable = owned >= price;
    }
}
