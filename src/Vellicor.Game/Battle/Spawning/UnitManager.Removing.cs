namespace Vellicor.Game;

/// <summary>This part of the class removes units from the field, and heals and revives heroes between two stages.</summary>
public sealed partial class UnitManager
{
    /// <summary>A hero who has died comes back in the next stage with this ratio of full health. An artifact can increase it.</summary>
    internal const float RevivalRatio = 0.1f;

    /// <summary>Removes a unit from all lists. Called by the unit itself when it leaves the field.</summary>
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
            units[i].DieAtOnce();
    }

    /// <summary>Removes all units, flags and bullets.</summary>
    public void DestroyAll()
    {
        DestroyTeam(eUnitTeam.Enemy);
        DestroyTeam(eUnitTeam.Ally);
        RemoveFlags();
        BulletManager.Instance.DestroyAll();
    }

    /// <summary>Stops all routines and delayed calls of the manager.</summary>
    public void CancelPlannedActions()
    {
        StopRoutines();
        CancelDelayedCalls();
    }

    /// <summary>Takes all units off the field at once. Nobody dies, so there are no rewards.</summary>
    public void RemoveAllUnits()
    {
        for (int i = unitList.Count - 1; i >= 0; i--)
            unitList[i].Remove();
    }

    /// <summary>Heals the heroes after a stage, if the player has an artifact that does so.</summary>
    public void HealLivingHeroes()
    {
        float healRatio = GetArtifactValue(eArtifactAbilityType.HPRecoveryWhenStageClear);
        if (healRatio <= 0f)
            return;
        foreach (Unit hero in allyList)
            hero.HealSelf(Util.ToLong(hero.GetMaxHP() * healRatio));
    }

    /// <summary>Brings back the heroes who have died in the last stage, with a part of their health. An artifact increases this part.</summary>
    public void ReviveHeroes()
    {
        float healthRatio = RevivalRatio + GetArtifactValue(eArtifactAbilityType.DeadHeroHPRecoveryWhenStageClear);
        List<Hero> party = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
        foreach (Hero hero in party)
        {
            Unit? unitOnField = GetUnitOf(hero);
            if (unitOnField is not null && unitOnField.IsAlive())
                continue;
            // Removes the hero's old unit. It is still fading away if the hero died at the end of the stage.
            unitOnField?.Remove();

            Unit revivedUnit = CreateHeroUnit(eUnitTeam.Ally, hero, hero.GetUnitPosition(Formation.InUse), NoGroup);
            long maxHealth = revivedUnit.GetMaxHP();
            revivedUnit.SetHP(Math.Min(Util.ToLong(maxHealth * healthRatio), maxHealth));
        }
        // Revived heroes were added at the end of the list. Puts all heroes back into the order of the party, because some buffs go only to the first heroes of
        // the list.
        allyList.Sort((a, b) => party.IndexOf(a.hero!).CompareTo(party.IndexOf(b.hero!)));
    }

    List<Unit> GetUnits(eUnitTeam team) => team == eUnitTeam.Ally ? allyList : enemyList;

    static float GetArtifactValue(eArtifactAbilityType ability) => DataManager.Instance.userData.userArtifactData.GetAbilityValue(ability);
}
