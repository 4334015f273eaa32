namespace Vellicor.Protocol;

/// <summary>How a unit fights.</summary>
public enum eUnitClass
{
    Melee = 0,
    Mage = 1,
    Range = 2,
}
