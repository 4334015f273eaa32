namespace Vellicor.Game;

/// <summary>The kinds of battles in which the guild's research has an effect.</summary>
public enum eResearchUse
{
    None,
    Stage,
    Dungeon,
}
