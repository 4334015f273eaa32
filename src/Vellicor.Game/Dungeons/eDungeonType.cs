namespace Vellicor.Game;

public enum eDungeonType
{
    Swamp = 0,
    DragonLair = 1,
    Hell = 2,
    PersonalRaid = 3,
}
