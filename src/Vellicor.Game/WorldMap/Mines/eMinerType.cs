namespace Vellicor.Game;

/// <summary>The three miners of the forest's mine.</summary>
public enum eMinerType
{
    ProbationaryMiner = 0,
    Miner = 1,
    ExpertMiner = 2,
}
