namespace Vellicor.Art;

/// <summary>The animations of units and villagers.</summary>
enum AnimationClip
{
    Idle,
    Walk,
    Attack,

    /// <summary>A single frame in which the unit stands still. Humanoids close their eyes.</summary>
    Blink,

    /// <summary>A single frame in which humanoids raise both arms, and beasts open their jaws.</summary>
    Cheer,
}
