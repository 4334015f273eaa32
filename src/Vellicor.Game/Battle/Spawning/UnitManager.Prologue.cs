using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

/// <summary>Who fights for the dark wizard, and the wizard.</summary>
public sealed partial class UnitManager
{
    /// <summary>By their places: the front, the middle, the back.</summary>
    static readonly eUnitID[] prolougeEnemyList1 =
        [Skeleton, Revenant, Draug, Ghoul, Ghost, Zombie, Skeletonadept, Darksorcerer, Lich];

    void CreatePrologueEnemies()
    {
        if (game.GetProlougeStep() != 1)
        {
            CreateUnit(eUnitTeam.Enemy, Darkwizard, eUnitPosition.E, null, eUnitLevelType.Elite, NoGroup).SetOrgScale(2f);
            return;
        }
        for (int i = 0; i < allSlots.Length; i++)
            CreateUnit(eUnitTeam.Enemy, prolougeEnemyList1[i], allSlots[i], null, eUnitLevelType.Normal, NoGroup);
    }
}
