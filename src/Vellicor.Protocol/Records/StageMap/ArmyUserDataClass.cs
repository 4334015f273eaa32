namespace Roveru77;

/// <summary>The other players on the stage map, and when they were chosen.</summary>
public class ArmyUserDataClass : iJsonRecord
{
    public const int ONE_DAY_SEC = 86400;

    public string loadedStageUserDataTime = "";
    public ArmyUserInfoClass[]? armyUserList;
}
