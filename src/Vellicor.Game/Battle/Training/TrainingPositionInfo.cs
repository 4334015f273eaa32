namespace Vellicor.Game;

/// <summary>The places on which dummies stand, from slot A on.</summary>
public sealed class TrainingPositionInfo
{
    public const int SlotCount = 9;

    public bool[] position = new bool[SlotCount];

    /// <summary>What the player chose last, or the middle alone.</summary>
    public static TrainingPositionInfo Read(string key) => StoredRecord.Read<TrainingPositionInfo>(key) is { position.Length: SlotCount } read
        ? read
        : new() { position = [.. Enumerable.Range(0, SlotCount).Select(place => place == SlotCount / 2)] };
}
