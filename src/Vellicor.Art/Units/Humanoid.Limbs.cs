using SkiaSharp;

namespace Vellicor.Art;

sealed partial class Humanoid
{
    const float UpperArmLength = 9.5f;
    const float ForearmLength = 9f;
    const float ThighLength = 8.8f;
    const float ShinLength = 8.6f;

    /// <summary>How much darker the far arm is than the near one, from 0 to 1.</summary>
    const float FarArmDarkness = 0.12f;

    /// <summary>How much darker the far leg is than the near one, from 0 to 1.</summary>
    const float FarLegDarkness = 0.15f;

    /// <summary>Weapons that are drawn a little larger than their sketches, so that they can be seen well.</summary>
    static readonly string[] enlargedItems = ["sword", "dagger", "scimitar", "katana", "axe", "mace", "cleaver", "sickle"];

    SKPoint GetShoulder(bool isNear) => new((isNear ? -10.5f : 10f) * shoulderScale, -18.5f);

    /// <summary>The colour of the arms, which depends on what the torso wears: that of sleeves, of bare skin, or of a skeleton's bones.</summary>
    SKColor GetArmColor() => torso switch
    {
        "plate" or "scales" => variables.GetColor("metal"),
        "mail" => Palette.GetColor("iron"),
        "bare" or "vest" => variables.GetColor("skin"),
        "leather" => variables.GetColor("cloth").Darken(0.12f),
        "ribs" => Palette.GetColor("bone"),
        _ => variables.GetColor("cloth"),
    };

    /// <param name="item">The sketch of the item in the hand; empty for none.</param>
    void AddArm(float upperArmAngle, float forearmAngle, string item, float itemAngle, bool isNear)
    {
        SKPoint shoulder = GetShoulder(isNear);
        (SKPoint elbow, SKPoint hand) = GetElbowAndHand(shoulder, upperArmAngle, forearmAngle);
        bool isArcher = look.FarItem == "bow";
        bool holdsBowstring = isNear && isArcher && pose.HasArrowOnBowstring;
        if (holdsBowstring)
            (elbow, hand) = GetArmOnBowstring(shoulder);

        if (IsRobed)
            AddWideSleeve(shoulder, elbow, hand, isNear);
        else if (isSkeleton)
            AddArmBones(shoulder, elbow, hand, isNear);
        else
            AddBareOrSleevedArm(shoulder, elbow, hand, isNear);
        if (item.Length > 0)
            AddItem(item, hand, itemAngle, isNear);
        AddHand(hand);
    }

    (SKPoint Elbow, SKPoint Hand) GetElbowAndHand(SKPoint shoulder, float upperArmAngle, float forearmAngle)
    {
        SKPoint elbow = shoulder + GetOffset(upperArmAngle, UpperArmLength * armLengthScale);
        SKPoint hand = elbow + GetOffset(forearmAngle, ForearmLength * armLengthScale);
        return (elbow, hand);
    }

    void AddHand(SKPoint center)
    {
        float radius = isSkeleton ? 3.4f : 4.5f;
        drawing.Add(Paths.CreateOval(center.X, center.Y, radius, radius), variables.GetColor("hand"), shadeDepth: 1.4f);
    }

    /// <summary>Adds the two bones of a skeleton's arm. If the skeleton wears sleeves, the bones have their colour.</summary>
    void AddArmBones(SKPoint shoulder, SKPoint elbow, SKPoint hand, bool isNear)
    {
        SKColor color = isNear ? GetArmColor() : GetArmColor().Darken(FarArmDarkness);
        AddBone(shoulder, elbow, armWidth, color);
        AddBone(elbow, hand, armWidth * 0.9f, color);
    }

    void AddBareOrSleevedArm(SKPoint shoulder, SKPoint elbow, SKPoint hand, bool isNear)
    {
        SKColor color = isNear ? GetArmColor() : GetArmColor().Darken(FarArmDarkness);
        drawing.Add(Paths.CreateBentBand([shoulder, elbow, hand], armWidth), color, shadeDepth: 2f);
        bool hasBracer = torso is not ("bare" or "fur" or "rags") || look.HasFeature("bracer");
        if (hasBracer)
            AddBracer(elbow, hand);
    }

    void AddBone(SKPoint start, SKPoint end, float width, SKColor color) =>
        drawing.Add(CreateStraightBand(start, end, width), color, shadeDepth: 1f);

    static SKPath CreateStraightBand(SKPoint start, SKPoint end, float width) =>
        Paths.CreateBentBand([start, Paths.GetMiddle(start, end), end], width);

    /// <summary>Adds the band of leather or metal around the forearm.</summary>
    void AddBracer(SKPoint elbow, SKPoint hand)
    {
        float forearmAngle = GetAngle(elbow, hand);
        SKPoint start = elbow + GetOffset(forearmAngle, length: 2.4f);
        SKPoint end = elbow + GetOffset(forearmAngle, length: 6.2f);
        SKPath outline = CreateStraightBand(start, end, armWidth + 1.4f);
        drawing.Add(outline, variables.GetColor("bracer"), shadeDepth: 1.6f);
    }

