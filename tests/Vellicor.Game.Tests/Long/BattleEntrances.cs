using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Leads a player from the stage ladder into each other kind of battle, as far as the player's stage, guild and tickets allow it. Buttons that don't exist
/// are skipped. Each click can also fail to happen, so that a random player ends up on different screens.
/// </summary>
static class BattleEntrances
{
    /// <summary>The number of a player whom the local server simulates.</summary>
    const int UserNoOfCitizen = 20_001_500;

    /// <summary>Seconds until a window has opened.</summary>
    const float OpeningTime = 0.7f;

    static readonly Dictionary<eGameType, Action<Headless>> entrances = new()
    {
        [eGameType.PvP] = SearchMatch,
        [eGameType.TestMatch] = game =>
        {
            OpenAndWait(game, () => Windows.Show(null, Kind.PlayerProfile, UserNoOfCitizen));
            Click(game, Captions.StartTestMatch);
        },
        [eGameType.Dungeon] = game => ChooseHighestLevel(game, Player.dungeonData.GetDungeonList()[0]),
        [eGameType.Raid] = game =>
        {
            ChooseHighestLevel(game, Player.dungeonData.GetRaidList()[0]);
            Click(game, Captions.StartBattle);
        },
        [eGameType.Training] = StartTraining,
        [eGameType.WorldMapDungeon] = EnterMapDungeon,
        [eGameType.InfinityDungeon] = game => EnterDailyDungeon(game, Kind.WorldMapInfinityDungeon),
        [eGameType.BasementDungeon] = game => EnterDailyDungeon(game, Kind.WorldMapBasementDungeon),
        [eGameType.MaterialDungeon] = game =>
        {
            EnterDailyDungeon(game, Kind.WorldMapMaterialDungeon);
            Click(game, Captions.SetFormationAutomatically);
            Click(game, Captions.StartBattle);
        },
        [eGameType.ResourcesIslandVSCom] = AttackMonstersOfIsland,
        [eGameType.ResourcesIslandVsPlayer] = AttackOwnerOfIsland,
        [eGameType.GuildHeadHeroBattle] = _ => SearchGuildBattle(eGuildBattleType.RepresentativeHero),
        [eGameType.GuildEliteBattle] = game =>
        {
            bool mustChooseSquad = Player.userGuildData.IsPlayerMaster() && Player.userGuildData.guildInfo.eliteSquad is not { Length: > 0 };
            if (mustChooseSquad)
                ChooseEliteSquad(game);
            else
                SearchGuildBattle(eGuildBattleType.Elite);
        },
    };

    /// <summary>The entrances by the names of the battles. Each first gives the player tickets, if there are fewer than two.</summary>
    public static readonly IReadOnlyDictionary<string, Action<Headless>> All = entrances.ToDictionary(entrance => entrance.Key.ToString(), entrance =>
        (Action<Headless>)(game =>
        {
            RefillTickets(PvPTicket);
            RefillTickets(DungeonTicket);
            entrance.Value(game);
        }));

    static UserData Player => DataManager.Instance.userData;
    static WindowManager Windows => WindowManager.Instance;
    static SceneObject? TopWindow => Windows.GetTopWindow();

    static void RefillTickets(eAssetType ticket)
    {
        const int minTickets = 2;
        if (CountOwned(ticket) < minTickets)
            DataManager.Instance.UpdateAsset(ticket, minTickets);
    }

    static void OpenAndWait(Headless game, Action open)
    {
        open();
        game.Step(OpeningTime);
    }

    static void OpenWindow(Headless game, Kind window) => OpenAndWait(game, () => Windows.Show(null, window));

    static void OpenMap(Headless game) => OpenAndWait(game, () => OpenTab(eMainMenu.WorldMap));

    static void SearchMatch(Headless game)
    {
        OpenAndWait(game, () =>
        {
            OpenTab(eMainMenu.PvP);
            PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        });
        PvPRow? row = PvPUI.Instance.Object.GetComponentsInChildren<PvPRow>().FirstOrDefault(pvpRow => pvpRow.PvPType == ePvPType.Normal);
        Click(game, row?.SearchButton);
    }

    static void ChooseHighestLevel(Headless game, DungeonInfo dungeon)
    {
        OpenAndWait(game, () =>
        {
            OpenTab(eMainMenu.PvP);
            PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
        });
        DungeonLevelRow? firstRow = PvPUI.Instance.Object.GetComponentsInChildren<DungeonLevelRow>().FirstOrDefault();
        Click(game, firstRow?.EnterButton.KitButton.Object);
    }

