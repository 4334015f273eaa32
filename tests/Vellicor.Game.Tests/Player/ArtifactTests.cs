/*
 * Checks artifacts in two ways. The theories on effects, descriptions, grades and costs build a
 * bare UserArtifactInfo while a chosen main server is active, and compare its answer with a row of
 * a table. The other tests, apart from the one on abilities, start a headless new player and use
 * the artifacts which that player holds, where it matters whether one is bought and in a slot.
 * PutIntoSlot brings such an artifact into its working state, so it can run only after the player
 * was started.
 */
using static Vellicor.Game.eArtifactType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the artifacts: what they do at each level, and what their levels cost.</summary>
public class ArtifactTests
{
    /// <summary>
    /// Looked up anew on each access, so it belongs to the player whom the running test has
    /// started.
    /// </summary>
    static UserArtifactData Artifacts => DataManager.Instance.userData.userArtifactData;

    /// <summary>An effect of 0.03 is 3 %, but for those that say otherwise.</summary>
    [Theory]
    //          main server  artifact              level  effect
    [InlineData(20,          AncientScroll,        1,     0.03f)]
    [InlineData(1,           AncientScroll,        190,   0.975f)]
    [InlineData(1,           AncientSword,         2,     0.04f)]
    [InlineData(20,          StageJump,            3,     3f)]       // stages
    [InlineData(20,          WorldMapDungeonTimer, 1,     0.05f)]    // hundreds of minutes
    [InlineData(20,          GoldenFishingNeedle,  5,     5f)]       // hundreds of levels of a quest
    [InlineData(20,          MagesHand,            6,     0.1f)]
    [InlineData(20,          HerosBook,            2,     200f)]     // levels of heroes
    public void The_level_of_an_artifact_decides_how_much_it_does(int mainServer, eArtifactType type, int level, float effect)
    {
        using var world = OnServer.Start(mainServer);

        var artifact = new UserArtifactInfo(type) { grade = 1, level = level };

        // The tolerance only absorbs the rounding of floats. Both rows of AncientScroll fit 3 %
        // plus half a point for each further level: 0.03 + 189 * 0.005 = 0.975.
        Assert.Equal(effect, artifact.GetValue(), tolerance: 1e-6f);
    }

    /// <summary>
    /// Repeats the artifacts and levels of the effects above in the units that a player reads. The
    /// timer's 0.05 becomes 5 minutes and the needle's 5 becomes 500 levels, while the book's 200
    /// is added to 1,000.
    /// </summary>
    [Theory]
    //          main server  artifact              level  what the description says
    [InlineData(20,          AncientScroll,        1,     "3%")]
    [InlineData(1,           AncientScroll,        190,   "97.5%")]
    [InlineData(1,           AncientSword,         2,     "4%")]
    [InlineData(20,          StageJump,            3,     "3")]        // stages
    [InlineData(20,          WorldMapDungeonTimer, 1,     "5")]        // minutes
    [InlineData(20,          GoldenFishingNeedle,  5,     "500")]      // levels of a quest
    [InlineData(20,          MagesHand,            6,     "10%")]
    [InlineData(20,          HerosBook,            2,     "1,200")]    // the highest level of heroes, which is 1,000 without it
    public void The_description_of_an_artifact_says_how_much_it_does_at_its_level(int mainServer, eArtifactType type, int level, string described)
    {
        using var world = OnServer.Start(mainServer);

        var artifact = new UserArtifactInfo(type) { grade = 1, level = level };

        // Only the amount is looked for, anywhere in the text, so the words around it are free to
        // change.
        Assert.Contains(described, artifact.GetDescription());
    }

    [Theory]
    //          artifact    effect of grade 1  effect of grade 40
    [InlineData(ReviveBook, 0.03f,             1f)]
    [InlineData(PiggyBank,  0.02f,             0.8f)]
    public void An_artifact_of_a_higher_grade_does_more(eArtifactType type, float effectOfGrade1, float effectOfGrade40)
    {
        using var world = OnServer.Start(mainServer: 20);

        // Both artifacts stay at level 1, so the difference comes from the grade alone.
        Assert.Equal(effectOfGrade1, new UserArtifactInfo(type) { grade = 1, level = 1 }.GetValue(), tolerance: 1e-6f);
        Assert.Equal(effectOfGrade40, new UserArtifactInfo(type) { grade = 40, level = 1 }.GetValue(), tolerance: 1e-6f);
    }

    [Theory]
    //          main server  artifact              level  materials
    [InlineData(20,          AncientScroll,        1,     10)]
    [InlineData(1,           AncientScroll,        190,   5430)]
    [InlineData(1,           AncientSword,         2,     20)]
    [InlineData(1,           StageJump,            3,     80)]
    [InlineData(20,          StageJump,            3,     120)]    // dearer than on the first main servers
    [InlineData(20,          WorldMapDungeonTimer, 1,     20)]
    [InlineData(20,          GoldenFishingNeedle,  5,     35)]
    [InlineData(20,          MagesHand,            6,     180)]
    [InlineData(20,          HerosBook,            2,     10)]
    public void What_the_next_level_of_an_artifact_costs(int mainServer, eArtifactType type, int level, int materials)
    {
        // The cost depends on the main server, which therefore has to be active first: level 3 of
        // StageJump costs 80 materials on server 1, but 120 on server 20.
        using var world = OnServer.Start(mainServer);

        var artifact = new UserArtifactInfo(type) { grade = 1, level = level };

        Assert.Equal(materials, artifact.GetMaterialCountForLevel());
    }

