namespace Roveru77;

/// <summary>The other players who are shown on the map.</summary>
public class ArmyUserDataClass : iJsonRecord
{
    public const int ONE_DAY_SEC = 86400;

    /// <summary>When the server chose the players who are shown on the map.</summary>
    public string loadedStageUserDataTime = "";
    public ArmyUserInfoClass[]? armyUserList;
}
