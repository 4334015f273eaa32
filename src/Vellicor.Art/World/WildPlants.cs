using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The trees, bushes, flowers and stones of a region of the map. Trees stand in groves with meadows between them. They keep off roads, rivers and buildings,
/// and off the spots of dungeons, of workers and of their goods.
/// </summary>
sealed class WildPlants
{
    const int TriedTreesPerPage = 1500, TriedSmallObjectsPerPage = 420;
    const int VariantCount = 12;
    const float MinTreeDistance = 29f;

    /// <summary>Seeds of the noise that chooses where groves, pines and flowers grow.</summary>
    const int GroveSeed = 3, PineSeed = 9, FlowerSeed = 21;

    static readonly SKColor shadowColor = Color.FromHex("142C2C"), emberColor = Color.FromHex("FFB04A"), flowerCenterColor = Color.FromHex("F0AF3C");

    readonly MapRegion region;
    readonly IReadOnlyList<SKPoint> bossSpots;
    readonly SeededRandom random;
    readonly List<SKPoint> feetOfTrees = [];
    readonly List<(float FootY, Action<Pen> Draw)> trees = [];

    /// <param name="bossSpots">The positions of the stage bosses, which also stay free.</param>
    public WildPlants(MapRegion region, IReadOnlyList<SKPoint> bossSpots)
    {
        this.region = region;
        this.bossSpots = bossSpots;
        random = new SeededRandom(region.Name + " wilds");
        for (int i = 0; i < TriedTreesPerPage * region.Pages.Count; i++)
            AddTreeIfItFits(CreateRandomTree());
    }

    /// <summary>
    /// The trees, each as the y coordinate of its foot and the method that draws it. They are sorted by this coordinate together with the buildings, so that
    /// the front ones cover those behind them.
    /// </summary>
    public IReadOnlyList<(float FootY, Action<Pen> Draw)> Trees => trees;

    /// <summary>A tree that may be planted.</summary>
    /// <param name="PineRandomness">A random number from 0 to 1 that helps to decide whether the tree is a pine.</param>
    /// <param name="RequiredGroveDensity">How dense a grove must be for this tree to grow there.</param>
    readonly record struct RandomTree(SKPoint Foot, float Scale, float PineRandomness, int Variant, float RequiredGroveDensity);

    RandomTree CreateRandomTree() => new(
        Foot: new SKPoint(random.NextFloat(-20f, 720f), random.NextFloat(region.Top - 10f, MapRegion.Bottom + 60f)),
        Scale: random.NextFloat(0.56f, 0.74f),
        PineRandomness: random.NextFloat(0f, 1f),
        Variant: random.NextInt(VariantCount),
        RequiredGroveDensity: random.NextFloat(0.36f, 0.6f));

    /// <summary>Adds a tree if it stands in a grove and covers nothing.</summary>
    void AddTreeIfItFits(RandomTree tree)
    {
        const float groveFlatness = 1.3f;    // groves are wider than high
        SKPoint foot = tree.Foot;
        float groveDensity = Noise.GetHeight(foot.X, foot.Y * groveFlatness, cellSize: 105f, GroveSeed);
        bool isInGrove = groveDensity > tree.RequiredGroveDensity;
        if (!isInGrove || !IsFreeForTree(foot))
            return;

        Land land = region.GetLand(foot.Y);
        bool isPine = IsPine(foot, land, tree.PineRandomness);
        feetOfTrees.Add(foot);
        trees.Add((foot.Y, pen => DrawTree(pen, land, foot, tree.Scale, isPine, tree.Variant)));
    }

    /// <summary>Whether the tree at a point is a pine. Pines stand together, so this depends mostly on the point and only a little on chance.</summary>
    /// <param name="randomness">A random number from 0 to 1.</param>
    static bool IsPine(SKPoint foot, Land land, float randomness)
    {
        float noise = Noise.GetHeight(foot.X, foot.Y, cellSize: 150f, PineSeed);
        float maxForPines = 0.2f + land.PineRatio * 0.6f;
        return noise * 0.7f + randomness * 0.3f < maxForPines;
    }

