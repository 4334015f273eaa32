namespace Vellicor.Art;

/// <summary>Wind, strings, voices: a wave that repeats, played by one or more slightly different players.</summary>
/// <param name="Tilt">How fast the overtones fade: 1 = bright, 3 = round.</param>
/// <param name="Even">Level of every second overtone; a closed pipe has few.</param>
/// <param name="Top">Hz where the overtones end.</param>
/// <param name="Vibrato">Cents.</param>
/// <param name="Breath">Share of air in the tone.</param>
sealed record HeldInstrument(float Place, float Room, float Tilt, float Even, float Top, float Attack, float Fall, float Vibrato, float Breath, int Players = 1, float Formant = 0f)
    : Instrument(Place, Room)
{
    const int Size = 2048, Slow = 32;
    const float Detune = 9f;    // cents between two players

    public override bool IsSection => Players > 1;
    public override bool IsHeld => true;
    public override float Lead => Attack * 0.4f;
    public override float Release => Fall;

    protected override Memory<float> Make(Tape tape, float hz, float seconds, float force, SoundChance chance)
    {
        float[] wave = Wave(hz, force);
        Memory<float> note = tape.Take(Audio.ToSamples(seconds + Fall));
        for (int player = 0; player < Players; player++)
            AddPlayer(note.Span, wave, hz * MathF.Pow(2f, (player - (Players - 1) / 2f) * Detune / 1200f), chance);
        Shape(note.Span, hz, chance);
        return note;
    }

    void AddPlayer(Span<float> note, float[] wave, float hz, SoundChance chance)
    {
        float phase = chance.Between(0f, Size), turn = chance.Between(0f, 6f), speed = 2f * MathF.PI * chance.Between(4.6f, 5.6f) * Slow / Audio.Rate;
        float step = 0f, depth = Vibrato / 1200f * 0.693f, drift = 0f, pulse = 1f, goal = 1f;
        for (int i = 0; i < note.Length; i++)
        {
            if (i % Slow == 0)
            {
                turn += speed;
                drift += (chance.Noise() * 0.004f - drift) * 0.02f;
                float ready = Audio.Smooth((i / (float)Audio.Rate - 0.2f) / 0.6f);    // players start straight, then let it swing
                float swing = ready * MathF.Sin(turn);
                step = hz * Size / Audio.Rate * (1f + depth * swing + drift);
                goal = 1f + Vibrato * 0.009f * swing + drift * 20f;    // strength swings along with pitch
            }
            int index = (int)phase;
            pulse += (goal - pulse) * 0.01f;
            note[i] += pulse * (wave[index] + (wave[index + 1] - wave[index]) * (phase - index));
            phase += step;
            if (phase >= Size) phase -= Size;
        }
    }

    /// <summary>Opens the tone from dark to full, lets it swell a little and closes it again; the air leads.</summary>
    void Shape(Span<float> note, float hz, SoundChance chance)
    {
        float soft = 0f, level = 0f, air = Breath * SoundFilter.NoiseGain(hz * 2f, 1.5f) * Players;
        var filter = new SoundFilter(MathF.Min(hz * 2f, 9000f), 1.5f);
        int rise = Audio.ToSamples(Attack), fall = Audio.ToSamples(Fall);
        for (int i = 0; i < note.Length; i++)
        {
            if (i % 8 == 0)
                level = Audio.Smooth(i / (float)rise) * Audio.Smooth((note.Length - i) / (float)fall) * (0.84f + 0.16f * Audio.Swell(i / (float)note.Length, 0.35f));
            float breath = Breath == 0f ? 0f : filter.Band(chance.Noise()) * air * (i < 2 * rise ? 2.2f - 0.6f * i / rise : 1f);
            soft += (0.12f + 0.75f * level) * (note[i] + breath - soft);
            note[i] = soft * level;
        }
    }

    /// <summary>One turn of the wave, with no overtone above the hearing range.</summary>
    float[] Wave(float hz, float force)
    {
        float top = Top * (0.55f + 0.45f * force);
        int count = Math.Clamp((int)(MathF.Min(2.2f * top, 16000f) / hz), 1, 40);
        float[] levels = new float[count + 1], wave = new float[Size + 1];
        for (int n = 1; n <= count; n++)
        {
            float tone = n * hz, away = (tone - Formant) / (0.35f * Formant + 1f);
            levels[n] = MathF.Pow(n, -Tilt) * (n % 2 == 0 ? Even : 1f) / (1f + MathF.Pow(tone / top, 3f));
            if (Formant > 0f) levels[n] *= 0.35f + 2f * MathF.Exp(-away * away);
        }
        for (int i = 0; i <= Size; i++)
        {
            float angle = 2f * MathF.PI * (i % Size) / Size, twice = 2f * MathF.Cos(angle), before = 0f, now = MathF.Sin(angle);
            for (int n = 1; n <= count; n++)
            {
                wave[i] += levels[n] * now;
                (before, now) = (now, twice * now - before);
            }
        }
        return wave;
    }
}
