/*
 * Plays the team editor as a player would: a test opens it for a kind of team, touches teams,
 * heroes and positions, saves, and then reads the heroes, the stage, the shown message or the open
 * window. A hero has to be chosen in the list before a touch on a position places him; without a
 * chosen hero, the touch empties a filled position. Changes stay in the editor until they are
 * saved, and for the islands a warning may have to be answered first. Whatever the editor should
 * find when it opens, such as the stage or the heroes of another team, must be set beforehand.
 */
using static Vellicor.Game.Tests.HeroTexts;

namespace Vellicor.Game.Tests;

/// <summary>The team editor, and what happens to the stage and to the heroes when the player saves a team.</summary>
public sealed class SavedTeamTests : IDisposable
{
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    /// <summary>
    /// Reads the saved party and not the one in the editor, so it changes only after a successful
    /// save.
    /// </summary>
    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);
    static SceneObject Editor => HeroUI.Instance.Object;
    /// <summary>
    /// The cells come in the order of their positions: the first is A and the last is I.
    /// ReadPositionsAsTheyStand gives them their letters by this order.
    /// </summary>
    static IEnumerable<PositionCell> Positions => Editor.GetComponentsInChildren<PositionCell>();

    public void Dispose() => play.Dispose();

    /// <summary>The new team may be weaker than the old one.</summary>
    [Fact]
    public void A_changed_team_goes_on_ten_stages_below_stage_200_and_a_message_names_its_stage()
    {
        OpenPartyAtStage(200);

        RemoveFirstHero();
        Save();

        // The party was at stage 200, and 200 - 10 = 190.
        Assert.Equal(190, GameManager.Instance.GetCurrentStage());
        Assert.StartsWith(Locale.Text(TeamIsSaved), ShownMessage);
        // One message holds both sentences, so the first is checked at its start and the second
        // anywhere in it. For an unchanged team the message must equal the first sentence alone.
        Assert.Contains(Locale.Text(PartyGoesOnAtStage, 190), ShownMessage);
    }

    [Fact]
    public void An_unchanged_team_goes_on_where_it_was()
    {
        OpenPartyAtStage(200);

        Save();

        Assert.Equal(200, GameManager.Instance.GetCurrentStage());
        Assert.Equal(Locale.Text(TeamIsSaved), ShownMessage);
        Assert.True(HeroUI.Instance.IsListShown());
    }

    /// <summary>The player has three teams, of which the first one fights.</summary>
    [Theory]
    [InlineData(new[] { 2 },    190)]
    [InlineData(new[] { 2, 1 }, 200)]    // He has only looked at the second one.
    public void Another_team_goes_on_ten_stages_lower_even_if_it_has_the_same_heroes(int[] touchedTeams, int expectedStage)
    {
        // With the same heroes at the same positions, only the choice of the team can cause the
        // lower stage.
        GiveSecondTeamTheSameHeroes();
        OpenPartyAtStage(200);

        // With { 2 } the second team is shown when it is saved, which gives 200 - 10 = 190. With {
        // 2, 1 } the first team is shown again, so the stage stays 200.
        foreach (int team in touchedTeams)
            TouchTeam(team);
        Save();

        Assert.Equal(expectedStage, GameManager.Instance.GetCurrentStage());
    }

    [Fact]
    public void Before_another_team_is_saved_the_editor_says_at_which_stage_it_will_go_on()
    {
        GiveSecondTeamTheSameHeroes();
        OpenPartyAtStage(200);
        // Read before the other team is touched, to prove that the sentence about the stage
        // appears only because of the touch.
        string textForPresentTeam = Editor.Read();

        TouchTeam(2);

        Assert.Contains(Locale.Text(PartyGoesOnAtStage, 190), Editor.Read());
        Assert.DoesNotContain(Locale.Text(PartyGoesOnAtStage, 190), textForPresentTeam);
    }

    [Theory]
    [InlineData("changed",   true)]
    [InlineData("unchanged", false)]
    public void Only_a_changed_team_is_sent_to_the_server_at_once(string team, bool isSent)
    {
        OpenPartyAtStage(200);
        if (team == "changed")
            RemoveFirstHero();
        Player.loadingState = eLoadingDataResult.Done;
        // Requests from opening the editor mustn't count, so the list is cleared just before
        // saving.
        play.Server.Requests.Clear();

        Save();

        bool hasSaveBegun = play.Server.CountRequests(eServerAPIType.JustCheckConnect) > 0;    // Each save begins with this request.
        Assert.Equal(isSent, hasSaveBegun);
    }

    [Fact]
    public void All_screens_show_the_new_team_as_soon_as_it_is_saved()
    {
        // The test needs this hero to stand at the first filled position, because RemoveFirstHero
        // goes by positions and not by the list of the party.
        Hero removedHero = Party[0];
        OpenPartyAtStage(200);

        RemoveFirstHero();
        Save();
        Wait(seconds: 0.1f);

        Assert.DoesNotContain(removedHero, Party);
        // The removed hero may have been the selected one, so the selection has to be a hero of
        // the new party.
        Assert.Contains(HeroUI.Instance.GetSelectedHero(), Party);
        Assert.True(HeroUI.Instance.GetSelectedRow()!.Object.IsActive);
        Assert.Equal(Party.ToHashSet(), HeroesInList.ToHashSet());
        // The comparison of sets above would overlook a hero with two rows, so duplicates are
        // checked separately.
        Assert.Distinct(HeroesInList);
        Assert.Equal(Party.ToHashSet(), HeroesInDamageMeter);
        Assert.Equal(Party.ToHashSet(), HeroesWithFlagBelowPages);
    }

    [Fact]
    public void A_hero_who_has_been_deleted_disappears_from_the_editors_list()
    {
        Hero hero = OwnNewHero();
        OpenEditor(eTeamType.Normal);
        // Proves that the hero was in the list at all. Otherwise his absence at the end would mean
        // nothing.
        bool wasListed = IsListed();

        hero.purchased = false;
        OpenEditor(eTeamType.Normal);

        Assert.True(wasListed);
        Assert.False(IsListed());

        // A row that still exists but is inactive counts as not listed.
        bool IsListed() => Editor.GetComponentsInChildren<TeamManagementRow>().Any(row => row.Object.IsActive && row.Hero == hero);
    }

    /// <summary>The positions are called A to I. Those of the front are A, B and C.</summary>
    [Fact]
    public void In_the_team_editor_the_front_is_on_the_right_as_on_the_battlefield()
    {
        OpenEditor(eTeamType.Normal);

        // The letters run down each column, and the columns follow from right to left. So A, B and
        // C end the three rows, which puts the front on the right.
        Assert.Equal(
        [
            "GDA",
            "HEB",
            "IFC",
        ], ReadPositionsAsTheyStand());
    }

    [Fact]
    public void A_chosen_hero_is_highlighted_and_all_positions_flash_until_the_player_touches_one()
    {
        Hero hero = OwnNewHero();
        OpenEditor(eTeamType.Normal);

        Choose(hero);
        // The highlight and the flashing have to be read before the touch on a position, because
        // that touch ends both.
        bool isHighlighted = FindRow(hero).Object.GetRequiredComponent<KitButton>().IsChosen;
        int flashingPositions = CountFlashingPositions();
        Touch(Positions.Last());

        Assert.True(isHighlighted);
        // All nine positions flash, including those that already have a hero, as he may be
        // replaced.
        Assert.Equal(9, flashingPositions);
        Assert.Equal(0, CountFlashingPositions());
        Assert.False(FindRow(hero).Object.GetRequiredComponent<KitButton>().IsChosen);
        Assert.False(Positions.Last().IsEmpty());
        Assert.True(HasVisiblePart(FindRow(hero), "check"));
    }

    [Fact]
    public void The_heroes_of_a_team_have_no_check_mark_while_the_player_looks_at_an_empty_one()
    {
        const int emptyTeam = 2;
        OpenEditor(eTeamType.Normal);
        // Read while the hero's own team is shown, so that the missing mark later can only come
        // from the change of teams.
        bool hadCheckMark = HasVisiblePart(FindRow(Party[0]), "check");

        TouchTeam(emptyTeam);

        Assert.True(hadCheckMark);
        Assert.False(HasVisiblePart(FindRow(Party[0]), "check"));
    }

    [Fact]
    public void The_positions_of_the_team_stop_flashing_when_the_player_looks_at_another_one()
    {
        Hero hero = OwnNewHero();
        OpenEditor(eTeamType.Normal);
        Choose(hero);

        TouchTeam(1);

        Assert.Equal(0, CountFlashingPositions());
        Assert.False(FindRow(hero).Object.GetRequiredComponent<KitButton>().IsChosen);
    }

    [Fact]
    public void Automatic_placement_fills_the_team_and_its_heroes_have_a_check_mark()
    {
        Hero hero = OwnNewHero();
        OpenEditor(eTeamType.Normal);
        bool hadCheckMark = HasVisiblePart(FindRow(hero), "check");

        Editor.Touch(Captions.PlaceAutomatically);

        Assert.False(hadCheckMark);
        Assert.True(HasVisiblePart(FindRow(hero), "check"));
        // Nothing has been saved, so Party still has the old number of heroes. If it were three,
        // four positions would have to be filled: those three heroes and the new one.
        Assert.Equal(Party.Count + 1, Positions.Count(position => !position.IsEmpty()));
    }

    [Fact]
    public void An_unchanged_team_for_the_islands_is_saved_without_a_question_and_keeps_its_levels()
    {
        Hero islander = OwnNewHero();
        // Written straight into the hero before the editor opens, so that he already belongs to
        // the team and saving changes nothing.
        islander.islandPosition = eUnitPosition.B;
        islander.SetLevel(300);
        OpenEditor(eTeamType.Island);

        Save();

        // No window is open, so no warning was shown, unlike for a hero who joins the team.
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(300, islander.level);
    }

    [Fact]
    public void A_hero_who_joins_the_team_for_the_islands_loses_his_levels_after_a_warning()
    {
        Hero hero = OwnNewHero();
        hero.SetLevel(70);
        PlaceOnIslands(hero);

        Save();
        // Read while the warning is open, to show that the level falls only after the player has
        // agreed.
        int levelDuringWarning = hero.level;
        Touch(Captions.OK);

        Assert.Equal(70, levelDuringWarning);
        Assert.Equal(1, hero.level);
        Assert.NotEqual(eUnitPosition.None, hero.islandPosition);
        Assert.Equal(Locale.Text(TeamIsSaved), ShownMessage);
        Assert.True(HeroUI.Instance.IsListShown());
    }

    [Fact]
    public void If_the_player_doesnt_want_a_hero_to_lose_his_levels_for_the_islands_he_comes_back_to_the_editor()
    {
        Hero hero = OwnNewHero();
        hero.SetLevel(70);
        PlaceOnIslands(hero);

        Save();
        Touch(Captions.Cancel);

        Assert.Equal(70, hero.level);
        // After a refusal neither the level nor the position may have changed, although the hero
        // was already placed in the editor.
        Assert.Equal(eUnitPosition.None, hero.islandPosition);
        Assert.True(HeroUI.Instance.IsTeamManagementShown());
    }

    /// <summary>Only a change of the party itself sets the party back to an earlier stage.</summary>
    [Fact]
    public void After_a_change_of_the_team_for_the_islands_the_editor_doesnt_say_at_which_stage_the_party_goes_on()
    {
        PlaceOnIslands(OwnNewHero());

        Assert.DoesNotContain(Locale.Text(PartyGoesOnAtStage, 1), Editor.Read());
    }

    [Fact]
    public void During_a_season_on_the_islands_their_team_cant_be_changed_unless_the_player_leaves_the_season()
    {
        Hero hero = OwnNewHero();
        PlaceOnIslands(hero);
        // Set after the hero has been placed, so it is the save that has to refuse the change.
        Player.userSaveData.participateIsland = true;

        Save();

        Assert.Equal(eUnitPosition.None, hero.islandPosition);
        Assert.StartsWith(Locale.Text(IslandTeamIsFixedDuringSeason), ShownMessage);
        Assert.Equal(eWindowType.NeedIslandParticipantTicket, ShownWindow);    // offers to leave the season for a ticket
    }

    [Theory]
    [InlineData(eTeamType.Normal, true)]
    [InlineData(eTeamType.Island, false)]
    public void Only_the_normal_team_counts_for_the_mission_to_set_up_a_team(eTeamType team, bool isCompleted)
    {
        Hero hero = OwnNewHero();
        OwnNewHero();    // Without another hero for the party, the mission would be skipped.
        MissionProgress.StartMission(eMissionID.HeroFormation);
        // The mission has to be running before the team is edited and saved, since its completion
        // is what the test reads at the end.
        OpenEditor(team);

        Choose(hero);
        Touch(Positions.Last());
        Save();
        if (team == eTeamType.Island)
            Touch(Captions.OK);    // in the warning about his levels

        // Shows that the save went through for both kinds of team. Otherwise the mission could be
        // incomplete merely because nothing was saved.
        Assert.True(HeroUI.Instance.IsListShown());
        Assert.Equal(isCompleted, Player.missionData.GetCurrentMission()!.completed);
    }

    [Fact]
    public void A_team_without_heroes_isnt_saved_and_the_old_one_is_still_there_when_the_editor_is_closed()
    {
        List<Hero> previousParty = Party;
        OpenEditor(eTeamType.Normal);
        // The heroes only set the number of touches. Each touch empties whichever filled position
        // is then the first, so after as many touches as there are heroes the team is empty.
        foreach (Hero _ in previousParty)
            RemoveFirstHero();

        Save();
        // Kept before the editor is closed, so that it is surely the answer to the save.
        string message = ShownMessage;
        Editor.Touch("close");

        Assert.Equal(Locale.Text(TeamIsEmpty), message);
        Assert.Equal(previousParty, Party);
        Assert.True(HeroUI.Instance.IsListShown());
    }

    [Fact]
    public void A_hero_who_is_removed_from_the_team_leaves_no_portrait_behind()
    {
        OpenEditor(eTeamType.Normal);
        // Kept in a variable, because after the touch the same search would find another position
        // or none.
        PositionCell position = Positions.First(position => !position.IsEmpty());

        Touch(position);

        // The portrait may stay in the cell as an inactive object. Only an active one would be
        // visible.
        Assert.DoesNotContain(position.Object.GetComponentsInChildren<HeroIcon>(), portrait => portrait.Object.IsActive);
    }

    [Theory]
    //          edited team       hero of           message
    [InlineData(eTeamType.Normal, eTeamType.Island, HeroIsInIslandTeam)]
    [InlineData(eTeamType.Island, eTeamType.Normal, HeroIsInParty)]
    public void A_hero_who_fights_in_the_party_cant_join_the_islands_team_and_the_other_way_round(eTeamType editedTeam, eTeamType teamOfHero, string message)
    {
        // The islander exists in both cases, but only one case chooses him. In the other, a hero
        // of the party is chosen for the islands.
        Hero islander = OwnNewHero();
        islander.islandPosition = eUnitPosition.A;
        Hero hero = teamOfHero == eTeamType.Island ? islander : Party[0];
        OpenEditor(editedTeam);

        Choose(hero);

        Assert.Equal(Locale.Text(message), ShownMessage);
        // The refused hero isn't chosen, so no position waits for him.
        Assert.Equal(0, CountFlashingPositions());
    }

    [Theory]
    [InlineData(eTeamType.Normal, 3)]
    [InlineData(eTeamType.Island, 1)]
    public void The_player_has_three_normal_teams_and_one_for_the_islands(eTeamType kind, int teams)
    {
        OpenEditor(kind);

        Assert.Equal(teams, CountTeams());
    }

    static IEnumerable<Hero> HeroesInList => [.. Editor.GetComponentsInChildren<HeroRow>().Select(row => row.hero)];

    static HashSet<Hero> HeroesInDamageMeter => [.. DPSUI.Instance.Object.GetComponentsInChildren<DPSRow>().Select(row => row.GetHero()!)];

    /// <summary>Below a hero's page are the portraits of all heroes. Those of the party have a flag.</summary>
    static HashSet<Hero> HeroesWithFlagBelowPages => [.. HeroInfoUI.Instance.Object.GetComponentsInChildren<HeroStripPortrait>()
        .Where(portrait => HasVisiblePart(portrait, "flag"))
        .Select(portrait => portrait.hero)];

    /// <returns>The letters of the positions in each row of the board, from left to right.</returns>
    static IEnumerable<string> ReadPositionsAsTheyStand() => Positions
        .Select((position, index) => (Box: position.Object.GetCanvasBounds(), Name: "ABCDEFGHI"[index]))
        .GroupBy(position => position.Box.Y)
        .OrderBy(row => row.Key)
        .Select(row => string.Concat(row.OrderBy(position => position.Box.X).Select(position => position.Name)));

    /// <summary>Counts the teams between which the player can choose by their numbers. A single team needs no number.</summary>
    static int CountTeams()
    {
        // Buttons that are hidden or have no caption don't count.
        int numberedTeams = Editor.GetComponentsInChildren<KitButton>().Count(button => button.Object.IsActive && button.Caption?.Text is "1" or "2" or "3");
        // If no numbered button is shown, as for the islands, Max(1, 0) gives one team. The
        // buttons 1, 2 and 3 give three.
        return Math.Max(1, numberedTeams);
    }

    static void OpenEditor(eTeamType team)
    {
        // The menu takes the kind of team as a number. The short wait lets the editor appear
        // before a test reads or touches it.
        HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, (int)team);
        Wait(seconds: 0.1f);
    }

    /// <summary>Lets the party fight at its highest stage, and opens the editor.</summary>
    static void OpenPartyAtStage(int stage)
    {
        // Both stages are set before the editor opens, because its text about where the party goes
        // on depends on them.
        Player.SetClearedStageLevel(stage);
        GameManager.Instance.SetCurrentStage(stage);
        OpenEditor(eTeamType.Normal);
    }

    static void GiveSecondTeamTheSameHeroes()
    {
        // Team 2 in the editor is the formation with the index Stages. The positions are written
        // into the heroes at once, so this has to happen before the editor opens.
        const int secondTeam = Formation.Stages;
        foreach (Hero hero in Party)
            Formation.SetPosition(hero, secondTeam, hero.allPosition);
    }

    /// <summary>
    /// Only touches the button. If a warning opens, the caller has to answer it.
    /// </summary>
    static void Save() => Editor.Touch(Captions.Save);

    /// <summary>Touches the number of one of the three teams, to look at it.</summary>
    static void TouchTeam(int number) =>
        Touch(Editor.GetComponentsInChildren<KitButton>().Single(button => button.Object.IsActive && button.Caption?.Text == $"{number}"));

    /// <summary>Touches the first position that has a hero, which empties it.</summary>
    static void RemoveFirstHero() => Touch(Positions.First(position => !position.IsEmpty()));

    /// <summary>Touches a hero in the list.</summary>
    static void Choose(Hero hero)
    {
        // If the hero can't join the team, this touch shows a message and no position flashes.
        Touch(FindRow(hero));
        Wait(seconds: 0.3f);    // The positions begin to flash.
    }

    /// <summary>Puts a hero into the team for the islands, which isn't saved yet.</summary>
    static void PlaceOnIslands(Hero hero)
    {
        // The order matters: the editor must show the islands' team before the hero is chosen, and
        // without a chosen hero the touch on the first position would place nobody.
        OpenEditor(eTeamType.Island);
        Choose(hero);
        Touch(Positions.First());
    }

    /// <summary>Gives the player a hero who isn't in any team.</summary>
    static Hero OwnNewHero() => Own(Player.heroData.GetHeroList().First(hero => !hero.purchased).unitID);

    /// <summary>
    /// Throws if the hero has no row, so a test stops here and not at a later touch.
    /// </summary>
    static TeamManagementRow FindRow(Hero hero) => Editor.GetComponentsInChildren<TeamManagementRow>().First(row => row.Hero == hero);

    /// <summary>
    /// A position flashes if its highlight is active and not fully transparent. Choose therefore
    /// waits a moment before the positions are counted.
    /// </summary>
    static int CountFlashingPositions() => Positions.Count(position => HasVisiblePart(position, "cell chosen"));

    /// <summary>Whether a picture is there and isn't transparent.</summary>
    static bool HasVisiblePart(Component part, string picture) =>
        part.Object.GetComponentsInChildren<Sprite>().Any(sprite => sprite.Object.ActiveSelf && sprite.SpriteName == picture && sprite.Color.A > 0);
}
