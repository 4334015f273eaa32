namespace Vellicor.Game;

/// <summary>One quest a day, whose kind goes by the weekday.</summary>
public sealed class DailyQuestData
{
    public DailyQuestInfo dailyQuestInfo = new();

    public void Update()
    {
        if (GameManager.inited && World.Current.EveryFrames(60))
            DoUpdate();
    }

    public void DoUpdate()
    {
        if (dailyQuestInfo.IsNeedToInit())
            dailyQuestInfo.Init();
        dailyQuestInfo.UpdateTask();
    }

    /// <summary>News from all rooms. Only what the day asks for counts, and only until the reward waits.</summary>
    public void IncreaseCount(eDailyQuestID dailyQuestID, int amount)
    {
        if (dailyQuestID == dailyQuestInfo.GetDailyQuestID() && !dailyQuestInfo.IsCompleted() && !dailyQuestInfo.CanGetReward())
            dailyQuestInfo.IncreaseCount(amount);
    }

    public string ToJson() => Json.Write(dailyQuestInfo);

    /// <summary>One of another day ends with the next step: then it can send what is still owed.</summary>
    public void SetData(string? data)
    {
        dailyQuestInfo.Init();
        if (string.IsNullOrEmpty(data))
            return;
        dailyQuestInfo.SetData(Json.Read<DailyQuestInfoClass>(data));
    }
}
