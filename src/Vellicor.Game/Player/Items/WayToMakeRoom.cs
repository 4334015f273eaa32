namespace Vellicor.Game;

/// <summary>Something that the player can do to make room in his full bag or storage.</summary>
/// <param name="Advice">A sentence in the player's language that says what to do.</param>
/// <param name="OpenWindow">Opens the window in which the player does it.</param>
public sealed record WayToMakeRoom(string Advice, Action OpenWindow);
