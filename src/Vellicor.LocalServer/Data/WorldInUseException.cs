namespace Vellicor.LocalServer;

/// <summary>Another server works in the world's folder.</summary>
public sealed class WorldInUseException(IOException cause) : IOException("Another server works in this folder.", cause);
