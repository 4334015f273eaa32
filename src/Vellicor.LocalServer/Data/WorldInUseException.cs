namespace Vellicor.LocalServer;

/// <summary>The world can't be opened, because another server uses its folder.</summary>
public sealed class WorldInUseException(IOException cause) : IOException("Another server works in this folder.", cause);