    /// <summary>Starts a training. If no enemies are chosen yet, the first ones are.</summary>
    static void StartTraining(Headless game)
    {
        OpenWindow(game, Kind.Training);
        if (TopWindow?.GetComponent<Training>()?.GetDummyCount() == 0)
            Click(game, TopWindow.GetComponentsInChildren<Button>().First().Object);
        Click(game, Captions.StartTraining);
    }

    static void EnterMapDungeon(Headless game)
    {
        OpenMap(game);
        DungeonOnMap? unit = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>()
            .FirstOrDefault(unit => unit.Dungeon?.CanEnter() == true);
        if (unit is null)
            return;
        OpenAndWait(game, () => Windows.Show(unit, Kind.WorldMapDungeon, unit));
        Click(game, Captions.StartBattle);
    }

    static void EnterDailyDungeon(Headless game, Kind window)
    {
        OpenWindow(game, window);
        Click(game, Captions.StartBattle);
    }

    static void AttackMonstersOfIsland(Headless game)
    {
        OpenIsland(game, level: 2);
        TopWindow?.GetComponent<WorldMapIslandInformation>()?.OnClick_FightWithMonster();
        ConfirmLossOfBetterIsland();
    }

    /// <summary>Attacks the first owner of an island whom the player can attack.</summary>
    static void AttackOwnerOfIsland(Headless game)
    {
        const int ownersTab = 1;
        for (int level = 1; level <= IslandData.MAX_ISLAND_LEVEL && GameManager.Instance.GetCurrentGameType() == eGameType.Stage; level++)
        {
            OpenIsland(game, level);
            TabControl? tabs = TopWindow?.GetComponentsInChildren<TabControl>().FirstOrDefault();
            tabs?.OpenTab(ownersTab);
            game.Step(0.5f);
            KitButton? attackButton = TopWindow?.GetComponentsInChildren<PersonRow>()
                .SelectMany(row => row.Object.GetComponentsInChildren<KitButton>()).FirstOrDefault(button => button.Object.IsActive && button.HasCaption(Captions.Battle));
            Click(game, attackButton?.Object);
            ConfirmLossOfBetterIsland();
        }
    }

    static void OpenIsland(Headless game, int level)
    {
        OpenMap(game);
        if (!Player.IsParticipantIslandNow())
        {
            OpenAndWait(game, WorldMapIsland.Instance.OnClick_JoinOrLeave);
            Click(game, Captions.ConfirmHeroesOfSeason);
            CloseWindows();
        }
        // The battle for the previous island may have begun meanwhile.
        if (GameManager.Instance.IsOnLadder)
            OpenAndWait(game, () => WorldMapIsland.Instance.OnClick_Island(level));
    }

    /// <summary>The game asks for a confirmation when the player attacks an island that is worse than the own one.</summary>
    static void ConfirmLossOfBetterIsland()
    {
        if (Windows.IsTopWindow(Kind.SimpleConfirm))
            Windows.OnClick_Confirm();
    }

    static void SearchGuildBattle(eGuildBattleType type) => Windows.Show(null, Kind.SearchGuildBattleProgress, type, eGuildBattleScreen.BattleMenu);

    /// <summary>Chooses three members for the guild's elite squad. The game's question whether to take them stays open.</summary>
    static void ChooseEliteSquad(Headless game)
    {
        const int squadSize = 3;
        OpenWindow(game, Kind.GuildEliteBattleSelectMember);
        foreach (Toggle member in TopWindow!.GetComponentsInChildren<Toggle>().Take(squadSize))
            member.IsOn = true;
        Click(game, Captions.SetEliteMembers);
    }

    static void Click(Headless game, string caption)
    {
        IEnumerable<KitButton>? visibleButtons = TopWindow?.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive);
        Click(game, visibleButtons?.FirstOrDefault(button => button.HasCaption(caption))?.Object);
    }

    /// <summary>
    /// Scrolls to a button, clicks it, and waits for what it opens. If that is a battle, the method returns in the battle's first frame. One of ten clicks is
    /// left out.
    /// </summary>
    static void Click(Headless game, SceneObject? button)
    {
        const int omissionInterval = 10;
        if (button is null || game.World.VisualRandom.Range(0, omissionInterval) == 0)
            return;
        ScrollPanel? list = button.GetComponentInParents<ScrollPanel>();
        if (list is { IsHorizontal: false })
            list.JumpTo(list.Offset + button.GetCanvasBounds().Centre.Y - list.Object.GetCanvasBounds().Centre.Y);
        float frameTime = game.World.FixedStepTime;
        game.World.Pointer.Press(button.GetCanvasBounds().Centre);
        game.Step(frameTime);
        game.World.Pointer.Release();
        for (float elapsed = 0f; elapsed < OpeningTime && GameManager.Instance.IsOnLadder; elapsed += frameTime)
            game.Step(frameTime);
    }
}
