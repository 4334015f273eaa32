namespace Vellicor.Testing;

/// <summary>Thrown when the game is in a state in which it must never be.</summary>
public sealed class GameFaultException(string message) : Exception(message);
