namespace Roveru77;

public class RandomADInfoClass
{
    /// <summary>When the player last asked for an advertisement, or an empty text.</summary>
    public string date = "";
}
