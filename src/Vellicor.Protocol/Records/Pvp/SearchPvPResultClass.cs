namespace Roveru77;

/// <summary>An opponent with his save, which contains his heroes.</summary>
public class SearchPvPResultClass
{
    /// <summary>Number of the battle, by which the client later reports that it has won.</summary>
    public int pvpNo;
    public SaveDataClass? opponent;
}
