using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Says for a moment how a battle of the ladder ended: a victory with its gold, on the side that has fallen; a defeat with the stage that
/// it leads back to. The battle goes on in its own time.
/// </summary>
sealed class StageResultBanner : SingletonMono_Destroyable<StageResultBanner>
{
    const float Width = 400f, Height = 150f, PopTime = 0.3f, FadeTime = 0.25f, LongestTime = 1.5f, Darkness = 0.5f, IconSize = 30f;

    /// <summary>Of the news, where the enemies stood, and where both sides did.</summary>
    static readonly Vector2 onEnemySide = new(470f, 290f), inMiddle = new(360f, 290f);

    static readonly TextStyle
        wonStyle = Theme.WindowTitle with { Size = 46f, Outline = 7f },
        lostStyle = wonStyle with { Color = Color.FromHex("FFE0D6"), BottomColor = Color.FromHex("E07A66") },
        detailStyle = Theme.Amount with { Size = 26f, Outline = 5f };

    Panel panel = null!;    // bound by Build
    Sprite dimmer = null!, rays = null!, icon = null!;
    Label title = null!, detail = null!;
    Vector2 place;
    float age, lifetime;
    bool isWon;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(StageResultBanner), CanvasLayer.Get(eCanvasLayer.Battlefield)) { DrawOrder = 3 };
        StageResultBanner screen = root.AddComponent<StageResultBanner>();
        screen.dimmer = Kit.Picture(root, new Rect(0f, 64f, Canvas.Width, 508f), Kit.Atlas, "white");
        screen.panel = Kit.Panel(root, "news", new Rect(0f, 0f, Width, Height));
        SceneObject content = screen.panel.Object;
        screen.rays = Kit.Picture(content, new Rect(Width / 2f - 150f, Height / 2f - 160f, 300f, 300f), Kit.Atlas, "rays");
        screen.title = Kit.Label(content, new Rect(0f, 20f, Width, 60f), "", wonStyle, TextAlign.Centre);
        screen.icon = Kit.Icon(content, new Rect(0f, 86f, IconSize, IconSize), Util.GetAssetAtlas(eAssetType.Gold), Util.GetAssetSprite(eAssetType.Gold));
        screen.detail = Kit.Label(content, new Rect(0f, 84f, Width, 36f), "", detailStyle, TextAlign.Centre);
        root.SetActive(false);
        return root;
    }

    /// <param name="gold">What the stage paid; it is credited already.</param>
    /// <param name="seconds">Until the party goes on.</param>
    public static void ShowVictory(long gold, float seconds)
    {
        Instance.Show(isWon: true, $"+{gold.ToAbbFormat()}", seconds);
        GettingAssetEffect.ShowOnCanvas(onEnemySide + new Vector2(0f, 30f), eAssetType.Gold);
    }

    /// <param name="nextStage">Where the party begins again.</param>
    public static void ShowDefeat(int nextStage, float seconds)
    {
        Instance.Show(isWon: false, Locale.Text("{0} 스테이지로 돌아갑니다.", nextStage.ToNumberFormat()), seconds);
        SoundManager.Instance.PlaySound("battle_lose");
    }

    void Show(bool isWon, string text, float seconds)
    {
        (this.isWon, age, lifetime) = (isWon, 0f, Math.Min(seconds + FadeTime, LongestTime));
        (title.Text, title.Style, detail.Text) = (Locale.Text(isWon ? "승리" : "패배"), isWon ? wonStyle : lostStyle, text);
        rays.Object.SetActive(isWon);
        icon.Object.SetActive(isWon);
        icon.Object.X = (Width - detail.TextSize.X - IconSize) / 2f - 6f;
        detail.Object.X = isWon ? IconSize / 2f : 0f;
        place = isWon ? onEnemySide : inMiddle;
        Object.SetActive(true);
        Follow();
    }

    protected override void OnFrame()
    {
        age += FrameTime;
        if (age < lifetime)
            Follow();
        else
            Object.SetActive(false);
    }

    void Follow()
    {
        float strength = Math.Clamp((lifetime - age) / FadeTime, 0f, 1f);
        panel.Alpha = strength * Math.Min(age / 0.08f, 1f);
        dimmer.Color = Theme.TextColor.WithOpacity(isWon ? 0f : Darkness * Math.Min(strength, age / PopTime));
        rays.Color = Color.White.WithOpacity(0.55f);
        panel.Object.ScaleAroundCentre(place, panel.Size, Easings.Pop(Math.Min(age / PopTime, 1f)));
    }
}
