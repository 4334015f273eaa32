namespace Vellicor.Game;

/// <summary>The screens of the hero tab.</summary>
public enum eHeroMenu
{
    Main = 0,
    DPS = 1,
    TeamManagement = 2,
    HeroInfo = 3,
    Shop = 4,
}
