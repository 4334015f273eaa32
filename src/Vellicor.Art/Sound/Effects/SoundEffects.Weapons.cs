namespace Vellicor.Art;

/// <summary>How each kind of effect is layered. Pitch is the colour in Hz; weight 0 is a miss or a feather, 1 a giant.</summary>
static partial class SoundEffects
{
    public static void Blade(SoundSketch s, float pitch, float weight)
    {
        s.Burst(0f, 0.03f, pitch * 1.6f, 0.3f);
        s.Ring(0f, Steel, pitch, s.Seconds * 0.9f, 0.2f);
        s.Ring(0.003f, Steel, pitch * 1.013f, s.Seconds * 0.7f, 0.14f);
        s.Tone(0f, 0.15f, 230f, 80f, 0.15f + 0.5f * weight);
        s.Air(0f, s.Seconds * 0.6f, 3600f, 1200f, 0.045f, peak: 0.15f);
    }

    /// <summary>Two blades meet and keep singing: the hero's own stroke.</summary>
    public static void SwordRing(SoundSketch s, float pitch, float weight)
    {
        Blade(s, pitch, weight);
        s.Ring(0.004f, Bell, HouseNotes.A5, s.Seconds * 0.9f, 0.16f);
        s.Ring(0.012f, Bell, HouseNotes.E6, s.Seconds * 0.7f, 0.1f);
    }

    public static void Swing(SoundSketch s, float pitch, float weight)
    {
        s.Air(0f, s.Seconds * 0.85f, pitch * 0.5f, pitch * 1.5f, 0.5f, peak: 0.35f, q: 1.6f);
        s.Air(0.01f, s.Seconds * 0.6f, pitch * 0.3f, pitch * 0.6f, 0.35f * weight, peak: 0.4f);
    }

    /// <summary>Thick, hollow wood.</summary>
    public static void Blunt(SoundSketch s, float pitch, float weight)
    {
        Knock(s, 0f, Wood, pitch, weight);
        s.Ring(0.002f, Wood, pitch * 1.7f, s.Seconds * 0.8f, 0.5f);
    }

    /// <summary>An iron head that goes on ringing.</summary>
    public static void Metal(SoundSketch s, float pitch, float weight)
    {
        Knock(s, 0f, Plate, pitch, weight);
        s.Ring(0.002f, Plate, pitch * 2.3f, s.Seconds * 0.9f, 0.3f);
        s.Ring(0.004f, Steel, pitch * 3.7f, s.Seconds * 0.8f, 0.12f);
    }

    /// <summary>Knuckles: nothing in them rings.</summary>
    public static void Punch(SoundSketch s, float pitch, float weight)
    {
        s.Burst(0f, 0.07f, pitch * 1.5f, 0.6f);
        s.Tone(0f, 0.12f, 220f, 80f, 0.5f + 0.5f * weight, bend: 0.02f);
    }

    /// <summary>A thin stick strikes with its tip and its shaft.</summary>
    public static void Clack(SoundSketch s, float pitch, float weight)
    {
        s.Burst(0f, 0.015f, pitch * 2.6f, 0.25f);
        s.Ring(0f, Wood, pitch, 0.12f, 0.45f);
        s.Ring(0.034f, Wood, pitch * 1.26f, s.Seconds * 0.4f, 0.3f);
        s.Tone(0f, 0.08f, 260f, 120f, 0.5f * weight);
    }

    static void Knock(SoundSketch s, float at, SoundMaterial material, float pitch, float weight)
    {
        float rest = s.Seconds - at;
        s.Burst(at, 0.05f, pitch * 2f, 0.35f);
        s.Burst(at, 0.03f, 1100f, 0.1f);
        s.Ring(at, material, pitch, rest * 0.7f, 0.3f);
        s.Tone(at, Math.Min(rest, 0.11f + 0.1f * weight), 260f - 70f * weight, 82f, 0.25f + 0.5f * weight, bend: 0.025f);
        s.Burst(at, rest * 0.5f, 420f, 0.14f * weight);
    }

    /// <summary>Chain first, then the ball.</summary>
    public static void Flail(SoundSketch s, float pitch, float weight)
    {
        for (int i = 0; i < 4; i++)
            s.Ring(0.002f + 0.035f * i, Plate, pitch * 3.1f * s.Chance.Near(0.15f), 0.09f, 0.12f);
        if (weight > 0f) Knock(s, 0f, Plate, pitch, weight);
        else s.Air(0f, s.Seconds * 0.85f, pitch, pitch * 1.9f, 0.1f, peak: 0.35f, q: 1.6f);
    }

    public static void Shield(SoundSketch s, float pitch, float weight)
    {
        Knock(s, 0f, Plate, pitch, weight);
        s.Ring(0.002f, Wood, pitch * 0.62f, s.Seconds * 0.5f, 0.35f);
    }

