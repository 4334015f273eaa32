using System.Diagnostics;

namespace Vellicor.LocalServer.Tests;

/// <summary>A server in a process of its own, which is reached over HTTP and can be killed at any moment.</summary>
sealed class ServerProcess : IDisposable
{
    readonly Process process;
    readonly string folder;
    readonly HttpClient client = new();

    ServerProcess(Process process, string folder, string address)
    {
        this.process = process;
        this.folder = folder;
        Address = address;
        Forms = new FormClient(Send, $"{address}/20/Roveru77.aspx");
    }

    public string Address { get; }

    public FormClient Forms { get; }

    /// <param name="port">The port on which the server listens, or 0 for any free one.</param>
    /// <param name="losesFirstAnswers">Whether the first answer to each request with a key gets lost.</param>
    public static async Task<ServerProcess> StartAsync(string folder, int port = 0, bool losesFirstAnswers = false)
    {
        string extension = OperatingSystem.IsWindows() ? ".exe" : "";
        string program = Path.Combine(AppContext.BaseDirectory, "Vellicor.HttpServer" + extension);
        // The server ends with its input, so it doesn't go on alone if the tests are broken off.
        var start = new ProcessStartInfo(program, [folder, $"{port}", $"{losesFirstAnswers}"]) { RedirectStandardInput = true, RedirectStandardOutput = true };
        Process process = Process.Start(start)!;
        string? address = await process.StandardOutput.ReadLineAsync();
        return new ServerProcess(process, folder, address ?? throw new InvalidOperationException("The server did not start."));
    }

    /// <summary>Ends the process at once, whatever the server is doing.</summary>
    public void Kill() => process.Kill();

    /// <summary>Ends the process at once, and starts another server for the same world.</summary>
    /// <param name="keepsAddress">Whether the game finds the new server at the address of the old one.</param>
    public Task<ServerProcess> KillAndStartAgain(bool keepsAddress = false)
    {
        Kill();
        process.WaitForExit();
        return StartAsync(folder, port: keepsAddress ? new Uri(Address).Port : 0);
    }

    public void Dispose()
    {
        Kill();
        process.WaitForExit();
        process.Dispose();
        client.Dispose();
    }

    async Task<ServerAnswer> Send(ServerRequest request)
    {
        using var message = new HttpRequestMessage(HttpMethod.Post, request.Address) { Content = new FormUrlEncodedContent(request.Form) };
        if (request.IdempotencyKey is not null)
            message.Headers.Add(IWeb.KeyHeader, request.IdempotencyKey);
        using HttpResponseMessage answer = await client.SendAsync(message);
        return new ServerAnswer(answer.StatusCode, await answer.Content.ReadAsStringAsync());
    }
}
