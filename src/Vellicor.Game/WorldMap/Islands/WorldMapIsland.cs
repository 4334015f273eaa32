namespace Vellicor.Game;

/// <summary>The buttons over the sea: the player's tickets, shield and storage, and the windows that belong to the islands.</summary>
public sealed partial class WorldMapIsland : SingletonComponent<WorldMapIsland>
{
    /// <summary>The Korean text which says from when on the player may visit islands.</summary>
    internal const string RequirementText = "초보자 미션을 모두 완료해야 합니다.";

    /// <summary>Whether the server hasn't answered yet to a request to join or leave the season.</summary>
    internal bool isChangingParticipation;

    readonly List<IslandPicture> islands = [];

    static UserData user => DataManager.Instance.userData;

    /// <summary>Whether the player may visit islands. The beginner's missions must be completed first.</summary>
    internal static bool CanEnter => MissionManager.Instance.AreAllMissionsDone();

    /// <summary>Updates everything that is shown over the sea, and the islands themselves.</summary>
    public void UpdateAll()
    {
        if (!GameManager.HasGameBegun)
            return;
        UpdateRemainingTimes();
        UpdateParticipationButton();
        UpdateTicketLabels();
        UpdateStorage();
        UpdateShieldLabel();
        foreach (IslandPicture island in islands)
            island.UpdateNameAndPin();
    }

    internal void Add(IslandPicture island) => islands.Add(island);

    /// <summary>Gets the island on which the player holds a place, or null.</summary>
    internal IslandPicture? GetMyIsland() => islands.Find(island => island.IsMine);

    public void UpdateTicketLabels()
    {
        if (!GameManager.HasGameBegun)
            return;
        UserSaveData save = user.userSaveData;
        ticketLabels[BattleTicketRow].Text = FormatTicketCount(save.islandTicket, save.islandTicketPurchase);
        ticketLabels[LeaveTicketRow].Text = FormatTicketCount(save.islandParticipantTicket, save.islandParticipantTicketPurchase);
    }

    /// <summary>Writes the number of free tickets, with that of purchased ones in green brackets.</summary>
    static string FormatTicketCount(int free, int purchased)
    {
        string purchasedInGreen = $"[13FF00]({purchased})[-]";
        return purchased > 0 ? $"{free}{purchasedInGreen}" : $"{free}";
    }

    /// <summary>Opens the window that asks whether to leave the season. The player must leave it to change the heroes of the island team.</summary>
    public void AskToLeaveSeason() => WindowManager.Instance.Show(null, eWindowType.NeedIslandParticipantTicket);

    /// <summary>Saves that the player has joined or left the season, after the server has confirmed this.</summary>
    public void FinishChangeOfParticipation(bool participant, bool usedPurchasedTicket)
    {
        if (participant)
            Toast.Show("자원섬 점령전에 참가되었습니다.");
        else
            LeaveSeason(usedPurchasedTicket);
        StoreParticipation(participant);
        DataManager.Instance.SaveNow();
        user.islandData.RequestSeasonAndRestartTimer();
        UpdateAll();
    }

    /// <summary>
    /// Called when the player leaves the season. Takes the ticket for this, and adds what the player's island has yielded until now to the storage.
    /// </summary>
    static void LeaveSeason(bool usedPurchasedTicket)
    {
        user.islandStorageData.AddYieldAndRestartHour();
        RemoveParticipantTicket(usedPurchasedTicket);
        user.userSaveData.tookPartInIslands = false;
        Toast.Show("자원섬 점령전 참가가 취소되었습니다.");
    }

    /// <summary>Sets whether the player takes part in the season. The heroes of the island team are locked during the participation.</summary>
    internal void StoreParticipation(bool participant)
    {
        user.userSaveData.participateIsland = participant;
        if (HeroEquipmentUI.Instance.IsShown())
            HeroEquipmentUI.Instance.UpdateWindow();
        HeroInfoUI.Instance.UpdateHeroList();
    }

    /// <summary>
    /// Removes the ticket that the server has taken because the player has left the season. The server takes a purchased ticket only when no free one is left,
    /// so the number of free ones is then set to 0. This number may be 0 already, because the server also sends it regularly.
    /// </summary>
    static void RemoveParticipantTicket(bool isPurchased)
    {
        if (isPurchased)
            user.userSaveData.islandParticipantTicket = 0;
        if (isPurchased || user.userSaveData.islandParticipantTicket > 0)
            user.ConsumeIslandTicket(eIslandTicketType.Participant, isPurchased);
    }

