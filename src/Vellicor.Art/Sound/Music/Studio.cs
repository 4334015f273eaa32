namespace Vellicor.Art;

/// <summary>Plays a score into two channels whose end flows into their beginning.</summary>
sealed class Studio
{
    /// <summary>LUFS of every track.</summary>
    public const float Level = -23f;

    /// <summary>In a hall of this size no note rings much longer than the others; in many others one of them howls.</summary>
    public const float HallSize = 1.288f, HallTreble = 0.4f;

    const float Tail = 8f, Ceiling = 0.84f, EarlySound = 0.02f, SectionWidth = 0.6f;

    readonly MusicPiece piece;
    readonly Tape tape;
    readonly Memory<float> left, right, hall;
    readonly SoundChance chance = new(7);

    /// <summary>The note at work, played twice.</summary>
    readonly Memory<float>[] takes = new Memory<float>[2];

    Studio(MusicPiece piece, Tape tape, Memory<float> hall)
    {
        (this.piece, this.tape, this.hall) = (piece, tape, hall);
        (left, right) = (tape.Take(hall.Length), tape.Take(hall.Length));
    }

    /// <returns>Left and right; they lie on the tape.</returns>
    public static Memory<float>[] Record(MusicPiece piece, Tape tape)
    {
        // Not on the tape, which is still needed when nothing more is heard from the hall.
        using var hall = new Block<float>(Audio.ToSamples(piece.Seconds + Tail));
        var studio = new Studio(piece, tape, hall.Memory);
        int start = tape.Used;
        // Most notes come again. Those that sound alike are added one after the other, so there is only one sound to keep.
        foreach (var alike in MusicScore.Write(piece).GroupBy(studio.SoundOf))
        {
            foreach (MusicNote note in alike)
                studio.Add(note);
            Array.Clear(studio.takes);
            tape.Used = start;
        }
        new Reverb(HallSize, piece.Hall, HallTreble).Process(hall.GetSpan(), studio.left.Span, studio.right.Span, 0.5f);
        return studio.Close();
    }

    (Instrument, int Pitch, int Strength, int Length) SoundOf(MusicNote note)
    {
        Instrument instrument = note.Part.Instrument;
        return (instrument, note.Tone.Pitch, StrengthOf(note), instrument.IsHeld ? (int)(SecondsOf(note) * 100f) : 0);
    }

    static int StrengthOf(MusicNote note) => note.Force > 0.5f ? 2 : 1;

    float SecondsOf(MusicNote note) => note.Tone.Length * 60f / piece.Tempo;

    void Add(MusicNote note)
    {
        Instrument instrument = note.Part.Instrument;
        int start = Audio.ToSamples(MathF.Max(0f, note.Tone.Start * 60f / piece.Tempo - instrument.Lead + 0.004f * (1f + chance.Noise())));
        float force = note.Force * chance.Near(0.06f);
        if (instrument.IsSection)
        {
            Mix(Take(note, 0), start, -SectionWidth, force, instrument);
            Mix(Take(note, 1), start, SectionWidth, force, instrument);
            return;
        }
        Memory<float> sound = Take(note, start / 64 % 2);
        int end = Audio.ToSamples(SecondsOf(note) + instrument.Release), used = tape.Used;
        if (end < sound.Length)
        {
            Memory<float> damped = tape.Take(end);
            sound[..end].CopyTo(damped);
            Audio.Fade(damped.Span, 0f, instrument.Release * 0.7f);
            sound = damped;
        }
        float spread = instrument.IsHeld ? 0f : (note.Tone.Pitch - 62) * 0.012f;    // low strings left, high ones right
        Mix(sound, start, Math.Clamp(instrument.Place + spread, -0.8f, 0.8f), force, instrument);
        tape.Used = used;
    }

    Memory<float> Take(MusicNote note, int take)
    {
        if (takes[take].IsEmpty)
        {
            int pitch = note.Tone.Pitch, strength = StrengthOf(note);
            takes[take] = note.Part.Instrument.Play(tape, pitch, SecondsOf(note), strength * 0.5f, new SoundChance((uint)(pitch * 31 + take * 7 + strength)));
        }
        return takes[take];
    }

    void Mix(Memory<float> sound, int start, float place, float force, Instrument instrument)
    {
        float angle = (place + 1f) * MathF.PI / 4f;
        Audio.Add(sound.Span, left.Span[start..], force * MathF.Cos(angle));
        Audio.Add(sound.Span, right.Span[start..], force * MathF.Sin(angle));
        Audio.Add(sound.Span, hall.Span[(start + Audio.ToSamples(EarlySound))..], force * instrument.Room);
    }

    /// <summary>3 dB more above 2.5 kHz: air around the instruments.</summary>
    static void Brighten(Span<float> channel)
    {
        var air = new SoundFilter(2500f, 0.6f);
        for (int i = 0; i < channel.Length; i++)
            channel[i] += 0.4f * air.High(channel[i]);
    }

    /// <summary>What still rings after the last bar is laid over the first one.</summary>
    Memory<float>[] Close()
    {
        int length = Audio.ToSamples(piece.Seconds);
        Memory<float>[] track = [left[..length], right[..length]];
        Audio.Add(left.Span[length..], track[0].Span, 1f);
        Audio.Add(right.Span[length..], track[1].Span, 1f);
        foreach (Memory<float> channel in track)
            Brighten(channel.Span);
        float gain = Audio.ToGain(Level - Loudness.OfMusic(track));
        foreach (Memory<float> channel in track)
            Audio.Scale(channel.Span, gain);
        Limiter.Apply(Ceiling, track);
        return track;
    }
}