    /// <summary>Adds the sleeve of a robe, which ends in a wide cuff before the hand.</summary>
    void AddWideSleeve(SKPoint shoulder, SKPoint elbow, SKPoint hand, bool isNear)
    {
        const float farSleeveDarkness = 0.14f, elbowToCuff = 7.2f, cuffHalfWidth = 6.2f, hemHalfWidth = 7f;
        AddBareWrist(elbow, hand);

        float forearmAngle = GetAngle(elbow, hand);
        SKPoint acrossForearm = GetOffset(forearmAngle, length: 1f).GetPerpendicular();
        SKPoint middleOfCuff = elbow + GetOffset(forearmAngle, elbowToCuff);
        SKPath outline = CreateSleeveOutline(shoulder, middleOfCuff, acrossForearm.Times(cuffHalfWidth));
        SKColor color = isNear ? GetArmColor() : GetArmColor().Darken(farSleeveDarkness);
        DrawingPart sleeve = drawing.Add(outline, color, shadeDepth: 2f);

        SKPoint halfHem = acrossForearm.Times(hemHalfWidth);
        SKPath hem = Paths.CreateBentBand([middleOfCuff - halfHem, middleOfCuff, middleOfCuff + halfHem], width: 3.2f);
        sleeve.AddDetail(hem, variables.GetColor("trim"));
    }

    /// <summary>The outline of a sleeve that is round at the shoulder and square at the cuff.</summary>
    /// <param name="halfCuff">Leads from the middle of the cuff to one of its corners.</param>
    static SKPath CreateSleeveOutline(SKPoint shoulder, SKPoint middleOfCuff, SKPoint halfCuff)
    {
        SKPoint[] roundShoulder = [shoulder + new SKPoint(-4f, -2f), shoulder + new SKPoint(4f, -2f)];
        SKPoint[] squareCuff = [middleOfCuff - halfCuff, middleOfCuff + halfCuff];
        return Paths.CreateCurve([.. roundShoulder, .. squareCuff], isCorner: [false, false, true, true], isClosed: true);
    }

    /// <summary>Adds the thin piece of the arm that can be seen between a wide cuff and the hand.</summary>
    void AddBareWrist(SKPoint elbow, SKPoint hand)
    {
        SKPath wrist = CreateStraightBand(elbow, hand, width: 4.2f);
        drawing.Add(wrist, variables.GetColor("skin"), shadeDepth: 0f);
    }

    /// <summary>The near arm of an archer, whose hand holds the bowstring. The elbow follows from the distance between shoulder and hand.</summary>
    (SKPoint Elbow, SKPoint Hand) GetArmOnBowstring(SKPoint shoulder)
    {
        const float squaredUpperArmLength = 90f, minSquaredElbowToMiddle = 4f;
        const float foreshortening = 0.8f;    // the elbow points a little towards us
        SKPoint hand = GetHandOnBowstring();
        SKPoint middle = Paths.GetMiddle(shoulder, hand);

        // The shoulder, the elbow and the middle between shoulder and hand form a right-angled triangle. The upper arm is its longest side.
        float squaredShoulderToMiddle = SKPoint.DistanceSquared(hand, shoulder) / 4f;
        float squaredElbowToMiddle = MathF.Max(minSquaredElbowToMiddle, squaredUpperArmLength - squaredShoulderToMiddle);
        float elbowBelowMiddle = MathF.Sqrt(squaredElbowToMiddle) * foreshortening;
        SKPoint elbow = middle + new SKPoint(-2f, elbowBelowMiddle);
        return (elbow, hand);
    }

    /// <summary>The point at which the near hand of an archer holds the bowstring. It lies behind the bow, which the far hand holds.</summary>
    SKPoint GetHandOnBowstring()
    {
        SKPoint farShoulder = GetShoulder(isNear: false);
        (_, SKPoint handOnGrip) = GetElbowAndHand(farShoulder, pose.FarUpperArmAngle, pose.FarForearmAngle);
        float arrowAngle = pose.FarItemAngle * MathF.PI / 180f;
        var arrowDirection = new SKPoint(MathF.Cos(arrowAngle), MathF.Sin(arrowAngle));
        return handOnGrip + arrowDirection.Times(GetBowstringX());
    }

    /// <summary>Where the hand holds the bowstring, measured from the bow's grip; negative is towards the archer.</summary>
    float GetBowstringX()
    {
        const float restingX = -4f;
        const float fullDrawLength = 17f;
        return restingX - MathF.Max(0f, pose.BowDraw) * fullDrawLength;
    }

    /// <summary>Where the arrow ends, measured from the bow's grip: a drawn bow pulls the arrow back.</summary>
    float GetArrowTipX() => 20f - MathF.Max(0f, pose.BowDraw) * 6.8f;

