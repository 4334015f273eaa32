/*
 * Builds the frame of the dungeon's window and fills its changing content separately. Build
 * creates the tabs, the pages, the empty containers on them and the buttons below. The Fill
 * methods put rows for the dungeon in Info into those containers, so Build has to run first. Each
 * of them removes its old rows before it adds new ones and can therefore run again. Conversion
 * rows get UpdateConversions as a callback, so a conversion in one row refreshes the note and the
 * buttons of all rows.
 */
using System.Numerics;

namespace Vellicor.Game;

/// <summary>The four tabs of the window: the preparation of the battle, the monsters, the rewards, and the conversion of items.</summary>
public sealed partial class WorldMapDungeon
{
    const float PageWidth = 600f, PageHeight = 500f, LineHeight = 32f, Gap = 8f;
    const float StartHeight = 84f, ResetWidthRatio = 0.4f, ClosedTimeHeight = 36f, GapBesideReset = 12f;

    /// <summary>The distance between the upper edges of two monsters on their tab.</summary>
    const float MonsterPitch = 128f;

    readonly SceneObject[] pages = new SceneObject[4];
    /// <summary>
    /// The rows in the order in which they stand on the page. The count also gives the position of
    /// the next row, so the list has to be emptied together with the container.
    /// </summary>
    readonly List<WorldMapConversionRow> convertItemList = [];

    // Build sets these.
    TabControl tabs = null!;
    ListPanel friendPanel = null!, rewardPanel = null!;
    PotionSlots potions = null!;
    PriceButton startButton = null!, resetButton = null!;
    ProgressBar closedTime = null!;
    Label convertInfo = null!;
    SceneObject monsters = null!, conversions = null!;

