using System.Net;
using System.Text.Json;

namespace Vellicor.LocalServer;

/// <summary>
/// The load server and the game server for somebody who plays alone. It runs inside the program and answers one request after the other on a thread
/// of its own. No other program can reach it.
/// </summary>
public sealed class LocalGameServer : IAsyncDisposable
{
    /// <summary>
    /// The address to which the game sends its first requests: those for the time and for the list of main servers with their addresses. Nothing listens
    /// there, because <see cref="LocalWeb"/> passes these requests to the server itself.
    /// </summary>
    public const string Address = "http://localhost";

    readonly LoadPage loadPage;
    readonly GamePage gamePage;
    readonly CoinPage coinPage;
    readonly RequestQueue queue = new();

    LocalGameServer(Realm realm)
    {
        Realm = realm;
        loadPage = new LoadPage(realm);
        gamePage = new GamePage(realm);
        coinPage = new CoinPage(realm);
    }

    internal Realm Realm { get; }

    /// <summary>Whether the world file was damaged or deleted, and its newest copy has taken its place.</summary>
    public bool IsRestored => Realm.IsRestored;

    /// <summary>When something was last done in the world before this start. If it was restored from a copy, everything after this time is gone.</summary>
    public string LastActivityBeforeStart => Realm.LastActivityBeforeStart.ToStringTime();

    /// <summary>Opens the world that lies in a folder, or creates one, and starts the server. This happens on another thread.</summary>
    /// <param name="region">The country from which new players come, as two letters.</param>
    /// <param name="beginAnew">
    /// Whether the player has agreed to a new world in case the present one is damaged and has no copy. The damaged file is kept.
    /// </param>
    /// <param name="seed">The number from which all simulated players of a new world follow. Without a seed, a random one is chosen.</param>
    /// <param name="language">
    /// The player's language, as the code of its chat channel, such as "EN". His guild speaks it. By default, it is the language of the region.
    /// </param>
    /// <exception cref="WorldInUseException">Another server uses this folder.</exception>
    /// <exception cref="NewerWorldException">A later version of the game has written the world.</exception>
    /// <exception cref="IOException">The world can't be opened now, for example because the disk is full.</exception>
    /// <exception cref="DamagedWorldException">The world is damaged and has no copy.</exception>
    public static Task<LocalGameServer> StartAsync(
        string folder, TimeProvider? time = null, string region = "", bool beginAnew = false, long? seed = null, string? language = null) =>
        Task.Run(() => new LocalGameServer(new Realm(folder, time ?? TimeProvider.System, region, beginAnew, seed, language)));

    /// <summary>The folder in which the world file really lies. A symbolic link may lead out of the given folder.</summary>
    public static string GetWorldFolder(string folder) => Path.GetDirectoryName(WorldFolder.GetWorldFile(folder))!;

    /// <summary>Answers a request after all those that were sent before it.</summary>
    /// <param name="onAnswered">Called with the answer, on the server's thread.</param>
    public void Answer(ServerRequest request, Action<ServerAnswer> onAnswered) => queue.Add(() => onAnswered(Answer(request)));

    /// <summary>Stops the server after it has answered all requests.</summary>
    /// <param name="copiesWorld">Whether to copy the world's file, so that the copy contains the last request as well.</param>
    public Task StopAsync(bool copiesWorld = true) => Task.Run(() =>
    {
        queue.Dispose();
        if (copiesWorld)
            Realm.MakeFinalCopy();
        Realm.Dispose();
    });

    public ValueTask DisposeAsync() => new(StopAsync());

    ServerAnswer Answer(ServerRequest request)
    {
        try
        {
            string? pageText = Realm.Run(() => GetPageText(request));
            return pageText is null ? new ServerAnswer(HttpStatusCode.NotFound, "There is no such page.") : new ServerAnswer(HttpStatusCode.OK, pageText);
        }
        catch (Refusal refusal)
        {
            return new ServerAnswer(HttpStatusCode.Conflict, refusal.Message);
        }
        catch (Exception failure) when (failure is FormatException or JsonException or InvalidDataException or OverflowException)
        {
            Log.Warning($"A request can't be read: {failure.Message}");
            return new ServerAnswer(HttpStatusCode.BadRequest, "The request can't be read.");
        }
        catch (Exception failure) when (Database.IsDiskFailure(failure))
        {
            return new ServerAnswer(HttpStatusCode.InsufficientStorage, failure.Message);
        }
        catch (Exception failure)
        {
            Log.Error($"The local server failed: {failure}");
            return new ServerAnswer(HttpStatusCode.InternalServerError, "The server has failed.");
        }
    }

    /// <summary>The text of the page that a request leads to, or null if there is no such page.</summary>
    string? GetPageText(ServerRequest request)
    {
        string[] path = request.Address.AbsolutePath.Split('/', StringSplitOptions.RemoveEmptyEntries);
        if (path is ["Server.aspx"])
            return loadPage.Answer(request);
        if (path is not [var numberText, var page] || !MainServers.TryParse(numberText, out int mainServer))
            return null;
        return page switch
        {
            "Roveru77.aspx" => gamePage.Answer(request, mainServer),
            "Coins.htm" => coinPage.Answer(request, mainServer),
            "Ping.htm" => "OK",
            _ => null,
        };
    }
}
