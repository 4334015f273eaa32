namespace Vellicor.Game;

/// <summary>What stands in the forest for the worker, in the order of its places.</summary>
public enum eWorldMapObjectType
{
    MineWagon = 0,
    LumberBox = 1,
    FlowerBox = 2,
    WorkerBase = 3,
}
