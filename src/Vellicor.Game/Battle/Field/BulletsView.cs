namespace Vellicor.Game;

/// <summary>Draws the bullets of a battle: either those behind the figures, or those in front of them.</summary>
sealed class BulletsView : Graphic
{
    /// <summary>
    /// The views of single bullets. Each view has an object of its own, so that its picture can be rotated. Views at the end of the list may be unused.
    /// </summary>
    readonly List<BulletView> views = [];

    /// <summary>Whether this view draws the bullets in front of the figures, and not those behind them.</summary>
    public bool IsInFront { get; set; }

    protected override void Draw(in DrawContext context)
    {
        const int lowGraphics = 0;
        bool hasLowGraphics = GameOption.GetOptionValue(eOptionType.GameGraphics) == lowGraphics;
        bool showsEffects = !PowerSavingManager.Instance.IsPowerSavingMode() && !hasLowGraphics;
        IReadOnlyList<Bullet> bullets = BulletManager.Instance.GetBulletList();
        int shownCount = 0;
        for (int i = 0; i < bullets.Count; i++)
        {
            Bullet bullet = bullets[i];
            if (!bullet.IsShown || bullet.Info.isInFrontOfFigures != IsInFront)
                continue;
            bool isOrdinaryProjectile = bullet.Info.bulletType is eBulletType.FlyToGoal or eBulletType.Bullet;
            if (!showsEffects && !isOrdinaryProjectile)
                continue;
            BulletView unusedView = GetOrAddView(shownCount);
            if (unusedView.TryPrepareDrawing(bullet))
                shownCount++;
        }
        HideViewsFrom(shownCount);
    }

    BulletView GetOrAddView(int index)
    {
        if (index == views.Count)
            views.Add(new SceneObject("effect", Object).AddComponent<BulletView>());
        return views[index];
    }

    void HideViewsFrom(int firstUnusedView)
    {
        for (int i = 0; i < views.Count; i++)
            views[i].Object.SetActive(i < firstUnusedView);
    }
}
