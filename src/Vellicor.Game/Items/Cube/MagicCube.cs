using System.Collections;

namespace Vellicor.Game;

/// <summary>The window of the magic cube. The player chooses a recipe, fills its slots with items and starts the cube.</summary>
public sealed class MagicCube : Component, iShow, iWindowListener
{
    const int MaxSlots = 4, MaxMaterials = 2;
    const float ListHeight = 300f, MaterialWidth = 292f, Gap = 12f;

    /// <summary>The horizontal middle of the window's content.</summary>
    const float MiddleX = 324f;

    /// <summary>Seconds for which the cube spins before the result appears.</summary>
    const float SpinTime = 3f;

    readonly CubeSlot[] slots = new CubeSlot[MaxSlots];
    readonly MaterialCell[] materialCells = new MaterialCell[MaxMaterials];
    List<CubeRecipe> recipes = [];
    RecipeList recipeList = null!;    // assigned by Build
    Label descriptionLabel = null!;
    CubeSlot resultSlot = null!;
    Sprite arrow = null!;
    KitButton autoSelectButton = null!;
    PriceButton startButton = null!;

    /// <summary>Whether the cube waits for the server's answer. Recipe and slots can't be changed meanwhile.</summary>
    bool isConnecting;

    CubeRecipe Recipe => recipes[recipeList.ChosenIndex];

    /// <summary>The items in the slots of the recipe. Empty slots are null.</summary>
    ItemInfo?[] PlacedItems => [.. slots.Take(Recipe.SlotTitles.Length).Select(slot => slot.Item)];

    bool IsComplete => !PlacedItems.Contains(null) && Payment.CanPay(Recipe.Materials);

    [Window(eWindowType.MagicCube, PausesBattle = true)]
    public static SceneObject Build() => Kit.Window<MagicCube>("매직 큐브", (window, body) => window.Build(body), WindowSize.Tall);

    void Build(Body body)
    {
        recipeList = RecipeList.Build(body.Object, body.ReserveBox(ListHeight), ShowRecipe);
        descriptionLabel = Kit.Label(body.Object, body.ReserveBox(84f), "", Theme.Body with { Size = 20f }, TextAlign.Centre, TextFit.Wrap);

        BuildSlots(body.Object, body.ReserveBox(CubeSlot.Height).Y);
        BuildMaterials(body.Object, body.ReserveBox(MaterialCell.Height).Y);
        autoSelectButton = body.Button("재료\r\n자동 선택", OnClick_AutoSelectMaterial);
        const long never = long.MaxValue;
        startButton = body.PriceButton("돌리기", eAssetType.Gold, price: 0, OnClick_Run);
        startButton.AbbreviateFrom = never;
    }

    /// <summary>Builds the slots, the arrow and the result. <see cref="ArrangeSlots"/> moves them to their horizontal positions.</summary>
    void BuildSlots(SceneObject content, float y)
    {
        const float arrowOffset = 60f, arrowSize = 32f;
        for (int i = 0; i < MaxSlots; i++)
        {
            int index = i;
            slots[i] = CubeSlot.BuildFillable(content, y, () => OnClick_Slot(index), () => OnClick_RemoveItem(index));
        }
        arrow = Kit.Icon(content, new Rect(0f, y + arrowOffset, arrowSize, arrowSize), "right");
        resultSlot = CubeSlot.BuildReadOnly(content, y);
        resultSlot.Title = Locale.Text("결과");
    }

    /// <summary>Builds the cells for the materials. <see cref="ArrangeMaterials"/> moves them to their horizontal positions.</summary>
    void BuildMaterials(SceneObject content, float y)
    {
        for (int i = 0; i < MaxMaterials; i++)
            materialCells[i] = MaterialCell.BuildNamed(content, x: 0f, y, MaterialWidth, this);
    }

    public void Show()
    {
        isConnecting = false;
        recipes = new MagicCubeData().recipes;
        recipeList.Fill(recipes.Select(recipe => recipe.Title));
        ShowRecipe();
    }

    /// <summary>Called when the player comes back from a shop where he may have bought materials.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdateResultAndCosts();

    /// <summary>Shows the chosen recipe with empty slots.</summary>
    void ShowRecipe()
    {
        descriptionLabel.Text = Recipe.Description;
        EmptySlots();
        ArrangeSlots();
        ArrangeMaterials();
        UpdateResultAndCosts();
    }

    void EmptySlots()
    {
        foreach (CubeSlot slot in slots)
            slot.SetItem(null);
    }

