namespace Vellicor.Game;

/// <summary>The kinds of object templates. A template's path begins with its kind.</summary>
public enum eGamePrefabType
{
    Unit = 0,
    Bullet = 1,
    CombatText = 2,
    Effect = 3,
    UI = 4,
}
