namespace Vellicor.Game;

/// <summary>Whether a stat line adds an amount to a stat, or a percentage of it.</summary>
public enum eStatValueCalcType
{
    Value = 0,
    Percentage = 1,
    Max = 2,
}
