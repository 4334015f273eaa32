namespace Vellicor.Game;

/// <summary>The kinds of objects in front of a battle's background.</summary>
public enum eBGTheme
{
    None = 0,
    Forest1 = 1,
    Forest2 = 2,
    Desert = 3,
    Swamp = 4,
    Winter1 = 5,
    RockArea = 6,
    Winter2 = 7,
    Island = 8,
}
