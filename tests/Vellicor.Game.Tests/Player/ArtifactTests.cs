using static Vellicor.Game.eArtifactType;

namespace Vellicor.Game.Tests;

/// <summary>Tests the artifacts: what they do at each level, and what their levels cost.</summary>
public class ArtifactTests
{
    [Theory]
    [InlineData(20, AncientScroll, 1, 1, 0.03f, 10, "스테이지 클리어 시 체력 3% 회복")]
    [InlineData(1, AncientScroll, 1, 190, 0.975f, 5430, "스테이지 클리어 시 체력 97.5% 회복")]
    [InlineData(20, ReviveBook, 40, 1, 1f, 10, "스테이지 클리어 후 사망 영웅 부활 시 체력 100% 회복")]
    [InlineData(20, PiggyBank, 40, 1, 0.8f, 10, "퀘스트로 얻는 실버 획득량 80% 증가")]
    [InlineData(1, AncientSword, 1, 2, 0.04f, 20, "전사, 탱커, 기사, 어쌔신 공격력 4% 증가")]
    [InlineData(1, StageJump, 1, 3, 3f, 80, "스테이지 클리어 시 3 스테이지 건너뛰기")]
    [InlineData(20, StageJump, 1, 3, 3f, 120, "스테이지 클리어 시 3 스테이지 건너뛰기")]
    [InlineData(20, WorldMapDungeonTimer, 1, 1, 0.05f, 20, "월드맵 던전 리셋 시간 단축: 5분")]
    [InlineData(20, GoldenFishingNeedle, 1, 5, 4.9999995f, 35, "환생 시 낚시 바늘 손질 퀘스트 500 레벨로 설정")]
    [InlineData(20, MagesHand, 1, 6, 0.1f, 180, "스테이지에서 보물 상자 출현 시 10% 확률로 자동 터치")]
    [InlineData(20, HerosBook, 1, 2, 200f, 10, "영웅들의 실버 레벨업 최대치 200 레벨 증가(현재 레벨업 가능 최대 레벨: 1,200)")]
    public void Level_and_server_decide_what_an_artifact_does(
        int mainServer, eArtifactType type, int grade, int level, float expectedValue, int expectedPrice, string expectedDescription)
    {
        using var world = OnServer.Start(mainServer);
        var artifact = new UserArtifactInfo(type) { grade = grade, level = level };
        Assert.Equal(expectedValue, artifact.GetValue(), tolerance: 1e-6f);
        Assert.Equal((expectedPrice, expectedDescription), (artifact.GetMaterialCountForLevel(), artifact.GetDescription()));
    }

    /// <summary>An artifact without an ability would do nothing, and nobody would be told.</summary>
    [Fact]
    public void Every_artifact_has_an_ability()
    {
        IEnumerable<eArtifactType> artifacts = Enum.GetValues<eArtifactType>().Where(artifact => artifact != eArtifactType.Max);
        Assert.All(artifacts, artifact => Assert.True(Enum.IsDefined(new UserArtifactInfo(artifact).GetAbility()), $"{artifact} has no ability."));
    }

    /// <summary>A dungeon of the map opens once a day. Each level of the artifact shortens the wait by five minutes, until no wait is left.</summary>
    [Fact]
    public void The_wait_for_a_dungeon_is_shortened_by_the_minutes_that_the_description_names()
    {
        const int minutesPerLevel = 5;

        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactInfo timer = DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList()[(int)WorldMapDungeonTimer];
        timer.allocated = true;
        var dungeon = new WorldMapDungeonInfo(1);
        dungeon.CountVictory();
        while (timer.CanLevelUp())
        {
            int minutes = minutesPerLevel * timer.level;
            Assert.Equal(Util.DaySeconds - 60 * minutes, dungeon.GetSecondsUntilOpen());
            Assert.EndsWith($": {Locale.Text("{0}분", minutes.ToNumberFormat())}", timer.GetDescription());
            timer.IncreaseLevel();
        }
        Assert.True(dungeon.CanEnter());
    }

    [Fact]
    public void An_artifact_works_only_in_a_slot()
    {
        const float silverBonus = 0.3f;

        using var play = Headless.NewPlayer(seed: 1);
        UserArtifactData artifacts = DataManager.Instance.userData.userArtifactData;
        Assert.Equal((int)Max, artifacts.GetUnPurchasedArtifactList().Count);
        UserArtifactInfo silverArtifact = artifacts.GetUnPurchasedArtifactList()[(int)SilverDrop];
        Assert.Equal((eItemID.EvilEssence, 10), (silverArtifact.GetPurchasePrice().itemID, silverArtifact.GetAmountForPurchase()));

        silverArtifact.MarkAsPurchased();
        Assert.Equal(0f, artifacts.GetAbilityValue(eArtifactAbilityType.SilverDropRateIncrease));
        silverArtifact.SetAllocated(true);
        Assert.Equal(silverBonus, artifacts.GetAbilityValue(eArtifactAbilityType.SilverDropRateIncrease));
    }

    [Fact]
    public void All_items_for_the_upgrades_of_artifacts_exist()
    {
        using var play = Headless.NewPlayer(seed: 1);
        foreach (UserArtifactInfo artifact in DataManager.Instance.userData.userArtifactData.GetUnPurchasedArtifactList())
            Assert.NotEmpty(artifact.GetUpgradeMaterials());
    }
}
