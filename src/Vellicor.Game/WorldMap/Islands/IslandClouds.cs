using System.Numerics;

namespace Vellicor.Game;

/// <summary>The clouds over the sea. They drift to the right and disappear at the sea's edge. Later they appear again at another position.</summary>
public sealed class IslandClouds : Component
{
    const int CloudCount = 10;

    /// <summary>How many random positions are tried to find one that isn't near to another cloud. If all are too near, the last one is used.</summary>
    const int MaxPositionTries = 30;

    /// <summary>The x coordinate at which clouds disappear.</summary>
    const float MaxX = 500f;

    const float MinCloudDistance = 300f, CloudWidth = 260f, CloudHeight = 120f;

    readonly List<Cloud> clouds = [];

    float secondsSinceCheck;

    /// <summary>Seconds from one check whether a hidden cloud can appear again to the next. The number is chosen at random for each check.</summary>
    float secondsBetweenChecks;

    static RandomSource random => World.Current.VisualRandom;

    internal static void Build(SceneObject land, Atlas pictures)
    {
        IslandClouds islandClouds = new SceneObject("clouds", land).AddComponent<IslandClouds>();
        for (int i = 0; i < CloudCount; i++)
        {
            string pictureName = random.Range(0, 2) == 0 ? "cloud1" : "cloud2";
            Sprite picture = Kit.Picture(islandClouds.Object, default, pictures, pictureName);
            picture.Pivot = new Vector2(0.5f);
            islandClouds.clouds.Add(new Cloud(picture));
        }
        foreach (Cloud cloud in islandClouds.clouds)
            islandClouds.ShowAtFreePosition(cloud);
    }

    protected override void OnFrame()
    {
        foreach (Cloud cloud in clouds)
            if (cloud.IsVisible)
                cloud.Move(FrameTime);

        secondsSinceCheck += FrameTime;
        bool isCheckDue = secondsSinceCheck >= secondsBetweenChecks;
        if (!isCheckDue)
            return;
        ScheduleNextCheck();
        Cloud? hiddenCloud = clouds.Find(cloud => !cloud.IsVisible);
        if (hiddenCloud is not null)
            ShowAtFreePosition(hiddenCloud);
    }

    void ScheduleNextCheck()
    {
        const int minSeconds = 3, maxSeconds = 9;
        secondsSinceCheck = 0f;
        secondsBetweenChecks = random.Range(minSeconds, maxSeconds + 1);
    }

    /// <summary>Shows a cloud at a random position that isn't too near to other clouds.</summary>
    void ShowAtFreePosition(Cloud cloud)
    {
        Vector2 position = GetRandomPosition();
        for (int tries = 1; tries < MaxPositionTries && IsNearOtherCloud(position, cloud); tries++)
            position = GetRandomPosition();

        float scale = random.Range(0.8f, 1f);
        var size = new Vector2(MathF.Round(CloudWidth * scale), MathF.Round(CloudHeight * scale));
        cloud.Show(position, size, speed: random.Range(5, 10));
    }

    static Vector2 GetRandomPosition()
    {
        float x = random.Range(min: -406f, max: 444f);
        float y = random.Range(min: -200f, max: 1500f);
        return new Vector2(x, y);
    }

    bool IsNearOtherCloud(Vector2 position, Cloud cloud) =>
        clouds.Exists(other => other != cloud && other.IsVisible && Vector2.Distance(other.Position, position) < MinCloudDistance);

    sealed class Cloud(Sprite picture)
    {
        /// <summary>The speed in units a second.</summary>
        float speed;

        /// <summary>The position on the sea, with y going up.</summary>
        public Vector2 Position { get; private set; }

        public bool IsVisible => picture.Object.ActiveSelf;

        public void Show(Vector2 position, Vector2 size, int speed)
        {
            this.speed = speed;
            picture.Size = size;
            SetPosition(position);
            picture.Object.SetActive(true);
        }

        /// <summary>Moves the cloud to the right, and hides it when it has left the sea.</summary>
        public void Move(float seconds)
        {
            SetPosition(Position with { X = Position.X + speed * seconds });
            if (Position.X > MaxX)
                picture.Object.SetActive(false);
        }

        void SetPosition(Vector2 position)
        {
            Position = position;
            MapScroll.PlaceOnLand(picture.Object, new Vector3(position, 0f));
        }
    }
}
