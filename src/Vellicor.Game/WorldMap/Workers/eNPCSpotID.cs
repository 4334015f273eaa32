namespace Vellicor.Game;

/// <summary>The places of the world map where workers live.</summary>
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
