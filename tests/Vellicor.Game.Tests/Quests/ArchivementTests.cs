using Vellicor.Testing;
using static Vellicor.Game.eArchivementID;

namespace Vellicor.Game.Tests;

public class ArchivementTests
{
    static ArchivementData Archivements => DataManager.Instance.userData.archivementData;

    [Theory]
    [InlineData(5, ClearStage, 45, 20, 1, 5)]          // 10 jewels for every 20 stages
    [InlineData(1, ClearStage, 45, 120, 1, 5)]
    [InlineData(5, RebirthPoint, 1000, 250, 5, 0)]     // 100, 200, 300 and 400 points
    [InlineData(5, IslandOccupation, 3, 900, 4, 0)]    // the levels 1 to 3 at once
    public void Claims_take_what_was_counted(int mainServer, eArchivementID id, long count, long reward, int level, long left)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        Archivements.IncreaseCount(id, count);
        ArchivementInfo archivement = Archivements.normalArchivementList[(int)id];
        long total = 0;
        while (archivement.CanReward())
            total += archivement.DoClaim().amount;
        Assert.Equal((reward, level, left), (total, Archivements.GetLevel(id), Archivements.GetAccumulateCount(id)));
    }

    [Fact]
    public void A_level_counts_once()
    {
        using var play = Headless.NewPlayer(seed: 1);
        foreach (var (island, count) in (ReadOnlySpan<(int, long)>)[(3, 3), (2, 3), (5, 5)])
        {
            Archivements.IncreaseCount(IslandOccupation, island);
            Assert.Equal(count, Archivements.GetAccumulateCount(IslandOccupation));
        }
    }

    /// <summary>The sixth island, the limit of 80, the last artifact, the last hero who has a price. Some stand beyond already.</summary>
    [Theory]
    [InlineData(IslandOccupation, 7, 0, "6", 0)]
    [InlineData(IslandOccupation, 5, 2, "6", 1300)]
    [InlineData(IncreaseLimitReinforceLevel, 27, 0, "80", 0)]
    [InlineData(IncreaseLimitReinforceLevel, 25, 2, "80", 5100)]
    [InlineData(IncreaseLimitReinforceLevel, 30, 1, "80", 2600)]
    [InlineData(ArtifactList, 1, 1, "", 100)]
    [InlineData(TeamMember, 1, 1, "", 100)]
    public void A_goal_ends_when_all_of_it_is_done(eArchivementID id, int level, int count, string last, long owed)
    {
        using var play = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList().ForEach(artifact => artifact.DoPurchase());
        DataManager.Instance.userData.userCharacterData.GetCharacterList().ForEach(hero => hero.purchased = hero.GetAmountForPurchase() > 0);
        string rows = string.Join(',', Enumerable.Repeat($$"""{"level":{{level}},"accumulateCount":{{count}}}""", (int)Max));
        Archivements.SetData($"[{rows}]");
        ArchivementInfo archivement = Archivements.normalArchivementList[(int)id];
        long paid = 0;
        for (; archivement.CanReward(); paid += archivement.DoClaim().amount)
            Assert.False(archivement.IsComplete);
        Assert.Equal((true, owed, 1f), (archivement.IsComplete, paid, archivement.GetProgress()));
        Assert.Contains(last, archivement.GetTitle(), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(49, 0)]
    [InlineData(50, 1)]
    [InlineData(1000, 5)]
    public void A_stage_pays_when_it_is_cleared(int cleared, int paying)
    {
        using var play = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.SetClearedRealMaxStageLevel(eStageMode.Forest, cleared);
        Assert.Equal(paying, Archivements.stageClearArchivementList.Count(stage => stage.CanGetReward()));
    }

    [Fact]
    public void Loading_heeds_how_far_the_player_has_come()
    {
        using var play = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.userSaveData.realMaxStageLevel = 2600;
        string rows = string.Join(',', Enumerable.Repeat("""{"level":9,"accumulateCount":2}""", 30));
        Archivements.SetData($"[{rows}]");
        Assert.Equal([6, 1, 1, 9], new[] { ClearBossStage, IceKingdomClearBossStage, RebirthCount, ReinforceSQuality }.Select(Archivements.GetLevel));
        Assert.DoesNotContain(Archivements.stageClearArchivementList, entry => entry.claimed);
    }

    [Theory]
    [InlineData(5, 40, 11)]
    [InlineData(20, 7000, 15)]
    public void More_goals_come_with_progress(int mainServer, int stage, int rows)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        DataManager.Instance.userData.userSaveData.realMaxStageLevel = stage;
        MessageBoxManager.Instance.Show(null, eMessageBoxType.Archivement);
        Assert.Equal(rows, MessageBoxManager.Instance.GetCurrentMessageBoxObject()!.GetComponentsInChildren<ArchivementItem>().Count());
    }
}
