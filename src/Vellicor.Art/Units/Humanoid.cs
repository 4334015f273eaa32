using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Draws heroes, villagers and all monsters that stand on two legs or ride: one body, dressed by its <see cref="UnitLook"/> and moved by its
/// <see cref="Stance"/>. The parts are added from the back to the front. The hip is the origin; "near" is the side turned to us, "far" the other one.
/// </summary>
sealed partial class Humanoid
{
    /// <summary>The y coordinate of the hip while the body stands still. The ground is at y = 0.</summary>
    const float StandingHipY = -23f;

    /// <summary>How far above the ground hovering bodies float.</summary>
    const float HoveringHeight = 6f;

    /// <summary>Scale of riders, who are smaller than bodies on foot.</summary>
    const float RiderScale = 0.86f;

    /// <summary>The x coordinate of a rider's hip: riders sit a little behind the middle of their animal.</summary>
    const float RiderHipX = -4f;

    const float BoneWidth = 4.4f;

    const float HipToNeckX = 1.2f;
    const float HipToNeckY = -21.5f;
    const float DefaultHeadScale = 0.93f;

    /// <summary>The crescent that a swung weapon leaves in the air, in the notation of <see cref="ShapeExpression"/>.</summary>
    const string BlowTrailOutline = "-22,-46! 4,-53 30,-44 46,-22 47,4 34,30! 39,4 35,-18 20,-36 2,-45";

    static readonly string[] polearms = ["spear", "halberd", "lance", "trident", "glaive"];
    static readonly string[] staffs = ["staff", "crook", "sunstaff", "crystal", "skull", "totem", "flag"];
    static readonly string[] heavyWeapons = ["greatsword", "greataxe", "hammer", "scythe"];

    readonly InkDrawing drawing;
    readonly UnitLook look;
    readonly AnimationClip clip;
    readonly float progress;    // of the animation, from 0 to 1

    readonly string race;
    readonly string torso;
    readonly string hat;
    readonly string stance;
    readonly bool isSkeleton;
    readonly bool isMounted;
    readonly bool isHovering;
    readonly float shoulderScale;
    readonly float armLengthScale;
    readonly float armWidth;

    readonly Pose pose;
    readonly SketchVariables variables;

    Humanoid(InkDrawing drawing, UnitLook look, AnimationClip clip, float progress)
    {
        this.drawing = drawing;
        this.look = look;
        this.clip = clip;
        this.progress = progress;

        bool isWoman = look.HasFeature("woman");
        race = look.GetForm("race", "human");
        isSkeleton = race == "skeleton";
        torso = look.GetForm("torso", isSkeleton ? "ribs" : "tunic");
        hat = look.GetForm("hat");
        isMounted = look.HasFeature("mount");
        isHovering = look.HasFeature("hovers") || torso == "ghost";
        shoulderScale = look.GetNumber("wide", isWoman ? 0.9f : 1.08f);
        armLengthScale = look.GetNumber("reach", 1f);
        float usualArmWidth = isWoman ? 7.6f : 8.8f;
        armWidth = isSkeleton ? BoneWidth : usualArmWidth * look.GetNumber("thick", 1f);

        stance = look.GetForm("stance", GetUsualStance(look));
        pose = Stance.Get(stance).GetPose(clip, progress);
        variables = new SketchVariables();
        SetColors();
        SetMeasuresAndConditions();
    }

    /// <summary>Whether this is the moment in which an attack hits.</summary>
    bool IsHitting => clip == AnimationClip.Attack && progress is > 0.42f and < 0.6f;

    bool IsArmoured => torso is "plate" or "scales";

    bool IsRobed => torso is "robe" or "dress";

    /// <param name="progress">Progress of the animation, from 0 to 1.</param>
    public static void AddTo(InkDrawing drawing, UnitLook look, AnimationClip clip, float progress)
    {
        var humanoid = new Humanoid(drawing, look, clip, progress);
        float size = look.GetNumber("size", 1f);
        drawing.AddTransformed(humanoid.AddBodyAndMount, scaleX: size, scaleY: size);
        bool isGhost = humanoid.torso == "ghost";
        if (isGhost)
        {
            drawing.Opacity = 0.9f;
            drawing.FadeHeight = 26f;
        }
    }

