namespace Vellicor.Game;

[NotYet]
public sealed class CombatText
{
    public eCombatTextType combatTextType;
    public eDamageType damageType;
    public long amount;
}
