namespace Roveru77;

public class RandomADInfoClass
{
    public string date = "";
}
