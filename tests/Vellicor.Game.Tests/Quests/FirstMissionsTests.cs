using static Vellicor.Game.eMissionID;

namespace Vellicor.Game.Tests;

public class FirstMissionsTests
{
    [Fact]
    public void Whoever_follows_the_arrow_gets_through_the_missions_with_a_growing_party()
    {
        using var player = new Newcomer();
        player.PlayUntil(Rebirth);
        Assert.InRange(player.ElapsedSeconds, 0f, 300f);
        Assert.InRange(DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse).Min(hero => hero.level), 5, int.MaxValue);

        player.PlayUntil(ReQuestOpen);
        Assert.Equal(5, DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse).Count);
    }

    /// <summary>To whoever has silver, without which the arrow waits, and a new hero.</summary>
    [Fact]
    public void Each_mission_shows_its_way()
    {
        using var player = new Newcomer();
        DataManager.Instance.UpdateAsset(eAssetType.Silver, 1000);
        DataManager.Instance.userData.userCharacterData.GetCharacterList().Find(hero => !hero.purchased)!.purchased = true;
        HeroUI.Instance.UpdateAll();
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList.SkipLast(1))
        {
            MissionManager.Instance.UpdateInfo();
            bool needsNoWay = mission.completed || mission.missionID == StageClear;
            Assert.Equal((mission.missionID, !needsNoWay), (Newcomer.CurrentMission.missionID, Newcomer.ArrowPosition is not null));
            Assert.True(mission.DoGetReward());    // the next one takes it
            mission.SetDone();
        }
    }
}
