namespace Vellicor.Protocol;

/// <summary>The special effects that a magic scroll can give a weapon. Each exists in three strengths.</summary>
public enum eItemAbility
{
    None = 0,
    Splash = 1,
    Frozen = 2,
    Piercing = 3,
    Splash2 = 4,
    Frozen2 = 5,
    Piercing2 = 6,
    Splash3 = 7,
    Frozen3 = 8,
    Piercing3 = 9,
}
