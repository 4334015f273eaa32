namespace Vellicor.Game;

/// <summary>The numbers that float over hit and healed units, as data; whoever shows them reads <see cref="list"/>.</summary>
[NotYet]
public sealed class CombatTextManager : SingletonMono_Destroyable<CombatTextManager>
{
    /// <summary>The living texts, oldest first.</summary>
    public readonly List<CombatText> list = [];

    public void Show(eCombatTextType combatTextType, eDamageType damageType, Unit target, long amount) { }
    public void BattleUpdate() { }
    public void DestroyAll() { }
}