    /// <summary>Thrust: short air, then the point.</summary>
    public static void Spear(SoundSketch s, float pitch, float weight)
    {
        s.Air(0f, 0.14f, 900f, 2600f, 0.1f, peak: 0.25f, q: 1.5f);
        s.Burst(0f, 0.02f, 2400f, 0.2f);
        s.Ring(0.002f, Steel, pitch, s.Seconds * 0.8f, 0.16f);
        s.Ring(0.004f, Wood, pitch * 0.3f, 0.16f, 0.3f);
        s.Tone(0.002f, 0.14f, 240f, 90f, 0.25f + 0.5f * weight);
    }

    public static void Bow(SoundSketch s, float pitch, float weight)
    {
        s.String(0f, pitch, 0.26f, 0.5f, 0.7f);
        s.Tone(0f, 0.09f, pitch * 2.2f, pitch * 1.2f, 0.4f, bend: 0.015f);
        s.Burst(0f, 0.03f, 1700f, 0.16f);
        s.Air(0.012f, 0.2f, 2600f, 1100f, 0.07f, peak: 0.2f, q: 1.6f);
        if (weight > 0f) Stick(s, 0.17f, weight);
    }

    public static void Crossbow(SoundSketch s, float pitch, float weight)
    {
        s.Ring(0f, Wood, pitch * 3f, 0.1f, 0.4f);
        s.Ring(0.006f, Plate, pitch * 9f, 0.06f, 0.08f);
        s.Tone(0f, 0.12f, 210f, 85f, 0.5f);
        s.Air(0.008f, 0.18f, 2900f, 1300f, 0.08f, peak: 0.15f, q: 1.6f);
        if (weight > 0f) Stick(s, 0.15f, weight);
    }

    /// <summary>The same shots with a burning tip.</summary>
    public static void FireBow(SoundSketch s, float pitch, float weight) { Bow(s, pitch, weight); Trail(s); }
    public static void FireCrossbow(SoundSketch s, float pitch, float weight) { Crossbow(s, pitch, weight); Trail(s); }

    static void Trail(SoundSketch s)
    {
        s.Air(0.01f, s.Seconds * 0.9f, 420f, 700f, 0.12f, peak: 0.25f, q: 0.8f, flutter: 0.6f);
        s.Crackle(0.04f, s.Seconds * 0.7f, 2300f, 40f, 0.16f);
    }

    static void Stick(SoundSketch s, float at, float weight)
    {
        s.Ring(at, Wood, 290f, 0.12f, 0.3f * weight);
        s.Burst(at, 0.05f, 900f, 0.2f * weight);
        s.Tone(at, 0.1f, 160f, 85f, 0.35f * weight);
    }

    /// <summary>Something small that turns in the air.</summary>
    public static void Throw(SoundSketch s, float pitch, float weight)
    {
        float flight = weight > 0f ? s.Seconds * 0.45f : s.Seconds * 0.9f;
        for (int i = 0; i < 3; i++)
            s.Air(flight * 0.3f * i, flight * 0.4f, pitch * (0.8f + 0.12f * i), pitch * 1.25f, 0.42f - 0.08f * i, peak: 0.3f, q: 2.2f);
        if (weight == 0f) return;
        s.Ring(flight * 0.8f, Steel, pitch * 1.1f, s.Seconds * 0.4f, 0.1f);
        Stick(s, flight * 0.8f, weight);
    }

    public static void Sling(SoundSketch s, float pitch, float weight)
    {
        s.Air(0f, 0.17f, pitch * 0.6f, pitch * 1.3f, 0.5f, peak: 0.45f, q: 2f);
        s.Tone(0.06f, 0.07f, 260f, 170f, 0.25f);
        if (weight > 0f) Knock(s, 0.13f, Stone, pitch * 0.7f, weight);
    }

    public static void Gun(SoundSketch s, float pitch, float weight)
    {
        s.Burst(0f, 0.09f, pitch, 0.8f);
        s.Tone(0f, 0.2f, 190f, 55f, 0.5f + 0.4f * weight, bend: 0.025f);
        s.Air(0f, s.Seconds * 0.9f, pitch * 0.7f, 160f, 0.2f, peak: 0.05f, q: 0.8f);
    }

    /// <summary>Rope and mesh: a loose swish with soft knots.</summary>
    public static void Rope(SoundSketch s, float pitch, float weight)
    {
        s.Air(0f, s.Seconds * 0.8f, pitch * 0.6f, pitch, 0.18f, peak: 0.2f, flutter: 0.4f);
        for (int i = 0; i < 5; i++)
            s.Ring(s.Seconds * 0.13f * i, Wood, pitch * 0.35f * s.Chance.Near(0.3f), 0.07f, 0.2f * weight);
        s.Tone(0f, 0.12f, 170f, 80f, 0.5f * weight);
    }
}
