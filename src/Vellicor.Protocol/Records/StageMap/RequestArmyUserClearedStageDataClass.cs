namespace Roveru77;

/// <summary>Reports how far other players have advanced on this player's map.</summary>
public class RequestArmyUserClearedStageDataClass : iJsonRecord
{
    public string? userID;
    public RequestArmyUserClearedStageInfoClass[]? otherUsers;
}

public class RequestArmyUserClearedStageInfoClass
{
    public int userNo;
    public int clearedStage;
}
