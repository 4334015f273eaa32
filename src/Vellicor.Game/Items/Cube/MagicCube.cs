using System.Collections;

namespace Vellicor.Game;

/// <summary>The magic cube: choose what it shall do, put in what it needs, and let it spin.</summary>
public sealed class MagicCube : Component, iShow, iMessageBox
{
    const int MaxSlots = 4;
    const float ListHeight = 300f, MaterialWidth = 292f;

    readonly CubeSlot[] slots = new CubeSlot[MaxSlots];
    readonly MaterialCell[] materials = new MaterialCell[2];
    List<MagicCubeInfo> recipes = [];
    RecipeList list = null!;    // bound by Build
    Label description = null!;
    CubeSlot result = null!;
    Sprite arrow = null!;
    KitButton autoSelectButton = null!;
    PriceButton button = null!;
    bool isAsking;

    MagicCubeInfo Recipe => recipes[list.ChosenIndex];

    /// <summary>What lies in the slots; nulls are empty ones.</summary>
    ItemInfo?[] Placed => [.. slots.Take(Recipe.SlotTitles.Length).Select(slot => slot.Item)];

    [Window(eMessageBoxType.MagicCube, Pauses = true)]
    public static SceneObject Build() => Kit.Window<MagicCube>("매직 큐브", (window, body) =>
    {
        window.list = RecipeList.Build(body.Object, body.TakeHeight(ListHeight), window.ShowProductInfo);
        window.description = Kit.Label(body.Object, body.TakeHeight(84f), "", Theme.Body with { Size = 20f }, TextAlign.Centre, TextFit.Wrap);
        Rect row = body.TakeHeight(CubeSlot.Height);
        for (int i = 0; i < MaxSlots; i++)
        {
            int index = i;
            window.slots[i] = CubeSlot.Build(body.Object, row.Y, () => window.OnClick_Slot(index), () => window.OnClick_Remove(index));
        }
        window.arrow = Kit.Icon(body.Object, new Rect(0f, row.Y + 60f, 32f, 32f), "right");
        window.result = CubeSlot.Build(body.Object, row.Y);
        Rect below = body.TakeHeight(MaterialCell.Height);
        for (int i = 0; i < window.materials.Length; i++)
            window.materials[i] = MaterialCell.BuildNamed(body.Object, 0f, below.Y, MaterialWidth, window);
        body.Button("재료\r\n자동 선택", window.OnClick_AutoSelectMaterial, button => window.autoSelectButton = button);
        body.PriceButton("돌리기", eAssetType.Gold, 0, window.OnClick_Run, button => (window.button, button.AbbreviateFrom) = (button, long.MaxValue));
    }, WindowSize.Tall);

    public void Show()
    {
        isAsking = false;
        recipes = new MagicCubeData().productList;
        list.Fill(recipes.Select(recipe => recipe.Title));
        ShowProductInfo();
    }

    /// <summary>Back from a shop.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateInfo();

    void ShowProductInfo()
    {
        description.Text = Recipe.Description;
        foreach (CubeSlot slot in slots)
            slot.SetItem(null);
        Arrange();
        UpdateInfo();
    }

    /// <summary>Slots, arrow and result stand in the middle, the materials below them.</summary>
    void Arrange()
    {
        const float gap = 12f, arrowRoom = 44f, centre = 324f;
        int count = Recipe.SlotTitles.Length;
        float x = centre - ((count + 1) * (CubeSlot.Width + gap) + arrowRoom - gap) / 2f;
        for (int i = 0; i < MaxSlots; i++)
        {
            slots[i].Object.SetActive(i < count);
            if (i >= count)
                continue;
            slots[i].Title = Recipe.SlotTitles[i];
            slots[i].Object.X = x;
            x += CubeSlot.Width + gap;
        }
        arrow.Object.SetActive(count > 0);
        arrow.Object.X = x;
        result.Object.X = count > 0 ? x + arrowRoom : centre - CubeSlot.Width / 2f;
        for (int i = 0; i < materials.Length; i++)
            materials[i].Object.X = centre - (Recipe.Materials.Length * (MaterialWidth + gap) - gap) / 2f + i * (MaterialWidth + gap);
    }

    void UpdateInfo()
    {
        ItemInfo?[] placed = Placed;
        result.Title = Locale.Text("결과");
        result.SetItem(Recipe.GetResult(placed));
        if (result.Item is null)
            result.ShowPicture(Recipe.GetUnknownResultPicture(placed));
        for (int i = 0; i < materials.Length; i++)
            if (i < Recipe.Materials.Length)
                materials[i].Show(Recipe.Materials[i]);
            else
                materials[i].Hide();
        autoSelectButton.IsEnabled = Recipe.CanAutoSelect && !isAsking;
        button.ShowPrice(Recipe.BasePrice.Asset, Recipe.GetPrice(placed), isReady: () => IsComplete);
        button.Button.IsLocked = list.IsLocked = isAsking;
    }

