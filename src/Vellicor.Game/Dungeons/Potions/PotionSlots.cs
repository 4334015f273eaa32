namespace Vellicor.Game;

/// <summary>
/// The slots in a dungeon's window into which the player puts potions. When the run starts, one piece of each potion is taken from the storage.
/// </summary>
public sealed class PotionSlots : Component
{
    public const float Height = HeadingHeight + PotionSlot.Size;

    const string NoPotions = "왕국 창고에 포션이 없습니다.";

    /// <summary>One slot for each kind of potion, because a kind can be used only once in a run.</summary>
    internal const int SlotCount = 5;

    const float HeadingHeight = 34f, SlotPitch = 84f, ButtonGap = 8f;

    readonly PotionSlot[] slots = new PotionSlot[SlotCount];

    // Build sets these fields.
    KitButton autoSelectButton = null!, emptyAllButton = null!;

    static StorageManager storage => StorageManager.Instance;

    /// <summary>Whether a run is about to start, so that the potions can't be changed any more.</summary>
    public bool IsLocked
    {
        set
        {
            autoSelectButton.IsLocked = value;
            emptyAllButton.IsLocked = value;
            foreach (PotionSlot slot in slots)
                slot.SetLocked(value);
        }
    }

    public List<ItemInfo> GetChosenPotions() => [.. slots.Select(slot => slot.ChosenPotion).OfType<ItemInfo>()];

    /// <summary>Lets the player choose a potion for a slot. The window offers the potions in the storage, without the kinds that other slots contain.</summary>
    public void ShowPotionChoice(PotionSlot slot)
    {
        List<ItemInfo> offeredPotions = storage.GetPotionItemList(excludeItemList: GetChosenPotions());
        var choice = new ItemChoice("버프 포션 선택", offeredPotions, Locale.Text(NoPotions), potion => PutIntoSlot(potion, slot))
        {
            Source = Locale.Text("연금술사 캠프"),
            GetDescription = GetEffectText,
        };
        WindowManager.Instance.Show(null, eWindowType.SelectPotionUI, choice);
    }

    void PutIntoSlot(ItemInfo potion, PotionSlot slot)
    {
        slot.SetPotion(potion);
        emptyAllButton.IsEnabled = true;
    }

    /// <summary>Fills the slots with the best potion of each kind in the storage.</summary>
    public void FillSlotsWithBestPotions()
    {
        List<ItemInfo> bestPotions = [];
        while (bestPotions.Count < SlotCount)
        {
            List<ItemInfo> remainingKindsBestFirst = storage.GetPotionItemList(excludeItemList: bestPotions);
            if (remainingKindsBestFirst.Count == 0)
                break;
            bestPotions.Add(remainingKindsBestFirst[0]);
        }
        if (bestPotions.Count == 0)
        {
            Toast.Show(NoPotions);
            return;
        }

        EmptyAllSlots();
        for (int i = 0; i < bestPotions.Count; i++)
            slots[i].SetPotion(bestPotions[i]);
        emptyAllButton.IsEnabled = true;
    }

    public void EmptyAllSlots()
    {
        foreach (PotionSlot slot in slots)
            slot.SetEmpty();
        emptyAllButton.IsEnabled = false;
    }

    /// <summary>One piece of each chosen potion. They stay in the storage until the run begins.</summary>
    public ActivePotions GetPotionsForRun() => new([.. GetChosenPotions().Select(potion => potion.Copy())]);

    internal static PotionSlots Build(SceneObject parent, Rect box)
    {
        SceneObject root = Kit.Container(parent, "potions", box);
        PotionSlots potions = root.AddComponent<PotionSlots>();

        const float gapBelowHeading = 6f;
        string heading = Phrase.WithNote(Locale.Text("버프 물약 선택"), Locale.Text("옵션"));
        Kit.Label(root, new Rect(0f, 0f, box.Width, HeadingHeight - gapBelowHeading), $"* {heading}", Theme.ValueName);
        for (int i = 0; i < SlotCount; i++)
            potions.slots[i] = PotionSlot.Build(root, i * SlotPitch, HeadingHeight, potions);

        potions.BuildButtons(box.Width);
        return potions;
    }

    /// <summary>Builds the two buttons to the right of the slots.</summary>
    void BuildButtons(float rowWidth)
    {
        const float left = SlotCount * SlotPitch + 2f;
        float buttonWidth = (rowWidth - left - ButtonGap) / 2f;
        var autoSelectBox = new Rect(left, HeadingHeight, buttonWidth, PotionSlot.Size);
        Rect emptyAllBox = autoSelectBox with { X = left + buttonWidth + ButtonGap };
        autoSelectButton = Kit.IconButton(Object, autoSelectBox, "check", "자동 선택", OnClick_AutoSelect);
        emptyAllButton = Kit.IconButton(Object, emptyAllBox, "trash", "모두 비우기", OnClick_EmptyAll);
        Kit.EqualizeSizes(autoSelectButton, emptyAllButton);
    }

    /// <summary>A text with the potion's two stats and their increase, such as "Attack, Health +70%".</summary>
    static string GetEffectText(ItemInfo potion)
    {
        Potion kind = Potion.Find(potion.itemID)!;
        string percent = Phrase.Percent(potion.GetPotionEffectPercentage());
        string firstStat = Util.GetStatName(kind.FirstStat, combineAttack: true);
        string secondStat = Util.GetStatName(kind.SecondStat, combineAttack: true);
        bool isFirstStatCooldown = kind.FirstStat == eStatType.Cooltime;
        if (!isFirstStatCooldown)
            return $"{Phrase.List(firstStat, secondStat)} +{percent}";
        string shorterCooldowns = $"{firstStat} {Phrase.CooldownReduction(potion.GetPotionEffectPercentage())}";
        string higherStat = $"{secondStat} +{percent}";
        return Phrase.List(shorterCooldowns, higherStat);
    }

    void OnClick_AutoSelect()
    {
        SoundManager.PlayButtonClick();
        FillSlotsWithBestPotions();
    }

    void OnClick_EmptyAll()
    {
        SoundManager.PlayButtonClick();
        EmptyAllSlots();
    }
}
