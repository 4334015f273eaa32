namespace Roveru77;

public class MissionInfoClass
{
    public bool completed;

    public bool getReward;
}
