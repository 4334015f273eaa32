namespace Vellicor.LocalServer;

/// <summary>The file of the world can't be read, and no copy of it can.</summary>
public sealed class DamagedWorldException() : Exception("The world is damaged, and there is no copy of it.");
