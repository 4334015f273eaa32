using static Vellicor.Game.Tests.WindowActions;
using Api = Roveru77.eServerAPIType;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The actions of the player that lead to requests.</summary>
sealed partial record RequestTrigger
{
    static DataManager Data => DataManager.Instance;
    static UserGuildData Guild => Data.userData.userGuildData;
    static WindowManager Windows => WindowManager.Instance;
    static int LastGuildMember => Guild.GetGuildMemberList()[^1].userNo;

    static Action<Headless> UseFeature(string name) => game => GameFeature.Get(name).Use(game);

    static StoreInfo GetOffer(eStoreItemID offer) => Data.userData.storeData.FindOffer(offer)!;

    /// <summary>Writes a text into all fields of the top window, and clicks a button there.</summary>
    static void FillInAndClick(string text, string caption)
    {
        foreach (InputField field in TopWindow.GetComponentsInChildren<InputField>())
            field.Text = text;
        ClickButton(caption);
    }

    static void RedeemCoupon()
    {
        Open(Kind.SettingCoupon);
        FillInAndClick(ExampleCoupon.Code, Captions.CheckCoupon);
    }

    static void SendSupportMessage()
    {
        // The local server has no support, so the window doesn't show the form by itself.
        Open<SettingContact>(Kind.SettingContact).OnChangedTab(tabControlIndex: 0, tabIndex: 0);
        FillInAndClick("somebody@example.org", Captions.SendMessage);
    }

    static void SaveGame() => Data.StartSave(evenDuringPause: true, showsResult: true, forceSaveToServer: true);

    static void OpenMap()
    {
        CloseWindows();
        OpenTab(eMainMenu.WorldMap);
    }

    /// <summary>Opens the map for a minute. Within this time it requests the news of the other players.</summary>
    static void WaitOnMap(Headless game)
    {
        OpenMap();
        game.Step(62f);
    }

    /// <summary>Pays for other players on the map in place of the present ones.</summary>
    static void ReplaceOtherPlayers()
    {
        OpenMap();
        WorldMap.Instance.RequestNewPlayers(isPaid: true);
    }

    static PvPMenu OpenMatches()
    {
        MainMenu.Instance.ShowMenu(eMainMenu.PvP, reload: true);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        return PvPUI.Instance.Object.GetComponentsInChildren<PvPMenu>().Single();
    }

    /// <param name="entry">The index of the ranking in the window's list.</param>
    static void OpenRanking(Headless game, int entry)
    {
        Open(Kind.Ranking);
        game.Step(0.5f);
        TopWindow.GetComponentsInChildren<DropDown>().First().Changed!(entry);
    }

    /// <summary>Pays respect to the best player of the last season.</summary>
    static void PayRespect(Headless game)
    {
        SeasonBestRow bestPlayer = OpenMatches().Object.GetComponentsInChildren<SeasonBestRow>().Single();
        game.StepUntil(() => bestPlayer.GetBestUserNo() > 0, seconds: 2f);
        Windows.Show(null, Kind.PlayerProfile, bestPlayer.GetBestUserNo());
        game.Step(0.5f);
        ClickButton(Captions.ShowRespect);
    }

    static void OpenIslandOwners(int level)
    {
        const int ownersTab = 1;
        CloseWindows();
        OpenMap();
        WorldMapIsland.Instance.OnClick_Island(level);
        TopWindow.GetComponentsInChildren<TabControl>().First().OpenTab(ownersTab);
    }

    /// <summary>Attacks the owner of the first island where that is possible. Owners can have a shield, and the player can't attack the own island.</summary>
    static void AttackIslandOwner(Headless game)
    {
        if (!Data.userData.IsParticipantIslandNow())
        {
            OpenMap();
            JoinSeason();
            game.Step(1f);
            CloseWindows();
        }
        for (int level = 1; level <= IslandData.MAX_ISLAND_LEVEL; level++)
        {
            OpenIslandOwners(level);
            game.Step(0.5f);
            KitButton? attackButton = TopWindow.GetComponentsInChildren<PersonRow>()
                .SelectMany(row => row.Object.GetComponentsInChildren<KitButton>()).FirstOrDefault(IsAttackButton);
            if (attackButton is not null)
            {
                attackButton.Button.Click();
                return;
            }
        }

        static bool IsAttackButton(KitButton button) =>
            button is { IsEnabled: true, Object.IsActive: true } && button.HasCaption(Captions.Battle);
    }

    static void WinAgainstIslandOwner(Headless game)
    {
        AttackIslandOwner(game);
        WinBattle(game);
    }

    /// <summary>Leaves the islands' season, or joins it if the player doesn't take part.</summary>
    static void JoinOrLeaveSeason(Headless game)
    {
        OpenMap();
        if (Data.userData.IsParticipantIslandNow())
        {
            WorldMapIsland.Instance.AskToLeaveSeason();
            TopWindow.GetRequiredComponent<NeedIslandParticipantTicket>().OnClick_Leave();
        }
        else
            JoinSeason();
    }

