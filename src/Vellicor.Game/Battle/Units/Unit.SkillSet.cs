using static Vellicor.Game.eUnitRank;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>This part of the class decides which skills a unit has in battle.</summary>
public abstract partial class Unit
{
    /// <summary>The skills of monsters in the forest. Each row belongs to a job, in the order of <see cref="eUnitJob"/>.</summary>
    static readonly eSkillID[][] forestSkills =
    [
        [Blow, ShieldHit, Gigantic, ThundClap, SpikyAura],
        [Blow, HeroSmash, GroundRockHit, EarthQuake, FireHorse],
        [Blow, ShieldHit, Gigantic, ThundClap, SpikyAura],
        [LastHit, HPSteel, Slaughter, Smoke, PoisonCloud],
        [Sleep, Clean, WaterHorse, BloodLust, DotHeal],
        [IceExplosion, ElectricExplosion, BigFireBall, LightningBolt, Meteo],
        [GodShield, MinorHeal, HolyDefense, LightExplosion, Blessing],
        [DarknessArrow, BlackHole, Blind, DeathExplosion, SkullMissile],
        [MagicArrow, MultiShot, AttackSpeedBuff, RapidShot, ArrowRain],
    ];

    /// <summary>The jobs whose monsters have other skills in the ice kingdom and in hellfire than in the forest.</summary>
    static readonly (eUnitJob Job, eSkillID[] Skills)[] laterLadderSkills =
    [
        (eUnitJob.Knight,        [HeroSmash, GroundRockHit, ShoutOfBattleField, EarthQuake, FireHorse]),
        (eUnitJob.WarriorDealer, [RageOfBlood, SunderArmor, Extermination, CryOfFear, EarthQuake]),
        (eUnitJob.Assassin,      [LastHit, HPSteel, Slaughter, BoomInstall, PoisonCloud]),
    ];

    static readonly (eUnitID Boss, eSkillID[] Skills)[] dungeonBossSkills =
    [
        (eUnitID.Flameheart,     [PhysicsShield, EarthQuake]),
        (eUnitID.DragonBoss,     [BigFireBall, Meteo, MagicShield, Blessing]),
        (eUnitID.SeaserpentBoss, [MultiPoisonMissile, PoisonCloud, MagicShield, Blessing]),
    ];

    static readonly eSkillID[] raidBossSkills = [Meteo, GroundRockHit];

    /// <summary>Each monster of the material dungeon and each boss of the infinity dungeon gets one of these skills in addition to its others.</summary>
    static readonly eSkillID[] protectiveSkills = [MagicShield, Blessing, PhysicsShield];

    /// <summary>Heroes can't use these skills in the basement, because with them a fight might never end.</summary>
    static readonly eSkillID[] skillsForbiddenInBasement = [GodShield, HolyDefense, DotHeal, Blessing];

    void SetSkillList()
    {
        if (IsHero())
        {
            AddHeroSkills();
            return;
        }

        int level = rank == DungeonBoss ? GetDungeonBossSkillLevel() : GetEnemySkillLevel();
        foreach (eSkillID skill in GetMonsterSkills())
            AddMonsterSkill(skill, level);
        if (rank is MaterialEnemy or InfinityDungeonBoss)
            AddMonsterSkill(protectiveSkills[World.Random.Range(0, protectiveSkills.Length)], level);
    }

    int GetDungeonBossSkillLevel()
    {
        const int maxLevel = 2000;
        return Math.Clamp((int)MathF.Ceiling(MathF.Pow(1.07f, game.GetDungeonLevel())), 1, maxLevel);
    }

    void AddHeroSkills()
    {
        if (hero is null)
            return;
        bool isInBasement = game.GetCurrentGameType() == eGameType.BasementDungeon;
        foreach (SkillData skill in hero.GetSkillList())
        {
            if (isInBasement && skillsForbiddenInBasement.Contains(skill.skillID))
                ShowAsNotReady(skill);
            else
                AddHeroSkill(skill);
        }
    }

    /// <summary>Starts the cooldown of a forbidden skill. Its button would otherwise show the skill as ready or queued, as it was in the last battle.</summary>
    static void ShowAsNotReady(SkillData skill) => skill.RestartCoolTime();

    eSkillID[] GetMonsterSkills()
    {
        switch (rank)
        {
            case StageBoss or WorldBoss:
                return [];
            case RaidBoss:
                return raidBossSkills;
            case DungeonBoss:
                return GetSkillsOfDungeonBoss();
        }

        return GetSkillsOfJob(GetJob());
    }

    eSkillID[] GetSkillsOfDungeonBoss()
    {
        foreach (var (boss, skills) in dungeonBossSkills)
            if (boss == unitID)
                return skills;
        return [];
    }

    eSkillID[] GetSkillsOfJob(eUnitJob job)
    {
        bool isOnLaterLadder = game.GetCurrentLadder() != eStageMode.Forest;
        if (isOnLaterLadder)
            foreach (var (jobWithOtherSkills, skills) in laterLadderSkills)
                if (jobWithOtherSkills == job)
                    return skills;
        return forestSkills[(int)job];
    }
}
