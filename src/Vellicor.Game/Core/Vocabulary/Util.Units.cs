using static Vellicor.Protocol.eUnitID;
using Job = Vellicor.Protocol.eUnitJob;

namespace Vellicor.Game;

public static partial class Util
{
    static readonly eUnitJob[] jobOfUnit = JobsOfUnits(
    [
        (HeroAssassinStart, HeroAssassinEnd, Job.Assassin),                 (EnemyAssassinStart, EnemyAssassinEnd, Job.Assassin),
        (HeroWarriorTankerStart, HeroWarriorTankerEnd, Job.WarriorTanker),  (EnemyWarriorTankerStart, EnemyWarriorTankerEnd, Job.WarriorTanker),
        (HeroKnightStart, HeroKnightEnd, Job.Knight),                       (EnemyKnightStart, EnemyKnightEnd, Job.Knight),
        (HeroRangeStart, HeroRangeEnd, Job.Range),                          (EnemyRangeStart, EnemyRangeEnd, Job.Range),
        (HeroMageStart, HeroMageEnd, Job.Mage),                             (EnemyMageStart, EnemyMageEnd, Job.Mage),
        (HeroDarkMageStart, HeroDarkMageEnd, Job.DarkMage),                 (EnemyDarkMageStart, EnemyDarkMageEnd, Job.DarkMage),
        (HeroHealerStart, HeroHealerEnd, Job.Healer),                       (EnemyHealerStart, EnemyHealerEnd, Job.Healer),
        (HeroBufferStart, HeroBufferEnd, Job.Buffer),                       (EnemyBufferStart, EnemyBufferEnd, Job.Buffer),
    ]);

    /// <summary>Warriors are all that no other job claims.</summary>
    public static eUnitJob GetUnitJob(eUnitID unitID) => (uint)unitID < (uint)jobOfUnit.Length ? jobOfUnit[(int)unitID] : Job.WarriorDelaer;

    public static eUnitClass GetUnitClass(eUnitID unitID) => GetUnitClass(GetUnitJob(unitID));

    static eUnitClass GetUnitClass(eUnitJob job) => job switch
    {
        Job.Buffer or Job.Mage or Job.Healer or Job.DarkMage => eUnitClass.Mage,
        Job.Range => eUnitClass.Range,
        _ => eUnitClass.Melee,
    };

    /// <summary>Each block's units stand between its two markers.</summary>
    static eUnitJob[] JobsOfUnits((eUnitID Start, eUnitID End, eUnitJob Job)[] blocks)
    {
        eUnitJob[] jobs = new eUnitJob[(int)Kensai + 1];
        Array.Fill(jobs, Job.WarriorDelaer);
        foreach (var (start, end, job) in blocks)
            Array.Fill(jobs, job, (int)start + 1, (int)end - (int)start - 1);
        jobs[(int)Bloodswordsman] = Job.WarriorTanker;
        return jobs;
    }
}
