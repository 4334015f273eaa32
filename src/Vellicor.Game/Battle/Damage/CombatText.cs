using System.Numerics;

namespace Vellicor.Game;

/// <summary>A text over a unit's head for about a second: the amount of a hit or a heal, or the word for an evaded hit.</summary>
public sealed class CombatText
{
    /// <summary>The phases of the animation in their order. The texts of critical hits don't rise.</summary>
    public enum Phase { Pop, Rest, Rise, Gone }

    /// <summary>Seconds of battle time in which a text pops up.</summary>
    const float PopTime = 0.3f;

    /// <summary>Seconds of battle time in which the text of a critical hit pops up.</summary>
    const float CriticalPopTime = 0.6f;

    /// <summary>Seconds in real time for which a text stands still after it has popped up.</summary>
    const float RestTime = 0.2f;

    /// <summary>Seconds of battle time in which a text rises and disappears, after it has stood still.</summary>
    const float RiseTime = 0.6f;

    public eCombatTextType combatTextType;
    public eDamageType damageType;
    public long amount;

    /// <summary>The unique number of the unit to which the text belongs. It is still known when the unit has been removed.</summary>
    public int targetNumber;

    /// <summary>Texts with a greater value are drawn in front of the others.</summary>
    public int drawOrder;

    Unit? target;

    /// <summary>The last position of the target's head while the target was alive.</summary>
    Vector2 lastPos;

    /// <summary>Seconds since the start of the present phase of the animation.</summary>
    float elapsed;

    public Phase CurrentPhase { get; private set; }

    /// <summary>A number that changes whenever this object is used again for a new text.</summary>
    public int Version { get; private set; }

    /// <summary>The progress of the present phase of the animation, from 0 to 1.</summary>
    public float Progress => Math.Min(elapsed / GetDuration(CurrentPhase), 1f);

    public Unit? GetTarget() => target;

    /// <summary>The position of the target's head in field units. If the target is dead, the last position that its head had before.</summary>
    public Vector2 GetTargetHeadPos()
    {
        if (target is null || target.IsDead())
            return lastPos;
        return target.GetDrawnPosition() + target.GetHeadPos() - target.GetCurPos();
    }

    public string GetText() => combatTextType switch
    {
        eCombatTextType.Evade => Locale.Text("회피"),
        eCombatTextType.Heal => "+" + amount.ToAbbFormat(true),
        _ => amount.ToAbbFormat(true),
    };

    /// <summary>Starts the animation of a new text over a unit.</summary>
    public void Show(eCombatTextType combatTextType, eDamageType damageType, Unit target, long amount)
    {
        this.combatTextType = combatTextType;
        this.damageType = damageType;
        this.target = target;
        this.amount = amount;
        targetNumber = target.GetUniqueNumber();
        lastPos = target.GetHeadPos();
        elapsed = 0f;
        Version++;
        CurrentPhase = Phase.Pop;
    }

    /// <summary>Advances the animation by one fixed step.</summary>
    /// <param name="realSeconds">The length of the step in seconds of real time.</param>
    /// <param name="battleSeconds">The length of the same step in battle time, which runs faster at a higher game speed and stands still during a
    /// pause.</param>
    public void Step(float realSeconds, float battleSeconds)
    {
        if (target is not null && target.IsAlive())
            lastPos = target.GetHeadPos();
        bool dependsOnGameSpeed = CurrentPhase != Phase.Rest;
        elapsed += dependsOnGameSpeed ? battleSeconds : realSeconds;
        if (elapsed < GetDuration(CurrentPhase))
            return;

        elapsed = 0f;
        CurrentPhase = GetNextPhase();
    }

    Phase GetNextPhase()
    {
        bool rises = combatTextType != eCombatTextType.CriticalDamage;
        return CurrentPhase switch
        {
            Phase.Pop => Phase.Rest,
            Phase.Rest when rises => Phase.Rise,
            _ => Phase.Gone,
        };
    }

    float GetDuration(Phase phase)
    {
        bool isCritical = combatTextType == eCombatTextType.CriticalDamage;
        return phase switch
        {
            Phase.Pop => isCritical ? CriticalPopTime : PopTime,
            Phase.Rest => RestTime,
            _ => RiseTime,
        };
    }
}
