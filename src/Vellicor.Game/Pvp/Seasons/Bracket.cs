namespace Vellicor.Game;

/// <summary>Who may fight whom: people whose record stage lies from the least up to, but not at, the end.</summary>
public readonly record struct Bracket(int Least, int End)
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

    public bool Contains(int stage) => stage >= Least && stage < End;
}
