namespace Roveru77;

public class RequestSetSendDailyPackage : iJsonRecord
{
    public string userID = "";
    public int packageType;
}

public class SetSendDailyPackageInfo
{
    public bool needToSendReward;
}
