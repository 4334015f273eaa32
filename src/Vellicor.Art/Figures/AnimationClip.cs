namespace Vellicor.Art;

/// <summary>The movements of a figure.</summary>
enum AnimationClip
{
    Idle,
    Walk,
    Attack,

    /// <summary>One picture: the first of the idle clip with closed eyes.</summary>
    Blink,

    /// <summary>One picture: both arms up.</summary>
    Cheer,
}
