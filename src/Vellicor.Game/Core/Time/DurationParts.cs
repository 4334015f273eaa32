/*
 * Carries durations that Util has split into units.
 */
namespace Vellicor.Game;

/// <summary>
/// Minutes can exceed 59: SplitIntoMinutesAndSeconds turns 3,700 into 61 and 40.
/// </summary>
public readonly record struct DurationParts(int Days, int Hours, int Minutes, int Seconds);
