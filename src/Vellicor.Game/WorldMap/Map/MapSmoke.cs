using System.Numerics;

namespace Vellicor.Game;

/// <summary>The smoke that rises from chimneys in a region. The names of buildings are drawn over the smoke.</summary>
sealed class MapSmoke : Graphic
{
    /// <summary>The position of a chimney's top, from the middle of its building's lower edge.</summary>
    const float ChimneyX = 25f, ChimneyY = 86f;

    /// <summary>The names of the buildings with a chimney, and the colour of their smoke.</summary>
    static readonly (string BuildingName, Color Color)[] chimneys =
    [
        ("alchemist", Color.FromHex("C994FF")),
        ("smithy", Color.FromHex("F2EEF6").WithOpacity(0.9f)),
    ];

    /// <summary>The tops of the region's chimneys on the land, with y going down.</summary>
    readonly List<(Vector2 Position, Color Color)> smokeSources = [];

    /// <summary>The picture of a small cloud, of which the smoke consists.</summary>
    Image? puff;

    public static void Build(SceneObject land, string region)
    {
        MapSmoke smoke = new SceneObject("smoke", land).AddComponent<MapSmoke>();
        foreach (MapLandmark landmark in MapLandmark.ReadAll().Where(landmark => landmark.Region == region))
            foreach (var (buildingName, color) in chimneys)
            {
                if (landmark.Name != buildingName)
                    continue;
                Vector3 foot = MapPages.GetLandPosition(landmark.Page, landmark.X, landmark.Y);
                smoke.smokeSources.Add((new Vector2(foot.X + ChimneyX, -foot.Y - ChimneyY), color));
            }
    }

    protected override void Draw(in DrawContext context)
    {
        puff ??= World.GetService<IImageSource>().GetPicture("Map/puff");
        float time = (float)(World.ElapsedTime.TotalSeconds % MapAmbience.LoopTime);
        foreach (var (position, color) in smokeSources)
            DrawSmoke(context, position, color, time);
    }

    /// <summary>Draws puffs that rise from a chimney, grow and fade out.</summary>
    void DrawSmoke(in DrawContext context, Vector2 chimney, Color color, float time)
    {
        const int puffCount = 5;
        const float lifetime = 4f, riseHeight = 52f, driftWidth = 12f, swayWidth = 3f;
        var smokeArea = new Rect(chimney.X - 30f, chimney.Y - riseHeight - 20f, 60f, riseHeight + 40f);
        if (!context.IsVisible(smokeArea))
            return;

        for (int i = 0; i < puffCount; i++)
        {
            float ageRatio = (time / lifetime + i / (float)puffCount) % 1f;
            float sway = swayWidth * MathF.Sin(7f * ageRatio + i);
            float x = chimney.X + driftWidth * ageRatio + sway;
            float y = chimney.Y - riseHeight * ageRatio;
            float size = 0.4f + 0.6f * ageRatio;
            float fadeIn = MathF.Min(1f, 6f * ageRatio);
            float fadeOut = 1f - ageRatio;
            MapAmbience.DrawImageAt(context, puff!, new Vector2(x, y), new Vector2(size), color.WithOpacity(fadeIn * fadeOut));
        }
    }
}
