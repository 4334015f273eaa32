/*
 * Checks how formations of a guild are shown, arranged by touch or drag, saved and loaded again.
 * The constructor joins a guild of six for each test, and ReceiveArmy then plays the server's
 * answer with the saved formations. This has to happen before a window opens that shows them. Most
 * checks compare ShownFormation, where the index is the position, a user number is the member and
 * 0 is an empty place. The tests about late answers need no window and work on Guild.army and the
 * server's list of requests.
 */
using System.Numerics;
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;

namespace Vellicor.Game.Tests;

/// <summary>The formations of the player's guild, which has six members. Mirael is the master.</summary>
public sealed class FormationTests : GuildWindowPlay
{
    /// <summary>The user number of the member who has no name of his own.</summary>
    const int SixthMember = 105;

    /// <summary>Stands in place of a member's number for an empty position.</summary>
    const int Nobody = 0;

    /// <summary>
    /// One ticket is enough to search for an opponent, but too few for the red dot on the search
    /// button, which needs all tickets of the day.
    /// </summary>
    public FormationTests() => JoinGuild(memberCount: 6, isMaster: false, tickets: 1);

    static int Player => DataManager.GetUserNo();

    /// <summary>The positions of the open window, from the first to the twentieth.</summary>
    static PositionCell[] Positions => [.. Window.GetComponentsInChildren<FormationBoard>().Single().Object.GetComponentsInChildren<PositionCell>()];

    /// <summary>Who stands on the first positions of the open window, up to the last one that isn't empty.</summary>
    static int[] ShownFormation
    {
        get
        {
            int[] members = Window.GetComponentsInChildren<FormationBoard>().Single().Formation.ToUserNos();
            // Cuts off the empty end but keeps the gaps between members. With 7, 8, 0, 9 and then
            // only zeros, the last member is at index 3, so the first four entries remain. If
            // nobody stands there, the index is -1 and the result is empty.
            return members[..(Array.FindLastIndex(members, userNo => userNo != Nobody) + 1)];
        }
    }

    [Fact]
    public void A_touched_member_stands_on_the_position_that_the_player_touches_next()
    {
        OpenFormation(Mirael, Olgan);

        Touch(FindRow("Tessa"));
        // Read between the two touches, as the second one uses up the choice.
        bool isHighlighted = FindRow("Tessa").Object.GetRequiredComponent<KitButton>().IsChosen;
        Touch(Positions[3]);

        Assert.True(isHighlighted);
        Assert.Equal([Mirael, Olgan, Nobody, Tessa], ShownFormation);
    }

    [Fact]
    public void A_double_touch_on_a_position_doesnt_take_the_new_member_away_again()
    {
        OpenFormation(Mirael, Olgan);

        Touch(FindRow("Tessa"));
        Touch(Positions[2]);
        // Touches the place where Tessa has just been put. A separate touch on an occupied
        // position takes its member out, so the second half of a double touch must be ignored.
        TouchAtOnce(Positions[2].Object.GetCanvasBounds().Centre);

        Assert.Equal([Mirael, Olgan, Tessa], ShownFormation);
    }

    [Fact]
    public void A_member_who_already_stands_in_the_formation_moves_to_the_touched_position()
    {
        OpenFormation(Mirael, Olgan);

        Touch(FindRow("Mirael"));
        Touch(Positions[2]);

        // His old position stays empty. The others don't move up, and he isn't there twice.
        Assert.Equal([Nobody, Olgan, Mirael], ShownFormation);
    }

    [Fact]
    public void A_touch_on_a_member_in_the_formation_takes_him_out()
    {
        OpenFormation(Mirael, Olgan);

        Touch(Positions[1]);

        Assert.Equal([Mirael], ShownFormation);
    }

    [Fact]
    public void A_member_can_be_dragged_from_the_list_into_the_formation()
    {
        OpenFormation(Mirael, Olgan);

        Drag(FindRow("Tessa").Object, Positions[3].Object);

        Assert.Equal([Mirael, Olgan, Nobody, Tessa], ShownFormation);
        Assert.False(IsPortraitLeftAtPointer);
    }

