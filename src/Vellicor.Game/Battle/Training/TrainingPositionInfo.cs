namespace Vellicor.Game;

/// <summary>The positions at which training dummies stand. The settings of this machine contain the player's last choice.</summary>
public sealed class TrainingPositionInfo
{
    public const int PositionCount = 9;

    /// <summary>Whether a training dummy stands at each position of the enemies' formation, in the order of <see cref="eUnitPosition"/> from A on.</summary>
    public bool[] position = new bool[PositionCount];

    /// <summary>The player's last choice. The first time, only the middle position has a dummy.</summary>
    public static TrainingPositionInfo Read(string key)
    {
        TrainingPositionInfo? lastChoice = StoredRecord.Read<TrainingPositionInfo>(key);
        bool isValid = lastChoice?.position?.Length == PositionCount;
        if (isValid)
            return lastChoice!;

        const int middlePosition = PositionCount / 2;
        var hasDummy = new bool[PositionCount];
        hasDummy[middlePosition] = true;
        return new TrainingPositionInfo { position = hasDummy };
    }
}
