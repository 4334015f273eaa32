namespace Vellicor.Game;

/// <summary>The row of the bag's screen with the runes of the active set, the buttons for the two sets, and the price of another slot.</summary>
public sealed class RuneRow : Component
{
    const int SetCount = 2, MaxSlots = CommonDefinition.MAX_RUNE_COL_COUNT;

    /// <summary>A set of runes counts as much better than the other one if their qualities add up to more than this many times as much.</summary>
    const int MuchBetterSetRatio = 2;

    const float CellSize = 80f, Pitch = 88f, Left = 96f, Top = 580f;

    /// <summary>
    /// Two buttons for each set of runes, of which one is visible: the first while the set is active, the second while the player can switch to it.
    /// </summary>
    readonly (KitButton WhileActive, KitButton WhileInactive)[] runeSetButtons = new (KitButton, KitButton)[SetCount];

    readonly ItemSlot[] runeSlots = new ItemSlot[MaxSlots];
    KitButton buySlotButton = null!;    // assigned by Build
    Label slotPriceLabel = null!;

    /// <summary>The version number of the runes when they were shown last. Each change of the runes increases this number.</summary>
    int shownVersion = -1;

    static UserData Player => DataManager.Instance.userData;

    internal static RuneRow Build(SceneObject bag)
    {
        var root = new SceneObject("runes", bag);
        RuneRow row = root.AddComponent<RuneRow>();
        for (int set = 0; set < SetCount; set++)
            row.runeSetButtons[set] = row.BuildSetButtons(set);
        for (int i = 0; i < MaxSlots; i++)
        {
            int slot = i;
            row.runeSlots[i] = Kit.ItemSlot(root, Left + i * Pitch, Top, CellSize, rune => ItemDetails.Instance.Show(rune));
            row.runeSlots[i].EmptyTouched = OnClick_EmptySlot;
            row.runeSlots[i].MarkWhile(() => row.ShouldMarkSlot(slot));
        }
        row.BuildExpandButton();
        return row;
    }

    /// <summary>Builds the buttons for one of the two sets. A touch on the active set opens a window with the set's stats.</summary>
    (KitButton WhileActive, KitButton WhileInactive) BuildSetButtons(int set)
    {
        const float buttonLeft = 18f, buttonPitch = 42f;
        var box = new Rect(buttonLeft, Top + set * buttonPitch, 70f, 36f);

        KitButton activeSetButton = Kit.MainButton(Object, box, "", OnClick_ShowRuneStats);
        KitButton inactiveSetButton = Kit.Button(Object, box, "", () => OnClick_SwitchToSet(set));
        SetCaption(activeSetButton, set);
        SetCaption(inactiveSetButton, set);
        return (activeSetButton, inactiveSetButton);
    }

    static void SetCaption(KitButton button, int set)
    {
        button.Caption!.Text = Locale.Text("룬 {0}", set + 1);
        button.Caption.Style = button.Caption.Style with { Size = 18f };
    }

    void BuildExpandButton()
    {
        var plusBox = new Rect(26f, 10f, 28f, 28f);
        var jewelBox = new Rect(12f, 50f, 18f, 18f);
        var priceBox = new Rect(33f, 46f, 42f, 26f);

        buySlotButton = KitButton.Build(Object, new Rect(0f, Top, CellSize, CellSize), "cell empty", OnClick_BuySlot);
        SceneObject content = buySlotButton.Face;
        Kit.Icon(content, plusBox, "plus");
        Kit.Icon(content, jewelBox, Util.GetAssetAtlas(eAssetType.Jewel), Util.GetAssetSprite(eAssetType.Jewel));
        slotPriceLabel = Kit.Label(content, priceBox, "", Theme.Price with { Size = 18f });
    }

    /// <summary>Makes the next frame update the row even if no rune was added or removed. This is needed when a rune has been upgraded, for example.</summary>
    public void UpdateInNextFrame() => shownVersion = -1;

    /// <summary>Whether a slot gets a red dot, because the player should insert a rune into it, or replace or upgrade its rune.</summary>
    bool ShouldMarkSlot(int slot)
    {
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        int firstEmptySlot = runes.GetItemCount();
        if (slot > firstEmptySlot)
            return false;
        if (slot == firstEmptySlot)
            return runes.ShouldBePlaced(runes.FindUsefulRuneInBag());

        ItemInfo? rune = runeSlots[slot].GetItem();
        return runes.ShouldBeReplaced(rune) || Advisor.Instance.IsMarkedForUpgrade(rune);
    }

    protected override void OnFrame()
    {
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        if (shownVersion == runes.Version)
            return;

        shownVersion = runes.Version;
        int columnsOfOnlyRow = runes.GetTotalColCount();
        int slotCount = Math.Min(columnsOfOnlyRow, MaxSlots);
        for (int i = 0; i < MaxSlots; i++)
        {
            runeSlots[i].Object.SetActive(i < slotCount);
            runeSlots[i].SetItem(runes.GetItems().ElementAtOrDefault(i));
        }

        buySlotButton.Object.SetActive(slotCount < MaxSlots);
        buySlotButton.Object.X = Left + slotCount * Pitch;
        slotPriceLabel.Text = Player.GetAmountForExpandRuneSlot().ToNumberFormat();
        UpdateSetButtons();
    }

    /// <summary>Called when the player leaves the bag. If the set that isn't active contains much better runes than the active one, a toast says so.</summary>
    protected override void OnDeactivate()
    {
        UserRuneInventoryData runes = Player.userRuneInventoryData;
        int activeSet = runes.ShownSet;
        int otherSet = SetCount - 1 - activeSet;
        bool hasForgottenRunes = runes.GetQualityOfSet(otherSet) > MuchBetterSetRatio * runes.GetQualityOfSet(activeSet);
        if (hasForgottenRunes)
            Toast.Show("룬 {0}의 룬이 훨씬 강합니다.", otherSet + 1);
    }

    void UpdateSetButtons()
    {
        int shownSet = Player.userRuneInventoryData.ShownSet;
        for (int set = 0; set < SetCount; set++)
        {
            runeSetButtons[set].WhileActive.Object.SetActive(set == shownSet);
            runeSetButtons[set].WhileInactive.Object.SetActive(set != shownSet);
        }
    }

    static void OnClick_SwitchToSet(int set)
    {
        SoundManager.PlayButtonClick();
        Player.userRuneInventoryData.SwitchTo(set);
        RuneInventoryManager.Instance.SwapRune();
        if (HeroEquipmentUI.Instance.IsShown())
            HeroEquipmentUI.Instance.UpdateWindow();
    }

    /// <summary>Opens the details of a rune in the bag, if there is one. There the player can put it into the empty slot.</summary>
    static void OnClick_EmptySlot()
    {
        ItemInfo? rune = RuneInventoryManager.Instance.FindUsefulRuneInBag() ?? FindAnyRuneInBag();
        if (rune is null)
            return;

        SoundManager.PlayButtonClick();
        ItemDetails.Instance.Show(rune);
    }

    static ItemInfo? FindAnyRuneInBag() => InventoryManager.Instance.GetRune();

    static void OnClick_ShowRuneStats()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(InventoryUI.Instance, eWindowType.RuneStatInfo);
    }

    static void OnClick_BuySlot()
    {
        SoundManager.PlayButtonClick();
        RuneInventoryManager.Instance.AskToExpand();
    }
}
