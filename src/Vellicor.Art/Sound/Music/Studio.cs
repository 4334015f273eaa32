namespace Vellicor.Art;

/// <summary>Plays a score into two channels whose end flows into their beginning.</summary>
sealed class Studio
{
    /// <summary>LUFS of every track.</summary>
    public const float Level = -23f;

    const float Tail = 8f, Ceiling = 0.84f, EarlySound = 0.02f, SectionWidth = 0.6f;

    readonly MusicPiece piece;
    readonly float[] left, right, hall;
    readonly SoundChance chance = new(7);

    /// <summary>Notes of the instrument at work: most come again.</summary>
    readonly Dictionary<(int Pitch, int Force, int Length, int Take), float[]> played = [];

    Studio(MusicPiece piece)
    {
        this.piece = piece;
        int length = Audio.ToSamples(piece.Seconds + Tail);
        (left, right, hall) = (new float[length], new float[length], new float[length]);
    }

    public static float[][] Record(MusicPiece piece)
    {
        var studio = new Studio(piece);
        foreach (var player in MusicScore.Write(piece).GroupBy(note => note.Part.Instrument))
        {
            foreach (MusicNote note in player)
                studio.Add(note);
            studio.played.Clear();
        }
        new Reverb(1f, piece.Hall, 0.4f).Process(studio.hall, studio.left, studio.right, 0.5f);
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
        float[] sound = Take(note, length, start / 64 % 2);
        int end = Audio.ToSamples(length + instrument.Release);
        if (end < sound.Length)
        {
            sound = sound[..end];
            Audio.Fade(sound, 0f, instrument.Release * 0.7f);
        }
        float spread = instrument.IsHeld ? 0f : (note.Tone.Pitch - 62) * 0.012f;    // low strings left, high ones right
        Mix(sound, start, Math.Clamp(instrument.Place + spread, -0.8f, 0.8f), force, instrument);
    }

    float[] Take(MusicNote note, float length, int take)
    {
        Instrument instrument = note.Part.Instrument;
        int force = note.Force > 0.5f ? 2 : 1;
        var key = (note.Tone.Pitch, force, instrument.IsHeld ? (int)(length * 100f) : 0, take);
        if (!played.TryGetValue(key, out float[]? sound))
            played[key] = sound = instrument.Play(note.Tone.Pitch, length, force * 0.5f, new SoundChance((uint)(note.Tone.Pitch * 31 + take * 7 + force)));
        return sound;
    }

    void Mix(float[] sound, int start, float place, float force, Instrument instrument)
    {
        float angle = (place + 1f) * MathF.PI / 4f;
        Audio.Add(sound, left.AsSpan(start), force * MathF.Cos(angle));
        Audio.Add(sound, right.AsSpan(start), force * MathF.Sin(angle));
        Audio.Add(sound, hall.AsSpan(start + Audio.ToSamples(EarlySound)), force * instrument.Room);
    }

    /// <summary>3 dB more above 2.5 kHz: air around the instruments.</summary>
    static void Brighten(float[] channel)
    {
        var air = new SoundFilter(2500f, 0.6f);
        for (int i = 0; i < channel.Length; i++)
            channel[i] += 0.4f * air.High(channel[i]);
    }

    /// <summary>What still rings after the last bar is laid over the first one.</summary>
    float[][] Close()
    {
        int length = Audio.ToSamples(piece.Seconds);
        float[][] track = [left[..length], right[..length]];
        Audio.Add(left.AsSpan(length), track[0], 1f);
        Audio.Add(right.AsSpan(length), track[1], 1f);
        foreach (float[] channel in track)
            Brighten(channel);
        float gain = Audio.ToGain(Level - Loudness.OfMusic(track));
        foreach (float[] channel in track)
            Audio.Scale(channel, gain);
        Limiter.Apply(Ceiling, track);
        return track;
    }
}
