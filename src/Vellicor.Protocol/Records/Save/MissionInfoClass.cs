namespace Roveru77;

public class MissionInfoClass
{
    public bool completed;

    /// <summary>Whether the player has collected the reward.</summary>
    public bool getReward;

    /// <summary>Whether the player has done the task before it was the mission's turn.</summary>
    public bool wasDoneEarly;
}
