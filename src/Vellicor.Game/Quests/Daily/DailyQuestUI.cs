namespace Vellicor.Game;

/// <summary>The day's quest in the window of achievements, with the switch for its card on the main screen.</summary>
public sealed class DailyQuestUI : Component
{
    public const float Height = 172f;
    const float CellSize = 72f, ButtonWidth = 124f, Edge = 14f;
    const int FramesBetweenUpdates = 30;

    Label title = null!, infoTitle = null!, info = null!;    // bound by Build
    ProgressBar progress = null!;
    MailBoxAssetItem reward = null!;
    KitButton getButton = null!;
    Toggle alramToggle = null!;

    static UserData Player => DataManager.Instance.userData;
    static DailyQuestInfo Quest => Player.dailyQuestData.dailyQuestInfo;

    internal static DailyQuestUI Build(SceneObject parent, Rect box)
    {
        Panel panel = Kit.Panel(parent, "daily quest", box);
        DailyQuestUI quest = panel.Object.AddComponent<DailyQuestUI>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, box.Height), "row chosen");
        float toggleX = box.Width - Kit.ToggleWidth - Edge, getX = box.Width - ButtonWidth - Edge, cellX = getX - CellSize - 8f, textWidth = cellX - Edge - 10f;
        quest.title = Kit.Label(panel.Object, new Rect(Edge, 12f, toggleX - Edge - 100f, 36f), "", Theme.Hint);
        Kit.TranslatedLabel(panel.Object, new Rect(toggleX - 92f, 12f, 84f, 36f), "알림", Theme.Hint, TextAlign.Right);
        quest.alramToggle = Kit.Toggle(panel.Object, toggleX, 8f, quest.OnClick_Toggle);
        quest.infoTitle = Kit.Label(panel.Object, new Rect(Edge, 56f, textWidth, 30f), "", Theme.RowTitle);
        quest.info = Kit.Label(panel.Object, new Rect(Edge, 88f, textWidth, 26f), "", Theme.Value with { Size = 18f });
        quest.progress = Kit.ProgressBar(panel.Object, new Rect(Edge, 122f, textWidth, 34f));
        quest.reward = MailBoxAssetItem.Build(panel.Object, cellX, 76f, CellSize);
        quest.getButton = Kit.Button(panel.Object, new Rect(getX, 76f, ButtonWidth, CellSize), "받기", quest.OnClick_Get);
        quest.getButton.Kind = "button price";
        quest.getButton.MarkWhile(() => Quest.CanGetReward());
        return quest;
    }

    public void Show()
    {
        Player.dailyQuestData.DoUpdate();
        alramToggle.IsOn = DailyQuestAlramUI.IsWanted;
        UpdateInfo();
    }

    public void UpdateInfo()
    {
        title.Text = $"{Locale.Text("오늘의 퀘스트")} [{Phrase.NameAndValue(Locale.Text("남은 시간"), Quest.GetRemainTime())}]";
        infoTitle.Text = Quest.GetTitle();
        info.Text = Quest.GetInfo();
        progress.Value = Quest.GetProgress();
        progress.Text = $"{Quest.GetCurrentProgressCount()}/{Quest.GetMaxProcressCount()}";
        reward.Init(Quest.GetAssetItem());
        getButton.IsEnabled = Quest.CanGetReward();
        getButton.Caption!.Text = Locale.Text(Quest.IsCompleted() ? "완료" : "받기");
    }

    public void OnClick_Get()
    {
        SoundManager.PlayButtonClick();
        if (!Quest.CanGetReward())
            return;
        Quest.SendReward();
        Toast.Show(eToastMessage.SentItemToMail);
        Quest.DoGetReward();
        UpdateInfo();
    }

    void OnClick_Toggle(bool isOn)
    {
        DailyQuestAlramUI.IsWanted = isOn;
        if (isOn)
            DailyQuestAlramUI.Instance.Show();
        else
            DailyQuestAlramUI.Instance.Hide();
    }

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(FramesBetweenUpdates))
            UpdateInfo();
    }
}
