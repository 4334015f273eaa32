namespace Roveru77;

/// <summary>Progress of the task of the day.</summary>
public class DailyQuestInfoClass
{
    /// <summary>Start of the day to which the task belongs.</summary>
    public string questDate = "";

    /// <summary>Number of steps that the player has completed.</summary>
    public int questStep;
    public int questProgress;

    /// <summary>Number of steps of the daily task for which the player has already got the reward.</summary>
    public int getRewardStep;

    /// <summary>Whether the player has completed all steps.</summary>
    public bool completed;

    /// <summary>Whether the steps have higher targets, because the player had already cleared many stages when the task began.</summary>
    public bool asksMore;

    /// <summary>Whether the player clears dungeons instead, because the original task had become impossible.</summary>
    public bool isReplaced;
}
