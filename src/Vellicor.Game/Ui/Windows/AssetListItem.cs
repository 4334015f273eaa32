namespace Vellicor.Game;

/// <summary>One asset of the list. A touch tells what it is for.</summary>
public sealed class AssetListItem : Component, iMessageBox
{
    public const float Pitch = 68f;
    const float Width = WindowSize.RowWidth, Height = 60f, PlusSize = 48f;

    /// <summary>Where the amounts stand in a row, and their headings above the list.</summary>
    internal static readonly Rect AbbBox = new(304f, 0f, 84f, 24f), RealBox = new(392f, 0f, 126f, 24f);

    Sprite icon = null!;    // bound by Build
    Label title = null!, abbAmount = null!, realAmount = null!;
    eAssetType asset;
    int seen;

    public static AssetListItem Build(SceneObject list)
    {
        Panel panel = Kit.Panel(list, "asset", new Rect(0f, 0f, Width, Height));
        AssetListItem row = panel.Object.AddComponent<AssetListItem>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, Width, Height), "row");
        row.icon = Kit.Icon(panel.Object, new Rect(12f, 12f, 36f, 36f), atlas: null, "");
        row.title = Kit.Label(panel.Object, new Rect(58f, 4f, 244f, Height - 8f), "", Theme.Value);
        row.abbAmount = Kit.Label(panel.Object, AbbBox with { Height = Height }, "", Theme.Amount, TextAlign.Right);
        row.realAmount = Kit.Label(panel.Object, RealBox with { Height = Height }, "", Theme.ValueName, TextAlign.Right);
        Kit.SquareButton(panel.Object, new Rect(Width - PlusSize - 6f, 6f, PlusSize, PlusSize), "info", row.OnClick_Plus);
        return row;
    }

    public void Init(eAssetType asset)
    {
        this.asset = asset;
        icon.SetPicture(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
        title.Text = Util.GetAssetString(asset);
        UpdateAmount();
    }

    /// <summary>The battle goes on, and brings more.</summary>
    protected override void OnFrame()
    {
        if (seen != DataManager.Instance.AssetVersion)
            UpdateAmount();
    }

    void UpdateAmount()
    {
        seen = DataManager.Instance.AssetVersion;
        long amount = DataManager.Instance.GetAssetAmount(asset);
        abbAmount.Text = AssetText.GetShort(asset, amount);
        realAmount.Text = AssetText.GetFull(asset, amount);
    }

    public void OnClick_Plus()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleOK, Util.GetAssetToolTipString(asset));
    }
}
