namespace Roveru77;

public class MissionInfoClass
{
    public bool completed;

    /// <summary>Whether the player has got the reward.</summary>
    public bool getReward;
}
