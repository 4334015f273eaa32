/*
 * Builds arms, legs, sleeves and what the hands hold from joints computed out of the pose's
 * angles. Each limb starts at a fixed joint, Way adds one bone after another, and the outline is
 * laid through the points; held items, shields and feet are then placed at the last point. All
 * angles are in degrees from straight down, and a forearm or shin has its own absolute angle, not
 * one relative to the bone above. An archer's near arm is the exception: its hand is set by the
 * bow string and its elbow is worked out backwards.
 */
using System.Numerics;
using SkiaSharp;

namespace Vellicor.Art;

sealed partial class Humanoid
{
    /// <summary>
    /// Lengths of the bones in the body's own units, before the rider's scale and the look's size.
    /// Arms are also multiplied by reach.
    /// </summary>
    const float UpperArm = 9.5f, Forearm = 9f, Thigh = 8.8f, Shin = 8.6f;

    /// <summary>
    /// The near shoulder lies to the left and the far one to the right, and both move out with the
    /// width: at 1.08 the near one is at -11.34.
    /// </summary>
    SKPoint Shoulder(bool isNear) => new((isNear ? -10.5f : 10f) * wide, -18.5f);

    /// <summary>
    /// Armour and cloth decide what covers the arm; bare and vest leave the skin visible. It reads
    /// the finished scheme, so it cannot be used while Colors is running.
    /// </summary>
    SKColor Sleeve => torso switch
    {
        "plate" or "scales" => scheme.GetColor("metal"),
        "mail" => Palette.GetColor("iron"),
        "bare" or "vest" => scheme.GetColor("skin"),
        "leather" => scheme.GetColor("cloth").Darken(0.12f),
        "ribs" => Palette.GetColor("bone"),
        _ => scheme.GetColor("cloth"),
    };

    /// <summary>
    /// The angles are upper arm in X, forearm in Y and the turn of the item in Z. Parts are added
    /// from the sleeve to the item to the fist, so the fist closes over the handle.
    /// </summary>
    void Arm(Vector3 angles, string item, bool isNear)
    {
        SKPoint shoulder = Shoulder(isNear);
        SKPoint elbow = shoulder + Way(angles.X, UpperArm * reach), hand = elbow + Way(angles.Y, Forearm * reach);
        // A draw of 0 or more means that the near hand is on the string, and both joints from the
        // pose are replaced. Below 0 the hand is off the string and follows the pose.
        if (isNear && look.GetForm("far") == "bow" && pose.Cloth.Y >= 0f)
            (elbow, hand) = OnTheString(shoulder);
        SKColor sleeve = isNear ? Sleeve : Sleeve.Darken(0.12f);
        // Turns the forearm back into an angle as Way counts it, from the final points, because
        // OnTheString may have moved them away from angles.Y. A forearm pointing along +X gives
        // 90.
        float down = MathF.Atan2(hand.X - elbow.X, hand.Y - elbow.Y) * 180f / MathF.PI;
        if (IsRobed)
            WideSleeve(shoulder, elbow, hand, down, isNear ? Sleeve : Sleeve.Darken(0.14f));
        else if (isSkeleton)
        {
            // Two separate bones instead of one bent limb leave the joint visible. Middle adds the
            // third point, so a straight bone has the same three-point form as a bent arm.
            figure.Add(Paths.CreateLimb([shoulder, Middle(shoulder, elbow), elbow], thick), sleeve, shadeDepth: 1f);
            figure.Add(Paths.CreateLimb([elbow, Middle(elbow, hand), hand], thick * 0.9f), sleeve, shadeDepth: 1f);
        }
        else
        {
            figure.Add(Paths.CreateLimb([shoulder, elbow, hand], thick), sleeve, shadeDepth: 2f);
            if (torso is not ("bare" or "fur" or "rags") || look.Has("bracer"))
            {
                // The bracer is a short, thicker limb laid over the forearm from 2.4 to 6.2 units
                // below the elbow, so it turns with the arm.
                SKPoint from = elbow + Way(down, 2.4f), to = elbow + Way(down, 6.2f);
                figure.Add(Paths.CreateLimb([from, Middle(from, to), to], thick + 1.4f), scheme.GetColor("bracer"), shadeDepth: 1.6f);
            }
        }
        if (item.Length > 0)
            Hold(item, hand, angles.Z, isNear);
        float fist = isSkeleton ? 3.4f : 4.5f;
        figure.Add(Paths.CreateOval(hand.X, hand.Y, fist, fist), scheme.GetColor("hand"), shadeDepth: 1.4f);
    }

