using static Vellicor.Game.Tests.WindowActions;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>The battles against other players: matches, guild battles, and battles for islands.</summary>
sealed partial class BattleStrategy
{
    /// <summary>Up to this level, the player attacks the monsters that guard an island. Better islands are taken from other players.</summary>
    const int MaxLevelOfGuardedIsland = 4;

    static int LevelOfOwnIsland => Player.islandData.HasMyIsland() ? Player.islandData.GetMyIslandInfo().islandLevel : 0;

    /// <summary>Fights one match for the day's ranking, and all others for the season's ranking.</summary>
    void FightMatches()
    {
        ePvPType[] dailyTypes = [ePvPType.BeginnerDaily, ePvPType.IntermediateDaily, ePvPType.ExpertDaily, ePvPType.MasterDaily, ePvPType.ProDaily];
        ePvPType dailyType = dailyTypes.First(type => Bracket.Get(type).Contains(ClearedStage));
        for (ePvPType type = dailyType; Data.IsEnoughAsset(PvPTicket, 1); type = ePvPType.Season)
        {
            long previousTickets = Data.GetAssetAmount(PvPTicket);
            Fight(type == dailyType ? "match of the day" : "match", () => SearchOpponent(type), isAlwaysWorthIt: true);
            bool wasOpponentFound = Data.GetAssetAmount(PvPTicket) != previousTickets;
            if (!wasOpponentFound)
                return;
        }
    }

    void SearchOpponent(ePvPType type)
    {
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        game.Step(1f);
        PvPUI.Instance.Object.GetComponentsInChildren<PvPMenu>().First().Search(type);
    }

    /// <summary>Starts a research of the guild, and fights battles of both kinds in turn until the guild's tickets are gone.</summary>
    void FightForGuild()
    {
        if (!Guild.IsJoinedGuild())
            return;
        StartResearch();
        while (Guild.guildInfo.battleTicketCount > 0)
        {
            int previousTickets = Guild.guildInfo.battleTicketCount;
            bool canFightElite = Guild.CanFightEliteBattles() && Guild.guildInfo.eliteSquad is { Length: > 0 };
            bool isElite = canFightElite && previousTickets % 2 == 0;
            OpenTab(eMainMenu.WorldMap);
            WorldMap.Instance.EnterGuild((int)eGuildMenu.Battle);
            game.Step(1f);
            Fight(isElite ? "elite" : "representatives", () => StartGuildBattle(isElite), isAlwaysWorthIt: true);
            bool wasOpponentFound = Guild.guildInfo.battleTicketCount != previousTickets;
            if (!wasOpponentFound)
                return;
        }
    }

    void StartGuildBattle(bool isElite)
    {
        GuildBattleCard[] rows = [.. WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildBattleCard>()];
        rows[isElite ? 1 : 0].OnClick_Search();
        if (!isElite)
            ConfirmFormation();
    }

    /// <summary>Lets the game arrange the guild's heroes, and starts the battle with them.</summary>
    void ConfirmFormation()
    {
        game.Step(1f);
        ClickButton(Captions.SetFormationAutomatically);
        TopWindow.GetRequiredComponent<GuildBattleSearch>().OnClick_Save();
    }

    /// <summary>Starts the last research in the guild's list that is possible, if none is running.</summary>
    void StartResearch()
    {
        if (Guild.IsPlayerResearching())
            return;
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        IEnumerable<KitButton> startButtons = WorldMapGuild.Instance.Object.GetComponentsInChildren<MemberResearchRow>()
            .Select(row => row.Object.GetComponentsInChildren<KitButton>().Last());
        startButtons.LastOrDefault(button => button.IsEnabled)?.Button.Click();
        game.Step(1f);
        CloseWindows();
    }

    /// <summary>
    /// Attacks one better island after the other until a battle is lost or the tickets are gone. Only heroes who aren't in the party fight for islands.
    /// </summary>
    void ConquerIslands()
    {
        if (Player.islandData.IsSeasonOver())
            return;
        if (!Player.IsParticipantIslandNow() && !JoinIslandSeason())
            return;
        for (int level = LevelOfOwnIsland + 1; level <= IslandData.MAX_ISLAND_LEVEL && Player.IsEnoughIslandTicket(eIslandTicketType.Battle); level++)
        {
            if (!ConquerIsland(level))
                return;
        }
    }

    /// <returns>Whether the battle for the island was won.</returns>
    bool ConquerIsland(int level)
    {
        string nameOfMonsterBattle = $"island {level}";
        if (level <= MaxLevelOfGuardedIsland && CanHopeToWin(nameOfMonsterBattle))
            return Fight(nameOfMonsterBattle, () => AttackMonsters(level));
        return Fight($"holder of {level}", () => AttackWeakestOwner(level), isAlwaysWorthIt: true);
    }

    /// <summary>
    /// Forms a team for the islands, and joins the season with it. A new team joins at the next visit: it must get its equipment first, because
    /// it can't be changed during the season.
    /// </summary>
    /// <returns>Whether the player has joined.</returns>
    bool JoinIslandSeason()
    {
        var team = new Formation();
        team.Load(Formation.Island);
        bool isNewTeam = !team.CanApply();
        team.PlaceStrongestHeroes();
        if (!team.CanApply())
            return false;
        team.Apply();
        if (isNewTeam)
            return false;

        OpenTab(eMainMenu.WorldMap);
        WorldMapIsland.Instance.OnClick_JoinOrLeave();
        TopWindow.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
        game.Step(1f);
        CloseWindows();
        return true;
    }

    void OpenIsland(int level)
    {
        OpenTab(eMainMenu.WorldMap);
        WorldMapIsland.Instance.OnClick_Island(level);
        game.Step(0.5f);
    }

    void AttackMonsters(int level)
    {
        OpenIsland(level);
        TopWindow.GetRequiredComponent<WorldMapIslandInformation>().OnClick_FightWithMonster();
    }

    /// <summary>Attacks the last player on the last page of the island's owners, who is the weakest.</summary>
    void AttackWeakestOwner(int level)
    {
        OpenIsland(level);
        KitButton nextPageButton = FindNextPageButton();
        while (nextPageButton.IsEnabled)
        {
            nextPageButton.Button.Click();
            game.Step(0.5f);
            nextPageButton = FindNextPageButton();
        }
        IEnumerable<KitButton> buttonsOfOwners = TopWindow.GetComponentsInChildren<PersonRow>()
            .SelectMany(row => row.Object.GetComponentsInChildren<KitButton>());
        KitButton? attackButton = buttonsOfOwners.LastOrDefault(button => button.Object.ActiveSelf && button.HasCaption(Captions.Battle));
        attackButton?.Button.Click();

        static KitButton FindNextPageButton() =>
            Captions.FindButton(TopWindow, Captions.NextPage);
    }
}
