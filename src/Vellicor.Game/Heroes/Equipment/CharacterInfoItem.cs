/*
 * Shows one hero's portrait, name, battle power, worn items and stats, and passes changes of gear
 * on to that hero. Build creates the controls once; SetHero then binds a hero and calls
 * UpdateInfo, which rereads items, stat values and power. The methods that put items on or take
 * them off need an earlier SetHero. Cells and stat labels sit in arrays whose index is the enum
 * value of the slot or stat.
 */
namespace Vellicor.Game;

/// <summary>A hero with what it wears and all its stats. Also the place where items are put on and taken off.</summary>
public sealed class CharacterInfoItem : Component
{
    public const float Width = 536f, Height = 326f;
    /// <summary>
    /// Items fill rows of five, stats fill columns of seven. Two columns hold 14 stats: index 14
    /// would start at x = 14 + 2 * 268 = 550, outside the panel's width of 536.
    /// </summary>
    const int Columns = 5, StatRows = 7;
    const float CellSize = 72f, Pitch = 76f, StatPitch = 23.5f;

    /// <summary>Up to here the battle power is written in full.</summary>
    const long LongestPower = 10_000_000;

    readonly ItemSlot[] itemSlot = new ItemSlot[(int)eEquipSlotType.Max];
    readonly (Label Name, Label Value)[] stats = new (Label, Label)[(int)eStatType.Max];
    HeroIcon icon = null!;    // bound by Build
    Label heroName = null!, battlePowerValue = null!;
    UserCharacterInfo? hero;
    bool showItemDetailInfo;
    eUserInfoType userInfoType;
    long asked = -1;

    public UserCharacterInfo? GetHero() => hero;

    /// <summary>The cell of a worn item.</summary>
    public SceneObject? FindItemSlot(ItemInfo? item) => item is null ? null : itemSlot[(int)item.equippedSlotType].Object;

    /// <param name="showItemDetailInfo">A touch on an item opens its window; without it only tells what it is.</param>
    public void SetHero(UserCharacterInfo hero, bool showItemDetailInfo, eUserInfoType userInfoType)
    {
        (this.hero, this.showItemDetailInfo, this.userInfoType) = (hero, showItemDetailInfo, userInfoType);
        icon.Init(hero);
        heroName.Text = hero.GetHeroName();
        // Names depend on the hero's job, so they are set along with the hero; UpdateInfo rewrites
        // only the values.
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            stats[(int)stat].Name.Text = Util.GetStatName(stat, hero.GetJob());
        UpdateInfo();
    }

    /// <summary>After anything about the hero or its items has changed.</summary>
    public void UpdateInfo()
    {
        if (hero is null)
            return;
        for (int slot = 0; slot < itemSlot.Length; slot++)
            itemSlot[slot].SetItem(hero.GetItem((eEquipSlotType)slot));
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            stats[(int)stat].Value.Text = StatData.Instance.GetStatString(stat, hero, eCharacterStatType.All,
                increaseLevel: 0, factor: 1f, applyColor: false, abb: true, userInfoType);
        // Exactly 10,000,000 is still written in full. Above that, only whole thousands are
        // formatted: 12,345,678 / 1000 gives 12,345, with an "a" behind it.
        long power = hero.GetTotalBattlePower(userInfoType);
        battlePowerValue.Text = power > LongestPower ? $"{(power / 1000).ToNumberFormat()}a" : power.ToNumberFormat();
    }

    /// <summary>One piece after another, and once better ones are put on: ten marks at once lead nowhere. All cells ask in the same frame.</summary>
    ItemInfo? NextToRaise
    {
        get
        {
            // Worked out once per frame and kept in the property's own field. Before the first
            // SetHero, showItemDetailInfo is false, so the condition ends before the null hero is
            // used. After a change of hero, an answer already given in this frame stays until the
            // next.
            if (asked != World.FrameCount)
                (asked, field) = (World.FrameCount, !showItemDetailInfo || Advisor.Instance.ShouldEquipBetterGear(hero!) ? null
                    : hero!.GetCharacterItemList().OfType<ItemInfo>().FirstOrDefault(Advisor.Instance.IsMarkedForUpgrade));
            return field;
        }
    }

