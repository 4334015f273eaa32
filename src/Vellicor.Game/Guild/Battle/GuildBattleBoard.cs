using static Vellicor.Protocol.eGuildBattleType;

namespace Vellicor.Game;

/// <summary>
/// The content of the tab for guild battles: the player's tickets, buttons for the windows about guild battles, and a card for each kind of battle. The
/// guild's home and the battle menu both have this tab.
/// </summary>
public sealed class GuildBattleBoard : Component, iWindowListener
{
    const float ToolSize = TicketCounter.Height, Gap = 8f;

    /// <summary>Seconds between two requests for the members' heroes, which become stronger all the time.</summary>
    const float ArmyReloadTime = 60f;

    /// <summary>Seconds after which the player can refresh the ranks again.</summary>
    const float RefreshPause = 5f;

    /// <summary>Frames between two updates of the texts.</summary>
    const int UpdateInterval = 20;

    const int TicketsPerDay = CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY;

    readonly List<GuildBattleCard> cards = [];
    TicketCounter ticketCounter = null!;    // assigned by Build

    /// <summary>The midnight at which the current day began, in the server's text form.</summary>
    string today = "";

    /// <summary>Seconds since the last request for the members' heroes.</summary>
    float secondsSinceArmyRequest;

    /// <summary>The screen that contains this tab. The player returns to it after a battle.</summary>
    public eGuildBattleScreen Screen { get; private set; }

    /// <summary>
    /// Whether red dots remind the player to fight a guild battle. They do so as long as all of today's tickets are left, because tickets expire at midnight.
    /// During the beginner's missions, no dots are shown.
    /// </summary>
    internal static bool ShouldFight => Guild.guildInfo.battleTicketCount == TicketsPerDay && CanBattlesBeRecommended;

    /// <summary>Whether the player is the guild's master and hasn't chosen yet who fights this season's elite battles.</summary>
    internal static bool MustChooseSquad => Guild.IsJoinedGuild() && Guild.IsPlayerMaster() && !Guild.HasEliteSquad && CanBattlesBeRecommended;

    /// <summary>Whether the guild has enough members for a battle, and the player has completed the beginner's missions.</summary>
    static bool CanBattlesBeRecommended =>
        Guild.GetGuildMemberList().Length >= GuildFormation.MinMembers && MissionManager.Instance.AreAllMissionsDone();

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public static GuildBattleBoard Build(SceneObject parent, Rect area, eGuildBattleScreen screen)
    {
        SceneObject root = Kit.Container(parent, "battles", area);
        GuildBattleBoard board = root.AddComponent<GuildBattleBoard>();
        board.Screen = screen;
        board.ticketCounter = TicketCounter.Build(root, 0f, 0f, board.OnClick_GuildBattleTicketInfo);
        board.ticketCounter.Icon.SetPicture(Kit.Icons, "ticket battle");
        board.BuildTools(area.Width);
        board.BuildCards(area.Width);
        return board;
    }

    /// <summary>Builds the buttons right of the tickets.</summary>
    void BuildTools(float width)
    {
        (string Icon, eWindowType Window)[] tools =
        [
            ("ticket reset", eWindowType.GuildBattleActivityLog),
            ("book",         eWindowType.GuildBattleLog),
            ("gift",         eWindowType.GuildBattleReward),
            ("ranking",      eWindowType.GuildRanking),
            ("flag",         eWindowType.GuildBattleFormation),
            ("question",     eWindowType.GuildBattleHelp),
        ];
        float x = width - tools.Length * (ToolSize + Gap) + Gap;
        foreach (var (icon, window) in tools)
        {
            Kit.SquareButton(Object, new Rect(x, 0f, ToolSize, ToolSize), icon, () => Open(window), "button secondary");
            x += ToolSize + Gap;
        }
    }

    void BuildCards(float width)
    {
        eGuildBattleType[] battleTypes = [RepresentativeHero, Elite, GuildExperience];
        float y = ToolSize + Gap;
        foreach (eGuildBattleType battleType in battleTypes)
        {
            cards.Add(GuildBattleCard.Build(Object, new Rect(0f, y, width, GuildBattleCard.Height), battleType, this));
            y += GuildBattleCard.Height + GuildBattleCard.Gap;
        }
    }

    /// <summary>Called when the player opens the tab.</summary>
    /// <param name="requestsStanding">Whether the guild's ranks are requested even if the game already knows them.</param>
    public void Show(bool requestsStanding)
    {
        if (requestsStanding || Guild.army.HasStandingRequestFailed)
            Guild.army.RequestStanding();
        UpdateTicketsAndCards();
    }

    /// <summary>Requests the guild's ranks because the player has touched a refresh button.</summary>
    public void Refresh()
    {
        if (!ServerAddress.IsReachable(DataManager.URL))
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        EnableRefreshButtons(enable: false);
        CallAfter(RefreshPause, () => EnableRefreshButtons(enable: true));
        Guild.army.RequestStanding();
    }

    public void OnClick_GuildBattleTicketInfo()
    {
        SoundManager.PlayButtonClick();
        Toast.Show("티켓은 매일 모든 길드원들에게 {0}장씩 생성됩니다.", TicketsPerDay);
    }

    protected override void OnFrame()
    {
        if (!Guild.IsJoinedGuild())
            return;

        secondsSinceArmyRequest += FrameTime;
        if (secondsSinceArmyRequest >= ArmyReloadTime)
        {
            secondsSinceArmyRequest = 0f;
            Guild.army.RefreshTeams();
        }
        if (World.EveryFrames(UpdateInterval))
            UpdateTicketsAndCards();
    }

    void UpdateTicketsAndCards()
    {
        RequestTicketsOfNewDay();
        UpdateTicketInfo();
        foreach (GuildBattleCard card in cards)
            card.UpdateRankAndButton();
    }

    /// <summary>Requests the new day's tickets from the server when midnight has passed while the tab was open.</summary>
    void RequestTicketsOfNewDay()
    {
        string lastMidnight = Util.GetStartOfDay(daysFromToday: 0);
        bool hasNewDay = today != lastMidnight && today.Length > 0;
        if (hasNewDay)
            Guild.RequestGuildInfo(needToForceUpdate: true);
        today = lastMidnight;
    }

    /// <summary>Shows the tickets, and the time until midnight, when new ones arrive.</summary>
    void UpdateTicketInfo()
    {
        const float secondsPerDay = Util.DaySeconds;
        string nextMidnight = Util.GetStartOfDay(daysFromToday: 1);
        long remainingSeconds = Math.Max(0, Util.GetDiffSec(nextMidnight, Util.Now()));
        float elapsedRatio = (secondsPerDay - remainingSeconds) / secondsPerDay;
        ticketCounter.Show(Guild.guildInfo.battleTicketCount, TicketsPerDay, Util.GetDurationInHoursWithUnitLetter(remainingSeconds), elapsedRatio);
    }

    void EnableRefreshButtons(bool enable)
    {
        foreach (GuildBattleCard card in cards)
            card.EnableRefreshButton(enable);
    }

    void Open(eWindowType window)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, window);
    }
}
