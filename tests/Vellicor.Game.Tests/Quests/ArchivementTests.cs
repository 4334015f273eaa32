/*
 * Feeds counts and saved levels into the achievements of a new player and checks what can be
 * claimed from them. Each test first creates a headless player, because the static properties
 * reach the data through DataManager.Instance. Counts arrive through IncreaseCount or through a
 * save built by LoadAllArchivements, and the claiming tests call DoClaim for as long as CanReward
 * allows it. The number of an enum value serves as the index into normalArchivementList.
 */
using Vellicor.Testing;
using static Vellicor.Game.eArchivementID;

namespace Vellicor.Game.Tests;

/// <summary>Tests the achievements: what they count, what they pay, and when they end.</summary>
public class ArchivementTests
{
    static UserData Player => DataManager.Instance.userData;

    static ArchivementData Archivements => Player.archivementData;

    /// <summary>
    /// On server 5, 45 stages allow two claims of 20 stages, so 2 x 10 jewels are paid and 45 - 40
    /// = 5 stages stay counted. The 1000 rebirth points cover 100 + 200 + 300 + 400, which lifts
    /// the level from 1 to 5 and leaves 0.
    /// </summary>
    [Theory]
    [InlineData(5, ClearStage, 45, 20, 1, 5)]          // pays 10 jewels for every 20 stages
    [InlineData(1, ClearStage, 45, 120, 1, 5)]
    [InlineData(5, RebirthPoint, 1000, 250, 5, 0)]     // the levels ask for 100, 200, 300 and 400 points
    [InlineData(5, IslandOccupation, 3, 900, 4, 0)]    // reaches the levels 1 to 3 at once
    public void Claiming_a_reward_uses_up_what_was_counted_for_it(
        int mainServer, eArchivementID id, long count, long expectedReward, int expectedLevel, long expectedRemainder)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        Archivements.IncreaseCount(id, count);

        ArchivementInfo archivement = Archivements.normalArchivementList[(int)id];
        long totalReward = 0;
        // DoClaim pays one claim at a time, so the sum grows until what is left of the count no
        // longer suffices.
        while (archivement.CanReward())
            totalReward += archivement.DoClaim().amount;

        Assert.Equal(
            (expectedReward, expectedLevel, expectedRemainder),
            (totalReward, Archivements.GetLevel(id), Archivements.GetAccumulateCount(id)));
    }

    [Fact]
    public void Conquering_an_earlier_island_again_adds_nothing_to_the_count()
    {
        using var play = Headless.NewPlayer(seed: 1);
        // The count follows the furthest island: 3 gives 3, 2 leaves it at 3, and 5 gives 5. A sum
        // would give 3, 5 and 10.
        foreach (var (island, expectedCount) in (ReadOnlySpan<(int, long)>)[(3, 3), (2, 3), (5, 5)])
        {
            Archivements.IncreaseCount(IslandOccupation, island);
            Assert.Equal(expectedCount, Archivements.GetAccumulateCount(IslandOccupation));
        }
    }

    /// <summary>
    /// The goals end with the sixth island, the reinforcement limit 80, the last artifact, and the last hero who can be bought.
    /// Some of the saved players have a higher level than that already.
    /// </summary>
    [Theory]
    [InlineData(IslandOccupation, 7, 0, "6", 0)]
    [InlineData(IslandOccupation, 5, 2, "6", 1300)]
    [InlineData(IncreaseLimitReinforceLevel, 27, 0, "80", 0)]
    [InlineData(IncreaseLimitReinforceLevel, 25, 2, "80", 5100)]
    [InlineData(IncreaseLimitReinforceLevel, 30, 1, "80", 2600)]
    [InlineData(ArtifactList, 1, 1, "", 100)]
    [InlineData(TeamMember, 1, 1, "", 100)]
    public void An_achievement_is_complete_when_its_last_level_is_paid(eArchivementID id, int level, int count, string lastGoal, long expectedReward)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.userArtifactData.GetUnPurchasedArtifactList().ForEach(artifact => artifact.DoPurchase());
        // This assigns the flag in both directions, so a hero without a price ends up as not
        // purchased.
        Player.userCharacterData.GetCharacterList().ForEach(hero => hero.purchased = hero.GetAmountForPurchase() > 0);
        // The save is loaded after the purchases, so that level and count are those of the test's
        // row, whatever buying has counted before.
        LoadAllArchivements(level, count, archivementCount: (int)Max);

        ArchivementInfo archivement = Archivements.normalArchivementList[(int)id];
        long totalReward = 0;
        while (archivement.CanReward())
        {
            // Even a level beyond the last one isn't complete while something counted waits for
            // its reward: level 30 with count 1 first pays 2600.
            Assert.False(archivement.IsComplete);
            totalReward += archivement.DoClaim().amount;
        }

        Assert.Equal((true, expectedReward, 1f), (archivement.IsComplete, totalReward, archivement.GetProgress()));
        Assert.Contains(lastGoal, archivement.GetTitle(), StringComparison.Ordinal);
    }

    [Theory]
    [InlineData(49, 0)]
    [InlineData(50, 1)]
    [InlineData(1000, 5)]
    public void A_stage_pays_when_it_is_cleared(int clearedStage, int expectedRewardCount)
    {
        using var play = Headless.NewPlayer(seed: 1);
        Player.SetClearedRealMaxStageLevel(eStageMode.Forest, clearedStage);
        Assert.Equal(expectedRewardCount, Archivements.stageClearArchivementList.Count(stage => stage.IsStageCleared()));
    }

    [Fact]
    public void Loading_corrects_levels_that_do_not_fit_the_players_highest_stage()
    {
        const int savedArchivementCount = 30;

        using var play = Headless.NewPlayer(seed: 1);
        // The stage must be known before the load, which checks the saved levels against it.
        Player.userSaveData.realMaxStageLevel = 2600;
        LoadAllArchivements(level: 9, count: 2, savedArchivementCount);

        eArchivementID[] checkedArchivements = [ClearBossStage, IceKingdomClearBossStage, RebirthCount, ReinforceSQuality];
        // All were saved with level 9. The first falls to 6, the next two to 1, and
        // ReinforceSQuality keeps its 9.
        Assert.Equal([6, 1, 1, 9], checkedArchivements.Select(Archivements.GetLevel));
        Assert.DoesNotContain(Archivements.stageClearArchivementList, stage => stage.claimed);
    }

    [Theory]
    [InlineData(5, 40, 11)]
    [InlineData(20, 7000, 15)]
    public void The_window_lists_more_achievements_for_players_who_are_further(int mainServer, int highestStage, int expectedRowCount)
    {
        using var play = Headless.NewPlayer(seed: 1, mainServer);
        // The stage is set before the window opens, because the rows are counted right after Show,
        // without any time passing.
        Player.userSaveData.realMaxStageLevel = highestStage;

        MessageBoxManager.Instance.Show(null, eMessageBoxType.Archivement);

        SceneObject window = MessageBoxManager.Instance.GetCurrentMessageBoxObject()!;
        Assert.Equal(expectedRowCount, window.GetComponentsInChildren<ArchivementItem>().Count());
    }

    /// <summary>Loads a save in which all achievements have the same level and the same count.</summary>
    static void LoadAllArchivements(int level, int count, int archivementCount)
    {
        // An entry carries no ID, so its position in the list decides which achievement it belongs
        // to.
        string savedArchivement = $$"""{"level":{{level}},"accumulateCount":{{count}}}""";
        string savedList = string.Join(',', Enumerable.Repeat(savedArchivement, archivementCount));
        Archivements.LoadSave($"[{savedList}]");
    }
}
