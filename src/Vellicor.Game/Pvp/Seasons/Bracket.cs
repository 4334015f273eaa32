namespace Vellicor.Game;

/// <summary>Which players can take part in a kind of match. The highest stage that they have ever cleared in the Forest decides it.</summary>
/// <param name="MinStage">The stage that a player must have cleared to take part.</param>
/// <param name="StageLimit">The stage from which on a player is too strong to take part.</param>
public readonly record struct Bracket(int MinStage, int StageLimit)
{
    public static Bracket Get(ePvPType type) => type switch
    {
        ePvPType.BeginnerDaily     => new(0, CommonDefinition.BEGINNER_MAX_STAGE),
        ePvPType.IntermediateDaily => new(CommonDefinition.BEGINNER_MAX_STAGE, CommonDefinition.INTERMEDIATE_MAX_STAGE),
        ePvPType.ExpertDaily       => new(CommonDefinition.INTERMEDIATE_MAX_STAGE, CommonDefinition.EXPERT_MAX_STAGE),
        ePvPType.MasterDaily       => new(CommonDefinition.EXPERT_MAX_STAGE, CommonDefinition.MASTER_MAX_STAGE),
        ePvPType.ProDaily          => new(CommonDefinition.MASTER_MAX_STAGE, int.MaxValue),
        _                          => new(0, int.MaxValue),
    };

    public bool Contains(int stage) => stage >= MinStage && stage < StageLimit;
}
