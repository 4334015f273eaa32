using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The health bar over a unit. It appears when the unit's health changes, and disappears after a while. After a hit, a paler bar behind it slides down to the
/// new health. This animation is calculated when the bar is drawn.
/// </summary>
public sealed class HPBar : Component
{
    /// <summary>Seconds after the last change in which the bar disappears.</summary>
    const float HideTime = 2f;

    /// <summary>The width of the bar over a unit of ordinary size, in canvas units.</summary>
    const float Width = 64f;

    const float Height = 12f;

    /// <summary>The width of the dark edge at both ends of the bar.</summary>
    const float EdgeWidth = 3f;

    /// <summary>The height of the dark edge above and below the bar.</summary>
    const float EdgeHeight = 2f;

    const float RimWidth = 1.5f;

    const float PaleBarOpacity = 174f / 255f;

    static readonly Color allyColor = Util.ToColor(3, 206, 21);
    static readonly Color enemyColor = Util.ToColor(206, 201, 3);

    /// <summary>The colour of the rim around the health bar of an enemy. It helps players who can't tell the colours of the bars apart.</summary>
    static readonly Color rimColor = Util.ToColor(255, 235, 171);

    /// <summary>Stands for the time of the last hit if the unit hasn't been hit yet. It is so long ago that the bar doesn't flash.</summary>
    static readonly TimeSpan longAgo = TimeSpan.FromMinutes(-1);

    PoolingObjectInfo pooledBar = null!;
    Unit unit = null!;
    bool isShown;

    /// <summary>The ratio of health that the bar shows, from 0 to 1. It is updated when the unit's health changes.</summary>
    float shownHealth = 1f;

    /// <summary>The ratio of health at which the paler bar behind the health bar has started to slide down.</summary>
    float paleBarStart = 1f;

    float scale = 1f;
    TimeSpan healthChangeTime;
    TimeSpan hitTime;

    /// <summary>Seconds since the last change. Pauses don't count, so that the player can look at the bars during a pause.</summary>
    float timeSinceChange;

    [Template(eGamePrefabType.UI, nameof(HPBar))]
    static SceneObject Build()
    {
        var bar = new SceneObject(nameof(HPBar));
        bar.AddComponent<HPBar>();
        return bar;
    }

    /// <param name="pooledBar">The pool's entry for this bar, with which the bar is returned later.</param>
    public void AttachTo(Unit unit, PoolingObjectInfo pooledBar)
    {
        this.pooledBar = pooledBar;
        this.unit = unit;
        shownHealth = 1f;
        paleBarStart = 1f;
        hitTime = longAgo;
        ShowHPBar(!unit.IsMaxHp());
    }

    /// <summary>Hides the bar after a while. Called in each step of the battle.</summary>
    public void BattleUpdate()
    {
        timeSinceChange += World.DeltaTime;
        isShown &= timeSinceChange < HideTime;
    }

    /// <summary>Called when the unit's health has changed. The boss of a raid has a larger bar elsewhere.</summary>
    public void UpdateHPBar()
    {
        float health = unit.GetHPRatio();
        if (unit.IsRaidBoss())
        {
            RaidUI.Instance.ShowBossHealth(health);
            return;
        }
        float healthOfPaleBar = GetHealthOfPaleBar();
        SlidePaleBarFrom(Math.Max(healthOfPaleBar, health));
        timeSinceChange = 0f;
        bool isHit = health < shownHealth;
        if (isHit)
            StartFlash();
        shownHealth = health;
    }

    /// <summary>Lets the paler bar slide from a ratio of health to the shown health.</summary>
    void SlidePaleBarFrom(float startHealth)
    {
        paleBarStart = startHealth;
        healthChangeTime = World.ElapsedTime;
    }

    void StartFlash() => hitTime = World.ElapsedTime;

    public void ShowHPBar(bool show) => isShown = show && !unit.IsRaidBoss();

    public bool IsShown() => isShown && unit.IsAlive() && !unit.IsMaxHp();

    /// <summary>Shows a player's name below the unit. The name stays visible when the bar is hidden.</summary>
    public void SetUserNickname(string nickname) => HeroNickname.Create(unit, nickname);

    public void SetScale(float scale) => this.scale = scale;

    public void Remove() => PoolingManager.Instance.ReturnToPool(pooledBar);

    /// <param name="centre">The middle of the bar, in the coordinates of <paramref name="context"/>.</param>
    /// <param name="figureScale">The scale of all figures. It is smaller in large battles.</param>
    internal void Draw(in DrawContext context, Vector2 centre, float figureScale)
    {
        IImageSource images = World.GetService<IImageSource>();
        Image fill = images.GetPicture("Kit/HP fill");
        float width = Width * scale * figureScale;
        var box = new Rect(centre.X - width / 2f, centre.Y - Height / 2f, width, Height);
        if (!unit.IsAlly())
            context.DrawWithMargin(fill, box.Expand(RimWidth), rimColor);
        context.DrawWithMargin(images.GetPicture("Kit/HP track"), box, Color.White);

        var fillBox = new Rect(box.X + EdgeWidth, box.Y + EdgeHeight, box.Width - 2f * EdgeWidth, box.Height - 2f * EdgeHeight);
        DrawFill(context, fill, fillBox, GetHealthOfPaleBar(), TeamColor.WithOpacity(PaleBarOpacity));
        DrawFill(context, fill, fillBox, shownHealth, GetColor());
        DrawFill(context, images.GetPicture("Kit/HP shine"), fillBox, shownHealth, Color.White);
    }

    /// <summary>The colour of the bar. After a hit it is white, and turns to the colour of the unit's team.</summary>
    public Color GetColor() => Color.Lerp(Color.White, TeamColor, GetSecondsSince(hitTime) / AnimationTimes.Flash);

    Color TeamColor => unit.IsAlly() ? allyColor : enemyColor;

    /// <summary>Draws the left part of a picture.</summary>
    /// <param name="ratio">The ratio of the picture's width that is drawn.</param>
    static void DrawFill(in DrawContext context, Image image, Rect box, float ratio, Color color)
    {
        Rect source = image.Bounds;
        context.DrawPart(image, source with { Width = source.Width * ratio }, box with { Width = box.Width * ratio }, color);
    }

    float GetHealthOfPaleBar()
    {
        if (shownHealth >= 1f)
            return 1f;
        float progress = Math.Clamp(GetSecondsSince(healthChangeTime) / AnimationTimes.Slide, 0f, 1f);
        return paleBarStart + (shownHealth - paleBarStart) * Easings.InOut(progress);
    }

    float GetSecondsSince(TimeSpan time) => (float)(World.ElapsedTime - time).TotalSeconds;

    /// <summary>Seconds in which the paler bar slides down, and seconds in which the flash after a hit fades. Both are shorter in a faster game.</summary>
    static (float Slide, float Flash) AnimationTimes
    {
        get
        {
            BoosterIcon speedBooster = BuffManager.Instance.GetBoosterIcon(eBuffMenuType.Speed);
            if (!speedBooster.IsEnabled())
                return (0.6f, 0.3f);
            return speedBooster.Is3xSpeed() ? (0.2f, 0.15f) : (0.3f, 0.2f);
        }
    }
}
