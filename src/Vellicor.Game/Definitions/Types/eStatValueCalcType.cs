namespace Vellicor.Game;

/// <summary>Whether a stat line adds an amount or a share.</summary>
public enum eStatValueCalcType
{
    Value = 0,
    Percentage = 1,
    Max = 2,
}
