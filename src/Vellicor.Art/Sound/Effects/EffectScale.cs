namespace Vellicor.Art;

/// <summary>The notes, in Hz, that all effects with a clear pitch use. They are only D, E, G and A, because these four fit all six pieces of music.</summary>
static class EffectScale
{
    public const float
        D2 = 73.42f, E2 = 82.41f, G2 = 98f, A2 = 110f,
        D3 = 146.83f, E3 = 164.81f, G3 = 196f, A3 = 220f,
        D4 = 293.66f, E4 = 329.63f, G4 = 392f, A4 = 440f,
        D5 = 587.33f, E5 = 659.26f, G5 = 783.99f, A5 = 880f,
        D6 = 1174.66f, E6 = 1318.51f, G6 = 1567.98f, A6 = 1760f,
        D7 = 2349.3f, E7 = 2637f, G7 = 3136f, A7 = 3520f;

    static readonly float[] notes = [D2, E2, G2, A2, D3, E3, G3, A3, D4, E4, G4, A4, D5, E5, G5, A5, D6, E6, G6, A6, D7, E7, G7, A7];

    /// <summary>
    /// Moves a note up the scale by a number of steps, or down if the number is negative. One step leads from G to A, and the next step from A to D.
    /// </summary>
    public static float MoveAlongScale(float note, int steps)
    {
        const float roundingTolerance = 0.99f;
        int index = Array.FindIndex(notes, hz => hz > note * roundingTolerance);
        return notes[Math.Clamp(index + steps, 0, notes.Length - 1)];
    }
}
