namespace Roveru77;

/// <summary>A member of a guild, or a player who asks to join.</summary>
public class GuildUserInfo
{
    public int index;
    public int userNo;
    public string? userNickName;
    public int portraitIndex;

    /// <summary>The hero who represents the player in the guild.</summary>
    public eUnitID representationHeroID;

    /// <summary>Code of the player's region, for the flag. Empty if it is unknown.</summary>
    public string location = "";
    public int realMaxClearStage;

    /// <summary>Hours for which the member has researched for the guild.</summary>
    public int totalResearchTime;
    public string? lastSaveTime;
}
