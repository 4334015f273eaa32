using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vellicor.Engine;

public sealed class WebTests
{
    /// <summary>Where all goes through a proxy, as in many offices.</summary>
    [Fact(DisableParallelization = true)]
    public async Task A_server_on_this_machine_is_asked_without_the_systems_proxy()
    {
        IWebProxy usual = HttpClient.DefaultProxy;
        using var proxy = new TcpListener(IPAddress.Loopback, 0);
        using var server = new TcpListener(IPAddress.Loopback, 0);
        proxy.Start();
        server.Start();
        try
        {
            HttpClient.DefaultProxy = new WebProxy($"http://{proxy.LocalEndpoint}");
            Task seen = Answer(proxy, "proxy"), asked = Answer(server, "server");
            Assert.Equal("server", (await Get($"http://{server.LocalEndpoint}/")).ResponseText);
            Assert.Equal("proxy", (await Get("http://elsewhere.test/")).ResponseText);
            await Task.WhenAll(seen, asked);
        }
        finally
        {
            HttpClient.DefaultProxy = usual;
        }
    }

    /// <summary>Servers put it in words of their own, or in none.</summary>
    [Theory]
    [InlineData("200 Here you are", null)]
    [InlineData("409 Conflict", "409")]
    [InlineData("409 Taken", "409")]
    [InlineData("409 ", "409")]
    public async Task A_server_says_no_by_a_number(string status, string? error)
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Task asked = Answer(server, "why", status);
        WebCall call = await Get($"http://{server.LocalEndpoint}/");
        await asked;
        Assert.Equal((error, "why"), (call.Error, call.ResponseText));
    }

    static async Task<WebCall> Get(string address)
    {
        using var world = new World();
        using var web = new Web(world);
        WebCall call = web.Get(new Uri(address));
        while (!call.IsDone)
        {
            await Task.Delay(10, TestContext.Current.CancellationToken);
            world.Step(0.01f);
        }
        return call;
    }

    static async Task Answer(TcpListener listener, string text, string status = "200 OK")
    {
        using TcpClient client = await listener.AcceptTcpClientAsync(TestContext.Current.CancellationToken);
        await using NetworkStream stream = client.GetStream();
        _ = await stream.ReadAsync(new byte[4096], TestContext.Current.CancellationToken);
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"HTTP/1.1 {status}\r\nContent-Length: {text.Length}\r\nConnection: close\r\n\r\n{text}"), TestContext.Current.CancellationToken);
    }
}
