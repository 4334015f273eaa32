namespace Roveru77;

public class CheckQuestPassableInfoClass
{
    /// <summary>Whether the player may skip all missions for beginners.</summary>
    public bool canQuestPass;
}
