using System.Numerics;

namespace Vellicor.Game;

/// <summary>Clouds that drift over the sea, at most ten. One that has left in the east comes back somewhere else.</summary>
public sealed class IslandClouds : Component
{
    const int MaxClouds = 10, MaxTries = 30;
    const float East = 500f, Distance = 300f, Width = 260f, Height = 120f;

    readonly List<Cloud> clouds = [];
    float sumTime, needToTime;

    static RandomSource chance => World.Current.VisualRandom;

    internal static void Build(SceneObject land, Atlas pictures)
    {
        IslandClouds sky = new SceneObject("clouds", land).AddComponent<IslandClouds>();
        for (int i = 0; i < MaxClouds; i++)
        {
            Sprite picture = Kit.Picture(sky.Object, default, pictures, chance.Range(0, 2) == 0 ? "cloud1" : "cloud2");
            picture.Pivot = new Vector2(0.5f);
            sky.clouds.Add(new Cloud(picture));
        }
        foreach (Cloud cloud in sky.clouds)
            sky.Place(cloud);
    }

    protected override void OnFrame()
    {
        foreach (Cloud cloud in clouds)
            if (cloud.IsSeen)
                cloud.Move(FrameTime);
        sumTime += FrameTime;
        if (sumTime < needToTime)
            return;
        (sumTime, needToTime) = (0f, chance.Range(3, 10));
        if (clouds.Find(cloud => !cloud.IsSeen) is { } gone)
            Place(gone);
    }

    /// <summary>Away from the others, as long as there is room for it.</summary>
    void Place(Cloud cloud)
    {
        Vector2 place;
        int tries = 0;
        do
            place = new Vector2(chance.Range(-406f, 444f), chance.Range(-200f, 1500f));
        while (++tries < MaxTries && clouds.Exists(other => other != cloud && other.IsSeen && Vector2.Distance(other.Place, place) < Distance));
        float scale = chance.Range(0.8f, 1f);
        cloud.Appear(place, new Vector2(MathF.Round(Width * scale), MathF.Round(Height * scale)), chance.Range(5, 10));
    }

    sealed class Cloud(Sprite picture)
    {
        float speed;

        public Vector2 Place { get; private set; }
        public bool IsSeen => picture.Object.ActiveSelf;

        public void Appear(Vector2 place, Vector2 size, int speed)
        {
            (this.speed, picture.Size) = (speed, size);
            MoveTo(place);
            picture.Object.SetActive(true);
        }

        public void Move(float seconds)
        {
            MoveTo(Place with { X = Place.X + speed * seconds });
            if (Place.X > East)
                picture.Object.SetActive(false);
        }

        void MoveTo(Vector2 place)
        {
            Place = place;
            MapScroll.PlaceOnLand(picture.Object, new Vector3(place, 0f));
        }
    }
}
