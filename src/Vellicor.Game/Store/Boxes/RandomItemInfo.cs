namespace Vellicor.Game;

/// <summary>Tells before the purchase what a random box can hold: in up to three groups, each with its odds.</summary>
public sealed class RandomItemInfo : Component, iShow<List<ItemInfo>>,
    iShow<List<ItemInfo>, List<ItemInfo>>, iShow<List<ItemInfo>, List<ItemInfo>, List<ItemInfo>>
{
    const float ListsHeight = 640f, OddsHeight = 36f, RowHeight = 60f, RowPitch = 65f, Inset = 8f, Gap = 8f;

    Label[] odds = [];    // bound by Build
    ListPanel[] lists = [];
    float end;

    [Window(eMessageBoxType.RandomItemInfo)]
    static SceneObject BuildTwo() => Build(groups: 2);

    [Window(eMessageBoxType.RandomItemInfo2)]
    static SceneObject BuildOne() => Build(groups: 1);

    [Window(eMessageBoxType.RandomItemInfo3)]
    static SceneObject BuildThree() => Build(groups: 3);

    public void Show(List<ItemInfo> first) => Fill([], first);

    public void Show(List<ItemInfo> first, List<ItemInfo> second) => Fill([RandomBoxes.PercentOfRaidItems, 100 - RandomBoxes.PercentOfRaidItems], first, second);

    public void Show(List<ItemInfo> first, List<ItemInfo> second, List<ItemInfo> third) => Fill(RandomBoxes.PercentOfScrollGrades, first, second, third);

    static SceneObject Build(int groups) => Kit.Window<RandomItemInfo>("랜덤 아이템 목록", (window, body) =>
    {
        body.TranslatedLabel("구입 시 다음 아이템들 중 한 개를 랜덤 확률로 얻을 수 있습니다.");
        // A single group has no odds of its own.
        (window.odds, window.lists) = (new Label[groups > 1 ? groups : 0], new ListPanel[groups]);
        for (int i = 0; i < groups; i++)
        {
            if (groups > 1)
                window.odds[i] = Kit.Label(body.Object, body.TakeHeight(OddsHeight), "", Theme.RowTitle);
            window.lists[i] = body.List(ListsHeight / groups, RowPitch);
        }
        window.end = body.NextY;
    }, WindowSize.Tall);

    void Fill(int[] percentages, params ReadOnlySpan<List<ItemInfo>> groups)
    {
        for (int i = 0; i < odds.Length; i++)
            odds[i].Text = Locale.Text("{0}% 확률", percentages[i]);
        for (int i = 0; i < lists.Length; i++)
        {
            lists[i].Clear();
            foreach (ItemInfo item in groups[i])
                AddRow(lists[i].Content, item);
        }
        Arrange();
    }

    /// <summary>Few items leave no empty place below them.</summary>
    void Arrange()
    {
        float y = (odds.Length > 0 ? odds[0].Object : lists[0].Object).Y;
        for (int i = 0; i < lists.Length; i++)
        {
            if (i < odds.Length)
            {
                odds[i].Object.Y = y;
                y += OddsHeight + Gap;
            }
            float rows = lists[i].Content.Children.Count(row => !row.IsDestroyed) * RowPitch;
            float height = MathF.Min(rows + 2f * Inset, ListsHeight / lists.Length);
            lists[i].Object.Y = y;
            lists[i].SetHeight(height);
            y += height + Gap;
        }
        Object.GrowWindow(y - end);
        end = y;
    }

    static void AddRow(SceneObject list, ItemInfo item)
    {
        ListRow row = Kit.ClickableRow(list, WindowSize.RowWidth, RowHeight);
        ItemCell cell = row.AddCell();
        cell.Show(new CellContent(item.GetAtlas(), item.GetSprite(), item.itemQuality.ToString()[0]));
        string level = item.reinforceLevel > 0 ? $" +{item.reinforceLevel}" : "";
        row.AddTitle(item.GetItemNameBBCode(needShort: false) + level);
        row.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            ToolTip.Instance.Show(item, cell.Object, ePosDirection.Auto);
        };
    }
}
