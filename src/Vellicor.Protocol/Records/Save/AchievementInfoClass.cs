namespace Roveru77;

/// <summary>Progress of an achievement.</summary>
public class AchievementInfoClass
{
    public int level = 1;

    /// <summary>How often the player has done what the achievement asks for.</summary>
    public long accumulateCount;
}
