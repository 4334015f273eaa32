namespace Vellicor.Protocol;

public enum eGuildBattleType
{
    Normal = 0,
    RepresentativeHero = 1,
    Elite = 2,
    GuildExperience = 3,
    Max = 4,
}
