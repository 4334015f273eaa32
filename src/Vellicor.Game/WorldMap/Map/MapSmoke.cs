using System.Numerics;

namespace Vellicor.Game;

/// <summary>The smoke that rises from chimneys in a region. The names of buildings are drawn over the smoke.</summary>
sealed class MapSmoke : Graphic
{
    /// <summary>The position of a chimney's top, from the middle of its building's lower edge.</summary>
    const float ChimneyX = 25f, ChimneyHeight = 86f;

    /// <summary>The height above the chimney at which the smoke has disappeared.</summary>
    const float RiseHeight = 52f;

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
                Vector2 foot = MapScroll.WithYDown(MapPages.GetLandPosition(landmark.Page, landmark.X, landmark.Y));
                var chimneyTop = new Vector2(foot.X + ChimneyX, foot.Y - ChimneyHeight);
                smoke.smokeSources.Add((chimneyTop, color));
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
        const float lifetime = 4f;
        if (!context.IsVisible(GetSmokeArea(chimney)))
            return;

        for (int i = 0; i < puffCount; i++)
        {
            float ageRatio = (time / lifetime + i / (float)puffCount) % 1f;
            DrawPuff(context, chimney, color, ageRatio, swayPhase: i);
        }
    }

    /// <summary>Gets the area in which the puffs of a chimney can be seen.</summary>
    static Rect GetSmokeArea(Vector2 chimney)
    {
        const float maxDistanceAside = 30f, puffRadius = 20f;
        return new Rect(chimney.X - maxDistanceAside, chimney.Y - RiseHeight - puffRadius, 2f * maxDistanceAside, RiseHeight + 2f * puffRadius);
    }

    /// <param name="ageRatio">The age of the puff, from 0 when it leaves the chimney to 1 when it has disappeared.</param>
    void DrawPuff(in DrawContext context, Vector2 chimney, Color color, float ageRatio, float swayPhase)
    {
        const float driftWidth = 12f, swayWidth = 3f, swaySpeed = 7f;
        float sway = swayWidth * MathF.Sin(swaySpeed * ageRatio + swayPhase);
        float x = chimney.X + driftWidth * ageRatio + sway;
        float y = chimney.Y - RiseHeight * ageRatio;

        const float startSize = 0.4f, growth = 0.6f, fadeInSpeed = 6f;
        float size = startSize + growth * ageRatio;
        float fadeIn = MathF.Min(1f, fadeInSpeed * ageRatio);
        float fadeOut = 1f - ageRatio;
        MapAmbience.DrawImageAt(context, puff!, new Vector2(x, y), new Vector2(size), color.WithOpacity(fadeIn * fadeOut));
    }
}