    /// <summary>The hand that draws a bow sits on its string; the elbow follows from the length of the arm.</summary>
    (SKPoint Elbow, SKPoint Hand) OnTheString(SKPoint shoulder)
    {
        // Repeats the chain of the far arm to find the hand that holds the bow; a change to how
        // Arm places that hand must be made here too.
        SKPoint bow = Shoulder(isNear: false) + Way(pose.Far.X, UpperArm * reach) + Way(pose.Far.Y, Forearm * reach);
        (float sin, float cos) = MathF.SinCos(pose.Far.Z * MathF.PI / 180f);
        // The string is pulled along the bow's own X axis, so the offset is turned with the bow.
        // At full draw and no turn the hand is 21 units to the left of the bow hand.
        float back = Nock(pose.Cloth.Y);
        SKPoint hand = bow + new SKPoint(cos * back, sin * back);
        float span = SKPoint.DistanceSquared(hand, shoulder);
        // The elbow hangs below the middle of shoulder and hand, by Pythagoras with an upper arm
        // of about 9.5 (90 is nearly its square). At a distance of 12 that is sqrt(90 - 36) * 0.8,
        // about 5.9. The floor of 4 keeps the root real when the hand is too far away and leaves
        // the elbow at least 1.6 low.
        SKPoint elbow = Middle(shoulder, hand) + new SKPoint(-2f, MathF.Sqrt(MathF.Max(4f, 90f - span / 4f)) * 0.8f);
        return (elbow, hand);
    }

    /// <summary>
    /// Place of the string on the bow's X axis: -4 at rest, -21 at a draw of 1. The hand and the
    /// bow sketch both use it, which keeps them together; a negative draw counts as rest.
    /// </summary>
    static float Nock(float draw) => -4f - MathF.Max(0f, draw) * 17f;

    /// <summary>
    /// The skin of the forearm is added first, so the sleeve hides all of it but the piece beyond
    /// the cuff.
    /// </summary>
    void WideSleeve(SKPoint shoulder, SKPoint elbow, SKPoint hand, float down, SKColor color)
    {
        SKPoint ahead = Way(down, 1f), cuff = elbow + Way(down, 7.2f);
        // A step across the forearm. For an arm hanging straight down, Aside(6.2) is (-6.2, 0), so
        // the outline runs left shoulder, right shoulder, right cuff, left cuff and does not cross
        // itself.
        SKPoint Aside(float width) => new(-ahead.Y * width, ahead.X * width);
        figure.Add(Paths.CreateLimb([elbow, Middle(elbow, hand), hand], 4.2f), scheme.GetColor("skin"), shadeDepth: 0f);
        SKPath outline = Paths.CreateCurve(
            [shoulder + new SKPoint(-4f, -2f), shoulder + new SKPoint(4f, -2f), cuff - Aside(6.2f), cuff + Aside(6.2f)],
            [false, false, true, true], isClosed: true);
        DrawingPart sleeve = figure.Add(outline, color, shadeDepth: 2f);
        sleeve.AddDetail(Paths.CreateLimb([cuff - Aside(7f), cuff, cuff + Aside(7f)], 3.2f), scheme.GetColor("trim"));
    }

    /// <summary>
    /// Draws the item in its own coordinates with the hand at 0,0.
    /// </summary>
    void Hold(string item, SKPoint hand, float turn, bool isNear)
    {
        // Small blades and clubs are enlarged a little. A bow must stay at 1: its string is scaled
        // with it, while OnTheString places the hand without this factor, so at 1.14 a full draw
        // would put the string at -23.9 and the hand at -21.
        float size = item is "sword" or "dagger" or "scimitar" or "katana" or "axe" or "mace" or "cleaver" or "sickle" ? 1.14f : 1f, draw = pose.Cloth.Y;
        SKColor color = look.GetColor(isNear ? "near" : "far", 1, item switch
        {
            "bow" => "brown",
            "staff" or "crystal" or "orb" or "wand" or "crook" or "sunstaff" or "skull" or "totem" => "cyan",
            _ => "steel",
        });
        // The bow's numbers are set for every item. At a draw of 1 the tip moves in from 20 to
        // 13.2 as the limbs bend; the arrow shows while the draw is not negative, and fired is 1
        // only during the blow.
        SketchVariables colors = new SketchVariables(scheme).Set("main", color)
            .Set("nock", Nock(draw)).Set("tip", 20f - MathF.Max(0f, draw) * 6.8f).Set("arrow", draw >= 0f ? 1f : 0f).Set("fired", IsBlow ? 1f : 0f);
        At(hand.X, hand.Y, turn, size, () => Use("weapon/" + item, colors));
    }

