namespace Vellicor.Game;

/// <summary>The icons of the booster bar.</summary>
public enum eBuffMenuType
{
    Pause = 0,
    Speed = 1,
    AutoLevelUp = 2,
    AutoExtract = 3,
    StageGold2x = 4,
}
