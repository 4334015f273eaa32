namespace Vellicor.Game;

/// <summary>The strength of the training dummies.</summary>
public sealed class TrainingInfo
{
    public eStageMode stageMode;
    public eUnitRank rank;
    /// <summary>The enemies in the training are as strong as the monsters of this stage.</summary>
    public int stageLevel = 1;
}
