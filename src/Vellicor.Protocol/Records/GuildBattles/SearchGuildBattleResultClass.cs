namespace Roveru77;

public class SearchGuildBattleResultClass
{
    public int pvpNo;
    public int guildNo;
    public int guildMark;
    public string guildName = "";
    public long guildExperience;
    public SaveDataClass[]? ally;
    public SaveDataClass[]? opponent;
    public GuildArmyPositionInfoClass? opponentPosition;
}
