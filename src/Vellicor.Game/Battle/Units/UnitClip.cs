namespace Vellicor.Game;

/// <summary>An animation clip of a unit's figure. Its speed influences the battle, because attacks take effect on a certain frame.</summary>
public sealed class UnitClip
{
    public const int FrameCount = 8;

    /// <summary>The frame on which an attack or a skill takes effect.</summary>
    public const int HitFrame = 4;

    public static readonly UnitClip Idle = new("idle", frameRate: 8f, isLooping: true);
    public static readonly UnitClip Walk = new("walk", frameRate: 6f, isLooping: true);
    public static readonly UnitClip Attack = new("attack", frameRate: 12f, isLooping: false);

    UnitClip(string name, float frameRate, bool isLooping)
    {
        Name = name;
        FrameRate = frameRate;
        IsLooping = isLooping;
    }

    /// <summary>The clip's name as it stands in the names of its pictures, such as "idle" in "Unit/Champion/idle".</summary>
    public string Name { get; }

    /// <summary>Frames per second. Units that attack often play the clip of their attack faster.</summary>
    public float FrameRate { get; }

    public bool IsLooping { get; }
}
