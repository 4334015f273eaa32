using static Vellicor.Game.eMissionID;

namespace Vellicor.Game.Tests;

/// <summary>Tests that a new player finds the way through the missions.</summary>
public sealed class FirstMissionsTests : IDisposable
{
    /// <summary>A new player, who touches whatever the arrow points at, and spends his silver in between.</summary>
    readonly Newcomer player = new();

    static UserData Player => DataManager.Instance.userData;

    static List<Hero> Party => Player.heroData.GetAllocatedHeroList(Formation.InUse);

    public void Dispose() => player.Dispose();

    [Fact]
    public void Whoever_follows_the_arrow_gets_through_the_missions_with_a_growing_party()
    {
        player.PlayUntil(Rebirth);
        float minutesToRebirth = player.ElapsedSeconds / 60f;
        int lowestLevelAtRebirth = Party.Min(hero => hero.level);
        player.PlayUntil(ReQuestOpen);

        Assert.True(minutesToRebirth < 5f);
        Assert.True(lowestLevelAtRebirth >= 5);
        Assert.Equal(5, Party.Count);
    }

    [Fact]
    public void The_arrow_appears_for_each_mission_that_asks_for_a_touch()
    {
        OwnSilverAndNewHero();    // Without them, the arrow of some missions would wait.
        List<eMissionID> missionsWithoutArrow = [];
        List<eMissionID> completedMissionsWithArrow = [];

        foreach (MissionInfo mission in Player.missionData.missionList.SkipLast(1))    // The last entry only marks the end.
        {
            MissionManager.Instance.UpdateCurrentMission();
            bool hasArrow = Newcomer.ArrowPosition is not null;
            if (!mission.completed && !hasArrow)
                missionsWithoutArrow.Add(mission.missionID);
            if (mission.completed && hasArrow)
                completedMissionsWithArrow.Add(mission.missionID);
            FinishAndCollectReward(mission);
        }

        Assert.Equal([StageClear], missionsWithoutArrow);    // It asks for victories, which the party wins by itself.
        Assert.Empty(completedMissionsWithArrow);
    }

    static void OwnSilverAndNewHero()
    {
        Own(eAssetType.Silver, 1000);
        Player.heroData.GetHeroList().Find(hero => !hero.purchased)!.purchased = true;
        HeroUI.Instance.UpdateRows();
    }

    /// <summary>The next mission may need the reward.</summary>
    static void FinishAndCollectReward(MissionInfo mission)
    {
        Assert.Same(mission, Newcomer.CurrentMission);
        Assert.True(mission.TryGiveReward());
        mission.SetDone();
    }
}
