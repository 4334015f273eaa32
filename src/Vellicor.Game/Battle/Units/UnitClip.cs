namespace Vellicor.Game;

/// <summary>What a figure does. How long it takes is a rule: a blow lands in the middle of its clip, drawn or not.</summary>
public sealed class UnitClip
{
    public const int FrameCount = 8;

    /// <summary>The frame on which an attack or a skill takes effect.</summary>
    public const int HitFrame = 4;

    public static readonly UnitClip
        //          name      frames/s
        Idle =   new("idle",   8f, loops: true),
        Walk =   new("walk",   6f, loops: true),
        Attack = new("attack", 12f, loops: false);

    UnitClip(string name, float rate, bool loops) => (Name, FrameRate, IsLooping) = (name, rate, loops);

    /// <summary>As the pictures are named.</summary>
    public string Name { get; }

    /// <summary>Frames a second, unless the unit is in a hurry.</summary>
    public float FrameRate { get; }

    public bool IsLooping { get; }
}
