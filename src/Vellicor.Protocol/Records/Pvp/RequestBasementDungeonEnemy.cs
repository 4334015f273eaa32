namespace Roveru77;

/// <summary>Asks for the heroes that defend a floor of the basement dungeon.</summary>
public class RequestBasementDungeonEnemy : iJsonRecord
{
    /// <summary>The highest stage that the player has ever cleared.</summary>
    public int myRealMaxClearStage;

    /// <summary>Number of the floor, from 1.</summary>
    public int stage;
}
