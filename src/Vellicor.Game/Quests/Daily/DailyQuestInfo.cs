namespace Vellicor.Game;

/// <summary>The quest of one day, in three steps. Its kind, targets and rewards stay those with which it began.</summary>
public sealed class DailyQuestInfo : DailyQuestInfoClass
{
    const int LastStep = 2;

    static readonly string[] stepWords = ["쉬움", "중간", "어려움"];

    DateTime Day => questDate.IsTime(out DateTime day) ? day : default;

    /// <summary>The day's own: it pays.</summary>
    DailyQuestKind Kind => DailyQuestKind.Of(Day);

    /// <summary>What has to be done for it.</summary>
    DailyQuestKind Task => isReplaced ? DailyQuestKind.Substitute : Kind;

    int Target => Task.Targets(asksMore)[questStep];

    /// <summary>Starts a new quest when the day has changed. What could still be taken for the old one is mailed.</summary>
    public void Init()
    {
        if (!IsNeedToInit())
            return;
        if (questDate.Length > 0 && CanGetReward())
            SendReward();
        (questDate, questStep, questProgress, getRewardStep, completed, asksMore, isReplaced) = (Util.NowOnTime(0), 0, 0, 0, false, DailyQuestKind.AsksMoreNow, false);
        if (GameManager.inited)
            DailyQuestAlramUI.Instance.Show();
    }

    /// <summary>Also when it is of a day to come: then the clock was wrong.</summary>
    public bool IsNeedToInit() => Day.Date != Util.GetNowDateTime().Date;

    /// <summary>
    /// Asks for the substitute's task while the day's own can't be done, and for the day's own again afterwards. The progress of the step is
    /// converted, but never completes it.
    /// </summary>
    public void UpdateTask()
    {
        if (completed || CanGetReward() || Kind.MustBeReplaced(isReplaced) == isReplaced)
            return;
        float progress = GetProgress();
        isReplaced = !isReplaced;
        questProgress = Math.Min((int)MathF.Round(progress * Target), Target - 1);
    }

    /// <summary>Takes over how far the player has come.</summary>
    public void SetData(DailyQuestInfoClass saved)
    {
        (questDate, getRewardStep, completed) = (SavePart.Time(saved.questDate), saved.getRewardStep, saved.completed);
        (asksMore, isReplaced) = (saved.asksMore, saved.isReplaced);
        questStep = Math.Clamp(saved.questStep, 0, LastStep);
        questProgress = saved.questProgress;
    }

    public void IncreaseCount(int amount)
    {
        questProgress = (int)Util.Clamp(questProgress + (long)amount, 0, Target);
        DailyQuestAlramUI.Instance.UpdateInfo();
    }

    public bool CanGetReward() => !completed && questProgress >= Target;

    /// <summary>By mail, so that it always finds room.</summary>
    public void SendReward() => Util.SendMail("일일 퀘스트 보상", GetAssetItem());

    /// <summary>The next step, or the end of the quest. The reward itself is mailed by whoever calls this.</summary>
    public void DoGetReward()
    {
        if (questStep == LastStep)
            completed = true;
        else
            (questStep, questProgress, isReplaced) = (questStep + 1, 0, false);
        UpdateTask();
        DailyQuestAlramUI.Instance.Show();
    }

    /// <summary>The reward of the current step.</summary>
    public AssetInfoClass GetAssetItem() => Kind.Rewards(asksMore, Day)[questStep];

    public float GetProgress() => (float)questProgress / Target;
    public int GetCurrentProgressCount() => questProgress;
    public int GetMaxProcressCount() => Target;
    public string GetTitle() => Locale.Text(Task.Title);
    public eDailyQuestID GetDailyQuestID() => Task.ID;
    public bool IsCompleted() => completed;

    /// <summary>"[쉬움] 환생하기(일일 퀘스트)"</summary>
    public string GetDailyQuestTitle() => $"[{StepName(questStep)}] {Phrase.WithNote(GetTitle(), Locale.Text("일일 퀘스트"))}";

    /// <summary>All steps and the end, with a mark on where the player is.</summary>
    public string GetInfo()
    {
        string end = Locale.Text("완료");
        return Phrase.NameAndValue(Locale.Text("난이도"), $"{GetStepText(0)} | {GetStepText(1)} | {GetStepText(2)} | {(completed ? Current(end) : end)}");
    }

    public string GetStepText(int step)
    {
        string name = StepName(step);
        return completed || step < questStep ? $"[s]{name}[/s]" : step == questStep ? Current(name) : name;
    }

    /// <summary>Until the next quest.</summary>
    public string GetRemainTime() =>
        questDate.Length == 0 ? "-" : Util.GetRemainTimeInfoShortText(Util.GetDiffSec(Util.NowOnTime(1), Util.Now()));

    static string StepName(int step) => Locale.Text(stepWords[step]);
    static string Current(string text) => $"[u][b]{text}[/b][/u]";
}
