using Vellicor.Testing;
using static Vellicor.Game.Tests.eTriggerPrecondition;
using static Vellicor.Game.Tests.WindowActions;
using Api = Roveru77.eServerAPIType;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>What has to be so before something can be asked.</summary>
enum eTriggerPrecondition
{
    None,
    /// <summary>It can be had once a day.</summary>
    NextDay,
    NoGuild,
    /// <summary>The player leads a guild with members.</summary>
    GuildMaster,
    /// <summary>Others wait to be let into it.</summary>
    GuildWithApplicants,
}

/// <summary>What makes the game ask the server for something.</summary>
/// <param name="Trigger">What the player does, or the game by itself.</param>
/// <param name="ShowsResult">The player sees whether it works.</param>
/// <param name="FeatureName">The room whose books are compared.</param>
sealed record RequestTrigger(Api ApiType, Action<Headless> Trigger, bool ShowsResult = true, eTriggerPrecondition Precondition = None, string FeatureName = "")
{
    /// <summary>Every request that the game makes once there is a player.</summary>
    public static readonly RequestTrigger[] All =
    [
        // The game by itself.
        new(Api.CheckConnect,                          _ => SystemPopupManager.Instance.CheckConnect(forceCheck: true), ShowsResult: false),
        new(Api.GetServerTime,                         _ => TimeManager.Instance.DoPing(needToResume: false), ShowsResult: false),
        new(Api.GetEventList,                          play => play.Step(31f), ShowsResult: false),
        new(Api.DeleteMail,                            _ => WWWManager.Instance.CallServerAPI(SystemPopupManager.Instance, Api.DeleteMail), ShowsResult: false),
        new(Api.GetPvPInfo,                            _ => Data.commonData.pvpInfo.UpdatePvPInfo(), ShowsResult: false),
        new(Api.GetMyPvPInfo,                          _ => Data.userData.userSaveData.UpdateMyPvPInfo(), ShowsResult: false),
        new(Api.GetGuildBattleInfo,                    _ => Data.commonData.guildBattleInfo.UpdateGuildBattleInfo(), ShowsResult: false),
        new(Api.GetPvPRewardInfo,                      _ => Data.commonData.pvpRewardInfo.Load(answered: null), ShowsResult: false),
        new(Api.GetGuildBattleRewardInfo,              _ => Data.commonData.guildBattleRewardInfo.Load(finished: null), ShowsResult: false),
        new(Api.GetIslandInfo,                         _ => Data.userData.islandData.UpdateIslandInfo(), ShowsResult: false),
        new(Api.RequestSeasonBestUser,                 _ => ShowMatches(), ShowsResult: false, NextDay),
        new(Api.RequestRestorePurchase,                _ => StoreUI.Instance.RequestRestorePurchase(), ShowsResult: false),
        new(Api.RequestNeedToUpdatePriceData,          _ => IAPManager.Instance.Init(), ShowsResult: false),
        new(Api.RequestSaleData,                       _ => IAPManager.Instance.Init(), ShowsResult: false),
        new(Api.GetADLastRequestDate,                  _ => RandomADManager.Instance.Init(), ShowsResult: false),
        new(Api.RequestLastGetGiftDate,                _ => EventGift.Instance.Init(), ShowsResult: false),
        new(Api.CheckAttendance,                       _ => AttendanceReward.Instance.CheckAttendance(), ShowsResult: false),
        new(Api.CheckPassableQuest,                    _ => WWWManager.Instance.CallServerAPI(MissionManager.Instance, Api.CheckPassableQuest), ShowsResult: false),
        new(Api.RequestOtherStageUser,                 _ => WorldMap.Instance.InitOtherStageUserList(), ShowsResult: false),
        new(Api.RequestOtherStageUserUpdate,           LookAtMap, ShowsResult: false),
        new(Api.RequestStageProgress,                  LookAtMap, ShowsResult: false),
        new(Api.RequestOtherStageUserClearStageUpdate, LookAtMap, ShowsResult: false),
        new(Api.RequestGuildInfo,                      _ => Guild.RequestGuildInfo(needToForceUpdate: true), ShowsResult: false),
        new(Api.RequestGuildResearchInfo,              _ => Guild.RequestGuildResearchInfo(), ShowsResult: false),
        new(Api.RequestGuildChatList,                  _ => GuildChatManager.Instance.UpdateChatList(), ShowsResult: false),
        new(Api.RequestChatList,                       _ => NormalChatManager.Instance.UpdateChatList(), ShowsResult: false),
        new(Api.SendEventInfo,                         Use("rebirth"), ShowsResult: false),

        // Somebody waits.
        new(Api.SaveUserData,                          _ => Save()),
        new(Api.RequestGuildArmy,                      _ => Guild.army.RequestTeams()),
        new(Api.JustCheckConnect,                      Use("dungeon")),
        new(Api.SearchPvP,                             Use("match")),
        new(Api.SendPvPWin,                            play => Win(play, "match"), FeatureName: "match"),
        new(Api.GetRefreshMyPvPInfo,                   _ => ShowMatches().OnClick_Refresh()),
        new(Api.RankingList,                           play => LookAtRanking(play, entry: 1)),
        new(Api.StageClearRankingList,                 play => LookAtRanking(play, entry: 0)),
        new(Api.GetUserInfo,                           _ => Windows.Show(null, Kind.ShowUserInfo, 20_001_500)),
        new(Api.BattleLogList,                         _ => Open(Kind.BattleLog)),
        new(Api.GetRespectLog,                         _ => Open(Kind.RespectLog)),
        new(Api.DoRespect,                             Respect, Precondition: NextDay),
        new(Api.RequestBilling,                        Use("coins"), FeatureName: "coins"),
        new(Api.VertifyBilling,                        Use("coins"), FeatureName: "coins"),
        new(Api.SetSendDailyPackage,                   _ => Store(eStoreItemID.DailyJewelPackage).DoPurchase(), ShowsResult: false),
        new(Api.IncreaseIslandTicket,                  _ => Store(eStoreItemID.IslandTicket).DoPurchase(), ShowsResult: false),
        new(Api.UpdateADLastRequestDate,               Use("hour's gift"), Precondition: NextDay, FeatureName: "hour's gift"),
        new(Api.AdLog,                                 Use("hour's gift"), ShowsResult: false, NextDay, FeatureName: "hour's gift"),
        new(Api.RequestCheckCanGetGift,                Use("three hours' gift"), Precondition: NextDay, FeatureName: "three hours' gift"),
        new(Api.SetGetAttendanceReward,                Use("attendance"), Precondition: NextDay, FeatureName: "attendance"),
        new(Api.RequestCoupon,                         _ => { Open(Kind.SettingCoupon); Type(ExampleCoupon.Code, "쿠폰 확인"); }),
        new(Api.SendContact,                           _ => WriteToMakers()),
        new(Api.GetAccountList,                        _ => Open(Kind.AccountList)),
        new(Api.RequestResetOtherStageUser,            _ => { ShowMap(); WorldMap.Instance.ChangeOtherUserList(isPaid: true); }),
        new(Api.RequestWorldMapBattleFriendList,       Use("map dungeon"), Precondition: NextDay),
        new(Api.RequestBasementDungeonEnemy,           Use("basement"), Precondition: NextDay),
        new(Api.SendChatMessage,                       Use("chat")),

        new(Api.GetIslandDetailInfo,                   _ => LookAtHolders(level: 1)),
        new(Api.IslandBattleLogList,                   _ => Open(Kind.IslandBattleLog)),
        new(Api.CheckIslandCanFightWithMonster,        Use("island"), Precondition: NextDay),
        new(Api.RequestIslandCanFightWithPlayer,       FightHolder, Precondition: NextDay),
        new(Api.RequestIslandDomination,               play => Win(play, "island"), Precondition: NextDay),
        new(Api.SendIslandBattleWin,                   play => { FightHolder(play); Win(play); }, Precondition: NextDay),
        new(Api.DoIslandParticipant,                   LeaveIslands, Precondition: NextDay),

        new(Api.GuildRankingList,                      _ => Open(Kind.GuildRanking)),
        new(Api.RequestGuildList,                      _ => Open(Kind.GuildList)),
        new(Api.RequestGuildDetailInfo,                play => Windows.Show(null, Kind.GuildDetailInfo, play.Request<GuildListDataClass>(Api.RequestGuildList, "").guildList![0].no)),
        new(Api.RequestGuildCurrentBattleInfo,         _ => Open(Kind.Guildlnfo)),
        new(Api.RequestGuildAttendanceInfo,            _ => Open<Guildlnfo>(Kind.Guildlnfo).ShowTab(1)),
        new(Api.RequestGuildExperienceLog,             _ => Open<Guildlnfo>(Kind.Guildlnfo).ShowTab(2)),
        new(Api.GuildBattleLogList,                    _ => Open(Kind.GuildBattleLog)),
        new(Api.RequestGuildBattleActivityLog,         _ => Open(Kind.GuildBattleActivityLog)),
        new(Api.RequestGuildMemberFormation,           _ => Windows.Show(null, Kind.GuildMemberBattleFormation, Guild.GetGuildMemberList()[^1].userNo)),
        new(Api.SaveGuildBattlePosition,               _ => Guild.army.SetPosition(Guild.army.GetAllyPosition())),
        new(Api.SaveGuildDefaultBattlePosition,        _ => Guild.army.SetDefaultDefencePosition(Guild.army.GetDefaultDefencePosition())),
        new(Api.RequestChangeRepresentationHero,       _ => Open<ChangeRepresentationHero>(Kind.ChangeRepresentationHero).Object.GetComponentsInChildren<KitButton>().First(hero => hero is { IsChosen: false, Kind: "button secondary" }).Button.Click()),
        new(Api.RequestGuildChatSend,                  Talk),
        new(Api.SendGuildGift,                         _ => GuildGiftOutbox.Instance.Send([new() { userNo = Guild.GetGuildMemberList()[^1].userNo }])),
        new(Api.RequestGuildResearchLevelUp,           play => Research(play, stops: false), Precondition: NextDay),
        new(Api.RequestGuildResearchAbort,             play => Research(play, stops: true)),
        new(Api.ChangeGuild,                           _ => Open<GuildManage>(Kind.GuildManage).OnClick_Change()),
        new(Api.RequestGuildRequestJoinList,           _ => Open<GuildManage>(Kind.GuildManage).ShowTab(2)),
        new(Api.CheckDoGuildBattle,                    Use("guild battle"), Precondition: NextDay),
        new(Api.SearchGuildBattle,                     Use("guild battle"), Precondition: NextDay),
        new(Api.ConsumeGuildBattleTicket,              Use("guild battle"), Precondition: NextDay, FeatureName: "guild battle"),
        new(Api.SendGuildBattleWin,                    play => Win(play, "guild battle"), Precondition: NextDay, FeatureName: "guild battle"),
        new(Api.RequestSetGuildBattleEliteSquad,       ChooseSquad, Precondition: GuildMaster),
        new(Api.RequestGuildRequestJoinDecision,       play => { Open<GuildManage>(Kind.GuildManage).ShowTab(2); play.Step(0.5f); TopWindow.GetComponentsInChildren<GuildMemberJoinItem>().First().OnClick_Accept(); }, Precondition: GuildWithApplicants),
        new(Api.RequestSetGuildMaster,                 play => Manage(member: ^1, row => row.OnClick_SetGuildMasterButton()), Precondition: GuildMaster),
        new(Api.RequestLeaveGuild,                     play => Manage(member: 0, row => row.OnClick_Button()), Precondition: GuildMaster),
        new(Api.RequestGuildJoin,                      Join, Precondition: NoGuild),
        new(Api.CreateGuild,                           Found, Precondition: NoGuild),
    ];

