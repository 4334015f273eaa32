namespace Roveru77;

public class RequestGuildArmyClass : iJsonRecord
{
    public int guildNo;
}

public class GuildArmyInfoClass
{
    public SaveDataClass[]? ally;
    public GuildArmyPositionInfoClass? guildDefaultDefencePosition;
    public GuildArmyPositionInfoClass? position;
}
