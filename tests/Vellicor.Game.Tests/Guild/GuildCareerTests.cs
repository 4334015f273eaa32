using Roveru77;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Two players of one server over a month. What one of them sees of a guild has to be what the other sees.</summary>
public sealed class GuildCareerTests : IDisposable
{
    const int Founder = 0, Friend = 1;
    const string GuildName = "LanternOak";

    Headless play = Headless.NewGame(seed: 5);

    static UserData Player => DataManager.Instance.userData;
    static UserGuildData Guild => Player.userGuildData;
    static MessageBoxManager Windows => MessageBoxManager.Instance;

    [Fact]
    public void A_guild_is_founded_joined_handed_over_and_left()
    {
        play.TouchToStart();
        GoHome();
        int founder = DataManager.GetUserNo();
        Found();
        Assert.True(WorldMapGuild.Instance.IsShow());
        Assert.Equal((GuildName, 12, true), (Player.userSaveData.guildName, Player.userSaveData.guildMark, Guild.IsImMaster()));

        Windows.Show(null, eMessageBoxType.ChangeRepresentationHero);
        eUnitID before = Player.GetHeadHeroID();
        Window<ChangeRepresentationHero>().Object.GetBelow<KitButton>().First(hero => hero is { IsChosen: false, Kind: "button secondary" }).Button.Click();
        play.Step(1f);
        eUnitID chosen = Player.GetHeadHeroID();
        Assert.NotEqual(before, chosen);

        // The friend finds the guild by its name.
        Play(Friend, hoursLater: 0.1f);
        int friend = DataManager.GetUserNo();
        Assert.False(Guild.IsJoinedGuild());
        Player.SetClearedRealMaxStageLevel(eStageMode.Forest, 150);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        Join("lantern");
        Assert.True(WorldMapGuild.Instance.IsShow());
        int guildNo = Guild.guildInfo.guildNo;
        Assert.Equal((GuildName, founder), (Player.userSaveData.guildName, Guild.guildInfo.guildMasterNo));
        Assert.Equal(chosen, Guild.GetGuildMember(founder)!.representationHeroID);

        // A month under its founder.
        for (int week = 1; week <= 4; week++)
        {
            Play(Founder, hoursLater: 24f * 7f);
            var (level, points, name) = Own();
            Assert.Equal(guildNo, Guild.guildInfo.guildNo);
            Play(Friend, hoursLater: 0f);
            Assert.InRange(Own().Points - points, 0, 100);    // only today's attendance lies between
            Assert.Equal((level, name), (Own().Level, Own().Name));
        }
        Assert.Equal(UserGuildData.MostMembers, Guild.GetGuildMemberList().Length);
        Assert.InRange(Guild.GetGuildLevel(), 3, 15);
        Assert.Equal(0.05f, Guild.guildInfo.GetQuestSilverGain(), 0.0001f);

        // The founder makes his friend the master, and goes.
        Play(Founder, hoursLater: 1f);
        Manage(friend, member => member.OnClick_SetGuildMasterButton());
        Assert.False(Guild.IsImMaster());
        Manage(founder, member => member.OnClick_Button());
        Assert.Equal(eMessageBoxType.None, Windows.GetCurrentMessageBoxType());
        play.Step(1f);
        Assert.True(WorldMap.Instance.IsShow());
        Assert.Equal((0, "", 0, false), (Player.userSaveData.guildNo, Player.userSaveData.guildName, Player.userSaveData.guildMark, Guild.CanJoinOrCreate()));

        Play(Friend, hoursLater: 0f);
        Assert.True(Guild.IsImMaster());
        Assert.Null(Guild.GetGuildMember(founder));

        // After the wait the founder is in another guild, and each sees his own.
        Play(Founder, hoursLater: 11f);
        Assert.False(Guild.IsJoinedGuild());
        Player.SetClearedRealMaxStageLevel(eStageMode.Forest, 150);
        DataManager.Instance.SaveNow();
        play.Step(1f);
        Join("");
        string next = Guild.guildInfo.guildName;
        Assert.NotEqual(GuildName, next);
        Play(Founder, hoursLater: 1f);
        Assert.Equal((next, Guild.guildInfo.guildNo), (Player.userSaveData.guildName, Player.userSaveData.guildNo));
    }