    void OnClick_Slot(int index)
    {
        SoundManager.PlayButtonClick();
        if (isAsking)
            return;
        if (!IsOpen(index))
        {
            Toast.Show(Recipe.FirstSlotHint);
            return;
        }
        MessageBoxManager.Instance.Show(this, eMessageBoxType.CubeItemSelect, new ItemChoice("아이템 선택",
            Recipe.GetCandidates(index, Placed), Locale.Text("아이템이 인벤토리에 없습니다."), item => Place(index, item)));
    }

    void OnClick_Remove(int index)
    {
        SoundManager.PlayButtonClick();
        if (!isAsking)
            Place(index, item: null);
    }

    /// <summary>What doesn't fit beside it any more is taken out.</summary>
    void Place(int index, ItemInfo? item)
    {
        slots[index].SetItem(item);
        for (int i = index + 1; i < Recipe.SlotTitles.Length; i++)
            if (slots[i].Item is { } other && (!IsOpen(i) || !GetCandidatesWithout(i).Contains(other)))
                slots[i].SetItem(null);
        UpdateInfo();
    }

    /// <summary>Where the slots want different things, the first one decides what the others take.</summary>
    bool IsOpen(int index) => index == 0 || Recipe.CanAutoSelect || slots[0].Item is not null;

    List<ItemInfo> GetCandidatesWithout(int index)
    {
        ItemInfo?[] placed = Placed;
        placed[index] = null;
        return Recipe.GetCandidates(index, placed);
    }

    void OnClick_AutoSelectMaterial()
    {
        SoundManager.PlayButtonClick();
        List<ItemInfo> fitting = Recipe.GetCandidates(0, new ItemInfo?[Recipe.SlotTitles.Length]);
        if (fitting.Count == 0)
            Toast.Show("아이템이 인벤토리에 없습니다.");
        for (int i = 0; i < Recipe.SlotTitles.Length; i++)
            slots[i].SetItem(i < fitting.Count ? fitting[i] : null);
        UpdateInfo();
    }

    void OnClick_Run()
    {
        SoundManager.PlayButtonClick();
        if (!IsReady() || !Payment.CheckAffordable(this, Recipe.BasePrice.Asset, Recipe.GetPrice(Placed)))
            return;
        string loss = Recipe.GetLossWarning([.. Placed.OfType<ItemInfo>()]);
        if (loss.Length > 0)
            Question.Ask(loss, Spin);
        else
            Spin();
    }

    bool IsComplete => !Placed.Contains(null) && Payment.CanPay(Recipe.Materials);

    /// <summary>Tells what is missing beside the price.</summary>
    bool IsReady()
    {
        ItemInfo?[] placed = Placed;
        if (!IsComplete)
            Toast.Show(eToastMessage.NotEnoughMaterial);
        else if (!Ownership.CheckStillOwned(placed!))
            return false;
        else if (Recipe.HasRoom(placed!))
            return true;
        else
            Toast.Show(eToastMessage.FullInventory);
        return false;
    }

    void Spin()
    {
        if (Recipe.NeedsServer)
            StartRoutine(coSpin());
        else
            Make();
    }

    IEnumerator coSpin()
    {
        var connection = new ConnectionCheck();
        isAsking = true;
        UpdateInfo();
        yield return connection.coRequest();
        isAsking = false;
        UpdateInfo();
        if (connection.Succeeded)
            MessageBoxManager.Instance.Show(this, eMessageBoxType.MagicCubeProgress, new MadeItem("매직 큐브", Item: null, Duration: 3f) { Make = Make });
    }

    /// <summary>Price, materials and result change in one step, and are saved at once.</summary>
    /// <returns>Null when something is missing by now: then nothing has changed, and the player was told.</returns>
    ItemInfo? Make()
    {
        if (!IsReady())
            return null;
        ItemInfo[] placed = Placed!;
        long price = Recipe.GetPrice(placed);
        if (!DataManager.Instance.IsEnoughAsset(Recipe.BasePrice.Asset, price))
        {
            Toast.Show(eToastMessage.NotEnoughAsset);
            return null;
        }
        DataManager.Instance.UpdateAsset(Recipe.BasePrice.Asset, -price);
        Payment.TryTakePrice(caller: null, Recipe.Materials);
        ItemInfo made = Recipe.MakeResult(placed);
        ItemInfo? kept = Recipe.KeepsFirstItem ? placed[0] : null;
        InventoryUI.Instance.UpdateItemInfo();
        DataManager.Instance.SaveNow();
        ShowProductInfo();
        if (kept is not null)
            Place(0, kept);
        return made;
    }
}
