namespace Vellicor.Game;

/// <summary>How strong the dummies are.</summary>
public sealed class TrainingInfo
{
    public eStageMode stageMode;
    public eUnitLevelType unitLevelType;
    public int stageLevel = 1;
}
