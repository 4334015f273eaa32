namespace Roveru77;

/// <summary>Progress of the task of the day.</summary>
public class DailyQuestInfoClass
{
    /// <summary>Start of the day to which the task belongs.</summary>
    public string questDate = "";

    /// <summary>The present step of the daily task, from 0 to 2.</summary>
    public int questStep;
    public int questProgress;

    /// <summary>Only used by older versions of the game: the number of steps for which the player has already got the reward.</summary>
    public int getRewardStep;

    /// <summary>Whether the player has got the rewards for all steps of the daily task.</summary>
    public bool completed;

    /// <summary>Whether the steps have higher targets, because the player had already cleared many stages when the task began.</summary>
    public bool asksMore;

    /// <summary>Whether the player clears dungeons instead, because the original task had become impossible.</summary>
    public bool isReplaced;

    /// <summary>Whether the player has cleared a dungeon for the present step while it asked for dungeons instead of the original task.</summary>
    public bool hasClearedDungeonInstead;
}
