namespace Vellicor.Game.Tests;

/// <summary>Tests the profiles of players, and what the player can do there: block somebody, show respect, or start a test match.</summary>
public class ProfileTests
{
    const int Stranger = 20_001_500, OtherStranger = 20_001_501;

    static UserSaveData Player => PeoplePlay.Data.userData.userSaveData;

    /// <summary>The player against whom the current match is.</summary>
    static UserData Opponent => PeoplePlay.Data.otherUserData!;

    static long HonorPoints => PeoplePlay.Data.GetAssetAmount(eAssetType.HonorPoint);

    [Fact]
    public void A_player_stays_blocked_after_a_restart_until_he_is_unblocked()
    {
        using var people = new PeoplePlay();
        var opponent = new UserData();
        PeoplePlay.Data.otherUserData = opponent;
        people.ShowProfile(Stranger);
        Touch(Captions.Block);

        // A profile must not replace the opponent of the current match.
        Assert.Same(opponent, PeoplePlay.Data.otherUserData);

        people.StartAgain();
        BlockedPlayer blockedPlayer = Assert.Single(BlockListManager.Instance.GetBlockedPlayers());
        Assert.Equal(Stranger, blockedPlayer.userNo);
        people.ShowProfile(Stranger);
        Assert.Contains(blockedPlayer.nickname, WindowText, StringComparison.Ordinal);
        Touch(Captions.Unblock);
        Assert.Empty(BlockListManager.Instance.GetBlockedPlayers());
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("[{\"userNo\":7,\"nick", 0)]
    [InlineData("[null,{\"userNo\":7}]", 1)]
    public void A_damaged_list_of_blocked_players_loads_without_its_damaged_entries(string storedList, int expectedCount)
    {
        using var play = Testing.Headless.NewPlayer(seed: 1);
        play.World.Settings.SetText(BlockListManager.GetKey(), storedList);
        Assert.Equal(expectedCount, BlockListManager.Instance.GetBlockedPlayers().Count);
    }

    /// <summary>The player hasn't opened the tab with the matches yet, which also loads the rank. The second profile follows a new record.</summary>
    [Fact]
    public void The_players_own_profile_shows_the_current_rank()
    {
        using var people = new PeoplePlay();
        for (int i = 0; i < 2; i++)
        {
            people.ShowProfile(DataManager.GetUserNo());
            int rank = people.Play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).ranking[(int)ePvPType.Max];
            Assert.Contains(Phrase.Rank(rank), WindowText, StringComparison.Ordinal);
            CheckThatFactsCanBeRead();

            CloseWindows();
            DataManager.Instance.userData.SetHighestStageEver(eStageMode.Forest, 5000);
            DataManager.Instance.SaveNow();
            Wait(seconds: 5f);
        }

