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
    /// <summary>Index of the research in the list of its kind.</summary>
    public int index;
    public int level;
}

/// <summary>A research on which members spend their time.</summary>
public class UserGuildResearchUserInfoClass
{
    /// <summary>Index of the research in the list of its kind.</summary>
    public int index;
    public int exp;

    /// <summary>When the player has started to work on this research. Empty if he doesn't work on it.</summary>
    public string startResearchTime = "";
    public UserGuildResearchUserLogInfoClass[]? logList;
}

/// <summary>Time that a member has spent on a research.</summary>
public class UserGuildResearchUserLogInfoClass
{
    public int userNo;
    public string? nickname;
    public int portraitIndex;
    public int researchIndex;
    public string? startResearchTime;
    public string? finishResearchTime;
}
