namespace Vellicor.Game;

/// <summary>The places on which dummies stand, from slot A on.</summary>
public sealed class TrainingPositionInfo
{
    public const int Places = 9;

    public bool[] position = new bool[Places];

    /// <summary>What the player chose last, or the middle alone.</summary>
    public static TrainingPositionInfo Read(string key) => StoredRecord.Read<TrainingPositionInfo>(key) is { position.Length: Places } read
        ? read
        : new() { position = [.. Enumerable.Range(0, Places).Select(place => place == Places / 2)] };
}
