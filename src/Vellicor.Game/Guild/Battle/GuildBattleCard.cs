using static Vellicor.Protocol.eGuildBattleType;

namespace Vellicor.Game;

/// <summary>
/// The card of a kind of guild battle. It shows the guild's badge and rank and the remaining time of the season. Its buttons explain the battle, refresh
/// the rank, show the team, and search for an opponent.
/// </summary>
public sealed class GuildBattleCard : Component, iWindowListener
{
    public const float Height = 128f, Gap = 8f;

    const string
        AboutRepresentatives = "길드 대표 영웅전은 각 길드원이 설정한 대표 캐릭터들로 전투가 진행되며 시즌당 {0}일간 진행됩니다.",
        AboutElite = "길드 마스터가 길드 마스터 포함 길드 정예전을 함께할 길드 정예 멤버 {0}명을 선택하고, 월드맵 보스전의 아군 구성과 같이 모두의 스테이지 배치 영웅들이 전투 시 배치되어 최대 {1}:{1}으로 전투가 진행됩니다.\r\n길드 정예전은 길드 마스터 및 길드 마스터가 선택한 {0}명이 길드전을 진행할 수 있으며, 길드 정예 멤버는 시즌이 끝나면 다시 설정해야 합니다.\r\n설정 후 시즌 도중 정예 멤버가 길드에서 탈퇴되면 다음 시즌 동안 남아있는 정예 멤버들로만 전투가 가능합니다.\r\n매 시즌은 {2}일 동안 진행되며, 보상은 길드 포인트와 축복의 보석이 전체 길드원들에게 지급됩니다.\r\n전투를 수행한 정예 멤버들은 길드원들에게 지급된 축복의 보석 개수보다 {3}% 이상 더 지급받습니다.";

    /// <summary>The tab that contains the card.</summary>
    GuildBattleBoard board = null!;    // assigned by Build
    eGuildBattleType battleType;
    Sprite badge = null!;
    Label rankLabel = null!, remainingTimeLabel = null!;
    KitButton? searchButton, refreshButton;

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;
    static WindowManager Windows => WindowManager.Instance;

    bool IsPlayerExcluded => battleType == Elite && !Guild.CanFightEliteBattles();

    static bool AreTeamsLoaded => Guild.army.Teams is not null;

    /// <summary>
    /// Whether the player can start a battle: there is a ticket, or the server may have taken one for a battle that hasn't begun. That battle can still be
    /// fought.
    /// </summary>
    static bool HasTicket => Guild.guildInfo.battleTicketCount > 0 || SearchGuildBattleProgress.WasTicketAnswerLost;

    eRankGrade Grade => Guild.army.Standing?.rankGrade.ElementAtOrDefault((int)battleType) ?? default;

    /// <summary>The guild's rank in this kind of battle, or 0 until the server has sent it.</summary>
    int GuildRank => Guild.army.Standing?.rankRanking.ElementAtOrDefault((int)battleType) ?? 0;

    internal static GuildBattleCard Build(SceneObject parent, Rect box, eGuildBattleType battleType, GuildBattleBoard board)
    {
        ListRow row = Kit.Row(parent, box);
        GuildBattleCard card = row.Object.AddComponent<GuildBattleCard>();
        card.board = board;
        card.battleType = battleType;
        card.badge = row.AddIcon(Util.GetAtlas(eAtlasType.UIIcon), name: "");
        card.badge.AddTooltip(() => Util.GetRankName(card.Grade));
        row.AddTitle(Util.GetGuildBattleName(battleType));
        row.AddLine(GetTeamSizes(battleType));
        card.rankLabel = row.AddLine();
        card.remainingTimeLabel = row.AddLine();
        if (battleType != GuildExperience)
            card.AddButtons(row);
        return card;
    }

    /// <summary>
    /// Gets a text such as "20 vs 20" that says how many heroes or teams fight on each side. It is empty for the ranking by guild experience, in which nobody
    /// fights.
    /// </summary>
    static string GetTeamSizes(eGuildBattleType battleType) => battleType switch
    {
        RepresentativeHero => "20 vs 20",
        Elite => "4 vs 4",
        _ => "",
    };

