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
        var window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.Need<SearchGuildBattleProgress>();
        (eServerAPIType Mode, object Answer)[] steps =
            [(eServerAPIType.CheckDoGuildBattle, "OK"), (eServerAPIType.SearchGuildBattle, new SearchGuildBattleResultClass()),
                (eServerAPIType.ConsumeGuildBattleTicket, "OK")];
        for (int i = 0; i < refusedStep; i++)
            window.OnResult(steps[i].Mode, eServerResult.OK, steps[i].Answer);
        ShellPlay.Windows.CloseMessageBox();
        Toast.Instance.OnClick_EventMessage();
        Assert.True(ShellPlay.Windows.IsShowMessageBox(eMessageBoxType.SearchGuildBattleProgress));    // neither the back key nor somebody's deed leads away
        window.OnResult(steps[refusedStep].Mode, eServerResult.ERROR, new Refused(""));
        Assert.Contains(window.Object.GetBelow<Label>(), label => label.Text == Locale.Text(reason));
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
        var window = ShellPlay.Windows.GetCurrentMessageBoxObject()!.Need<SearchGuildBattleProgress>();
        window.OnResult(eServerAPIType.CheckDoGuildBattle, eServerResult.OK, "OK");
        window.OnResult(eServerAPIType.SearchGuildBattle, eServerResult.OK, new SearchGuildBattleResultClass());
        guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 5, battleTicketCount = told });
        window.OnResult(eServerAPIType.ConsumeGuildBattleTicket, eServerResult.OK, "OK");
        Assert.Equal(2, guild.guildInfo.battleTicketCount);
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
            if (DungeonInfoUI.Instance.Object.GetBelow<Label>().Any(label => label.Text == Locale.Text("승리")))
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
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.Need<GuildBattleSearch>().OnClick_Search();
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
        MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetBelow<KitButton>().First(button => button.Caption?.Text == Locale.Text("즉시 가입")).Button.Click();
        play.StepUntil(() => player.userGuildData.army.allyArmyData is not null, seconds: 5f);
        MessageBoxManager.Instance.CloseAll();
    }
}