        // Each line lies in the panel, and none covers another.
        static void CheckThatFactsCanBeRead()
        {
            const float minDistance = 24f;
            SceneObject panel = Window.GetComponentsInChildren<ProfileFacts>().Single().Object;
            float[] lines = [.. panel.Children.Where(child => child.Name == "fact" && child.IsActive).Select(line => line.GetCanvasBounds().Centre.Y)];
            Assert.NotEmpty(lines);
            Assert.InRange(lines[0], panel.GetCanvasBounds().Y, lines[^1]);
            Assert.InRange(lines[^1], lines[0], panel.GetCanvasBounds().Bottom);
            Assert.All(lines.Zip(lines.Skip(1)), pair => Assert.True(pair.Second - pair.First > minDistance));
        }
    }

    /// <summary>The window for guilds is already open below the profile, and shows another guild.</summary>
    [Fact]
    public void The_emblem_in_a_profile_opens_the_players_guild()
    {
        using var people = new PeoplePlay();
        GuildListInfoClass guild = people.Play.Request<GuildListDataClass>(eServerAPIType.RequestGuildList, "").guildList![0];
        PeoplePlay.Windows.Show(null, eWindowType.GuildDetailInfo, guild.no + 1);
        people.ShowProfile(guild.guildMasterUserNo);
        string emblem = Util.GetGuildIcon(guild.guildMark);
        Touch(Captions.FindIconButton(Window, emblem).Object);
        Assert.True(PeoplePlay.Windows.IsTopWindow(eWindowType.GuildDetailInfo));
        Assert.Contains(guild.guildName!, WindowText, StringComparison.Ordinal);
    }

    /// <summary>Computers that are set to the Spanish of Latin America give 419 as their region, for which there is no flag.</summary>
    [Theory]
    [InlineData("de", true)]
    [InlineData("419", false)]
    public void A_profile_shows_a_flag_only_for_countries(string region, bool hasFlag)
    {
        using var people = new PeoplePlay();
        Player.location = region;
        people.ShowProfile(DataManager.GetUserNo());
        IEnumerable<Sprite> sprites = Window.GetComponentsInChildren<Sprite>();
        Assert.Equal(hasFlag, sprites.Any(sprite => sprite.Object.IsActive && sprite.SpriteName == region));
    }

    [Fact]
    public void A_better_grade_in_the_running_season_counts_at_once_as_the_players_best()
    {
        using var people = new PeoplePlay();
        string searchRequest = new RequestSearchPvPClass { pvpType = ePvPType.Season }.ToJson();
        int matchNo = people.Play.Request<SearchPvPResultClass>(eServerAPIType.SearchPvP, searchRequest).pvpNo;
        people.Play.Request<string>(eServerAPIType.SendPvPWin, new RequestSendPvPWinClass { pvpNo = matchNo }.ToJson());
        eRankGrade grade = people.Play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo).grade[(int)ePvPType.Season];
        Assert.NotEqual(eRankGrade.Bronze2, grade);

        people.ShowProfile(DataManager.GetUserNo());
        Assert.Equal(grade, Player.badgeLevel);
    }

    [Fact]
    public void Armies_on_the_map_news_and_the_log_of_attacks_lead_to_the_profiles_of_their_players()
    {
        using var people = new PeoplePlay();
        OpenTab(eMainMenu.WorldMap);
        WaitUntil(() => people.Play.World.Root.GetComponentsInChildren<OtherPlayerMarker>().Any(), seconds: 5f);
        OtherPlayerMarker army = people.Play.World.Root.GetComponentsInChildren<OtherPlayerMarker>().First();
        army.OnClick_Marker();
        CheckProfile(army.OtherPlayer.nickname!);

        WaitUntil(Toast.Instance.IsNewsLineShown, seconds: 90f);
        Wait(seconds: 3.5f);
        Label message = CanvasLayer.Get(eCanvasLayer.Hints).FindChild("events")!.GetComponentsInChildren<Label>().Single();
        SceneObject underlinedName = message.Object.FindChild("name")!;
        Rect nameBounds = underlinedName.GetCanvasBounds();
        people.Play.World.Pointer.Press(nameBounds.Centre with { X = nameBounds.Right + 20f });
        people.Play.World.Pointer.Release();
        Wait(seconds: 0.1f);
        Assert.False(PeoplePlay.Windows.IsAnyWindowOpen());
        Touch(underlinedName);
        CheckProfile(message.Text.Split(["[u]", "[/u]"], StringSplitOptions.None)[1]);

        // In eight hours, somebody attacks the player.
        people.StartAgain(hoursLater: 8f);
        OpenWindow(eWindowType.BattleLog);
        Touch(Window.GetComponentsInChildren<TabControl>().Single().GetTabObject(1));
        PersonRow attacker = Window.GetComponentsInChildren<PersonRow>().First();
        string attackerName = attacker.Object.GetComponentsInChildren<Label>().First().Text;
        Touch(attacker.Object);
        CheckProfile(attackerName);

        void CheckProfile(string name)
        {
            Wait(seconds: 0.5f);
            Assert.True(PeoplePlay.Windows.IsTopWindow(eWindowType.PlayerProfile));
            Assert.Contains($"] {name}\n", WindowText, StringComparison.Ordinal);
            CloseWindows();
        }
    }

    [Fact]
    public void The_back_key_leaves_the_skill_and_the_page_of_a_hero_before_it_closes_the_profile()
    {
        const float backKeyPause = 0.6f;    // the game ignores the key for some time after each use

        using var people = new PeoplePlay();
        PeoplePlay.Windows.Show(null, eWindowType.PlayerProfile, Player.no);
        PlayerProfile profile = Window.GetRequiredComponent<PlayerProfile>();
        profile.ShowHeroPage(PeoplePlay.Data.userData.GetHeadHero());
        Touch(Window.GetComponentsInChildren<ProfileSkillRow>().First().Object);
        Assert.True(PeoplePlay.Windows.IsTopWindow(eWindowType.SkillInfo));
        DeviceManager.Instance.HandleBackKey();
        Assert.True(profile.IsHeroPageShown());

        Wait(seconds: backKeyPause);
        DeviceManager.Instance.HandleBackKey();
        Assert.Equal((false, true), (profile.IsHeroPageShown(), PeoplePlay.Windows.IsAnyWindowOpen()));

        Wait(seconds: backKeyPause);
        DeviceManager.Instance.HandleBackKey();
        Assert.False(PeoplePlay.Windows.IsAnyWindowOpen());
    }

    [Fact]
    public void Without_a_jewel_the_player_gets_no_test_match()
    {
        using PeoplePlay people = ShowStranger(jewels: 0);

        Touch(Captions.StartTestMatch);

        Assert.Equal(Toast.GetMessage(eToastMessage.NotEnoughAsset), ShownMessage);
        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    [Fact]
    public void A_test_match_costs_a_jewel_and_is_against_the_player_of_the_profile()
    {
        using PeoplePlay people = ShowStranger(jewels: 20);

        Touch(Captions.StartTestMatch);
        WaitForTestMatch();

        Assert.Equal(19, CountOwned(eAssetType.Jewel));
        Assert.Equal(Stranger, Opponent.GetUserNo());
        Assert.Equal(eWindowType.None, ShownWindow);    // The profile has made room for the battle.
    }

    [Fact]
    public void While_a_test_match_starts_the_button_in_another_profile_neither_costs_a_jewel_nor_changes_the_opponent()
    {
        using PeoplePlay people = ShowStranger(jewels: 20);

        Touch(Captions.StartTestMatch);
        people.ShowProfile(OtherStranger);
        Touch(Captions.StartTestMatch);
        CloseWindows();
        WaitForTestMatch();

        Assert.Equal(19, CountOwned(eAssetType.Jewel));
        Assert.Equal(Stranger, Opponent.GetUserNo());
    }

    [Fact]
    public void During_a_test_match_a_button_shows_the_opponents_profile_which_offers_no_second_match()
    {
        using PeoplePlay people = ShowStranger(jewels: 20);
        Touch(Captions.StartTestMatch);
        WaitForTestMatch();

        Touch(OpponentInfoUI.Instance.Object.GetComponentsInChildren<KitButton>().First());
        Touch(Captions.StartTestMatch);

        Assert.Contains(Opponent.GetNickName(), WindowText, StringComparison.Ordinal);
        Assert.Equal(Locale.Text(Messages.OnlyAfterBattle), ShownMessage);
    }

    [Fact]
    public void After_a_test_match_the_party_goes_on_with_its_stage()
    {
        using PeoplePlay people = ShowStranger(jewels: 20);

        Touch(Captions.StartTestMatch);
        WaitForTestMatch();

        WaitUntil(() => GameManager.Instance.GetCurrentGameType() == eGameType.Stage, seconds: 200f);
    }

    /// <summary>The game remembers the time of the last payment, but the server decides.</summary>
    [Fact]
    public void Respect_for_the_leader_of_the_season_is_paid_once_a_day()
    {
        const int reward = 10;

        using var people = new PeoplePlay();
        long previousPoints = HonorPoints;
        int leader = people.Play.Request<SeasonBestUserClass>(eServerAPIType.RequestSeasonBestUser).userNo;
        people.ShowProfile(leader);
        Touch(Captions.ShowRespect);
        Assert.Equal(previousPoints + reward, HonorPoints);

        Touch(Captions.ShowRespect);
        Player.respectTime = "";
        Touch(Captions.ShowRespect);
        Assert.Equal((previousPoints + reward, ""), (HonorPoints, Player.respectTime));
    }

    /// <summary>Opens the profile of a player with whom the player can have a test match for a jewel.</summary>
    static PeoplePlay ShowStranger(int jewels)
    {
        var people = new PeoplePlay();
        Own(eAssetType.Jewel, jewels);
        people.ShowProfile(Stranger);
        return people;
    }

    /// <summary>Waits until the opponent's heroes have come. An open window would keep them away.</summary>
    static void WaitForTestMatch()
    {
        WaitUntil(() => UnitManager.Instance.GetEnemyList().Count > 0 && !GameManager.Instance.IsPause(), seconds: 5f);
        Assert.Equal(eGameType.TestMatch, GameManager.Instance.GetCurrentGameType());
    }
}
