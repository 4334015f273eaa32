using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>
/// The way from the ladder into each other kind of fight, as far as the player's stage, guild and tickets allow it. Whatever isn't there, isn't
/// touched.
/// </summary>
static class BattleEntrances
{
    const int Stranger = 20_001_500;

    public static readonly IReadOnlyDictionary<string, Action<Headless>> All = new Dictionary<eGameType, Action<Headless>>
    {
        [eGameType.PvP] = play =>
        {
            ShowHub(play, ePvPMenu.PvP);
            Touch(play, PvPUI.Instance.Object.GetComponentsInChildren<PvPItem>().FirstOrDefault(item => item.PvPType == ePvPType.Normal)?.SearchButton);
        },
        [eGameType.TestMatch] = play =>
        {
            Open(play, () => Windows.Show(null, Kind.ShowUserInfo, Stranger));
            Touch(play, "연습 대전");
        },
        [eGameType.Dungeon] = play => ChooseLevel(play, Player.dungeonData.GetDungeonList()[0]),
        [eGameType.Raid] = play =>
        {
            ChooseLevel(play, Player.dungeonData.GetRaidList()[0]);
            Touch(play, "전투 시작");
        },
        [eGameType.Training] = play =>
        {
            Open(play, Kind.Training);
            if (Top?.GetComponent<Training>()?.GetSetCount() == 0)
                Touch(play, Top.GetComponentsInChildren<Button>().First().Object);
            Touch(play, "훈련 시작");
        },
        [eGameType.WorldMapDungeon] = play =>
        {
            ShowMap(play);
            if (WorldMap.Instance.main.GetComponentsInChildren<WorldMapUnit>().FirstOrDefault(unit => unit.GetDungeonInfo()?.CanEnter() == true) is not { } unit)
                return;
            Open(play, () => Windows.Show(unit, Kind.WorldMapDungeon, unit));
            Touch(play, "전투 시작");
        },
        [eGameType.InfinityDungeon] = play => EnterDaily(play, Kind.WorldMapInfinityDungeon),
        [eGameType.BasementDungeon] = play => EnterDaily(play, Kind.WorldMapBasementDungeon),
        [eGameType.MaterialDungeon] = play =>
        {
            EnterDaily(play, Kind.WorldMapMaterialDungeon);
            Touch(play, "진형 자동 설정");
            Touch(play, "전투 시작");
        },
        [eGameType.ResourcesIslandVSCom] = play =>
        {
            LookAtIsland(play, level: 2);
            if (Top?.GetComponent<WorldMapIslandInformation>() is { } island)
                island.OnClick_FightWithMonster();
            GiveUpBetterIsland();
        },
        [eGameType.ResourcesIslandVsPlayer] = play =>
        {
            for (int level = 1; level <= IslandData.MAX_ISLAND_LEVEL && GameManager.Instance.GetCurrentGameType() == eGameType.Stage; level++)
            {
                LookAtIsland(play, level);
                Top?.GetComponentsInChildren<TabControl>().FirstOrDefault()?.SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
                play.Step(0.5f);
                Touch(play, Top?.GetComponentsInChildren<PersonRow>().SelectMany(holder => holder.Object.GetComponentsInChildren<KitButton>())
                    .FirstOrDefault(button => button.Object.IsActive && button.Caption?.Text == Locale.Text("전투"))?.Object);
                GiveUpBetterIsland();
            }
        },
        [eGameType.GuildHeadHeroBattle] = play =>
            Windows.Show(null, Kind.SearchGuildBattleProgress, eGuildBattleType.RepresentativeHero, eWhereFromBattleData.PvPMenu),
        [eGameType.GuildEliteBattle] = play =>
        {
            if (Player.userGuildData.IsImMaster() && Player.userGuildData.guildInfo.eliteSquad is not { Length: > 0 })
                ChooseSquad(play);
            else
                Windows.Show(null, Kind.SearchGuildBattleProgress, eGuildBattleType.Elite, eWhereFromBattleData.PvPMenu);
        },
    }.ToDictionary(way => way.Key.ToString(), way => (Action<Headless>)(play =>
    {
        foreach (eAssetType ticket in (ReadOnlySpan<eAssetType>)[PvPTicket, DungeonTicket])
            if (DataManager.Instance.GetAssetAmount(ticket) < 2)
                DataManager.Instance.UpdateAsset(ticket, 2);
        way.Value(play);
    }));

    static UserData Player => DataManager.Instance.userData;
    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static SceneObject? Top => Windows.GetCurrentMessageBoxObject();

    static void Open(Headless play, Action open)
    {
        open();
        play.Step(0.7f);
    }

    static void Open(Headless play, Kind window) => Open(play, () => Windows.Show(null, window));

    static void ShowHub(Headless play, ePvPMenu tab) => Open(play, () =>
    {
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(tab);
    });

    static void ShowMap(Headless play) => Open(play, () => MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false));

    static void ChooseLevel(Headless play, DungeonInfo dungeon)
    {
        Open(play, () =>
        {
            MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
            PvPUI.Instance.ShowSelectDungeonLevel(dungeon);
        });
        Touch(play, PvPUI.Instance.Object.GetComponentsInChildren<SelectDungeonLevelItem>().FirstOrDefault()?.EnterButton.Button.Object);
    }

    static void EnterDaily(Headless play, Kind window)
    {
        Open(play, window);
        Touch(play, "전투 시작");
    }

    /// <summary>Three members, and the question whether to have them is open.</summary>
    static void ChooseSquad(Headless play)
    {
        Open(play, Kind.GuildEliteBattleSelectMember);
        foreach (Toggle member in Top!.GetComponentsInChildren<Toggle>().Take(3))
            member.IsOn = true;
        Touch(play, "정예 멤버 설정");
    }

    /// <summary>It is asked about.</summary>
    static void GiveUpBetterIsland()
    {
        if (Windows.IsShowMessageBox(Kind.SimpleConfirm))
            Windows.OnClick_Confirm();
    }

    static void LookAtIsland(Headless play, int level)
    {
        ShowMap(play);
        if (!Player.IsParticipantIslandNow())
        {
            Open(play, WorldMapIsland.Instance.OnClick_Participant);
            Touch(play, "이번 시즌 참가 영웅 결정");
            Windows.CloseAll();
        }
        if (GameManager.Instance.IsOnLadder)    // the fight for another island may have begun meanwhile
            Open(play, () => WorldMapIsland.Instance.OnClick_Island(level));
    }

    static void Touch(Headless play, string caption) =>
        Touch(play, Top?.GetComponentsInChildren<KitButton>().FirstOrDefault(button => button.Object.IsActive && button.Caption?.Text == Locale.Text(caption))?.Object);

    /// <summary>Whoever gets into a fight by it is there from its first moment on. Now and then it is left to chance what follows.</summary>
    static void Touch(Headless play, SceneObject? thing)
    {
        const int whim = 10;
        if (thing is null || play.World.VisualRandom.Range(0, whim) == 0)
            return;
        play.World.Pointer.Press(thing.GetCanvasBounds().Centre);
        play.Step(play.World.FixedStepTime);
        play.World.Pointer.Release();
        for (float waited = 0f; waited < 0.7f && GameManager.Instance.IsOnLadder; waited += play.World.FixedStepTime)
            play.Step(play.World.FixedStepTime);
    }
}
