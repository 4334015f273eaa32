namespace Vellicor.Game;

/// <summary>One stat line of an item: which stat it raises, and by how much at reinforce level 0.</summary>
public sealed class StatLine
{
    public eStatType statType;
    public eStatValueType statValueType;
    public eStatValueCalcType statValueCalcType;
    public long statLongValue;
    public float statFloatValue;

    public StatLine Copy() => (StatLine)MemberwiseClone();
}
