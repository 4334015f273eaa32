namespace Vellicor.Game;

/// <summary>What one skill gains with its levels, and the value that it reaches at the last one.</summary>
public sealed class LevelUpIncreaseInfo
{
    public eLevelUpIncreaseType increaseType;
    public float maxValue;
}