    static void JoinSeason()
    {
        WorldMapIsland.Instance.OnClick_JoinOrLeave();
        TopWindow.GetRequiredComponent<IslandBattleFormation>().OnClick_Apply();
    }

    /// <summary>Starts a battle and wins it at once.</summary>
    /// <param name="featureName">The name of the feature that starts the battle.</param>
    static void WinBattle(Headless game, string featureName)
    {
        GameFeature.Get(featureName).Use(game);
        WinBattle(game);
    }

    /// <summary>Waits until a battle has begun, and lets the player win.</summary>
    static void WinBattle(Headless game)
    {
        game.StepUntil(HasBattleBegun, seconds: 15f);
        GameManager.Instance.FinishBattle(eBattleResult.Win);

        static bool HasBattleBegun()
        {
            GameManager manager = GameManager.Instance;
            if (manager.IsOnLadder || manager.IsBattleBeingPrepared)
                return false;
            return manager.IsBattleOver() || UnitManager.Instance.GetEnemyList().Count > 0 && UnitManager.Instance.HaveAllUnitsAppeared();
        }
    }

    /// <summary>Opens the details of the first guild in the server's list.</summary>
    static void OpenFirstGuild(Headless game)
    {
        var list = game.Request<GuildListDataClass>(Api.RequestGuildList, "");
        Windows.Show(null, Kind.GuildDetailInfo, list.guildList![0].no);
    }

    static void SendGuildMessage(Headless game)
    {
        OpenMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Info);
        InputField field = WorldMapGuild.Instance.Object.GetComponentsInChildren<InputField>().First();
        field.Text = "안녕하세요";
        field.Press(EditKey.Enter);
    }

    /// <summary>Starts a research of the guild, or stops the running one. If none is running, one is started first.</summary>
    static void ChangeResearch(Headless game, bool stops)
    {
        if (!Guild.IsPlayerResearching() || !stops)
            GameFeature.Get("research").Use(game);
        if (!stops)
            return;
        game.Step(1f);
        OpenMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        WorldMapGuild.Instance.Object.GetComponentsInChildren<MemberResearchRow>().First().StartOrStopResearch();
        Windows.OnClick_Confirm();
    }

    /// <summary>Chooses another hero than the present one to fight for the guild.</summary>
    static void ChangeRepresentativeHero()
    {
        ChangeRepresentationHero window = Open<ChangeRepresentationHero>(Kind.ChangeRepresentationHero);
        KitButton otherHero = window.Object.GetComponentsInChildren<KitButton>().First(button => button is { IsChosen: false, BackgroundName: "button secondary" });
        otherHero.Button.Click();
    }

    static void ChooseEliteSquad(Headless game)
    {
        const int squadSize = 3;
        Open(Kind.GuildEliteBattleSelectMember);
        game.Step(0.5f);
        foreach (Toggle member in TopWindow.GetComponentsInChildren<Toggle>().Take(squadSize))
            member.IsOn = true;
        TopWindow.GetRequiredComponent<GuildEliteBattleSelectMember>().ConfirmChosenMembers();
    }

    static void AcceptApplicant(Headless game)
    {
        const int applicantsTab = 2;
        Open<GuildManage>(Kind.GuildManage).ShowTab(applicantsTab);
        game.Step(0.5f);
        TopWindow.GetComponentsInChildren<GuildApplicantRow>().First().OnClick_Accept();
    }

    /// <summary>Clicks a button in the row of a guild member, and confirms the question that follows.</summary>
    /// <param name="index">The index of the member in the list. The first one is the player.</param>
    static void ManageMember(Index index, Action<GuildMemberRow> clickButton)
    {
        const int membersTab = 1;
        if (!Guild.IsJoinedGuild())
            return;
        Open<GuildManage>(Kind.GuildManage).ShowTab(membersTab);
        GuildMemberRow[] rows = [.. TopWindow.GetComponentsInChildren<GuildMemberRow>()];
        clickButton(rows[index]);
        Windows.OnClick_Confirm();
    }

    /// <summary>Joins the first guild that accepts everybody at once. The list offers none when an earlier attempt has succeeded.</summary>
    static void JoinGuild(Headless game)
    {
        Open(Kind.GuildList);
        game.Step(0.5f);
        KitButton? joinButton = TopWindow.GetComponentsInChildren<KitButton>()
            .FirstOrDefault(button => button.IsEnabled && button.HasCaption(Captions.JoinAtOnce));
        joinButton?.Button.Click();
    }

    static void FoundGuild(Headless game)
    {
        Open(Kind.CreateGuild);
        TopWindow.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = 12;
        foreach (InputField field in TopWindow.GetComponentsInChildren<InputField>())
            field.Text = $"Elm{Util.GetNowDateTime().DayOfYear}";
        TopWindow.GetRequiredComponent<CreateGuild>().OnClick_Create();
    }
}
