using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Vellicor.Game;

/// <summary>
/// Writes the warnings of the protocol's record readers to the game's log. The readers send them to the runtime's Trace, because they can't reach the log.
/// </summary>
sealed class TraceToLog : TraceListener
{
#pragma warning disable CA2255 // Each program that reads records needs this listener, and none should have to register it.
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
