using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game.Tests;

/// <summary>Players who have come far sometimes find a rare material on a stage of the forest, the ice kingdom or hellfire.</summary>
public class RareMaterialTests
{
    [Theory]
    [InlineData(Forest,     eItemID.AncientParchment)]
    [InlineData(IceKingdom, eItemID.AncientParchment)]
    [InlineData(Hellfire,   eItemID.DarkStone)]
    public void Of_100_rare_materials_80_are_demon_crystals_and_20_belong_to_the_place(eStageMode place, eItemID materialOfPlace)
    {
        using Headless game = Headless.NewPlayer(seed: 1);
        DataManager.Instance.userData.SetHighestStageEver(Forest, GameManager.FirstStageWithMaterials);
        GameManager.Instance.ChangeLadder(place, slidesToNewBackground: false);

        for (int percent = 0; percent < 100; percent++)
            FindMaterial(game, percent);

        Assert.Equal(80, CountOwned(eItemID.DemonCrystal));
        Assert.Equal(20, CountOwned(materialOfPlace));
    }

    [Theory]
    [InlineData(eItemID.DemonCrystal,     new[] { Forest, IceKingdom, Hellfire })]
    [InlineData(eItemID.AncientParchment, new[] { Forest, IceKingdom })]
    [InlineData(eItemID.DarkStone,        new[] { Hellfire })]
    public void The_game_can_tell_where_a_rare_material_is_found(eItemID material, eStageMode[] places)
    {
        using Headless game = Headless.NewPlayer(seed: 1);

        Assert.Equal(places.Order(), GameManager.GetLaddersWithMaterial(material).Order());
    }

    /// <summary>Lets a victory bring a rare material on a new day, because only a few can be found in a day.</summary>
    /// <param name="percent">The random number from 0 to 99 that decides which material it is.</param>
    static void FindMaterial(Headless game, int percent)
    {
        const float greatestLuck = 0f;
        SkipTime(days: 1);
        game.World.Random.QueueValues(greatestLuck, (percent + 0.5f) / 100f);
        GameManager.Instance.FinishStage(eBattleResult.Win);
    }
}
