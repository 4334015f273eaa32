namespace Vellicor.Game;

/// <summary>The smith's window. He makes better materials out of materials from the bag and ore from the kingdom's storage.</summary>
public sealed class Smithy : Component, iShow
{
    CraftingPanel craftingPanel = null!;    // assigned by Build

    [Window(eWindowType.Smithy)]
    public static SceneObject Build() => Kit.Window<Smithy>("대장간", (window, body) =>
    {
        Rect box = body.ReserveBox(CraftingPanel.Height);
        window.craftingPanel = CraftingPanel.Build(body.Object, box, maxAtOnce: 1, _ => Toast.Show("아이템을 제작했습니다."));
    }, WindowSize.Tall);

    public void Show() => craftingPanel.Show([.. ItemInfo.SmithyProducts.Select(GetRecipe)]);

    static StationRecipe GetRecipe(ItemInfo product)
    {
        ItemData items = ItemData.Instance;
        return new StationRecipe(product, product.GetItemName(needShort: false), product.tooltip, product.GetSmithyNeedJewelAmount(),
            (items.GetItem(product.GetSmithyMaterial1(), eItemQuality.S)!, product.GetSmithyMaterialNeedAmount1()),
            (items.GetItem(product.GetSmithyMaterial2())!, product.GetSmithyMaterialNeedAmount2()));
    }
}
