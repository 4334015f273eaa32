namespace Vellicor.Game;

/// <summary>
/// The places for potions in a dungeon's window. When the run starts, one piece of each is taken from the storage and works until its end.
/// </summary>
public sealed class PotionSlots : Component
{
    public const float Height = HeadingHeight + SelectPotionItem.Size;

    const string NoPotions = "왕국 창고에 포션이 없습니다.";
    const float HeadingHeight = 34f, Pitch = 84f, ButtonGap = 8f;

    /// <summary>Each effect fits once.</summary>
    const int Count = 5;

    readonly SelectPotionItem[] slots = new SelectPotionItem[Count];
    KitButton autoSelectButton = null!, emptyAllButton = null!;    // bound by Build

    static StorageManager storage => StorageManager.Instance;

    /// <summary>A run is on its way: nothing can be changed any more.</summary>
    public bool IsLocked
    {
        set
        {
            autoSelectButton.IsLocked = emptyAllButton.IsLocked = value;
            foreach (SelectPotionItem slot in slots)
                slot.SetDisable(value);
        }
    }

    public List<ItemInfo> GetSelectedItemList() => [.. slots.Select(slot => slot.GetItem()).OfType<ItemInfo>()];

    /// <summary>Offers what the storage has, without the effects that are chosen already.</summary>
    public void SetSelected(SelectPotionItem slot)
    {
        var choice = new ItemChoice("버프 포션 선택", storage.GetPotionItemList(GetSelectedItemList()), Locale.Text(NoPotions), Choose) { GetDescription = Effect };
        MessageBoxManager.Instance.Show(null, eMessageBoxType.SelectPotionUI, choice);

        void Choose(ItemInfo potion)
        {
            slot.Init(potion);
            CheckEnableEmptyAllButton();
        }
    }

    /// <summary>The best potion of each effect.</summary>
    public void SetAutoSelectPotion()
    {
        List<ItemInfo> chosen = [];
        while (chosen.Count < Count && storage.GetPotionItemList(chosen) is [var best, ..])
            chosen.Add(best);
        if (chosen.Count == 0)
        {
            Toast.Show(NoPotions);
            return;
        }
        SetEmptyAllPotion();
        for (int i = 0; i < chosen.Count; i++)
            slots[i].Init(chosen[i]);
        CheckEnableEmptyAllButton();
    }

    public void SetEmptyAllPotion()
    {
        foreach (SelectPotionItem slot in slots)
            slot.SetEmpty();
        emptyAllButton.IsEnabled = false;
    }

    /// <summary>Takes one piece of each chosen potion. The run has to follow at once.</summary>
    public ActivePotions UsePortion()
    {
        List<ItemInfo> used = [.. GetSelectedItemList().Select(potion => potion.ShallowCopy(needToReset: false))];
        foreach (ItemInfo potion in used)
            storage.ConsumeItem(potion, 1);
        return new ActivePotions(used);
    }

    internal static PotionSlots Build(SceneObject parent, Rect box)
    {
        SceneObject place = Kit.Container(parent, "potions", box);
        PotionSlots potions = place.AddComponent<PotionSlots>();
        Kit.Label(place, new Rect(0f, 0f, box.Width, HeadingHeight - 6f), $"* {Phrase.WithNote(Locale.Text("버프 물약 선택"), Locale.Text("옵션"))}", Theme.ValueName);
        for (int i = 0; i < Count; i++)
            potions.slots[i] = SelectPotionItem.Build(place, i * Pitch, HeadingHeight, potions);
        float x = Count * Pitch + 2f, width = (box.Width - x - ButtonGap) / 2f;
        potions.autoSelectButton = Kit.IconButton(place, new Rect(x, HeadingHeight, width, SelectPotionItem.Size), "check", "자동선택", potions.OnClick_AutoSelectPotion);
        potions.emptyAllButton = Kit.IconButton(place, new Rect(x + width + ButtonGap, HeadingHeight, width, SelectPotionItem.Size),
            "trash", "모두 비우기", potions.OnClick_SetEmptyAllPotion);
        Kit.EqualizeSizes(potions.autoSelectButton, potions.emptyAllButton);
        return potions;
    }

    static string Effect(ItemInfo potion)
    {
        Potion kind = Potion.Find(potion.itemID)!;
        string share = Phrase.Percent(potion.GetPortionEffectPercentage());
        // The only one that is better when it is less.
        string less = kind.First == eStatType.Cooltime ? $" -{share}" : "";
        return $"{Phrase.List(Util.GetStatName(kind.First, combineAttack: true) + less, Util.GetStatName(kind.Second, combineAttack: true))} +{share}";
    }

    void CheckEnableEmptyAllButton() => emptyAllButton.IsEnabled |= GetSelectedItemList().Count > 0;

    void OnClick_AutoSelectPotion()
    {
        SoundManager.PlayButtonClick();
        SetAutoSelectPotion();
    }

    void OnClick_SetEmptyAllPotion()
    {
        SoundManager.PlayButtonClick();
        SetEmptyAllPotion();
    }
}
