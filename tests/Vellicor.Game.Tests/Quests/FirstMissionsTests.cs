using static Vellicor.Game.eMissionID;

namespace Vellicor.Game.Tests;

/// <summary>Tests that a new player finds the way through the missions.</summary>
public class FirstMissionsTests
{
    static List<Hero> Party => DataManager.Instance.userData.heroData.GetAllocatedHeroList(Formation.InUse);

    [Fact]
    public void Whoever_follows_the_arrow_gets_through_the_missions_with_a_growing_party()
    {
        const float maxSecondsToRebirth = 300f;
        const int minHeroLevel = 5;

        using var player = new Newcomer();
        player.PlayUntil(Rebirth);
        Assert.InRange(player.ElapsedSeconds, 0f, maxSecondsToRebirth);
        Assert.InRange(Party.Min(hero => hero.level), minHeroLevel, int.MaxValue);

        player.PlayUntil(ReQuestOpen);
        Assert.Equal(5, Party.Count);
    }

    /// <summary>The player owns silver and a new hero. Without them the arrow of some missions would wait.</summary>
    [Fact]
    public void The_arrow_appears_for_each_mission_that_asks_for_a_touch()
    {
        using var player = new Newcomer();
        DataManager.Instance.UpdateAsset(eAssetType.Silver, 1000);
        DataManager.Instance.userData.heroData.GetHeroList().Find(hero => !hero.purchased)!.purchased = true;
        HeroUI.Instance.UpdateRows();

        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.SkipLast(1))
        {
            MissionManager.Instance.UpdateCurrentMission();
            bool needsArrow = !mission.completed && mission.missionID != StageClear;
            Assert.Equal((mission.missionID, needsArrow), (Newcomer.CurrentMission.missionID, Newcomer.ArrowPosition is not null));

            // The next mission may need this reward.
            Assert.True(mission.TryGiveReward());
            mission.SetDone();
        }
    }
}
