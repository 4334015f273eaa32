namespace Roveru77;

public class DailyQuestInfoClass
{
    public string questDate = "";
    public int questStep;
    public int questProgress;
    public int getRewardStep;
    public bool completed;

    /// <summary>It began for a player who had come far.</summary>
    public bool asksMore;

    /// <summary>Nothing is left of what the day asks for: dungeons take its place.</summary>
    public bool isReplaced;
}
