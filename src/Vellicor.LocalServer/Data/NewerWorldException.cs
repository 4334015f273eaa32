namespace Vellicor.LocalServer;

/// <summary>The world can't be opened, because a later version of the game has written it. The file stays as it is.</summary>
public sealed class NewerWorldException() : IOException("This world was made by a newer version of the game.");
