namespace Vellicor.Protocol;

/// <summary>What a magic scroll gives a weapon, in three grades.</summary>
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
