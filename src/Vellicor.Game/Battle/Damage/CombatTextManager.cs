namespace Vellicor.Game;

/// <summary>Keeps the texts over units that have been hit or healed. <see cref="CombatTextsView"/> draws these texts.</summary>
public sealed class CombatTextManager : SingletonComponent<CombatTextManager>
{
    /// <summary>Texts that aren't for critical hits have a draw order above this one. The more texts a unit has, the farther in front is the newest.</summary>
    const int MinUsualOrder = 2;

    /// <summary>Texts of critical hits have a draw order from 1000 to 1999, so they are drawn over all others.</summary>
    const int MinCriticalOrder = 1000, CriticalOrderCount = 1000;

    /// <summary>The texts that are shown now, the oldest one first.</summary>
    public readonly List<CombatText> texts = [];

    readonly Stack<CombatText> unusedTexts = new();

    /// <summary>Counts the texts from 0 to 999, and then from 0 again, so that newer critical hits are drawn over older ones.</summary>
    int newestTextNumber;

    /// <summary>Shows a text over a unit, unless the player's options hide it.</summary>
    public void Show(eCombatTextType combatTextType, eDamageType damageType, Unit target, long amount)
    {
        if (amount <= 0 || !IsShownByOptions(damageType, target) || PowerSavingManager.Instance.IsPowerSavingMode())
            return;
        bool isCritical = combatTextType == eCombatTextType.CriticalDamage;
        if (isCritical)
            Remove(target, combatTextType);

        if (!unusedTexts.TryPop(out CombatText? text))
            text = new CombatText();
        text.Show(combatTextType, damageType, target, amount);
        texts.Add(text);
        newestTextNumber = (newestTextNumber + 1) % CriticalOrderCount;
        int textsOverTarget = CountTexts(text.targetNumber);
        text.drawOrder = isCritical ? MinCriticalOrder + newestTextNumber : MinUsualOrder + textsOverTarget;
    }

    public void DestroyAll()
    {
        for (int i = texts.Count - 1; i >= 0; i--)
            RemoveAt(i);
    }

    public void Remove(Unit unit, eCombatTextType type)
    {
        for (int i = texts.Count - 1; i >= 0; i--)
            if (texts[i].GetTarget() == unit && texts[i].combatTextType == type)
                RemoveAt(i);
    }

    /// <summary>Advances the animations of all texts. They also go on while no battle is fought.</summary>
    protected override void OnFixedStep()
    {
        float realSeconds = World.DeltaTime;
        float battleSeconds = GameManager.Instance.GetDeltaTime(applyGameSpeed: true);
        for (int i = texts.Count - 1; i >= 0; i--)
        {
            texts[i].Step(realSeconds, battleSeconds);
            if (texts[i].CurrentPhase == CombatText.Phase.Gone)
                RemoveAt(i);
        }
    }

    int CountTexts(int unitNumber)
    {
        int count = 0;
        foreach (CombatText text in texts)
            if (text.targetNumber == unitNumber)
                count++;
        return count;
    }

    void RemoveAt(int index)
    {
        unusedTexts.Push(texts[index]);
        texts.RemoveAt(index);
    }

    /// <summary>Whether the player's options show this text: all texts, only what the player's side does, or only what the enemies do.</summary>
    static bool IsShownByOptions(eDamageType damageType, Unit target)
    {
        const int onlyOfPlayer = 1;
        const int onlyOfEnemies = 2;

        bool areTextsShown = GameOption.GetOptionValue(eOptionType.ShowCombatText).ToBool();
        if (!areTextsShown)
            return false;
        bool isHeal = damageType == eDamageType.Heal;
        bool isDoneByPlayer = isHeal ? target.IsAlly() : !target.IsAlly();
        int whoseTextsAreShown = GameOption.GetOptionValue(eOptionType.CombatShowText);
        return whoseTextsAreShown switch
        {
            onlyOfPlayer => isDoneByPlayer,
            onlyOfEnemies => !isDoneByPlayer,
            _ => true,
        };
    }
}