    /// <summary>An artifact without an ability would do nothing, and nobody would be told.</summary>
    [Fact]
    public void Every_artifact_has_an_ability()
    {
        // Max closes the enum as a count and is no artifact itself, so no ability is expected of
        // it.
        IEnumerable<eArtifactType> artifacts = Enum.GetValues<eArtifactType>().Where(artifact => artifact != eArtifactType.Max);

        // IsDefined is false for a number without a name in the enum. Assert.All checks the whole
        // list before it fails, so a single run names all artifacts concerned.
        Assert.All(artifacts, artifact => Assert.True(Enum.IsDefined(new UserArtifactInfo(artifact).GetAbility()), $"{artifact} has no ability."));
    }

    /// <summary>A dungeon of the map opens once a day. Each level of the artifact shortens the wait by five minutes.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(100)]
    public void The_wait_for_a_dungeon_is_shortened_by_the_minutes_that_the_description_names(int level)
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo timer = PutIntoSlot(WorldMapDungeonTimer);
        timer.level = level;
        var dungeon = new WorldMapDungeonInfo(1);

        dungeon.CountVictory();

        // Level 100 gives 500 minutes, which takes 30,000 seconds off the day.
        int minutes = 5 * level;
        // The comparison is exact, so don't step the game between the victory and this reading.
        Assert.Equal(Util.DaySeconds - 60 * minutes, dungeon.GetSecondsUntilOpen());
        Assert.EndsWith($": {Locale.Text("{0}분", minutes.ToNumberFormat())}", timer.GetDescription());
    }

    [Fact]
    public void With_the_highest_level_of_the_timer_a_dungeon_can_be_entered_again_at_once()
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo timer = PutIntoSlot(WorldMapDungeonTimer);
        // Asks the artifact for its limit instead of naming a number, so the test follows a
        // changed maximum. At five minutes a level, the 1,440 minutes of a day are used up at
        // level 288, so the limit must not fall below that.
        while (timer.CanLevelUp())
            timer.IncreaseLevel();
        var dungeon = new WorldMapDungeonInfo(1);

        dungeon.CountVictory();

        Assert.True(dungeon.CanEnter());
    }

    [Fact]
    public void An_artifact_works_only_in_a_slot()
    {
        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo artifact = Artifacts.GetArtifact(SilverDrop);

        // Buying and allocating are separate steps, and the bonus is read between them. This shows
        // that the slot, not the purchase, switches the artifact on.
        artifact.MarkAsPurchased();
        float bonusWithoutSlot = Artifacts.GetAbilityValue(eArtifactAbilityType.SilverDropRateIncrease);
        artifact.SetAllocated(true);

        Assert.Equal(0f, bonusWithoutSlot);
        Assert.Equal(artifact.GetValue(), Artifacts.GetAbilityValue(eArtifactAbilityType.SilverDropRateIncrease));
    }

    [Fact]
    public void A_new_player_can_buy_all_artifacts()
    {
        // Max works as the number of artifacts as long as the values before it run from 0 without
        // gaps.
        const int allArtifacts = (int)Max;

        using var play = Headless.NewPlayer(seed: 1);

        Assert.Equal(allArtifacts, Artifacts.GetUnPurchasedArtifactList().Count);
    }

    [Fact]
    public void The_artifact_for_silver_costs_ten_evil_essences()
    {
        using var play = Headless.NewPlayer(seed: 1);

        UserArtifactInfo artifact = Artifacts.GetArtifact(SilverDrop);

        Assert.Equal(eItemID.EvilEssence, artifact.GetPurchasePrice().itemID);
        Assert.Equal(10, artifact.GetAmountForPurchase());
    }

    [Fact]
    public void All_items_for_the_upgrades_of_artifacts_exist()
    {
        using var play = Headless.NewPlayer(seed: 1);

        // A new player has bought nothing, so the list of unpurchased artifacts covers them all.
        Assert.All(Artifacts.GetUnPurchasedArtifactList(), artifact => Assert.NotEmpty(artifact.GetUpgradeMaterials()));
    }

    /// <summary>
    /// Returns the player's own object rather than a new one, so a level that a test sets on it
    /// afterwards counts in the game.
    /// </summary>
    static UserArtifactInfo PutIntoSlot(eArtifactType type)
    {
        UserArtifactInfo artifact = Artifacts.GetArtifact(type);
        artifact.MarkAsPurchased();
        artifact.SetAllocated(true);
        return artifact;
    }
}
