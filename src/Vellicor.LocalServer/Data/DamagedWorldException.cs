namespace Vellicor.LocalServer;

/// <summary>The player's world can't be read, and there is no copy of it.</summary>
public sealed class DamagedWorldException() : Exception("The world is damaged, and there is no copy of it.");
