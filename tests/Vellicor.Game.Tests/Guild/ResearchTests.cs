using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class ResearchTests
{
    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    static IEnumerable<T> Rows<T>() where T : Component => WorldMapGuild.Instance.Object.GetComponentsInChildren<T>();

    /// <summary>The player founds a guild, does a share of the work, and spends as its master what the members have earned.</summary>
    [Fact]
    public void A_founded_guild_researches_through_every_restart()
    {
        Headless play = Headless.NewGame(seed: 5);
        try
        {
            play.TouchToStart();
            WWWManager.Instance.CallServerAPI(Guild, eServerAPIType.CreateGuild,
                new RequestCreateGuildClass { userID = DataManager.GetUserID(), guildName = "우리길드" }.ToJson());
            Enter(play);
            Rows<GuildResearchUserItem>().First().OnClick_Button();
            play.Step(1f);
            Assert.True(Guild.userResearchList[0].IsResearchingNow());
            Assert.Equal(0, Guild.userResearchList[0].exp);

            play = play.StartAgain(hoursLater: 5.1f);
            play.TouchToStart();
            play.StepUntil(() => Guild.userResearchList[0].exp >= 20, seconds: 5f);
            Assert.False(Guild.ResearchingNow());
            foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList)
                mission.SetDone();
            MissionManager.Instance.UpdateInfo();
            play.StepUntil(CompleteResearchUI.Instance.IsShow, seconds: 2f);
            MessageBoxManager.Instance.CloseAll();
            WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Island);
            CompleteResearchUI.Instance.OnClick_Item();
            Assert.True(WorldMapGuild.Instance.IsShow());
            play.Step(2f);
            Assert.False(CompleteResearchUI.Instance.IsShow());    // it was told

            play = play.StartAgain(hoursLater: 336f);
            play.TouchToStart();
            Enter(play);
            Assert.Contains(Rows<GuildResearchMasterItem>().First().Object.GetComponentsInChildren<Label>(), line => line.Text.Contains("3.0%"));    // what opening it brings
            int points = Guild.guildInfo.guildPoint;
            foreach (int price in (ReadOnlySpan<int>)[200, 300, 400])
            {
                Rows<GuildResearchMasterItem>().First().OnClick_Button();
                play.Step(1f);
                Assert.Equal(points -= price, Guild.guildInfo.guildPoint);
            }
            Assert.True(Guild.masterResearchList[1].CanOpen());

            play = play.StartAgain(hoursLater: 0f);
            play.TouchToStart();
            play.StepUntil(() => Guild.masterResearchList[0].GetLevel() == 3, seconds: 5f);
            Assert.Equal(0.09f, Guild.GetMasterEffectValue(eMasterResearchType.StoreFreeGoldAmountIncrease), 0.0001f);
        }
        finally
        {
            play.Dispose();
        }
    }

    /// <summary>Another account on this machine plays meanwhile, in no guild.</summary>
    [Fact]
    public void A_finished_research_is_told_to_the_account_that_did_it()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        MissionManager.Instance.PassAllMission();
        CompleteResearchUI.FinishTime = Util.GetAddTime(-60);
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.no++;
        CompleteResearchUI.Instance.Show();
        Assert.False(CompleteResearchUI.Instance.IsShow());
        Guild.UpdateGuildInfo(new UserGuildInfo());
        player.no--;
        CompleteResearchUI.Instance.Show();
        Assert.True(CompleteResearchUI.Instance.IsShow());
    }

    /// <summary>Nobody heard that it had begun, until the guild's news told it.</summary>
    [Fact]
    public void A_research_that_was_stopped_can_begin_anew()
    {
        using Headless play = OwnGuild.StartWithMembers(strength: 1000);
        Enter(play);
        UserGuildUserResearchInfo research = Guild.userResearchList[0];
        var server = new BadServer(play.World.GetService<IWeb>());
        play.World.SetService<IWeb>(server);
        server.Answer(eServerAPIType.RequestGuildResearchLevelUp, Fault.Page);
        Rows<GuildResearchUserItem>().First().OnClick_Button();
        play.Step(1f);
        Assert.Equal((1, false), (server.Asked, research.IsResearchingNow()));
        server.Answer(mode: null, fault: null);
        play.StepUntil(research.IsResearchingNow, seconds: 130f);
        Rows<GuildResearchUserItem>().First().OnClick_Button();
        MessageBoxManager.Instance.OnClick_Confirm();
        play.Step(1f);
        Assert.False(research.IsResearchingNow());
        Rows<GuildResearchUserItem>().First().OnClick_Button();
        play.Step(130f);    // the news have come again
        Assert.True(research.IsResearchingNow());
    }

    static void Enter(Headless play)
    {
        play.Step(1f);
        Guild.RequestGuildInfo(needToForceUpdate: true);
        play.StepUntil(Guild.IsJoinedGuild, seconds: 5f);
        play.Step(1f);
        MessageBoxManager.Instance.CloseAll();    // the attendance reward
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
        Assert.True(WorldMapGuild.Instance.IsShow());
    }
}
