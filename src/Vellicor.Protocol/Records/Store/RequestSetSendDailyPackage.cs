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
    /// <summary>Whether the player gets the first day's goods at once.</summary>
    public bool needToSendReward;
}
