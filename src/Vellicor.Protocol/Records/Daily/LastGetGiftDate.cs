namespace Roveru77;

public class LastGetGiftDate
{
    public string eventFinishDate = "";
    public string lastGetDate = "";
    public string lastPurchaseDate = "";
}
