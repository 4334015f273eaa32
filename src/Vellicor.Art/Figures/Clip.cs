namespace Vellicor.Art;

/// <summary>The movements of a figure.</summary>
enum Clip
{
    Idle,
    Walk,
    Attack,
}
