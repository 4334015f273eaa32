namespace Vellicor.Game;

/// <summary>The quest tab: the list of quests, and above it the offer to make the next one automatic.</summary>
public sealed class QuestUI : SingletonComponent<QuestUI>, iMenu, iWindowListener
{
    const int FramesBetweenUpdates = 60;

    /// <summary>
    /// The upper edge of the row that offers to make the next quest automatic. Once all quests are automatic, the list of quests begins here instead.
    /// </summary>
    const float OfferTop = 580f;

    const float OfferHeight = 100f;

    /// <summary>
    /// The upper edge of the list of quests while the row that offers to make a quest automatic stands above the list. Without this row, the list begins at
    /// <see cref="OfferTop"/>.
    /// </summary>
    const float ListTop = 690f;

    const float ListBottom = 1172f;

    /// <summary>Height of the icon in the row that offers to make the next quest automatic, as a ratio of the row's height.</summary>
    const float IconHeightRatio = 0.75f;

    readonly List<QuestRow> questRows = [];
    ListPanel list = null!;    // assigned by Build
    SceneObject offer = null!;
    Sprite questIcon = null!;
    Label titleLabel = null!;
    PriceButton automateForSilverButton = null!, automateForJewelsButton = null!;

    static QuestData Quests => DataManager.Instance.userData.questData;

    [Menu(eMainMenu.Quest)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(QuestUI));
        QuestUI quests = root.AddComponent<QuestUI>();
        quests.BuildOffer(root, new Rect(10f, OfferTop, QuestRow.Width, OfferHeight));
        quests.list = Kit.List(root, new Rect(10f, ListTop, QuestRow.Width, ListBottom - ListTop), new(QuestRow.Width, QuestRow.Pitch), hasBackground: false);
        return root;
    }

    public void Init()
    {
        questRows.Clear();
        list.Clear();
        foreach (QuestInfo quest in Quests.questList)
            questRows.Add(QuestRow.Build(list.Content, quest));
        list.Reposition();
        UpdateAll();
    }

    public void Show(bool reload)
    {
        AssetUI.Instance.RemoveAddedCounters();
        AssetUI.Instance.AddCounters(eAssetType.Silver);
        UpdateAll();
        ShowMissionArrow();
    }

    public void ScrollToMark()
    {
        QuestRow? markedRow = questRows.Find(row => Quests.IsOpeningDue(row.GetQuest()) || Quests.IsCollectingDue(row.GetQuest()));
        if (markedRow is not null)
            list.ScrollTo(markedRow.Object);
    }

    public void Hide() { }

    public bool HasMark() => Quests.IsAnythingDue;
    public bool HasUrgentMark() => Quests.IsStartDue;

    public void BattleUpdate()
    {
        if (Object.IsActive && World.EveryFrames(FramesBetweenUpdates))
            UpdateAll();
    }

    /// <summary>Updates the list after a rebirth, and scrolls to the first quest.</summary>
    public void ResetQuest()
    {
        UpdateAll();
        list.Scroll.JumpTo(0f);
    }

    public void UpdateAll()
    {
        foreach (QuestRow row in questRows)
            row.UpdateRow();
        UpdateOffer();
    }

    /// <summary>
    /// Points the arrow at the button that the present mission asks for. If the mission is to make a quest automatic and all of them are automatic already,
    /// completes the mission.
    /// </summary>
    public void ShowMissionArrow()
    {
        if (!Object.IsActive)
            return;

        eMissionID mission = MissionManager.Instance.GetCurrentMissionID();
        if (mission is eMissionID.QuestOpen or eMissionID.ReQuestOpen)
            PointAtClosedQuest();
        else if (mission is eMissionID.SetQuestAuto or eMissionID.ReSetQuestAuto)
            PointAtQuestToAutomate();
    }

    void PointAtClosedQuest()
    {
        QuestRow? closedQuest = questRows.Find(row => !row.GetQuest().isOpen);
        if (closedQuest is not null)
            SelectArrow.Instance.PointTo(closedQuest.FirstButton);
    }

    /// <summary>Points the arrow at the button that makes the next quest automatic. A closed quest has to be opened before.</summary>
    void PointAtQuestToAutomate()
    {
        QuestInfo? questToAutomate = Quests.GetNextAutoQuest();
        if (questToAutomate is null)
        {
            CompleteAutoMission();
            return;
        }

        QuestRow? row = questRows.Find(questRow => questRow.GetQuest() == questToAutomate);
        if (row is null)
            return;
        bool mustBeOpenedFirst = !questToAutomate.isOpen;
        SelectArrow.Instance.PointTo(mustBeOpenedFirst ? row.FirstButton : automateForSilverButton.Object);
    }

    public void AutomateForJewels() => AutomateNextQuest(automateForJewelsButton);
    public void AutomateForSilver() => AutomateNextQuest(automateForSilverButton);

    void BuildOffer(SceneObject root, Rect box)
    {
        ListRow row = Kit.Row(root, box, background: "well");
        offer = row.Object;
        offer.Name = "offer";
        questIcon = row.AddIcon(Util.GetAtlas(eAtlasType.SpellIcon2), name: "", IconHeightRatio);
        row.AddLine(Locale.Text("다음 환생까지 자동 실행"));
        titleLabel = row.AddTitle();
        automateForSilverButton = AddOfferButton(row, AutomateForSilver);
        automateForSilverButton.KitButton.MarkWhile(() => Quests.IsAutomationDue);
        automateForJewelsButton = AddOfferButton(row, AutomateForJewels);
    }

    static PriceButton AddOfferButton(ListRow row, Action onClicked)
    {
        PriceButton button = row.AddPriceButton("자동 퀘스트", eAssetType.Silver, price: 0, onClicked);
        button.KitButton.IsClickableWhenDisabled = true;
        return button;
    }

    /// <summary>Shows or hides the row that offers to make the next quest automatic. While it is hidden, the list of quests also takes its space.</summary>
    void ShowOffer(bool show)
    {
        if (offer.ActiveSelf == show)
            return;
        offer.SetActive(show);
        list.Object.Y = show ? ListTop : OfferTop;
        list.SetHeight(ListBottom - list.Object.Y);
    }

    void UpdateOffer()
    {
        QuestInfo? next = Quests.GetNextAutoQuest();
        ShowOffer(next is not null);
        if (next is null)
            return;

        questIcon.SpriteName = next.icon;
        titleLabel.Text = next.title;
        ShowPrice(automateForSilverButton, eAssetType.Silver, next.GetAutomationPriceInSilver());
        ShowPrice(automateForJewelsButton, eAssetType.Jewel, next.GetAutomationPriceInJewels());

        void ShowPrice(PriceButton button, eAssetType asset, long price)
        {
            if (button.Asset != asset || button.Price != price)
                button.SetPrice(asset, price);
            button.IsPayable = next.isOpen && DataManager.Instance.IsEnoughAsset(asset, price);
        }
    }

    void AutomateNextQuest(PriceButton button)
    {
        SoundManager.PlayButtonClick();
        QuestInfo? quest = Quests.GetNextAutoQuest();
        if (quest is null)
            return;
        if (!quest.isOpen)
        {
            Toast.Show("퀘스트를 먼저 오픈해주세요.");
            return;
        }
        if (!Payment.TryPay(this, button.Asset, button.Price))
            return;
        quest.SetAuto();
        CompleteAutoMission();
        UpdateAll();
    }

    static void CompleteAutoMission()
    {
        MissionManager.Instance.CompleteIfCurrent(eMissionID.SetQuestAuto);
        MissionManager.Instance.CompleteIfCurrent(eMissionID.ReSetQuestAuto);
    }
}
