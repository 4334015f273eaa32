namespace Vellicor.Art;

/// <summary>What a struck thing is made of: its tones as (times the lowest, level, share of the ring time).</summary>
/// <param name="Spread">How far a tone may lie beside its place, so that no two blows are quite alike.</param>
sealed record SoundMaterial(float Spread, params (float Ratio, float Level, float Length)[] Tones);
