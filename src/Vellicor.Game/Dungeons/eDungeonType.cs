namespace Vellicor.Game;

/// <summary>The dungeons of the battle menu, and the raid that the player fights alone.</summary>
public enum eDungeonType
{
    Swamp = 0,
    DragonLair = 1,
    Hell = 2,
    PersonalRaid = 3,
}
