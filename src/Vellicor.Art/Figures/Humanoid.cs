/*
 * Dresses and poses a two-legged figure and draws it into an InkDrawing. AddTo makes a short-lived
 * instance whose constructor reads the look, picks a stance, takes the pose for clip and time and
 * fills the scheme; Draw then places the hips, with a mount under them if there is one, and Body
 * paints the parts from back to front. Face works out the resting face without drawing, from the
 * same offsets that Draw and Body use. Coordinates start at the hips inside Body and at the ground
 * outside it, with negative Y upwards.
 */
using System.Numerics;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// People and whatever stands on two legs: one body that is dressed by its look and moved by its stance. It is drawn from the back to the front;
/// each limb hangs on a joint.
/// </summary>
sealed partial class Humanoid
{
    /// <summary>
    /// These three lists only choose a stance in StanceFor. Polearms and heavy weapons are looked
    /// up in the near hand, staffs in the far one.
    /// </summary>
    static readonly string[] polearms = ["spear", "halberd", "lance", "trident", "glaive"];
    static readonly string[] staffs = ["staff", "crook", "sunstaff", "crystal", "skull", "totem", "flag"];
    static readonly string[] heavyWeapons = ["greatsword", "greataxe", "hammer", "scythe"];

    /// <summary>
    /// Shrinks the rider to fit the mount. Draw and Face both apply it, so a portrait of a rider
    /// stays on the face.
    /// </summary>
    const float RiderScale = 0.86f;

    readonly InkDrawing figure;
    readonly UnitLook look;
    readonly SketchVariables scheme;
    readonly AnimationClip clip;
    readonly float time;
    readonly Pose pose;
    readonly string race, stance, torso, hat;
    readonly bool isSkeleton, isMounted, hovers;
    readonly float wide, thick, reach;

    /// <summary>
    /// The order matters: race gives isSkeleton, which gives the default torso; the stance gives
    /// the pose; Colors needs all the words; SetForms comes last because it writes into the scheme
    /// and reads the pose.
    /// </summary>
    Humanoid(InkDrawing figure, UnitLook look, AnimationClip clip, float time)
    {
        (this.figure, this.look, this.clip, this.time) = (figure, look, clip, time);
        bool isWoman = look.Has("woman");
        race = look.GetForm("race", "human");
        isSkeleton = race == "skeleton";
        hat = look.GetForm("hat");
        torso = look.GetForm("torso", isSkeleton ? "ribs" : "tunic");
        isMounted = look.Has("mount");
        hovers = look.Has("hovers") || torso == "ghost";
        wide = look.GetNumber("wide", isWoman ? 0.9f : 1.08f);
        // A skeleton's limbs are always 4.4 thick; the look's own factor applies only to bodies
        // with flesh.
        thick = isSkeleton ? 4.4f : (isWoman ? 7.6f : 8.8f) * look.GetNumber("thick", 1f);
        reach = look.GetNumber("reach", 1f);
        stance = look.GetForm("stance", StanceFor(look));
        pose = Stance.Get(stance).GetPose(clip, time);
        // The mouth is open through the whole cheer, but in an attack only between 0.36 and 0.7,
        // around the blow.
        scheme = Colors().Set("shouting", clip == AnimationClip.Cheer || clip == AnimationClip.Attack && time is > 0.36f and < 0.7f ? 1f : 0f)
            .Set("blinking", clip == AnimationClip.Blink ? 1f : 0f);
        SetForms();
    }

    /// <summary>The moment in which an attack hits.</summary>
    bool IsBlow => clip == AnimationClip.Attack && time is > 0.42f and < 0.6f;

    bool IsRobed => torso is "robe" or "dress";

    public static void AddTo(InkDrawing figure, UnitLook look, AnimationClip clip, float time)
    {
        var doll = new Humanoid(figure, look, clip, time);
        float size = look.GetNumber("size", 1f);
        // The size scales about 0,0 on the ground, so a bigger figure grows upwards and keeps its
        // footing.
        figure.AddTransformed(0f, 0f, 0f, size, size, doll.Draw);
        if (doll.torso == "ghost")
            (figure.Opacity, figure.FadeHeight) = (0.9f, 26f);
    }

