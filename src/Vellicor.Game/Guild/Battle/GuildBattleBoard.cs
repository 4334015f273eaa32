using static Vellicor.Protocol.eGuildBattleType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game;

/// <summary>All that a player needs for guild battles: tickets, the windows about them, and a card for each kind of battle.</summary>
public sealed class GuildBattleBoard : Component, iMessageBox
{
    const float LineHeight = TicketWell.Height, Gap = 8f, ArmyTime = 60f, RefreshPause = 5f;
    const int TicketsPerDay = CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY;

    readonly List<GuildBattleItem> battleItem = [];
    TicketWell tickets = null!;    // bound by Build
    string today = "";
    float sumTime;

    /// <summary>Where its battles lead back to.</summary>
    public eWhereFromBattleData WhereFrom { get; private set; }

    /// <summary>None of today's tickets is used, and they end at midnight. Beginners are led by the missions.</summary>
    internal static bool ShouldFight => Guild.guildInfo.battleTicketCount == TicketsPerDay
        && Guild.GetGuildMemberList().Length >= GuildFormation.MinMembers && MissionManager.Instance.CompletedAllMission();

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    public static GuildBattleBoard Build(SceneObject parent, Rect page, eWhereFromBattleData whereFrom)
    {
        SceneObject root = Kit.Container(parent, "battles", page);
        GuildBattleBoard board = root.AddComponent<GuildBattleBoard>();
        board.WhereFrom = whereFrom;
        board.tickets = TicketWell.Build(root, 0f, 0f, board.OnClick_GuildBattleTicketInfo);
        board.tickets.Icon.SetPicture(Kit.Icons, "ticket battle");
        board.BuildTools(page.Width);
        float y = LineHeight + Gap;
        foreach (eGuildBattleType battleType in (ReadOnlySpan<eGuildBattleType>)[RepresentativeHero, Elite, GuildExperience])
        {
            float height = battleType == GuildExperience ? GuildBattleItem.ShortHeight : GuildBattleItem.Height;
            board.battleItem.Add(GuildBattleItem.Build(root, new Rect(0f, y, page.Width, height), battleType, board));
            y += height + GuildBattleItem.Gap;
        }
        return board;
    }

    void BuildTools(float width)
    {
        (string Icon, Kind Window)[] tools =
        [
            ("ticket reset", Kind.GuildBattleActivityLog),
            ("book",         Kind.GuildBattleLog),
            ("gift",         Kind.GuildBattleReward),
            ("ranking",      Kind.GuildRanking),
            ("flag",         Kind.GuildBattleFormation),
            ("question",     Kind.GuildBattleHelp),
        ];
        for (int i = 0; i < tools.Length; i++)
        {
            var (icon, window) = tools[i];
            float x = width - (tools.Length - i) * (LineHeight + Gap) + Gap;
            Kit.SquareButton(Object, new Rect(x, 0f, LineHeight, LineHeight), icon, () => Open(window), "button secondary");
        }
    }

    /// <summary>The board has come into sight.</summary>
    public void Show(bool asksForStanding)
    {
        if (asksForStanding || Guild.army.HasStandingFailed)
            Guild.army.RequestStanding();
        UpdateInfo();
    }

    /// <summary>The player wants to know now.</summary>
    public void Refresh()
    {
        if (!ServerAddress.IsReachable(DataManager.URL))
        {
            Toast.Show(eToastMessage.NeedToConnect);
            return;
        }
        SetEnableRefreshButton(enable: false);
        CallAfter(RefreshPause, () => SetEnableRefreshButton(enable: true));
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
        if ((sumTime += FrameTime) >= ArmyTime)
        {
            sumTime = 0f;
            Guild.army.GetAllyData();    // the members grow
        }
        if (World.EveryFrames(20))
            UpdateInfo();
    }

    void UpdateInfo()
    {
        UpdateTicketInfo();
        foreach (GuildBattleItem item in battleItem)
            item.UpdateInfo();
    }

    /// <summary>New tickets come at midnight, from the server.</summary>
    void UpdateTicketInfo()
    {
        const float day = Util.DaySeconds;
        string midnight = Util.NowOnTime(0);
        if (today != midnight && today.Length > 0)
            Guild.RequestGuildInfo(needToForceUpdate: true);
        today = midnight;
        long left = Math.Max(0, Util.GetDiffSec(Util.NowOnTime(1), Util.Now()));
        tickets.Show(Guild.guildInfo.battleTicketCount, TicketsPerDay, Util.GetShortHours(left), (day - left) / day);
    }

    void SetEnableRefreshButton(bool enable)
    {
        foreach (GuildBattleItem item in battleItem)
            item.SetEnableRefreshButton(enable);
    }

    void Open(Kind window)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, window);
    }
}
