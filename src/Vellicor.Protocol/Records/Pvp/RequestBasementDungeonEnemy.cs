namespace Roveru77;

public class RequestBasementDungeonEnemy : iJsonRecord
{
    public int myRealMaxClearStage;
    public int stage;
}
