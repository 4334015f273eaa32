/*
 * Draws the day's quest from the player's data, pays out the reward of a step and switches the
 * notice card on or off. Build creates the controls and wires their callbacks, so it must run
 * before Show or UpdateQuest uses the fields. Show brings the quest data up to date and draws it,
 * and OnFixedStep then redraws it at intervals. The view keeps no quest state of its own, so a
 * redraw is enough after a change.
 */
namespace Vellicor.Game;

/// <summary>The day's quest in the window of achievements, with the switch for its card on the main screen.</summary>
public sealed class DailyQuestUI : Component
{
    public const float Height = 178f;

    /// <summary>Distance from the golden frame to the row with the switch, which would touch the frame otherwise.</summary>
    const float HeadTop = 6f;

    const float HeadHeight = 58f, ProgressBarHeight = 34f, ButtonWidth = 124f;
    const int FramesBetweenUpdates = 30;

    Label headingLabel = null!, taskLabel = null!, stepsLabel = null!;    // assigned by Build
    ProgressBar progressBar = null!;
    RewardCell rewardCell = null!;
    KitButton claimButton = null!;
    Toggle noticeToggle = null!;

    static UserData Player => DataManager.Instance.userData;
    static DailyQuestInfo Quest => Player.dailyQuestData.dailyQuestInfo;

    internal static DailyQuestUI Build(SceneObject parent, Rect box)
    {
        Panel panel = Kit.Panel(parent, "daily quest", box);
        DailyQuestUI view = panel.Object.AddComponent<DailyQuestUI>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, box.Height), "row chosen");

        ListRow headRow = Kit.Row(panel.Object, new Rect(0f, HeadTop, box.Width, HeadHeight), background: "");
        view.headingLabel = headRow.AddTitle();
        view.headingLabel.Style = Theme.Hint;
        headRow.AddValue(Locale.Text("알림")).Style = Theme.Hint;
        view.noticeToggle = headRow.AddToggle(view.OnClick_Toggle);

        const float questTop = HeadTop + HeadHeight;
        // The row gets what the head leaves of Height, 178 - (6 + 58) = 114, while the frame uses
        // box.Height; the two match only if the caller passes a box of this Height.
        ListRow questRow = Kit.Row(panel.Object, new Rect(0f, questTop, box.Width, Height - questTop), background: "");
        view.taskLabel = questRow.AddTitle();
        view.stepsLabel = questRow.AddLine();
        view.stepsLabel.Style = Theme.Value with { Size = 18f };
        view.progressBar = questRow.AddProgressBar(ProgressBarHeight);
        view.rewardCell = questRow.AddReward();
        view.claimButton = questRow.AddButton("받기", view.OnClick_Get, ButtonWidth);
        view.claimButton.BackgroundName = "button price";
        view.claimButton.MarkWhile(() => Quest.CanGetReward());
        return view;
    }

    public void Show()
    {
        // Must come before UpdateQuest, which only reads the data; the periodic redraw doesn't
        // make this call.
        Player.dailyQuestData.UpdateNow();
        noticeToggle.IsOn = DailyQuestNotice.IsWanted;
        UpdateQuest();
    }

    public void UpdateQuest()
    {
        string questAndTime = $"{Locale.Text("오늘의 퀘스트")} [{Phrase.NameAndValue(Locale.Text("남은 시간"), Quest.GetRemainTime())}]";
        headingLabel.Text = Quest.KeepsNextStepWaiting ? DailyQuestInfo.GetTextAboutNextStep() : questAndTime;
        taskLabel.Text = Quest.GetTitle();
        stepsLabel.Text = Quest.GetDifficultyText();
        progressBar.Value = Quest.GetProgress();
        progressBar.Text = $"{Quest.GetCurrentProgressCount()}/{Quest.TargetCount}";
        rewardCell.Init(Quest.GetReward());
        claimButton.IsEnabled = Quest.CanGetReward();
        claimButton.Caption!.Text = Locale.Text(Quest.IsCompleted() ? "완료" : "받기");
    }

    public void OnClick_Get()
    {
        SoundManager.PlayButtonClick();
        // The button's state is refreshed only at intervals and can be outdated, so the condition
        // is checked again before anything is sent.
        if (!Quest.CanGetReward())
            return;
        Quest.SendReward();
        Toast.Show(eToastMessage.SentItemToMail);
        // Comes after SendReward, so the reward goes out while its step is still the current one.
        Quest.FinishStep();
        UpdateQuest();
    }

    void OnClick_Toggle(bool isOn)
    {
        // Stored first, because Show reads this setting and would hide the card if it were still
        // off.
        DailyQuestNotice.IsWanted = isOn;
        if (isOn)
            DailyQuestNotice.Instance.Show();
        else
            DailyQuestNotice.Instance.Hide();
    }

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(FramesBetweenUpdates))
            UpdateQuest();
    }
}
