namespace Roveru77;

public class CheckQuestPassableInfoClass
{
    public bool canQuestPass;
}
