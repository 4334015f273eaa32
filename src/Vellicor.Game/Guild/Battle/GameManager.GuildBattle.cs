using System.Collections;

namespace Vellicor.Game;

/// <summary>Battles of whole guilds: a hero of each member, or the elite's four teams.</summary>
public sealed partial class GameManager
{
    static readonly string[] representativePictures = ["guild_pvp01", "guild_pvp02"];

    /// <summary>The one that is being fought, or was fought last.</summary>
    public GuildMatch? guildMatch { get; private set; }

    /// <param name="match">
    /// The server has taken the ticket, and gives it back unless a save tells that the battle has begun. Until a win is reported it counts as
    /// lost.
    /// </param>
    public void StartGuildBattle(GuildMatch match)
    {
        guildMatch = match;
        BeginMode(match.Type == eGuildBattleType.Elite ? eGameType.GuildEliteBattle : eGameType.GuildHeadHeroBattle);
    }

    [BattleMode(eGameType.GuildHeadHeroBattle)]
    static BattleMode RepresentativeMode() => GuildBattleMode();

    [BattleMode(eGameType.GuildEliteBattle)]
    static BattleMode EliteMode() => GuildBattleMode();

    static BattleMode GuildBattleMode()
    {
        bool isFromPvP = Instance.guildMatch!.WhereFrom == eWhereFromBattleData.PvPMenu;
        return new(Instance.coStartGuildBattle, Instance.FinishGuildBattle)
        {
            Menu = isFromPvP ? eMainManu.PvP : eMainManu.WorldMap,
            GetSpentInVain = () => [Phrase.ItemCount(Locale.Text("길드전 티켓"), "1")],
            LostPoints = CommonDefinition.PVP_LOSE_RATING,
            Leave = PvPInfoUI.Instance.Hide,
            OnReturned = isFromPvP ? () => PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle) : () => WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle),
        };
    }

    IEnumerator coStartGuildBattle() => coEnterMode(
        setScene: () =>
        {
            bool isElite = guildMatch!.Type == eGuildBattleType.Elite;
            UIManager.Instance.SetEnvironmentToGuildBattle();
            SetModeScene(Locale.Text("Guild Battle"), isElite ? "guild_pvp03" : representativePictures[World.VisualRandom.Range(0, representativePictures.Length)], eBGTheme.None);
            PvPInfoUI.Instance.ShowGuild(guildMatch.SearchResult.guildNo, guildMatch.SearchResult.guildMark, guildMatch.SearchResult.guildName ?? "");
            ShowBuffInfo(eBuffInfo.PvPStamina);
        },
        createTeams: () =>
        {
            CreateGuildTeams(guildMatch!);
            if (UnitManager.Instance.GetMineHero() is { } own && hasScreen)
                HeroUI.Instance.SetSelect(own, justSelect: true, setSelect: true);
        },
        begin: DataManager.Instance.SaveNow);

    void CreateGuildTeams(GuildMatch match)
    {
        UnitManager units = UnitManager.Instance;
        if (match.Type == eGuildBattleType.Elite)
        {
            units.CreateGuildBattleEliteHero([.. match.GetAllyList().OfType<UserData>()], eUnitTeam.Ally);
            units.CreateGuildBattleEliteHero([.. match.GetEnemyList().OfType<UserData>()], eUnitTeam.Enemy);
            return;
        }
        units.CreateGuildBattleRepHero(match.GetAllyList(), eUnitTeam.Ally);
        units.CreateGuildBattleRepHero(match.GetEnemyList(), eUnitTeam.Enemy);
        if (hasScreen)
            DPSUI.Instance.UpdateGuildAllyList();
    }

    void FinishGuildBattle(eBattleResult result)
    {
        EndMode();
        if (result == eBattleResult.Win)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendGuildBattleWin, new RequestSendGuildBattleWinClass
            {
                guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo,
                pvpNo = guildMatch!.SearchResult.pvpNo,
            }.ToJson());
        DungeonInfoUI.Instance.Show(result, [], justShow: false);
    }
}