    [Fact]
    public void Who_asks_to_join_waits_for_the_master()
    {
        play.TouchToStart();
        GoHome();
        Found(needsApproval: true);
        Play(Founder, hoursLater: 5f);
        Assert.Single(Guild.GetGuildMemberList());
        Windows.Show(null, eMessageBoxType.GuildManage);
        GuildManage window = Window<GuildManage>();
        window.ShowTab(2);
        play.Step(1f);
        GuildMemberJoinItem[] applicants = [.. window.Object.GetBelow<GuildMemberJoinItem>()];
        Assert.InRange(applicants.Length, 3, UserGuildData.MostMembers - 1);
        applicants[0].OnClick_Accept();
        play.Step(1f);
        applicants[1].OnClick_Denial();
        play.Step(1f);
        Assert.Equal(2, Guild.GetGuildMemberList().Length);
        Assert.Equal(applicants.Length - 2, window.Object.GetBelow<GuildMemberJoinItem>().Count());
    }

    public void Dispose() => play.Dispose();

    static (int Level, int Points, string Name) Own() => (Guild.GetGuildLevel(), Guild.guildInfo.guildPoint, Guild.guildInfo.guildName);

    void Play(int account, float hoursLater)
    {
        ServerAccountManager.Instance.Choose(new ServerAccountInfo { server = account, slot = 0 });
        play = play.StartAgain(hoursLater);
        play.TouchToStart();
        GoHome();
        // By now the server has paid what a season has brought.
        Guild.RequestGuildInfo(needToForceUpdate: true);
        play.Step(1f);
    }

    /// <summary>Nothing lies over the map any more: neither the guide nor the day's present.</summary>
    void GoHome()
    {
        const double greeting = 8.0;
        double end = play.World.RunTime.TotalSeconds + greeting;
        play.PlayUntil(() => play.World.RunTime.TotalSeconds > end, seconds: 10f);
        Windows.CloseAll();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
    }

    void Found(bool needsApproval = false)
    {
        Player.SetClearedRealMaxStageLevel(eStageMode.Forest, 150);
        DataManager.Instance.UpdateAsset(eAssetType.Jewel, 1500 - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        play.Step(1f);
        Window<GuildList>().OnClick_Create();
        CreateGuild founding = Window<CreateGuild>();
        Input[] fields = [.. founding.Object.GetBelow<Input>()];
        (fields[0].Text, fields[1].Text) = (GuildName, "Everyone is welcome!");
        founding.Object.GetBelow<IconPicker>().Single().SelectedIndex = 12;
        if (needsApproval)
            founding.Object.GetBelow<KitButton>().First(button => button.Caption?.Text == Locale.Text("승인")).Button.Click();
        founding.OnClick_Create();
        play.Step(1f);
        Assert.Equal(500, DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
    }

    void Join(string search)
    {
        WorldMap.Instance.worldMapUI.OnClick_GuildList();
        play.Step(1f);
        if (search.Length > 0)
            Window<GuildList>().GetGuildList(search);
        play.Step(1f);
        Window<GuildList>().Object.GetBelow<KitButton>().First(button => button is { Kind: "button price", IsEnabled: true }).Button.Click();
        play.Step(1f);
    }

    /// <summary>Opens the members' list from the guild's home, and says yes to what is done there.</summary>
    void Manage(int userNo, Action<GuildMemberItem> act)
    {
        Windows.CloseAll();
        WorldMap.Instance.ReturnWorldMap();
        WorldMap.Instance.EnterGuild((int)eGuildMenu.Info);
        Windows.Show(WorldMapGuild.Instance.Object.GetBelow<GuildMenuInfo>().Single(), eMessageBoxType.GuildManage);
        Window<GuildManage>().ShowTab(1);
        int place = Array.FindIndex(Guild.GetGuildMemberList(), member => member.userNo == userNo);
        act(Window<GuildManage>().Object.GetBelow<GuildMemberItem>().ElementAt(place));
        Windows.CloseMessageBox(eMessageBoxResult.Confirm);
        play.Step(1f);
    }

    static T Window<T>() where T : Component => Windows.GetCurrentMessageBoxObject()!.Need<T>();
}
