namespace Vellicor.Art;

/// <summary>D, E, G and A belong to the keys of all six tracks. Effects with a clear tone use nothing else.</summary>
static class HouseNotes
{
    public const float
        D2 = 73.42f, A2 = 110f, D3 = 146.83f, E3 = 164.81f, G3 = 196f, A3 = 220f, D4 = 293.66f, E4 = 329.63f, G4 = 392f, A4 = 440f,
        D5 = 587.33f, E5 = 659.26f, G5 = 783.99f, A5 = 880f, D6 = 1174.66f, E6 = 1318.51f, G6 = 1567.98f, A6 = 1760f;

    static readonly float[] notes = [D2, 82.41f, 98f, A2, D3, E3, G3, A3, D4, E4, G4, A4, D5, E5, G5, A5, D6, E6, G6, A6, 2349.3f, 2637f, 3136f, 3520f];

    /// <summary>The house note so many steps above or below another one.</summary>
    public static float Step(float note, int steps)
        => notes[Math.Clamp(Array.FindIndex(notes, hz => hz > note * 0.99f) + steps, 0, notes.Length - 1)];
}