    [Window(eWindowType.WorldMapDungeon)]
    public static SceneObject Build() => Kit.Window<WorldMapDungeon>("월드맵 던전", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), "전투 준비", "몬스터 정보", "보상 정보", "장비 아이템 변환");
        Rect pageBox = body.ReserveBox(PageHeight);
        // All pages take the same box. Page 0 belongs to the first title above, page 3 to the
        // last, so both orders have to match.
        for (int i = 0; i < window.pages.Length; i++)
            window.pages[i] = Kit.Container(body.Object, "page", pageBox);
        window.BuildPreparation(window.pages[0]);
        window.monsters = new SceneObject("monsters", window.pages[1]);
        window.rewardPanel = Kit.List(window.pages[2], new Rect(0f, 0f, PageWidth, PageHeight), new Vector2(PageWidth, ListRow.Pitch));
        window.BuildConversions(window.pages[3]);
        window.BuildStart(body.Object, body.ReserveBox(StartHeight));
        // Comes last because it hands the window to the tab control, and by then all pages and
        // buttons exist.
        window.tabs.Init(window, 0);
    }, WindowSize.Tall);

    void BuildPreparation(SceneObject page)
    {
        Kit.Label(page, new Rect(0f, 0f, PageWidth, LineHeight), $"* {Locale.Text(ChooseTeam, TEAM_MEMBER_COUNT)}", Theme.ValueName);
        // The list takes what the line above and the potions below leave, less one gap: 500 - 32 -
        // 8 = 460, minus the height of the potion slots.
        float listHeight = PageHeight - LineHeight - PotionSlots.Height - Gap;
        friendPanel = Kit.List(page, new Rect(0f, LineHeight, PageWidth, listHeight), new Vector2(PageWidth, PersonRow.Pitch));
        potions = PotionSlots.Build(page, new Rect(0f, PageHeight - PotionSlots.Height, PageWidth, PotionSlots.Height));
    }

    void BuildConversions(SceneObject page)
    {
        const float infoHeight = 2f * LineHeight;
        convertInfo = Kit.Label(page, new Rect(0f, 0f, PageWidth, infoHeight), "", Theme.ValueName, TextAlign.Centre, TextFit.Wrap);
        // Only the origin of this container matters, as the rows bring their own sizes. They start
        // at 64 + 8 = 72, below the two lines of the note.
        conversions = Kit.Container(page, "rows", new Rect(0f, infoHeight + Gap, 0f, 0f));
    }

    /// <summary>Builds the start button. While the dungeon is closed, the reset button and the time until it opens are shown in its place.</summary>
    void BuildStart(SceneObject parent, Rect box)
    {
        startButton = Kit.PriceButton(parent, box, "전투 시작", eAssetType.DungeonTicket, WorldMapDungeonInfo.TicketPrice, OnClick_BattleStart);
        BuildReplacementWhileClosed(parent, box);
    }

    void BuildReplacementWhileClosed(SceneObject parent, Rect box)
    {
        float resetWidth = box.Width * ResetWidthRatio;
        resetButton = Kit.PriceButton(parent, box with { Width = resetWidth }, "던전 리셋", eAssetType.ResetTicket, price: 1, OnClick_DungeonReset);
        // The bar takes the rest of the width and is centred vertically. In a box of 600 by 84,
        // the button is 240 wide, and the bar starts 252 from the left and 24 from the top, with a
        // width of 348.
        var closedTimeBox = new Rect(
            box.X + resetWidth + GapBesideReset, box.Centre.Y - ClosedTimeHeight / 2f,
            box.Width - resetWidth - GapBesideReset, ClosedTimeHeight);
        closedTime = Kit.ProgressBar(parent, closedTimeBox);
    }

    /// <summary>Lists the players who would fight beside the player. The strongest of them are chosen at first.</summary>
    void FillFriends()
    {
        dungeonFriendList.Clear();
        friendPanel.Clear();
        foreach (ArmyUserInfoClass user in DungeonFriendRow.SelectCandidates(WorldMap.Instance.GetBattleFriendList(), WorldMap.ClearedStage))
        {
            // The count is read before the row is added, so it equals the row's index. The first
            // TEAM_MEMBER_COUNT rows are switched on, or all rows if there are fewer.
            bool isChosen = dungeonFriendList.Count < TEAM_MEMBER_COUNT;
            dungeonFriendList.Add(DungeonFriendRow.Build(friendPanel.Content, friendPanel.RowWidth, user, isChosen));
        }
        friendPanel.Reposition();
    }

    void FillMonsters()
    {
        Util.DestroyChild(monsters);
        for (int i = 0; i < Info.unitList.Count; i++)
            DungeonMonsterRow.Build(monsters, new Vector2(8f, 12f + i * MonsterPitch)).Init(Info.unitList[i]);
    }

    void FillRewards()
    {
        rewardPanel.Clear();
        // A victory adds the same bonus when it draws the rare items, so the rows get the value
        // that the draw uses.
        float bonusPercent = DataManager.Instance.userData.GetAddWorldDungeonDropRate();
        foreach (WorldMapDungeonRewardInfo reward in Info.worldMapDungeonRewardList)
            WorldMapDungeonRewardRow.Build(rewardPanel.Content, rewardPanel.RowWidth, reward, bonusPercent);
        rewardPanel.Reposition();
    }

    void FillItemConversions()
    {
        Util.DestroyChild(conversions);
        convertItemList.Clear();
        foreach (WorldMapDungeonItemConvertInfo conversion in Info.worldMapDungeonConvertItemList)
        {
            // The rows start at 0, 120, 240 and so on. The height can be 0 here because the row's
            // Build replaces it with its own.
            var box = new Rect(0f, convertItemList.Count * WorldMapConversionRow.Pitch, PageWidth, 0f);
            convertItemList.Add(WorldMapConversionRow.Build(conversions, box, Info, conversion, UpdateConversions));
        }
    }

    void UpdateConversions()
    {
        if (Info.CanConvert())
            convertInfo.Text = Locale.Text("변환에 사용할 아이템을 선택해주세요.");
        else if (Info.IsCleared())
            convertInfo.Text = Phrase.NameAndValue(Locale.Text("1개 아이템 변환 가능 남은 시간"), Info.GetRemainTimeForConvert());
        else
            convertInfo.Text = Locale.Text("해당 던전을 한 번 이상 클리어해야 아이템 변환 기능 사용이 가능합니다.");

        foreach (WorldMapConversionRow row in convertItemList)
            row.UpdateEnableButton();
    }
}
