namespace Vellicor.Game;

/// <summary>A player of whom the owner of this game wants to read nothing.</summary>
public sealed class BlockListInfo
{
    public string nickname = "";
    public int portrait;
    public int userNo;
    public string date = "";
}
