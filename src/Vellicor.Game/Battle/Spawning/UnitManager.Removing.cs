namespace Vellicor.Game;

/// <summary>Units that leave the field, and heroes between two waves.</summary>
public sealed partial class UnitManager
{
    /// <summary>The ratio of its health with which a fallen hero comes back in the next stage.</summary>
    internal const float RevivalRatio = 0.1f;

    /// <summary>A removed unit asks for this.</summary>
    public void RemoveUnit(Unit unit)
    {
        unitList.Remove(unit);
        GetUnits(unit.unitTeam).Remove(unit);
        if (unit.IsEnemy())
            return;
        foreach (Unit enemy in enemyList)
            if (!enemy.IsHero())
                enemy.SetStat(applyStorng: true);
    }

    public void DestroyTeam(eUnitTeam team)
    {
        List<Unit> units = GetUnits(team);
        for (int i = units.Count - 1; i >= 0; i--)
            units[i].ProcessDieImmediately();
    }

    /// <summary>Clears the whole field.</summary>
    public void DestroyAll()
    {
        DestroyTeam(eUnitTeam.Enemy);
        DestroyTeam(eUnitTeam.Ally);
        RemoveFlags();
        BulletManager.Instance.DestroyAll();
    }

    /// <param name="justStop">The units stay.</param>
    public void StopProcess(bool justStop)
    {
        StopRoutines();
        CancelDelayedCalls();
        if (justStop)
            return;
        for (int i = unitList.Count - 1; i >= 0; i--)
            unitList[i].Remove();
    }

    /// <summary>An artifact heals those who cleared a stage.</summary>
    public void DoHealAliveHero()
    {
        float share = GetArtifactValue(eArtifactAbilityType.HPRecoveryWhenStageClear);
        if (share <= 0f)
            return;
        foreach (Unit hero in allyList)
            hero.SetDamage(hero, eDamageType.Heal, Util.ToLong(hero.GetMaxHP() * share));
    }

    /// <summary>Whoever fell on the last stage comes back to its place with a tenth of its health, and more with an artifact.</summary>
    public void ReviveHero()
    {
        float share = RevivalRatio + GetArtifactValue(eArtifactAbilityType.DeadHeroHPRecoveryWhenStageClear);
        List<UserCharacterInfo> party = DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse);
        foreach (UserCharacterInfo hero in party)
        {
            if (GetHero(hero) is { } standing)
            {
                if (!standing.IsDead())
                    continue;
                standing.Remove();    // it fell with the last enemy and hasn't faded away yet
            }
            Unit unit = CreateHeroUnit(eUnitTeam.Ally, hero, hero.GetUnitPosition(Formation.InUse), NoGroup);
            long health = unit.GetMaxHP();
            unit.SetHP(Math.Min(Util.ToLong(health * share), health));
        }
        // Some boons go to the first ones.
        allyList.Sort((one, other) => party.IndexOf(one.characterInfo!).CompareTo(party.IndexOf(other.characterInfo!)));
    }

    List<Unit> GetUnits(eUnitTeam team) => team == eUnitTeam.Ally ? allyList : enemyList;

    static float GetArtifactValue(eArtifactAbilityType ability) => DataManager.Instance.userData.userArtifactData.GetAbilityValue(ability);
}
