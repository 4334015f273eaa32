namespace Roveru77;

/// <summary>The running seasons. Entries go by ePvPType less 1: Normal has none.</summary>
public class PvPInfoClass
{
    public int[] seasonCount = new int[7];
    public string?[] seasonFinishDate = new string?[7];
}