    /// <summary>The middle of the face while the body stands still, measured from the point between the feet.</summary>
    public static SKPoint GetFacePosition(UnitLook look)
    {
        const float neckToFaceX = 2f, neckToFaceY = -21f;
        float headScale = look.GetNumber("head", DefaultHeadScale);
        float hipToFaceX = HipToNeckX + look.GetNumber("headx", 0f) + neckToFaceX * headScale;
        float hipToFaceY = HipToNeckY + look.GetNumber("heady", 0f) + neckToFaceY * headScale;

        bool isRider = look.HasFeature("mount");
        SKPoint hip = isRider ? new SKPoint(RiderHipX, Mount.SaddleY) : new SKPoint(0f, GetHipYOnFoot(look));
        float scale = isRider ? RiderScale : 1f;
        var face = new SKPoint(hipToFaceX * scale + hip.X, hipToFaceY * scale + hip.Y);
        return face.Times(look.GetNumber("size", 1f));
    }

    static float GetHipYOnFoot(UnitLook look)
    {
        bool isHovering = look.HasFeature("hovers") || look.GetForm("torso") == "ghost";
        return isHovering ? StandingHipY - HoveringHeight : StandingHipY;
    }

    /// <summary>The stance that suits the weapons of a look.</summary>
    static string GetUsualStance(UnitLook look)
    {
        if (look.FarItem == "bow")
            return "bow";
        if (look.NearItem is "crossbow" or "musket")
            return "aim";
        if (polearms.Contains(look.NearItem))
            return "thrust";
        if (staffs.Contains(look.FarItem))
            return "staff";
        if (heavyWeapons.Contains(look.NearItem))
            return "heavy";
        if (look.NearItem.Length == 0)
            return "cast";
        return look.HasFeature("shield") ? "shield" : "slash";
    }

    void AddBodyAndMount()
    {
        const float hipMovementRatioInSaddle = 0.5f;
        if (isMounted)
        {
            Mount.AddTo(drawing, look, clip, progress);
            float riderHipY = Mount.GetSaddleY(clip, progress) + pose.HipY * hipMovementRatioInSaddle;
            drawing.AddTransformed(AddBody, pose.HipX + RiderHipX, riderHipY, scaleX: RiderScale, scaleY: RiderScale);
        }
        else
        {
            float hipY = StandingHipY + pose.HipY - (isHovering ? HoveringHeight : 0f);
            drawing.AddTransformed(AddBody, pose.HipX, hipY);
        }
        bool swingsWeapon = stance is "slash" or "shield" or "heavy";
        if (IsHitting && swingsWeapon)
            AddBlowTrail();
    }

    void AddBody()
    {
        string shield = look.GetForm("shield");
        bool hasBow = look.FarItem == "bow";
        bool hasShield = shield.Length > 0;
        bool isFarArmBehindBody = !hasBow && !hasShield;

        AddLeaning(AddThingsOnBack);
        if (isFarArmBehindBody)
            AddLeaning(() => AddArm(pose.FarUpperArmAngle, pose.FarForearmAngle, look.FarItem, pose.FarItemAngle, isNear: false));
        bool hasLegsUnderCloth = isHovering && (IsRobed || torso == "ghost");
        bool areLegsHidden = isMounted || hasLegsUnderCloth;
        if (!areLegsHidden)
        {
            AddLeg(hipX: 5f * shoulderScale, pose.FarThighAngle, pose.FarShinAngle, isNear: false);
            AddLeg(hipX: -5f * shoulderScale, pose.NearThighAngle, pose.NearShinAngle, isNear: true);
        }
        AddLeaning(AddTorso);
        AddLeaning(AddHeadOnNeck);
        AddLeaning(AddArmsInFrontOfBody);

        void AddArmsInFrontOfBody()
        {
            if (hasBow)
                AddFarArmWithBow();
            if (hasShield)
                AddFarArmWithShield(shield);
            AddArm(pose.NearUpperArmAngle, pose.NearForearmAngle, look.NearItem, pose.NearItemAngle, isNear: true);
            AddShoulderPlate();
        }
    }