    void AddItem(string item, SKPoint hand, float rotation, bool isNear)
    {
        string usualColor = item switch
        {
            "bow" => "brown",
            "staff" or "crystal" or "orb" or "wand" or "crook" or "sunstaff" or "skull" or "totem" => "cyan",
            _ => "steel",
        };
        string feature = isNear ? UnitLook.NearItemFeature : UnitLook.FarItemFeature;
        SKColor color = look.GetColor(feature, fallback: usualColor, index: UnitLook.ColorIndexAfterForm);
        SketchVariables itemVariables = new SketchVariables(variables)
            .Set("main", color)
            .Set("nock", GetBowstringX())
            .Set("tip", GetArrowTipX())
            .Set("arrow", pose.HasArrowOnBowstring)
            .Set("fired", IsHitting);
        float scale = enlargedItems.Contains(item) ? 1.14f : 1f;
        AddSketchAt(hand.X, hand.Y, "weapon/" + item, itemVariables, rotation, scale);
    }

    void AddFarArmWithShield(string form)
    {
        // The arm points towards the viewer, so it looks shorter than other arms.
        const float foreshortenedUpperArmLength = 9f;
        const float foreshortenedForearmLength = 7f;
        SKPoint shoulder = GetShoulder(isNear: false);
        SKPoint elbow = shoulder + GetOffset(pose.FarUpperArmAngle, foreshortenedUpperArmLength);
        SKPoint hand = elbow + GetOffset(pose.FarForearmAngle, foreshortenedForearmLength);
        drawing.Add(Paths.CreateBentBand([shoulder, elbow, hand], armWidth), GetArmColor().Darken(FarArmDarkness), shadeDepth: 2f);

        string colorOfClothes = look.GetForm("cloth", "blue");
        SketchVariables shieldVariables = new SketchVariables(variables)
            .Set("main", look.GetColor("shield", fallback: colorOfClothes, index: UnitLook.ColorIndexAfterForm))
            .Set("emblem", look.GetColor("shield", fallback: "white", index: UnitLook.SecondColorIndexAfterForm));
        AddSketchAt(hand.X + 1f, hand.Y, "shield/" + form, shieldVariables, rotation: 4f);
    }

    void AddLeg(float hipX, float thighAngle, float shinAngle, bool isNear)
    {
        var hip = new SKPoint(hipX, -1f);
        SKPoint knee = hip + GetOffset(thighAngle, ThighLength);
        SKPoint ankle = knee + GetOffset(shinAngle, ShinLength);
        if (isSkeleton)
            AddLegBones(hip, knee, ankle, footRotation: GetClockwiseRotation(shinAngle) * 0.5f);
        else
            AddLegInTrousers(hip, knee, ankle, footRotation: GetClockwiseRotation(shinAngle) * 0.6f, isNear);
    }

    void AddLegBones(SKPoint hip, SKPoint knee, SKPoint ankle, float footRotation)
    {
        SKColor bone = Palette.GetColor("bone");
        AddBone(hip, knee, BoneWidth, bone);
        AddBone(knee, ankle, 4f, bone);
        AddSketchAt(ankle.X, ankle.Y, "foot/bone", variables, footRotation);
    }

    void AddLegInTrousers(SKPoint hip, SKPoint knee, SKPoint ankle, float footRotation, bool isNear)
    {
        SKColor trousers = variables.GetColor("trousers");
        if (!isNear)
            trousers = trousers.Darken(FarLegDarkness);
        float width = look.HasFeature("woman") ? 7.6f : 9f;
        drawing.Add(Paths.CreateBentBand([hip, knee, ankle], width), trousers, shadeDepth: 2f);
        var bootVariables = new SketchVariables(variables) { FarSideDarkness = isNear ? 0f : FarLegDarkness };
        AddSketchAt(ankle.X, ankle.Y, "foot/boot", bootVariables, footRotation);
    }

    /// <summary>Adds the leg of a rider that hangs down on the near side of the saddle.</summary>
    void AddLegOverSaddle()
    {
        const float thighAngle = 52f;
        const float shinAngle = -4f;
        var hip = new SKPoint(-3f, -1f);
        SKPoint knee = hip + GetOffset(thighAngle, length: 9f);
        SKPoint ankle = knee + GetOffset(shinAngle, ShinLength);
        SKColor color = variables.GetColor(IsRobed ? "cloth" : "trousers");
        float legWidth = isSkeleton ? BoneWidth : 9f;
        drawing.Add(Paths.CreateBentBand([hip, knee, ankle], legWidth), color, shadeDepth: 2f);
        AddSketchAt(ankle.X, ankle.Y, "foot/boot", variables);
    }

    /// <summary>The rotation of a sketch that turns with a limb. Sketches are rotated clockwise, but a limb that rises forward turns the other way.</summary>
    static float GetClockwiseRotation(float limbAngle) => -limbAngle;

    /// <summary>The offset from one joint to the next. At an angle of 0 degrees, the limb hangs down, and with larger angles it rises forward.</summary>
    static SKPoint GetOffset(float angle, float length)
    {
        float radians = angle * MathF.PI / 180f;
        return new SKPoint(MathF.Sin(radians) * length, MathF.Cos(radians) * length);
    }

    /// <summary>The angle of a limb between two joints, in degrees; the opposite of <see cref="GetOffset"/>.</summary>
    static float GetAngle(SKPoint start, SKPoint end) => MathF.Atan2(end.X - start.X, end.Y - start.Y) * 180f / MathF.PI;
}
