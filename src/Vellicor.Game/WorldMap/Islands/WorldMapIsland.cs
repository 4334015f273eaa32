using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>What stands over the sea: the player's tickets, shield and box, and the ways into the windows of the islands.</summary>
public sealed partial class WorldMapIsland : SingletonMono_Destroyable<WorldMapIsland>
{
    /// <summary>The server is asked to let the player into the season, or out of it.</summary>
    internal bool isChangingParticipation;

    readonly List<WorldMapIslandItem> islands = [];

    static UserData user => DataManager.Instance.userData;

    /// <summary>Shows everything as it is now.</summary>
    public void UpdateAll()
    {
        if (!GameManager.inited)
            return;
        UpdateSeasonInfo();
        UpdateParticipantIcon();
        UpdateTicketLabel();
        UpdateStoreage();
        UpdateShieldLabel();
        foreach (WorldMapIslandItem island in islands)
            island.UpdateInfo();
    }

    internal void Add(WorldMapIslandItem island) => islands.Add(island);

    /// <summary>Null when the player holds none.</summary>
    internal WorldMapIslandItem? GetMyIsland() => islands.Find(island => island.IsMine);

    public void UpdateTicketLabel()
    {
        if (!GameManager.inited)
            return;
        ticketLabel[0].Text = Tickets(user.userSaveData.islandTicket, user.userSaveData.islandTicketPurchase);
        ticketLabel[1].Text = Tickets(user.userSaveData.islandParticipantTicket, user.userSaveData.islandParticipantTicketPurchase);

        static string Tickets(int free, int purchased) => purchased > 0 ? $"{free}[13FF00]({purchased})[-]" : $"{free}";
    }

    /// <summary>Asks whether to leave the season. Heroes of the island team can't be changed before.</summary>
    public void CancelParticipant() => MessageBoxManager.Instance.Show(null, Kind.NeedIslandParticipantTicket);

    /// <summary>The server has let the player into the season, or out of it.</summary>
    public void DoSetParticipant(bool participant, bool usedPurchasedTicket)
    {
        if (participant)
            Toast.Show("자원섬 점령전에 참가되었습니다.");
        else
        {
            // The island goes with it; its last full hours are the player's.
            user.islandStorageData.CheckAddResource();
            TakeTicket(usedPurchasedTicket);
            user.userSaveData.islandLastGetItemTime = Util.Now();
            Toast.Show("자원섬 점령전에 참가 취소 되었습니다.");
        }
        SetParticipant(participant);
        DataManager.Instance.SaveNow();
        user.islandData.UpdateIslandInfo();
        UpdateAll();
    }

    /// <summary>The heroes of the island team are locked meanwhile, and shown so.</summary>
    internal void SetParticipant(bool participant)
    {
        user.userSaveData.participateIsland = participant;
        if (CharacterInventoryUI.Instance.IsShow())
            CharacterInventoryUI.Instance.UpdateInfo();
        HeroInfoUI.Instance.UpdateHeroList();
    }

    /// <summary>A bought one goes only when no free one is left. The server's news may have told already that the free one is gone.</summary>
    static void TakeTicket(bool isPurchased)
    {
        if (isPurchased)
            user.userSaveData.islandParticipantTicket = 0;
        if (isPurchased || user.userSaveData.islandParticipantTicket > 0)
            user.ConsumeIslandTicket(eIslandTicketType.Participant, isPurchased);
    }

    /// <summary>Whoever hasn't finished the beginner's missions is told so.</summary>
    internal static bool CanEnter()
    {
        bool canEnter = MissionManager.Instance.CompletedAllMission();
        if (!canEnter)
            Toast.Show("초보자 미션을 모두 완료해야합니다.");
        return canEnter;
    }

    internal void OnClick_Island(int level) => Touch(() =>
    {
        if (CanEnter())
            MessageBoxManager.Instance.Show(null, Kind.WorldMapIslandInformation, level);
    });

    public void OnClick_Help() => Touch(() => MessageBoxManager.Instance.Show(null, Kind.TipDetailInfo, 0, eTipType.IslandHelp));

    public void OnClick_MyInfo() => Touch(() =>
    {
        if (user.userCharacterData.GetAllocatedCharacterList(Formation.Island).Count > 0)
            MessageBoxManager.Instance.Show(null, Kind.ShowUserInfo, DataManager.GetUserNo(), 0, eUserInfoType.Island);
        else
            Toast.Show("자원섬 정렴전에 배치된 영웅이 없습니다.");
    });

    public void OnClick_Participant() => Touch(() =>
    {
        if (user.islandData.IsFinishedSeason())
            Toast.Show("시즌이 종료 되었습니다.");
        else if (!CanEnter())
            return;
        else if (user.IsParticipantIslandNow())
            CancelParticipant();
        else
            MessageBoxManager.Instance.Show(null, Kind.IslandBattleFormation);
    });

    public void OnClick_BattleLog() => Touch(() => MessageBoxManager.Instance.Show(null, Kind.IslandBattleLog));

    public void OnClick_Storage() => Touch(() => MessageBoxManager.Instance.Show(null, Kind.IslandTempStorage));

    public void OnClick_BattleTicketInfo() => ExplainTicket("자원섬 티켓", "자원섬에서 전투 시 사용 됩니다.",
        eIslandTicketType.Battle, user.userSaveData.islandTicket, user.userSaveData.islandTicketPurchase);

    public void OnClick_ParticipantTicketInfo() => ExplainTicket("자원섬 점령전 참여 취소 티켓", "자원섬 점령전 참여 취소 시 사용 됩니다.",
        eIslandTicketType.Participant, user.userSaveData.islandParticipantTicket, user.userSaveData.islandParticipantTicketPurchase);

    public void OnClick_ShieldInfo() => Touch(ExplainShield);

    internal static void ExplainShield() =>
        MessageBoxManager.Instance.Show(null, Kind.SimpleOK, Locale.Text("상점을 통해 쉴드 아이템을 구매하면 시간을 연장할 수 있습니다."));

    protected override void OnFixedStep()
    {
        if (World.EveryFrames(60))
            UpdateAll();
    }

    void ExplainTicket(string title, string use, eIslandTicketType ticketType, int free, int purchased) => Touch(() =>
        MessageBoxManager.Instance.Show(null, Kind.SimpleOK,
            $"[b]{Locale.Text(title)}[/b]\r\n\r\n{Locale.Text(use)}\r\n\r\n{Phrase.NameAndValue(Locale.Text("기본 제공 티켓 수"), free)}\r\n" +
            $"{Phrase.NameAndValue(Locale.Text("추가 구매 티켓 수"), $"[13FF00]{purchased}[-]")}\r\n" +
            Phrase.NameAndValue(Locale.Text("총 보유 티켓 수"), user.GetTotalIslandTicketCount(ticketType))));

    static void Touch(Action action) => WorldMap.Instance.HandleTouch(action);
}
