namespace Vellicor.Game;

/// <summary>A rule that says what grows with a skill's level, and how far.</summary>
public sealed class GrowthRule
{
    public eLevelUpIncreaseType increaseType;

    /// <summary>The highest value that can be reached; 0 when it grows without end.</summary>
    public float maxValue;
}
