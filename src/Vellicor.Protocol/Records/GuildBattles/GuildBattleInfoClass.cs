namespace Roveru77;

/// <summary>
/// The current seasons of the guild battles. The arrays are indexed by eGuildBattleType minus 1, because the type Normal has no seasons.
/// </summary>
public class GuildBattleInfoClass
{
    /// <summary>Number of the current season of each type.</summary>
    public int[] seasonCount = new int[3];
    public string?[] seasonFinishDate = new string?[3];
}
