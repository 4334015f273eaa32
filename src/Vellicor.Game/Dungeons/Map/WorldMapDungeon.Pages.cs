using System.Numerics;

namespace Vellicor.Game;

public sealed partial class WorldMapDungeon
{
    const float PageWidth = 600f, PageHeight = 500f, LineHeight = 32f, StartHeight = 84f, MonsterPitch = 128f;

    readonly SceneObject[] pages = new SceneObject[4];
    readonly List<WorldMapItemConvertItem> convertItemList = [];
    TabControl tabs = null!;    // bound by Build
    ListPanel friendPanel = null!, rewardPanel = null!;
    PotionSlots potions = null!;
    PriceButton startButton = null!, resetButton = null!;
    ProgressBar closedTime = null!;
    Label convertInfo = null!;
    SceneObject monsterPlace = null!, convertPlace = null!;

    [Window(eMessageBoxType.WorldMapDungeon)]
    public static SceneObject Build() => Kit.Window<WorldMapDungeon>("월드맵 던전", (window, body) =>
    {
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), "전투 준비", "몬스터 정보", "보상 정보", "장비 아이템 변환");
        Rect page = body.TakeHeight(PageHeight);
        for (int i = 0; i < window.pages.Length; i++)
            window.pages[i] = Kit.Container(body.Object, "page", page);
        window.BuildPages();
        Rect start = body.TakeHeight(StartHeight);
        float resetWidth = start.Width * 0.4f;
        window.startButton = Kit.PriceButton(body.Object, start, "전투 시작", eAssetType.DungeonTicket, WorldMapDungeonInfo.TicketPrice, window.OnClick_BattleStart);
        window.resetButton = Kit.PriceButton(body.Object, start with { Width = resetWidth }, "던전 리셋", eAssetType.ResetTicket, 1, window.OnClick_DungeonReset);
        window.closedTime = Kit.ProgressBar(body.Object, new Rect(start.X + resetWidth + 12f, start.Centre.Y - 18f, start.Width - resetWidth - 12f, 36f));
        window.tabs.Init(window, 0);
    }, WindowSize.Tall);

    void BuildPages()
    {
        var (friends, monsters, rewards, conversions) = (pages[0], pages[1], pages[2], pages[3]);
        Kit.Label(friends, new Rect(0f, 0f, PageWidth, LineHeight), $"* {Locale.Text(ChooseTeam, TEAM_MEMBER_COUNT)}", Theme.ValueName);
        float listHeight = PageHeight - LineHeight - PotionSlots.Height - 8f;
        friendPanel = Kit.List(friends, new Rect(0f, LineHeight, PageWidth, listHeight), new Vector2(PageWidth, PersonRow.Pitch));
        potions = PotionSlots.Build(friends, new Rect(0f, PageHeight - PotionSlots.Height, PageWidth, PotionSlots.Height));
        monsterPlace = new SceneObject("monsters", monsters);
        rewardPanel = Kit.List(rewards, new Rect(0f, 0f, PageWidth, PageHeight), new Vector2(PageWidth, ListRow.Pitch));
        convertInfo = Kit.Label(conversions, new Rect(0f, 0f, PageWidth, 2f * LineHeight), "", Theme.ValueName, TextAlign.Centre, TextFit.Wrap);
        convertPlace = Kit.Container(conversions, "rows", new Rect(0f, 2f * LineHeight + 8f, 0f, 0f));
    }

    void FillFriends()
    {
        dungeonFriendList.Clear();
        friendPanel.Clear();
        foreach (ArmyUserInfoClass user in DungeonFriendItem.SelectCandidates(WorldMap.Instance.GetBattleFriendList(), WorldMap.ClearedStage))
            dungeonFriendList.Add(DungeonFriendItem.Build(friendPanel.Content, friendPanel.RowWidth, user, isChosen: dungeonFriendList.Count < TEAM_MEMBER_COUNT));
        friendPanel.Reposition();
    }

    void FillMonsters()
    {
        Util.DestroyChild(monsterPlace);
        for (int i = 0; i < Info.unitList.Count; i++)
            DungeonMonsterInfoItem.Build(monsterPlace, new Vector2(8f, 12f + i * MonsterPitch)).Init(Info.unitList[i]);
    }

    void FillRewards()
    {
        rewardPanel.Clear();
        float bonus = DataManager.Instance.userData.GetAddWorldDungeonDropRate();
        foreach (WorldMapDungeonRewardInfo reward in Info.worldMapDungeonRewardList)
            WorldMapDungeonRewardItem.Build(rewardPanel.Content, rewardPanel.RowWidth, reward, bonus);
        rewardPanel.Reposition();
    }

    void FillConversions()
    {
        Util.DestroyChild(convertPlace);
        convertItemList.Clear();
        foreach (WorldMapDungeonItemConvertInfo item in Info.worldMapDungeonConvertItemList)
            convertItemList.Add(WorldMapItemConvertItem.Build(convertPlace, new Rect(0f, convertItemList.Count * WorldMapItemConvertItem.Pitch, PageWidth, 0f), Info, item, UpdateConversions));
    }

    void UpdateConversions()
    {
        convertInfo.Text = Info.CanConvert() ? Locale.Text("변환에 사용할 아이템을 선택해주세요.")
            : Info.IsCleared() ? Phrase.NameAndValue(Locale.Text("1개 아이템 변환 가능 남은 시간"), Info.GetRemainTimeForConvert())
            : Locale.Text("해당 던전을 한 번 이상 클리어해야 아이템 변환 기능 사용이 가능합니다.");
        foreach (WorldMapItemConvertItem row in convertItemList)
            row.UpdateEnableButton();
    }
}
