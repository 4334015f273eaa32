namespace Vellicor.Game;

/// <summary>The day's quest on the battle picture, for players who have done the beginner's missions. It can be switched off.</summary>
public sealed class DailyQuestAlramUI : Notice<DailyQuestAlramUI>
{
    const int Interval = 60;
    const string Switch = "DailyQuestAlram";

    static DailyQuestInfo Quest => DataManager.Instance.userData.dailyQuestData.dailyQuestInfo;

    public static bool IsWanted
    {
        get => World.Current.Settings.GetInt(DataManager.FlagsKey(Switch), 1) != 0;
        set => World.Current.Settings.SetInt(Util.GetOwnKey(Switch), value ? 1 : 0);
    }

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    /// <summary>Shows the card if it has something to say.</summary>
    public void Show()
    {
        UpdateInfo();
        if (IsWanted && !MustHide)
            Appear();
        else
            Hide();
    }

    public void UpdateInfo()
    {
        Card.HasReward = Quest.CanGetReward();
        Card.Title = Quest.GetDailyQuestTitle();
    }

    /// <summary>The same as the button of the achievements, which may carry a mark for the quest.</summary>
    public override void OnClick_Item() => UIManager.Instance.OnClick_Archivement();

    protected override void OnFixedStep()
    {
        if (!IsShow() || GameManager.Instance.IsPause())
            return;
        if (MustHide)
            Hide();
        else if (World.EveryFrames(Interval))
            UpdateInfo();
    }

    static bool MustHide => Quest.IsCompleted() || !MissionManager.Instance.CompletedAllMission();
}
