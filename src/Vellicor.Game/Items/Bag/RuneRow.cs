namespace Vellicor.Game;

/// <summary>The runes of the active set, and the choice between the two sets.</summary>
public sealed class RuneRow : Component
{
    const int MaxPlaces = CommonDefinition.MAX_RUNE_COL_COUNT;
    const float CellSize = 80f, Pitch = 88f, Left = 96f, Top = 580f;

    readonly (KitButton On, KitButton Off)[] runeSlotFrame = new (KitButton, KitButton)[2];
    readonly ItemSlot[] cells = new ItemSlot[MaxPlaces];
    KitButton expandRuneButton = null!;    // bound by Build
    Label price = null!;
    int shownVersion = -1;

    static UserData player => DataManager.Instance.userData;

    internal static RuneRow Build(SceneObject bag)
    {
        var root = new SceneObject("runes", bag);
        RuneRow row = root.AddComponent<RuneRow>();
        for (int i = 0; i < row.runeSlotFrame.Length; i++)
            row.runeSlotFrame[i] = row.BuildSetButtons(i);
        for (int i = 0; i < MaxPlaces; i++)
        {
            row.cells[i] = Kit.ItemSlot(root, Left + i * Pitch, Top, CellSize, rune => InventoryUI.Instance.ShowItemInfo(rune));
            row.cells[i].EmptyTouched = OnClick_EmptyPlace;
            int place = i;
            row.cells[i].MarkWhile(() => row.IsDue(place));
        }
        row.expandRuneButton = KitButton.Build(root, new Rect(0f, Top, CellSize, CellSize), "cell empty", OnClick_RuneInventoryColExpand);
        SceneObject face = row.expandRuneButton.Content;
        Kit.Icon(face, new Rect(26f, 10f, 28f, 28f), "plus");
        Kit.Icon(face, new Rect(12f, 50f, 18f, 18f), Util.GetAssetAtlas(eAssetType.Jewel), Util.GetAssetSprite(eAssetType.Jewel));
        row.price = Kit.Label(face, new Rect(33f, 46f, 42f, 26f), "", Theme.Price with { Size = 18f });
        return row;
    }

    /// <summary>Draws the places anew.</summary>
    public void UpdateInfo() => shownVersion = -1;

    /// <summary>The first free place is for a rune of the bag; what is worn can be raised, or makes room for a better one.</summary>
    bool IsDue(int place)
    {
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        return place == runes.GetItemCount() ? runes.ShouldBePlaced(runes.GetBetterRune())
            : runes.ShouldBeReplaced(cells[place].GetItem()) || Advisor.Instance.IsMarkedForUpgrade(cells[place].GetItem());
    }

    protected override void OnFrame()
    {
        RuneInventoryManager runes = RuneInventoryManager.Instance;
        if (shownVersion == runes.Version)
            return;
        shownVersion = runes.Version;
        int places = Math.Min(runes.GetTotalColCount(), MaxPlaces);
        for (int i = 0; i < MaxPlaces; i++)
        {
            cells[i].Object.SetActive(i < places);
            cells[i].SetItem(runes.GetItemDataList().ElementAtOrDefault(i));
        }
        expandRuneButton.Object.SetActive(places < MaxPlaces);
        expandRuneButton.Object.X = Left + places * Pitch;
        price.Text = player.GetAmountForExpandRuneSlot().ToNumberFormat();
        for (int i = 0; i < runeSlotFrame.Length; i++)
        {
            runeSlotFrame[i].On.Object.SetActive(i == player.userSaveData.activeRuneSlot);
            runeSlotFrame[i].Off.Object.SetActive(i != player.userSaveData.activeRuneSlot);
        }
    }

    /// <summary>A touch on the active set tells what it gives.</summary>
    (KitButton, KitButton) BuildSetButtons(int set)
    {
        var box = new Rect(18f, Top + set * 42f, 70f, 36f);
        KitButton on = Kit.MainButton(Object, box, "", OnClick_HelpRune), off = Kit.Button(Object, box, "", () => OnClick_RuneSlot(set));
        foreach (KitButton button in (ReadOnlySpan<KitButton>)[on, off])
        {
            button.Caption!.Text = Locale.Text("룬 {0}", set + 1);
            button.Caption.Style = button.Caption.Style with { Size = 18f };
        }
        return (on, off);
    }

    static void OnClick_RuneSlot(int set)
    {
        SoundManager.PlayButtonClick();
        player.userSaveData.activeRuneSlot = set;
        RuneInventoryManager.Instance.SwapRune();
        if (CharacterInventoryUI.Instance.IsShow())
            CharacterInventoryUI.Instance.UpdateInfo();
    }

    /// <summary>Shows the best rune that could be placed.</summary>
    static void OnClick_EmptyPlace()
    {
        if ((RuneInventoryManager.Instance.GetBetterRune() ?? InventoryManager.Instance.GetRune()) is not { } best)
            return;
        SoundManager.PlayButtonClick();
        InventoryUI.Instance.ShowItemInfo(best);
    }

    static void OnClick_HelpRune()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(InventoryUI.Instance, eMessageBoxType.RuneStatInfo);
    }

    static void OnClick_RuneInventoryColExpand()
    {
        SoundManager.PlayButtonClick();
        RuneInventoryManager.Instance.DoExpand();
    }
}
