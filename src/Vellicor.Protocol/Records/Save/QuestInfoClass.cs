namespace Roveru77;

public class QuestInfoClass
{
    public int level = 1;
    public bool isOpen;
    public float sumTime;
    public bool isAuto;
}
