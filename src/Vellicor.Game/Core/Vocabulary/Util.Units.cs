using static Vellicor.Protocol.eUnitID;
using Job = Vellicor.Protocol.eUnitJob;

namespace Vellicor.Game;

/// <summary>The jobs and classes of units.</summary>
public static partial class Util
{
    /// <summary>The job of each unit by the unit's number. Null for members of eUnitID that aren't units, and for units without a row here.</summary>
    internal static readonly eUnitJob?[] jobOfUnit = CreateJobTable(
    [
        (HeroAssassinStart, HeroAssassinEnd, Job.Assassin),                 (EnemyAssassinStart, EnemyAssassinEnd, Job.Assassin),
        (HeroWarriorDealerStart, HeroWarriorDealerEnd, Job.WarriorDealer),  (EnemyWarriorDealerStart, EnemyWarriorDealerEnd, Job.WarriorDealer),
        (HeroWarriorTankerStart, HeroWarriorTankerEnd, Job.WarriorTanker),  (EnemyWarriorTankerStart, EnemyWarriorTankerEnd, Job.WarriorTanker),
        (HeroKnightStart, HeroKnightEnd, Job.Knight),                       (EnemyKnightStart, EnemyKnightEnd, Job.Knight),
        (HeroRangeStart, HeroRangeEnd, Job.Range),                          (EnemyRangeStart, EnemyRangeEnd, Job.Range),
        (HeroMageStart, HeroMageEnd, Job.Mage),                             (EnemyMageStart, EnemyMageEnd, Job.Mage),
        (HeroDarkMageStart, HeroDarkMageEnd, Job.DarkMage),                 (EnemyDarkMageStart, EnemyDarkMageEnd, Job.DarkMage),
        (HeroHealerStart, HeroHealerEnd, Job.Healer),                       (EnemyHealerStart, EnemyHealerEnd, Job.Healer),
        (HeroBufferStart, HeroBufferEnd, Job.Buffer),                       (EnemyBufferStart, EnemyBufferEnd, Job.Buffer),
    ],
    [
        (Bloodswordsman, Job.WarriorTanker),
        (Dummy, Job.WarriorDealer),
        (Kensai, Job.WarriorDealer),
    ]);

    /// <summary>All heroes and monsters: the members of eUnitID without those that only mark the start and the end of a block.</summary>
    public static IEnumerable<eUnitID> GetAllUnits() => Enum.GetValues<eUnitID>().Where(unit =>
    {
        string name = unit.ToString();
        return !name.EndsWith("Start", StringComparison.Ordinal) && !name.EndsWith("End", StringComparison.Ordinal);
    });

    /// <summary>The job of a unit. A number that isn't a unit counts as a warrior.</summary>
    public static eUnitJob GetUnitJob(eUnitID unitID)
    {
        bool isInTable = unitID >= 0 && (int)unitID < jobOfUnit.Length;
        eUnitJob? job = isInTable ? jobOfUnit[(int)unitID] : null;
        return job ?? Job.WarriorDealer;
    }

    public static eUnitClass GetUnitClass(eUnitID unitID) => GetUnitClass(GetUnitJob(unitID));

    static eUnitClass GetUnitClass(eUnitJob job) => job switch
    {
        Job.Buffer or Job.Mage or Job.Healer or Job.DarkMage => eUnitClass.Mage,
        Job.Range => eUnitClass.Range,
        _ => eUnitClass.Melee,
    };

    /// <param name="blocks">Groups of consecutive units with the same job. The markers before and after a group are members of eUnitID, but no units.</param>
    /// <param name="singleUnits">Units outside of these groups.</param>
    static eUnitJob?[] CreateJobTable((eUnitID StartMarker, eUnitID EndMarker, eUnitJob Job)[] blocks, (eUnitID Unit, eUnitJob Job)[] singleUnits)
    {
        eUnitJob?[] jobs = new eUnitJob?[(int)Enum.GetValues<eUnitID>().Max() + 1];
        foreach (var (startMarker, endMarker, job) in blocks)
            for (eUnitID unit = startMarker + 1; unit < endMarker; unit++)
                jobs[(int)unit] = job;
        foreach (var (unit, job) in singleUnits)
            jobs[(int)unit] = job;
        return jobs;
    }
}
