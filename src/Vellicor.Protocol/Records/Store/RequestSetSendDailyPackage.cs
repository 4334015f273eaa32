namespace Roveru77;

/// <summary>Reports that the player has bought a package that brings something every day.</summary>
public class RequestSetSendDailyPackage : iJsonRecord
{
    public string userID = "";

    /// <summary>1 for the small package, 0 for the large one.</summary>
    public int packageType;
}

public class SetSendDailyPackageInfo
{
    /// <summary>Whether the game itself must give the player the package's reward for the first day. If not, the server sends it.</summary>
    public bool needToSendReward;
}