    static DataManager Data => DataManager.Instance;
    static UserGuildData Guild => Data.userData.userGuildData;
    static GameManager Game => GameManager.Instance;
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    static Action<Headless> Use(string room) => play => GameFeature.Get(room).Use(play);

    static StoreInfo Store(eStoreItemID offer) => Data.userData.storeData.GetStoreInfo(offer)!;

    /// <summary>Fills the top window's fields and presses its button.</summary>
    static void Type(string text, string caption)
    {
        foreach (InputField field in TopWindow.GetComponentsInChildren<InputField>())
            field.Text = text;
        ClickButton(caption);
    }

    static void WriteToMakers()
    {
        // The game shows the form only when it plays at a server that somebody reads.
        Open<SettingContact>(Kind.SettingContact).OnChangedTab(tabControlIndex: 0, tabIndex: 0);
        Type("somebody@example.org", "문의 전송하기");
    }

    static void Save() => Data.ForceSaveData(passCheckPause: true, needToShowResult: true, forceSaveToServer: true);

    static void ShowMap()
    {
        Windows.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
    }

    static void LookAtMap(Headless play)
    {
        ShowMap();
        play.Step(62f);
    }

    static PvPMenu ShowMatches()
    {
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: true);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        return PvPUI.Instance.Object.GetComponentsInChildren<PvPMenu>().Single();
    }

    static void LookAtRanking(Headless play, int entry)
    {
        Open(Kind.Ranking);
        play.Step(0.5f);
        TopWindow.GetComponentsInChildren<DropDown>().First().Changed!(entry);
    }

    static void Respect(Headless play)
    {
        SeasonPvPBest best = ShowMatches().Object.GetComponentsInChildren<SeasonPvPBest>().Single();
        play.StepUntil(() => best.GetBestUserNo() > 0, seconds: 2f);
        Windows.Show(null, Kind.ShowUserInfo, best.GetBestUserNo());
        play.Step(0.5f);
        ClickButton("경외심 표현하기");
    }

    static void LookAtHolders(int level)
    {
        Windows.CloseAll();
        ShowMap();
        WorldMapIsland.Instance.OnClick_Island(level);
        TopWindow.GetComponentsInChildren<TabControl>().First().SetActiveTab(1, setActive: true, fireChangedTabEvent: true);
    }

    static void FightHolder(Headless play)
    {
        if (!Data.userData.IsParticipantIslandNow())
        {
            ShowMap();
            JoinIslands();
            play.Step(1f);
            Windows.CloseAll();
        }
        for (int level = 1; level <= IslandData.MAX_ISLAND_LEVEL; level++)
        {
            LookAtHolders(level);
            play.Step(0.5f);
            KitButton? fight = TopWindow.GetComponentsInChildren<PersonRow>().SelectMany(row => row.Object.GetComponentsInChildren<KitButton>())
                .FirstOrDefault(button => button is { IsEnabled: true, Object.IsActive: true } && button.Caption?.Text == Locale.Text("전투"));
            if (fight is null)
                continue;    // all have a shield, or the place is the player's own
            fight.Button.Click();
            return;
        }
    }

    static void LeaveIslands(Headless play)
    {
        ShowMap();
        if (Data.userData.IsParticipantIslandNow())
        {
            WorldMapIsland.Instance.CancelParticipant();
            TopWindow.GetRequiredComponent<NeedIslandParticipantTicket>().OnClick_OK();
        }
        else
            JoinIslands();
    }

    static void JoinIslands()
    {
        WorldMapIsland.Instance.OnClick_Participant();
        TopWindow.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
    }

    static void Win(Headless play, string room)
    {
        Use(room)(play);
        Win(play);
    }

    static void Win(Headless play)
    {
        play.StepUntil(IsFighting, seconds: 15f);
        Game.FinishBattle(eBattleResult.Win);

        static bool IsFighting() => Game.GetCurrentGameType() != eGameType.Stage && !Game.IsPause()
            && (Game.IsFinishedBattle() || UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.IsAllReadyToBattle());
    }

    static void Talk(Headless play)
    {
        ShowMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Info);
        InputField field = WorldMapGuild.Instance.Object.GetComponentsInChildren<InputField>().First();
        field.Text = "안녕하세요";
        field.Press(EditKey.Enter);
    }

    static void Research(Headless play, bool stops)
    {
        if (!Guild.ResearchingNow() || !stops)
            Use("research")(play);
        if (!stops)
            return;
        play.Step(1f);
        ShowMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildResearchUserItem>().First().OnClick_Button();
        Windows.OnClick_Confirm();
    }

    static void ChooseSquad(Headless play)
    {
        Open(Kind.GuildEliteBattleSelectMember);
        play.Step(0.5f);
        foreach (Toggle member in TopWindow.GetComponentsInChildren<Toggle>().Take(3))
            member.IsOn = true;
        TopWindow.GetRequiredComponent<GuildEliteBattleSelectMember>().OnClick_Setting();
    }

    static void Manage(Index member, Action<GuildMemberItem> act)
    {
        if (!Guild.IsJoinedGuild())
            return;
        Open<GuildManage>(Kind.GuildManage).ShowTab(1);
        act(TopWindow.GetComponentsInChildren<GuildMemberItem>().ToArray()[member]);
        Windows.OnClick_Confirm();
    }

    /// <summary>Unless an earlier try has done it already. Some guilds would answer only on the next day.</summary>
    static void Join(Headless play)
    {
        Open(Kind.GuildList);
        play.Step(0.5f);
        TopWindow.GetComponentsInChildren<KitButton>().FirstOrDefault(button => button.IsEnabled && button.Caption?.Text == Locale.Text("즉시 가입"))?.Button.Click();
    }

    static void Found(Headless play)
    {
        Open(Kind.CreateGuild);
        TopWindow.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = 12;
        foreach (InputField field in TopWindow.GetComponentsInChildren<InputField>())
            field.Text = $"Elm{Util.GetNowDateTime().DayOfYear}";
        TopWindow.GetRequiredComponent<CreateGuild>().OnClick_Create();
    }
}
