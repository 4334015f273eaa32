namespace Roveru77;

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
