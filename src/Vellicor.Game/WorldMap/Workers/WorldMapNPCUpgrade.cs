namespace Vellicor.Game;

/// <summary>Lets the gardener or the logger work faster, for honour points.</summary>
public sealed class WorldMapNPCUpgrade : Component, iShow<WorldMapNPCInfo>, iMessageBox
{
    const float IconSize = 96f;

    Sprite icon = null!;    // bound by Build
    Label info = null!;
    LevelRow level = null!, speed = null!;
    PriceButton button = null!;
    WorldMapNPCInfo npc = null!;    // set by Show

    [Window(eMessageBoxType.WorldMapNPCUpgrade)]
    static SceneObject Build() => Kit.Window<WorldMapNPCUpgrade>("업그레이드", (window, body) =>
    {
        Rect box = body.TakeHeight(IconSize);
        window.icon = Kit.Icon(body.Object, box with { Width = IconSize }, atlas: null, "");
        window.info = Kit.Label(body.Object, box with { X = box.X + IconSize + 16f, Width = box.Width - IconSize - 16f }, "", Theme.Body, fit: TextFit.Wrap);
        window.level = LevelRow.Build(body, "레벨");
        window.speed = LevelRow.Build(body, "생산 속도");
        body.PriceButton("업그레이드", eAssetType.HonorPoint, 0, window.OnClick_Upgrade, button => window.button = button);
    });

    public void Show(WorldMapNPCInfo npc)
    {
        this.npc = npc;
        icon.SetPicture(Util.GetAtlas(eAtlasType.UIIcon), npc.GetUnitSprite());
        info.Text = npc.GetNPCInfo();
        UpdateInfo();
    }

    /// <summary>Back from where honour points come from.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateInfo();

    void UpdateInfo()
    {
        bool isMost = npc.IsMaxLevel();
        Object.SetTitle(isMost ? Locale.Text("업그레이드") : Locale.Text("{0}레벨로 업그레이드", npc.level + 1));
        level.Show(isMost ? Locale.Text("최대 레벨") : $"{npc.level} → {npc.level + 1}", npc);
        speed.Show(isMost ? npc.GetProductTimeInfo(0) : $"{npc.GetProductTimeInfo(0)} → {npc.GetProductTimeInfo(1)}", npc);
        button.ShowPrice(eAssetType.HonorPoint, npc.GetAmountHonorForLevelUp(), isOffered: !isMost);
        button.ShowLimitReached(isMost, Locale.Text("업그레이드"));
    }

    void OnClick_Upgrade()
    {
        SoundManager.PlayButtonClick();
        if (!npc.IsMaxLevel() && Payment.TryBuy(this, eAssetType.HonorPoint, npc.GetAmountHonorForLevelUp(), npc.DoLevelUp))
            UpdateInfo();
    }

    /// <summary>A value as it is and as it will be, with a bar on which the next level shines through.</summary>
    sealed class LevelRow : Component
    {
        const float Height = 64f, BarHeight = 10f, Margin = 16f;

        Label value = null!;    // bound by Build
        Sprite now = null!, next = null!;
        float width;

        public static LevelRow Build(Body body, string name)
        {
            Rect box = body.TakeHeight(Height);
            Panel panel = Kit.Panel(body.Object, "level", box);
            LevelRow row = panel.Object.AddComponent<LevelRow>();
            Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, Height), "well");
            row.width = box.Width - 2f * Margin;
            float nameWidth = row.width * 0.36f, textHeight = Height - BarHeight - 14f;
            Kit.TranslatedLabel(panel.Object, new Rect(Margin, 4f, nameWidth, textHeight), name, Theme.ValueName);
            row.value = Kit.Label(panel.Object, new Rect(Margin + nameWidth, 4f, row.width - nameWidth, textHeight), "", Theme.Value, TextAlign.Right);
            var bar = new Rect(Margin, Height - BarHeight - 10f, row.width, BarHeight);
            Kit.NineSlice(panel.Object, bar, "slider track");
            row.next = Kit.NineSlice(panel.Object, bar, "slider fill");
            row.next.Color = Color.White.WithOpacity(0.4f);
            row.now = Kit.NineSlice(panel.Object, bar, "slider fill");
            return row;
        }

        public void Show(string text, WorldMapNPCInfo npc)
        {
            value.Text = text;
            (now.Width, next.Width) = (npc.GetProgress(0) * width, npc.GetProgress(1) * width);
        }
    }
}
