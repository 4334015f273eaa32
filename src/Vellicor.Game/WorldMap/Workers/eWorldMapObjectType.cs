namespace Vellicor.Game;

/// <summary>The objects in the forest to which the worker walks, in the order in which the walk grid's files list them.</summary>
public enum eWorldMapObjectType
{
    MineWagon = 0,
    LumberBox = 1,
    FlowerBox = 2,
    WorkerBase = 3,
}