    /// <summary>Shows as many slots as the recipe has, and centres them together with the arrow and the result.</summary>
    void ArrangeSlots()
    {
        const float slotPitch = CubeSlot.Width + Gap, arrowPitch = 44f;
        int slotCount = Recipe.SlotTitles.Length;
        bool hasSlots = slotCount > 0;
        for (int i = 0; i < MaxSlots; i++)
            slots[i].Object.SetActive(i < slotCount);
        arrow.Object.SetActive(hasSlots);
        if (!hasSlots)
        {
            resultSlot.Object.X = MiddleX - CubeSlot.Width / 2f;
            return;
        }

        float rowWidth = slotCount * slotPitch + arrowPitch + CubeSlot.Width;
        float x = MiddleX - rowWidth / 2f;
        for (int i = 0; i < slotCount; i++)
        {
            slots[i].Title = Recipe.SlotTitles[i];
            slots[i].Object.X = x;
            x += slotPitch;
        }
        arrow.Object.X = x;
        resultSlot.Object.X = x + arrowPitch;
    }

    void ArrangeMaterials()
    {
        float rowWidth = Recipe.Materials.Length * (MaterialWidth + Gap) - Gap;
        for (int i = 0; i < materialCells.Length; i++)
            materialCells[i].Object.X = MiddleX - rowWidth / 2f + i * (MaterialWidth + Gap);
    }

    /// <summary>Shows the result, the materials and the price for the items in the slots.</summary>
    void UpdateResultAndCosts()
    {
        ItemInfo?[] placedItems = PlacedItems;
        resultSlot.SetItem(Recipe.GetResult(placedItems));
        if (resultSlot.Item is null)
            resultSlot.ShowPicture(Recipe.GetUnknownResultPicture(placedItems));

        for (int i = 0; i < materialCells.Length; i++)
        {
            if (i < Recipe.Materials.Length)
                materialCells[i].Show(Recipe.Materials[i]);
            else
                materialCells[i].Hide();
        }

        autoSelectButton.IsEnabled = Recipe.CanAutoSelect && !isConnecting;
        startButton.ShowPrice(Recipe.BasePrice.Asset, Recipe.GetPrice(placedItems), isReady: () => IsComplete);
        startButton.KitButton.IsLocked = isConnecting;
        recipeList.IsLocked = isConnecting;
    }

    /// <summary>Lets the player choose an item for an empty slot.</summary>
    void OnClick_Slot(int index)
    {
        SoundManager.PlayButtonClick();
        if (isConnecting)
            return;

        if (!CanFill(index))
        {
            Toast.Show(Recipe.FirstSlotHint);
            return;
        }

        List<ItemInfo> candidates = Recipe.GetCandidates(index, PlacedItems);
        string emptyNote = $"{Locale.Text("알맞은 아이템이 인벤토리에 없습니다.")}\r\n\r\n{Recipe.Description}";
        var choice = new ItemChoice("아이템 선택", candidates, emptyNote, item => PlaceItem(index, item));
        WindowManager.Instance.Show(this, eWindowType.CubeItemSelect, choice);
    }

    void OnClick_RemoveItem(int index)
    {
        SoundManager.PlayButtonClick();
        if (!isConnecting)
            PlaceItem(index, item: null);
    }

    /// <summary>Fills or empties a slot. Items in the slots after it are taken out if they don't fit any more.</summary>
    void PlaceItem(int index, ItemInfo? item)
    {
        slots[index].SetItem(item);
        for (int i = index + 1; i < Recipe.SlotTitles.Length; i++)
        {
            ItemInfo? laterItem = slots[i].Item;
            if (laterItem is null)
                continue;

            bool stillFits = CanFill(i) && DoesItemFit(i, laterItem);
            if (!stillFits)
                slots[i].SetItem(null);
        }
        UpdateResultAndCosts();
    }

    /// <summary>
    /// Whether the player can fill a slot now. Unless all slots accept the same items, the first slot must be filled before the others, because its item
    /// decides what fits into them.
    /// </summary>
    bool CanFill(int index)
    {
        bool allSlotsAcceptSameItems = Recipe.CanAutoSelect;
        bool isFirstSlotFilled = slots[0].Item is not null;
        return index == 0 || isFirstSlotFilled || allSlotsAcceptSameItems;
    }

    /// <summary>Whether the item in a slot still fits there, together with the items in the other slots.</summary>
    bool DoesItemFit(int index, ItemInfo item)
    {
        ItemInfo?[] otherItems = PlacedItems;
        otherItems[index] = null;
        return Recipe.GetCandidates(index, otherItems).Contains(item);
    }

