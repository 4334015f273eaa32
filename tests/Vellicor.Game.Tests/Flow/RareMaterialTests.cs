using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game.Tests;

public class RareMaterialTests
{
    /// <summary>A fifth of the rare materials that a stage brings is of the kind that belongs to the ladder.</summary>
    [Theory]
    [InlineData(Forest, 0.195f, eItemID.AncientParchment)]
    [InlineData(Forest, 0.205f, eItemID.DemonCrystal)]
    [InlineData(IceKingdom, 0.195f, eItemID.AncientParchment)]
    [InlineData(Hellfire, 0.195f, eItemID.DarkStone)]
    [InlineData(Hellfire, 0.205f, eItemID.DemonCrystal)]
    public void Each_ladder_has_its_own_rare_material(eStageMode ladder, float luck, eItemID expectedMaterial)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.SetHighestStageEver(Forest, GameManager.FirstStageWithMaterials);
        GameManager.Instance.ChangeLadder(ladder, slidesToNewBackground: false);
        game.World.Random.QueueValues(0f, luck);
        GameManager.Instance.FinishStage(eBattleResult.Win);
        Assert.Contains(InventoryManager.Instance.GetItems(), item => item.itemID == expectedMaterial);
        Assert.Contains(ladder, GameManager.GetLaddersWithMaterial(expectedMaterial));
    }
}
