namespace Vellicor.Art;

/// <summary>The tones in which a thing of a certain material rings when it is struck.</summary>
/// <param name="MaxDetuning">The largest ratio by which a tone may be too high or too low, so that no two strikes sound the same.</param>
/// <param name="Tones">
/// For each tone its frequency as a multiple of the lowest one's, its level, and its decay time as a ratio of the longest one's.
/// </param>
sealed record SoundMaterial(float MaxDetuning, params (float FrequencyRatio, float Level, float DecayRatio)[] Tones);
