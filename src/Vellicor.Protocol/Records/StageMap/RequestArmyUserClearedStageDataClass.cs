namespace Roveru77;

/// <summary>Reports how many stages the other players on the map have cleared towards their next gift.</summary>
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
