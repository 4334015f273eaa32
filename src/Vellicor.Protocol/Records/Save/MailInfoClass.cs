namespace Roveru77;

public class MailInfoClass
{
    public string title = "";
    public List<AssetInfoClass> assetList = [];
    public string? remainTime;
    public string date = "";
}