    [Fact]
    public void Two_members_change_their_positions_when_one_is_dragged_onto_the_other()
    {
        OpenFormation(Mirael, Olgan, Tessa);

        Drag(Positions[2].Object, Positions[0].Object);

        Assert.Equal([Tessa, Olgan, Mirael], ShownFormation);
    }

    [Fact]
    public void The_list_ticks_the_members_who_stand_in_the_formation()
    {
        OpenFormation(Mirael, Olgan);

        // Takes Mirael out, so the three rows cover a member who was removed, one who stays and
        // one who was never in the formation.
        Touch(Positions[0]);

        Assert.False(FindRow("Mirael").Object.ShowsSprite("check"));
        Assert.True(FindRow("Olgan").Object.ShowsSprite("check"));
        Assert.False(FindRow("Tessa").Object.ShowsSprite("check"));
    }

    [Fact]
    public void When_the_formation_opens_again_with_newer_heroes_each_member_is_listed_and_ticked_once()
    {
        OpenFormation(Mirael, Olgan);
        CloseWindows();

        // Requests the army once more. The answer comes from ReceiveArmy within the next
        // OpenFormation and replaces the members' data while the window already has rows from its
        // first use.
        Guild.army.RefreshTeams();
        OpenFormation(Mirael, Olgan);

        GuildBattleMemberRow[] rows = [.. Window.GetComponentsInChildren<GuildBattleMemberRow>()];
        Assert.Equal(6, rows.Length);
        Assert.Equal(2, rows.Count(row => row.Object.ShowsSprite("check")));
    }

    [Fact]
    public void The_position_of_somebody_who_has_left_the_guild_is_empty()
    {
        // A number that belongs to none of the six members, so no heroes arrive for it.
        const int formerMember = 999;

        OpenFormation(Mirael, formerMember, Olgan);

        // Olgan stays on the third position. A gap must not shift those who stand behind it.
        Assert.Equal([Mirael, Nobody, Olgan], ShownFormation);
    }

    [Fact]
    public void With_four_members_in_the_formation_no_battle_begins()
    {
        OpenFormation(Player, Mirael, Olgan, Tessa);

        Touch(Captions.Search);

        Assert.Equal(eWindowType.GuildBattleSearch, ShownWindow);
        // The number in the message is the smallest team that may fight, one more than stands in
        // the formation here.
        Assert.True(WaitForMessage(FormationNeedsMembers, 5));
    }

    [Fact]
    public void The_formation_is_saved_when_the_player_searches_for_an_opponent()
    {
        OpenFormation(Player, Mirael, Olgan, Tessa, Bram);
        // A member without a name is listed as "Member" and his number.
        ReplaceFirstMember($"Member{SixthMember}");

        Touch(Captions.Search);

        // Only the first five positions matter here, and the range leaves out whatever the board
        // has saved behind them.
        Assert.Equal([SixthMember, Mirael, Olgan, Tessa, Bram], Guild.army.GetAttackFormation()[..5]);
    }

    [Fact]
    public void When_the_formation_is_arranged_the_search_for_an_opponent_begins()
    {
        OpenFormationFromHome(Player, Mirael, Olgan, Tessa, Bram);

        Touch(Captions.Search);

        Assert.Equal(eWindowType.SearchGuildBattleProgress, ShownWindow);
    }

    [Theory]
    [InlineData(eGuildBattleSearchType.GuildBattle,     ArrangeForBattle)]
    [InlineData(eGuildBattleSearchType.MaterialDungeon, ArrangeForDungeon)]
    public void The_title_above_the_formation_says_for_which_battle_it_is(eGuildBattleSearchType battle, string title)
    {
        ReceiveArmy(formation: []);

        OpenWindow(eWindowType.GuildBattleSearch, battle);

        Assert.Contains(title, LoadedTexts);
    }

    /// <summary>Before a guild battle, the button has a red dot only while the player has all tickets of the day.</summary>
    [Theory]
    //          next battle                             its button            has red dot
    [InlineData(eGuildBattleSearchType.GuildBattle,     Captions.Search,      false)]
    [InlineData(eGuildBattleSearchType.MaterialDungeon, Captions.StartBattle, true)]
    public void Below_the_formation_for_the_dungeon_the_button_that_starts_it_has_a_red_dot(eGuildBattleSearchType battle, string button, bool hasRedDot)
    {
        ReceiveArmy(formation: []);

        OpenWindow(eWindowType.GuildBattleSearch, battle);
        Wait(seconds: 0.5f);

        Assert.Equal(hasRedDot, Window.FindButton(button).Object.ShowsMark());
    }

