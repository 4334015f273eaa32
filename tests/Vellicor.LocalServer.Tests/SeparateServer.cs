using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Vellicor.LocalServer.Tests;

/// <summary>A server in a process of its own, which can be killed at any moment. The process is this test program again.</summary>
sealed class SeparateServer(Process process, string address) : IDisposable
{
    const string FolderVariable = "VELLICOR_TEST_SERVER_FOLDER";

    public string Address { get; } = address;

    public static async Task<SeparateServer> StartAsync(string folder)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!) { RedirectStandardOutput = true, Environment = { [FolderVariable] = folder } };
        if (Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet")
            start.ArgumentList.Add(typeof(SeparateServer).Assembly.Location);
        Process process = Process.Start(start)!;
        return new SeparateServer(process, await process.StandardOutput.ReadLineAsync() ?? throw new InvalidOperationException("The server did not start."));
    }

    /// <summary>Ends the process at once, whatever it is doing.</summary>
    public void Kill() => process.Kill();

    public void Dispose()
    {
        Kill();
        process.WaitForExit();
        process.Dispose();
    }

    [ModuleInitializer]
    internal static void ServeWhenAsked()
    {
        if (Environment.GetEnvironmentVariable(FolderVariable) is not { } folder)
            return;
        Console.WriteLine(LocalGameServer.StartAsync(folder).GetAwaiter().GetResult().Address);
        new ManualResetEvent(initialState: false).WaitOne();
    }
}
