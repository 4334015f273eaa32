namespace Vellicor.Art;

/// <summary>The instruments that play the music.</summary>
static partial class Music
{
    public static readonly Instrument
        // "decay" and "treble" are the seconds that low and high tones ring, and "body" is the frequency in Hz that the wooden body makes louder.
        //                              pan     reverb decay  treble softness body  release
        Harp   = new PluckedInstrument(-0.25f, 0.30f, 4.8f,  1.40f, 0.35f,   0f,   1.2f),
        Guitar = new PluckedInstrument( 0.25f, 0.20f, 3.6f,  1.20f, 0.25f,   105f, 0.5f),
        Lute   = new PluckedInstrument( 0.30f, 0.22f, 2.4f,  0.90f, 0.15f,   150f, 0.3f),
        Bass   = new PluckedInstrument( 0.00f, 0.08f, 1.8f,  0.25f, 0.85f,   70f,  0.12f);

    public static readonly Instrument
        // "tilt" says how quickly the overtones of an instrument become weaker, and "even" how loud every second overtone is.
        //                                  pan     reverb tilt  even   max Hz attack release vibrato breath
        Flute     = new SustainedInstrument( 0.12f, 0.35f, 1.6f, 0.75f, 4200f, 0.06f, 0.12f,  14f,    0.025f),
        Recorder  = new SustainedInstrument(-0.12f, 0.28f, 1.8f, 0.30f, 4800f, 0.03f, 0.08f,  7f,     0.020f),
        Clarinet  = new SustainedInstrument(-0.15f, 0.30f, 0.9f, 0.18f, 3600f, 0.05f, 0.12f,  6f,     0.008f),
        Horn      = new SustainedInstrument( 0.20f, 0.40f, 1.0f, 0.90f, 2300f, 0.07f, 0.16f,  5f,     0.005f),
        ReedOrgan = new SustainedInstrument( 0.35f, 0.20f, 1.0f, 0.60f, 2600f, 0.05f, 0.09f,  4f,     0.000f),
        Cello     = new SustainedInstrument(-0.30f, 0.35f, 0.9f, 0.95f, 3600f, 0.10f, 0.20f,  12f,    0.000f, FormantHz: 500f),
        Strings   = new SustainedInstrument( 0.00f, 0.40f, 1.0f, 0.95f, 3400f, 0.35f, 0.60f,  11f,    0.000f, Players: 3),
        Choir     = new SustainedInstrument( 0.00f, 0.55f, 0.9f, 0.95f, 2800f, 0.45f, 0.80f,  16f,    0.015f, Players: 3, FormantHz: 620f);

    public static readonly Instrument
        // "seconds" is the length of each note.
        //                                  pan     reverb seconds
        Celesta     = new StruckInstrument( 0.30f, 0.40f, 1.80f, AddCelesta),
        Kalimba     = new StruckInstrument(-0.35f, 0.30f, 1.10f, AddKalimba),
        TowerBell   = new StruckInstrument( 0.10f, 0.60f, 4.00f, AddTowerBell),
        Drum        = new StruckInstrument(-0.08f, 0.25f, 0.50f, AddDrum),
        Tom         = new StruckInstrument( 0.10f, 0.40f, 0.80f, AddTom),
        Shaker      = new StruckInstrument( 0.45f, 0.12f, 0.12f, AddShaker),
        SleighBells = new StruckInstrument(-0.45f, 0.18f, 0.25f, AddSleighBells),
        WoodBlock   = new StruckInstrument( 0.40f, 0.25f, 0.15f, AddWoodBlock),
        CampFire    = new StruckInstrument(-0.40f, 0.10f, 6.00f, AddCampFire),
        Wind        = new StruckInstrument( 0.30f, 0.30f, 7.00f, AddWind);

    static void AddCelesta(Synthesizer synth, float hz)
    {
        synth.AddRing(SoundEffects.Bell, hz, decay: 1.8f, gain: 0.5f);
        synth.AddKnock(decay: 0.02f, hz: 2200f, gain: 0.02f);
    }

    static void AddKalimba(Synthesizer synth, float hz)
    {
        synth.AddRing(SoundEffects.Chime, hz, decay: 1.1f, gain: 0.5f);
        synth.AddRing(SoundEffects.Wood, hz: 420f, decay: 0.06f, gain: 0.08f);
    }

    static void AddTowerBell(Synthesizer synth, float hz)
    {
        synth.AddRing(SoundEffects.Bell, hz, decay: 4f, gain: 0.5f);
        synth.AddRing(SoundEffects.Chime, hz * 0.5f, decay: 3f, gain: 0.25f);
    }

    static void AddDrum(Synthesizer synth, float hz)
    {
        synth.AddTone(decay: 0.42f, fromHz: hz * 0.55f, toHz: hz * 0.32f, gain: 0.8f, glideSeconds: 0.03f);
        synth.AddKnock(decay: 0.07f, hz: 420f, gain: 0.14f);
    }

    static void AddTom(Synthesizer synth, float hz)
    {
        synth.AddTone(decay: 0.7f, fromHz: hz * 0.4f, toHz: hz * 0.25f, gain: 0.9f, glideSeconds: 0.04f);
        synth.AddKnock(decay: 0.1f, hz: 220f, gain: 0.2f);
    }

    static void AddShaker(Synthesizer synth, float hz) =>
        synth.AddNoise(seconds: 0.1f, fromHz: 5200f, toHz: 6000f, gain: 0.3f, peakAtProgress: 0.3f, resonance: 1f);

    static void AddSleighBells(Synthesizer synth, float hz)
    {
        synth.AddCrackle(seconds: 0.1f, hz: 6400f, clicksPerSecond: 130f, gain: 0.2f, peakAtProgress: 0.1f);
        synth.AddRing(SoundEffects.Coin, hz: 4300f, decay: 0.16f, gain: 0.05f);
    }

    static void AddWoodBlock(Synthesizer synth, float hz) => synth.AddRing(SoundEffects.Wood, hz * 2.4f, decay: 0.1f, gain: 0.5f);

    /// <summary>Adds the sound of a crackling fire. It lasts until the piece plays this sound again, so that no gap is heard.</summary>
    static void AddCampFire(Synthesizer synth, float hz)
    {
        synth.AddNoise(seconds: 6f, fromHz: 300f, toHz: 360f, gain: 0.12f, peakAtProgress: 0.5f, resonance: 0.8f, flutter: 0.5f);
        synth.AddCrackle(seconds: 6f, hz: 1900f, clicksPerSecond: 5f, gain: 0.5f, peakAtProgress: 0.5f);
    }

    /// <summary>Adds the sound of a gust of wind. It lasts until the piece plays this sound again, so that no gap is heard.</summary>
    static void AddWind(Synthesizer synth, float hz)
    {
        synth.AddNoise(seconds: 7f, fromHz: hz * 1.3f, toHz: hz * 2f, gain: 0.2f, peakAtProgress: 0.5f, resonance: 5f, flutter: 0.3f);
        synth.AddNoise(seconds: 7f, fromHz: hz * 0.8f, toHz: hz, gain: 0.2f, peakAtProgress: 0.6f, resonance: 2f);
    }
}
