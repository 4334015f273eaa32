using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>What it takes to make this item at the smithy or the alchemist's, and what a potion does.</summary>
public sealed partial class ItemInfo
{
    readonly record struct Recipe(eItemID Product, eItemID Material1, int Amount1, eItemID Material2, int Amount2, int Jewels);

    static readonly Recipe[] smithyRecipes =
    [
        // product                  material 1             material 2      jewels
        new(ReinforcedMetal,        Metal,         10,     Ore1, 40,       15),
        new(ReinforcedFabric,       Fabric,        10,     Ore2, 20,        5),
        new(ReinforcedPanel,        eItemID.Panel, 10,     Ore3, 20,        5),
        new(ReinforcedPowder,       Powder,        10,     Ore4, 30,       10),
        new(ReinforcedJewelPiece,   JewelPiece,    10,     Ore5, 40,       10),
    ];

    static readonly Recipe[] alchemyRecipes =
    [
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

    /// <summary>What the smith makes, as he lists it.</summary>
    public static IEnumerable<ItemInfo> SmithyProducts => ProductsOf(smithyRecipes);

    /// <summary>What the alchemist makes and sells, as he lists it.</summary>
    public static IEnumerable<ItemInfo> AlchemyProducts => ProductsOf(alchemyRecipes);

    public eItemID GetSmithyMaterial1() => RecipeIn(smithyRecipes).Material1;
    public eItemID GetSmithyMaterial2() => RecipeIn(smithyRecipes).Material2;
    public int GetSmithyMaterialNeedAmount1() => RecipeIn(smithyRecipes).Amount1;
    public int GetSmithyMaterialNeedAmount2() => RecipeIn(smithyRecipes).Amount2;
    public int GetSmithyNeedJewelAmount() => RecipeIn(smithyRecipes).Jewels;

    public eItemID GetAlchemyMaterial1() => RecipeIn(alchemyRecipes).Material1;
    public eItemID GetAlchemyMaterial2() => RecipeIn(alchemyRecipes).Material2;
    public int GetAlchemyMaterialNeedAmount1() => RecipeIn(alchemyRecipes).Amount1;
    public int GetAlchemyMaterialNeedAmount2() => RecipeIn(alchemyRecipes).Amount2;
    public int GetAlchemyNeedJewelAmount() => RecipeIn(alchemyRecipes).Jewels;

    /// <summary>The share that a potion adds to the party's stats.</summary>
    public float GetPortionEffectRate() => Potion.Find(itemID) is not { } potion ? 0f : itemID == potion.Common ? potion.CommonRate : potion.RareRate;

    public int GetPortionEffectPercentage() => (int)MathF.Round(GetPortionEffectRate() * 100f);

    static IEnumerable<ItemInfo> ProductsOf(Recipe[] recipes) => recipes.Select(recipe => ItemData.Instance.GetItem(recipe.Product)!);

    /// <summary>All zero when this can't be made there.</summary>
    Recipe RecipeIn(Recipe[] recipes) => Array.Find(recipes, recipe => recipe.Product == itemID);
}
