namespace Vellicor.Game;

public enum eCombatTextType
{
    NormalDamage = 0,
    CriticalDamage = 1,
    Evade = 2,
    Heal = 3,
    Max = 4,
}
