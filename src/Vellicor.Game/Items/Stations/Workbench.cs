namespace Vellicor.Game;

/// <summary>The part that all workshops of the kingdom have in common: a list of recipes, and the product and the materials of the chosen one.</summary>
public sealed class Workbench : Component
{
    const float Gap = 10f, CellSize = 96f, TitleHeight = 32f;

    static readonly TextStyle descriptionStyle = Theme.Hint with { LineHeight = 1.15f };

    StationRecipe[] recipes = [];
    MaterialCell[] materialCells = [];
    RecipeList recipeList = null!;    // assigned by Build
    ItemSlot productCell = null!;
    Label titleLabel = null!, descriptionLabel = null!;
    Action onRecipeOrStockChanged = null!;

    /// <summary>The value of <see cref="CurrentStock"/> at the last update of the window. If it is different now, the window has to show new numbers.</summary>
    (int, int, long) shownStock;

    public int ChosenIndex => recipeList.ChosenIndex;

    public StationRecipe ChosenRecipe => recipes[ChosenIndex];

    /// <summary>
    /// The version numbers of bag and storage, and the player's jewels. At least one of the three changes when the player gets or loses anything that a recipe
    /// may need.
    /// </summary>
    static (int, int, long) CurrentStock =>
        (InventoryManager.Instance.Version, StorageManager.Instance.Version, DataManager.Instance.GetAssetAmount(eAssetType.Jewel));

    /// <summary>The height of a workbench. The cells of the materials stand in two columns.</summary>
    public static float GetHeight(float listHeight, int materialCount)
    {
        int materialRowCount = Util.DivideRoundingUp(materialCount, 2);
        return listHeight + CellSize + 2f * Gap + materialRowCount * (MaterialCell.Height + Gap);
    }

    /// <param name="onRecipeOrStockChanged">Called when another recipe was chosen, or when the player has got or lost items or jewels.</param>
    public static Workbench Build(SceneObject parent, Rect box, float listHeight, int materialCount, Action onRecipeOrStockChanged)
    {
        SceneObject container = Kit.Container(parent, "workbench", box);
        Workbench bench = container.AddComponent<Workbench>();
        bench.onRecipeOrStockChanged = onRecipeOrStockChanged;
        bench.recipeList = RecipeList.Build(container, new Rect(0f, 0f, box.Width, listHeight), bench.ShowChosenRecipe);

        float productY = listHeight + Gap;
        bench.BuildProduct(productY, box.Width);
        bench.BuildMaterials(productY + (CellSize + Gap), box.Width, materialCount);
        return bench;
    }

    void BuildProduct(float y, float width)
    {
        const float textX = CellSize + 12f;
        float textWidth = width - textX;
        productCell = Kit.ItemSlot(Object, 0f, y, CellSize, hasQualityFrame: true);
        titleLabel = Kit.Label(Object, new Rect(textX, y, textWidth, TitleHeight), "", Theme.RowTitle);
        var descriptionBox = new Rect(textX, y + TitleHeight, textWidth, CellSize - TitleHeight);
        descriptionLabel = Kit.Label(Object, descriptionBox, "", descriptionStyle, fit: TextFit.Wrap);
    }

    void BuildMaterials(float y, float width, int materialCount)
    {
        float columnWidth = (width - Gap) / 2f;
        materialCells = new MaterialCell[materialCount];
        for (int i = 0; i < materialCount; i++)
        {
            int column = i % 2;
            int row = i / 2;
            materialCells[i] = MaterialCell.BuildNamed(Object, column * (columnWidth + Gap), y + row * (MaterialCell.Height + Gap), columnWidth);
        }
    }

    /// <param name="chosenIndex">The recipe that is chosen until the player touches another one.</param>
    public void Show(StationRecipe[] recipes, int chosenIndex = 0)
    {
        this.recipes = recipes;
        recipeList.Fill(recipes.Select(GetRowTitle), chosenIndex);
        ShowChosenRecipe();
    }

    /// <summary>Lets a picture of the new pieces fly from the touched button to the product's cell.</summary>
    public void PlayArrival(PriceButton button) => productCell.PlayArrival(button.Object);

    protected override void OnFrame()
    {
        if (recipes.Length > 0 && shownStock != CurrentStock)
            ShowChosenRecipe();
    }

    void ShowChosenRecipe()
    {
        shownStock = CurrentStock;
        for (int i = 0; i < recipes.Length; i++)
            recipeList.SetTitle(i, GetRowTitle(recipes[i]));

        StationRecipe recipe = ChosenRecipe;
        productCell.ShowOwnedCount(recipe.Product, recipe.AlternativeProducts);
        titleLabel.Text = $"{recipe.Product.GetItemQualityColorCode()}{recipe.Title}[-]";
        descriptionLabel.Text = recipe.GetRequirement() ?? recipe.Description;
        for (int i = 0; i < materialCells.Length; i++)
            materialCells[i].Show(recipe.Materials[i]);
        onRecipeOrStockChanged();
    }

    static string GetRowTitle(StationRecipe recipe) => $"{recipe.Title} [{recipe.GetMakeableCount()}]";
}
