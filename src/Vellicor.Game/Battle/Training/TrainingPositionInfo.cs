namespace Vellicor.Game;

/// <summary>The slots in which training dummies stand. The settings of this machine contain the player's last choice.</summary>
public sealed class TrainingPositionInfo
{
    public const int SlotCount = 9;

    /// <summary>Whether each slot has a dummy, in the order of <see cref="eUnitPosition"/> from A on.</summary>
    public bool[] position = new bool[SlotCount];

    /// <summary>The player's last choice. The first time, only the middle slot has a dummy.</summary>
    public static TrainingPositionInfo Read(string key)
    {
        TrainingPositionInfo? lastChoice = StoredRecord.Read<TrainingPositionInfo>(key);
        if (lastChoice is { position.Length: SlotCount })
            return lastChoice;

        var firstChoice = new TrainingPositionInfo();
        firstChoice.position[SlotCount / 2] = true;
        return firstChoice;
    }
}
