namespace Roveru77;

/// <summary>
/// The current seasons of the guild battles. The arrays are indexed by eGuildBattleType minus 1, because the type Normal has no seasons.
/// </summary>
public class GuildBattleInfoClass
{
    /// <summary>Numbers of the current seasons.</summary>
    public int[] seasonCount = new int[3];
    public string?[] seasonFinishDate = new string?[3];
}
