using System.Numerics;

namespace Vellicor.Art;

/// <summary>How a humanoid carries a kind of weapon and attacks with it.</summary>
/// <param name="Rest">The pose while nothing happens.</param>
/// <param name="WindUp">The weapon is swung back before the strike.</param>
/// <param name="Strike">The weapon hits.</param>
/// <param name="IsFullSwing">Whether the weapon goes on in a full circle after the strike, instead of returning the way it came.</param>
sealed record Stance(Pose Rest, Pose WindUp, Pose Strike, bool IsFullSwing = false)
{
    static readonly Vector4 firmLegs = new(-12f, -10f, 14f, 2f);
    static readonly Vector4 relaxedLegs = new(-7f, -5f, 9f, 2f);
    static readonly Vector4 lungingLegs = new(-40f, -36f, 38f, 4f);
    static readonly Vector4 steppingLegs = new(-22f, -5f, 26f, 2f);
    static readonly Vector3 still = default;
    static readonly Vector3 blownBack = new(12f, 0f, 0f);

    /// <summary>Stances by name. Each has three poses: at rest, before the strike, and at the strike. <see cref="Pose"/> explains their numbers.</summary>
    static readonly Dictionary<string, Stance> stances = new(StringComparer.Ordinal)
    {
        // The first row of each stance is the pose at rest, the second the one before the strike, the third the strike itself.
        //             body                   near arm                far arm                 legs                        swing, bow, breath
        ["slash"] = new(
            new Pose(new(0f, 0f, 2f, 0f),     new(-44f, 6f, -38f),    new(30f, 78f, 16f),     firmLegs,                   still),
            new Pose(new(-5f, 1f, -13f, 0f),  new(-140f, -170f, -62f), new(50f, 90f, 16f),    firmLegs,                   new(-4f, 0f, 0f)),
            new Pose(new(9f, 3f, 18f, 0f),    new(70f, 84f, 104f),    new(-30f, 10f, 16f),    lungingLegs,                new(16f, 0f, 0f)), IsFullSwing: true),
        ["shield"] = new(
            new Pose(new(0f, 0f, 2f, 0f),     new(-44f, 6f, -38f),    new(18f, 52f, 0f),      firmLegs,                   still),
            new Pose(new(-5f, 1f, -13f, 0f),  new(-140f, -170f, -62f), new(50f, 90f, 0f),     firmLegs,                   new(-4f, 0f, 0f)),
            new Pose(new(9f, 3f, 18f, 0f),    new(70f, 84f, 104f),    new(-30f, 10f, 0f),     lungingLegs,                new(16f, 0f, 0f)), IsFullSwing: true),
        ["heavy"] = new(
            new Pose(new(0f, 0f, 3f, 0f),     new(-46f, 8f, -52f),    new(18f, 58f, 0f),      new(-14f, -12f, 18f, 4f),   still),
            new Pose(new(-5f, 1f, -13f, 0f),  new(-140f, -170f, -62f), new(50f, 90f, 0f),     new(-14f, -12f, 18f, 4f),   new(-4f, 0f, 0f)),
            new Pose(new(9f, 3f, 18f, 0f),    new(70f, 84f, 104f),    new(-30f, 10f, 0f),     lungingLegs,                new(16f, 0f, 0f)), IsFullSwing: true),
        ["thrust"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-38f, 38f, 60f),    new(20f, 62f, 0f),      new(-12f, -12f, 16f, 2f),   still),
            new Pose(new(-5f, 0f, -8f, 0f),   new(-74f, 8f, 78f),     new(20f, 62f, 0f),      new(-12f, -12f, 16f, 2f),   still),
            new Pose(new(9f, 0f, 16f, 0f),    new(40f, 80f, 88f),     new(-20f, 20f, 0f),     new(-38f, -34f, 36f, 4f),   new(14f, 0f, 0f))),
        ["staff"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-30f, 18f, -38f),   new(52f, 74f, 4f),      relaxedLegs,                still),
            new Pose(new(-3f, 0f, -9f, 0f),   new(-60f, -30f, -60f),  new(112f, 140f, -14f),  relaxedLegs,                still),
            new Pose(new(4f, 0f, 11f, 0f),    new(50f, 92f, 70f),     new(66f, 86f, 30f),     steppingLegs,               blownBack)),
        ["cast"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-26f, 46f, -34f),   new(38f, 88f, 0f),      relaxedLegs,                still),
            new Pose(new(-2f, 0f, -10f, 0f),  new(-110f, -150f, 0f),  new(130f, 160f, 0f),    relaxedLegs,                still),
            new Pose(new(4f, 0f, 12f, 0f),    new(62f, 92f, 55f),     new(70f, 92f, 0f),      steppingLegs,               blownBack)),
        ["aim"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-14f, 88f, 97f),    new(30f, 84f, 0f),      new(-10f, -10f, 15f, 2f),   still),
            new Pose(new(1f, 0f, 3f, 0f),     new(-24f, 102f, 86f),   new(38f, 94f, 0f),      new(-12f, -12f, 18f, 2f),   still),
            new Pose(new(-4f, 0f, -9f, 0f),   new(-40f, 104f, 84f),   new(40f, 92f, 0f),      new(-14f, -14f, 20f, 4f),   blownBack)),
        ["bow"] = new(
            new Pose(new(0f, 0f, 0f, 0f),     new(-32f, 62f, 0f),     new(46f, 72f, 10f),     new(-10f, -10f, 15f, 2f),   new(0f, 0.45f, 0f)),
            new Pose(new(0f, 0f, -4f, 0f),    new(-32f, 62f, 0f),     new(70f, 84f, 2f),      new(-10f, -10f, 15f, 2f),   new(0f, 1.05f, 0f)),
            new Pose(new(-2f, 0f, -8f, 0f),   new(-92f, -60f, 0f),    new(70f, 84f, 2f),      new(-10f, -10f, 15f, 2f),   new(0f, -0.01f, 0f))),
    };

    public static Stance Get(string name) => stances[name];

    /// <param name="progress">Progress of the animation, from 0 to 1.</param>
    public Pose GetPose(AnimationClip clip, float progress) => clip switch
    {
        AnimationClip.Walk => GetWalkingPose(progress),
        AnimationClip.Attack => GetAttackPose(progress),
        AnimationClip.Cheer => GetCheeringPose(),
        _ => GetBreathingPose(progress),
    };

    Pose GetCheeringPose() => Rest with
    {
        Body = Pose.CreateBody(hipY: -1f, leanAngle: -5f, headAngle: -4f),
        NearArm = Pose.CreateArm(upperArmAngle: -158f, forearmAngle: -176f, itemAngle: -10f),
        FarArm = Pose.CreateArm(upperArmAngle: 112f, forearmAngle: 146f, itemAngle: 12f),
        SecondaryMotion = Pose.CreateSecondaryMotion(swing: 8f, bowDraw: -0.01f, breath: 0.02f),
    };

    Pose GetBreathingPose(float progress)
    {
        float breath = MathF.Sin(progress * MathF.Tau);
        return new Pose(
            Rest.Body + Pose.CreateBody(hipY: -0.5f, headAngle: -1.4f) * breath,
            Rest.NearArm + Pose.CreateArm(upperArmAngle: 3f, forearmAngle: 4f, itemAngle: 3f) * breath,
            Rest.FarArm + Pose.CreateArm(upperArmAngle: -2f, forearmAngle: 3f) * breath,
            Rest.Legs,
            Rest.SecondaryMotion + Pose.CreateSecondaryMotion(swing: 2.5f, breath: 0.018f) * breath);
    }

    Pose GetWalkingPose(float progress)
    {
        const float maxKneeBend = 38f;
        float nearLegForward = MathF.Sin(progress * MathF.Tau);    // from -1 to 1
        float farLegForward = -nearLegForward;
        float nearFootLift = MathF.Cos(progress * MathF.Tau);    // below 0 while the far foot is lifted
        float nearKneeBendBackward = maxKneeBend * MathF.Max(0f, nearFootLift);
        float farKneeBendBackward = maxKneeBend * MathF.Max(0f, -nearFootLift);
        Vector4 legs = Pose.CreateLegs(
            nearThighAngle: 32f * nearLegForward, nearShinAngle: 24f * nearLegForward - nearKneeBendBackward,
            farThighAngle: 32f * farLegForward, farShinAngle: 24f * farLegForward - farKneeBendBackward);

        // Each arm swings with the leg of the other side.
        Vector3 nearArmSwing = Pose.CreateArm(upperArmAngle: 12f, forearmAngle: 12f, itemAngle: 7f) * farLegForward;
        Vector3 farArmSwing = Pose.CreateArm(upperArmAngle: 9f, forearmAngle: 9f) * nearLegForward;
        return new Pose(
            Rest.Body + Pose.CreateBody(hipY: -2.6f * MathF.Abs(nearFootLift), leanAngle: 4f, headAngle: -2f),
            Rest.NearArm + nearArmSwing,
            Rest.FarArm + farArmSwing,
            legs,
            Rest.SecondaryMotion + Pose.CreateSecondaryMotion(swing: 10f + 4f * nearLegForward));
    }

    Pose GetAttackPose(float progress)
    {
        const float windUpLength = 0.34f, strikeStart = 0.36f, strikeLength = 0.12f, returnStart = 0.68f, returnLength = 0.3f;
        const float strikeShownFrom = 0.38f;    // later than its start, so that it seems to begin with a jerk
        if (progress < strikeShownFrom)
        {
            float windUpProgress = Interpolation.Smoothstep(progress / windUpLength);
            return Pose.Lerp(Rest, WindUp, windUpProgress);
        }
        if (progress < returnStart)
        {
            float strikeProgress = Interpolation.Smoothstep((progress - strikeStart) / strikeLength);
            return Pose.Lerp(WindUp, Strike, strikeProgress);
        }

        float returnProgress = Interpolation.Smoothstep((progress - returnStart) / returnLength);
        return Pose.Lerp(Strike, IsFullSwing ? GetRestAfterFullCircle() : Rest, returnProgress);
    }

    /// <summary>
    /// The pose of rest with the weapon turned by another 360 degrees. After a full swing, the weapon therefore completes its circle instead of moving back.
    /// </summary>
    Pose GetRestAfterFullCircle()
    {
        Vector3 fullCircleOfWeapon = Pose.CreateArm(upperArmAngle: 0f, forearmAngle: 0f, itemAngle: 360f);
        return Rest with { NearArm = Rest.NearArm + fullCircleOfWeapon };
    }
}
