using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

public sealed partial class ItemData
{
    /// <summary>The number of pieces in a full stack of consumables.</summary>
    const int ConsumableStackSize = 50;

    readonly record struct ConsumableRow(eItemID Item, eItemQuality Grade, eConsumeType Type);

    static readonly ConsumableRow[] consumables =
    [
        new(AngleWing,                  C,  eConsumeType.Potion),
        new(OblivionBead,               A,  eConsumeType.SpecialConsumeItem),
        new(NicknameChangeScroll,       C,  eConsumeType.Potion),
    ];

    static readonly ConsumableRow[] tickets =
    [
        new(ReinforceTransferTicket,    S,  eConsumeType.SpecialConsumeItem),
        new(ReturnTicket,               S,  eConsumeType.SpecialConsumeItem),
    ];

    void AddConsumables(ConsumableRow[] rows)
    {
        foreach (ConsumableRow row in rows)
        {
            ItemInfo item = AddConsumable(row.Item, row.Grade, row.Type);
            item.tooltip = ItemTooltips.GetTooltip(row.Item);
        }
    }

    /// <summary>Adds each potion in its two grades. The <see cref="ItemInfo.upperItemID"/> of one grade is the item of the other grade.</summary>
    void AddPotions()
    {
        foreach (Potion potion in Potion.All)
        {
            AddPotion(potion.Common, C, upperItemID: potion.Rare, potion.Effect);
            AddPotion(potion.Rare, B, upperItemID: potion.Common, potion.Effect);
        }
    }

    void AddPotion(eItemID id, eItemQuality grade, eItemID upperItemID, string effect)
    {
        ItemInfo potion = AddConsumable(id, grade, eConsumeType.Potion);
        potion.upperItemID = upperItemID;
        potion.productTooltip = Locale.Text(effect, potion.GetPotionEffectPercentage());
        potion.tooltip = $"{potion.productTooltip}\r\n{Locale.Text("월드맵 던전 전투 시작 전 사용 할 수 있으며, 1회만 적용됩니다.")}";
    }

    void AddMagicScrolls()
    {
        for (eItemID id = MagicScrollSplash; id <= MagicScrollPiercing3; id++)
        {
            ItemInfo scroll = AddConsumable(id, S, eConsumeType.MagicScroll);
            var enchantedWeapon = new ItemInfo();
            enchantedWeapon.SetItemAbility(magicScrollID: id);
            scroll.tooltip = ItemTooltips.GetScrollTooltip(id, enchantedWeapon.GetItemAbilityValuePercentage());
        }
    }

    ItemInfo AddConsumable(eItemID id, eItemQuality grade, eConsumeType consumeType)
    {
        var row = new ItemInfo { itemID = id, itemQuality = grade, itemType = eItemType.Consumable, consumeType = consumeType, canDrop = false };
        AddStackable(row, ConsumableStackSize);
        return row;
    }
}
