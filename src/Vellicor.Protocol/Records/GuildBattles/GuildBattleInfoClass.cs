namespace Roveru77;

/// <summary>The running seasons. Entries go by eGuildBattleType less 1: Normal has none.</summary>
public class GuildBattleInfoClass
{
    public int[] seasonCount = new int[3];
    public string?[] seasonFinishDate = new string?[3];
}
