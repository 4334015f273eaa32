namespace Roveru77;

public class SendIslandBattleWin : iJsonRecord
{
    public int logNo;
    public int islandLevel;
    public int opponentNo;
}
