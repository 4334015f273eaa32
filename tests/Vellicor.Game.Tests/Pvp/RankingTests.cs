using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Rankings and logs, as the player's own server gives them.</summary>
public class RankingTests
{
    static int[] Places => [.. PeoplePlay.Window.GetComponentsInChildren<PersonRow>().Select(row => int.Parse(row.Object.GetComponentsInChildren<Label>().First().Text.Replace(",", "")))];

    static DropDown Kinds => PeoplePlay.Window.GetComponentsInChildren<DropDown>().First();

    [Fact]
    public void Pages_follow_one_another_below_the_player()
    {
        using var people = new PeoplePlay();
        PeoplePlay.Windows.Show(null, eMessageBoxType.Ranking);
        people.Play.Step(1f);
        int[] first = Places;
        people.Click("다음");
        Assert.Equal(first[0], Places[0]);    // the player's own place
        Assert.Equal(first[^1] + 1, Places[1]);
        people.Touch(PeoplePlay.Window.GetComponentsInChildren<PersonRow>().ElementAt(1).Object);
        Assert.True(PeoplePlay.Windows.IsShowMessageBox(eMessageBoxType.ShowUserInfo));
    }

    /// <summary>The game has run through the night, and nobody has looked at the matches since.</summary>
    [Fact]
    public void The_ranking_begins_with_the_running_season()
    {
        using var people = new PeoplePlay();
        PvPInfo seasons = PeoplePlay.Data.commonData.pvpInfo;
        int running = seasons.GetCurrentSeasonCount(ePvPType.BeginnerDaily);
        seasons.seasonCount[(int)ePvPType.BeginnerDaily - 1]--;
        seasons.seasonFinishDate[(int)ePvPType.BeginnerDaily - 1] = Util.GetAddTime(-3600);
        people.Play.Step(3f);
        Assert.Equal(running, seasons.GetCurrentSeasonCount(ePvPType.BeginnerDaily));
    }

    /// <summary>Nobody can see that a full page is the last one. Then the next one leads back, and isn't offered again.</summary>
    [Fact]
    public void A_full_last_page_ends_the_ranking()
    {
        using var play = new ShellPlay();
        ShellPlay.Windows.Show(play, eMessageBoxType.Ranking);
        SceneObject window = ShellPlay.Windows.GetCurrentMessageBoxObject()!;
        KitButton next = window.GetComponentsInChildren<Pager>().Single().Object.GetComponentsInChildren<KitButton>().Last();
        Answer(1);
        Assert.True(next.IsEnabled);
        next.Button.Click();
        Answer();
        Answer(1);
        Assert.Equal((1, false), (window.GetComponentsInChildren<PersonRow>().Count(), next.IsEnabled));

        void Answer(params int[] people) => play.Server.Answer(Json.Write(new RankingDataClass
        {
            paging = 1,
            rankingList = [.. people.Select(no => new RankingInfoClass { userNo = no, ranking = no })],
        }).ToZip());
    }

    /// <summary>Whoever chooses again while a list is on its way sees only the list chosen last, and no standing ends up in another's place.</summary>
    [Fact]
    public void The_last_choice_counts()
    {
        using var people = new PeoplePlay();
        PeoplePlay.Windows.Show(null, eMessageBoxType.Ranking);
        Kinds.Changed!(2);
        Kinds.Changed!(0);
        people.Play.Step(1f);
        UserSaveData player = PeoplePlay.Data.userData.userSaveData;
        Assert.Equal((player.realMaxStageLevel, -1), (player.GetRating(ePvPType.Max), people.Play.World.Settings.GetInt("20RankingPvPType")));
        Assert.Equal(Places.Length, Places.Distinct().Count());
    }

    [Theory]
    [InlineData("PvP 로그", eMessageBoxType.BattleLog)]
    [InlineData("경외심 표현 로그", eMessageBoxType.RespectLog)]
    [InlineData("랭킹", eMessageBoxType.Ranking)]
    public void A_list_that_could_not_be_fetched_can_be_asked_for_again(string title, eMessageBoxType window)
    {
        using var people = new PeoplePlay();
        IWeb web = people.Play.World.GetService<IWeb>();
        people.Play.World.SetService<IWeb>(new NoServer());
        PeoplePlay.Windows.Show(null, window);
        people.Play.Step(0.5f);
        people.Play.World.SetService(web);
        people.Click("다시 시도");
        Assert.Contains(Locale.Text(title), PeoplePlay.Page, StringComparison.Ordinal);
        Assert.DoesNotContain(Locale.Text("에러가 발생했습니다."), PeoplePlay.Page, StringComparison.Ordinal);
    }
}
