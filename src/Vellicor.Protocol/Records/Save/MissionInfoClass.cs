namespace Roveru77;

public class MissionInfoClass
{
    public bool completed;

    /// <summary>Whether the player has collected the reward.</summary>
    public bool getReward;
}
