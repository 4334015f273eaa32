namespace Roveru77;

/// <summary>Another player on the stage map.</summary>
public class ArmyUserInfoClass
{
    public int slot;
    public int userNo;
    public string? userID;
    public string? nickname;
    public int portrait;
    public int realMaxStage;
    public int stage;
    public int badgeLevel;
    public int clearedStageCount;
    public string? getDate;
}
