namespace Vellicor.Game;

/// <summary>The numbers over hit and healed units, as data: whoever draws them reads <see cref="list"/>.</summary>
public sealed class CombatTextManager : SingletonMono_Destroyable<CombatTextManager>
{
    const float LineHeight = 14.025f;
    const int MaxLines = 9, DepthCount = 1000;

    /// <summary>The living texts, oldest first.</summary>
    public readonly List<CombatText> list = [];

    readonly Stack<CombatText> spare = new();
    int currentDepth;

    /// <summary>Shows what a unit lost or gained, if the player wants to see it.</summary>
    public void Show(eCombatTextType combatTextType, eDamageType damageType, Unit target, long amount)
    {
        if (amount <= 0 || !IsWanted(damageType, target) || SystemUtil.Instance.IsPowerSavingMode())
            return;
        currentDepth = (currentDepth + 1) % DepthCount;
        bool isCritical = combatTextType == eCombatTextType.CriticalDamage;
        if (isCritical)
            Remove(target, combatTextType);
        CombatText text = spare.TryPop(out CombatText? used) ? used : new CombatText();
        text.Show(combatTextType, damageType, target, amount);
        list.Add(text);
        int lines = PushUp(text.targetHashCode);
        text.depth = isCritical ? DepthCount + currentDepth : lines + 2;
    }

    public void DestroyAll()
    {
        for (int i = list.Count - 1; i >= 0; i--)
            RemoveAt(i);
    }

    /// <summary>Removes the unit's texts of one kind.</summary>
    public void Remove(Unit unit, eCombatTextType type)
    {
        for (int i = list.Count - 1; i >= 0; i--)
            if (list[i].GetTarget() == unit && list[i].combatTextType == type)
                RemoveAt(i);
    }

    /// <summary>The texts go on between battles too.</summary>
    protected override void OnFixedStep()
    {
        float seconds = World.DeltaTime, delta = GameManager.Instance.GetDeltaTime(applyGameSpeed: true);
        for (int i = list.Count - 1; i >= 0; i--)
        {
            list[i].Step(seconds, delta);
            if (list[i].CurrentPhase == CombatText.Phase.Gone)
                RemoveAt(i);
        }
    }

    /// <summary>Lines up the texts of one unit, the newest lowest; critical ones stay where they are.</summary>
    /// <returns>How many there are.</returns>
    int PushUp(int hashCode)
    {
        int lines = 0;
        for (int i = list.Count - 1; i >= 0; i--)
        {
            if (list[i].targetHashCode != hashCode)
                continue;
            if (list[i].combatTextType != eCombatTextType.CriticalDamage)
                list[i].offsetY = Math.Max(list[i].offsetY, Math.Min(lines, MaxLines) * LineHeight);
            lines++;
        }
        return lines;
    }

    void RemoveAt(int index)
    {
        spare.Push(list[index]);
        list.RemoveAt(index);
    }

    static bool IsWanted(eDamageType damageType, Unit target)
    {
        if (!GameOption.GetOptionValue(eOptionType.ShowCombatText).ToBool())
            return false;
        // What the player's side does: damage to enemies and heals of its own.
        bool isPlayersWork = damageType == eDamageType.Heal == target.IsAlly();
        return GameOption.GetOptionValue(eOptionType.CombatShowText) switch
        {
            1 => isPlayersWork,
            2 => !isPlayersWork,
            _ => true,
        };
    }
}
