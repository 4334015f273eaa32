namespace Roveru77;

public class StageClearAchievementInfoClass
{
    /// <summary>Whether the player has got the reward for clearing the stage.</summary>
    public bool claimed;
}