    /// <summary>Whether a tree can stand at a point without covering anything with its trunk or its crown.</summary>
    bool IsFreeForTree(SKPoint foot)
    {
        const float crownHeight = 42f, trunkDistance = 34f, crownDistance = 36f;
        return IsFree(foot, trunkDistance)
            && IsFree(foot with { Y = foot.Y - crownHeight }, crownDistance)
            && !feetOfTrees.Any(otherFoot => GetDistanceWithWeightedHeight(otherFoot, foot) < MinTreeDistance);
    }

    static void DrawTree(Pen pen, Land land, SKPoint foot, float scale, bool isPine, int variant)
    {
        // The variants, from 0 to 11, with which another kind of object begins. In snow, pines come first, then boulders, then bare trees; in ash, boulders
        // come first, then bare trees.
        const int firstBoulderInSnow = 5, firstBareTreeInSnow = 8, firstBareTreeInAsh = 4;

        // Every second variant is mirrored, and the colours repeat after 3 and 5 variants, so that neighbouring trees rarely look the same.
        bool isMirrored = variant % 2 == 0;
        SKColor tint = variant % 3 == 0 ? land.LightPatch : land.DarkPatch;
        float tintRatio = variant % 5 * 0.06f;
        ObjectColors usualColors = isPine ? land.PineColors : land.TreeColors;
        ObjectColors colors = usualColors.MixWith(tint, tintRatio);

        using var transform = pen.PushTransform(foot.X, foot.Y, scale, isMirrored: isMirrored);
        pen.FillOval(6, 1, radiusX: 32, radiusY: 10, shadowColor.WithOpacity(0.36f));
        switch (land.Climate)
        {
            case Climate.Forest:
                if (isPine)
                    LandscapeObjects.DrawPine(pen, colors);
                else
                    LandscapeObjects.DrawRoundTree(pen, colors, crownIndex: variant);
                break;
            case Climate.Snow:
                if (isPine || variant < firstBoulderInSnow)
                    LandscapeObjects.DrawPine(pen, colors, isSnowy: true);
                else if (variant < firstBareTreeInSnow)
                    LandscapeObjects.DrawBoulder(pen, land.TreeColors);
                else
                    LandscapeObjects.DrawBareTree(pen, land.TreeColors);
                break;
            case Climate.Ash:
                if (isPine)
                    LandscapeObjects.DrawStoneNeedles(pen, colors);
                else if (variant < firstBareTreeInAsh)
                    LandscapeObjects.DrawBoulder(pen, land.PineColors);
                else
                    LandscapeObjects.DrawBareTree(pen, colors);
                break;
        }
    }

    /// <summary>Draws grass, flowers, bushes and stones. They are flat enough to lie below everything else.</summary>
    public void DrawUndergrowth(Pen pen)
    {
        const float roadDistance = 21f, riverDistance = 27f;
        for (int i = 0; i < TriedSmallObjectsPerPage * region.Pages.Count; i++)
        {
            var foot = new SKPoint(random.NextFloat(0f, MapRegion.Width), random.NextFloat(region.Top, MapRegion.Bottom));
            float scale = random.NextFloat(0.4f, 0.72f);
            int randomNumberBelow20 = random.NextInt(20);
            bool isOnRoad = region.MainRoad.IsNear(foot, roadDistance);
            bool isOnRiver = region.Rivers.Any(river => river.IsNear(foot, riverDistance));
            if (isOnRoad || isOnRiver)
                continue;

            Land land = region.GetLand(foot.Y);
            using (pen.PushTransform(foot.X, foot.Y, scale))
                DrawSmallObject(pen, land, ChooseSmallObject(land, foot, randomNumberBelow20));
        }
    }

    /// <summary>Chooses what grows at a point. Flowers and bushes only grow at some points of a forest; elsewhere, nothing takes their place.</summary>
    /// <param name="randomNumberBelow20">A random number from 0 to 19.</param>
    SmallObject ChooseSmallObject(Land land, SKPoint foot, int randomNumberBelow20)
    {
        const float bushDistance = 26f;
        bool isForest = land.Climate == Climate.Forest;
        bool isAsh = land.Climate == Climate.Ash;
        return randomNumberBelow20 switch
        {
            <= 5 => isAsh ? SmallObject.Ember : SmallObject.Grass,
            <= 10 => SmallObject.Grass,
            <= 16 => isForest && IsFlowerMeadow(foot) ? SmallObject.Flower : SmallObject.None,
            17 => SmallObject.Boulder,
            18 => isForest && IsFree(foot, bushDistance) ? SmallObject.Bush : SmallObject.None,
            _ => SmallObject.None,
        };
    }

