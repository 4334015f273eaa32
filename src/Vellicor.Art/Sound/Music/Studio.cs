namespace Vellicor.Art;

/// <summary>Plays a score into two channels whose end flows into their beginning.</summary>
sealed class Studio
{
    /// <summary>LUFS of every track.</summary>
    public const float Level = -23f;

    const float Tail = 8f, Ceiling = 0.84f, EarlySound = 0.02f, SectionWidth = 0.6f;

    readonly MusicPiece piece;
    readonly Tape tape;
    readonly Memory<float> left, right, hall;
    readonly SoundChance chance = new(7);

    /// <summary>Notes of the instrument at work: most come again.</summary>
    readonly Dictionary<(int Pitch, int Force, int Length, int Take), Memory<float>> played = [];

    Studio(MusicPiece piece, Tape tape)
    {
        (this.piece, this.tape) = (piece, tape);
        int length = Audio.ToSamples(piece.Seconds + Tail);
        (left, right, hall) = (tape.Take(length), tape.Take(length), tape.Take(length));
    }

    /// <returns>Left and right; they lie on the tape.</returns>
    public static Memory<float>[] Record(MusicPiece piece, Tape tape)
    {
        var studio = new Studio(piece, tape);
        int start = tape.Used;
        foreach (var player in MusicScore.Write(piece).GroupBy(note => note.Part.Instrument))
        {
            foreach (MusicNote note in player)
                studio.Add(note);
            studio.played.Clear();
            tape.Used = start;
        }
        new Reverb(1f, piece.Hall, 0.4f).Process(studio.hall.Span, studio.left.Span, studio.right.Span, 0.5f);
        return studio.Close();
    }

    void Add(MusicNote note)
    {
        Instrument instrument = note.Part.Instrument;
        float beat = 60f / piece.Tempo, length = note.Tone.Length * beat;
        int start = Audio.ToSamples(MathF.Max(0f, note.Tone.Start * beat - instrument.Lead + 0.004f * (1f + chance.Noise())));
        float force = note.Force * chance.Near(0.06f);
        if (instrument.IsSection)
        {
            Mix(Take(note, length, 0), start, -SectionWidth, force, instrument);
            Mix(Take(note, length, 1), start, SectionWidth, force, instrument);
            return;
        }
        Memory<float> sound = Take(note, length, start / 64 % 2);
        int end = Audio.ToSamples(length + instrument.Release), used = tape.Used;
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

    Memory<float> Take(MusicNote note, float length, int take)
    {
        Instrument instrument = note.Part.Instrument;
        int force = note.Force > 0.5f ? 2 : 1;
        var key = (note.Tone.Pitch, force, instrument.IsHeld ? (int)(length * 100f) : 0, take);
        if (!played.TryGetValue(key, out Memory<float> sound))
            played[key] = sound = instrument.Play(tape, note.Tone.Pitch, length, force * 0.5f, new SoundChance((uint)(note.Tone.Pitch * 31 + take * 7 + force)));
        return sound;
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
