namespace Roveru77;

/// <summary>Another player on the stage map.</summary>
public class ArmyUserInfoClass
{
    public int slot;
    public int userNo;
    public string? userID;
    public string? nickname;
    public int portrait;

    /// <summary>The highest stage that the player has ever cleared.</summary>
    public int realMaxStage;

    /// <summary>The stage on which the player is now.</summary>
    public int stage;
    public int badgeLevel;

    /// <summary>
    /// Number of stages that the player has cleared since his last gift was taken. After a certain number, he leaves another gift on the map.
    /// </summary>
    public int clearedStageCount;
    public string? getDate;
}