    /// <summary>The middle of the face while the body stands still.</summary>
    public static SKPoint Face(UnitLook look)
    {
        // Must follow the numbers in Draw and Body: the neck at 1.2, -21.5, hips at -23 or -29
        // when hovering, the head's default scale of 0.93 and the rider's shift of -4. With
        // defaults the face is at (3.06, -64.03): -21.5 - 21 * 0.93 is -41.03, less 23 for the
        // hips.
        bool isMounted = look.Has("mount");
        float size = look.GetNumber("size", 1f), head = look.GetNumber("head", 0.93f), scale = isMounted ? RiderScale : 1f;
        float hip = isMounted ? Mount.Saddle : look.Has("hovers") || look.GetForm("torso") == "ghost" ? -29f : -23f;
        var face = new SKPoint(1.2f + look.GetNumber("headx", 0f) + 2f * head, -21.5f + look.GetNumber("heady", 0f) - 21f * head);
        return new SKPoint((face.X * scale + (isMounted ? -4f : 0f)) * size, (face.Y * scale + hip) * size);
    }

    /// <summary>
    /// The first match wins, so the order is a ranking. A sword with a staff in the far hand gives
    /// staff, a spear with a shield gives thrust, and only a lighter weapon with a shield reaches
    /// shield. An empty near hand means cast. A stance named in the look overrides all this.
    /// </summary>
    static string StanceFor(UnitLook look)
    {
        string near = look.GetForm("near"), far = look.GetForm("far");
        return far == "bow" ? "bow"
            : near is "crossbow" or "musket" ? "aim"
            : polearms.Contains(near) ? "thrust"
            : staffs.Contains(far) ? "staff"
            : heavyWeapons.Contains(near) ? "heavy"
            : near.Length == 0 ? "cast"
            : look.Has("shield") ? "shield"
            : "slash";
    }

    /// <summary>
    /// Places the hips and draws the body around them. A hovering figure sits 6 higher, but not
    /// when mounted, since the saddle then sets the height.
    /// </summary>
    void Draw()
    {
        float seat = -23f + pose.Body.Y - (hovers ? 6f : 0f), scale = 1f;
        if (isMounted)
        {
            // The mount is drawn by this call, so it must come before the body for the rider to
            // sit on top. The rider follows only half of the pose's own rise.
            seat = Mount.AddTo(figure, look, clip, time) + pose.Body.Y * 0.5f;
            scale = RiderScale;
        }
        figure.AddTransformed(pose.Body.X + (isMounted ? -4f : 0f), seat, 0f, scale, scale, Body);
        // The trail is drawn last, over everything, and only for stances that swing; thrusts,
        // shots and spells have none.
        if (IsBlow && stance is "slash" or "shield" or "heavy")
            Swoosh();
    }

    /// <summary>
    /// The order of the calls is the order of the layers. Legs are drawn outside Upright, so they
    /// neither lean nor stretch with the trunk and the feet keep their place.
    /// </summary>
    void Body()
    {
        string far = look.GetForm("far"), shield = look.GetForm("shield");
        Upright(Behind);
        Upright(() =>
        {
            // The far arm normally lies behind the trunk. A bow or a shield is held in front and
            // is drawn later instead; with a shield, another far item is not drawn at all.
            if (far != "bow" && shield.Length == 0)
                Arm(pose.Far, far, isNear: false);
        });
        // A mounted figure gets its one visible leg from SaddledLeg. A hovering robe or a ghost
        // has none, because the cloth ends in the air.
        if (!isMounted && !(hovers && (IsRobed || torso == "ghost")))
        {
            Leg(5f * wide, pose.Legs.Z, pose.Legs.W, isNear: false);
            Leg(-5f * wide, pose.Legs.X, pose.Legs.Y, isNear: true);
        }
        Upright(Trunk);
        // The head takes back 0.7 of the trunk's lean, so it stays nearly level: with a lean of 10
        // and no turn of its own it is tilted by only 3.
        Upright(() => At(1.2f + look.GetNumber("headx", 0f), -21.5f + look.GetNumber("heady", 0f), pose.Body.W - pose.Body.Z * 0.7f, look.GetNumber("head", 0.93f), Head));
        Upright(() =>
        {
            if (far == "bow")
                Arm(pose.Far with { Z = pose.Far.Z + pose.Body.Z }, far, isNear: false);
            if (shield.Length > 0)
                ShieldArm(shield);
            Arm(pose.Near, look.GetForm("near"), isNear: true);
            // The shoulder piece comes after the near arm in order to cover its joint.
            Shoulder();
        });
    }

