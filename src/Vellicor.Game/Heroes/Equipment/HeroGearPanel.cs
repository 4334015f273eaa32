namespace Vellicor.Game;

/// <summary>
/// A hero with all worn items and stats. In the equipment window, the player also puts items on and takes them off here; in the information about another
/// player, it only shows them.
/// </summary>
public sealed class HeroGearPanel : Component
{
    public const float Width = 536f, Height = 326f;

    const int SlotColumns = 5;
    const float SlotSize = 72f;

    /// <summary>Distance from the left edge of a slot to the left edge of the next one.</summary>
    const float SlotPitch = 76f;

    const int StatRows = 7;
    const float StatHeight = 23.5f;

    /// <summary>The highest battle power that is written in full. A higher one is written in thousands.</summary>
    const long MaxFullBattlePower = 10_000_000;

    readonly ItemSlot[] itemSlots = new ItemSlot[(int)eEquipSlotType.Max];
    readonly (Label Name, Label Value)[] statLabels = new (Label, Label)[(int)eStatType.Max];
    HeroIcon heroIcon = null!;    // assigned by Build
    Label nameLabel = null!, battlePowerLabel = null!;

    Hero? hero;

    /// <summary>Whether the player can change the hero's gear here. Then a click on an item opens its window, and slots can have red dots.</summary>
    bool canChangeGear;

    eUserInfoType placeOfBattle;

    /// <summary>The latest result of <see cref="FindItemToUpgrade"/>, which is valid for one frame.</summary>
    ItemInfo? cachedItemToUpgrade;

    /// <summary>The number of the frame in which <see cref="cachedItemToUpgrade"/> was found.</summary>
    long cachedFrame = -1;

    public Hero? GetHero() => hero;

    /// <summary>The slot in which the hero wears an item, or null when there is no item.</summary>
    public SceneObject? FindItemSlot(ItemInfo? item) => item is null ? null : itemSlots[(int)item.equippedSlotType].Object;

    /// <param name="canChangeGear">Whether a click on an item opens its window. Otherwise, it only shows a tooltip.</param>
    public void SetHero(Hero hero, bool canChangeGear, eUserInfoType placeOfBattle)
    {
        this.hero = hero;
        this.canChangeGear = canChangeGear;
        this.placeOfBattle = placeOfBattle;
        heroIcon.Init(hero);
        nameLabel.Text = hero.GetHeroName();
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            statLabels[(int)stat].Name.Text = Util.GetStatName(stat, hero.GetJob());
        UpdateItemsAndStats();
    }

    /// <summary>Called when the hero or the worn items have changed.</summary>
    public void UpdateItemsAndStats()
    {
        if (hero is null)
            return;
        for (int slot = 0; slot < itemSlots.Length; slot++)
            itemSlots[slot].SetItem(hero.GetItem((eEquipSlotType)slot));
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            statLabels[(int)stat].Value.Text = GetAbbreviatedStat(hero, stat);

        battlePowerLabel.Text = GetBattlePowerText(hero.GetTotalBattlePower(placeOfBattle));
    }

    string GetAbbreviatedStat(Hero hero, eStatType stat) => StatData.Instance.GetStatString(stat, hero, eHeroStatType.All,
        increaseLevel: 0, factor: 1f, applyColor: false, abbreviate: true, placeOfBattle);

    /// <summary>Writes a battle power as a number. A very high one is written in thousands, with the letter "a" behind it.</summary>
    static string GetBattlePowerText(long battlePower)
    {
        if (battlePower <= MaxFullBattlePower)
            return battlePower.ToNumberFormat();

        long thousands = battlePower / 1000;
        return $"{thousands.ToNumberFormat()}a";
    }

    /// <summary>
    /// The worn item that the player should upgrade. Its slot gets a mark (a red dot). As all slots ask for this item in the same frame, it is only searched
    /// once per frame.
    /// </summary>
    ItemInfo? GetItemToUpgrade()
    {
        if (cachedFrame != World.FrameCount)
        {
            cachedFrame = World.FrameCount;
            cachedItemToUpgrade = FindItemToUpgrade();
        }
        return cachedItemToUpgrade;
    }

    /// <summary>
    /// Finds the worn item that the player should upgrade. Only one item has a red dot at a time, and none while the bag contains better gear for the hero.
    /// Heroes of other players have no red dots.
    /// </summary>
    ItemInfo? FindItemToUpgrade()
    {
        if (!canChangeGear || Advisor.Instance.ShouldEquipBetterGear(hero!))
            return null;

        IEnumerable<ItemInfo> wornItems = hero!.GetWornItems().OfType<ItemInfo>();
        return wornItems.FirstOrDefault(Advisor.Instance.IsMarkedForUpgrade);
    }

