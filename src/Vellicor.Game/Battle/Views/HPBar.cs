using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The bar over a unit: appears when its health changes, lets a paler bar slide after the loss, and hides by itself or with the last blow.
/// The unit only tells it of changes; where it stands follows from the clock when it is drawn.
/// </summary>
public sealed class HPBar : Component
{
    const float HideTime = 2f, Width = 64f, Height = 12f, Edge = 3f;

    static readonly Color allyColor = Util.ToColor(3, 206, 21), enemyColor = Util.ToColor(206, 201, 3);
    const float TrailStrength = 174f / 255f;

    PoolingObjectInfo poi = null!;
    Unit unit = null!;
    bool isShown;
    float fill = 1f, slideFrom = 1f, scale = 1f;
    TimeSpan changedAt;

    [Template(eGamePrefabType.UI, "HPBar")]
    static SceneObject Build()
    {
        var bar = new SceneObject("HPBar");
        bar.Add<HPBar>();
        return bar;
    }

    public void Init(PoolingObjectInfo poi, Unit unit)
    {
        (this.poi, this.unit, fill, slideFrom) = (poi, unit, 1f, 1f);
        ShowHPBar(!unit.IsMaxHp());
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
        slideFrom = Math.Max(GetTrail(), health);
        fill = health;
        changedAt = World.RunTime;
    }

    public void ShowHPBar(bool show) => isShown = show && !unit.IsRaidBoss();

    public bool IsShow() => isShown && unit.IsAlive() && !unit.IsMaxHp() && Since < HideTime;

    /// <summary>The name stands below the unit, also while the bar is hidden.</summary>
    public void SetUserNickName(string nickname) => HeroNickname.Create(unit, nickname);
    public void SetScale(float scale) => this.scale = scale;

    /// <summary>Gives the bar back to the pool.</summary>
    public void Remove() => PoolingManager.Instance.ReturnInPooling(poi);

    /// <param name="middle">Of the bar, in the brush's units.</param>
    /// <param name="size">In which figures are seen: where many teams fight, they are smaller.</param>
    internal void Draw(in Brush brush, Vector2 middle, float size)
    {
        IImages images = World.Service<IImages>();
        float width = Width * scale * size;
        var box = new Rect(middle.X - width / 2f, middle.Y - Height / 2f, width, Height);
        brush.Draw(images.Picture("Kit/HP track"), box, Color.White);
        var inside = new Rect(box.X + Edge, box.Y + Edge - 1f, box.Width - 2f * Edge, box.Height - 2f * Edge + 2f);
        Color color = unit.IsAlly() ? allyColor : enemyColor;
        DrawFill(brush, images.Picture("Kit/HP fill"), inside, GetTrail(), color.Fade(TrailStrength));
        DrawFill(brush, images.Picture("Kit/HP fill"), inside, fill, Color.Lerp(Color.White, color, Since / (SlideTime / 2f)));
        DrawFill(brush, images.Picture("Kit/HP shine"), inside, fill, Color.White);
    }

    static void DrawFill(in Brush brush, Image image, Rect inside, float share, Color color)
    {
        Rect part = image.Bounds;
        brush.Draw(image, part with { Width = part.Width * share }, inside with { Width = inside.Width * share }, color);
    }

    float GetTrail() => fill >= 1f ? 1f : slideFrom + (fill - slideFrom) * Curves.InOut(Math.Clamp(Since / SlideTime, 0f, 1f));

    float Since => (float)(World.RunTime - changedAt).TotalSeconds;

    /// <summary>In a faster game the next hit comes sooner.</summary>
    static float SlideTime => GameManager.Instance.GetGameSpeed() switch
    {
        < 2.5f => 0.6f,
        < 4f => 0.3f,
        _ => 0.2f,
    };
}
