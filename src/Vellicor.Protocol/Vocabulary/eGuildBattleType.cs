namespace Vellicor.Protocol;

/// <summary>The kinds of guild battles, and of rankings in which guilds compete.</summary>
public enum eGuildBattleType
{
    /// <summary>A ranking without battles and seasons, by all experience that guilds have ever earned.</summary>
    Normal = 0,

    /// <summary>Battles between two guilds in which each member is represented by one hero.</summary>
    RepresentativeHero = 1,

    /// <summary>Battles of four chosen members.</summary>
    Elite = 2,

    /// <summary>A ranking without battles, by the experience that guilds earn within a week.</summary>
    GuildExperience = 3,

    Max = 4,
}
