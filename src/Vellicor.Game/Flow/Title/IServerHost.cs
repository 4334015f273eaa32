namespace Vellicor.Game;

/// <summary>
/// Provides the game server: the built-in one, or one on another machine. Also provides the <see cref="IWeb"/> that sends the game's requests to this server.
/// </summary>
public interface IServerHost
{
    /// <summary>Starts the server in the background.</summary>
    /// <param name="beginAnew">Whether to create a new world if the stored world is damaged. Only true after the player has agreed.</param>
    ServerStart Start(bool beginAnew);
}

/// <summary>
/// The state of a server that is starting. When <see cref="IsDone"/> is true, it contains either the server's address or the reason why the start has failed.
/// </summary>
public sealed class ServerStart
{
    public bool IsDone { get; private set; }
    public string Address { get; private set; } = "";
    public eServerTrouble Trouble { get; private set; }

    /// <summary>The path of the file that can't be opened, or an empty text.</summary>
    public string FilePath { get; private set; } = "";

    /// <summary>
    /// Empty, unless the stored world was damaged and has been replaced by its latest backup. Then the time to which the player's game has gone back.
    /// </summary>
    public string RestoredTime { get; private set; } = "";

    /// <summary>Called when the server has started.</summary>
    public void Succeed(string address, string restoredTime = "")
    {
        Address = address;
        RestoredTime = restoredTime;
        IsDone = true;
    }

    /// <summary>Called when the server can't start.</summary>
    public void Fail(eServerTrouble trouble, string filePath = "")
    {
        Trouble = trouble;
        FilePath = filePath;
        IsDone = true;
    }
}

/// <summary>A game server on another machine. Its address is in the player's settings.</summary>
public sealed class RemoteServer(string address) : IServerHost
{
    /// <param name="unusedBeginAnew">Has no effect: this game can't create a new world on another machine.</param>
    public ServerStart Start(bool unusedBeginAnew)
    {
        var start = new ServerStart();
        if (!ServerAddress.IsWellFormed(address))
        {
            start.Fail(eServerTrouble.Other);
            return start;
        }
        World world = World.Current;
        world.SetService<IWeb>(new Web(world));
        start.Succeed(address.TrimEnd('/'));
        return start;
    }
}
