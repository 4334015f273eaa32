namespace Vellicor.Game;

/// <summary>The window that lists all items that a random box can contain. They are divided into up to three groups, each with its odds.</summary>
public sealed class RandomItemInfo : Component, iShow<List<ItemInfo>>,
    iShow<List<ItemInfo>, List<ItemInfo>>, iShow<List<ItemInfo>, List<ItemInfo>, List<ItemInfo>>
{
    /// <summary>The greatest height of all lists together.</summary>
    const float MaxListsHeight = 640f;

    const float OddsHeight = 36f, RowHeight = 60f, RowPitch = 65f, ListPadding = 8f, Gap = 8f;

    // The method Build sets these fields when it creates the object.
    Label[] oddsLabels = [];
    ListPanel[] lists = [];

    /// <summary>The lower end of the last list. When it changes, the window changes its height by the same amount.</summary>
    float contentEnd;

    [Window(eWindowType.RandomItemInfoTwoLists)]
    static SceneObject BuildTwo() => Build(groups: 2);

    [Window(eWindowType.RandomItemInfoOneList)]
    static SceneObject BuildOne() => Build(groups: 1);

    [Window(eWindowType.RandomItemInfoThreeLists)]
    static SceneObject BuildThree() => Build(groups: 3);

    public void Show(List<ItemInfo> items) => Fill([], items);

    /// <summary>Items of a raid have the same names as those of dungeons, so the lists are called after the places where the items are found.</summary>
    public void Show(List<ItemInfo> raidItems, List<ItemInfo> dungeonItems)
    {
        string oddsOfRaidItems = Phrase.NameAndValue(Locale.Text("레이드"), GetOdds(RandomBoxes.PercentOfRaidItems));
        string oddsOfDungeonItems = Phrase.NameAndValue(Locale.Text("월드맵 던전"), GetOdds(100 - RandomBoxes.PercentOfRaidItems));
        Fill([oddsOfRaidItems, oddsOfDungeonItems], raidItems, dungeonItems);
    }

    public void Show(List<ItemInfo> lowScrolls, List<ItemInfo> middleScrolls, List<ItemInfo> highScrolls) =>
        Fill([.. RandomBoxes.PercentOfScrollGrades.Select(GetOdds)], lowScrolls, middleScrolls, highScrolls);

    static string GetOdds(int percent) => Locale.Text("{0}% 확률", percent);

    static SceneObject Build(int groups) => Kit.Window<RandomItemInfo>("랜덤 아이템 목록", (window, body) =>
    {
        body.TranslatedLabel("구입 시 다음 아이템들 중 한 개를 랜덤 확률로 얻을 수 있습니다.");
        bool hasOdds = groups > 1;    // A single group always has 100 %.
        window.oddsLabels = new Label[hasOdds ? groups : 0];
        window.lists = new ListPanel[groups];
        for (int i = 0; i < groups; i++)
        {
            if (hasOdds)
                window.oddsLabels[i] = Kit.Label(body.Object, body.ReserveBox(OddsHeight), "", Theme.RowTitle);
            window.lists[i] = body.List(MaxListsHeight / groups, RowPitch);
        }
        window.contentEnd = body.NextY;
    }, WindowSize.Tall);

    void Fill(string[] odds, params ReadOnlySpan<List<ItemInfo>> groups)
    {
        for (int i = 0; i < oddsLabels.Length; i++)
            oddsLabels[i].Text = odds[i];
        for (int i = 0; i < lists.Length; i++)
        {
            lists[i].Clear();
            foreach (ItemInfo item in groups[i])
                AddRow(lists[i].Content, item);
        }
        ArrangeLists();
    }

    /// <summary>Makes lists with few items lower, moves the following ones up, and adapts the height of the window.</summary>
    void ArrangeLists()
    {
        bool hasOdds = oddsLabels.Length > 0;
        SceneObject uppermostPart = hasOdds ? oddsLabels[0].Object : lists[0].Object;
        float nextTop = uppermostPart.Y;
        for (int i = 0; i < lists.Length; i++)
        {
            if (hasOdds)
            {
                oddsLabels[i].Object.Y = nextTop;
                nextTop += OddsHeight + Gap;
            }
            int rowCount = lists[i].Content.Children.Count(row => !row.IsDestroyed);
            float neededHeight = rowCount * RowPitch + 2f * ListPadding;
            float listHeight = MathF.Min(neededHeight, MaxListsHeight / lists.Length);
            lists[i].Object.Y = nextTop;
            lists[i].SetHeight(listHeight);
            nextTop += listHeight + Gap;
        }
        FitWindowTo(newContentEnd: nextTop);
    }

    void FitWindowTo(float newContentEnd)
    {
        float growth = newContentEnd - contentEnd;
        contentEnd = newContentEnd;
        Object.GrowWindow(growth);
    }

    static void AddRow(SceneObject list, ItemInfo item)
    {
        ListRow row = Kit.ClickableRow(list, WindowSize.RowWidth, RowHeight);
        ItemCell cell = row.AddCell();
        cell.Show(new CellContent(item.GetAtlas(), item.GetSprite(), item.QualityLetter));
        string level = item.reinforceLevel > 0 ? $" +{item.reinforceLevel}" : "";
        row.AddTitle(item.GetItemNameBBCode(needShort: false) + level);
        row.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            ToolTip.Instance.Show(item, cell.Object, ePosDirection.Auto);
        };
    }
}
