namespace Vellicor.Game;

/// <summary>A duration, split into days, hours, minutes and seconds.</summary>
public readonly record struct RemainTimeInfo(int day, int hour, int min, int sec);
