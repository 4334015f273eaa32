namespace Vellicor.Art;

/// <summary>
/// Turns a piece of music into two channels of samples. What still sounds after the last bar is added to the first bar, so that the
/// piece can be repeated without a gap.
/// </summary>
sealed class MusicRenderer
{
    /// <summary>Loudness of every piece in LUFS.</summary>
    public const float TargetLoudness = -23f;

    /// <summary>
    /// Size and treble of the concert hall whose reverb is added. With these values all notes ring equally long; with many others, single notes stand out.
    /// </summary>
    public const float ReverbSize = 1.288f, ReverbTreble = 0.4f;

    const float ReverbOutputGain = 0.5f;

    /// <summary>Seconds after the last bar in which notes and reverb may still sound.</summary>
    const float TailSeconds = 8f;

    /// <summary>Seconds from a note to the beginning of its reverb.</summary>
    const float ReverbDelay = 0.02f;

    /// <summary>How far left and right the two halves of a group of musicians are heard: 0 is the middle, 1 the left or right speaker.</summary>
    const float SectionPan = 0.6f;

    /// <summary>The highest level that a sample may reach: 1.5 dB below the maximum.</summary>
    const float MaxPeak = 0.84f;

    const int SoftVelocityLevel = 1, StrongVelocityLevel = 2;

    readonly MusicPiece piece;
    readonly SampleArena arena;
    readonly Memory<float> left, right;

    /// <summary>The input of the reverb: all instruments together, each at its own level.</summary>
    readonly Memory<float> reverbInput;
    readonly SoundRandom random = new(7);

    /// <summary>Two slightly different versions of the note that is being added. Each is empty until it is needed.</summary>
    readonly Memory<float>[] cachedNoteVersions = new Memory<float>[2];

    MusicRenderer(MusicPiece piece, SampleArena arena, Memory<float> reverbInput)
    {
        this.piece = piece;
        this.arena = arena;
        this.reverbInput = reverbInput;
        left = arena.Allocate(reverbInput.Length);
        right = arena.Allocate(reverbInput.Length);
    }

    /// <returns>The left and the right channel. Their samples belong to the arena.</returns>
    public static Memory<float>[] Render(MusicPiece piece, SampleArena arena)
    {
        // This buffer isn't allocated in the arena, because its memory can be freed before the arena is.
        using var reverbInput = new NativeBuffer<float>(Audio.ToSamples(piece.Seconds + TailSeconds));
        var renderer = new MusicRenderer(piece, arena, reverbInput.Memory);
        renderer.AddAllNotes();
        var reverb = new Reverb(ReverbSize, piece.ReverbSeconds, ReverbTreble);
        reverb.AddReverb(reverbInput.GetSpan(), renderer.left.Span, renderer.right.Span, ReverbOutputGain);
        return renderer.FinishTrack();
    }

    /// <summary>Adds all notes, grouped by their sound: most sounds are used for many notes, and in this order each has to be made only once.</summary>
    void AddAllNotes()
    {
        int usedSamplesBeforeNotes = arena.UsedSamples;
        foreach (var notesWithSameSound in MusicScore.GetNotes(piece).GroupBy(GetSoundKey))
        {
            foreach (MusicNote note in notesWithSameSound)
                AddNote(note);
            DeleteCachedSounds();
        }

        void DeleteCachedSounds()
        {
            Array.Clear(cachedNoteVersions);
            arena.FreeBackTo(usedSamplesBeforeNotes);
        }
    }

    /// <summary>
    /// The key by which notes with the same sound are found: all that the sound depends on. Lengths are rounded down to hundredths of
    /// a second.
    /// </summary>
    (Instrument, int Pitch, int VelocityLevel, int Length) GetSoundKey(MusicNote note)
    {
        Instrument instrument = note.Part.Instrument;
        int length = instrument.IsSustained ? (int)(GetSeconds(note) * 100f) : 0;
        return (instrument, note.Tone.Pitch, GetVelocityLevel(note), length);
    }

    /// <summary>Whether a note is soft or strong. The sound of a note is only made for these two levels, and then played at the note's own level.</summary>
    static int GetVelocityLevel(MusicNote note) => note.Velocity > 0.5f ? StrongVelocityLevel : SoftVelocityLevel;

    float GetSeconds(MusicNote note) => note.Tone.Length * 60f / piece.BeatsPerMinute;

    /// <summary>Adds a note with small random differences in time and level, because players aren't exact.</summary>
    void AddNote(MusicNote note)
    {
        const float meanDelay = 0.004f, maxLevelVariation = 0.06f;
        Instrument instrument = note.Part.Instrument;
        float delay = meanDelay * (1f + random.NextNoise());
        float startSeconds = note.Tone.Start * 60f / piece.BeatsPerMinute - instrument.LeadSeconds + delay;
        int start = Audio.ToSamples(MathF.Max(0f, startSeconds));
        float gain = note.Velocity * random.NextFactorAroundOne(maxLevelVariation);
        if (instrument.IsSection)
            AddSectionNote(note, start, gain);
        else
            AddSoloNote(note, start, gain);
    }

    /// <summary>
    /// Adds a note that a group of musicians plays. One version of its sound is heard from the left, and a slightly different one from the right.
    /// </summary>
    void AddSectionNote(MusicNote note, int start, float gain)
    {
        float reverbGain = note.Part.Instrument.ReverbGain;
        MixNote(GetNoteVersion(note, version: 0), start, pan: -SectionPan, gain, reverbGain);
        MixNote(GetNoteVersion(note, version: 1), start, pan: SectionPan, gain, reverbGain);
    }

