namespace Roveru77;

public class StageClearArchivementInfoClass
{
    public bool claimed;
}
