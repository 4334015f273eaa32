using System.Numerics;

namespace Vellicor.Game;

/// <summary>The smoke of a region's chimneys. It rises behind the names of the places.</summary>
sealed class MapSmoke : Graphic
{
    static readonly (string Building, Color Color)[] chimneys = [("alchemist", Color.FromHex("C994FF")), ("smithy", Color.FromHex("F2EEF6").WithOpacity(0.9f))];

    readonly List<(Vector2 Place, Color Color)> smoke = [];
    Image? puff;

    public static void Build(SceneObject land, string region)
    {
        const float chimneyX = 25f, chimneyY = 86f;
        MapSmoke rising = new SceneObject("smoke", land).AddComponent<MapSmoke>();
        foreach (MapLandmark place in MapLandmark.ReadAll().Where(place => place.Region == region))
            foreach (var (building, color) in chimneys)
                if (place.Name == building)
                {
                    Vector3 foot = MapPages.GetLandPosition(place.Page, place.X, place.Y);
                    rising.smoke.Add((new Vector2(foot.X + chimneyX, -foot.Y - chimneyY), color));
                }
    }

    protected override void Draw(in DrawContext context)
    {
        puff ??= World.GetService<IImageSource>().GetPicture("Map/puff");
        float time = (float)(World.ElapsedTime.TotalSeconds % MapAmbience.LoopTime);
        foreach (var (place, color) in smoke)
            DrawSmoke(context, place, color, time);
    }

    void DrawSmoke(in DrawContext context, Vector2 chimney, Color color, float time)
    {
        const int puffs = 5;
        const float life = 4f, rise = 52f, drift = 12f;
        if (!context.IsVisible(new Rect(chimney.X - 30f, chimney.Y - rise - 20f, 60f, rise + 40f)))
            return;
        for (int i = 0; i < puffs; i++)
        {
            float age = (time / life + i / (float)puffs) % 1f;
            var place = new Vector2(chimney.X + drift * age + 3f * MathF.Sin(7f * age + i), chimney.Y - rise * age);
            MapAmbience.DrawImageAt(context, puff!, place, new Vector2(0.4f + 0.6f * age), color.WithOpacity(MathF.Min(1f, 6f * age) * (1f - age)));
        }
    }
}
