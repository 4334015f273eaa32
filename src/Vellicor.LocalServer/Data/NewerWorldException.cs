namespace Vellicor.LocalServer;

/// <summary>A later version of the game has written the player's world. This one can't read it, and leaves it alone.</summary>
public sealed class NewerWorldException() : IOException("This world was made by a newer version of the game.");
