namespace Vellicor.Game;

/// <summary>The day's quest on the battle picture, for players who have done the beginner's missions. It can be switched off.</summary>
public sealed class DailyQuestAlramUI : SingletonMono_Destroyable<DailyQuestAlramUI>, iMessageBox
{
    const int Interval = 60;

    NoticeCard main = null!;    // bound by Build

    static string SwitchKey => Util.GetServerKey() + "DailyQuestAlram";

    static DailyQuestInfo Quest => DataManager.Instance.userData.dailyQuestData.dailyQuestInfo;

    public static bool IsWanted
    {
        get => World.Current.Settings.GetInt(SwitchKey) != 0;
        set => World.Current.Settings.SetInt(SwitchKey, value ? 1 : 0);
    }

    [Hud(eHudPlace.Notices)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(DailyQuestAlramUI), World.Current.Root);
        DailyQuestAlramUI banner = root.Add<DailyQuestAlramUI>();
        banner.main = NoticeCard.Build(root, banner.OnClick_Item);
        banner.Hide();
        return root;
    }

    /// <summary>Shows the card if it has something to say.</summary>
    public void Show()
    {
        UpdateInfo();
        if (IsWanted && !MustHide)
            NoticeTurns.Instance.Show(main.Object);
        else
            Hide();
    }

    public void Hide() => NoticeTurns.Instance.Hide(main.Object);

    public bool IsShow() => NoticeTurns.Instance.IsShow(main.Object);

    public void UpdateInfo()
    {
        main.HasReward = Quest.CanGetReward();
        main.Title = Quest.GetDailyQuestTitle();
    }

    public void OnClick_Item()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.Archivement);
    }

    protected override void OnFixedStep()
    {
        if (!IsShow() || GameManager.Instance.IsPause())
            return;
        if (MustHide)
            Hide();
        else if (World.Every(Interval))
            UpdateInfo();
    }

    static bool MustHide => Quest.IsCompleted() || !Quest.IsPossible() || !MissionManager.Instance.CompletedAllMission();
}
