namespace Roveru77;

public class RandomADInfoClass
{
    /// <summary>When the player last got the gift that is given every hour, or an empty text.</summary>
    public string date = "";
}
