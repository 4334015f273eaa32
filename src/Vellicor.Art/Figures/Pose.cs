using System.Numerics;

namespace Vellicor.Art;

/// <summary>How a body holds itself at one moment. Angles are in degrees: limbs hang down at 0 and weapons point up; + is forward.</summary>
/// <param name="Body">Hip moved by x and y, lean of the back, turn of the head.</param>
/// <param name="Near">The arm that is turned to us: upper arm, forearm, what it holds.</param>
/// <param name="Far">The other arm.</param>
/// <param name="Legs">Near thigh and shin, far thigh and shin.</param>
/// <param name="Cloth">Swing of cape and hair, draw of the bow (below 0: no arrow), breath.</param>
readonly record struct Pose(Vector4 Body, Vector3 Near, Vector3 Far, Vector4 Legs, Vector3 Cloth)
{
    public static Pose Lerp(Pose from, Pose to, float share) => new(
        Vector4.Lerp(from.Body, to.Body, share), Vector3.Lerp(from.Near, to.Near, share), Vector3.Lerp(from.Far, to.Far, share),
        Vector4.Lerp(from.Legs, to.Legs, share), Vector3.Lerp(from.Cloth, to.Cloth, share));
}
