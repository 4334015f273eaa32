namespace Roveru77;

/// <summary>The state of the guild's research.</summary>
public class UserGuildResearchInfoClass
{
    public UserGuildResearchMasterInfoClass[]? masterResearchList;
    public UserGuildResearchUserInfoClass[]? userResearchList;
}

/// <summary>A research that the guild's master raises with guild points.</summary>
public class UserGuildResearchMasterInfoClass
{
    /// <summary>Which research this is: its index in the list of all research that the guild's master raises.</summary>
    public int index;
    public int level;
}

/// <summary>A research on which members spend their time.</summary>
public class UserGuildResearchUserInfoClass
{
    /// <summary>Which research this is: its index in the list of all research on which members spend their time.</summary>
    public int index;
    public int exp;

    /// <summary>When the player has started to work on this research. Empty if he doesn't work on it.</summary>
    public string startResearchTime = "";
    public UserGuildResearchUserLogInfoClass[]? logList;
}

/// <summary>A research on which a member is working at present.</summary>
public class UserGuildResearchUserLogInfoClass
{
    public int userNo;
    public string? nickname;
    public int portraitIndex;
    public int researchIndex;
    public string? startResearchTime;
    public string? finishResearchTime;
}