    /// <summary>
    /// Uses shorter, fixed bones and ignores reach and pose.Far.Z, so the shield keeps its slight
    /// turn of 4 degrees whatever the arm does.
    /// </summary>
    void ShieldArm(string form)
    {
        SKPoint shoulder = Shoulder(isNear: false), elbow = shoulder + Way(pose.Far.X, 9f), hand = elbow + Way(pose.Far.Y, 7f);
        figure.Add(Paths.CreateLimb([shoulder, elbow, hand], thick), Sleeve.Darken(0.12f), shadeDepth: 2f);
        // A shield without a colour takes the word for the cloth, or blue if there is none. The
        // emblem is the third word, after shape and colour.
        SketchVariables colors = new SketchVariables(scheme).Set("main", look.GetColor("shield", 1, look.GetForm("cloth", "blue"))).Set("emblem", look.GetColor("shield", 2, "white"));
        At(hand.X + 1f, hand.Y, 4f, 1f, () => Use("shield/" + form, colors));
    }

    /// <summary>
    /// Both angles count from straight down, so 0 and 0 give a straight leg. The foot is turned
    /// against the shin by a part of its angle: a shin at 20 turns the boot by -12.
    /// </summary>
    void Leg(float x, float thigh, float shin, bool isNear)
    {
        var hip = new SKPoint(x, -1f);
        SKPoint knee = hip + Way(thigh, Thigh), ankle = knee + Way(shin, Shin);
        if (isSkeleton)
        {
            SKColor bone = Palette.GetColor("bone");
            figure.Add(Paths.CreateLimb([hip, Middle(hip, knee), knee], 4.4f), bone, shadeDepth: 1f);
            figure.Add(Paths.CreateLimb([knee, Middle(knee, ankle), ankle], 4f), bone, shadeDepth: 1f);
            At(ankle.X, ankle.Y, shin * -0.5f, 1f, () => Use("foot/bone"));
            // Leaves before the trousers and boots, so a skeleton on foot shows bare bones under
            // whatever it wears.
            return;
        }
        SKColor trousers = scheme.GetColor("trousers");
        figure.Add(Paths.CreateLimb([hip, knee, ankle], look.Has("woman") ? 7.6f : 9f), isNear ? trousers : trousers.Darken(0.15f), shadeDepth: 2f);
        // The far leg and its boot are both darkened by 0.15, to set them apart from the near leg.
        At(ankle.X, ankle.Y, shin * -0.6f, 1f, () => Use("foot/boot", isNear ? null : new SketchVariables(scheme) { FarSideDarkness = 0.15f }));
    }

    /// <summary>The leg that hangs over the saddle.</summary>
    void SaddledLeg()
    {
        // The angles are fixed because the seat holds the leg: the thigh points forward at 52
        // degrees and the shin hangs almost straight, whatever the pose says.
        var hip = new SKPoint(-3f, -1f);
        SKPoint knee = hip + Way(52f, 9f), ankle = knee + Way(-4f, Shin);
        figure.Add(Paths.CreateLimb([hip, knee, ankle], isSkeleton ? 4.4f : 9f), scheme.GetColor(IsRobed ? "cloth" : "trousers"), shadeDepth: 2f);
        At(ankle.X, ankle.Y, 0f, 1f, () => Use("foot/boot"));
    }

    /// <summary>
    /// Sine goes to X and cosine to Y because angles count from straight down, with Y growing
    /// downwards: Way(0, 9) is (0, 9) and Way(90, 9) is (9, 0).
    /// </summary>
    static SKPoint Way(float angle, float length)
    {
        (float sin, float cos) = MathF.SinCos(angle * MathF.PI / 180f);
        return new SKPoint(sin * length, cos * length);
    }

    static SKPoint Middle(SKPoint a, SKPoint b) => new((a.X + b.X) / 2f, (a.Y + b.Y) / 2f);
}
