/*
 * Hashes a name into a state that each draw advances, so results depend on the name and on the
 * order of calls. The static landscape functions use no state: the same position, size and seed
 * give the same height.
 */
namespace Vellicor.Art;

/// <summary>Chance that starts from a name, so that every run draws the same picture.</summary>
sealed class Dice
{
    uint state = 2166136261;

    public Dice(string name)
    {
        foreach (char letter in name)
            state = (state ^ letter) * 16777619;
        // Zero must not remain as the state, because the shifts and XORs in Roll would then return
        // zero forever.
        state |= 1;
        Roll();
        Roll();
    }

    /// <summary>
    /// The shift leaves 24 bits, which a float holds exactly, so the fraction stays below 1 and
    /// Chance(1) always succeeds.
    /// </summary>
    public float Between(float least, float most) => least + (most - least) * (Roll() >> 8) / 16777216f;
    public bool Chance(float share) => Between(0f, 1f) < share;
    public int Below(int count) => (int)(Roll() % (uint)count);
    public T Pick<T>(params T[] choices) => choices[Below(choices.Length)];

    uint Roll()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state;
    }

    /// <summary>A soft random landscape of hills between 0 and 1; `size` is the distance from hill to hill.</summary>
    public static float Hills(float x, float y, float size, int seed)
    {
        float column = MathF.Floor(x / size), row = MathF.Floor(y / size);
        float dx = Smooth(x / size - column), dy = Smooth(y / size - row);
        // Neighbouring cells hash the same corners, so the hills join without steps.
        float top = Mix(Corner(column, row, seed), Corner(column + 1f, row, seed), dx);
        float bottom = Mix(Corner(column, row + 1f, seed), Corner(column + 1f, row + 1f, seed), dx);
        return Mix(top, bottom, dy);
    }

    public static float Smooth(float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        return t * t * (3f - 2f * t);
    }

    static float Mix(float a, float b, float share) => a + (b - a) * share;

    static float Corner(float column, float row, int seed)
    {
        uint hash = (uint)((int)column * 73856093 ^ (int)row * 19349663 ^ seed * 83492791);
        hash = (hash ^ hash >> 13) * 1274126177;
        return ((hash ^ hash >> 16) & 0xFFFF) / 65535f;
    }
}
