using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The bar over a unit: appears when its health changes, lets a paler bar slide after the loss, and hides by itself or with the last blow.
/// The unit tells it of changes and of the battle's steps; how far it has slid follows from the clock when it is drawn.
/// </summary>
public sealed class HPBar : Component
{
    const float HideTime = 2f, Width = 64f, Height = 12f, Edge = 3f, Rim = 1.5f;

    static readonly Color allyColor = Util.ToColor(3, 206, 21), enemyColor = Util.ToColor(206, 201, 3);
    /// <summary>Around an enemy's bar: not every eye tells green from yellow.</summary>
    static readonly Color rimColor = Util.ToColor(255, 235, 171);
    const float TrailStrength = 174f / 255f;

    static readonly TimeSpan longAgo = TimeSpan.FromMinutes(-1);

    PoolingObjectInfo poi = null!;
    Unit unit = null!;
    bool isShown;
    float shownHealth = 1f, trailStart = 1f, scale = 1f;
    TimeSpan healthChangedAt, lastHitAt;

    /// <summary>Seconds since the last change. They don't pass in a pause: who looks at the battle then still sees the bars.</summary>
    float sumTimeForHideHPBar;

    [Template(eGamePrefabType.UI, "HPBar")]
    static SceneObject Build()
    {
        var bar = new SceneObject("HPBar");
        bar.AddComponent<HPBar>();
        return bar;
    }

    public void Init(PoolingObjectInfo poi, Unit unit)
    {
        (this.poi, this.unit, shownHealth, trailStart, lastHitAt) = (poi, unit, 1f, 1f, longAgo);
        ShowHPBar(!unit.IsMaxHp());
    }

    /// <summary>On each step of the battle.</summary>
    public void BattleUpdate()
    {
        sumTimeForHideHPBar += World.DeltaTime;
        isShown &= sumTimeForHideHPBar < HideTime;
    }

    /// <summary>The unit's health changed.</summary>
    public void UpdateHPBar()
    {
        float health = unit.GetHPRatio();
        if (unit.IsRaidBoss())
        {
            Raid.Instance.SetHP(health);
            return;
        }
        // A second hit lets the paler bar go on from where it is.
        trailStart = Math.Max(GetTrailHealth(), health);
        healthChangedAt = World.ElapsedTime;
        sumTimeForHideHPBar = 0f;
        if (health < shownHealth)
            lastHitAt = healthChangedAt;
        shownHealth = health;
    }

    public void ShowHPBar(bool show) => isShown = show && !unit.IsRaidBoss();

    public bool IsShow() => isShown && unit.IsAlive() && !unit.IsMaxHp();

    /// <summary>The name stands below the unit, also while the bar is hidden.</summary>
    public void SetUserNickName(string nickname) => HeroNickname.Create(unit, nickname);
    public void SetScale(float scale) => this.scale = scale;

    /// <summary>Gives the bar back to the pool.</summary>
    public void Remove() => PoolingManager.Instance.ReturnInPooling(poi);

    /// <param name="middle">Of the bar, in the context's units.</param>
    /// <param name="size">In which figures are seen: where many teams fight, they are smaller.</param>
    internal void Draw(in DrawContext context, Vector2 middle, float size)
    {
        IImageSource images = World.GetService<IImageSource>();
        float width = Width * scale * size;
        var box = new Rect(middle.X - width / 2f, middle.Y - Height / 2f, width, Height);
        if (!unit.IsAlly())
            context.Draw(images.GetPicture("Kit/HP fill"), box.Expand(Rim), rimColor);
        context.Draw(images.GetPicture("Kit/HP track"), box, Color.White);
        var inside = new Rect(box.X + Edge, box.Y + Edge - 1f, box.Width - 2f * Edge, box.Height - 2f * Edge + 2f);
        DrawFill(context, images.GetPicture("Kit/HP fill"), inside, GetTrailHealth(), SideColor.WithOpacity(TrailStrength));
        DrawFill(context, images.GetPicture("Kit/HP fill"), inside, shownHealth, GetColor());
        DrawFill(context, images.GetPicture("Kit/HP shine"), inside, shownHealth, Color.White);
    }

    /// <summary>A hit lets it flash.</summary>
    public Color GetColor() => Color.Lerp(Color.White, SideColor, SecondsSince(lastHitAt) / Times.Flash);

    Color SideColor => unit.IsAlly() ? allyColor : enemyColor;

    static void DrawFill(in DrawContext context, Image image, Rect inside, float share, Color color)
    {
        Rect part = image.Bounds;
        context.Draw(image, part with { Width = part.Width * share }, inside with { Width = inside.Width * share }, color);
    }

    float GetTrailHealth() => shownHealth >= 1f ? 1f : trailStart + (shownHealth - trailStart) * Easings.InOut(Math.Clamp(SecondsSince(healthChangedAt) / Times.Slide, 0f, 1f));

    float SecondsSince(TimeSpan moment) => (float)(World.ElapsedTime - moment).TotalSeconds;

    /// <summary>In a faster game the next hit comes sooner.</summary>
    static (float Slide, float Flash) Times
    {
        get
        {
            BuffItem booster = BuffManager.Instance.GetBuffItem(eBuffMenuType.Speed);
            return !booster.IsEnable() ? (0.6f, 0.3f) : booster.Is3xSpeed() ? (0.2f, 0.15f) : (0.3f, 0.2f);
        }
    }
}
