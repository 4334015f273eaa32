namespace Vellicor.Game;

/// <summary>The window in which the player raises the level of the gardener or the logger for honour points.</summary>
public sealed class WorldMapNPCUpgrade : Component, iShow<WorldMapNPCInfo>, iWindowListener
{
    const float IconSize = 96f, IconGap = 16f;

    Sprite icon = null!;    // assigned by Build
    Label descriptionLabel = null!;
    LevelRow levelRow = null!, speedRow = null!;
    PriceButton upgradeButton = null!;
    WorldMapNPCInfo npc = null!;    // set by Show

    [Window(eWindowType.WorldMapNPCUpgrade)]
    static SceneObject Build() => Kit.Window<WorldMapNPCUpgrade>("업그레이드", (window, body) =>
    {
        Rect area = body.ReserveBox(IconSize);
        Rect infoArea = area with { X = area.X + IconSize + IconGap, Width = area.Width - IconSize - IconGap };
        window.icon = Kit.Icon(body.Object, area with { Width = IconSize }, atlas: null, "");
        window.descriptionLabel = Kit.Label(body.Object, infoArea, "", Theme.Body, fit: TextFit.Wrap);
        window.levelRow = LevelRow.Build(body, "레벨");
        window.speedRow = LevelRow.Build(body, "생산 속도");
        window.upgradeButton = body.PriceButton("업그레이드", eAssetType.HonorPoint, 0, window.OnClick_Upgrade);
    });

    public void Show(WorldMapNPCInfo npc)
    {
        this.npc = npc;
        icon.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), npc.GetPictureName());
        descriptionLabel.Text = npc.GetDescription();
        ShowLevelAndPrice();
    }

    /// <summary>Updates the price after a window in which the player may have got honour points.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => ShowLevelAndPrice();

    void ShowLevelAndPrice()
    {
        bool hasMaxLevel = npc.IsMaxLevel();
        if (hasMaxLevel)
        {
            Object.SetTitle(Locale.Text("업그레이드"));
            levelRow.Show(Locale.Text("최대 레벨"), npc);
            speedRow.Show(npc.GetProductionTimeText(addedLevels: 0), npc);
        }
        else
        {
            int nextLevel = npc.level + 1;
            Object.SetTitle(Locale.Text("{0}레벨로 업그레이드", nextLevel));
            levelRow.Show($"{npc.level} → {nextLevel}", npc);
            speedRow.Show($"{npc.GetProductionTimeText(addedLevels: 0)} → {npc.GetProductionTimeText(addedLevels: 1)}", npc);
        }
        upgradeButton.ShowPrice(eAssetType.HonorPoint, npc.GetLevelUpPrice(), isOffered: !hasMaxLevel);
        upgradeButton.ShowCaptionOrLimit(hasMaxLevel, Locale.Text("업그레이드"));
    }

    void OnClick_Upgrade()
    {
        SoundManager.PlayButtonClick();
        if (!npc.IsMaxLevel() && Payment.TryBuy(this, eAssetType.HonorPoint, npc.GetLevelUpPrice(), npc.DoLevelUp))
            ShowLevelAndPrice();
    }

    /// <summary>A row with a present and a future value. Its bar shows the present level, and in a lighter colour the next one.</summary>
    sealed class LevelRow : Component
    {
        const float Height = 64f, BarHeight = 10f, Margin = 16f, TextY = 4f;

        /// <summary>The ratio between the width of the value's name and the width of the row.</summary>
        const float NameWidthRatio = 0.36f;

        Label value = null!;    // assigned by Build
        Sprite currentLevelBar = null!, nextLevelBar = null!;
        float barWidth;

        public static LevelRow Build(Body body, string name)
        {
            Rect area = body.ReserveBox(Height);
            SceneObject root = Kit.Panel(body.Object, "level", area).Object;
            LevelRow row = root.AddComponent<LevelRow>();
            row.barWidth = area.Width - 2f * Margin;
            Kit.NineSlice(root, new Rect(0f, 0f, area.Width, Height), "well");
            row.BuildTexts(name);
            row.BuildBars();
            return row;
        }

        /// <summary>Builds the value's name on the left, and the value on the right.</summary>
        void BuildTexts(string name)
        {
            float nameWidth = barWidth * NameWidthRatio;
            float textHeight = Height - BarHeight - 14f;
            var nameArea = new Rect(Margin, TextY, nameWidth, textHeight);
            var valueArea = new Rect(Margin + nameWidth, TextY, barWidth - nameWidth, textHeight);
            Kit.TranslatedLabel(Object, nameArea, name, Theme.ValueName);
            value = Kit.Label(Object, valueArea, "", Theme.Value, TextAlign.Right);
        }

        /// <summary>Builds the bar of the present level over the lighter one of the next level.</summary>
        void BuildBars()
        {
            var barArea = new Rect(Margin, Height - BarHeight - 10f, barWidth, BarHeight);
            Kit.NineSlice(Object, barArea, "slider track");
            nextLevelBar = Kit.NineSlice(Object, barArea, "slider fill");
            nextLevelBar.Color = Color.White.WithOpacity(0.4f);
            currentLevelBar = Kit.NineSlice(Object, barArea, "slider fill");
        }

        public void Show(string text, WorldMapNPCInfo npc)
        {
            value.Text = text;
            currentLevelBar.Width = npc.GetProgress(addedLevels: 0) * barWidth;
            nextLevelBar.Width = npc.GetProgress(addedLevels: 1) * barWidth;
        }
    }
}
