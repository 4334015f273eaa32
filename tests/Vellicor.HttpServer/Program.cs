// Puts the game's built-in server behind HTTP, so that tests can reach it over a real network and kill it at any moment. The arguments are the folder of
// the world and the port, which is 0 for any free one. The program writes its address, and runs until its standard input ends.

using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Extensions;
using Vellicor.Engine;
using Vellicor.LocalServer;

string folder = args[0];
int port = int.Parse(args[1]);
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

    var answered = new TaskCompletionSource<ServerAnswer>(TaskCreationOptions.RunContinuationsAsynchronously);
    gameServer.Answer(new ServerRequest(new Uri(request.GetEncodedUrl()), form, request.Headers[IWeb.KeyHeader]), answered.SetResult);
    ServerAnswer answer = await answered.Task;
    context.Response.StatusCode = (int)answer.Status;
    await context.Response.WriteAsync(answer.Text);
}
