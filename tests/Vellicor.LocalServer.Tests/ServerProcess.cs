using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Vellicor.LocalServer.Tests;

/// <summary>A server in a process of its own, which can be killed at any moment. The process runs this test program, which then only starts the server.</summary>
sealed class ServerProcess(Process process, string address) : IDisposable
{
    /// <summary>The environment variable that tells the test program in which folder to start a server.</summary>
    const string FolderVariable = "VELLICOR_TEST_SERVER_FOLDER";

    /// <summary>The address of the page that answers the game.</summary>
    public string GamePage { get; } = $"{address}/20/Roveru77.aspx";

    public static async Task<ServerProcess> StartAsync(string folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, Environment = { [FolderVariable] = folder } };
        bool isStartedByDotnet = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet";
        if (isStartedByDotnet)
            start.ArgumentList.Add(typeof(ServerProcess).Assembly.Location);
        Process process = Process.Start(start)!;
        string? address = await process.StandardOutput.ReadLineAsync();
        return new ServerProcess(process, address ?? throw new InvalidOperationException("The server did not start."));
    }

    /// <summary>Ends the process at once, whatever the server is doing.</summary>
    public void Kill() => process.Kill();

    public void Dispose()
    {
        Kill();
        process.WaitForExit();
        process.Dispose();
    }

    /// <summary>Runs before the tests of this program. In a server process, no test is started.</summary>
    [ModuleInitializer]
    internal static void RunServerIfRequested()
    {
        string? folder = Environment.GetEnvironmentVariable(FolderVariable);
        if (folder is null)
            return;
        Console.WriteLine(LocalGameServer.StartAsync(folder).GetAwaiter().GetResult().Address);
        new ManualResetEvent(initialState: false).WaitOne();
    }
}
