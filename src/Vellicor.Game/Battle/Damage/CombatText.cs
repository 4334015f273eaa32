using System.Numerics;

namespace Vellicor.Game;

/// <summary>A number that floats over a unit for a second, or the word for an evaded hit.</summary>
public sealed class CombatText
{
    /// <summary>Ordinary ones pop up, rest and rise; critical ones swell and rest.</summary>
    public enum Phase { Pop, Rest, Rise, Gone }

    const float PopTime = 0.3f, CriticalTime = 0.6f, RestTime = 0.2f, RiseTime = 0.6f;

    public eCombatTextType combatTextType;
    public eDamageType damageType;
    public long amount;

    /// <summary>The unit that it belongs to, also once that one is gone.</summary>
    public int targetHashCode;

    /// <summary>Newer texts push it up. In canvas units; it never comes down again.</summary>
    public float offsetY;

    /// <summary>What is higher is drawn later.</summary>
    public int depth;

    Unit? target;
    Vector2 lastPos;
    float passed;

    public Phase CurrentPhase { get; private set; }

    /// <summary>Texts are used again: how often this one was shown.</summary>
    public int TimesShown { get; private set; }

    /// <summary>How much of the phase has passed, 0 to 1.</summary>
    public float Progress => Math.Min(passed / TimeOf(CurrentPhase), 1f);

    public Unit? GetTarget() => target;

    /// <summary>The unit's head, in the field; where it was last when the unit has fallen.</summary>
    public Vector2 GetTargetPos() => target is { } unit && unit.IsAlive() ? unit.GetDrawnPosition() + unit.GetHeadPos() - unit.GetCurPos() : lastPos;

    public string GetText() => combatTextType switch
    {
        eCombatTextType.Evade => Locale.Text("회피"),
        eCombatTextType.Heal => "+" + amount.ToAbbFormat(true),
        _ => amount.ToAbbFormat(true),
    };

    public void Show(eCombatTextType combatTextType, eDamageType damageType, Unit target, long amount)
    {
        (this.combatTextType, this.damageType, this.target, this.amount) = (combatTextType, damageType, target, amount);
        targetHashCode = target.GetUnitHashCode();
        lastPos = target.GetHeadPos();
        offsetY = passed = 0f;
        TimesShown++;
        CurrentPhase = Phase.Pop;
    }

    /// <param name="seconds">Length of the step; texts rest in real time.</param>
    /// <param name="delta">The same in battle seconds.</param>
    public void Step(float seconds, float delta)
    {
        if (target is not null && target.IsAlive())
            lastPos = target.GetHeadPos();
        passed += CurrentPhase == Phase.Rest ? seconds : delta;
        if (passed < TimeOf(CurrentPhase))
            return;
        passed = 0f;
        CurrentPhase = CurrentPhase == Phase.Rest && combatTextType == eCombatTextType.CriticalDamage ? Phase.Gone : CurrentPhase + 1;
    }

    float TimeOf(Phase phase) => phase switch
    {
        Phase.Pop => combatTextType == eCombatTextType.CriticalDamage ? CriticalTime : PopTime,
        Phase.Rest => RestTime,
        _ => RiseTime,
    };
}
