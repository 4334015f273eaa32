namespace Vellicor.Game;

/// <summary>Folders of object templates.</summary>
public enum eGamePrefabType
{
    Unit = 0,
    Bullet = 1,
    CombatText = 2,
    Effect = 3,
    UI = 4,
}
