using System.Numerics;

namespace Vellicor.Art;

/// <summary>
/// The pose of a <see cref="Humanoid"/> at one moment. Angles are in degrees. At 0, a limb hangs straight down and a weapon points straight up; larger angles
/// turn them forward.
/// </summary>
/// <param name="Body">Offset of the hip in x and y, lean of the back, rotation of the head.</param>
/// <param name="NearArm">Angles of the upper arm, the forearm and the held item, on the side turned to us.</param>
/// <param name="FarArm">The same angles on the side turned away.</param>
/// <param name="Legs">Angles of the near thigh, the near shin, the far thigh and the far shin.</param>
/// <param name="SecondaryMotion">Swing of cape and hair, how far the bow is drawn, and the breath.</param>
readonly record struct Pose(Vector4 Body, Vector3 NearArm, Vector3 FarArm, Vector4 Legs, Vector3 SecondaryMotion)
{
    public static Vector4 CreateBody(float hipX = 0f, float hipY = 0f, float leanAngle = 0f, float headAngle = 0f) => new(hipX, hipY, leanAngle, headAngle);

    public static Vector3 CreateArm(float upperArmAngle, float forearmAngle, float itemAngle = 0f) => new(upperArmAngle, forearmAngle, itemAngle);

    public static Vector4 CreateLegs(float nearThighAngle, float nearShinAngle, float farThighAngle, float farShinAngle) =>
        new(nearThighAngle, nearShinAngle, farThighAngle, farShinAngle);

    public static Vector3 CreateSecondaryMotion(float swing, float bowDraw = 0f, float breath = 0f) => new(swing, bowDraw, breath);

    public float HipX => Body.X;
    public float HipY => Body.Y;
    public float LeanAngle => Body.Z;
    public float HeadAngle => Body.W;

    public float NearUpperArmAngle => NearArm.X;
    public float NearForearmAngle => NearArm.Y;
    public float NearItemAngle => NearArm.Z;

    public float FarUpperArmAngle => FarArm.X;
    public float FarForearmAngle => FarArm.Y;
    public float FarItemAngle => FarArm.Z;

    public float NearThighAngle => Legs.X;
    public float NearShinAngle => Legs.Y;
    public float FarThighAngle => Legs.Z;
    public float FarShinAngle => Legs.W;

    /// <summary>How far cape and hair are blown backwards, in units of the drawing.</summary>
    public float Swing => SecondaryMotion.X;

    /// <summary>0 for a bow at rest, 1 for a drawn one. Below 0, no arrow lies on the string.</summary>
    public float BowDraw => SecondaryMotion.Y;

    public bool HasArrowOnBowstring => BowDraw >= 0f;

    /// <summary>How much taller the breath makes the upper body, as a ratio of its height.</summary>
    public float Breath => SecondaryMotion.Z;

    /// <summary>The pose between two others. A ratio of 0 gives the first pose, 1 the second.</summary>
    public static Pose Lerp(Pose start, Pose end, float ratio) => new(
        Vector4.Lerp(start.Body, end.Body, ratio),
        Vector3.Lerp(start.NearArm, end.NearArm, ratio),
        Vector3.Lerp(start.FarArm, end.FarArm, ratio),
        Vector4.Lerp(start.Legs, end.Legs, ratio),
        Vector3.Lerp(start.SecondaryMotion, end.SecondaryMotion, ratio));
}
