using static Vellicor.Game.eAchievementID;

namespace Vellicor.Game.Tests;

/// <summary>Plays the first week of a new player, who starts the game three times a day or more often.</summary>
public sealed class FirstWeekTests : IDisposable
{
    static readonly DateTime firstMorning = new(2026, 1, 5, 9, 0, 0);

    /// <summary>The achievements whose first reward can be reached within a week. The others ask for a second party, items of the best grade, or stage 500.</summary>
    static readonly eAchievementID[] reachableAchievements =
    [
        ClearStage, TeamMember, ArtifactList, eAchievementID.RebirthPoint, NormalPvPWin, ClearDungeon,
        ReinforceCQuality, ReinforceBQuality, ReinforceAQuality,
    ];

    readonly HashSet<eAchievementID> paidAchievements = [];

    Headless play = Headless.NewGame(seed: 7);
    Newcomer player;

    public FirstWeekTests() => player = StartPlaying();

    static List<AchievementInfo> Achievements => DataManager.Instance.userData.achievementData.normalAchievementList;

    public void Dispose() => play.Dispose();

    [Fact, Trait("Length", "Long")]
    public void Within_a_week_all_daily_quests_and_the_first_achievements_are_reached_and_paid_by_touches_alone()
    {
        PlayThroughMissions();

        for (int day = 1; day <= 7; day++)
        {
            TakeRewards();
            while (!player.DoDailyQuest())
                ComeBackAfter(hours: 1f);
            player.UseTickets();

            ComeBackAfter(hours: 3f);
            player.UseTickets();
            if (day == 2)
                player.BuyHero();    // Later, he spends his jewels on other things.
            TakeRewards();

            ComeBackOnMorning(day + 1);
        }

        Assert.Empty(reachableAchievements.Except(paidAchievements));
    }

    void PlayThroughMissions()
    {
        while (!MissionManager.Instance.AreAllMissionsDone())
            player.DoNextStep();
    }

    /// <summary>Lets the player follow all marks, and notes the achievements whose waiting rewards he has claimed.</summary>
    void TakeRewards()
    {
        List<AchievementInfo> waitingAchievements = Achievements.FindAll(achievement => achievement.CanClaim());

        player.TakeRewards();

        paidAchievements.UnionWith(waitingAchievements.Where(achievement => !achievement.CanClaim()).Select(achievement => achievement.GetAchievementID()));
    }

    void ComeBackOnMorning(int day)
    {
        float hoursSinceFirstMorning = (float)(Util.GetNowDateTime() - firstMorning).TotalHours;
        ComeBackAfter(hours: (day - 1) * 24f - hoursSinceFirstMorning);
    }

    void ComeBackAfter(float hours)
    {
        play = play.StartAgain(hours);
        player = StartPlaying();
    }

    Newcomer StartPlaying()
    {
        play.TouchToStart();
        return new Newcomer(play);
    }
}
