/*
 * Tests the engine's HTTP calls against plain TCP listeners on the loopback address. A test starts
 * a listener, leaves AnswerOneRequest waiting for a connection, and then sends its request through
 * Send, which steps a World until the call is done. The listeners ask for port 0, so the system
 * picks a free port, and LocalEndpoint tells the real one only after Start.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vellicor.Engine;

public sealed class WebTests
{
    /// <summary>Some systems send all requests through a proxy, which can't know a server on this computer.</summary>
    [Fact(DisableParallelization = true)]
    public async Task A_server_on_this_computer_is_reached_without_the_systems_proxy()
    {
        // The default proxy is shared by the whole process. That is why the test doesn't run in
        // parallel with others, and why the old proxy is put back even if a request fails.
        IWebProxy originalProxy = HttpClient.DefaultProxy;
        using var proxy = new TcpListener(IPAddress.Loopback, 0);
        using var localServer = new TcpListener(IPAddress.Loopback, 0);
        proxy.Start();
        localServer.Start();
        // Both listeners wait before the first request is sent. Each answers with its own text, so
        // the response shows which one was reached.
        Task proxyAnswers = AnswerOneRequest(proxy, "the proxy");
        Task serverAnswers = AnswerOneRequest(localServer, "the local server");

        string whoAnswersForLocalServer, whoAnswersForOthers;
        HttpClient.DefaultProxy = new WebProxy($"http://{proxy.LocalEndpoint}");
        try
        {
            whoAnswersForLocalServer = (await Get($"http://{localServer.LocalEndpoint}/")).ResponseText;
            // The host name needs no lookup here, because a plain HTTP request to it is handed to
            // the proxy.
            whoAnswersForOthers = (await Get("http://elsewhere.test/")).ResponseText;
            await Task.WhenAll(proxyAnswers, serverAnswers);
        }
        finally
        {
            HttpClient.DefaultProxy = originalProxy;
        }

        Assert.Equal("the local server", whoAnswersForLocalServer);
        Assert.Equal("the proxy", whoAnswersForOthers);
    }

    /// <summary>Servers add a description of their own to the number, or none.</summary>
    [Theory]
    //          status             error
    [InlineData("200 Here you are", null)]    // not refused
    [InlineData("409 Conflict",     "409")]
    [InlineData("409 Taken",        "409")]
    [InlineData("409 ",             "409")]
    public async Task The_error_of_a_refused_request_is_its_status_code(string status, string? expectedError)
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Task serverAnswers = AnswerOneRequest(server, "The reason", status);

        WebCall call = await Get($"http://{server.LocalEndpoint}/");
        await serverAnswers;

        // Only the number counts: "409 Taken" and "409 " both give "409", while 200 gives null.
        // The body can be read in either case.
        Assert.Equal(expectedError, call.Error);
        Assert.Equal("The reason", call.ResponseText);
    }

    /// <summary>The server only lets in whoever knows the key of the account.</summary>
    [Fact]
    public async Task A_form_is_sent_together_with_its_key()
    {
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        Task<string> request = AnswerOneRequest(server, "");

        await Send(web => web.Post(new Uri($"http://{server.LocalEndpoint}/"), [new("Mode", "7")], key: "secret"));

        Assert.Contains($"{IWeb.KeyHeader}: secret", await request, StringComparison.OrdinalIgnoreCase);
    }

    static Task<WebCall> Get(string address) => Send(web => web.Get(new Uri(address)));

    static async Task<WebCall> Send(Func<Web, WebCall> send)
    {
        using var world = new World();
        using var web = new Web(world);
        WebCall call = send(web);
        // The loop has no time limit of its own. Cancelling the test ends it through the token.
        while (!call.IsDone)
        {
            await Task.Delay(10, TestContext.Current.CancellationToken);
            world.Step(0.01f);
        }
        // The world and the web are disposed on return, so callers only read the results of the
        // finished call.
        return call;
    }

    /// <summary>Answers one request, and returns it.</summary>
    static async Task<string> AnswerOneRequest(TcpListener server, string text, string status = "200 OK")
    {
        CancellationToken cancellation = TestContext.Current.CancellationToken;
        using TcpClient client = await server.AcceptTcpClientAsync(cancellation);
        await using NetworkStream stream = client.GetStream();
        byte[] request = new byte[4096];
        // A single read is taken as the request, so the returned text holds at most 4096 bytes.
        int length = await stream.ReadAsync(request, cancellation);
        // Content-Length counts characters, which equals the number of bytes only as long as the
        // text is ASCII.
        string answer = $"HTTP/1.1 {status}\r\nContent-Length: {text.Length}\r\nConnection: close\r\n\r\n{text}";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(answer), cancellation);
        return Encoding.ASCII.GetString(request, 0, length);
    }
}
