namespace Roveru77;

public class StageClearArchivementInfoClass
{
    /// <summary>Whether the player has got the reward for clearing the stage.</summary>
    public bool claimed;
}
