using System.Collections;

namespace Vellicor.Game;

/// <summary>Battles between guilds. Either every member sends one hero, or four members of each guild fight with their whole teams.</summary>
public sealed partial class GameManager
{
    const string EliteBackground = "guild_pvp03";

    static readonly string[] representativeBackgrounds = ["guild_pvp01", "guild_pvp02"];

    /// <summary>The guild battle that is being fought or was fought last.</summary>
    public GuildMatch? guildMatch { get; private set; }

    /// <summary>Starts a battle against another guild. It counts as lost until <see cref="ReportGuildBattleWin"/> tells the server of a victory.</summary>
    /// <param name="match">The battle. The server has already taken a ticket for it, and only gives the ticket back if the battle never begins.</param>
    public void StartGuildBattle(GuildMatch match)
    {
        guildMatch = match;
        EnterBattle(match.Type == eGuildBattleType.Elite ? eGameType.GuildEliteBattle : eGameType.GuildHeadHeroBattle);
    }

    [BattleMode(eGameType.GuildHeadHeroBattle)]
    static BattleMode RepresentativeMode() => CreateGuildBattleMode();

    [BattleMode(eGameType.GuildEliteBattle)]
    static BattleMode EliteMode() => CreateGuildBattleMode();

    static BattleMode CreateGuildBattleMode()
    {
        bool isFromBattleMenu = Instance.guildMatch!.StartScreen == eGuildBattleScreen.BattleMenu;
        return new BattleMode(Instance.coStartGuildBattle, Instance.FinishGuildBattle)
        {
            Menu = isFromBattleMenu ? eMainMenu.PvP : eMainMenu.WorldMap,
            GetUnrefundedCosts = () => [Phrase.ItemCount(Locale.Text("길드전 티켓"), "1")],
            LostPoints = CommonDefinition.PVP_LOSE_RATING,
            OnLeave = OpponentInfoUI.Instance.Hide,
            OnReturned = () => ShowGuildBattleMenu(isFromBattleMenu),
        };
    }

    /// <summary>Shows the tab with the guild battles: the one in the battle menu, or the one in the guild's home.</summary>
    static void ShowGuildBattleMenu(bool isInBattleMenu)
    {
        if (isInBattleMenu)
            PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        else
            WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle);
    }

    /// <summary>Sets up the battle. The save at its beginning tells the server that the battle has begun.</summary>
    IEnumerator coStartGuildBattle() => coPrepareBattle(SetGuildBattleScene, CreateGuildTeams, begin: DataManager.Instance.SaveNow);

    void SetGuildBattleScene()
    {
        UIManager.Instance.ShowWideBattlefield();

        bool isElite = guildMatch!.Type == eGuildBattleType.Elite;
        string background = isElite ? EliteBackground : representativeBackgrounds[World.VisualRandom.Range(0, representativeBackgrounds.Length)];
        SetModeScene(Locale.Text("Guild Battle"), background, eBGTheme.None);

        SearchGuildBattleResultClass opponent = guildMatch.SearchResult;
        OpponentInfoUI.Instance.ShowGuild(opponent.guildNo, opponent.guildMark, opponent.guildName ?? "");
        ShowBuffInfo(eBuffInfo.PvPStamina);
    }

    void CreateGuildTeams()
    {
        if (guildMatch!.Type == eGuildBattleType.Elite)
            CreateEliteTeams(guildMatch);
        else
            CreateRepresentativeTeams(guildMatch);
        SelectOwnHero();
    }

    void SelectOwnHero()
    {
        Hero? ownHero = UnitManager.Instance.FindHeroOfThisPlayer();
        if (ownHero is not null && hasScreen)
            HeroUI.Instance.SelectHero(ownHero, opensPageIfSelected: false);
    }

    static void CreateEliteTeams(GuildMatch match)
    {
        List<UserData> allies = [.. match.GetAllyList().OfType<UserData>()];
        UnitManager.Instance.CreateTeamOfEachPlayer(allies, eUnitTeam.Ally);
        List<UserData> enemies = [.. match.GetEnemyList().OfType<UserData>()];
        UnitManager.Instance.CreateTeamOfEachPlayer(enemies, eUnitTeam.Enemy);
    }

    void CreateRepresentativeTeams(GuildMatch match)
    {
        UnitManager.Instance.CreateOneHeroOfEachPlayer(match.GetAllyList(), eUnitTeam.Ally);
        UnitManager.Instance.CreateOneHeroOfEachPlayer(match.GetEnemyList(), eUnitTeam.Enemy);
        if (hasScreen)
            DPSUI.Instance.UpdateGuildAllyList();
    }

    void FinishGuildBattle(eBattleResult result)
    {
        StopBattleAndClearField();
        if (result == eBattleResult.Win)
            ReportGuildBattleWin();
        BattleResultBanner.Instance.ShowRankedResult(result, rewards: []);
    }

    void ReportGuildBattleWin()
    {
        var request = new RequestSendGuildBattleWinClass
        {
            guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo,
            pvpNo = guildMatch!.SearchResult.pvpNo,
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendGuildBattleWin, request.ToJson());
    }
}
