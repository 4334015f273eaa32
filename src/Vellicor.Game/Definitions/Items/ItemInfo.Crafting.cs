using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>This part of the class contains the materials and jewels for which the smithy or the alchemist makes the item.</summary>
public sealed partial class ItemInfo
{
    readonly record struct Recipe(eItemID Product, eItemID Material1, int Amount1, eItemID Material2, int Amount2, int Jewels);

    static readonly Recipe[] smithyRecipes =
    [
        // product                  material 1, amount     material 2, amount    jewels
        new(ReinforcedMetal,        Metal,         10,     Ore1, 40,       15),
        new(ReinforcedFabric,       Fabric,        10,     Ore2, 20,        5),
        new(ReinforcedPanel,        eItemID.Panel, 10,     Ore3, 20,        5),
        new(ReinforcedPowder,       Powder,        10,     Ore4, 30,       10),
        new(ReinforcedJewelPiece,   JewelPiece,    10,     Ore5, 40,       10),
    ];

    static readonly Recipe[] alchemyRecipes =
    [
        // potion                           material 1, amount    material 2, amount    jewels
        new(PortionAttackStamina,           Lumber2,  20,   Flower4,  20,   20),
        new(PortionDefence,                 Lumber1,  40,   Flower1,  40,   10),
        new(PortionCriticalTough,           Lumber2,  20,   Flower2,  20,   20),
        new(PortionHasteCriticalDamage,     Lumber2,  20,   Flower3,  20,   20),
        new(PortionCooltimeHit,             Lumber1,  20,   Flower2,  20,   20),
        new(RarePortionAttackStamina,       Lumber3, 100,   Flower5, 100,   80),
        new(RarePortionDefence,             Lumber1, 200,   Flower1, 200,   50),
        new(RarePortionCriticalTough,       Lumber3, 100,   Flower3, 100,   80),
        new(RarePortionHasteCriticalDamage, Lumber3, 100,   Flower5, 100,   80),
        new(RarePortionCooltimeHit,         Lumber2, 100,   Flower4, 100,   80),
    ];

    /// <summary>All items that the smithy makes, in the order of its list.</summary>
    public static IEnumerable<ItemInfo> SmithyProducts => GetProducts(smithyRecipes);

    /// <summary>All potions that the alchemist makes and sells, in the order of its list.</summary>
    public static IEnumerable<ItemInfo> AlchemyProducts => GetProducts(alchemyRecipes);

    public eItemID GetSmithyMaterial1() => FindRecipe(smithyRecipes).Material1;
    public eItemID GetSmithyMaterial2() => FindRecipe(smithyRecipes).Material2;
    public int GetSmithyMaterialNeedAmount1() => FindRecipe(smithyRecipes).Amount1;
    public int GetSmithyMaterialNeedAmount2() => FindRecipe(smithyRecipes).Amount2;
    public int GetSmithyNeedJewelAmount() => FindRecipe(smithyRecipes).Jewels;

    public eItemID GetAlchemyMaterial1() => FindRecipe(alchemyRecipes).Material1;
    public eItemID GetAlchemyMaterial2() => FindRecipe(alchemyRecipes).Material2;
    public int GetAlchemyMaterialNeedAmount1() => FindRecipe(alchemyRecipes).Amount1;
    public int GetAlchemyMaterialNeedAmount2() => FindRecipe(alchemyRecipes).Amount2;
    public int GetAlchemyNeedJewelAmount() => FindRecipe(alchemyRecipes).Jewels;

    /// <summary>The ratio by which a potion raises two stats of the party: 0.7 adds 70 %. Other items return 0.</summary>
    public float GetPotionEffectRatio()
    {
        Potion? potion = Potion.Find(itemID);
        if (potion is null)
            return 0f;
        return itemID == potion.Common ? potion.CommonRate : potion.RareRate;
    }

    public int GetPotionEffectPercentage() => (int)MathF.Round(GetPotionEffectRatio() * 100f);

    static IEnumerable<ItemInfo> GetProducts(Recipe[] recipes) => recipes.Select(recipe => ItemData.Instance.GetItem(recipe.Product)!);

    /// <summary>Finds the recipe for this item. Without one, all materials are <see cref="eItemID.None"/> and all amounts are 0.</summary>
    Recipe FindRecipe(Recipe[] recipes) => Array.Find(recipes, recipe => recipe.Product == itemID);
}
