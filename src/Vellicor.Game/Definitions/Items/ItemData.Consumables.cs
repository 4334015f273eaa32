/*
 * Creates the catalogue entries of consumables: two tables of single items, potions in pairs, and
 * magic scrolls from a range of ids. Each entry comes from AddConsumable, which has already put it
 * into itemList by the time it returns it. The callers then fill in the texts on that same object,
 * so the catalogue has them too.
 */
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

public sealed partial class ItemData
{
    const int ConsumableStackSize = 50;

    readonly record struct ConsumableDefinition(eItemID Item, eItemQuality Quality, eConsumeType Type);

    static readonly ConsumableDefinition[] consumables =
    [
        new(AngleWing,                  C,  eConsumeType.Potion),
        new(OblivionBead,               A,  eConsumeType.SpecialConsumeItem),
        new(NicknameChangeScroll,       C,  eConsumeType.Potion),
    ];

    /// <summary>
    /// Init adds these after the jewels, but the table above before the potions. Merging the two
    /// would change the order of the catalogue.
    /// </summary>
    static readonly ConsumableDefinition[] tickets =
    [
        new(ReinforceTransferTicket,    S,  eConsumeType.SpecialConsumeItem),
        new(ReturnTicket,               S,  eConsumeType.SpecialConsumeItem),
    ];

    void AddConsumables(ConsumableDefinition[] definitions)
    {
        foreach (ConsumableDefinition definition in definitions)
        {
            ItemInfo item = AddConsumable(definition.Item, definition.Quality, definition.Type);
            item.tooltip = ItemTooltips.GetTooltip(definition.Item);
        }
    }

    /// <summary>Adds a common and a rare item for each potion. In <see cref="ItemInfo.upperItemID"/>, each of the two has the id of the other one.</summary>
    void AddPotions()
    {
        foreach (Potion potion in Potion.All)
        {
            AddPotion(potion.Common, C, upperItemID: potion.Rare, potion.Effect);
            AddPotion(potion.Rare, B, upperItemID: potion.Common, potion.Effect);
        }
    }

    void AddPotion(eItemID id, eItemQuality quality, eItemID upperItemID, string effect)
    {
        ItemInfo potion = AddConsumable(id, quality, eConsumeType.Potion);
        potion.upperItemID = upperItemID;
        // This text must be set first, because the full tooltip begins with it.
        potion.productTooltip = Locale.Text(effect, potion.GetPotionEffectPercentage());
        potion.tooltip = $"{potion.productTooltip}\r\n{Locale.Text("월드맵 던전 전투 시작 전 사용할 수 있으며, 1회만 적용됩니다.")}";
    }

    void AddMagicScrolls()
    {
        // Both ends are included and each id between them gets an entry, so this range of eItemID
        // must hold nothing but scrolls.
        for (eItemID id = MagicScrollSplash; id <= MagicScrollPiercing3; id++)
        {
            ItemInfo scroll = AddConsumable(id, S, eConsumeType.MagicScroll);
            // Serves only to work out the percentage for the tooltip and never enters the
            // catalogue.
            var enchantedWeapon = new ItemInfo();
            enchantedWeapon.SetItemAbility(magicScrollID: id);
            scroll.tooltip = ItemTooltips.GetScrollTooltip(id, enchantedWeapon.GetItemAbilityPercentage());
        }
    }

    ItemInfo AddConsumable(eItemID id, eItemQuality quality, eConsumeType consumeType)
    {
        var item = new ItemInfo { itemID = id, itemQuality = quality, itemType = eItemType.Consumable, consumeType = consumeType, canDrop = false };
        AddStackable(item, ConsumableStackSize);
        return item;
    }
}
