namespace Vellicor.Game;

/// <summary>Gives the game its server: one that runs inside the program, or one elsewhere.</summary>
public interface IServerHost
{
    /// <param name="beginAnew">The player has agreed to begin a new world, should the old one be damaged.</param>
    ServerStart Start(bool beginAnew);
}

/// <summary>Why there is no server.</summary>
public enum eServerTrouble
{
    None,
    /// <summary>The game runs already.</summary>
    InUse,
    /// <summary>The player's world can't be read, and there is no copy of it.</summary>
    Damaged,
    /// <summary>A later version of the game has written it.</summary>
    Newer,
    /// <summary>It can't be opened now: the disk is full, or another program holds it.</summary>
    Closed,
    Other,
}

/// <summary>A server on its way. It ends in a frame of the game.</summary>
public sealed class ServerStart
{
    public bool IsDone { get; private set; }
    public string Address { get; private set; } = "";
    public eServerTrouble Trouble { get; private set; }

    /// <summary>Where what can't be opened lies, or empty.</summary>
    public string Place { get; private set; } = "";

    /// <summary>The player's world was damaged; its newest copy has taken its place.</summary>
    public bool IsRestored { get; private set; }

    public void End(string address, bool isRestored = false) => (IsDone, Address, IsRestored) = (true, address, isRestored);
    public void Fail(eServerTrouble trouble, string place = "") => (IsDone, Trouble, Place) = (true, trouble, place);
}

/// <summary>A server that runs somewhere else.</summary>
public sealed class KnownServer(string address) : IServerHost
{
    public ServerStart Start(bool beginAnew)
    {
        var start = new ServerStart();
        if (ServerAddress.IsWellFormed(address))
            start.End(address.TrimEnd('/'));
        else
            start.Fail(eServerTrouble.Other);
        return start;
    }
}
