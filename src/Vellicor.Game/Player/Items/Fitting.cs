using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>Finds what would raise a hero's battle power. Pieces are only tried on: the hero keeps what it wears.</summary>
sealed class Fitting
{
    /// <summary>Of each whole stat what the hero has, and the share by which gear from raids raises it.</summary>
    readonly double[] amounts = new double[(int)MagicDefence + 1], shares = new double[(int)MagicDefence + 1];

    UserCharacterInfo hero = null!;    // set by Begin
    ItemInfo? last;

    public void Begin(UserCharacterInfo hero)
    {
        (this.hero, last) = (hero, null);
        for (eStatType stat = Attack; stat <= MagicDefence; stat++)
        {
            double share = shares[(int)stat] = hero.GetItemSpecialAbilityValueRate(stat);
            amounts[(int)stat] = hero.GetTotalStatLongValue(stat, 0, 0f, eUserInfoType.Normal) / (1.0 + share) / hero.GradeFactor;
        }
    }

    /// <summary>Tries on the best piece for a slot; what is chosen after it has to go with it. A locked piece is never replaced.</summary>
    /// <returns>Null when nothing beats what the hero wears there.</returns>
    public ItemInfo? Fill(eEquipSlotType slot, List<ItemInfo> items)
    {
        ItemInfo? worn = hero.GetItem(slot), best = null;
        if (worn is { itemLock: true })
            return null;
        Change(worn, -1);
        double power = worn is null ? -1.0 : GetGain(worn), most = worn is null ? -1.0 : power + GetEnchantment(worn);
        foreach (ItemInfo item in items)
            if (item.equipmentable && item.CanEquipItemOnSlot(slot) && item != last && hero.CanEquipmentItem(item)
                && GetGain(item) is var gain && gain > power && gain + GetEnchantment(item) is var whole && whole > most)
                (best, most) = (item, whole);
        Change(best ?? worn, 1);
        return last = best;
    }

    /// <summary>What a piece adds in an empty slot, before the stars multiply it.</summary>
    public double GetGain(ItemInfo item)
    {
        double gain = 0.0;
        for (eStatType stat = Attack; stat <= MagicDefence; stat++)
        {
            double share = GetShare(item, stat);
            gain += item.GetWornStat(stat) * (1.0 + shares[(int)stat] + share) + amounts[(int)stat] * share;
        }
        return gain;
    }

    /// <summary>The battle power leaves out by how much an enchanted weapon raises the attack. Nobody shall lose that for a little power.</summary>
    double GetEnchantment(ItemInfo item) => item.HasAbilityItem()
        ? (amounts[(int)Attack] + item.GetWornStat(Attack)) * (1.0 + shares[(int)Attack] + GetShare(item, Attack)) * item.GetItemAbilityValueFactor() : 0.0;

    void Change(ItemInfo? item, int sign)
    {
        for (eStatType stat = Attack; item is not null && stat <= MagicDefence; stat++)
        {
            amounts[(int)stat] += sign * item.GetWornStat(stat);
            shares[(int)stat] += sign * GetShare(item, stat);
        }
    }

    static double GetShare(ItemInfo item, eStatType stat) => item.GetItemSpecialAbilityValueRate(UserCharacterInfo.RaisingAbilities[stat]);
}
