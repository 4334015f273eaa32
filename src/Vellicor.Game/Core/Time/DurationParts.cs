namespace Vellicor.Game;

/// <summary>A duration, split into days, hours, minutes and seconds.</summary>
public readonly record struct DurationParts(int Days, int Hours, int Minutes, int Seconds);
