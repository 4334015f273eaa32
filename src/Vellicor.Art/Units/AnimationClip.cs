namespace Vellicor.Art;

/// <summary>The animations of units and villagers.</summary>
enum AnimationClip
{
    Idle,
    Walk,
    Attack,

    /// <summary>The first frame of the idle clip with closed eyes.</summary>
    Blink,

    /// <summary>A single frame with both arms up.</summary>
    Cheer,
}
