namespace Vellicor.Game;

/// <summary>Draws projectiles and effects, either those behind the figures or those before them.</summary>
sealed class BulletsView : Graphic
{
    /// <summary>One for each that can be seen. They are turned, so each needs an object of its own.</summary>
    readonly List<BulletView> views = [];

    public bool IsInFront { get; set; }

    protected override void Draw(in DrawContext context)
    {
        bool showsAll = !SystemUtil.Instance.IsPowerSavingMode() && GameOption.GetOptionValue(eOptionType.GameGraphics) != 0;
        IReadOnlyList<Bullet> bullets = BulletManager.Instance.GetBulletList();
        int shown = 0;
        for (int i = 0; i < bullets.Count; i++)
        {
            Bullet bullet = bullets[i];
            if (!bullet.IsShown || bullet.bi.addLayerOrder != IsInFront
                || !showsAll && bullet.bi.bulletType is not (eBulletType.FlyToGoal or eBulletType.Bullet))
                continue;
            if (shown == views.Count)
                views.Add(new SceneObject("effect", Object).AddComponent<BulletView>());
            if (views[shown].Show(bullet))
                shown++;
        }
        for (int i = 0; i < views.Count; i++)
            views[i].Object.SetActive(i < shown);
    }
}
