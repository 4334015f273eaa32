using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class GuildBattleTests
{
    /// <summary>A ticket is asked for, then a guild, and then it is taken: only from there on does the server count the battle.</summary>
    [Theory]
    [InlineData(0, "길드 배틀 티켓이 없습니다.")]
    [InlineData(1, "점수가 너무 높거나 낮아 상대 길드를 찾을 수 없습니다.")]
    [InlineData(2, "길드 배틀 티켓이 없습니다.")]
    public void A_refused_search_says_why_and_costs_nothing(int refusedStep, string reason)
    {
        using var play = new ShellPlay();
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 5, battleTicketCount = 3 });
        ShellPlay.Windows.Show(null, eMessageBoxType.SearchGuildBattleProgress, eGuildBattleType.RepresentativeHero, eWhereFromBattleData.PvPMenu);
        var window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<SearchGuildBattleProgress>();
        (eServerAPIType Mode, object Answer)[] steps =
            [(eServerAPIType.CheckDoGuildBattle, "OK"), (eServerAPIType.SearchGuildBattle, new SearchGuildBattleResultClass()),
                (eServerAPIType.ConsumeGuildBattleTicket, "OK")];
        for (int i = 0; i < refusedStep; i++)
            window.OnResult(steps[i].Mode, eServerResult.OK, steps[i].Answer);
        ShellPlay.Windows.CloseMessageBox();
        Toast.Instance.OnClick_EventMessage();
        Assert.True(ShellPlay.Windows.IsShowMessageBox(eMessageBoxType.SearchGuildBattleProgress));    // neither the back key nor somebody's deed leads away
        window.OnResult(steps[refusedStep].Mode, eServerResult.ERROR, new Refused(""));
        Assert.Contains(window.Object.GetComponentsInChildren<Label>(), label => label.Text == Locale.Text(reason));
        Assert.Equal((3, eGameType.Stage), (guild.guildInfo.battleTicketCount, GameManager.Instance.GetCurrentGameType()));
        ShellPlay.Windows.CloseMessageBox();
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
    }

    /// <summary>The guild's news may come between the ticket and the answer that tells of it.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(2)]
    public void A_battle_takes_one_ticket(int told)
    {
        using var play = new ShellPlay();
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 5, battleTicketCount = 3 });
        ShellPlay.Windows.Show(null, eMessageBoxType.SearchGuildBattleProgress, eGuildBattleType.RepresentativeHero, eWhereFromBattleData.PvPMenu);
        var window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<SearchGuildBattleProgress>();
        window.OnResult(eServerAPIType.CheckDoGuildBattle, eServerResult.OK, "OK");
        window.OnResult(eServerAPIType.SearchGuildBattle, eServerResult.OK, new SearchGuildBattleResultClass());
        guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 5, battleTicketCount = told });
        window.OnResult(eServerAPIType.ConsumeGuildBattleTicket, eServerResult.OK, "OK");
        Assert.Equal(2, guild.guildInfo.battleTicketCount);
    }

    /// <summary>Without the members' teams there is no battle. Only who searches has to hear that they can't be had.</summary>
    [Fact]
    public void Who_searches_waits_for_the_teams()
    {
        using var play = new ShellPlay();
        KitButton search = LookAtBattles(tickets: 3)[0];
        Answer(play, eServerAPIType.RequestGuildArmy, "gone", "");
        Assert.Equal((false, false), (IsErrorTold(), LoadingManager.Instance.Object.ActiveSelf));
        int asked = play.Server.Asked(eServerAPIType.RequestGuildArmy);
        search.Button.Click();
        search.Button.Click();
        Assert.Equal((asked + 1, true), (play.Server.Asked(eServerAPIType.RequestGuildArmy), LoadingManager.Instance.Object.ActiveSelf));
        Answer(play, eServerAPIType.RequestGuildArmy, "gone", "");
        Assert.Equal((true, false), (IsErrorTold(), LoadingManager.Instance.Object.ActiveSelf));
        search.Button.Click();
        Answer(play, eServerAPIType.RequestGuildArmy, error: null, Json.Write(new GuildArmyInfoClass()).ToZip());
        play.Step(1f);
        Assert.Equal((true, false), (search.IsEnabled, LoadingManager.Instance.Object.ActiveSelf));
    }

    /// <summary>One of the seasons ends while the player looks on.</summary>
    [Fact]
    public void How_the_guild_stands_is_asked_for_in_each_season()
    {
        using var play = new ShellPlay();
        LookAtBattles(tickets: 3);
        int asked = play.Server.Asked(eServerAPIType.RequestGuildCurrentBattleInfo);
        foreach (int season in (ReadOnlySpan<int>)[6, 6, 7, 7])
            DataManager.Instance.commonData.guildBattleInfo.OnResult(eServerAPIType.GetGuildBattleInfo, eServerResult.OK,
                new GuildBattleInfoClass { seasonCount = [season, 6, 6] });
        Assert.Equal(asked + 1, play.Server.Asked(eServerAPIType.RequestGuildCurrentBattleInfo));
    }

    /// <summary>Its teams were on their way when the player came into another guild.</summary>
    [Fact]
    public void Nobody_of_the_old_guild_fights_for_the_next_one()
    {
        using var play = new ShellPlay();
        LookAtBattles(tickets: 3);
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 8 });
        play.Server.Requests.First(request => request.IsFor(eServerAPIType.RequestGuildArmy)).Call.Complete(error: null, Json.Write(new GuildArmyInfoClass()).ToZip());
        play.Step(0.2f);
        Assert.Null(guild.army.allyArmyData);
    }

    /// <summary>The places are changed once more before the server has answered.</summary>
    [Fact]
    public void Each_formation_that_gets_lost_is_told_of()
    {
        using var play = new ShellPlay();
        GuildArmy army = DataManager.Instance.userData.userGuildData.army;
        army.SetPosition([1]);
        army.SetPosition([2]);
        ServerPlay.Request[] saves = [.. play.Server.Requests.Where(request => request.IsFor(eServerAPIType.SaveGuildBattlePosition))];
        saves[0].Call.Complete(error: null, "OK");
        play.Step(0.2f);
        saves[1].Call.Complete("gone", "");
        play.Step(0.2f);
        Assert.True(IsErrorTold());
    }

    /// <summary>Nobody knows yet how the guild stands, which is not the same as taking no part.</summary>
    [Fact]
    public void A_lost_standing_is_asked_for_at_the_next_look()
    {
        using var play = new ShellPlay();
        LookAtBattles(tickets: 3);
        for (int i = 1; i <= 20; i++)
        {
            Assert.Equal(i, play.Server.Asked(eServerAPIType.RequestGuildCurrentBattleInfo));
            Assert.Equal(3, Count("-"));
            Answer(play, eServerAPIType.RequestGuildCurrentBattleInfo, "gone", "");
            PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        }
        Answer(play, eServerAPIType.RequestGuildCurrentBattleInfo, error: null,
            Json.Write(new GuildCurrentBattleInfoClass { rankRanking = [.. Enumerable.Repeat(CommonDefinition.NOT_RANKED, 4)] }).ToZip());
        play.Step(1f);
        Assert.Equal(3, Count(Locale.Text("미참여")));

        static int Count(string place) => PvPUI.Instance.Object.GetComponentsInChildren<GuildBattleItem>().Count(card => card.Object.GetComponentsInChildren<Label>()
            .Any(label => label.Text.StartsWith(Phrase.NameAndValue(Locale.Text("현재 길드 순위"), place), StringComparison.Ordinal)));
    }

    /// <summary>The master has no ticket left, and closes the window before the server has answered.</summary>
    [Fact]
    public void A_squad_is_named_without_a_ticket_and_stays_named()
    {
        using var play = new ShellPlay();
        KitButton search = LookAtBattles(tickets: 0)[1];
        Answer(play, eServerAPIType.RequestGuildArmy, error: null, Json.Write(new GuildArmyInfoClass()).ToZip());
        search.Button.Click();
        var window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetRequiredComponent<GuildEliteBattleSelectMember>();
        foreach (Toggle toggle in window.Object.GetComponentsInChildren<Toggle>().Take(3))
            toggle.IsOn = true;
        window.OnClick_Setting();
        ShellPlay.Windows.CloseAll();
        Answer(play, eServerAPIType.RequestSetGuildBattleEliteSquad, error: null, "OK");
        Assert.Equal(4, DataManager.Instance.userData.userGuildData.guildInfo.eliteSquad?.Length);
        Assert.False(ShellPlay.Windows.IsActiveMessageBox());
    }

    /// <summary>How the guild stands is asked for at the first look, and then at one in three, but not while the answer is on its way.</summary>
    [Fact]
    public void Looks_at_the_guild_s_battles_cost_the_server_little()
    {
        using var play = new ShellPlay();
        LookAtBattles(tickets: 3);
        int first = play.Server.Asked(eServerAPIType.RequestGuildCurrentBattleInfo);
        for (int look = 0; look < 60; look++)
        {
            PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
            Assert.InRange(play.Server.Requests.Count(request => request.IsFor(eServerAPIType.RequestGuildCurrentBattleInfo) && !request.Call.IsDone), 0, 1);
            Answer(play, eServerAPIType.RequestGuildCurrentBattleInfo, error: null, Json.Write(new GuildCurrentBattleInfoClass()).ToZip());
        }
        Assert.Equal(1, first);    // the guild's news have asked already
        Assert.InRange(play.Server.Asked(eServerAPIType.RequestGuildCurrentBattleInfo) - first, 8, 32);
    }

    /// <summary>The player leads a guild of five, and opens its page of the battle menu.</summary>
    /// <returns>The buttons that search: for the representatives and for the elite.</returns>
    static KitButton[] LookAtBattles(int tickets)
    {
        int own = DataManager.GetUserNo();
        DataManager.Instance.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo
        {
            guildNo = 7, guildMasterNo = own, battleTicketCount = tickets,
            guildMemerList = [new() { userNo = own }, .. Enumerable.Range(78, 4).Select(no => new GuildUserInfo { userNo = no })],
        });
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        return [.. PvPUI.Instance.Object.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive && button.Caption?.Text == Locale.Text("검색"))];
    }

    static bool IsErrorTold() => Toast.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Locale.Text("에러가 발생했습니다."));

    static void Answer(ShellPlay play, eServerAPIType mode, string? error, string text)
    {
        foreach (ServerPlay.Request request in play.Server.Requests.Where(request => request.IsFor(mode)))
            request.Call.Complete(error, text);
        play.Step(0.2f);
    }

    /// <summary>With a guild that the player has joined: one battle is fought out, one is given up.</summary>
    [Fact]
    public void Game_and_server_agree_on_battles_of_guilds()
    {
        using Headless play = Headless.NewGame(seed: 5);
        JoinGuild(play);
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        int tickets = guild.guildInfo.battleTicketCount, fought = guild.army.guildCurrentBattleInfo!.totalWin + guild.army.guildCurrentBattleInfo.totalLose;
        int won = guild.army.guildCurrentBattleInfo.totalWin;
        for (int i = 0; i < 2; i++)
        {
            MessageBoxManager.Instance.Show(null, eMessageBoxType.SearchGuildBattleProgress,
                eGuildBattleType.RepresentativeHero, eWhereFromBattleData.GuildBattleMenu);
            play.StepUntil(() => GameManager.Instance.GetCurrentGameType() == eGameType.GuildHeadHeroBattle && !GameManager.Instance.IsPause(), seconds: 10f);
            play.Step(4f);
            if (i == 1)
                GameManager.Instance.GiveUp();
            play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 400f);
            if (DungeonInfoUI.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Locale.Text("승리")))
                won++;
            play.StepUntil(() => GameManager.Instance.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
            play.Step(2f);
        }
        GuildCurrentBattleInfoClass standing = guild.army.guildCurrentBattleInfo!;
        Assert.Equal((tickets - 2, fought + 2, won), (guild.guildInfo.battleTicketCount, standing.totalWin + standing.totalLose, standing.totalWin));
        Assert.True(WorldMapGuild.Instance.IsShow());
    }

    /// <summary>The game has been running for long, and the player has become much stronger. The guild keeps up, and meets stronger opponents.</summary>
    [Fact]
    public void Members_go_into_battle_as_strong_as_they_are_now()
    {
        using Headless play = Headless.NewGame(seed: 5);
        JoinGuild(play);
        UserData player = DataManager.Instance.userData;
        long before = StrengthOfOthers();
        foreach (UserCharacterInfo hero in player.userCharacterData.GetAllocatedCharacterList(Formation.InUse))
            hero.level += 500;
        DataManager.Instance.SaveNow();
        play.Step(1f);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildBattleSearch, eGuildBattleSearchType.MaterialDungeon);
        play.Step(2f);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetRequiredComponent<GuildBattleSearch>().OnClick_Search();
        play.Step(1f);
        Assert.InRange(StrengthOfOthers(), 3 * before, long.MaxValue);

        long StrengthOfOthers() => player.userGuildData.army.GetAttackers().OfType<UserData>()
            .Where(member => member != player).Sum(member => member.GetTotalBattlePower(eUserInfoType.Normal, Formation.InUse));
    }

    static void JoinGuild(Headless play)
    {
        play.TouchToStart();
        play.PlayUntil(() => MessageBoxManager.Instance.IsActiveMessageBox(), seconds: 10f);
        MessageBoxManager.Instance.CloseAll();
        MissionManager.Instance.PassAllMission();
        UserData player = DataManager.Instance.userData;
        player.SetClearedRealMaxStageLevel(eStageMode.Forest, 150);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        play.Step(1f);
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text("즉시 가입")).Button.Click();
        play.StepUntil(() => player.userGuildData.army.allyArmyData is not null, seconds: 5f);
        MessageBoxManager.Instance.CloseAll();
    }
}