    [Fact]
    public void The_formation_of_another_member_appears_as_soon_as_it_is_loaded()
    {
        ReceiveArmy(formation: []);
        OpenWindow(eWindowType.GuildMemberBattleFormation, Mirael);
        // Must be read before the answer below, which ends the loading.
        bool isLoadingAtFirst = IsWindowLoading;

        Answer(RequestGuildMemberFormation, new GuildMemberFormationInfoClass { position = new() { positionList = [Mirael, Nobody, Olgan] } });

        Assert.True(isLoadingAtFirst);
        Assert.False(IsWindowLoading);
        Assert.Equal([Mirael, Nobody, Olgan], ShownFormation);
    }

    [Fact]
    public void While_the_formation_of_another_member_is_loaded_the_last_one_isnt_shown()
    {
        ReceiveArmy(formation: []);
        OpenWindow(eWindowType.GuildMemberBattleFormation, Mirael);
        Answer(RequestGuildMemberFormation, new GuildMemberFormationInfoClass { position = new() { positionList = [Mirael, Olgan] } });
        // The window has now shown Olgan once. For Tessa no answer is given below, so his name
        // could only be left over from this first formation.
        CloseWindows();

        OpenWindow(eWindowType.GuildMemberBattleFormation, Tessa);

        Assert.DoesNotContain("Olgan", LoadedTexts);
    }

    [Fact]
    public void A_button_puts_all_members_into_the_formation()
    {
        ReceiveArmy(formation: []);
        OpenWindow(eWindowType.GuildBattleFormation);

        Touch(Captions.SetFormationAutomatically);

        // Any arrangement will do, so both sides are sorted. A gap would add a 0 and a member
        // placed twice would make the list longer, so each must stand there once and without gaps.
        Assert.Equal(new[] { Player, Mirael, Olgan, Tessa, Bram, SixthMember }.Order(), ShownFormation.Order());
        Assert.All(Window.GetComponentsInChildren<GuildBattleMemberRow>(), row => Assert.True(row.Object.ShowsSprite("check")));
    }

