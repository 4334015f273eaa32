using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Draws one picture of a battle landscape. Each object has its position in the whole landscape, so one that stands between two pictures continues in
/// both. Near its edges, a picture blends into the colours of its neighbours.
/// </summary>
sealed class BattlePainter(BattleStrip strip)
{
    /// <summary>Distance from the edge of a picture within which the colours of the neighbouring picture show through.</summary>
    const float BlendWidth = 130f;

    /// <summary>How far an object can reach to the left and to the right of its foot. The whole object can be twice as wide.</summary>
    const float MaxObjectWidth = 170f;

    const float Horizon = 270f;

    static readonly ObjectRow
        // An object can stand near every multiple of "distance". Its y coordinate lies between "foot" and "foot" + "depth", and its scale between the last two
        // columns.
        //                     seed object                                     distance            foot  depth  scale
        mountains          = new(6, GetMountains,                              144f,               268f, 6f,    0.8f, 1.5f),
        backRow            = new(1, scenery => scenery.BackRow,                52f,                264f, 7f,    0.62f, 0.84f),
        middleRow          = new(2, scenery => scenery.MiddleRow,              80f,                286f, 8f,    0.84f, 1.1f),
        hedgeRow           = new(3, scenery => scenery.HedgeRow,               29f,                298f, 5f,    1.3f, 1.9f),
        rowOnPictureEdges  = new(5, scenery => scenery.ObjectOnPictureEdge,  BattleStrip.Width,  322f, 8f,    1.65f, 1.75f);

    /// <summary>Draws the picture with the given index, its top left corner at the origin of the canvas.</summary>
    public void Draw(SKCanvas canvas, int pictureIndex)
    {
        using var pen = new Pen(canvas);
        float left = BattleStrip.Width * pictureIndex;
        canvas.ClipRect(new SKRect(0f, 0f, BattleStrip.Width, BattleStrip.Height));
        using (PushLandscapeCoordinates())
            DrawBehindMist(pen, left);
        DrawMist(pen, GetSceneryWithNeighbors(left));
        using (PushLandscapeCoordinates())
            DrawRow(pen, left, rowOnPictureEdges);
        DrawRaysAndDust(pen, strip.Pictures[pictureIndex], strip.GetName(pictureIndex));
        DarkenTopAndBottom(pen);

        SKAutoCanvasRestore PushLandscapeCoordinates() => pen.PushTransform(-left, 0f);
    }

    /// <summary>Draws the backdrop, the plants, the ground and small objects in coordinates of the landscape.</summary>
    void DrawBehindMist(Pen pen, float left)
    {
        DrawBlendedWithNeighbors(pen, left, scenery => BackdropPainter.Draw(pen, strip, scenery, left));
        foreach (ObjectRow row in (ObjectRow[])[mountains, backRow, middleRow, hedgeRow])
            DrawRow(pen, left, row);
        DrawBlendedWithNeighbors(pen, left, scenery => GroundPainter.Draw(pen, strip, scenery, left, Horizon));
        DrawSmallObjects(pen, left);
    }

    /// <summary>The sceneries of the picture that begins at the given left edge and of its neighbours.</summary>
    (Scenery Previous, Scenery Current, Scenery Next) GetSceneryWithNeighbors(float left)
    {
        float right = left + BattleStrip.Width;
        return (strip.GetScenery(left - 1f), strip.GetScenery(left + 1f), strip.GetScenery(right + 1f));
    }

    /// <summary>
    /// Draws a layer in the colours of this picture, and near its left and right edge also in those of the neighbouring pictures. At the edge itself,
    /// both have the same weight, so that the change can't be seen.
    /// </summary>
    void DrawBlendedWithNeighbors(Pen pen, float left, Action<Scenery> draw)
    {
        float right = left + BattleStrip.Width;
        var scenery = GetSceneryWithNeighbors(left);
        draw(scenery.Current);
        if (scenery.Previous != scenery.Current)
            DrawFadingOutFromHalfOpacity(pen, startX: left, endX: left + BlendWidth, () => draw(scenery.Previous));
        if (scenery.Next != scenery.Current)
            DrawFadingOutFromHalfOpacity(pen, startX: right, endX: right - BlendWidth, () => draw(scenery.Next));
    }

