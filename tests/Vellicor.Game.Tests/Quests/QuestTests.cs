using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class QuestTests
{
    [Theory]
    [InlineData(1, 22, 4, 4, 143, 66, 2)]
    [InlineData(4, 10_547, 187, 176, 5710, 31_641, 17)]
    [InlineData(11, 2_145_767, 223, 114, 3708, 6_437_301, 122)]
    public void Later_quests_cost_and_pay_more(int grade, long open, long gain, long oneLevel, long tenLevels, long autoSilver, int autoJewels)
    {
        using var play = Headless.NewPlayer(seed: 1);
        QuestInfo quest = DataManager.Instance.userData.questData.questList[grade - 1];
        Assert.Equal(
            (open, gain, oneLevel, tenLevels, autoSilver, autoJewels),
            (quest.GetQuestOpenAmount(), quest.GetGainAmount(), quest.GetLevlUpNeedAmount(1),
                quest.GetLevlUpNeedAmount(10), quest.GetAutoQuestSilverAmount(), quest.GetAutoQuestJewelAmount()));
    }

    /// <summary>The first quest's levels cost 4, 7, 9, 11 and so on.</summary>
    [Theory]
    [InlineData(3, 0, 0)]
    [InlineData(30, 3, 20)]
    [InlineData(long.MaxValue, 1000, -1)]
    public void All_silver_goes_into_levels_but_a_thousand_at_most(long silver, int levels, long price)
    {
        using var play = Headless.NewPlayer(seed: 1);
        QuestInfo quest = DataManager.Instance.userData.questData.questList[0];
        Assert.Equal((levels, price < 0 ? quest.GetLevlUpNeedAmount(levels) : price), quest.GetMaxLevelUp(silver));
    }

    /// <summary>The artifact's value at level 5 lies a hair below 5.</summary>
    [Theory]
    [InlineData(1, 100)]
    [InlineData(5, 500)]
    public void The_golden_needle_keeps_the_first_quest_going_through_a_rebirth(int needle, int level)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo artifact = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[(int)eArtifactType.GoldenFishingNeedle];
        (artifact.purchased, artifact.allocated, artifact.level) = (true, true, needle);
        QuestData quests = DataManager.Instance.userData.questData;
        quests.ResetQuest();
        Assert.Equal((level, true, true), (quests.questList[0].level, quests.questList[0].isOpen, quests.questList[0].isAuto));
    }

    [Fact]
    public void Only_automatic_quests_pay_by_themselves_and_a_third_as_much_offline()
    {
        using var play = Headless.NewPlayer(seed: 1);
        QuestData quests = DataManager.Instance.userData.questData;
        quests.questList[0].DoOpen();
        quests.questList[2].DoOpen();
        quests.questList[2].isAuto = true;
        for (int step = 0; step < 11 / play.World.FixedStepTime; step++)
        {
            play.Step(play.World.FixedStepTime);
            quests.Update();
        }
        var nextRun = new QuestData();
        nextRun.SetData(quests.ToJson());
        Assert.Equal((true, true), (quests.questList[0].canGetReward, nextRun.questList[0].canGetReward));
        Assert.Equal(quests.questList[2].GetGainAmount(), DataManager.Instance.GetAssetAmount(eAssetType.Silver));
        Assert.Equal(3 * quests.questList[2].GetGainAmount(), quests.GetTotalOfflineSilver(61));
    }
}
