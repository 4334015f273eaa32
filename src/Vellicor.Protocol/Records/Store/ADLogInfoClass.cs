namespace Roveru77;

public class ADLogInfoClass : iJsonRecord
{
    public eStoreItemID adType;
}
