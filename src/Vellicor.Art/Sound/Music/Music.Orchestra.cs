namespace Vellicor.Art;

static partial class Music
{
    public static readonly Instrument
        //                              place   room   ring   shine  softness body  damp
        Harp    = new PluckedInstrument(-0.25f, 0.30f, 4.8f, 1.40f, 0.35f,   0f, 1.2f),
        Guitar  = new PluckedInstrument( 0.25f, 0.20f, 3.6f, 1.20f, 0.25f, 105f, 0.5f),
        Lute    = new PluckedInstrument( 0.30f, 0.22f, 2.4f, 0.90f, 0.15f, 150f, 0.3f),
        Bass    = new PluckedInstrument( 0.00f, 0.08f, 1.8f, 0.25f, 0.85f,  70f, 0.12f),

        //                            place   room   tilt   even   top     attack fall   vibrato breath players
        Flute    = new HeldInstrument( 0.12f, 0.35f, 1.6f, 0.75f, 4200f, 0.06f, 0.12f, 14f, 0.025f),
        Recorder = new HeldInstrument(-0.12f, 0.28f, 1.8f, 0.30f, 4800f, 0.03f, 0.08f,  7f, 0.020f),
        Clarinet = new HeldInstrument(-0.15f, 0.30f, 0.9f, 0.18f, 3600f, 0.05f, 0.12f,  6f, 0.008f),
        Horn     = new HeldInstrument( 0.20f, 0.40f, 1.0f, 0.90f, 2300f, 0.07f, 0.16f,  5f, 0.005f),
        Reed     = new HeldInstrument( 0.35f, 0.20f, 1.0f, 0.60f, 2600f, 0.05f, 0.09f,  4f, 0.00f),
        Cello    = new HeldInstrument(-0.30f, 0.35f, 0.9f, 0.95f, 3600f, 0.10f, 0.20f, 12f, 0.00f, Formant: 500f),
        Strings  = new HeldInstrument( 0.00f, 0.40f, 1.0f, 0.95f, 3400f, 0.35f, 0.60f, 11f, 0.00f, Players: 3),
        Choir    = new HeldInstrument( 0.00f, 0.55f, 0.9f, 0.95f, 2800f, 0.45f, 0.80f, 16f, 0.015f, Players: 3, Formant: 620f),

        //                               place   room   ring
        Celesta   = new StruckInstrument( 0.30f, 0.40f, 1.8f, (s, hz) => { s.Ring(0f, SoundEffects.Bell, hz, 1.8f, 0.5f); s.Burst(0f, 0.02f, 2200f, 0.02f); }),
        Kalimba   = new StruckInstrument(-0.35f, 0.30f, 1.1f, (s, hz) => { s.Ring(0f, SoundEffects.Chime, hz, 1.1f, 0.5f); s.Ring(0f, SoundEffects.Wood, 420f, 0.06f, 0.08f); }),
        TowerBell = new StruckInstrument( 0.10f, 0.60f, 4.0f, (s, hz) => { s.Ring(0f, SoundEffects.Bell, hz, 4f, 0.5f); s.Ring(0f, SoundEffects.Chime, hz * 0.5f, 3f, 0.25f); }),

        Drum    = new StruckInstrument(-0.08f, 0.25f, 0.5f, (s, hz) => { s.Tone(0f, 0.42f, hz * 0.55f, hz * 0.32f, 0.8f, bend: 0.03f); s.Burst(0f, 0.07f, 420f, 0.14f); }),
        Tom     = new StruckInstrument( 0.10f, 0.40f, 0.8f, (s, hz) => { s.Tone(0f, 0.7f, hz * 0.4f, hz * 0.25f, 0.9f, bend: 0.04f); s.Burst(0f, 0.1f, 220f, 0.2f); }),
        Shaker  = new StruckInstrument( 0.45f, 0.12f, 0.12f, (s, hz) => s.Air(0f, 0.1f, 5200f, 6000f, 0.3f, peak: 0.3f, q: 1f)),
        Jingles = new StruckInstrument(-0.45f, 0.18f, 0.25f, (s, hz) => { s.Crackle(0f, 0.1f, 6400f, 130f, 0.2f, peak: 0.1f); s.Ring(0f, SoundEffects.Coin, 4300f, 0.16f, 0.05f); }),
        Block   = new StruckInstrument( 0.40f, 0.25f, 0.15f, (s, hz) => s.Ring(0f, SoundEffects.Wood, hz * 2.4f, 0.1f, 0.5f)),

        // Places: long soft sounds that overlap, so no seam is heard.
        CampFire = new StruckInstrument(-0.40f, 0.10f, 6.0f, (s, hz) => { s.Air(0f, 6f, 300f, 360f, 0.12f, peak: 0.5f, q: 0.8f, flutter: 0.5f); s.Crackle(0f, 6f, 1900f, 5f, 0.5f, peak: 0.5f); }),
        Wind     = new StruckInstrument( 0.30f, 0.30f, 7.0f, (s, hz) => { s.Air(0f, 7f, hz * 1.3f, hz * 2f, 0.2f, peak: 0.5f, q: 5f, flutter: 0.3f); s.Air(0f, 7f, hz * 0.8f, hz, 0.2f, peak: 0.6f, q: 2f); });
}
