namespace Vellicor.Game;

/// <summary>A number of seconds, split.</summary>
public readonly record struct RemainTimeInfo(int day, int hour, int min, int sec);