    /// <summary>Draws something that is half transparent at `startX`, fades out towards `endX`, and is invisible from there on.</summary>
    static void DrawFadingOutFromHalfOpacity(Pen pen, float startX, float endX, Action draw)
    {
        var area = new SKRect(MathF.Min(startX, endX), 0f, MathF.Max(startX, endX), BattleStrip.Height);
        pen.Canvas.SaveLayer(area, null);
        pen.Canvas.ClipRect(area);
        draw();
        SKColor[] colors = [SKColors.White.WithOpacity(0.5f), SKColors.White.WithOpacity(0f)];
        using SKShader fade = SKShader.CreateLinearGradient(new SKPoint(startX, 0f), new SKPoint(endX, 0f), colors, SKShaderTileMode.Clamp);
        using var mask = new SKPaint { BlendMode = SKBlendMode.DstIn, Shader = fade };
        pen.Canvas.DrawRect(area, mask);
        pen.Canvas.Restore();
    }

    /// <summary>
    /// Draws the objects of a row that can be seen in this picture, including those that stand in a neighbouring picture and reach into this one.
    /// </summary>
    void DrawRow(Pen pen, float left, ObjectRow row)
    {
        int objectCount = (int)MathF.Round(strip.Length / row.Distance);
        int firstVisible = (int)((left - MaxObjectWidth) / row.Distance) - 1;
        float lastVisible = (left + BattleStrip.Width + MaxObjectWidth) / row.Distance;
        for (int i = firstVisible; i <= lastVisible; i++)
        {
            string seedOfRow = $"{row.Seed}";
            SeededRandom random = strip.CreateRandom(seedOfRow, i, repeatsAfter: objectCount);
            DrawObjectOfRow(pen, row, position: i * row.Distance, random);
        }
    }

    /// <summary>Draws the object that stands at a position of a row. Where the plants aren't dense, the position may also stay empty.</summary>
    void DrawObjectOfRow(Pen pen, ObjectRow row, float position, SeededRandom random)
    {
        const float offsetFromPictureEdge = 4f;
        bool standsOnPictureEdge = row == rowOnPictureEdges;
        float offset = standsOnPictureEdge ? offsetFromPictureEdge : random.NextFloat(-0.3f, 0.3f) * row.Distance;
        float x = position + offset;
        SceneryObject sceneryObject = standsOnPictureEdge ? GetObjectOnPictureEdge(x) : row.GetObject(strip.GetScenery(x));
        float footY = row.MinFoot + random.NextFloat(0f, row.Depth);
        float scale = random.NextFloat(row.MinScale, row.MaxScale);
        if (sceneryObject.Kind == LandscapeObject.None)
            return;
        bool staysEmpty = !random.NextBool(sceneryObject.Density);
        if (staysEmpty)
            return;

        bool isLowRow = row == hedgeRow;
        if (isLowRow)
            scale *= LandscapeObjects.GetScaleAsLowObject(sceneryObject.Kind);
        bool isMirrored = sceneryObject.Kind != LandscapeObject.Mountain && random.NextBool(0.5f);
        using (pen.PushTransform(x, footY, scale, isMirrored: isMirrored))
            LandscapeObjects.Draw(pen, sceneryObject.Kind, sceneryObject.Colors, crownIndex: random.NextInt(LandscapeObjects.CrownCount));
    }

    /// <summary>
    /// The object that stands where two pictures meet, so that each picture shows half of the object. If both sceneries have the same kind of object there, its
    /// colours are mixed from both sceneries.
    /// </summary>
    SceneryObject GetObjectOnPictureEdge(float x)
    {
        SceneryObject left = strip.GetScenery(x - 0.1f * BattleStrip.Width).ObjectOnPictureEdge;
        SceneryObject right = strip.GetScenery(x).ObjectOnPictureEdge;
        if (left.Kind != right.Kind)
            return right;
        return right with { Colors = ObjectColors.Mix(left.Colors, right.Colors, 0.5f) };
    }

