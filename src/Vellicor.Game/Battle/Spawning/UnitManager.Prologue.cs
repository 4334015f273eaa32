using static Vellicor.Protocol.eUnitID;

namespace Vellicor.Game;

/// <summary>This part of the class creates the enemies of the prologue: first the followers of the dark wizard, then the wizard himself.</summary>
public sealed partial class UnitManager
{
    /// <summary>The wizard's followers in the order of their positions, beginning with the front column.</summary>
    static readonly eUnitID[] followersOfDarkWizard =
        [Skeleton, Revenant, Draug, Ghoul, Ghost, Zombie, Skeletonadept, Darksorcerer, Lich];

    void CreatePrologueEnemies()
    {
        bool isFirstWave = game.GetPrologueStep() == 1;
        if (!isFirstWave)
        {
            CreateMonster(Darkwizard, MiddlePosition, eUnitRank.Elite).SetPermanentScale(2f);
            return;
        }
        for (int i = 0; i < allPositions.Length; i++)
            CreateMonster(followersOfDarkWizard[i], allPositions[i], eUnitRank.Normal);
    }
}
