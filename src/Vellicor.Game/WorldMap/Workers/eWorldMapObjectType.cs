namespace Vellicor.Game;

/// <summary>The objects in the forest between which the worker walks. The values are in the order in which the walk grid's files list the objects.</summary>
public enum eWorldMapObjectType
{
    MineWagon = 0,
    LumberBox = 1,
    FlowerBox = 2,
    WorkerBase = 3,
}