    void AddButtons(ListRow row)
    {
        row.AddToolButton("question", OnClick_Help);
        refreshButton = row.AddToolButton("refresh", OnClick_Refresh);
        row.AddToolButton("team", OnClick_Team);
        PriceButton priceButton = row.AddPriceButton("검색", eAssetType.Max, price: 0, OnClick_Search);
        priceButton.SetPrice(Kit.Icons, "ticket battle", price: 1);
        searchButton = priceButton.KitButton;
        searchButton.IsClickableWhenDisabled = true;
        searchButton.MarkWhile(() => battleType == Elite ? GuildBattleBoard.MustChooseSquad : GuildBattleBoard.ShouldFight);
    }

    public void UpdateRankAndButton()
    {
        rankLabel.Text = Phrase.NameAndValue(Locale.Text("현재 길드 순위"), Phrase.OwnRank(GuildRank));
        string remainingTime = DataManager.Instance.commonData.guildBattleInfo.GetRemainingTimeText(battleType);
        remainingTimeLabel.Text = Phrase.NameAndValue(Locale.Text("남은 시간"), remainingTime);
        badge.SpriteName = Util.GetRankIcon(Grade);

        if (searchButton is null)
            return;
        searchButton.IsEnabled = AreTeamsLoaded && !IsPlayerExcluded;
        searchButton.BackgroundName = HasTicket ? "button price" : "button secondary";
    }

    public void EnableRefreshButton(bool enable)
    {
        if (refreshButton is not null)
            refreshButton.IsEnabled = enable;
    }

    public void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        Windows.Show(this, eWindowType.SimpleOK, GetHelp());
    }

    string GetHelp()
    {
        if (battleType != Elite)
            return Locale.Text(AboutRepresentatives, CommonDefinition.GUILD_REPRESENTATIVE_BATTLE_SEASON_DAY);

        const int squadSize = CommonDefinition.MAX_ELITE_MEMBER;
        const int membersBesidesMaster = squadSize - 1;
        const int heroCount = squadSize * Game.Formation.PositionCount;
        return Locale.Text(AboutElite, membersBesidesMaster, heroCount,
            CommonDefinition.GUILD_ELITE_BATTLE_SEASON_DAY, CommonDefinition.GUILD_ELITE_BATTLE_BONUS_PERCENTAGE);
    }

    public void OnClick_Refresh()
    {
        SoundManager.PlayButtonClick();
        board.Refresh();
    }

    /// <summary>
    /// Opens the window with those who fight: for elite battles the squad, and for other battles the formation in which the guild defends itself. While there is
    /// no squad, the master chooses it instead.
    /// </summary>
    public void OnClick_Team()
    {
        bool canChooseSquad = battleType == Elite && !Guild.HasEliteSquad && Guild.IsPlayerMaster();
        if (canChooseSquad)
        {
            OnClick_Search();
            return;
        }

        SoundManager.PlayButtonClick();
        Windows.Show(this, battleType == Elite ? eWindowType.GuildEliteBattleSquad : eWindowType.GuildBattleFormation);
    }

    /// <summary>
    /// Called when the player wants to fight another guild. Opens the next window on the way to the battle, such as the choice of the members. If no battle is
    /// possible now, tells the player why.
    /// </summary>
    public void OnClick_Search()
    {
        SoundManager.PlayButtonClick();
        if (IsPlayerExcluded)
            Windows.Show(this, eWindowType.GuildEliteBattleSquad);
        else if (!ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.NeedToConnect);
        else if (!AreTeamsLoaded)
            Guild.army.RequestTeams();
        else if (Guild.GetGuildMemberList().Length < GuildFormation.MinMembers)
            Toast.Show("길드원 {0}명 이상이 필요합니다.", GuildFormation.MinMembers);
        else if (battleType == Elite)
            SearchWithSquad();
        else if (HasTicket)
            Windows.Show(this, eWindowType.GuildBattleSearch, eGuildBattleSearchType.GuildBattle);
        else
            Toast.Show("길드 전투 참여 티켓이 없습니다.");
    }

    /// <summary>
    /// Searches for an opponent, or lets the master choose this season's squad. The master needs no ticket to choose the squad, so no battle begins after the
    /// choice.
    /// </summary>
    void SearchWithSquad()
    {
        if (Guild.HasEliteSquad)
            OpenSearchWindow();
        else
            Windows.Show(this, eWindowType.GuildEliteBattleSelectMember);
    }

    /// <summary>Called when a window that the card has opened is closed. If the player has just arranged the formation for a battle, searches for an opponent.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == eWindowType.GuildBattleSearch && result == eWindowResult.Confirm)
            OpenSearchWindow();
    }

    void OpenSearchWindow() => Windows.Show(this, eWindowType.SearchGuildBattleProgress, battleType, board.Screen);
}