    static void DrawSmallObject(Pen pen, Land land, SmallObject smallObject)
    {
        switch (smallObject)
        {
            case SmallObject.Ember:
                pen.FillGlow(0, 0, radiusX: 9, radiusY: 7, emberColor.WithOpacity(0.85f));
                break;
            case SmallObject.Grass:
                SKColor grassColor = Color.Mix(land.LightPatch, land.TreeColors.Highlight, 0.3f);
                LandscapeObjects.DrawGrass(pen, grassColor.WithOpacity(0.85f));
                break;
            case SmallObject.Flower:
                LandscapeObjects.DrawFlower(pen, land.FlowerColor, flowerCenterColor);
                break;
            case SmallObject.Boulder:
                using (pen.PushTransform(0, 0, scale: 0.42f))
                    LandscapeObjects.DrawBoulder(pen, GetBoulderColors(land));
                break;
            case SmallObject.Bush:
                using (pen.PushTransform(0, 0, scale: 1.6f))
                    LandscapeObjects.DrawBush(pen, land.TreeColors);
                break;
        }
    }

    static bool IsFlowerMeadow(SKPoint point) => Noise.GetHeight(point.X, point.Y, cellSize: 80f, FlowerSeed) > 0.6f;

    static ObjectColors GetBoulderColors(Land land) => new()
    {
        Body = Color.Mix(land.Ground, Color.FromHex("A8A8B8"), 0.6f),
        Shade = Color.Mix(land.DarkPatch, Color.FromHex("5A5C72"), 0.6f),
        Highlight = Color.Mix(land.LightPatch, SKColors.White, 0.3f),
    };

    /// <summary>
    /// Whether a plant at a point of the map would cover nothing: no road, no river, no building, and no spot of a dungeon, a worker or his goods.
    /// </summary>
    /// <param name="distance">The distance that the plant must keep from the main road. It keeps about the same from side roads and rivers.</param>
    bool IsFree(SKPoint point, float distance) =>
        !IsNearRoadOrRiver(point, distance) && !region.Buildings.Any(building => IsNearBuilding(point, building)) && !IsNearSpot(point);

    bool IsNearRoadOrRiver(SKPoint point, float distanceFromMainRoad)
    {
        float distanceFromSideRoad = distanceFromMainRoad - 5f;    // side roads are narrower than the main road, and rivers are wider
        float distanceFromRiver = distanceFromMainRoad + 2f;
        return region.MainRoad.IsNear(point, distanceFromMainRoad)
            || region.SideRoads.Any(sideRoad => sideRoad.IsNear(point, distanceFromSideRoad))
            || region.Rivers.Any(river => river.IsNear(point, distanceFromRiver));
    }

    static bool IsNearBuilding(SKPoint point, MapBuilding building)
    {
        const float centerBelowFoot = 10f, additionalDistance = 6f;
        var center = new SKPoint(building.X, building.Y + centerBelowFoot);
        return SKPoint.Distance(center, point) < building.Building.ClearRadius + additionalDistance;
    }

    bool IsNearSpot(SKPoint point)
    {
        const float spotDistance = 40f, bossDistance = 60f;
        return region.Spots.Any(spot => GetDistanceWithWeightedHeight(new(spot.X, spot.Y), point) < spotDistance)
            || bossSpots.Any(spot => GetDistanceWithWeightedHeight(spot, point) < bossDistance);
    }

    /// <summary>A distance in which heights count more than widths, because trees cover what stands behind them.</summary>
    static float GetDistanceWithWeightedHeight(SKPoint first, SKPoint second)
    {
        const float heightWeight = 1.8f;
        float width = first.X - second.X;
        float height = first.Y - second.Y;
        return MathF.Sqrt(width * width + height * height * heightWeight);
    }

    enum SmallObject
    {
        None,
        Ember,
        Grass,
        Flower,
        Boulder,
        Bush,
    }
}
