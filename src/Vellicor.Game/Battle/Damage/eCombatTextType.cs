namespace Vellicor.Game;

/// <summary>What a text over a unit stands for. This decides its colour, its size and its animation.</summary>
public enum eCombatTextType
{
    NormalDamage = 0,
    CriticalDamage = 1,
    Evade = 2,
    Heal = 3,
    Max = 4,
}
