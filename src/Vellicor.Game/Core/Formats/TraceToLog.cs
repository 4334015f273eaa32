using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Vellicor.Game;

/// <summary>What the records' readers remark, which know no world, goes to the log of the thread's world.</summary>
sealed class TraceToLog : TraceListener
{
#pragma warning disable CA2255 // Every program that reads records through the game needs it, and none should have to think of it.
    [ModuleInitializer]
    internal static void Listen() => Trace.Listeners.Add(new TraceToLog());
#pragma warning restore CA2255

    public override void TraceEvent(TraceEventCache? cache, string source, TraceEventType type, int id, string? message)
    {
        if (type == TraceEventType.Warning && message is not null)
            Log.Warning(message);
    }

    public override void Write(string? message) { }
    public override void WriteLine(string? message) { }
}
