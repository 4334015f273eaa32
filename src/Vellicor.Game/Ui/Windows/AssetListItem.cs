/*
 * Shows the player's amount of one asset twice, abbreviated and in full, beside its icon and name.
 * Build creates the row without content, so Init must follow to choose the asset and fill in the
 * labels. From then on OnFrame compares the version number of the player's data with the one last
 * shown, and rewrites the amounts only when they differ.
 */
namespace Vellicor.Game;

/// <summary>One asset of the list. A touch tells what it is for.</summary>
public sealed class AssetListItem : Component, iMessageBox
{
    public const float Pitch = 68f;
    const float Height = 60f;

    /// <summary>Widths of the two columns of amounts.</summary>
    const float AbbreviatedWidth = 84f, FullWidth = 126f;

    Sprite icon = null!;    // bound by Build
    Label title = null!, abbAmount = null!, realAmount = null!;
    eAssetType asset;
    /// <summary>
    /// The value of DataManager.AssetVersion when the amounts were last written. It isn't tied to
    /// this row's asset.
    /// </summary>
    int seen;

    public static AssetListItem Build(SceneObject list)
    {
        ListRow row = Kit.Row(list, WindowSize.RowWidth, Height);
        AssetListItem item = row.Object.AddComponent<AssetListItem>();
        item.icon = row.AddIcon(atlas: null, name: "");
        item.title = row.AddTitle();
        item.title.Style = Theme.Value;
        item.abbAmount = row.AddColumn(AbbreviatedWidth);
        item.abbAmount.Style = Theme.Amount;
        item.realAmount = row.AddColumn(FullWidth);
        item.realAmount.Style = Theme.ValueName;
        row.AddToolButton("info", item.OnClick_Plus);
        return item;
    }

    /// <summary>The headings of the columns above the list.</summary>
    public static void BuildHeadings(SceneObject parent, Rect box)
    {
        // Reserves the width of the info button at the end of each row, so that the headings stay
        // above their columns.
        const float buttonWidth = 45f;
        ListRow headings = Kit.HeadingRow(parent, box);
        headings.AddTitle();
        headings.AddColumn(AbbreviatedWidth, Locale.Text("축약 수치")).Style = Theme.Hint;
        headings.AddColumn(FullWidth, Locale.Text("실제 수치")).Style = Theme.Hint;
        headings.AddPlace(buttonWidth, box.Height);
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
        // Without this OnFrame would find a difference in every frame and rewrite both labels each
        // time.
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