    /// <summary>Whether the player may visit islands. If not, a toast says that the beginner's missions must be completed first.</summary>
    internal static bool RequireCanEnter()
    {
        if (!CanEnter)
            Toast.Show(RequirementText);
        return CanEnter;
    }

    internal void OnClick_Island(int level) => RunIfTouchable(() =>
    {
        if (RequireCanEnter())
            WindowManager.Instance.Show(null, eWindowType.WorldMapIslandInformation, level);
    });

    public void OnClick_Help() => RunIfTouchable(() => WindowManager.Instance.Show(null, eWindowType.TipDetailInfo, 0, eTipType.IslandHelp));

    /// <summary>Shows the player's island team.</summary>
    public void OnClick_MyInfo() => RunIfTouchable(() =>
    {
        if (user.heroData.GetAllocatedHeroList(Formation.Island).Count > 0)
            WindowManager.Instance.Show(null, eWindowType.PlayerProfile, DataManager.GetUserNo(), PlayerProfile.OwnMainServer, eUserInfoType.Island);
        else
            Toast.Show("자원섬 점령전에 배치된 영웅이 없습니다.");
    });

    /// <summary>Opens the window in which the player joins or leaves the season.</summary>
    public void OnClick_JoinOrLeave() => RunIfTouchable(() =>
    {
        if (user.islandData.IsSeasonOver())
        {
            Toast.Show("시즌이 종료되었습니다.");
            return;
        }
        if (!RequireCanEnter())
            return;
        if (user.IsParticipantIslandNow())
            AskToLeaveSeason();
        else
            WindowManager.Instance.Show(null, eWindowType.IslandBattleFormation);
    });

    public void OnClick_BattleLog() => WorldMap.Instance.OpenWindow(eWindowType.IslandBattleLog);

    public void OnClick_Storage() => WorldMap.Instance.OpenWindow(eWindowType.IslandTempStorage);

    public void OnClick_BattleTicketInfo() => ExplainTicket("자원섬 티켓", "자원섬에서 전투 시 사용됩니다.",
        eIslandTicketType.Battle, user.userSaveData.islandTicket, user.userSaveData.islandTicketPurchase);

    public void OnClick_LeaveTicketInfo() => ExplainTicket("자원섬 점령전 참여 취소 티켓", "자원섬 점령전 참여 취소 시 사용됩니다.",
        eIslandTicketType.Participant, user.userSaveData.islandParticipantTicket, user.userSaveData.islandParticipantTicketPurchase);

    public void OnClick_ShieldInfo() => RunIfTouchable(ExplainShield);

    /// <summary>Opens a window that says where the player can buy a shield.</summary>
    internal static void ExplainShield() =>
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, Locale.Text("상점을 통해 쉴드 아이템을 구매하면 시간을 연장할 수 있습니다."));

    protected override void OnFixedStep()
    {
        const int framesBetweenUpdates = 60;
        if (World.EveryFrames(framesBetweenUpdates))
            UpdateAll();
    }

    /// <summary>Opens a window that says what a kind of ticket is used for, and how many of them the player has.</summary>
    /// <param name="title">The ticket's Korean name.</param>
    /// <param name="purpose">The Korean text that says what the ticket is used for.</param>
    static void ExplainTicket(string title, string purpose, eIslandTicketType ticketType, int freeCount, int purchasedCount) => RunIfTouchable(() =>
    {
        string[] lines =
        [
            $"[b]{Locale.Text(title)}[/b]",
            "",
            Locale.Text(purpose),
            "",
            Phrase.NameAndValue(Locale.Text("기본 제공 티켓 수"), freeCount),
            Phrase.NameAndValue(Locale.Text("추가 구매 티켓 수"), $"[13FF00]{purchasedCount}[-]"),
            Phrase.NameAndValue(Locale.Text("총 보유 티켓 수"), user.GetTotalIslandTicketCount(ticketType)),
        ];
        WindowManager.Instance.Show(null, eWindowType.SimpleOK, string.Join("\r\n", lines));
    });

    static void RunIfTouchable(Action action) => WorldMap.Instance.RunIfTouchable(action);
}
