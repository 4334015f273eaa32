namespace Vellicor.Art;

/// <summary>How a beast moves at one moment.</summary>
/// <param name="X">Offset forward, in units of the drawing.</param>
/// <param name="Y">Offset downward, in units of the drawing.</param>
/// <param name="Lean">Rotation forward, in degrees.</param>
/// <param name="JawOpening">How far jaws and claws are open, from 0 to 1.</param>
/// <param name="Sway">How far tails and wings have swung, from -1 at one end of their swing to 1 at the other.</param>
/// <param name="Step">How far the legs have swung, from -1 at one end of their step to 1 at the other.</param>
readonly record struct BeastMotion(float X, float Y, float Lean, float JawOpening, float Sway, float Step, float ScaleX, float ScaleY);
