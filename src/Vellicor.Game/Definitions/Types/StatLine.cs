namespace Vellicor.Game;

/// <summary>One stat line of an item: which stat it raises, and the base value from which the increase is calculated.</summary>
public sealed class StatLine
{
    public eStatType statType;
    public eStatValueType statValueType;
    public eStatValueCalcType statValueCalcType;
    public long statLongValue;
    public float statFloatValue;

    public StatLine Copy() => (StatLine)MemberwiseClone();
}
