namespace Vellicor.Game;

/// <summary>The icons in the column of boosters: the pause button, and a type for each booster.</summary>
public enum eBuffMenuType
{
    Pause = 0,
    Speed = 1,
    AutoLevelUp = 2,
    AutoExtract = 3,
    StageGold2x = 4,
}
