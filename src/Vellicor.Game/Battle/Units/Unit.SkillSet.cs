using static Vellicor.Game.eUnitLevelType;
using static Vellicor.Protocol.eSkillID;

namespace Vellicor.Game;

/// <summary>Which skills a unit brings into battle.</summary>
public abstract partial class Unit
{
    /// <summary>By job, in the order of <see cref="eUnitJob"/>.</summary>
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

    /// <summary>On the other ladders three jobs fight differently.</summary>
    static readonly (eUnitJob Job, eSkillID[] Skills)[] laterSkills =
    [
        (eUnitJob.Knight,        [HeroSmash, GroundRockHit, ShoutOfBattleField, EarthQuake, FireHorse]),
        (eUnitJob.WarriorDelaer, [RageOfBlood, SunderArmor, Extermination, CryOfFear, EarthQuake]),
        (eUnitJob.Assassin,      [LastHit, HPSteel, Slaughter, BoomInstall, PoisonCloud]),
    ];

    static readonly (eUnitID Boss, eSkillID[] Skills)[] dungeonBossSkills =
    [
        (eUnitID.Flameheart,     [PhysicsShield, EarthQuake]),
        (eUnitID.DragonBoss,     [BigFireBall, Meteo, MagicShield, Blessing]),
        (eUnitID.SeaserpentBoss, [MultiPoisonMissile, PoisonCloud, MagicShield, Blessing]),
    ];

    static readonly eSkillID[] raidBossSkills = [Meteo, GroundRockHit], protections = [MagicShield, Blessing, PhysicsShield];

    /// <summary>They would make a fight in the basement endless.</summary>
    static readonly eSkillID[] barredFromBasement = [GodShield, HolyDefense, DotHeal, Blessing];

    void SetSkillList()
    {
        if (IsHero())
        {
            AddHeroSkills();
            return;
        }
        int level = unitLevelType == DungeonBoss
            ? Math.Clamp((int)MathF.Ceiling(MathF.Pow(1.07f, game.GetDungeonLevel())), 1, 2000)
            : GetEnemySkillLevel();
        foreach (eSkillID skill in GetMonsterSkills())
            AddSkill(skill, level);
        if (unitLevelType is MaterialEnemy or InfinityDungeonBoss)
            AddSkill(protections[World.Random.Range(0, protections.Length)], level);
    }

    void AddHeroSkills()
    {
        if (characterInfo is null)
            return;
        bool inBasement = game.GetCurrentGameType() == eGameType.BasementDungeon;
        foreach (SkillData skill in characterInfo.GetSkillList())
            if (inBasement && barredFromBasement.Contains(skill.skillID))
                skill.SetUseSkill();    // else its button would still show it ready or queued, as the last battle left it
            else
                AddHeroSkill(skill);
    }

    eSkillID[] GetMonsterSkills()
    {
        switch (unitLevelType)
        {
            case StageBoss or WorldBoss:
                return [];
            case RaidBoss:
                return raidBossSkills;
            case DungeonBoss:
                return Array.Find(dungeonBossSkills, row => row.Boss == unitID).Skills ?? [];
        }
        eSkillID[]? later = game.GetCurrentStageMode() == eStageMode.Forest ? null : Array.Find(laterSkills, row => row.Job == GetJob()).Skills;
        return later ?? forestSkills[(int)GetJob()];
    }
}