    void OnClick_AutoSelectMaterial()
    {
        SoundManager.PlayButtonClick();
        const int anySlot = 0;    // the button is only enabled for recipes whose slots all accept the same items
        int slotCount = Recipe.SlotTitles.Length;
        var emptySlots = new ItemInfo?[slotCount];
        List<ItemInfo> candidatesForAllSlots = Recipe.GetCandidates(anySlot, placedItems: emptySlots);
        if (candidatesForAllSlots.Count == 0)
            Toast.Show("알맞은 아이템이 인벤토리에 없습니다.");
        for (int i = 0; i < slotCount; i++)
            slots[i].SetItem(candidatesForAllSlots.ElementAtOrDefault(i));
        UpdateResultAndCosts();
    }

    /// <summary>Carries out the chosen recipe with the items in the slots. If the player would lose something precious, he is asked first.</summary>
    void OnClick_Run()
    {
        SoundManager.PlayButtonClick();
        bool isReady = RequireItemsMaterialsAndRoom(explainFullBag: InventoryManager.Instance.OfferToMakeRoom);
        if (!isReady || !Payment.RequireAffordable(this, Recipe.BasePrice.Asset, Recipe.GetPrice(PlacedItems)))
            return;

        string warning = Recipe.GetLossWarning([.. PlacedItems.OfType<ItemInfo>()]);
        if (warning.Length > 0)
            Question.Ask(warning, StartCube);
        else
            StartCube();
    }

    /// <summary>Whether the items, the materials and the room in the bag suffice for the recipe. If not, a toast tells the player what is missing.</summary>
    /// <param name="explainFullBag">Called when only the room is missing.</param>
    bool RequireItemsMaterialsAndRoom(Action explainFullBag)
    {
        ItemInfo?[] placedItems = PlacedItems;
        if (!IsComplete)
        {
            Toast.Show(eToastMessage.NotEnoughMaterial);
            return false;
        }
        if (!Ownership.RequireStillOwned(placedItems!))
            return false;

        if (!Recipe.HasRoom(placedItems!))
        {
            explainFullBag();
            return false;
        }
        return true;
    }

    void StartCube()
    {
        if (Recipe.NeedsServer)
            StartRoutine(coConnectAndSpin());
        else
            MakeResult();
    }

    /// <summary>Checks the connection, and then opens the window in which the cube spins. This window calls <see cref="MakeResult"/>.</summary>
    IEnumerator coConnectAndSpin()
    {
        var connection = new ConnectionCheck();
        isConnecting = true;
        UpdateResultAndCosts();
        yield return connection.coRequest();
        isConnecting = false;
        UpdateResultAndCosts();
        if (!connection.Succeeded)
            yield break;

        var production = new ItemProduction("매직 큐브", FinishedItem: null, SpinTime) { Make = MakeResult };
        WindowManager.Instance.Show(this, eWindowType.MagicCubeProgress, production);
    }

    /// <summary>Takes price and materials, makes the result and saves all of it at once, so that a crash can't lose a part.</summary>
    /// <returns>The new item. Null if something is missing: then nothing has changed, and a toast has told the player.</returns>
    ItemInfo? MakeResult()
    {
        // If the bag is full, only a toast says so. A window would close at once, together with the window in which the cube spins.
        bool isReady = RequireItemsMaterialsAndRoom(explainFullBag: InventoryManager.Instance.ExplainHowToMakeRoom);
        if (!isReady)
            return null;

        ItemInfo[] placedItems = PlacedItems!;
        long price = Recipe.GetPrice(placedItems);
        if (!DataManager.Instance.IsEnoughAsset(Recipe.BasePrice.Asset, price))
        {
            Toast.Show(eToastMessage.NotEnoughAsset);
            return null;
        }

        TakePriceAndMaterials(price);
        ItemInfo madeItem = Recipe.MakeResult(placedItems);
        InventoryUI.Instance.UpdateEverythingThatShowsItems();
        DataManager.Instance.SaveNow();

        PrepareNextRun(placedItems);
        return madeItem;
    }

    /// <summary>Takes what the recipe costs. The caller has checked that the player has all of it, so that taking the materials can't fail.</summary>
    void TakePriceAndMaterials(long price)
    {
        DataManager.Instance.UpdateAsset(Recipe.BasePrice.Asset, -price);
        Payment.TryPay(caller: null, Recipe.Materials);
    }

    /// <summary>Empties the slots. Some recipes keep the item of the first slot, because the cube hasn't used it up.</summary>
    void PrepareNextRun(ItemInfo[] previousItems)
    {
        ShowRecipe();
        if (Recipe.KeepsFirstItem)
            PlaceItem(0, previousItems[0]);
    }
}
