namespace Vellicor.Game;

/// <summary>A player who is blocked: the chat doesn't show this player's messages.</summary>
public sealed class BlockedPlayer
{
    public string nickname = "";
    public int portrait;
    public int userNo;
    public string date = "";
}
