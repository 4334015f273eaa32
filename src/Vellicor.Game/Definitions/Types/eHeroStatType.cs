namespace Vellicor.Game;

/// <summary>Where a hero's stat comes from.</summary>
public enum eHeroStatType
{
    All = 0,
    HeroAbility = 1,
    Equipment = 2,
    Etc = 3,
}
