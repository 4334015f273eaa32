namespace Vellicor.Game;

/// <summary>Recognises that the party can't get any further.</summary>
public sealed partial class GameManager
{
    /// <summary>The number of defeats without a newly cleared stage after which the party counts as stuck.</summary>
    const int DefeatsUntilStuck = 5;

    /// <summary>The defeats since a new stage was cleared, and the highest cleared stage at that time.</summary>
    (int HighestStage, int Defeats) defeatsInARow;

    /// <summary>Whether the party has lost several times without getting any further.</summary>
    public bool IsStuck => defeatsInARow.Defeats >= DefeatsUntilStuck && defeatsInARow.HighestStage == HighestStage;

    /// <summary>The highest cleared stage since the last rebirth.</summary>
    int HighestStage => DataManager.Instance.userData.GetClearedMaxStageLevel(currentStageMode);

    void CountDefeat()
    {
        bool hasProgressed = defeatsInARow.HighestStage != HighestStage;
        defeatsInARow = (HighestStage, hasProgressed ? 1 : defeatsInARow.Defeats + 1);
    }
}
