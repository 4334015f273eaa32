namespace Vellicor.Game;

/// <summary>The day's quest. Its kind depends on the weekday.</summary>
public sealed class DailyQuestData
{
    public DailyQuestInfo dailyQuestInfo = new();

    public void Update()
    {
        const int framesBetweenUpdates = 60;

        if (GameManager.HasGameBegun && World.Current.EveryFrames(framesBetweenUpdates))
            UpdateNow();
    }

    /// <summary>Starts a new quest if the day has changed, and replaces a task that the player can't do at present.</summary>
    public void UpdateNow()
    {
        dailyQuestInfo.StartNewQuestOnNewDay();
        dailyQuestInfo.UpdateTask();
    }

    /// <summary>
    /// Called when the player has done something that one of the daily quests asks for. This only counts if today's quest asks for it, and if no reward is
    /// waiting.
    /// </summary>
    public void IncreaseCount(eDailyQuestID dailyQuestID, int amount)
    {
        if (dailyQuestID == dailyQuestInfo.GetDailyQuestID() && !dailyQuestInfo.IsCompleted() && !dailyQuestInfo.CanGetReward())
            dailyQuestInfo.IncreaseCount(amount);
    }

    public string ToJson() => Json.Write(dailyQuestInfo);

    /// <summary>Reads the saved quest. If it belongs to another day, the next update replaces it and mails its unclaimed reward.</summary>
    public void LoadSave(string? data)
    {
        dailyQuestInfo.StartNewQuestOnNewDay();
        if (string.IsNullOrEmpty(data))
            return;
        dailyQuestInfo.LoadSave(Json.Read<DailyQuestInfoClass>(data));
    }
}
