namespace Vellicor.Game;

/// <summary>What every workshop of the kingdom shows: the pieces that can be made there, the chosen one, and what it takes.</summary>
public sealed class Workbench : Component
{
    const float Gap = 10f, CellSize = 96f, TitleHeight = 32f;

    static readonly TextStyle descriptionStyle = Theme.Hint with { LineHeight = 1.15f };

    StationRecipe[] recipes = [];
    MaterialCell[] materials = [];
    RecipeList list = null!;    // bound by Build
    ItemSlot product = null!;
    Label title = null!, description = null!;
    Action changed = null!;
    (int, int, long) shown;

    public int ChosenIndex => list.ChosenIndex;
    public StationRecipe ChosenRecipe => recipes[ChosenIndex];

    /// <summary>Everything that is counted here; workers and the battle go on meanwhile.</summary>
    static (int, int, long) Stock =>
        (InventoryManager.Instance.Version, StorageManager.Instance.Version, DataManager.Instance.GetAssetAmount(eAssetType.Jewel));

    /// <param name="materialCount">Two stand side by side.</param>
    public static float GetHeight(float listHeight, int materialCount) =>
        listHeight + CellSize + 2f * Gap + (materialCount + 1) / 2 * (MaterialCell.Height + Gap);

    /// <param name="changed">Another piece was chosen, or the player has got more or less of something.</param>
    public static Workbench Build(SceneObject parent, Rect box, float listHeight, int materialCount, Action changed)
    {
        SceneObject place = Kit.Container(parent, "workbench", box);
        Workbench bench = place.AddComponent<Workbench>();
        bench.changed = changed;
        bench.list = RecipeList.Build(place, new Rect(0f, 0f, box.Width, listHeight), bench.UpdateInfo);
        float y = listHeight + Gap, textX = CellSize + 12f;
        bench.product = Kit.ItemSlot(place, 0f, y, CellSize, hasGradeFrame: true);
        bench.title = Kit.Label(place, new Rect(textX, y, box.Width - textX, TitleHeight), "", Theme.RowTitle);
        bench.description =
            Kit.Label(place, new Rect(textX, y + TitleHeight, box.Width - textX, CellSize - TitleHeight), "", descriptionStyle, fit: TextFit.Wrap);
        y += CellSize + Gap;
        float half = (box.Width - Gap) / 2f;
        bench.materials = new MaterialCell[materialCount];
        for (int i = 0; i < materialCount; i++)
            bench.materials[i] = MaterialCell.BuildNamed(place, i % 2 * (half + Gap), y + i / 2 * (MaterialCell.Height + Gap), half);
        return bench;
    }

    /// <param name="chosen">To begin with.</param>
    public void Show(StationRecipe[] recipes, int chosen = 0)
    {
        this.recipes = recipes;
        list.Fill(recipes.Select(GetRowTitle), chosen);
        UpdateInfo();
    }

    /// <summary>Pieces have been made at the touch of a button.</summary>
    public void PlayArrival(PriceButton button) => product.PlayArrival(button.Object);

    protected override void OnFrame()
    {
        if (recipes.Length > 0 && shown != Stock)
            UpdateInfo();
    }

    void UpdateInfo()
    {
        shown = Stock;
        for (int i = 0; i < recipes.Length; i++)
            list.SetTitle(i, GetRowTitle(recipes[i]));
        ItemInfo made = ChosenRecipe.Product;
        product.ShowOwnedCount(made, ChosenRecipe.OtherGrades);
        title.Text = $"{made.GetItemQualityColorCode()}{ChosenRecipe.Title}[-]";
        description.Text = ChosenRecipe.Description;
        for (int i = 0; i < materials.Length; i++)
            materials[i].Show(ChosenRecipe.Materials[i]);
        changed();
    }

    static string GetRowTitle(StationRecipe recipe) => $"{recipe.Title} [{recipe.GetCanProductCount()}]";
}
