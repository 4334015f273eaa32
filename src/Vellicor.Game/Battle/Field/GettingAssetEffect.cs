using System.Numerics;
using System.Runtime.InteropServices;

namespace Vellicor.Game;

/// <summary>Draws coins that spring from a dead monster and fly to the counter of the player's coins. The counter already includes these coins.</summary>
public sealed class GettingAssetEffect : SingletonComponent<GettingAssetEffect>
{
    /// <summary>Seconds after the start of the effect at which the coins begin to spring apart.</summary>
    const float BurstStart = 0.1f;

    /// <summary>Seconds in which the coins spring apart.</summary>
    const float BurstTime = 0.2f;

    /// <summary>Seconds after the start of the effect at which the coins begin to fly to the counter.</summary>
    const float FlightStart = 0.4f;

    /// <summary>Seconds in which the coins fly to the counter.</summary>
    const float FlightTime = 0.7f;

    /// <summary>The size of a coin in canvas units, until it flies to the counter.</summary>
    const float CoinSize = 26f;

    /// <summary>Coins shrink to this ratio of their size while they fly to the counter.</summary>
    const float ScaleAtCounter = 0.8f;

    const int SilverCoins = 7, OtherCoins = 3;

    /// <summary>Seconds after the start at which silver coins ring. All other assets are silent.</summary>
    static readonly float[] soundTimes = [0f, BurstStart, FlightStart + 0.08f, FlightStart + 0.16f];

    /// <summary>The shortest time between two sounds in seconds. Without it, the coins of many monsters that die together would be too loud.</summary>
    const float MinTimeBetweenSounds = 0.35f;

    /// <summary>Each coin flies with one of these easings, so that some coins fly ahead of others.</summary>
    static readonly Easing[] coinEasings = [Easings.InOut, t => t * t, t => t * t * t, t => t * MathF.Sqrt(t)];

    static readonly Predicate<CoinGroup> hasArrived = group => group.Elapsed >= FlightStart + FlightTime;

    /// <summary>Coins that spring from the same position and fly to the counter together.</summary>
    struct CoinGroup
    {
        public eAssetType Asset;
        public Image Picture;

        /// <summary>The position from which the coins spring, in canvas units.</summary>
        public Vector2 Start;

        /// <summary>Seconds since the start of the effect.</summary>
        public float Elapsed;

        /// <summary>A random number that decides in which directions the coins spring apart, and which easing each of them gets.</summary>
        public int RandomSeed;
    }

    readonly List<CoinGroup> groups = [];
    float timeSinceSound = MinTimeBetweenSounds;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(GettingAssetEffect), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 1 };
        root.AddComponent<GettingAssetEffect>();
        root.AddComponent<CoinsView>();
        return root;
    }

    /// <param name="position">The position of the monster in field units.</param>
    public static void Show(Vector2 position, eAssetType asset)
    {
        if (GameManager.Instance.hasScreen)
            ShowOnCanvas(UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.Project(position)), asset);
    }

    /// <param name="position">The position from which the coins spring, in canvas units.</param>
    public static void ShowOnCanvas(Vector2 position, eAssetType asset)
    {
        if (!GameManager.Instance.hasScreen)
            return;
        bool hasLowFrameRate = GameOption.GetOptionValue(eOptionType.GameFPS) == 0;
        if (!hasLowFrameRate && AssetUI.Instance.FindCounter(asset) is not null)
            Instance.Start(position, asset);
    }

    void Start(Vector2 position, eAssetType asset)
    {
        Image picture = World.GetService<IImageSource>().GetPicture($"{Util.GetAssetAtlas(asset)!.Name}/{Util.GetAssetSprite(asset)}");
        groups.Add(new CoinGroup { Asset = asset, Picture = picture, Start = position, RandomSeed = World.VisualRandom.Range(0, 100) });
    }

    protected override void OnFrame()
    {
        timeSinceSound += FrameTime;
        foreach (ref CoinGroup group in CollectionsMarshal.AsSpan(groups))
        {
            float previousElapsed = group.Elapsed;
            group.Elapsed += FrameTime;
            bool isSoundDue = group.Asset == eAssetType.Silver && IsSoundDueBetween(previousElapsed, group.Elapsed);
            bool wouldBeTooLoud = timeSinceSound < MinTimeBetweenSounds;
            if (!isSoundDue || wouldBeTooLoud)
                continue;
            SoundManager.Instance.PlaySound("gold");
            timeSinceSound = 0f;
        }
        groups.RemoveAll(hasArrived);
    }

    static bool IsSoundDueBetween(float startTime, float endTime)
    {
        foreach (float soundTime in soundTimes)
            if (soundTime >= startTime && soundTime < endTime)
                return true;
        return false;
    }

    /// <summary>Draws the flying coins, unless another screen hides the battle.</summary>
    sealed class CoinsView : Graphic
    {
        protected override void Draw(in DrawContext context)
        {
            if (MainMenu.IsBattleCovered)
                return;
            foreach (CoinGroup group in Instance.groups)
            {
                AssetCounter? counter = AssetUI.Instance.FindCounter(group.Asset);
                if (counter is not null)
                    DrawGroup(context, group, counter.IconObject.GetCanvasBounds().Centre);
            }
        }

        static void DrawGroup(in DrawContext context, CoinGroup group, Vector2 goal)
        {
            // Half the width and half the height of the oval to whose edge the coins burst apart, in canvas units.
            const float radiusX = 44f, radiusY = 26f;

            // Every second coin springs only this far towards the edge of the oval: 0.6 is 60 % of the way.
            const float innerRatio = 0.6f;

            if (group.Elapsed < BurstStart)
                return;
            int count = group.Asset == eAssetType.Silver ? SilverCoins : OtherCoins;
            float angleOfFirstCoin = group.RandomSeed;    // in radians
            float burstProgress = Easings.Out(Math.Clamp((group.Elapsed - BurstStart) / BurstTime, 0f, 1f));
            float flightProgress = Math.Clamp((group.Elapsed - FlightStart) / FlightTime, 0f, 1f);
            for (int i = 0; i < count; i++)
            {
                float angle = angleOfFirstCoin + i * MathF.Tau / count;
                float sin = MathF.Sin(angle);
                float cos = MathF.Cos(angle);
                bool isOuterCoin = i % 2 == 0;
                float radiusRatio = isOuterCoin ? 1f : innerRatio;
                Vector2 burstOffset = new Vector2(cos * radiusX, sin * radiusY) * radiusRatio * burstProgress;
                Vector2 positionAfterBurst = group.Start + burstOffset;

                Easing coinEasing = coinEasings[(group.RandomSeed + i) % coinEasings.Length];
                float coinProgress = coinEasing(flightProgress);
                Vector2 position = Vector2.Lerp(positionAfterBurst, goal, coinProgress);
                float size = CoinSize * (1f + (ScaleAtCounter - 1f) * coinProgress);
                context.DrawWithMargin(group.Picture, new Rect(position.X - size / 2f, position.Y - size / 2f, size, size), Color.White);
            }
        }
    }
}
