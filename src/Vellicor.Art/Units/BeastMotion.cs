namespace Vellicor.Art;

/// <summary>How a beast moves at one moment.</summary>
/// <param name="X">Offset forward, in units of the drawing.</param>
/// <param name="Y">Offset downward, in units of the drawing.</param>
/// <param name="Lean">Rotation forward, in degrees.</param>
/// <param name="JawOpening">How far jaws and claws are open, from 0 to 1.</param>
/// <param name="Sway">Position of tails and wings between their two ends, from -1 to 1.</param>
/// <param name="Step">Position of the legs between their two ends, from -1 to 1.</param>
readonly record struct BeastMotion(float X, float Y, float Lean, float JawOpening, float Sway, float Step, float ScaleX, float ScaleY);