    /// <summary>The distant mountains of a scenery, whose colours are mixed with those of the sky.</summary>
    static SceneryObject GetMountains(Scenery scenery)
    {
        bool hasMountains = scenery.SummitColor.Alpha > 0;
        if (!hasMountains)
            return SceneryObject.None;

        SKColor hillColor = scenery.BackdropColors.Far;
        var colors = new ObjectColors
        {
            Body = Color.Mix(hillColor, scenery.SkyColors.Horizon, 0.3f),
            Shade = Color.Mix(hillColor, scenery.SkyColors.Middle, 0.35f),
            Highlight = scenery.SummitColor.WithOpacity(0.7f),
        };
        return new SceneryObject(LandscapeObject.Mountain, colors, Density: 0.75f);
    }

    /// <summary>Draws grass and small things behind and in front of the fighters, but never among them.</summary>
    void DrawSmallObjects(Pen pen, float left)
    {
        const float distance = 15f, frontTop = 456f, frontBottom = 540f, backTop = 300f, backBottom = 318f;
        const float chanceInFront = 0.62f, scaleBehind = 0.62f;
        foreach ((int i, SeededRandom random) in strip.CreateRandomForEachObject("small", distance, left, right: left + BattleStrip.Width))
        {
            bool isInFront = random.NextBool(chanceInFront);
            float x = i * distance + random.NextFloat(-7f, 7f);
            float y = isInFront ? random.NextFloat(frontTop, frontBottom) : random.NextFloat(backTop, backBottom);
            float scaleInFront = 0.9f + (y - frontTop) / 200f;
            float scale = isInFront ? scaleInFront : scaleBehind;
            using (pen.PushTransform(x, y, scale, isMirrored: random.NextBool(0.5f)))
                DrawSmallObject(pen, strip.GetScenery(x), isInFront, random);
        }
    }

    /// <summary>Draws a small object of the scenery that is chosen by chance. If none is chosen, draws grass where it grows.</summary>
    static void DrawSmallObject(Pen pen, Scenery scenery, bool isInFront, SeededRandom random)
    {
        SceneryObject? sceneryObject = scenery.SmallObjects.Length > 0 ? random.Pick(scenery.SmallObjects) : null;
        if (sceneryObject is not null && random.NextBool(sceneryObject.Density))
        {
            using (pen.PushTransform(0f, 0f, LandscapeObjects.GetScaleAsLowObject(sceneryObject.Kind)))
                LandscapeObjects.Draw(pen, sceneryObject.Kind, sceneryObject.Colors, crownIndex: random.NextInt(LandscapeObjects.CrownCount));
            return;
        }

        bool hasGrass = scenery.GrassColor.Alpha > 0;
        if (!hasGrass)
            return;
        SKColor grassInFront = Color.Mix(scenery.GrassColor, scenery.GroundColors.Near, 0.3f);
        LandscapeObjects.DrawGrass(pen, isInFront ? grassInFront : scenery.GrassColor);
    }

    /// <summary>Draws the mist above the horizon. At the edge between two pictures, its colour lies halfway between those of both.</summary>
    static void DrawMist(Pen pen, (Scenery Previous, Scenery Current, Scenery Next) sceneries)
    {
        const float top = 190f, bottom = 322f, opacity = 0.32f;
        const float blendRatio = BlendWidth / BattleStrip.Width;
        SKColor color = sceneries.Current.LightColor;
        SKColor leftColor = Color.Mix(color, sceneries.Previous.LightColor, 0.5f);
        SKColor rightColor = Color.Mix(color, sceneries.Next.LightColor, 0.5f);

        using SKShader opacities = Pen.CreateVerticalGradient(top, bottom,
            (0f, SKColors.White.WithOpacity(0f)), (0.55f, SKColors.White.WithOpacity(opacity)), (1f, SKColors.White.WithOpacity(0f)));
        using SKShader colors = SKShader.CreateLinearGradient(SKPoint.Empty, new SKPoint(BattleStrip.Width, 0f),
            [leftColor, color, color, rightColor], [0f, blendRatio, 1f - blendRatio, 1f], SKShaderTileMode.Clamp);
        using SKShader mist = CreateWithOpacities(colors, opacities);
        using SKPath area = Paths.CreateBox(0f, top, BattleStrip.Width, bottom - top, radius: 0f);
        pen.Fill(area, mist);
    }

