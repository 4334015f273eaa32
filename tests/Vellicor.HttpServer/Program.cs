// Puts the game's built-in server behind HTTP, so that tests can reach it over a real network and kill it at any moment. The program writes its address,
// and runs until its standard input ends. Its arguments are the folder of the world, the port (0 for any free one), and whether the line is bad (true or
// false). On a bad line, the first answer to each request with a key gets lost, so the game has to send the request again.

using System.Collections.Concurrent;
using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;
using Vellicor.Engine;
using Vellicor.LocalServer;

string folder = args[0];
int port = int.Parse(args[1]);
bool isLineBad = bool.Parse(args[2]);
var keysOfLostAnswers = new ConcurrentDictionary<string, bool>();
await using LocalGameServer gameServer = await LocalGameServer.StartAsync(folder);

WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
builder.WebHost.UseKestrelCore().ConfigureKestrel(options => options.Listen(IPAddress.Loopback, port));
await using WebApplication webServer = builder.Build();
webServer.Run(Answer);
await webServer.StartAsync();
Console.WriteLine(webServer.Urls.First());
await Console.In.ReadToEndAsync();

async Task Answer(HttpContext context)
{
    HttpRequest request = context.Request;
    KeyValuePair<string, string>[] form = [];
    if (request.HasFormContentType)
        form = [.. (await request.ReadFormAsync()).Select(field => KeyValuePair.Create(field.Key, $"{field.Value}"))];

    string? key = request.Headers[IWeb.KeyHeader];
    var answered = new TaskCompletionSource<ServerAnswer>(TaskCreationOptions.RunContinuationsAsynchronously);
    gameServer.Answer(new ServerRequest(new Uri(request.GetEncodedUrl()), form, key), answered.SetResult);
    ServerAnswer answer = await answered.Task;
    if (isLineBad && key is not null && keysOfLostAnswers.TryAdd(key, true))
    {
        context.Abort();
        return;
    }
    context.Response.StatusCode = (int)answer.Status;
    await context.Response.WriteAsync(answer.Text);
}
