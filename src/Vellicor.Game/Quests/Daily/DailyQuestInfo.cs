namespace Vellicor.Game;

/// <summary>The quest of one day. It has three steps, each with a target and a reward, which don't change once the quest has begun.</summary>
public sealed class DailyQuestInfo : DailyQuestInfoClass
{
    const int LastStep = 2;

    static readonly string[] stepNames = ["쉬움", "중간", "어려움"];

    /// <summary>The day of the quest, or the earliest possible date if the quest has no valid one.</summary>
    DateTime Day => questDate.IsTime(out DateTime day) ? day : default;

    /// <summary>The kind of quest of this weekday. It decides about the rewards.</summary>
    DailyQuestKind Kind => DailyQuestKind.Get(Day);

    /// <summary>The daily quest whose task the player has to do: that of this weekday, or a substitute if he can't do it.</summary>
    DailyQuestKind Task => isReplaced ? DailyQuestKind.Substitute : Kind;

    /// <summary>How often the player must do the task for the present step.</summary>
    public int TargetCount => Task.GetTargets(asksMore)[questStep];

    /// <summary>Starts a new quest when the day has changed. An unclaimed reward of the old one is sent by mail.</summary>
    public void StartNewQuestOnNewDay()
    {
        if (!HasDayChanged())
            return;
        if (questDate.Length > 0 && CanGetReward())
            SendReward();

        questDate = Util.GetStartOfDay(daysFromToday: 0);
        questStep = 0;
        questProgress = 0;
        getRewardStep = 0;
        completed = false;
        asksMore = DailyQuestKind.HasHardTargetsNow;
        isReplaced = false;
        hasClearedDungeonInstead = false;
        if (GameManager.HasGameBegun)
            DailyQuestNotice.Instance.Show();
    }

    /// <summary>Whether the quest belongs to another day. That can be a later one, if the clock was wrong.</summary>
    public bool HasDayChanged() => Day.Date != Util.GetNowDateTime().Date;

    /// <summary>
    /// Gives the player a substitute if he can't do the task of this weekday, or changes the task back. His progress is converted in proportion,
    /// but stays below the new target.
    /// </summary>
    public void UpdateTask()
    {
        // The dungeon in which the party fights has cost a ticket, and must still count when it is cleared.
        bool isFightingForSubstitute = isReplaced && GameManager.Instance.GetCurrentGameType() == eGameType.Dungeon;
        if (completed || CanGetReward() || isFightingForSubstitute)
            return;
        bool getsSubstitute = Kind.NeedsOrKeepsSubstitute(hasClearedDungeonInstead);
        if (getsSubstitute == isReplaced)
            return;

        float oldProgress = GetProgress();
        isReplaced = getsSubstitute;
        int newTarget = TargetCount;
        int progressInNewTask = (int)MathF.Round(oldProgress * newTarget);
        questProgress = Math.Min(progressInNewTask, newTarget - 1);
    }

    public void LoadSave(DailyQuestInfoClass saved)
    {
        questDate = SavePart.GetValidTime(saved.questDate);
        getRewardStep = saved.getRewardStep;
        completed = saved.completed;
        asksMore = saved.asksMore;
        isReplaced = saved.isReplaced;
        hasClearedDungeonInstead = saved.hasClearedDungeonInstead;
        questStep = Math.Clamp(saved.questStep, 0, LastStep);
        questProgress = saved.questProgress;
    }

    public void IncreaseCount(int amount)
    {
        questProgress = (int)Util.Clamp(questProgress + (long)amount, 0, TargetCount);
        hasClearedDungeonInstead = isReplaced;
        DailyQuestNotice.Instance.UpdateCard();
    }

    public bool CanGetReward() => !completed && questProgress >= TargetCount;

    /// <summary>Sends the reward of the present step by mail, so that it needs no room in the bag.</summary>
    public void SendReward() => Util.SendMail("일일 퀘스트 보상", GetReward());

    /// <summary>Goes on to the next step, or ends the quest after the last one. The caller must send the reward before.</summary>
    public void FinishStep()
    {
        if (questStep == LastStep)
        {
            completed = true;
        }
        else
        {
            questStep++;
            questProgress = 0;
            isReplaced = false;
            hasClearedDungeonInstead = false;
        }
        UpdateTask();
        DailyQuestNotice.Instance.Show();
    }

    public AssetInfoClass GetReward() => Kind.GetRewards(asksMore, Day)[questStep];

    public float GetProgress() => (float)questProgress / TargetCount;
    public int GetCurrentProgressCount() => questProgress;
    public string GetTitle() => Locale.Text(Task.Title);
    public eDailyQuestID GetDailyQuestID() => Task.ID;
    public bool IsCompleted() => completed;

    /// <summary>
    /// The title with step and kind: "[Easy] Rebirth (Daily Quest)". While a reward keeps the next step from beginning, the title says so instead.
    /// </summary>
    public string GetDailyQuestTitle() =>
        KeepsNextStepWaiting ? GetTextAboutNextStep() : $"[{GetStepName(questStep)}] {Phrase.WithNote(GetTitle(), Locale.Text("일일 퀘스트"))}";

    /// <summary>Whether the player must collect a reward before the next step begins. What he does until then doesn't count for that step.</summary>
    public bool KeepsNextStepWaiting => CanGetReward() && questStep < LastStep;

    public static string GetTextAboutNextStep() => Locale.Text("보상을 받아야 다음 난이도가 시작됩니다.");

    /// <summary>The names of all steps, with the present one highlighted: "Difficulty: Easy | Normal | Hard | Done".</summary>
    public string GetDifficultyText()
    {
        string end = Locale.Text("완료");
        if (completed)
            end = Highlight(end);
        return Phrase.NameAndValue(Locale.Text("난이도"), $"{GetStepText(0)} | {GetStepText(1)} | {GetStepText(2)} | {end}");
    }

    /// <summary>The name of a step: crossed out when it is done, highlighted when it is the present one.</summary>
    public string GetStepText(int step)
    {
        string name = GetStepName(step);
        if (completed || step < questStep)
            return $"[s]{name}[/s]";

        return step == questStep ? Highlight(name) : name;
    }

    /// <summary>The remaining time until the next quest.</summary>
    public string GetRemainTime()
    {
        if (questDate.Length == 0)
            return "-";
        string nextMidnight = Util.GetStartOfDay(daysFromToday: 1);
        return Util.GetDurationInLargestUnit(Util.GetDiffSec(nextMidnight, Util.Now()));
    }

    static string GetStepName(int step) => Locale.Text(stepNames[step]);
    static string Highlight(string text) => $"[u][b]{text}[/b][/u]";
}
