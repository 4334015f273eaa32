namespace Vellicor.Game;

/// <summary>A row for one kind of asset. It shows the player's amount, and has a button that explains what the asset is for.</summary>
public sealed class AssetListRow : Component, iWindowListener
{
    public const float Pitch = 68f;
    const float Height = 60f;

    /// <summary>The width of the column with the abbreviated amount.</summary>
    const float AbbreviatedWidth = 84f;

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    Sprite icon = null!;
    Label nameLabel = null!;
    Label abbreviatedAmountLabel = null!;
    Label fullAmountLabel = null!;

    eAssetType asset;

    /// <summary>The value of <see cref="DataManager.AssetVersion"/> when the row was last updated. If it is different now, an amount has changed.</summary>
    int shownVersion;

    public static AssetListRow Build(SceneObject list)
    {
        ListRow row = Kit.Row(list, WindowSize.RowWidth, Height);
        AssetListRow assetListRow = row.Object.AddComponent<AssetListRow>();
        assetListRow.icon = row.AddIcon(atlas: null, name: "");
        assetListRow.nameLabel = row.AddTitle();
        assetListRow.nameLabel.Style = Theme.Value;
        assetListRow.fullAmountLabel = row.AddValue();
        assetListRow.fullAmountLabel.Style = Theme.ValueName;
        assetListRow.abbreviatedAmountLabel = row.AddColumn(AbbreviatedWidth);
        assetListRow.abbreviatedAmountLabel.Style = Theme.Amount;
        row.AddToolButton("info", assetListRow.ShowExplanation);
        return assetListRow;
    }

    /// <summary>Builds the headings of the two columns, above the list.</summary>
    public static void BuildHeadings(SceneObject parent, Rect box)
    {
        const float buttonWidth = 45f;
        ListRow headings = Kit.HeadingRow(parent, box);
        headings.AddTitle();
        headings.AddValue(Locale.Text("실제 수치")).Style = Theme.Hint;
        headings.AddColumn(AbbreviatedWidth, Locale.Text("축약 수치")).Style = Theme.Hint;
        headings.AddEmptyPart(buttonWidth, box.Height);
    }

    public void Init(eAssetType asset)
    {
        this.asset = asset;
        icon.SetPicture(Util.GetAssetAtlas(asset), Util.GetAssetSprite(asset));
        nameLabel.Text = Util.GetAssetName(asset);
        UpdateAmount();
    }

    /// <summary>Updates the amount when it has changed, because the battle goes on behind the window and earns assets.</summary>
    protected override void OnFrame()
    {
        if (shownVersion != DataManager.Instance.AssetVersion)
            UpdateAmount();
    }

    void UpdateAmount()
    {
        shownVersion = DataManager.Instance.AssetVersion;
        long amount = DataManager.Instance.GetAssetAmount(asset);
        abbreviatedAmountLabel.Text = AssetText.GetShort(asset, amount);
        fullAmountLabel.Text = AssetText.GetFull(asset, amount);
    }

    void ShowExplanation()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleOK, Util.GetAssetTooltip(asset));
    }
}
