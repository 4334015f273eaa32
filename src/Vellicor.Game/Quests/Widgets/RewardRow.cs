/*
 * Builds one list row and hands out its parts for the caller to fill. Build fixes the layout once:
 * the button at the right edge, a set number of reward cells to its left, and the texts and
 * progress bar in the width that remains. Afterwards the caller fills the texts and icon through
 * the properties, and ShowRewards fills or hides the cells.
 */
namespace Vellicor.Game;

/// <summary>A row of a list with something to earn: what it is about, the rewards, the button that takes them.</summary>
sealed class RewardRow : Component
{
    public const float Width = WindowSize.RowWidth, Height = 96f;
    const float ButtonWidth = 112f, CellSize = 64f, CellPitch = 70f, IconSize = 64f, Edge = 12f, ProgressHeight = 8f;

    readonly List<MailBoxAssetItem> cells = [];
    Sprite plate = null!;    // bound by Build

    public Sprite Icon { get; private set; } = null!;
    public Label Title { get; private set; } = null!;
    public Label Line { get; private set; } = null!;
    public ProgressBar Progress { get; private set; } = null!;
    public KitButton ButtonGet { get; private set; } = null!;

    public bool IsChosen { set => plate.SpriteName = value ? "row chosen" : "row"; }

    /// <param name="caption">Of the button; a source text.</param>
    /// <param name="rewardCount">Keeps so much room.</param>
    public static RewardRow Build(SceneObject list, string caption, int rewardCount, bool hasIcon, Action clicked)
    {
        Panel panel = Kit.Panel(list, "row", new Rect(0f, 0f, Width, Height));
        panel.CanBeCulled = true;
        RewardRow row = panel.Object.AddComponent<RewardRow>();
        row.plate = Kit.NineSlice(panel.Object, new Rect(0f, 0f, Width, Height), "row");
        // Laid out from right to left: each reward takes 70 units, so two rewards put cellX 142
        // units left of the button, and the last cell ends 8 units before it. Texts begin at 88
        // with an icon, at 16 without.
        float right = Width - ButtonWidth - Edge, cellX = right - rewardCount * CellPitch - 2f, left = hasIcon ? IconSize + 2f * Edge : 16f;
        row.Icon = Kit.Icon(panel.Object, new Rect(Edge, (Height - IconSize) / 2f, hasIcon ? IconSize : 0f, IconSize), atlas: null, "");
        for (int i = 0; i < rewardCount; i++)
        {
            MailBoxAssetItem cell = MailBoxAssetItem.Build(panel.Object, cellX + i * CellPitch, (Height - CellSize) / 2f, CellSize);
            cell.AbbreviateFrom = long.MaxValue;
            row.cells.Add(cell);
        }
        float width = cellX - left - 8f;
        row.Title = Kit.Label(panel.Object, new Rect(left, 7f, width, 46f), "", Theme.RowTitle with { Size = 20f });
        row.Line = Kit.Label(panel.Object, new Rect(left, 54f, width, 22f), "", Theme.Hint with { Size = 17f });
        row.Progress = Kit.ProgressBar(panel.Object, new Rect(left, Height - ProgressHeight - 9f, width, ProgressHeight));
        // The bar starts hidden; a caller that needs it has to activate its object.
        row.Progress.Object.SetActive(false);
        row.ButtonGet = Kit.Button(panel.Object, new Rect(right, Edge, ButtonWidth, Height - 2f * Edge), caption, clicked);
        return row;
    }

    /// <summary>
    /// Cells are reused, so with three cells and two rewards the third is hidden. Rewards beyond
    /// the count given to Build get no cell.
    /// </summary>
    public void ShowRewards(params ReadOnlySpan<AssetInfoClass> rewards)
    {
        for (int i = 0; i < cells.Count; i++)
        {
            cells[i].SetActive(i < rewards.Length);
            if (i < rewards.Length)
                cells[i].Init(rewards[i]);
        }
    }
}
