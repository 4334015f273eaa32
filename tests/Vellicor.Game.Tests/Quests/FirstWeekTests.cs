using static Vellicor.Game.eAchievementID;

namespace Vellicor.Game.Tests;

/// <summary>Plays the first week of a new player, who starts the game three times a day or more often.</summary>
public class FirstWeekTests
{
    const int DayCount = 7;

    /// <summary>The achievements whose first level can be reached within a week. The others ask for a second party, items of the best grade, or stage 500.</summary>
    static readonly eAchievementID[] reachableAchievements =
    [
        ClearStage, TeamMember, ArtifactList, eAchievementID.RebirthPoint, NormalPvPWin, ClearDungeon,
        ReinforceCQuality, ReinforceBQuality, ReinforceAQuality,
    ];

    /// <summary>Each weekday has another daily quest. The game begins on a Monday.</summary>
    [Fact, Trait("Length", "Long")]
    public void Every_daily_quest_and_the_first_achievements_are_reached_and_paid_by_touches_alone()
    {
        var firstMorning = new DateTime(2026, 1, 5, 9, 0, 0);

        Headless play = Headless.NewGame(seed: 7);
        try
        {
            Newcomer player = StartPlaying();
            while (!MissionManager.Instance.AreAllMissionsDone())
                player.DoNextStep();

            for (int day = 1; day <= DayCount; day++)
            {
                player.TakeRewards();
                while (!player.DoDailyQuest())
                    ComeBackAfter(hours: 1f);
                player.UseTickets();

                ComeBackAfter(hours: 3f);
                player.UseTickets();
                if (day == DayCount)
                    player.BuyHero();
                player.TakeRewards();

                float hoursSinceFirstMorning = (float)(Util.GetNowDateTime() - firstMorning).TotalHours;
                ComeBackAfter(hours: day * 24f - hoursSinceFirstMorning);
            }
            Assert.All(reachableAchievements, achievement => Assert.NotEqual(0, DataManager.Instance.userData.achievementData.GetLevel(achievement)));

            Newcomer StartPlaying()
            {
                play.TouchToStart();
                return new Newcomer(play);
            }

            void ComeBackAfter(float hours)
            {
                play = play.StartAgain(hours);
                player = StartPlaying();
            }
        }
        finally
        {
            play.Dispose();
        }
    }
}
