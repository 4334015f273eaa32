using System.Net;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Vellicor.LocalServer;

/// <summary>
/// The load server and the game server for somebody who plays alone. The server accepts connections from this machine only, on a free port, and
/// below a random path that no web page can guess.
/// </summary>
public sealed class LocalGameServer : IAsyncDisposable
{
    /// <summary>Bytes of the longest request. Only saves come near this size.</summary>
    const long MaxRequestSize = 24 << 20;

    /// <summary>Hexadecimal digits of the random path below which all pages lie.</summary>
    const int SecretPathLength = 32;

    readonly WebApplication webServer;
    readonly Realm realm;

    LocalGameServer(WebApplication webServer, Realm realm)
    {
        this.webServer = webServer;
        this.realm = realm;
    }

    /// <summary>The address to which the game sends its first requests: those for the time and for the list of main servers with their addresses.</summary>
    public string Address => realm.Address;

    /// <summary>Whether the world file was damaged or deleted, and its newest copy has taken its place.</summary>
    public bool IsRestored => realm.IsRestored;

    /// <summary>Opens the world that lies in a folder, or creates one, and starts the server.</summary>
    /// <param name="region">The country from which new players come, as two letters.</param>
    /// <param name="beginAnew">
    /// Whether the player has agreed to a new world in case the present one is damaged and has no copy. The damaged file is kept.
    /// </param>
    /// <param name="seed">The number from which all simulated players of a new world follow. Without a seed, a random one is chosen.</param>
    /// <exception cref="WorldInUseException">Another server uses this folder.</exception>
    /// <exception cref="NewerWorldException">A later version of the game has written the world.</exception>
    /// <exception cref="IOException">The world can't be opened now, for example because the disk is full.</exception>
    /// <exception cref="DamagedWorldException">The world is damaged and has no copy.</exception>
    public static Task<LocalGameServer> StartAsync(string folder, TimeProvider? time = null, string region = "", bool beginAnew = false, long? seed = null) =>
        StartAsync(folder, time, region, beginAnew, interceptor: null, seed);

    /// <param name="interceptor">Handles each request before the pages do. Tests simulate network faults with it.</param>
    internal static async Task<LocalGameServer> StartAsync(string folder, TimeProvider? time,
        string region, bool beginAnew, Func<HttpContext, Func<Task>, Task>? interceptor, long? seed = null)
    {
        var realm = new Realm(folder, time ?? TimeProvider.System, region, beginAnew, seed);
        try
        {
            string path = "/" + RandomNumberGenerator.GetHexString(SecretPathLength, lowercase: true);
            WebApplication webServer = CreateWebServer(realm, path, interceptor);
            await webServer.StartAsync().ConfigureAwait(false);

            IServer server = webServer.Services.GetRequiredService<IServer>();
            string host = server.Features.Get<IServerAddressesFeature>()!.Addresses.First();
            realm.Address = host + path;
            return new LocalGameServer(webServer, realm);
        }
        catch
        {
            realm.Dispose();
            throw;
        }
    }

    /// <summary>The folder in which the world file really lies. A symbolic link may lead out of the given folder.</summary>
    public static string GetWorldFolder(string folder) => Path.GetDirectoryName(WorldFolder.GetWorldFile(folder))!;

    /// <summary>Stops the server after it has answered all requests that have arrived.</summary>
    public async Task StopAsync()
    {
        await webServer.StopAsync().ConfigureAwait(false);
        await webServer.DisposeAsync().ConfigureAwait(false);
        await realm.MakeFinalCopy().ConfigureAwait(false);
        realm.Dispose();
    }

    public ValueTask DisposeAsync() => new(StopAsync());

    static WebApplication CreateWebServer(Realm realm, string path, Func<HttpContext, Func<Task>, Task>? interceptor)
    {
        // The usual builder would read settings files and environment variables that are meant for other web servers.
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, EmptyLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(options =>
        {
            options.Limits.MaxRequestBodySize = MaxRequestSize;
            options.Listen(IPAddress.Loopback, port: 0);
        });

        WebApplication webServer = builder.Build();
        if (interceptor is not null)
            webServer.Use((context, next) => interceptor(context, next));
        webServer.Use(RefuseBrowsers);
        MapPages(webServer, realm, path);
        return webServer;
    }

    static void MapPages(WebApplication webServer, Realm realm, string path)
    {
        string mainServerPath = path + "/{mainServer:int}";
        webServer.MapPost($"{path}/Server.aspx", new LoadPage(realm).Post);
        // The game looks here for other servers in case this one fails. There are none.
        webServer.MapGet($"{path}/Server.aspx", () => "");
        webServer.MapPost($"{mainServerPath}/Roveru77.aspx", new GamePage(realm).Post);
        webServer.MapGet($"{mainServerPath}/Ping.htm", () => "OK");
        webServer.MapGet($"{mainServerPath}/Coins.htm", new CoinPage(realm).Get);
    }

    /// <summary>Refuses requests that a web page sends from a browser. Browsers name the page in the Origin header; the game sends no such header.</summary>
    static Task RefuseBrowsers(HttpContext context, Func<Task> next)
    {
        if (context.Request.Headers.Origin.Count == 0)
            return next();
        context.Response.StatusCode = StatusCodes.Status403Forbidden;
        return Task.CompletedTask;
    }

    /// <summary>Leaves Ctrl+C and the system's shutdown signal to the game. The usual lifetime of a web server would intercept both.</summary>
    sealed class EmptyLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
