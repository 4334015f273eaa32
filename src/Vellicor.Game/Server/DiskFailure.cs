namespace Vellicor.Game;

/// <summary>The data that a caller gets with ERROR when the server's disk is full or can't be written.</summary>
/// <param name="Reason">What the server tells about it. It is written to the log and not shown to players.</param>
public sealed record DiskFailure(string Reason);
