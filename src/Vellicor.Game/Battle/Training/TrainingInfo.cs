namespace Vellicor.Game;

/// <summary>The strength of the training dummies.</summary>
public sealed class TrainingInfo
{
    public eStageMode stageMode;
    public eUnitRank rank;
    /// <summary>The stage of the ladder whose monsters are as strong as the dummies.</summary>
    public int stageLevel = 1;
}
