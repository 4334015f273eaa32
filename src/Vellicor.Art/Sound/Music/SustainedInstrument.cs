namespace Vellicor.Art;

/// <summary>
/// An instrument whose notes last as long as the player wants: woodwind, brass, strings or a choir. One period of the wave is computed
/// and repeated (wavetable synthesis).
/// </summary>
/// <param name="Tilt">How quickly the harmonics become weaker: 1 sounds bright, 3 round.</param>
/// <param name="EvenHarmonicLevel">Level of every second harmonic. Closed pipes, like a clarinet, have few.</param>
/// <param name="MaxHz">Frequency above which harmonics fade away.</param>
/// <param name="AttackSeconds">Seconds until a note reaches its full level.</param>
/// <param name="ReleaseSeconds">Seconds in which a note fades after its written end.</param>
/// <param name="Vibrato">How far the pitch swings up and down, in cents (hundredths of a semitone).</param>
/// <param name="Breath">Level of the breath or the bow in the sound.</param>
/// <param name="FormantHz">The frequency that the body of the instrument strengthens, or 0 for none.</param>
sealed record SustainedInstrument(float Pan, float ReverbGain, float Tilt, float EvenHarmonicLevel, float MaxHz, float AttackSeconds, float ReleaseSeconds,
    float Vibrato, float Breath, int Players = 1, float FormantHz = 0f) : Instrument(Pan, ReverbGain, ReleaseSeconds)
{
    /// <summary>Samples in one period of the wave.</summary>
    const int WaveLength = 2048;

    /// <summary>Samples after which the vibrato is computed again.</summary>
    const int ControlInterval = 32;

    /// <summary>Difference in pitch between two players of a section.</summary>
    const float CentsBetweenPlayers = 9f;

    const float CentsPerOctave = 1200f;

    public override bool IsSection => Players > 1;
    public override bool IsSustained => true;
    public override float LeadSeconds => AttackSeconds * 0.4f;

    protected override Memory<float> CreateNote(SampleArena arena, float hz, float seconds, float velocity, SoundRandom random)
    {
        float[] wave = CreateWave(hz, velocity);
        Memory<float> note = arena.Allocate(Audio.ToSamples(seconds + ReleaseSeconds));
        for (int player = 0; player < Players; player++)
        {
            float playersFromMiddle = player - (Players - 1) / 2f;
            float detuningInCents = playersFromMiddle * CentsBetweenPlayers;
            float playerHz = hz * MathF.Pow(2f, detuningInCents / CentsPerOctave);
            AddPlayer(note.Span, wave, playerHz, random);
        }
        ShapeNote(note.Span, hz, random);
        return note;
    }

    /// <summary>Adds the sound of one musician to a note. Each musician has a vibrato and small inaccuracies of his own.</summary>
    void AddPlayer(Span<float> note, float[] wave, float hz, SoundRandom random)
    {
        const float logOf2 = 0.693f, maxDrift = 0.004f, driftSpeed = 0.02f;
        const float levelPerCentOfVibrato = 0.009f, levelPerDrift = 20f, levelSpeed = 0.01f;
        float phase = random.NextBetween(0f, WaveLength);
        float vibratoAngle = random.NextBetween(0f, 6f);
        float vibratoHz = random.NextBetween(4.6f, 5.6f);
        float vibratoStep = 2f * MathF.PI * vibratoHz * ControlInterval / Audio.SampleRate;
        float vibratoDepth = Vibrato / CentsPerOctave * logOf2;

        float phaseStep = 0f;
        float drift = 0f;
        float level = 1f;
        float levelGoal = 1f;
        for (int i = 0; i < note.Length; i++)
        {
            if (i % ControlInterval == 0)
            {
                vibratoAngle += vibratoStep;
                drift += (random.NextNoise() * maxDrift - drift) * driftSpeed;
                float vibrato = GetVibratoAmount(i) * MathF.Sin(vibratoAngle);
                phaseStep = hz * WaveLength / Audio.SampleRate * (1f + vibratoDepth * vibrato + drift);
                levelGoal = 1f + Vibrato * levelPerCentOfVibrato * vibrato + drift * levelPerDrift;
            }
            level += (levelGoal - level) * levelSpeed;

            note[i] += level * GetWaveAt(wave, phase);
            phase += phaseStep;
            if (phase >= WaveLength)
                phase -= WaveLength;
        }
    }

    /// <summary>The height of the wave between two of its samples.</summary>
    static float GetWaveAt(float[] wave, float position)
    {
        int index = (int)position;
        return wave[index] + (wave[index + 1] - wave[index]) * (position - index);
    }

    /// <summary>How strong the vibrato is at a sample of the note, from 0 to 1. Players hold a note still before they let it swing.</summary>
    static float GetVibratoAmount(int sampleIndex)
    {
        const float stillSeconds = 0.2f, growingSeconds = 0.6f;
        return Interpolation.Smoothstep((sampleIndex / (float)Audio.SampleRate - stillSeconds) / growingSeconds);
    }

    /// <summary>Adds the noise of the breath or the bow to a note, and makes its beginning and its end softer and duller.</summary>
    void ShapeNote(Span<float> note, float hz, SoundRandom random)
    {
        const int levelInterval = 8;
        const float breathResonance = 1.5f, maxBreathHz = 9000f;
        float breathGain = Breath * SoundFilter.GetNoiseGain(hz * 2f, breathResonance) * Players;
        var breathBand = new SoundFilter(MathF.Min(hz * 2f, maxBreathHz), breathResonance);
        int attackLength = Audio.ToSamples(AttackSeconds);
        int releaseLength = Audio.ToSamples(ReleaseSeconds);
        float smoothed = 0f;
        float level = 0f;
        for (int i = 0; i < note.Length; i++)
        {
            if (i % levelInterval == 0)
            {
                float attack = Interpolation.Smoothstep(i / (float)attackLength);
                float release = Interpolation.Smoothstep((note.Length - i) / (float)releaseLength);
                float swell = 0.84f + 0.16f * Audio.Swell(i / (float)note.Length, peakAtProgress: 0.35f);
                level = attack * release * swell;
            }

            float breath = 0f;
            if (Breath > 0f)
            {
                // The breath is strongest at the beginning, before the note has its full level.
                bool isAtBeginning = i < 2 * attackLength;
                float breathLevel = isAtBeginning ? 2.2f - 0.6f * i / attackLength : 1f;
                breath = breathBand.PassBand(random.NextNoise()) * breathGain * breathLevel;
            }
            float brightness = 0.12f + 0.75f * level;
            smoothed += brightness * (note[i] + breath - smoothed);
            note[i] = smoothed * level;
        }
    }

    /// <summary>
    /// Computes one period of the wave from its harmonics. The first sample is repeated at the end, so that every position has a next sample.
    /// </summary>
    float[] CreateWave(float hz, float velocity)
    {
        float[] levels = GetHarmonicLevels(hz, velocity);
        const int repeatedFirstSample = 1;
        float[] wave = new float[WaveLength + repeatedFirstSample];
        for (int i = 0; i < WaveLength; i++)
        {
            float angle = 2f * MathF.PI * i / WaveLength;
            wave[i] = SumHarmonics(levels, angle);
        }
        wave[^1] = wave[0];
        return wave;
    }

    /// <summary>
    /// The sum of all harmonics at an angle of the wave. Harmonic 3 is the sine of three times the angle. That sine follows from those of harmonics 2 and 1,
    /// which is faster than a call for each.
    /// </summary>
    static float SumHarmonics(float[] levels, float angle)
    {
        float sum = 0f;
        float doubleCosine = 2f * MathF.Cos(angle);
        float previousSine = 0f;
        float sine = MathF.Sin(angle);
        for (int harmonic = 1; harmonic < levels.Length; harmonic++)
        {
            sum += levels[harmonic] * sine;
            float sineOfNextHarmonic = doubleCosine * sine - previousSine;
            previousSine = sine;
            sine = sineOfNextHarmonic;
        }
        return sum;
    }

    /// <summary>
    /// The level of each harmonic by its number; harmonic 1 is the note itself. None lies above the range that people hear.
    /// </summary>
    float[] GetHarmonicLevels(float hz, float velocity)
    {
        float cutoffHz = MaxHz * (0.55f + 0.45f * velocity);
        int highestHarmonic = GetHighestHarmonic(hz, cutoffHz);
        float[] levels = new float[highestHarmonic + 1];
        for (int harmonic = 1; harmonic <= highestHarmonic; harmonic++)
        {
            float harmonicHz = harmonic * hz;
            float levelFallingWithHeight = MathF.Pow(harmonic, -Tilt);
            float evenOrOddLevel = harmonic % 2 == 0 ? EvenHarmonicLevel : 1f;
            levels[harmonic] = levelFallingWithHeight * evenOrOddLevel / GetLossAroundCutoff(harmonicHz, cutoffHz);
            if (FormantHz > 0f)
                levels[harmonic] *= GetFormantGain(harmonicHz);
        }
        return levels;
    }

    static int GetHighestHarmonic(float hz, float cutoffHz)
    {
        const float highestAudibleHz = 16000f, highestRatioToCutoff = 2.2f;
        const int maxHarmonics = 40;
        float highestHarmonicHz = MathF.Min(highestRatioToCutoff * cutoffHz, highestAudibleHz);
        return Math.Clamp((int)(highestHarmonicHz / hz), 1, maxHarmonics);
    }

    /// <summary>The number by which a level is divided: nearly 1 far below the cutoff, 2 at it, and quickly more above it.</summary>
    static float GetLossAroundCutoff(float hz, float cutoffHz) => 1f + MathF.Pow(hz / cutoffHz, 3f);

    /// <summary>How much the body of the instrument strengthens a frequency: most at <see cref="FormantHz"/>, ever less on both sides (a bell curve).</summary>
    float GetFormantGain(float hz)
    {
        const float gainFarAway = 0.35f, additionalGainAtFormant = 2f;
        float bandwidth = 0.35f * FormantHz + 1f;
        float distance = (hz - FormantHz) / bandwidth;
        return gainFarAway + additionalGainAtFormant * MathF.Exp(-distance * distance);
    }
}
