namespace Vellicor.Protocol;

/// <summary>The kinds of people who work in the forest on the world map.</summary>
public enum eNPCID
{
    None = 0,
    Logger = 1,
    Gardener = 2,
    Alchemist = 3,
    Worker = 4,
    Smith = 5,
    Merchant = 6,
}
