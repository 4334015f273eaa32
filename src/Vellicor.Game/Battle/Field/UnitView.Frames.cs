namespace Vellicor.Game;

/// <summary>This part of the class chooses the picture of the figure for each moment, and keeps the pictures that have been loaded.</summary>
public sealed partial class UnitView
{
    /// <summary>Frames per second of the clip for walking while the party goes to the next stage.</summary>
    const float MarchFrameRate = 14f;

    static readonly UnitClip[] clips = [UnitClip.Idle, UnitClip.Walk, UnitClip.Attack];

    /// <summary>The index of the picture in which the figure blinks. It comes after the indices of all frames of the three clips.</summary>
    const int BlinkFrame = 3 * UnitClip.FrameCount;

    /// <summary>The index of the picture in which the figure cheers.</summary>
    const int CheerFrame = BlinkFrame + 1;

    /// <summary>
    /// The pictures that have been loaded. The index of a picture is that of its clip, multiplied by the number of frames per clip, plus its frame.
    /// </summary>
    readonly Image?[] cachedFrames = new Image?[CheerFrame + 1];

    /// <summary>Whether the loaded pictures show an ally. Enemies are drawn in other colours.</summary>
    bool areFramesOfAlly;

    /// <summary>The picture that was drawn last. It is drawn again while a critical hit freezes the figure.</summary>
    Image? lastFrame;

    /// <summary>A picture whose height is the height of the figure. It isn't drawn, but only measured.</summary>
    Image? stature;

    Image GetStature(Unit unit) => stature ??= World.GetService<IImageSource>().GetPicture($"Stature/{unit.unitID}");

    void ResetFrames(bool isAlly)
    {
        lastFrame = null;
        if (areFramesOfAlly != isAlly)
            Array.Clear(cachedFrames);
        areFramesOfAlly = isAlly;
    }

    /// <summary>The picture for the present frame of the unit's clip. It stays the same while a critical hit freezes the figure.</summary>
    Image GetCurrentFrame(Unit unit)
    {
        if (!motion.IsFrozen || lastFrame is null)
            lastFrame = GetFrame(unit, ChooseFrameIndex(unit));
        return lastFrame;
    }

    /// <summary>Chooses the index of the present picture. While the unit is idle, this also decides whether the figure blinks.</summary>
    int ChooseFrameIndex(Unit unit)
    {
        // Between two stages, the background moves and the heroes walk on the spot.
        bool isMarching = GameManager.Instance.bgShift != 0f && unit.IsAlly();
        if (isMarching)
        {
            int shownFrames = (int)(World.ElapsedTime.TotalSeconds * MarchFrameRate);
            return GetFrameIndex(UnitClip.Walk, shownFrames % UnitClip.FrameCount);
        }
        if (unit.GetClip() != UnitClip.Idle)
            return GetFrameIndex(unit.GetClip(), unit.GetClipFrame());
        if (motion.IsCheering)
            return CheerFrame;
        int idleFrame = motion.GetShiftedIdleFrame(unit.GetClipFrame());
        motion.UpdateBlinking(idleFrame);
        return motion.IsBlinking ? BlinkFrame : GetFrameIndex(UnitClip.Idle, idleFrame);
    }

    static int GetFrameIndex(UnitClip clip, int frame) => Array.IndexOf(clips, clip) * UnitClip.FrameCount + frame;

    Image GetFrame(Unit unit, int index)
    {
        Image? frame = cachedFrames[index];
        if (frame is null)
        {
            string team = areFramesOfAlly ? "Friend" : "Foe";
            frame = World.GetService<IImageSource>().GetPicture($"{team}/{unit.unitID}/{GetFrameName(index)}");
            cachedFrames[index] = frame;
        }
        return frame;
    }

    static string GetFrameName(int index) => index switch
    {
        BlinkFrame => "blink/0",
        CheerFrame => "cheer/0",
        _ => $"{clips[index / UnitClip.FrameCount].Name}/{index % UnitClip.FrameCount}",
    };
}
