namespace Vellicor.Game;

/// <summary>Removes units from the field, and heals and revives heroes between two stages.</summary>
public sealed partial class UnitManager
{
    /// <summary>The ratio of its health with which a fallen hero comes back in the next stage.</summary>
    internal const float RevivalRatio = 0.1f;

    /// <summary>Called by a unit that is being removed.</summary>
    public void RemoveUnit(Unit unit)
    {
        unitList.Remove(unit);
        GetUnits(unit.team).Remove(unit);
        if (unit.IsAlly())
            StrengthenMonstersAgainstFewerAllies();
    }

    void StrengthenMonstersAgainstFewerAllies()
    {
        foreach (Unit enemy in enemyList)
            if (!enemy.IsHero())
                enemy.CalculateStats(hasHeroFallen: true);
    }

    /// <summary>Removes all units of a team at once, without a reward.</summary>
    public void DestroyTeam(eUnitTeam team)
    {
        List<Unit> units = GetUnits(team);
        for (int i = units.Count - 1; i >= 0; i--)
            units[i].ProcessDieImmediately();
    }

    /// <summary>Removes all units, flags, projectiles and effects.</summary>
    public void DestroyAll()
    {
        DestroyTeam(eUnitTeam.Enemy);
        DestroyTeam(eUnitTeam.Ally);
        RemoveFlags();
        BulletManager.Instance.DestroyAll();
    }

    /// <param name="justStop">Whether the units stay on the field.</param>
    public void StopProcess(bool justStop)
    {
        CancelPlannedActions();
        if (!justStop)
            RemoveAllUnits();
    }

    /// <summary>Stops everything that the manager has planned for later.</summary>
    public void CancelPlannedActions()
    {
        StopRoutines();
        CancelDelayedCalls();
    }

    void RemoveAllUnits()
    {
        for (int i = unitList.Count - 1; i >= 0; i--)
            unitList[i].Remove();
    }

    /// <summary>Heals the heroes after a stage, if the player has an artifact that does so.</summary>
    public void DoHealAliveHero()
    {
        float healRatio = GetArtifactValue(eArtifactAbilityType.HPRecoveryWhenStageClear);
        if (healRatio <= 0f)
            return;
        foreach (Unit hero in allyList)
            hero.SetDamage(hero, eDamageType.Heal, Util.ToLong(hero.GetMaxHP() * healRatio));
    }

    /// <summary>Brings the dead heroes of the last stage back with a part of their health. An artifact adds to it.</summary>
    public void ReviveHero()
    {
        float healthRatio = RevivalRatio + GetArtifactValue(eArtifactAbilityType.DeadHeroHPRecoveryWhenStageClear);
        List<Hero> party = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
        foreach (Hero hero in party)
        {
            Unit? unitOnField = GetHero(hero);
            if (unitOnField is not null && unitOnField.IsAlive())
                continue;
            // A hero that has died together with the last enemy may still be fading away.
            unitOnField?.Remove();

            Unit revivedUnit = CreateHeroUnit(eUnitTeam.Ally, hero, hero.GetUnitPosition(Formation.InUse), NoGroup);
            long maxHealth = revivedUnit.GetMaxHP();
            revivedUnit.SetHP(Math.Min(Util.ToLong(maxHealth * healthRatio), maxHealth));
        }
        // Some buffs go to the first allies of the list, so the order must not depend on who has died.
        allyList.Sort((a, b) => party.IndexOf(a.characterInfo!).CompareTo(party.IndexOf(b.characterInfo!)));
    }

    List<Unit> GetUnits(eUnitTeam team) => team == eUnitTeam.Ally ? allyList : enemyList;

    static float GetArtifactValue(eArtifactAbilityType ability) => DataManager.Instance.userData.userArtifactData.GetAbilityValue(ability);
}
