namespace Vellicor.Game;

/// <summary>A workbench with its buttons: the first makes one piece, the second as many as possible.</summary>
public sealed class CraftingPanel : Component, iWindowListener
{
    const int MaterialCount = 2;
    const float ListHeight = 296f, ButtonHeight = 84f, ButtonGap = 12f;

    public static readonly float Height = Workbench.GetHeight(ListHeight, MaterialCount) + ButtonHeight;

    Workbench bench = null!;    // assigned by Build
    PriceButton craftButton = null!;
    PriceButton? craftAllButton;

    /// <summary>Called with the number of new pieces, before the game is saved.</summary>
    Action<int> onPiecesMade = null!;

    /// <summary>The largest number of pieces that one touch can make.</summary>
    int maxAtOnce;

    public int ChosenIndex => bench.ChosenIndex;

    /// <param name="maxAtOnce">
    /// The largest number of pieces that one touch can make. If it is 1, there is no button that makes as many pieces as possible.
    /// </param>
    /// <param name="onPiecesMade">Called with the number of new pieces, before the game is saved.</param>
    public static CraftingPanel Build(SceneObject parent, Rect box, int maxAtOnce, Action<int> onPiecesMade)
    {
        SceneObject container = Kit.Container(parent, "crafting", box);
        CraftingPanel panel = container.AddComponent<CraftingPanel>();
        panel.maxAtOnce = maxAtOnce;
        panel.onPiecesMade = onPiecesMade;
        panel.bench = Workbench.Build(container, box with { X = 0f, Y = 0f }, ListHeight, MaterialCount, panel.UpdateButtons);
        panel.BuildButtons(box.Width);
        return panel;
    }

    void BuildButtons(float panelWidth)
    {
        bool canMakeSeveralAtOnce = maxAtOnce > 1;
        float width = canMakeSeveralAtOnce ? (panelWidth - ButtonGap) / 2f : panelWidth;
        float y = Height - ButtonHeight;
        var leftBox = new Rect(0f, y, width, ButtonHeight);
        craftButton = Kit.PriceButton(Object, leftBox, "제작", eAssetType.Jewel, price: 0, () => MakeProduct(craftButton, count: 1));
        if (!canMakeSeveralAtOnce)
            return;

        Rect rightBox = leftBox with { X = width + ButtonGap };
        craftAllButton = Kit.PriceButton(Object, rightBox, "모두 제작", eAssetType.Jewel, price: 0, () => MakeProduct(craftAllButton!, GetMaxCount()));
    }

    public void Show(StationRecipe[] recipes, int chosenIndex = 0) => bench.Show(recipes, chosenIndex);

    void UpdateButtons()
    {
        ShowPrice(craftButton, 1);
        if (craftAllButton is null)
            return;

        int count = GetMaxCount();
        ShowPrice(craftAllButton, count);
        string caption = Locale.Text("모두 제작");
        craftAllButton.KitButton.Caption!.Text = bench.ChosenRecipe.CanMake(count) ? Phrase.WithNote(caption, count) : caption;
    }

    void ShowPrice(PriceButton button, int count) =>
        button.ShowPrice(eAssetType.Jewel, bench.ChosenRecipe.JewelPrice * count, isReady: () => bench.ChosenRecipe.CanMake(count));

    /// <summary>
    /// The largest number of pieces that can be made now. It is 1 if none can be made, so that the button shows the price of one piece, and a touch tells the
    /// player what is missing.
    /// </summary>
    int GetMaxCount() => Enumerable.Range(1, maxAtOnce).LastOrDefault(bench.ChosenRecipe.CanMake, 1);

    /// <summary>Pays for some pieces, makes them, and saves both at once, so that a crash can't lose a part.</summary>
    /// <param name="button">The touched button, from which the new pieces fly to the product's cell.</param>
    void MakeProduct(PriceButton button, int count)
    {
        SoundManager.PlayButtonClick();
        if (!bench.ChosenRecipe.RequireCanMake(this, count))
            return;

        bench.ChosenRecipe.Make(count);
        onPiecesMade(count);
        DataManager.Instance.SaveNow();
        bench.PlayArrival(button);
    }
}
