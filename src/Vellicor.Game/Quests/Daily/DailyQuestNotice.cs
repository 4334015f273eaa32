namespace Vellicor.Game;

/// <summary>The card with the day's quest on the battlefield. It appears once the beginner's missions are done, and can be switched off.</summary>
public sealed class DailyQuestNotice : Notice<DailyQuestNotice>
{
    const int FramesBetweenUpdates = 60;
    const string SettingKey = "DailyQuestAlram";

    static DailyQuestInfo Quest => DataManager.Instance.userData.dailyQuestData.dailyQuestInfo;

    /// <summary>Whether the player wants to see the card with the day's quest over the battle.</summary>
    public static bool IsWanted
    {
        get => World.Current.Settings.GetInt(DataManager.GetChoiceKey(SettingKey), 1) != 0;
        set => World.Current.Settings.SetInt(Util.GetOwnKey(SettingKey), value ? 1 : 0);
    }

    [Hud(eHudPlace.Notices)]
    static SceneObject Build() => BuildCard();

    /// <summary>Shows the card, unless the quest is done or the player has switched the card off.</summary>
    public void Show()
    {
        UpdateCard();
        if (IsWanted && !MustHide)
            Appear();
        else
            Hide();
    }

    public void UpdateCard()
    {
        Card.HasReward = Quest.CanGetReward();
        Card.Title = Quest.GetDailyQuestTitle();
    }

    /// <summary>Opens the window of achievements, which contains the quest.</summary>
    public override void OnClick_Notice() => UIManager.Instance.OnClick_Achievement();

    protected override void OnFixedStep()
    {
        if (!IsShown() || GameManager.Instance.IsPause())
            return;
        if (MustHide)
            Hide();
        else if (World.EveryFrames(FramesBetweenUpdates))
            UpdateCard();
    }

    /// <summary>Whether there is nothing to show: the quest is done, or the beginner's missions aren't.</summary>
    static bool MustHide => Quest.IsCompleted() || !MissionManager.Instance.AreAllMissionsDone();
}
