namespace Vellicor.Game;

/// <summary>A workbench with its buttons: one piece, or as many as can be made at one go.</summary>
public sealed class CraftingPage : Component, iMessageBox
{
    const float ListHeight = 296f, ButtonHeight = 84f, ButtonGap = 12f;

    Workbench bench = null!;    // bound by Build
    PriceButton productButton = null!;
    PriceButton? productAllButton;
    Action<int> made = null!;
    int most;

    public static readonly float Height = Workbench.GetHeight(ListHeight, materialCount: 2) + ButtonHeight;

    /// <param name="most">At one go. If it is one, there is but one button.</param>
    /// <param name="made">So many pieces have just been made; the save follows.</param>
    public static CraftingPage Build(SceneObject parent, Rect box, int most, Action<int> made)
    {
        SceneObject place = Kit.Container(parent, "crafting", box);
        CraftingPage page = place.AddComponent<CraftingPage>();
        (page.most, page.made) = (most, made);
        page.bench = Workbench.Build(place, box with { X = 0f, Y = 0f }, ListHeight, materialCount: 2, page.UpdateButtons);
        float width = most > 1 ? (box.Width - ButtonGap) / 2f : box.Width, y = Height - ButtonHeight;
        page.productButton = Kit.PriceButton(place, new Rect(0f, y, width, ButtonHeight), "제작",
            eAssetType.Jewel, 0, () => page.Craft(page.productButton, 1));
        if (most > 1)
            page.productAllButton = Kit.PriceButton(place, new Rect(width + ButtonGap, y, width, ButtonHeight), "모두 제작",
                eAssetType.Jewel, 0, () => page.Craft(page.productAllButton!, page.GetMostCount()));
        return page;
    }

    public int ChosenIndex => bench.ChosenIndex;

    public void Show(StationRecipe[] recipes, int chosen = 0) => bench.Show(recipes, chosen);

    void UpdateButtons()
    {
        Offer(productButton, 1);
        if (productAllButton is null)
            return;
        int count = GetMostCount();
        Offer(productAllButton, count);
        string all = Locale.Text("모두 제작");
        productAllButton.Button.Caption!.Text = bench.ChosenRecipe.CanMake(count) ? Phrase.WithNote(all, count) : all;
    }

    void Offer(PriceButton button, int count) => button.ShowPrice(eAssetType.Jewel, bench.ChosenRecipe.JewelPrice * count, isReady: () => bench.ChosenRecipe.CanMake(count));

    /// <summary>One if nothing can be made: that tells its price and, when touched, what is missing.</summary>
    int GetMostCount() => Enumerable.Range(1, most).LastOrDefault(bench.ChosenRecipe.CanMake, 1);

    /// <summary>Materials, jewels and pieces change in one step, and are saved at once.</summary>
    void Craft(PriceButton button, int count)
    {
        SoundManager.PlayButtonClick();
        if (!bench.ChosenRecipe.CheckCanMake(this, count))
            return;
        bench.ChosenRecipe.Make(count);
        made(count);
        DataManager.Instance.SaveNow();
        bench.PlayArrival(button);
    }
}
