using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>
/// The window of a dungeon on the map. The player chooses three companions and the potions for the battle, looks at monsters and rewards, and converts
/// items. While the dungeon is closed, reset tickets open it at once.
/// </summary>
public sealed partial class WorldMapDungeon : Component, iShow<DungeonOnMap>, iTabControl, iProgress, iWWWResult
{
    const int CompanionCount = 3;
    const int FramesBetweenUpdates = 60;
    const string ChooseCompanionsText = "전투를 함께할 플레이어 {0}명을 선택해 주세요.";

    /// <summary>
    /// The advantage over each monster with which a party nearly always wins, see <see cref="DungeonInfo.GetAdvantage"/>. It was measured in battles of many
    /// different parties, whose companions had come as far as the player. With less, newcomers still win every third battle.
    /// </summary>
    const float SafeAdvantage = 80f;

    readonly List<CompanionRow> companionRows = [];
    readonly WaitingDots dots = new(maxDots: 2, interval: 0.5f);
    DungeonOnMap dungeonOnMap = null!;

    /// <summary>Whether the player has pressed Start and the server hasn't sent the companions yet. Until then, nothing in the window can be changed.</summary>
    public bool IsBusy { get; private set; }

    WorldMapDungeonInfo Dungeon => dungeonOnMap.Dungeon;

    public void Show(DungeonOnMap dungeon)
    {
        dungeonOnMap = dungeon;
        Object.SetTitle($"{Locale.Text("월드맵 던전")} {Phrase.ShortLevel(Dungeon.level)}");
        GameManager.Instance.SetWorldMapDungeon(dungeonOnMap);
        SetBusy(false);
        potionSlots.EmptyAllSlots();
        FillMonsters();
        FillRewards();
        FillItemConversions();
        tabs.OpenTab(PreparationTab);
        FillCompanions();
        UpdateWindow();
    }

    public void OnChangedTab(int tabControlIndex, int tabIndex)
    {
        for (int i = 0; i < tabContents.Length; i++)
            tabContents[i].SetActive(i == tabIndex);
    }

    public void OnClick_DungeonReset()
    {
        SoundManager.PlayButtonClick();
        // Tickets are only taken if the dungeon is still closed. It may have opened by itself since the button was last updated.
        if (!Dungeon.CanEnter())
            Payment.TryBuy(caller: null, ResetTicket, Dungeon.GetResetPrice(), Dungeon.Reopen);
        UpdateWindow();
    }

    /// <summary>
    /// Checks the conditions of a start, and then the connection. Ticket and potions aren't spent before the server has sent the companions.
    /// </summary>
    public void OnClick_BattleStart()
    {
        SoundManager.PlayButtonClick();
        if (!Dungeon.CanEnter())
            return;

        int chosenCount = companionRows.Count(companion => companion.IsChosen);
        if (chosenCount < CompanionCount)
        {
            Toast.Show(ChooseCompanionsText, CompanionCount);
            return;
        }
        if (chosenCount > CompanionCount)
        {
            Toast.Show("{0}명만 선택 가능합니다.", CompanionCount);
            return;
        }
        if (!Payment.RequireAffordable(caller: null, DungeonTicket, WorldMapDungeonInfo.TicketPrice))
            return;
        SetBusy(true);
        CheckConnectionBeforeStart();
    }

    /// <summary>Checks whether the server answers. If it does, <see cref="OnResult"/> goes on with the start.</summary>
    void CheckConnectionBeforeStart() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);

    /// <summary>Called with the answer to the connection check, and later with the heroes of the companions.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (!IsBusy || !Object.IsActive)
            return;
        bool isOK = result == eServerResult.OK;
        bool isConnectionCheck = apiType == eServerAPIType.JustCheckConnect;
        if (isConnectionCheck && isOK)
        {
            RequestCompanions();
            return;
        }

        SetBusy(false);
        SaveDataClass[]? companions = (data as WorldMapBattleFriendListClass)?.userSaveDataList;
        if (isConnectionCheck)
            Toast.Show(eToastMessage.NeedToConnect);
        else if (isOK && companions is not null)
            EnterDungeon(companions);
        else
            Toast.Show(eToastMessage.OccurError);
    }

    void RequestCompanions()
    {
        int[] chosenUsers = [.. companionRows.Where(companion => companion.IsChosen).Select(companion => companion.User.userNo)];
        var request = new RequestWorldMapBattleFriendListClass { userNoList = chosenUsers };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.RequestWorldMapBattleFriendList, request.ToJson());
    }

    protected override void OnFixedStep()
    {
        if (IsBusy && dots.TryAddDot(World.DeltaTime))
            startButton.KitButton.Caption!.Text = Locale.Text("로딩 중") + dots.Text;
        else if (!IsBusy && World.EveryFrames(FramesBetweenUpdates))
            UpdateWindow();
    }

    /// <summary>Closes the window, which starts the battle. The ticket and the potions are taken when the battle begins.</summary>
    void EnterDungeon(SaveDataClass[] companions)
    {
        if (!Payment.RequireAffordable(caller: null, DungeonTicket, WorldMapDungeonInfo.TicketPrice))
            return;
        dungeonOnMap.Companions.Clear();
        dungeonOnMap.Companions.AddRange(companions.Select(save => new UserData(save)));
        GameManager.Instance.Potions = potionSlots.GetPotionsForRun();
        CloseWindowAndStartBattle();
    }

    /// <summary>Closes the window with Confirm. The dungeon on the map has opened it, and starts the battle after this result.</summary>
    void CloseWindowAndStartBattle() => this.CloseContainingWindow(eWindowResult.Confirm);

    void SetBusy(bool isBusy)
    {
        IsBusy = isBusy;
        potionSlots.IsLocked = isBusy;
        startButton.KitButton.IsLocked = isBusy;
        startButton.KitButton.Caption!.Text = Locale.Text("전투 시작");
        LoadingManager.Instance.SetShowIndicator(isBusy, this);
    }

    void UpdateWindow()
    {
        FillCompanionsIfMissing();
        UpdateStartAndResetButtons();
        UpdateConversions();
    }

    /// <summary>Fills the list of companions if the map didn't know the other players yet when the window opened.</summary>
    void FillCompanionsIfMissing()
    {
        if (companionRows.Count == 0)
            FillCompanions();
    }

    void UpdateStartAndResetButtons()
    {
        bool isOpen = Dungeon.CanEnter();
        startButton.Object.SetActive(isOpen);
        resetButton.Object.SetActive(!isOpen);
        timeUntilOpenBar.Object.SetActive(!isOpen);
        if (isOpen)
            startButton.ShowPrice(DungeonTicket, WorldMapDungeonInfo.TicketPrice);
        else
        {
            resetButton.ShowPrice(ResetTicket, Dungeon.GetResetPrice());
            timeUntilOpenBar.Text = Phrase.NameAndValue(Locale.Text("남은 시간"), Dungeon.GetTimeUntilOpen());
            float remainingRatio = 1f - Dungeon.GetElapsedRatioOfClosedTime();
            timeUntilOpenBar.Value = remainingRatio;
        }
    }
}
