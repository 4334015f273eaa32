namespace Vellicor.Art;

/// <summary>A group of similar effects with the same loudness and the same reverb.</summary>
/// <param name="TargetLoudness">Loudness of the loudest tenth of a second in LUFS, before the game's volumes are applied.</param>
/// <param name="ReverbGain">Level of the reverb, which is that of a small room.</param>
/// <param name="MaxHz">Frequencies above this are softened, because shrill sounds tire the player.</param>
/// <param name="MinSeconds">The shortest length that an effect of the family may have.</param>
/// <param name="MaxSeconds">The greatest length that an effect of the family may have.</param>
/// <param name="MaxAttack">Seconds after which an effect must have reached nearly its full level.</param>
sealed record SoundFamily(SoundKind Kind, string Name, float TargetLoudness, float ReverbGain,
    float MaxHz, float MinSeconds, float MaxSeconds, float MaxAttack);