    /// <summary>A shader with the colours of the first one and the alpha values of the second.</summary>
    static SKShader CreateWithOpacities(SKShader colors, SKShader opacities) => SKShader.CreateCompose(opacities, colors, SKBlendMode.SrcIn);

    /// <summary>Draws rays of light and shining dust. Both keep away from the left and right edge, where they would be cut off.</summary>
    static void DrawRaysAndDust(Pen pen, Scenery scenery, string pictureName)
    {
        const int dustCount = 26;
        var random = new SeededRandom(pictureName + " light");
        DrawRays(pen, scenery, random);
        for (int i = 0; i < dustCount; i++)
        {
            float x = random.NextFloat(90f, 630f);
            float y = random.NextFloat(90f, 420f);
            float radius = random.NextFloat(1.1f, 3.1f);
            float haloRadius = radius * 2.6f;
            pen.FillOval(x, y, haloRadius, haloRadius, scenery.LightColor.WithOpacity(0.15f));
            pen.FillOval(x, y, radius, radius, scenery.LightColor.Lighten(0.5f).WithOpacity(0.8f));
        }
    }

    static void DarkenTopAndBottom(Pen pen)
    {
        SKColor shade = Color.FromHex("0C1322");
        pen.FillGradient(new SKRect(0f, 0f, BattleStrip.Width, BattleStrip.Height),
            (0f, shade.WithOpacity(0.5f)), (0.22f, shade.WithOpacity(0f)), (0.8f, shade.WithOpacity(0f)), (1f, shade.WithOpacity(0.55f)));
    }

    /// <summary>Draws three soft rays that fall from the upper edge to the left.</summary>
    static void DrawRays(Pen pen, Scenery scenery, SeededRandom random)
    {
        const int rayCount = 3;
        const float bottom = 420f;
        float slant = random.NextFloat(-190f, -60f);
        using SKShader light = Pen.CreateVerticalGradient(0f, bottom,
            (0f, scenery.LightColor.WithOpacity(scenery.RayOpacity * 0.8f)), (1f, scenery.LightColor.WithOpacity(0f)));
        using SKMaskFilter blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4f);
        using var paint = new SKPaint { IsAntialias = true, BlendMode = SKBlendMode.Screen, Shader = light, MaskFilter = blur };
        for (int i = 0; i < rayCount; i++)
        {
            float topX = 360f + 95f * i + random.NextFloat(-20f, 20f);
            float topWidth = random.NextFloat(30f, 62f);
            float slantOfRay = slant * (1f - 0.35f * i);    // the rays spread: the left one is slanted most
            using SKPath ray = CreateRay(topX, topWidth, bottomX: topX + slantOfRay, bottom);
            pen.Canvas.DrawPath(ray, paint);
        }
    }

    /// <summary>A ray of light that begins above the picture. It ends at the y coordinate `bottom`, and is about twice as wide there as at its top.</summary>
    static SKPath CreateRay(float topX, float topWidth, float bottomX, float bottom)
    {
        const float top = -20f;
        float bottomWidth = topWidth * 2.1f;
        using var outline = new SKPathBuilder();
        outline.AddPoly([new(topX, top), new(topX + topWidth, top), new(bottomX + bottomWidth, bottom), new(bottomX, bottom)], close: true);
        return outline.Detach();
    }
}
