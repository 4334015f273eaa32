namespace Roveru77;

/// <summary>Reports that the player has won a battle for another player's place on an island.</summary>
public class SendIslandBattleWin : iJsonRecord
{
    /// <summary>Number of the battle, from <see cref="IslandRequestedBattleVsPlayerClass"/>.</summary>
    public int logNo;
    public int islandLevel;
    public int opponentNo;
}