    public void EquipItem(ItemInfo item, bool updatesPanel)
    {
        hero!.EquipFromBag(item, hero.GetEquipmentSlotType(item));
        if (updatesPanel)
            UpdateItemsAndStats();
    }

    public void EquipItems(List<SelectItemInfo> itemList)
    {
        foreach (var (item, slot) in itemList)
            hero!.EquipFromBag(item, slot);
        UpdateItemsAndStats();
    }

    /// <summary>Takes an item off, and puts it into the bag.</summary>
    /// <returns>False when the bag is full. Then the hero still wears the item.</returns>
    public bool TryUnequipItem(ItemInfo item, bool updatesPanel)
    {
        bool isRemoved = hero!.UnequipIntoBag(item);
        if (updatesPanel)
            UpdateItemsAndStats();
        return isRemoved;
    }

    public static HeroGearPanel Build(SceneObject parent, float x, float y)
    {
        const float statsTop = 155f, statMarginX = 14f, statMarginY = 3f;

        // The stats in the right column have longer names.
        const float leftColumnWidth = 228f, columnGap = 20f, rightColumnX = statMarginX + leftColumnWidth + columnGap;
        const float rightColumnWidth = Width - statMarginX - rightColumnX;

        Panel panel = Kit.Panel(parent, "hero", new Rect(x, y, Width, Height));
        HeroGearPanel gearPanel = panel.Object.AddComponent<HeroGearPanel>();
        gearPanel.BuildPortrait();
        gearPanel.BuildSlots();
        Kit.NineSlice(panel.Object, new Rect(0f, statsTop, Width, Height - statsTop), "well");
        for (int i = 0; i < gearPanel.statLabels.Length; i++)
        {
            float rowY = statsTop + statMarginY + i % StatRows * StatHeight;
            bool isInLeftColumn = i < StatRows;
            gearPanel.statLabels[i] = isInLeftColumn
                ? gearPanel.AddStat(statMarginX, rowY, leftColumnWidth)
                : gearPanel.AddStat(rightColumnX, rowY, rightColumnWidth);
        }
        return gearPanel;
    }

    /// <summary>Builds the portrait on the left, with the hero's name and battle power below.</summary>
    void BuildPortrait()
    {
        const float width = 132f, portraitSize = 90f;
        var nameBox = new Rect(0f, 90f, width, 24f);
        var powerHeadingBox = new Rect(0f, 113f, width, 20f);
        var powerBox = new Rect(0f, 131f, width, 24f);

        heroIcon = Kit.Hero(Object, (width - portraitSize) / 2f, 0f, portraitSize);
        nameLabel = Kit.Label(Object, nameBox, "", Theme.RowTitle with { Size = 19f }, TextAlign.Centre);
        Kit.TranslatedLabel(Object, powerHeadingBox, "전투력", Theme.Hint with { Size = 15f }, TextAlign.Centre);
        TextStyle powerStyle = Theme.Value with { Size = 18f, Color = Theme.Gold };
        battlePowerLabel = Kit.Label(Object, powerBox, "", powerStyle, TextAlign.Centre);
    }

    void BuildSlots()
    {
        const float left = 146f;

        for (int i = 0; i < itemSlots.Length; i++)
        {
            int column = i % SlotColumns;
            int row = i / SlotColumns;
            ItemSlot slot = Kit.ItemSlot(Object, left + column * SlotPitch, row * SlotPitch, SlotSize, OnClick_Item);
            slot.MarkWhile(() => !slot.IsEmpty() && slot.GetItem() == GetItemToUpgrade());
            itemSlots[i] = slot;
        }
    }

    /// <summary>Opens the window with the item's details. If the player can't change the hero's gear here, shows a tooltip instead.</summary>
    void OnClick_Item(ItemInfo item)
    {
        if (canChangeGear)
            ItemDetails.Instance.Show(item);
        else
            ToolTip.Instance.Show(item, itemSlots[(int)item.equippedSlotType].Object, ePosDirection.Auto);
    }

    (Label Name, Label Value) AddStat(float x, float y, float width)
    {
        const float valueWidth = 62f, gap = 6f;

        var nameBox = new Rect(x, y, width - gap - valueWidth, StatHeight);
        Label name = Kit.Label(Object, nameBox, "", Theme.ValueName with { Size = 18f });
        var valueBox = new Rect(nameBox.Right + gap, y, valueWidth, StatHeight);
        Label value = Kit.Label(Object, valueBox, "", Theme.Value with { Size = 19f }, TextAlign.Right);
        return (name, value);
    }
}
