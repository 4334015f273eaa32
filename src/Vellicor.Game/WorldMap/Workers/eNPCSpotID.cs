namespace Vellicor.Game;

/// <summary>The workplaces in the forest.</summary>
public enum eNPCSpotID
{
    Garden = 0,
    Forest = 1,
    AlchemistWorkshop = 2,
    WorkerBase = 3,
    Smithy = 4,
    SpecialShop = 5,
    Max = 6,
}
