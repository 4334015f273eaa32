using System.Numerics;
using System.Runtime.InteropServices;

namespace Vellicor.Game;

/// <summary>Coins spring from a fallen monster and fly to their counter. Only a show: who starts it has credited the amount.</summary>
public sealed class GettingAssetEffect : SingletonMono_Destroyable<GettingAssetEffect>
{
    const float BurstStart = 0.1f, BurstTime = 0.2f, FlightStart = 0.4f, FlightTime = 0.7f, CoinSize = 26f, SizeAtCounter = 0.8f;
    const int SilverCoins = 7, OtherCoins = 3;

    /// <summary>Silver rings when it appears, as it springs up, and twice on its way. Everything else is silent.</summary>
    static readonly float[] rings = [0f, BurstStart, FlightStart + 0.08f, FlightStart + 0.16f];

    /// <summary>Where many fall, it is enough to hear one now and then.</summary>
    const float TimeBetweenRings = 0.35f;

    /// <summary>Each coin takes its own way.</summary>
    static readonly Easing[] curves = [Easings.InOut, t => t * t, t => t * t * t, t => t * MathF.Sqrt(t)];

    struct Flight
    {
        public eAssetType Asset;
        public Image Coin;
        public Vector2 Start;
        public float Age;
        public int Shape;
    }

    readonly List<Flight> flights = [];
    float sinceRing = TimeBetweenRings;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(GettingAssetEffect), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = 1 };
        root.AddComponent<GettingAssetEffect>();
        root.AddComponent<Coins>();
        return root;
    }

    /// <param name="place">In the field.</param>
    public static void Show(Vector2 place, eAssetType asset)
    {
        if (GameManager.Instance.hasScreen)
            ShowOnCanvas(UIManager.Instance.GetMainCamera().ToCanvas(FieldPerspective.Project(place)), asset);
    }

    /// <summary>The same from a place on the screen.</summary>
    public static void ShowOnCanvas(Vector2 place, eAssetType asset)
    {
        if (GameManager.Instance.hasScreen && GameOption.GetOptionValue(eOptionType.GameFPS) != 0 && AssetUI.Instance.GetAssetItem(asset) is not null)
            Instance.Start(place, asset);
    }

    void Start(Vector2 start, eAssetType asset)
    {
        Image coin = World.GetService<IImageSource>().GetPicture($"{Util.GetAssetAtlas(asset)!.Name}/{Util.GetAssetSprite(asset)}");
        flights.Add(new Flight { Asset = asset, Coin = coin, Start = start, Shape = World.VisualRandom.Range(0, 100) });
    }

    protected override void OnFrame()
    {
        sinceRing += FrameTime;
        foreach (ref Flight flight in CollectionsMarshal.AsSpan(flights))
        {
            float before = flight.Age;
            flight.Age += FrameTime;
            if (flight.Asset != eAssetType.Silver || sinceRing < TimeBetweenRings || !IsRinging(before, flight.Age))
                continue;
            SoundManager.Instance.PlaySound("gold");
            sinceRing = 0f;
        }
        flights.RemoveAll(hasArrived);
    }

    static bool IsRinging(float before, float now)
    {
        foreach (float time in rings)
            if (time >= before && time < now)
                return true;
        return false;
    }

    static readonly Predicate<Flight> hasArrived = flight => flight.Age >= FlightStart + FlightTime;

    sealed class Coins : Graphic
    {
        protected override void Draw(in DrawContext context)
        {
            if (MainMenu.HidesBattle)
                return;
            foreach (Flight flight in Instance.flights)
                if (AssetUI.Instance.GetAssetItem(flight.Asset) is { } counter)
                    DrawFlight(context, flight, counter.IconObject.GetCanvasBounds().Centre);
        }

        static void DrawFlight(in DrawContext context, Flight flight, Vector2 goal)
        {
            if (flight.Age < BurstStart)
                return;
            int count = flight.Asset == eAssetType.Silver ? SilverCoins : OtherCoins;
            float burst = Easings.Out(Math.Clamp((flight.Age - BurstStart) / BurstTime, 0f, 1f)),
                way = Math.Clamp((flight.Age - FlightStart) / FlightTime, 0f, 1f);
            for (int i = 0; i < count; i++)
            {
                (float sin, float cos) = MathF.SinCos(flight.Shape + i * MathF.Tau / count);
                Vector2 home = flight.Start + new Vector2(cos * 44f, sin * 26f) * (i % 2 == 0 ? 1f : 0.6f) * burst;
                float share = curves[(flight.Shape + i) % curves.Length](way), size = CoinSize * (1f + (SizeAtCounter - 1f) * share);
                Vector2 place = Vector2.Lerp(home, goal, share);
                context.Draw(flight.Coin, new Rect(place.X - size / 2f, place.Y - size / 2f, size, size), Color.White);
            }
        }
    }
}