    [Fact]
    public void The_formation_in_which_the_guild_defends_itself_is_another_one_than_that_of_the_player()
    {
        // Both formations come in the same answer and differ in each position, so a mix-up would
        // show.
        ReceiveArmy(formation: [Mirael, Olgan], defence: [Nobody, Tessa]);

        OpenWindow(eWindowType.GuildBattleFormation);

        Assert.Equal([Nobody, Tessa], ShownFormation);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_the_master_can_save_the_formation_in_which_the_guild_defends_itself(bool isMaster)
    {
        // JoinGuild has made somebody else the master. This is changed before the window opens, so
        // that it opens for the right role.
        if (isMaster)
            Guild.guildInfo.guildMasterNo = Player;
        ReceiveArmy(formation: []);
        OpenWindow(eWindowType.GuildBattleFormation);
        Touch(Captions.SetFormationAutomatically);

        Touch(SaveDefence);

        Assert.Equal(isMaster, HasSent(SaveGuildDefaultBattlePosition));
        // The answer above brought an empty defence. The six members can only come from the save,
        // and without it the count stays 0.
        Assert.Equal(isMaster ? 6 : 0, Guild.army.GetDefenceFormation().Count(userNo => userNo != Nobody));
    }

    [Fact]
    public void An_answer_from_before_the_last_save_doesnt_change_the_formation()
    {
        Guild.army.RefreshTeams();
        // Noted before the save, which may send a request of its own and would then be the last
        // one.
        int oldRequest = LastRequest;
        Guild.army.SaveAttackFormation([Bram, Tessa, Olgan, Mirael, Player]);

        // The late answer holds only Mirael, so it would be plain to see if it replaced the five
        // who were saved.
        AnswerLate(oldRequest, formation: [Mirael]);

        Assert.Equal([Bram, Tessa, Olgan, Mirael, Player], Guild.army.GetAttackFormation());
    }

    [Fact]
    public void After_an_answer_from_before_the_last_save_the_formation_is_requested_again()
    {
        Guild.army.RefreshTeams();
        int oldRequest = LastRequest;
        Guild.army.SaveAttackFormation([Bram, Tessa, Olgan, Mirael, Player]);
        // Counted after the save but before the late answer. The first request is thus included,
        // and only a repeated one can raise the number by one.
        int earlierRequests = CountRequests(RequestGuildArmy);

        AnswerLate(oldRequest, formation: [Mirael]);

        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildArmy));
    }

    /// <summary>
    /// The index of the newest request in the server's list, or -1 if there is none. It changes
    /// with each request, so it must be read right after the one that is meant.
    /// </summary>
    int LastRequest => play.Server.Requests.Count - 1;

    /// <summary>Answers a request for the formation when the game has sent others meanwhile.</summary>
    void AnswerLate(int request, int[] formation)
    {
        var army = new GuildArmyInfoClass { position = new() { positionList = formation } };
        // Picks the request by its index, because the newest one may be another by now.
        play.Server.Answer(Json.Write(army).ToZip(), request: request);
    }

    /// <summary>Whether a dragged portrait is still there after it was released.</summary>
    static bool IsPortraitLeftAtPointer => World.Current.Root.Children.Any(child => !child.IsDestroyed && child.GetComponent<HeroIcon>() is not null);

    /// <summary>Takes the first member out of the open formation, and puts another one onto his position.</summary>
    static void ReplaceFirstMember(string newMember)
    {
        Touch(Positions[0]);
        Touch(FindRow(newMember));
        // The first touch has emptied the position and the second has chosen the member, so this
        // one puts him there. Without the first touch the position would still be occupied.
        Touch(Positions[0]);
    }

    static GuildBattleMemberRow FindRow(string member) => Window.Find<GuildBattleMemberRow>(member);

    /// <summary>Touches the button of a kind of battle, which first opens the formation that the player has saved before.</summary>
    void OpenFormationFromHome(params int[] savedFormation)
    {
        ReceiveArmy(savedFormation);
        EnterHome(eGuildMenu.Battle);
        FindCard(eGuildBattleType.RepresentativeHero).Touch(Captions.Search);
        // Fails here if the touch leads elsewhere, before a test looks for buttons in the wrong
        // window.
        Assert.Equal(eWindowType.GuildBattleSearch, ShownWindow);
    }

    /// <summary>Opens the formation that the player has saved before, to arrange it for the next battle.</summary>
    void OpenFormation(params int[] savedFormation)
    {
        // Comes first, because the window takes the formation from the army that has been
        // received.
        ReceiveArmy(savedFormation);
        OpenWindow(eWindowType.GuildBattleSearch, eGuildBattleSearchType.GuildBattle);
        Wait(seconds: 0.5f);
    }

    /// <summary>Lets the server send the members' heroes, and the formation that the player has saved last.</summary>
    /// <param name="defence">The formation in which the guild defends itself.</param>
    void ReceiveArmy(int[] formation, int[]? defence = null)
    {
        // The player's own heroes are already in the game, so the answer lists only the others.
        IEnumerable<GuildUserInfo> others = Guild.GetGuildMemberList().Where(member => member.userNo != Player);
        Answer(RequestGuildArmy, new GuildArmyInfoClass
        {
            ally = [.. others.Select(member => new SaveDataClass { _userSaveData = new UserSaveDataClass { no = member.userNo, nickName = member.userNickName! }.ToJson() })],
            position = new() { positionList = formation },
            guildDefaultDefencePosition = new() { positionList = defence ?? [] },
        });
    }

    static void Drag(SceneObject source, SceneObject target)
    {
        Vector2 start = source.GetCanvasBounds().Centre;
        Pointer pointer = World.Current.Pointer;
        pointer.Press(start);
        // A short move to the side begins the drag on the source before the pointer goes on to the
        // target. A single jump would leave the source at once.
        pointer.Move(start + new Vector2(-20f, 0f));
        // The target's place is read only now, so it is right even if the layout has changed when
        // the drag began.
        pointer.Move(target.GetCanvasBounds().Centre);
        pointer.Release();
    }
}
