namespace Roveru77;

public class UserGuildResearchInfoClass
{
    public UserGuildResearchMasterInfoClass[]? masterResearchList;
    public UserGuildResearchUserInfoClass[]? userResearchList;
}

public class UserGuildResearchMasterInfoClass
{
    public int index;
    public int level;
}

public class UserGuildResearchUserInfoClass
{
    public int index;
    public int exp;
    public string startResearchTime = "";
    public UserGuildResearchUserLogInfoClass[]? logList;
}

public class UserGuildResearchUserLogInfoClass
{
    public int userNo;
    public string? nickname;
    public int portraitIndex;
    public int researchIndex;
    public string? startResearchTime;
    public string? finishResearchTime;
}
