namespace Vellicor.Game.Tests;

/// <summary>Looking at other players.</summary>
public class ProfileTests
{
    const int Stranger = 20_001_500;

    static UserSaveData Player => PeoplePlay.Data.userData.userSaveData;
    static long Honour => PeoplePlay.Data.GetAssetAmount(eAssetType.HonorPoint);

    [Fact]
    public void A_look_at_somebody_leaves_the_opponent_and_can_block_for_good()
    {
        using var people = new PeoplePlay();
        UserData opponent = PeoplePlay.Data.otherUserData = new UserData();
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, Stranger);
        people.Play.Step(0.5f);
        people.Click("차단 하기");
        Assert.Same(opponent, PeoplePlay.Data.otherUserData);
        people.StartAgain();
        BlockListInfo blocked = Assert.Single(BlockListManager.Instance.GetBlockList());
        Assert.Equal(Stranger, blocked.userNo);
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, Stranger);
        people.Play.Step(0.5f);
        Assert.Contains(blocked.nickname, PeoplePlay.Page, StringComparison.Ordinal);
        people.Click("차단 해제");
        Assert.Empty(BlockListManager.Instance.GetBlockList());
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("[{\"userNo\":7,\"nick", 0)]
    [InlineData("[null,{\"userNo\":7}]", 1)]
    public void A_damaged_list_of_blocked_players_costs_no_more_than_itself(string stored, int left)
    {
        using var play = Testing.Headless.NewPlayer(seed: 1);
        play.World.Settings.SetText(BlockListManager.GetKey(), stored);
        Assert.Equal(left, BlockListManager.Instance.GetBlockList().Count);
    }

    /// <summary>Also before the first visit to the matches, and after the player has climbed.</summary>
    [Fact]
    public void The_own_profile_knows_the_place_in_the_ranking()
    {
        using var people = new PeoplePlay();
        for (int look = 0; look < 2; look++)
        {
            PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, DataManager.GetUserNo());
            people.Play.Step(0.5f);
            int place = people.Play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).ranking[(int)ePvPType.Max];
            Assert.Contains(Phrase.Rank(place), PeoplePlay.Page, StringComparison.Ordinal);
            PeoplePlay.Windows.CloseAll();
            DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, 5000);
            DataManager.Instance.SaveNow();
            people.Play.Step(5f);
        }
    }

    /// <summary>From the guild's own page, too: it comes to the top.</summary>
    [Fact]
    public void The_guild_s_mark_leads_to_the_guild_from_everywhere()
    {
        using var people = new PeoplePlay();
        GuildListInfoClass guild = people.Play.Request<GuildListDataClass>(eServerAPIType.RequestGuildList, "").guildList![0];
        PeoplePlay.Windows.Show(null, eMessageBoxType.GuildDetailInfo, guild.no + 1);
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, guild.guildMasterUserNo);
        people.Play.Step(0.5f);
        string mark = Util.GetGuildIcon(guild.guildMark);
        people.Touch(PeoplePlay.Window.GetComponentsInChildren<KitButton>().Single(button => button.Icon?.SpriteName == mark).Object);
        Assert.True(PeoplePlay.Windows.IsShowMessageBox(eMessageBoxType.GuildDetailInfo));
        Assert.Contains(guild.guildName!, PeoplePlay.Page, StringComparison.Ordinal);
    }

    /// <summary>A machine set to the Spanish of Latin America names the region 419.</summary>
    [Theory]
    [InlineData("de", true)]
    [InlineData("419", false)]
    public void Only_countries_have_flags(string location, bool isShown)
    {
        using var people = new PeoplePlay();
        Player.location = location;
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, DataManager.GetUserNo());
        people.Play.Step(0.5f);
        Assert.Equal(isShown, PeoplePlay.Window.GetComponentsInChildren<Sprite>().Any(sprite => sprite.Object.IsActive && sprite.SpriteName == location));
    }

    [Fact]
    public void A_season_that_goes_well_is_the_best_at_once()
    {
        using var people = new PeoplePlay();
        int match = people.Play.Request<SearchPvPResultClass>(eServerAPIType.SearchPvP, new RequestSearchPvPClass { pvpType = ePvPType.Season }.ToJson()).pvpNo;
        people.Play.Request<string>(eServerAPIType.SendPvPWin, new RequestSendPvPWinClass { pvpNo = match }.ToJson());
        eRankGrade grade = people.Play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).grade[(int)ePvPType.Season];
        Assert.NotEqual(eRankGrade.Bronze2, grade);
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, DataManager.GetUserNo());
        people.Play.Step(0.5f);
        Assert.Equal(grade, Player.badgeLevel);
    }

    /// <summary>On the map, in the line of others' deeds, among those who attacked the player.</summary>
    [Fact]
    public void Whoever_is_met_can_be_looked_at()
    {
        using var people = new PeoplePlay();
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        people.Play.StepUntil(() => people.Play.World.Root.GetComponentsInChildren<OtherArmy>().Any(), seconds: 5f);
        OtherArmy army = people.Play.World.Root.GetComponentsInChildren<OtherArmy>().First();
        army.OnClick_UserInfo();
        AssertShown(army.userData.nickname!);

        people.Play.StepUntil(Toast.Instance.IsShowEvent, seconds: 90f);
        people.Play.Step(1f);
        people.Touch(CanvasLayer.Get(eCanvasLayer.Hints).FindChild("events")!);
        Assert.True(PeoplePlay.Windows.IsShowMessageBox(eMessageBoxType.ShowUserInfo));
        PeoplePlay.Windows.CloseAll();

        people.StartAgain(hoursLater: 8f);    // meanwhile somebody has attacked
        PeoplePlay.Windows.Show(null, eMessageBoxType.BattleLog);
        people.Touch(PeoplePlay.Window.GetComponentsInChildren<TabControl>().Single().GetTab(1));
        PersonRow attacker = PeoplePlay.Window.GetComponentsInChildren<PersonRow>().First();
        string name = attacker.Object.GetComponentsInChildren<Label>().First().Text;
        people.Touch(attacker.Object);
        AssertShown(name);

        void AssertShown(string name)
        {
            people.Play.Step(0.5f);
            Assert.True(PeoplePlay.Windows.IsShowMessageBox(eMessageBoxType.ShowUserInfo));
            Assert.Contains($"] {name}\n", PeoplePlay.Page, StringComparison.Ordinal);
            PeoplePlay.Windows.CloseAll();
        }
    }

    [Fact]
    public void The_back_key_leaves_a_hero_before_the_profile()
    {
        using var people = new PeoplePlay();
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, Player.no);
        ShowUserInfo profile = PeoplePlay.Window.GetRequiredComponent<ShowUserInfo>();
        profile.ShowCharacterInfo(PeoplePlay.Data.userData.GetHeadHero());
        DeviceManager.Instance.CloseActivePopup();
        Assert.Equal((false, true), (profile.IsShowCharacterInfo(), PeoplePlay.Windows.IsActiveMessageBox()));
        people.Play.Step(0.6f);    // the key is deaf for a moment
        DeviceManager.Instance.CloseActivePopup();
        Assert.False(PeoplePlay.Windows.IsActiveMessageBox());
    }

    /// <summary>The party on the other side is the one that was looked at, whoever is looked at meanwhile.</summary>
    [Fact]
    public void Another_player_can_be_tried_for_jewels()
    {
        using var people = new PeoplePlay();
        PeoplePlay.Data.UpdateAsset(eAssetType.Jewel, -PeoplePlay.Data.GetAssetAmount(eAssetType.Jewel));
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, Stranger);
        people.Play.Step(0.5f);
        people.Click("연습 대전");
        Assert.True(PeoplePlay.Windows.IsShowMessageBox(eMessageBoxType.ShowUserInfo));    // a short message says what is missing
        PeoplePlay.Data.UpdateAsset(eAssetType.Jewel, 20);
        long jewels = PeoplePlay.Data.GetAssetAmount(eAssetType.Jewel);
        people.Click("연습 대전");
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, Stranger + 1);    // a touch on the ticker while the screen is dark
        people.Play.Step(0.5f);
        people.Click("연습 대전");
        PeoplePlay.Windows.CloseAll();
        people.Play.StepUntil(() => UnitManager.Instance.GetEnemyList().Count > 0 && !GameManager.Instance.IsPause(), seconds: 5f);
        Assert.Equal((eGameType.TestMatch, jewels - 1), (GameManager.Instance.GetCurrentGameType(), PeoplePlay.Data.GetAssetAmount(eAssetType.Jewel)));
        people.Touch(PvPInfoUI.Instance.Object.GetComponentsInChildren<KitButton>().First().Object);
        Assert.Contains(PeoplePlay.Data.otherUserData!.GetNickName(), PeoplePlay.Page, StringComparison.Ordinal);
        Assert.Equal(Stranger, PeoplePlay.Data.otherUserData.GetUserNo());
        PeoplePlay.Windows.CloseAll();
        people.Play.StepUntil(() => GameManager.Instance.GetCurrentGameType() == eGameType.Stage, seconds: 200f);
    }

    /// <summary>The server pays once a day, whatever the game thinks.</summary>
    [Fact]
    public void Respect_for_the_first_of_the_season_is_paid_once()
    {
        using var people = new PeoplePlay();
        long honour = Honour;
        int leader = people.Play.Request<SeasonBestUserClass>(eServerAPIType.RequestSeasonBestUser).userNo;
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, leader);
        people.Play.Step(0.5f);
        people.Click("경외심 표현하기");
        Assert.Equal(honour + 10, Honour);
        people.Click("경외심 표현하기");
        Player.respectTime = "";
        people.Click("경외심 표현하기");
        Assert.Equal((honour + 10, ""), (Honour, Player.respectTime));
    }
}
