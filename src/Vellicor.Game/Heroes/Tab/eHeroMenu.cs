namespace Vellicor.Game;

/// <summary>The screens of the hero tab.</summary>
public enum eHeroMenu
{
    /// <summary>The list of the party's heroes.</summary>
    Main = 0,

    /// <summary>The damage meter.</summary>
    DPS = 1,

    TeamManagement = 2,
    HeroInfo = 3,

    /// <summary>The comparison of all heroes.</summary>
    Comparison = 4,
}
