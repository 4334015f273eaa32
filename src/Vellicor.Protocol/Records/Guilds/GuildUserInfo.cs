namespace Roveru77;

/// <summary>A member of a guild, or someone who asks to join.</summary>
public class GuildUserInfo
{
    public int index;
    public int userNo;
    public string? userNickName;
    public int portraitIndex;
    public eUnitID representationHeroID;
    public string location = "";
    public int realMaxClearStage;
    public int totalResearchTime;
    public string? lastSaveTime;
}