    /// <summary>Adds a note of a single player. The sound has two versions, which differ by chance, so that a repeated note doesn't sound mechanical.</summary>
    void AddSoloNote(MusicNote note, int start, float gain)
    {
        Memory<float> sound = GetNoteVersion(note, ChooseVersion(start));
        int usedSamplesBeforeDamping = arena.UsedSamples;
        MixNote(DampAtEnd(sound, note), start, GetPan(note), gain, note.Part.Instrument.ReverbGain);
        arena.FreeBackTo(usedSamplesBeforeDamping);
    }

    /// <summary>
    /// Chooses version 0 or 1 of a note's sound by the sample at which the note starts. Because notes start a little earlier or later by chance, both versions
    /// are heard.
    /// </summary>
    static int ChooseVersion(int start)
    {
        const int samplesPerVersion = 64;
        return start / samplesPerVersion % 2;
    }

    /// <summary>The position of a note between the speakers. Low strings and bells sound further left, high ones further right.</summary>
    static float GetPan(MusicNote note)
    {
        const int middlePitch = 62;
        const float panPerSemitone = 0.012f, maxPan = 0.8f;
        Instrument instrument = note.Part.Instrument;
        float spread = instrument.IsSustained ? 0f : (note.Tone.Pitch - middlePitch) * panPerSemitone;
        return Math.Clamp(instrument.Pan + spread, -maxPan, maxPan);
    }

    /// <summary>If a sound would ring beyond the end of its note, returns a shorter copy that fades out there. Otherwise returns the sound itself.</summary>
    Memory<float> DampAtEnd(Memory<float> sound, MusicNote note)
    {
        float releaseSeconds = note.Part.Instrument.ReleaseSeconds;
        int lengthWithRelease = Audio.ToSamples(GetSeconds(note) + releaseSeconds);
        bool endsByItself = sound.Length <= lengthWithRelease;
        if (endsByItself)
            return sound;

        Memory<float> damped = arena.Allocate(lengthWithRelease);
        sound[..lengthWithRelease].CopyTo(damped);
        Audio.Fade(damped.Span, fadeInSeconds: 0f, fadeOutSeconds: releaseSeconds * 0.7f);
        return damped;
    }

    /// <summary>
    /// Returns the sound of a note in version 0 or 1. The versions differ by chance, so that a repeated note doesn't sound mechanical. Each is computed when it
    /// is first needed.
    /// </summary>
    Memory<float> GetNoteVersion(MusicNote note, int version)
    {
        if (cachedNoteVersions[version].IsEmpty)
            cachedNoteVersions[version] = CreateNoteVersion(note, version);
        return cachedNoteVersions[version];
    }

    Memory<float> CreateNoteVersion(MusicNote note, int version)
    {
        int pitch = note.Tone.Pitch;
        int velocityLevel = GetVelocityLevel(note);
        float velocity = velocityLevel / (float)StrongVelocityLevel;
        uint seed = (uint)(pitch * 31 + version * 7 + velocityLevel);
        return note.Part.Instrument.PlayNote(arena, pitch, GetSeconds(note), velocity, new SoundRandom(seed));
    }

    /// <summary>Adds a sound to both channels and to the input of the reverb.</summary>
    /// <param name="pan">-1 for the left speaker, 1 for the right one. A sound is equally loud everywhere between them.</param>
    void MixNote(Memory<float> sound, int start, float pan, float gain, float reverbGain)
    {
        float angle = (pan + 1f) * MathF.PI / 4f;
        Audio.Mix(sound.Span, left.Span[start..], gain * MathF.Cos(angle));
        Audio.Mix(sound.Span, right.Span[start..], gain * MathF.Sin(angle));
        Audio.Mix(sound.Span, reverbInput.Span[(start + Audio.ToSamples(ReverbDelay))..], gain * reverbGain);
    }

    /// <summary>Joins the end of the piece with its beginning, raises its treble, and brings it to the loudness of all pieces.</summary>
    Memory<float>[] FinishTrack()
    {
        int pieceLength = Audio.ToSamples(piece.Seconds);
        Memory<float>[] channels = [JoinEndWithBeginning(left, pieceLength), JoinEndWithBeginning(right, pieceLength)];
        foreach (Memory<float> channel in channels)
            RaiseTreble(channel.Span);

        float gain = Audio.ToGain(TargetLoudness - Loudness.MeasureMusic(channels));
        foreach (Memory<float> channel in channels)
            Audio.Scale(channel.Span, gain);
        Limiter.Apply(MaxPeak, channels);
        return channels;
    }

    /// <summary>
    /// Returns the channel without what still sounds after the end of the piece. That tail is added to the beginning, where it is heard when the piece
    /// is repeated.
    /// </summary>
    static Memory<float> JoinEndWithBeginning(Memory<float> channel, int pieceLength)
    {
        Memory<float> pieceSamples = channel[..pieceLength];
        Memory<float> tail = channel[pieceLength..];
        Audio.Mix(tail.Span, pieceSamples.Span, gain: 1f);
        return pieceSamples;
    }

    /// <summary>Raises everything above 2.5 kHz by 3 dB.</summary>
    static void RaiseTreble(Span<float> channel)
    {
        const float trebleGain = 0.4f;
        var treble = new SoundFilter(hz: 2500f, resonance: 0.6f);
        for (int i = 0; i < channel.Length; i++)
            channel[i] += trebleGain * treble.PassHigh(channel[i]);
    }
}
