namespace Vellicor.Game;

/// <summary>The web pages that the game can open in the browser.</summary>
public enum eWebPage
{
    Store,

    /// <summary>The store page of a newer game that replaces this game.</summary>
    NewApp,
    Terms,
    Credits,
    Patches,
    FirstVideo,
    SecondVideo,
}
