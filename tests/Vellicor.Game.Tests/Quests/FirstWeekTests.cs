using Vellicor.Testing;
using static Vellicor.Game.eArchivementID;

namespace Vellicor.Game.Tests;

public class FirstWeekTests
{
    const int Days = 7;

    /// <summary>Their first steps. The others ask for more than a week: a second party for the islands, gear of the best grade, stage 500.</summary>
    static readonly eArchivementID[] reachable = [ClearStage, TeamMember, ArtifactList, eArchivementID.RebirthPoint,
        NormalPvPWin, ClearDungeon, ReinforceCQuality, ReinforceBQuality, ReinforceAQuality];

    /// <summary>Each weekday has its quest; the game begins on a Monday.</summary>
    [Fact, Trait("Length", "Long")]
    public void Every_daily_quest_and_the_first_achievements_are_reached_and_paid_by_touches_alone()
    {
        Headless play = Headless.NewGame(seed: 7);
        try
        {
            Newcomer player = Begin();
            while (!MissionManager.Instance.CompletedAllMission())
                player.DoNextStep();
            for (int day = 1; day <= Days; day++)
            {
                player.TakeRewards();
                while (!player.DoDailyQuest())
                    ComeBack(hours: 1f);
                player.UseTickets();
                ComeBack(hours: 3f);
                player.UseTickets();
                if (day == Days)
                    player.BuyHero();
                player.TakeRewards();
                ComeBack(hours: day * 24f - (float)(Util.GetNowDateTime() - new DateTime(2026, 1, 5, 9, 0, 0)).TotalHours);
            }
            Assert.All(reachable, goal => Assert.NotEqual(0, DataManager.Instance.userData.archivementData.GetLevel(goal)));

            Newcomer Begin()
            {
                play.TouchToStart();
                return new Newcomer(play);
            }

            void ComeBack(float hours)
            {
                play = play.StartAgain(hours);
                player = Begin();
            }
        }
        finally
        {
            play.Dispose();
        }
    }
}
