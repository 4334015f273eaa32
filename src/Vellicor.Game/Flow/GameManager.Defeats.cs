namespace Vellicor.Game;

/// <summary>Counts defeats, to recognise that the party can't clear any new stage of the ladder.</summary>
public sealed partial class GameManager
{
    /// <summary>The number of defeats without a newly cleared stage after which the party counts as stuck.</summary>
    const int DefeatsUntilStuck = 5;

    /// <summary>The number of defeats since the party has last cleared a new stage.</summary>
    int defeatsWithoutProgress;

    /// <summary>The value of <see cref="HighestStage"/> at the last defeat.</summary>
    int highestStageAtLastDefeat;

    /// <summary>Whether the party has lost several battles without clearing a new stage.</summary>
    public bool IsStuck => defeatsWithoutProgress >= DefeatsUntilStuck && highestStageAtLastDefeat == HighestStage;

    /// <summary>The highest cleared stage since the last rebirth.</summary>
    int HighestStage => DataManager.Instance.userData.GetHighestStageSinceRebirth(currentLadder);

    void CountDefeat()
    {
        bool hasProgressed = highestStageAtLastDefeat != HighestStage;
        defeatsWithoutProgress = hasProgressed ? 1 : defeatsWithoutProgress + 1;
        highestStageAtLastDefeat = HighestStage;
    }

    void ResetDefeatCount()
    {
        defeatsWithoutProgress = 0;
        highestStageAtLastDefeat = 0;
    }
}
