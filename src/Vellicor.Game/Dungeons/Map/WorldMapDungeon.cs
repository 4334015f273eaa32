using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>
/// Before a dungeon of the world map: three companions and the potions are chosen here, and its monsters, rewards and conversions are
/// shown. While the dungeon is closed, tickets open it at once.
/// </summary>
public sealed partial class WorldMapDungeon : Component, iShow<WorldMapUnit>, iTabControl, iProgress, iWWWResult
{
    const int TEAM_MEMBER_COUNT = 3;
    const string ChooseTeam = "전투를 함께할 플레이어 {0}명을 선택해 주세요.";

    readonly List<DungeonFriendItem> dungeonFriendList = [];
    readonly WaitingDots dots = new(maxDots: 2, interval: 0.5f);
    WorldMapUnit dungeon = null!;

    /// <summary>The start is on its way: nothing can be changed, and the window stays.</summary>
    public bool IsBusy { get; private set; }

    WorldMapDungeonInfo Info => dungeon.GetDungeonInfo();

    public void Show(WorldMapUnit dungeon)
    {
        this.dungeon = dungeon;
        GameManager.Instance.SetWorldMapDungeonUnit(dungeon);
        SetBusy(false);
        potions.SetEmptyAllPotion();
        dungeonFriendList.Clear();
        FillMonsters();
        FillRewards();
        FillConversions();
        tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);
        UpdateInfo();
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < pages.Length; i++)
            pages[i].SetActive(i == tabIndex);
    }

    public void OnClick_DungeonReset()
    {
        SoundManager.PlayButtonClick();
        if (!Info.CanEnter())    // else it has opened by itself in this moment
            Payment.TryBuy(caller: null, ResetTicket, Info.GetNeedTicketAmountForReset(), Info.DoReset);
        UpdateInfo();
    }

    /// <summary>First the server has to be there, then it sends the companions. Only then ticket and potions are spent.</summary>
    public void OnClick_BattleStart()
    {
        SoundManager.PlayButtonClick();
        if (!Info.CanEnter())
            return;
        int chosen = dungeonFriendList.Count(friend => friend.IsChosen);
        if (chosen < TEAM_MEMBER_COUNT)
            Toast.Show(ChooseTeam, TEAM_MEMBER_COUNT);
        else if (chosen > TEAM_MEMBER_COUNT)
            Toast.Show("{0}명만 선택 가능합니다.", TEAM_MEMBER_COUNT);
        else if (Payment.CheckAffordable(caller: null, DungeonTicket, WorldMapDungeonInfo.TicketPrice))
        {
            SetBusy(true);
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
        }
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (!IsBusy || !Object.IsActive)
            return;
        if (result == eServerResult.OK && apiType == eServerAPIType.JustCheckConnect)
        {
            int[] chosen = [.. dungeonFriendList.Where(friend => friend.IsChosen).Select(friend => friend.GetArmyData().userNo)];
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestWorldMapBattleFriendList,
                new RequestWorldMapBattleFriendListClass { userNoList = chosen }.ToJson());
            return;
        }
        SetBusy(false);
        if (result == eServerResult.OK && data is WorldMapBattleFriendListClass { userSaveDataList: { } friends })
            Enter(friends);
        else
            Toast.Show(apiType == eServerAPIType.JustCheckConnect ? eToastMessage.NeedToConnect : eToastMessage.OccurError);
    }

    protected override void OnFixedStep()
    {
        if (IsBusy && dots.Step(World.DeltaTime))
            startButton.Button.Caption!.Text = Locale.Text("로딩중") + dots.Text;
        else if (!IsBusy && World.EveryFrames(60))
            UpdateInfo();
    }

    void Enter(SaveDataClass[] friends)
    {
        if (!Payment.TryTakePrice(caller: null, DungeonTicket, WorldMapDungeonInfo.TicketPrice))
            return;
        dungeon.startBattleFriendUserDataList.Clear();
        dungeon.startBattleFriendUserDataList.AddRange(friends.Select(friend => new UserData(friend)));
        GameManager.Instance.Potions = potions.UsePortion();
        DataManager.Instance.SaveNow();
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
    }

    void SetBusy(bool isRunning)
    {
        IsBusy = potions.IsLocked = startButton.Button.IsLocked = isRunning;
        startButton.Button.Caption!.Text = Locale.Text("전투 시작");
        LoadingManager.Instance.SetShowIndicator(isRunning, this);
    }

    void UpdateInfo()
    {
        // The server may not have told yet who there is.
        if (dungeonFriendList.Count == 0)
            FillFriends();
        bool isOpen = Info.CanEnter();
        startButton.Object.SetActive(isOpen);
        resetButton.Object.SetActive(!isOpen);
        closedTime.Object.SetActive(!isOpen);
        if (isOpen)
            startButton.ShowPrice(DungeonTicket, WorldMapDungeonInfo.TicketPrice);
        else
        {
            resetButton.ShowPrice(ResetTicket, Info.GetNeedTicketAmountForReset());
            closedTime.Text = Phrase.NameAndValue(Locale.Text("남은 시간"), Info.GetRemainTime());
            closedTime.Value = 1f - Info.GetRemainProgress();
        }
        UpdateConversions();
    }
}
