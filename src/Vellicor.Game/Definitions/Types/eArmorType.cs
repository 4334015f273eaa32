namespace Vellicor.Game;

/// <summary>What a piece of armour is made of.</summary>
public enum eArmorType
{
    None = 0,
    Fabric = 1,
    Leather = 2,
    Chain = 3,
    Plate = 4,
    Max = 5,
}