    /// <summary>Adds the arm that holds a bow. When the body leans, the arm leans with it, and the bow tilts even further.</summary>
    void AddFarArmWithBow()
    {
        float additionalTilt = pose.LeanAngle;
        AddArm(pose.FarUpperArmAngle, pose.FarForearmAngle, look.FarItem, pose.FarItemAngle + additionalTilt, isNear: false);
    }

    /// <summary>Adds parts of the upper body, which leans and breathes.</summary>
    void AddLeaning(Action addParts) => drawing.AddTransformed(addParts, rotation: pose.LeanAngle, scaleY: 1f + pose.Breath);

    void AddThingsOnBack()
    {
        if (look.HasFeature("wings"))
            AddWings(look.GetForm("wings"));
        if (look.HasFeature("cape"))
        {
            bool isShort = look.HasFeature("short") || isMounted;
            float lowerEnd = isShort ? 13f : 21f;
            AddSketch("over/cape", new SketchVariables(variables).Set("foot", lowerEnd));
        }
        foreach (string item in (string[])["quiver", "pack", "shell"])
            if (look.HasFeature(item))
                AddSketch("over/" + item);
        AddBackHair();
    }

    void AddWings(string form)
    {
        const float farWingAngle = 34f;
        float maxBeatAngle = clip == AnimationClip.Idle ? 7f : 14f;
        float beatAngle = MathF.Sin(progress * MathF.Tau) * maxBeatAngle;
        var farWingVariables = new SketchVariables(variables) { FarSideDarkness = 0.15f };
        AddSketchAt(5f, -17f, "wings/" + form, farWingVariables, rotation: farWingAngle - beatAngle);
        AddSketchAt(-5f, -17f, "wings/" + form, variables, rotation: beatAngle);
    }

    void AddTorso()
    {
        AddSketch("torso/" + (torso == "dress" ? "robe" : torso));
        if (isMounted)
            AddLegOverSaddle();
        if (look.HasFeature("collar"))
            AddSketch("over/collar");
    }

    void AddShoulderPlate()
    {
        const float ratioOfArmRotation = 0.35f, maxRotation = 40f;
        string form = look.GetForm("shoulder", IsArmoured ? "round" : "");
        bool hasShoulderPlate = form.Length > 0;
        if (!hasShoulderPlate)
            return;

        SKPoint shoulder = GetShoulder(isNear: true);
        float armRotation = GetClockwiseRotation(pose.NearUpperArmAngle);
        float plateRotation = Math.Clamp(armRotation * ratioOfArmRotation, -maxRotation, maxRotation);
        AddSketchAt(shoulder.X - 0.6f, shoulder.Y - 0.6f, "over/" + form, variables, plateRotation);
    }

    /// <summary>Adds the bright trail that a swung weapon leaves in the air.</summary>
    void AddBlowTrail()
    {
        const float fadeStart = 0.52f;
        const float centerYOnFoot = -36f, centerYOnMount = -54f;
        float opacity = progress < fadeStart ? 0.85f : 0.4f;
        SKColor color = Color.FromHex("fffae8").WithOpacity(opacity);
        float centerY = isMounted ? centerYOnMount : centerYOnFoot;
        float scale = stance == "heavy" ? 1.25f : 1.08f;
        drawing.AddTransformed(AddTrail, x: 16f, centerY, scaleX: scale, scaleY: scale);

        void AddTrail() => drawing.Add(Paths.GetClosedPath(BlowTrailOutline), color, shadeDepth: 0f, lineWidth: 0f, isOutlined: false);
    }

    void AddSketch(string name) => AddSketch(name, variables);

    void AddSketch(string name, SketchVariables sketchVariables) => SketchBook.Find(name).AddTo(drawing, sketchVariables);

    void AddSketchAt(float x, float y, string name, SketchVariables sketchVariables, float rotation = 0f, float scale = 1f) =>
        drawing.AddTransformed(() => AddSketch(name, sketchVariables), x, y, rotation, scale, scale);
}