    /// <summary>All that hangs on the back leans and breathes with it.</summary>
    void Upright(Action draw) => figure.AddTransformed(0f, 0f, pose.Body.Z, 1f, 1f + pose.Cloth.Z, draw);

    /// <summary>
    /// Wings come first and lie deepest, then cape, quiver, pack, shell and the hair behind, each
    /// over the one before.
    /// </summary>
    void Behind()
    {
        if (look.Has("wings"))
            Wings(look.GetForm("wings"));
        // The override is put into a new set built on the scheme, for this sketch alone. A short
        // cape, or one worn in the saddle, ends at 13 instead of 21.
        if (look.Has("cape"))
            Use("over/cape", new SketchVariables(scheme).Set("foot", look.Has("short") || isMounted ? 13f : 21f));
        if (look.Has("quiver"))
            Use("over/quiver");
        if (look.Has("pack"))
            Use("over/pack");
        if (look.Has("shell"))
            Use("over/shell");
        string hair = look.GetForm("hair");
        // Only styles with length have a part behind the head; hime borrows that of long hair. It
        // sits at the neck and swings at 0.8 of the cloth's movement.
        if (hair is "long" or "hime" or "pony" or "twin" or "bun")
            At(1.2f, -21.5f, 0f, 1f, () => Use("hairback/" + (hair == "hime" ? "long" : hair), new SketchVariables(scheme).Set("swing", pose.Cloth.X * 0.8f)));
    }

    /// <summary>A pair that beats.</summary>
    void Wings(string form)
    {
        // One beat for each run of the clip, half as wide when idle. The two wings turn against
        // each other: at time 0.25 in idle the near one is at 7 and the far one at 34 - 7 = 27.
        float beat = MathF.Sin(time * MathF.Tau) * (clip == AnimationClip.Idle ? 7f : 14f);
        At(5f, -17f, 34f - beat, 1f, () => Use("wings/" + form, new SketchVariables(scheme) { FarSideDarkness = 0.15f }));
        At(-5f, -17f, beat, 1f, () => Use("wings/" + form));
    }

    void Trunk()
    {
        // A dress is drawn with the sketch of the robe; the woman mark in the scheme is there to
        // tell them apart in other respects.
        Use("torso/" + (torso == "dress" ? "robe" : torso));
        if (isMounted)
            SaddledLeg();
        if (look.Has("collar"))
            Use("over/collar");
    }

    /// <summary>
    /// Plated bodies get a round piece unless the look names another. It turns by 0.35 of the upper
    /// arm's angle in the opposite sense: an arm at -60 turns it by 21, and the limit of 40 keeps
    /// it on the shoulder when the arm is raised high.
    /// </summary>
    void Shoulder()
    {
        string form = look.GetForm("shoulder", IsPlated ? "round" : "");
        if (form.Length > 0)
            At(-10.5f * wide - 0.6f, -19.1f, Math.Clamp(-pose.Near.X * 0.35f, -40f, 40f), 1f, () => Use("over/" + form));
    }

    /// <summary>The bright trail of a blow.</summary>
    void Swoosh()
    {
        float size = stance == "heavy" ? 1.25f : 1.08f;
        // Bright in the first part of the blow and faint from 0.52 on, so the trail dies away
        // before IsBlow ends at 0.6.
        SKColor color = Color.FromHex("fffae8").WithOpacity(time < 0.52f ? 0.85f : 0.4f);
        // Drawn outside Body, in ground coordinates, so the height for a rider has to be given
        // here by hand.
        At(16f, isMounted ? -54f : -36f, 0f, size, () =>
            figure.Add(Paths.GetClosedPath("-22,-46! 4,-53 30,-44 46,-22 47,4 34,30! 39,4 35,-18 20,-36 2,-45"), color, shadeDepth: 0f, lineWidth: 0f, isOutlined: false));
    }

    void At(float x, float y, float turn, float scale, Action draw) => figure.AddTransformed(x, y, turn, scale, scale, draw);

    /// <summary>
    /// Without colours of its own a sketch gets the shared scheme. Names are put together from a
    /// folder and a word of the look, so a new word in a look needs a sketch of that name.
    /// </summary>
    void Use(string sketch, SketchVariables? colors = null) => SketchBook.Find(sketch).AddTo(figure, colors ?? scheme);
}
