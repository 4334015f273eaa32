using System.Net;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Hosting.Server.Features;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Vellicor.LocalServer;

/// <summary>
/// The load server and the game server for one player at home. It listens on this machine alone, on a free port and
/// behind a path that no page in a browser can guess.
/// </summary>
public sealed class LocalGameServer : IAsyncDisposable
{
    const long LongestForm = 24 << 20;

    readonly WebApplication pages;
    readonly Realm realm;

    LocalGameServer(WebApplication pages, Realm realm, string address) => (this.pages, this.realm, Address) = (pages, realm, address);

    /// <summary>What the game takes as the address of its load server.</summary>
    public string Address { get; }

    /// <summary>The world was damaged; its newest copy has taken its place.</summary>
    public bool IsRestored => realm.IsRestored;

    /// <summary>Opens the world in this folder, or begins one.</summary>
    /// <param name="region">Two letters; new players come from there.</param>
    /// <param name="beginAnew">The player has agreed to begin anew should the world be damaged beyond repair. The damaged file stays.</param>
    /// <param name="seed">All others of a new world follow from it. Without one it is drawn.</param>
    /// <exception cref="WorldInUseException">Another server works in this folder.</exception>
    /// <exception cref="NewerWorldException">A later version of the game has written the world.</exception>
    /// <exception cref="IOException">The world can't be had now, because the disk is full for example.</exception>
    /// <exception cref="DamagedWorldException">The world is damaged and there is no copy.</exception>
    public static Task<LocalGameServer> StartAsync(string folder, TimeProvider? time = null, string region = "", bool beginAnew = false, long? seed = null) =>
        StartAsync(folder, time, region, beginAnew, around: null, seed);

    /// <param name="around">Stands before all pages; tests put faults there.</param>
    internal static async Task<LocalGameServer> StartAsync(string folder, TimeProvider? time,
        string region, bool beginAnew, Func<HttpContext, Func<Task>, Task>? around, long? seed = null)
    {
        var realm = new Realm(folder, time ?? TimeProvider.System, region, beginAnew, seed);
        try
        {
            string path = "/" + RandomNumberGenerator.GetHexString(32, lowercase: true);
            WebApplication pages = MakePages(realm, path, around);
            await pages.StartAsync().ConfigureAwait(false);
            string host = pages.Services.GetRequiredService<IServer>().Features.Get<IServerAddressesFeature>()!.Addresses.First();
            realm.Address = host + path;
            return new LocalGameServer(pages, realm, realm.Address);
        }
        catch
        {
            realm.Dispose();
            throw;
        }
    }

    /// <summary>Where the world of this folder lies: a link may lead elsewhere.</summary>
    public static string PlaceOf(string folder) => Path.GetDirectoryName(WorldFolder.FileOf(folder))!;

    /// <summary>Ends after the requests that are under way.</summary>
    public async Task StopAsync()
    {
        await pages.StopAsync().ConfigureAwait(false);
        await pages.DisposeAsync().ConfigureAwait(false);
        await realm.Finish().ConfigureAwait(false);
        realm.Dispose();
    }

    public ValueTask DisposeAsync() => new(StopAsync());

    static WebApplication MakePages(Realm realm, string path, Func<HttpContext, Func<Task>, Task>? around)
    {
        // Empty, since the usual builder obeys settings files and variables that are meant for other servers.
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new() { ContentRootPath = AppContext.BaseDirectory });
        builder.Services.AddRoutingCore();
        builder.Services.AddSingleton<IHostLifetime, Guest>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(server =>
        {
            server.Limits.MaxRequestBodySize = LongestForm;
            server.Listen(IPAddress.Loopback, port: 0);
        });
        WebApplication pages = builder.Build();
        if (around is not null)
            pages.Use((context, next) => around(context, next));
        pages.Use(RefuseBrowsers);
        var load = new LoadPage(realm);
        var game = new GamePage(realm);
        pages.MapPost($"{path}/Server.aspx", load.Post);
        pages.MapGet($"{path}/Server.aspx", () => "");    // there is nowhere else to go
        pages.MapPost($"{path}/{{main:int}}/Roveru77.aspx", game.Post);
        pages.MapGet($"{path}/{{main:int}}/Ping.htm", () => "OK");
        pages.MapGet($"{path}/{{main:int}}/Coins.htm", new CoinPage(realm).Get);
        return pages;
    }

    static Task RefuseBrowsers(HttpContext context, Func<Task> next)
    {
        if (context.Request.Headers.Origin.Count == 0)
            return next();
        context.Response.StatusCode = StatusCodes.Status403Forbidden;
        return Task.CompletedTask;
    }

    /// <summary>Ctrl+C and a shutdown are the program's: left to itself, a web server would swallow them.</summary>
    sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
