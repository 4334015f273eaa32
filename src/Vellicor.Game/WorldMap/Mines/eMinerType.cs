namespace Vellicor.Game;

public enum eMinerType
{
    ProbationaryMiner = 0,
    Miner = 1,
    ExpertMinder = 2,
}
