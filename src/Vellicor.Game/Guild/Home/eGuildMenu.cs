namespace Vellicor.Game;

/// <summary>The tabs of the guild's home.</summary>
public enum eGuildMenu
{
    Main = 0,
    Info = 1,
    Research = 2,
    Battle = 3,
}