    /// <summary>
    /// Needs a hero, which itself decides on the slot for the item. With several changes in a row,
    /// pass false for updateInfo and call UpdateInfo once at the end.
    /// </summary>
    public void SetSingleEquipItem(ItemInfo item, bool updateInfo)
    {
        hero!.EquipFromBag(item, hero.GetEquipmentSlotType(item));
        if (updateInfo)
            UpdateInfo();
    }

    public void SetAutoEquipItem(List<SelectItemInfo> itemList)
    {
        foreach (var (item, slot) in itemList)
            hero!.EquipFromBag(item, slot);
        UpdateInfo();
    }

    /// <returns>False when the bag is full.</returns>
    public bool RemoveItem(ItemInfo item, bool updateInfo)
    {
        bool isOff = hero!.UnequipIntoBag(item);
        if (updateInfo)
            UpdateInfo();
        return isOff;
    }

    public static CharacterInfoItem Build(SceneObject parent, float x, float y)
    {
        const float portraitSize = 90f, nameWidth = 124f, slotsLeft = 146f, statsTop = 155f;
        Panel panel = Kit.Panel(parent, "hero", new Rect(x, y, Width, Height));
        CharacterInfoItem made = panel.Object.AddComponent<CharacterInfoItem>();
        made.icon = Kit.Hero(panel.Object, (nameWidth - portraitSize) / 2f, 0f, portraitSize);
        made.heroName = Kit.Label(panel.Object, new Rect(0f, 90f, nameWidth, 24f), "", Theme.RowTitle with { Size = 19f }, TextAlign.Centre);
        Kit.TranslatedLabel(panel.Object, new Rect(0f, 113f, nameWidth, 20f), "전투력", Theme.Hint with { Size = 15f }, TextAlign.Centre);
        made.battlePowerValue = Kit.Label(panel.Object, new Rect(0f, 131f, nameWidth, 24f),
            "", Theme.Value with { Size = 18f, Color = Theme.Gold }, TextAlign.Centre);
        // Slot 7 is in column 7 % 5 = 2 and row 7 / 5 = 1, so at x = 146 + 2 * 76 = 298, y = 76.
        // Two rows end at 148, just above the stats at 155.
        for (int i = 0; i < made.itemSlot.Length; i++)
        {
            ItemSlot cell = made.itemSlot[i] = Kit.ItemSlot(panel.Object, slotsLeft + i % Columns * Pitch, i / Columns * Pitch, CellSize, made.OnClick_Item);
            // NextToRaise can be null, and a cell without an item would then equal it and be
            // marked.
            cell.MarkWhile(() => !cell.IsEmpty() && cell.GetItem() == made.NextToRaise);
        }
        Kit.NineSlice(panel.Object, new Rect(0f, statsTop, Width, Height - statsTop), "well");
        for (int i = 0; i < made.stats.Length; i++)
            made.stats[i] = AddStat(panel.Object, 14f + i / StatRows * (Width / 2f), statsTop + 3f + i % StatRows * StatPitch);
        return made;
    }

    void OnClick_Item(ItemInfo item)
    {
        if (showItemDetailInfo)
            InventoryUI.Instance.ShowItemInfo(item);
        else
            ToolTip.Instance.Show(item, itemSlot[(int)item.equippedSlotType].Object, ePosDirection.Auto);
    }

    /// <summary>
    /// Of the 268 - 24 = 244 units, the name gets 172 and the value the remaining 72. SetHero fills
    /// in the name, UpdateInfo the value.
    /// </summary>
    static (Label, Label) AddStat(SceneObject parent, float x, float y)
    {
        const float width = Width / 2f - 24f, nameWidth = 172f;
        return (Kit.Label(parent, new Rect(x, y, nameWidth, StatPitch), "", Theme.ValueName with { Size = 18f }),
            Kit.Label(parent, new Rect(x + nameWidth, y, width - nameWidth, StatPitch), "", Theme.Value with { Size = 19f }, TextAlign.Right));
    }
}
