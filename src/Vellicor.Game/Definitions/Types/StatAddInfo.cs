namespace Vellicor.Game;

/// <summary>One stat line of an item. Its value is the one at reinforce level 0.</summary>
public sealed class StatAddInfo
{
    public eStatType statType;
    public eStatValueType statValueType;
    public eStatValueCalcType statValueCalcType;
    public long statLongValue;
    public float statFloatValue;

    public StatAddInfo Copy() => (StatAddInfo)MemberwiseClone();
}
