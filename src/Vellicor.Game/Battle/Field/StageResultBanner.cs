using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Shows the result of a stage for a moment: a victory with its gold, or a defeat with the stage to which the party returns. The battle doesn't wait for it.
/// </summary>
sealed class StageResultBanner : SingletonComponent<StageResultBanner>
{
    const float Width = 400f, Height = 150f, IconSize = 30f;

    /// <summary>Seconds in which the banner pops up to its full size.</summary>
    const float PopTime = 0.3f;

    const float FadeInTime = 0.08f;
    const float FadeOutTime = 0.25f;

    /// <summary>Seconds after which the banner disappears at the latest, even if the next stage starts later.</summary>
    const float MaxLifetime = 1.5f;

    /// <summary>How much a defeat darkens the battlefield, from 0 to 1.</summary>
    const float DefeatDarkness = 0.5f;

    const float RaysOpacity = 0.55f;

    /// <summary>The middle of the banner after a victory: where the enemies stood.</summary>
    static readonly Vector2 victoryPosition = new(470f, 290f);

    /// <summary>The middle of the banner after a defeat: the middle of the field.</summary>
    static readonly Vector2 defeatPosition = new(360f, 290f);

    static readonly TextStyle victoryStyle = Theme.WindowTitle with { Size = 46f, Outline = 7f };
    static readonly TextStyle defeatStyle = victoryStyle with { Color = Color.FromHex("FFE0D6"), BottomColor = Color.FromHex("E07A66") };
    static readonly TextStyle detailStyle = Theme.Amount with { Size = 26f, Outline = 5f };

    Panel panel = null!;    // assigned by Build
    Sprite darkCover = null!, rays = null!, icon = null!;
    Label titleLabel = null!, detailLabel = null!;
    Vector2 position;

    /// <summary>Seconds since the banner appeared.</summary>
    float elapsed;

    /// <summary>Seconds after which the banner disappears.</summary>
    float lifetime;

    bool isVictory;

    static SceneObject Build()
    {
        var battlefieldBox = new Rect(0f, 64f, Canvas.Width, 508f);
        var raysBox = new Rect(Width / 2f - 150f, Height / 2f - 160f, 300f, 300f);
        var titleBox = new Rect(0f, 20f, Width, 60f);
        var iconBox = new Rect(0f, 86f, IconSize, IconSize);
        var detailBox = new Rect(0f, 84f, Width, 36f);

        var root = new SceneObject(nameof(StageResultBanner), CanvasLayer.Get(eCanvasLayer.Battlefield)) { DrawOrder = 3 };
        StageResultBanner banner = root.AddComponent<StageResultBanner>();
        banner.darkCover = Kit.Picture(root, battlefieldBox, Kit.Atlas, "white");
        banner.panel = Kit.Panel(root, "news", new Rect(0f, 0f, Width, Height));
        SceneObject content = banner.panel.Object;
        banner.rays = Kit.Picture(content, raysBox, Kit.Atlas, "rays");
        banner.rays.Color = Color.White.WithOpacity(RaysOpacity);
        banner.titleLabel = Kit.Label(content, titleBox, "", victoryStyle, TextAlign.Centre);
        banner.icon = Kit.Icon(content, iconBox, Util.GetAssetAtlas(eAssetType.Gold), Util.GetAssetSprite(eAssetType.Gold));
        banner.detailLabel = Kit.Label(content, detailBox, "", detailStyle, TextAlign.Centre);
        root.SetActive(false);
        return root;
    }

    /// <param name="gold">The gold for the stage, which the player has already got.</param>
    /// <param name="seconds">The time until the next stage.</param>
    public static void ShowVictory(long gold, float seconds)
    {
        Instance.Show(isVictory: true, $"+{gold.ToAbbFormat()}", seconds);
        GettingAssetEffect.ShowOnCanvas(victoryPosition + new Vector2(0f, 30f), eAssetType.Gold);
    }

    /// <param name="nextStage">The stage to which the party returns.</param>
    /// <param name="seconds">The time until that stage.</param>
    public static void ShowDefeat(int nextStage, float seconds)
    {
        Instance.Show(isVictory: false, Locale.Text("{0} 스테이지로 돌아갑니다.", nextStage.ToNumberFormat()), seconds);
        SoundManager.Instance.PlaySound("battle_lose");
    }

    void Show(bool isVictory, string text, float seconds)
    {
        this.isVictory = isVictory;
        elapsed = 0f;
        lifetime = Math.Min(seconds + FadeOutTime, MaxLifetime);
        position = isVictory ? victoryPosition : defeatPosition;

        titleLabel.Text = Locale.Text(isVictory ? "승리" : "패배");
        titleLabel.Style = isVictory ? victoryStyle : defeatStyle;
        detailLabel.Text = text;
        rays.Object.SetActive(isVictory);
        icon.Object.SetActive(isVictory);
        if (isVictory)
            CentreIconAndDetail();
        else
            detailLabel.Object.X = 0f;

        Object.SetActive(true);
        UpdateAnimation();
    }

    /// <summary>Centres the amount of gold together with the coin to its left.</summary>
    void CentreIconAndDetail()
    {
        const float gapBesideIcon = 6f;
        float freeWidth = Width - detailLabel.TextSize.X - IconSize;
        icon.Object.X = freeWidth / 2f - gapBesideIcon;
        // The label centres its text. It is moved by half the icon's width, so that the text begins behind the icon.
        detailLabel.Object.X = IconSize / 2f;
    }

    protected override void OnFrame()
    {
        elapsed += FrameTime;
        if (elapsed < lifetime)
            UpdateAnimation();
        else
            Object.SetActive(false);
    }

    /// <summary>Sets the opacity and the size that the banner has at this time.</summary>
    void UpdateAnimation()
    {
        float fadeOutOpacity = Math.Clamp((lifetime - elapsed) / FadeOutTime, 0f, 1f);
        panel.Alpha = fadeOutOpacity * Math.Min(elapsed / FadeInTime, 1f);
        float darkness = isVictory ? 0f : DefeatDarkness * Math.Min(fadeOutOpacity, elapsed / PopTime);
        darkCover.Color = Theme.AlmostBlack.WithOpacity(darkness);

        panel.Object.ScaleAroundCentre(position, panel.Size, Easings.Pop(Math.Min(elapsed / PopTime, 1f)));
    }
}
