/*
 * Build lays out the window once, with fixed labels, lists and parents, and the Fill methods then
 * put in the rows. Show sets the dungeon before it calls them, because monsters, rewards and
 * conversions are read through Dungeon, while the companions come from WorldMap. Each Fill method
 * removes its earlier rows first, so it can run again for another dungeon. UpdateConversions
 * changes text and buttons without rebuilding rows, and UpdateWindow calls it again and again
 * while the window isn't busy.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// This part of the class builds and fills the four tabs of the window: the preparation of the battle, the monsters, the rewards, and the conversion of items.
/// </summary>
public sealed partial class WorldMapDungeon
{
    /// <summary>
    /// These numbers index tabContents and are passed to OpenTab, so they must follow the order of
    /// the captions that Build gives to Kit.Tabs.
    /// </summary>
    const int PreparationTab = 0, MonstersTab = 1, RewardsTab = 2, ConversionTab = 3, TabCount = 4;
    const float TabWidth = 600f, TabHeight = 500f, LineHeight = 32f, Gap = 8f;
    const float StartHeight = 84f, ResetWidthRatio = 0.4f, ClosedTimeHeight = 36f, GapBesideReset = 12f;

    /// <summary>The distance between the upper edges of two monsters on their tab.</summary>
    const float MonsterPitch = 128f;

    readonly SceneObject[] tabContents = new SceneObject[TabCount];
    /// <summary>
    /// Holds the same rows as conversionParent. Its count gives the place of the next row, so both
    /// must be emptied together.
    /// </summary>
    readonly List<WorldMapConversionRow> conversionRows = [];

    // Build sets these fields.
    TabControl tabs = null!;
    ListPanel companionList = null!, rewardList = null!;
    PotionSlots potionSlots = null!;
    PriceButton startButton = null!, resetButton = null!;
    ProgressBar timeUntilOpenBar = null!;
    Label adviceLabel = null!, conversionStateLabel = null!;
    SceneObject monsterParent = null!, conversionParent = null!;

    [Window(eWindowType.WorldMapDungeon)]
    public static SceneObject Build() => Kit.Window<WorldMapDungeon>("월드맵 던전", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "전투 준비", "몬스터 정보", "보상 정보", "장비 아이템 변환");
        Rect tabBox = body.ReserveBox(TabHeight);
        // All pages get the same box and lie on top of each other. OnChangedTab keeps just the
        // page of the open tab active.
        for (int i = 0; i < window.tabContents.Length; i++)
            window.tabContents[i] = Kit.Container(body.Object, "page", tabBox);
        window.BuildPreparation(window.tabContents[PreparationTab]);
        window.monsterParent = new SceneObject("monsters", window.tabContents[MonstersTab]);
        window.rewardList = Kit.List(window.tabContents[RewardsTab], new Rect(0f, 0f, TabWidth, TabHeight), new Vector2(TabWidth, ListRow.Pitch));
        window.BuildConversions(window.tabContents[ConversionTab]);
        window.BuildStart(body.Object, body.ReserveBox(StartHeight));
        // Comes last, because the window's OnChangedTab goes through all of tabContents and needs
        // every page to exist.
        window.tabs.Init(window, 0);
    }, WindowSize.Tall);

    void BuildPreparation(SceneObject tab)
    {
        adviceLabel = Kit.Label(tab, new Rect(0f, 0f, TabWidth, LineHeight), "", Theme.ValueName);
        // The list takes what the advice line above and the potion slots below leave over, less
        // one gap: 500 - 32 - 8 = 460, minus the height of the slots.
        float listHeight = TabHeight - LineHeight - PotionSlots.Height - Gap;
        companionList = Kit.List(tab, new Rect(0f, LineHeight, TabWidth, listHeight), new Vector2(TabWidth, PersonRow.Pitch));
        potionSlots = PotionSlots.Build(tab, new Rect(0f, TabHeight - PotionSlots.Height, TabWidth, PotionSlots.Height));
    }

    void BuildConversions(SceneObject tab)
    {
        // Room for two lines, as GetConversionText can return two sentences with a line break. The
        // rows begin below at 64 + 8 = 72.
        const float infoHeight = 2f * LineHeight;
        conversionStateLabel = Kit.Label(tab, new Rect(0f, 0f, TabWidth, infoHeight), "", Theme.ValueName, TextAlign.Centre, TextFit.Wrap);
        conversionParent = Kit.Container(tab, "rows", new Rect(0f, infoHeight + Gap, 0f, 0f));
    }

    /// <summary>Builds the start button. While the dungeon is closed, the reset button and the time until it opens are shown in its place.</summary>
    void BuildStart(SceneObject parent, Rect box)
    {
        // Shares its box with the reset button and the bar. UpdateStartAndResetButtons shows
        // either this button or those two.
        startButton = Kit.PriceButton(parent, box, "전투 시작", eAssetType.DungeonTicket, WorldMapDungeonInfo.TicketPrice, OnClick_BattleStart);
        BuildResetButtonAndWaitingTime(parent, box);
    }

    void BuildResetButtonAndWaitingTime(SceneObject parent, Rect box)
    {
        // In a box 600 wide, the button takes 240, and the bar starts 252 from the left edge and
        // is 348 wide.
        float resetWidth = box.Width * ResetWidthRatio;
        resetButton = Kit.PriceButton(parent, box with { Width = resetWidth }, "던전 리셋", eAssetType.ResetTicket, price: 1, OnClick_DungeonReset);
        var timeUntilOpenBox = new Rect(
            box.X + resetWidth + GapBesideReset, box.Centre.Y - ClosedTimeHeight / 2f,
            box.Width - resetWidth - GapBesideReset, ClosedTimeHeight);
        timeUntilOpenBar = Kit.ProgressBar(parent, timeUntilOpenBox);
    }

    /// <summary>Lists the players whose heroes can fight beside the player's own. The strongest of them are chosen at first.</summary>
    void FillCompanions()
    {
        // The rows must go together with the list, since OnClick_BattleStart counts the chosen
        // ones among them. If no candidate is found, the count stays 0 and UpdateWindow tries
        // again later.
        companionRows.Clear();
        companionList.Clear();
        foreach (ArmyUserInfoClass companion in CompanionRow.SelectCandidates(WorldMap.Instance.PossibleCompanions, WorldMap.ClearedStage))
        {
            // The count is read before the row is added, so rows 0, 1 and 2 are chosen and the
            // fourth isn't. This relies on the order in which SelectCandidates returns the
            // players.
            bool isChosen = companionRows.Count < CompanionCount;
            companionRows.Add(CompanionRow.Build(companionList.Content, companionList.RowWidth, companion, isChosen));
        }
        companionList.Reposition();
    }

    void FillMonsters()
    {
        const float left = 8f, firstTop = 12f;
        Util.DestroyChildren(monsterParent);
        List<long[]> monsterStats = [];
        for (int i = 0; i < Dungeon.unitList.Count; i++)
        {
            // The upper edges lie at 12, 140, 268 and so on.
            var position = new Vector2(left, firstTop + i * MonsterPitch);
            DungeonMonsterRow row = DungeonMonsterRow.Build(monsterParent, position);
            row.Init(Dungeon.unitList[i]);
            monsterStats.Add(row.StatValues);
        }
        ShowForecast(monsterStats);
    }

    /// <summary>Asks for companions, or says in place of that if the party may be too weak.</summary>
    void ShowForecast(List<long[]> monsterStats)
    {
        // These are the player's own heroes in the formation in use. Choosing other companions
        // doesn't change the forecast, which is made when the monsters are filled in.
        List<Hero> party = DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);
        // A single monster below the limit is enough for the warning: advantages of 95, 120 and 79
        // give false. An empty list gives true.
        bool isSafe = monsterStats.TrueForAll(stats => DungeonInfo.GetAdvantage(party, stats) >= SafeAdvantage);
        string advice = isSafe ? Locale.Text(ChooseCompanionsText, CompanionCount) : Locale.Text("이 던전을 클리어하기에는 아직 팀이 약할 수 있습니다.");
        adviceLabel.Text = $"* {advice}";
        // The with expression makes a changed copy, so the shared theme style keeps its colour.
        adviceLabel.Style = Theme.ValueName with { Color = isSafe ? Theme.DimText : Theme.ShortageColor };
    }

    void FillRewards()
    {
        rewardList.Clear();
        // Read once per filling, so all rows show the same bonus.
        float bonusPercent = DataManager.Instance.userData.GetAddWorldDungeonDropRate();
        foreach (WorldMapDungeonRewardInfo reward in Dungeon.rewardList)
            WorldMapDungeonRewardRow.Build(rewardList.Content, rewardList.RowWidth, reward, bonusPercent);
        rewardList.Reposition();
    }

    void FillItemConversions()
    {
        Util.DestroyChildren(conversionParent);
        conversionRows.Clear();
        foreach (WorldMapDungeonConversion conversion in Dungeon.conversionList)
        {
            // The count before adding is the index of the new row, so the first one lies at 0 and
            // the third at twice the pitch.
            var box = new Rect(0f, conversionRows.Count * WorldMapConversionRow.Pitch, TabWidth, 0f);
            // Each row gets UpdateConversions as its callback, which refreshes the text and the
            // buttons of all rows, not just its own.
            conversionRows.Add(WorldMapConversionRow.Build(conversionParent, box, Dungeon, conversion, UpdateConversions));
        }
    }

    void UpdateConversions()
    {
        conversionStateLabel.Text = GetConversionText();
        foreach (WorldMapConversionRow row in conversionRows)
            row.UpdateButton();
    }

    /// <summary>Says when the dungeon converts an item, or asks for one.</summary>
    string GetConversionText()
    {
        // Tested first, so a dungeon that was never cleared shows this condition and not a
        // remaining time.
        if (!Dungeon.IsCleared())
            return Locale.Text("이 던전을 처음 클리어하고 {0}일이 지나면 장비 아이템을 변환할 수 있습니다.", WorldMapDungeonInfo.DaysBeforeFirstConversion);
        if (!Dungeon.CanConvert())
            return Phrase.NameAndValue(Locale.Text("1개 아이템 변환 가능 남은 시간"), Dungeon.GetTimeUntilConversion());
        string request = Locale.Text("변환에 사용할 아이템을 선택해주세요.");
        string limit = Locale.Text("이 던전에서는 {0}일마다 아이템 1개만 변환할 수 있습니다.", WorldMapDungeonInfo.DaysBetweenConversions);
        return $"{request}\r\n{limit}";
    }
}
