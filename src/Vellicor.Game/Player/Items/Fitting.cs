using static Vellicor.Game.eEquipSlotType;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>Finds what would raise a hero's battle power. Pieces are only tried on: the hero keeps what it wears.</summary>
sealed class Fitting
{
    /// <summary>Of two equal pieces neither is better by so little: they would be changed without end.</summary>
    const double Rounding = 1e-9;

    /// <summary>Of each whole stat what the hero has, and the share by which gear from raids raises it.</summary>
    readonly double[] amounts = new double[(int)MagicDefence + 1], shares = new double[(int)MagicDefence + 1];

    /// <summary>With what is tried on, before the stars multiply it.</summary>
    public double Power => amounts.Zip(shares, (amount, share) => amount * (1.0 + share)).Sum();

    /// <summary>To compare with what is tried on later.</summary>
    public (double Power, bool IsArmed) Strength => (Power, worn[(int)Weapon] is not null);

    /// <summary>What is tried on.</summary>
    readonly ItemInfo?[] worn = new ItemInfo?[(int)eEquipSlotType.Max];

    UserCharacterInfo hero = null!;    // set by Begin

    public Fitting Begin(UserCharacterInfo hero)
    {
        this.hero = hero;
        hero.GetCharacterItemList().CopyTo(worn, 0);
        for (eStatType stat = Attack; stat <= MagicDefence; stat++)
        {
            double share = shares[(int)stat] = hero.GetItemSpecialAbilityValueRate(stat);
            amounts[(int)stat] = hero.GetTotalStatLongValue(stat, 0, 0f, eUserInfoType.Normal) / (1.0 + share) / hero.GradeFactor;
        }
        return this;
    }

    /// <returns>Whether a slot could be filled better.</returns>
    public bool FillAny(List<ItemInfo> items)
    {
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            if (Fill(slot, items))
                return true;
        return false;
    }

    /// <summary>With this piece besides, the hero would be clearly stronger.</summary>
    public bool IsWorth(ItemInfo item)
    {
        var before = Strength;
        return FillAny([item]) && IsClearlyAbove(before);
    }

    /// <summary>Nearly each find adds a little. That can wait for more, but a first weapon can't: beside good armour it adds little, too, and no boss falls without it.</summary>
    public bool IsClearlyAbove((double Power, bool IsArmed) before) =>
        Strength.IsArmed && !before.IsArmed || Power >= before.Power * (1.0 + 1.0 / UserCharacterInfo.LeastPart);

    /// <summary>Each piece changes what the others are worth, so all slots are tried until none can be filled better.</summary>
    /// <returns>What the hero should put on. Each item names its slot.</returns>
    public List<ItemInfo> FillAll(List<ItemInfo> items)
    {
        List<ItemInfo> all = [.. worn.OfType<ItemInfo>(), .. items];    // of equal ones, the hero's own stays
        while (FillAny(all)) { }
        // A ring that stays on keeps its finger.
        if (worn[(int)Ring1] is { } first && first == hero.GetItem(Ring2) || worn[(int)Ring2] is { } second && second == hero.GetItem(Ring1))
            (worn[(int)Ring1], worn[(int)Ring2]) = (worn[(int)Ring2], worn[(int)Ring1]);
        List<ItemInfo> chosen = [];
        for (eEquipSlotType slot = 0; slot < eEquipSlotType.Max; slot++)
            if (worn[(int)slot] is { } item && item != hero.GetItem(slot))
            {
                item.toEquipSlotType = slot;
                chosen.Add(item);
            }
        return chosen;
    }

    /// <summary>Tries on the best piece for a slot. A locked piece is never replaced.</summary>
    /// <returns>False when nothing beats what is worn there.</returns>
    bool Fill(eEquipSlotType slot, List<ItemInfo> items)
    {
        if (hero.GetItem(slot) is { itemLock: true })
            return false;
        ItemInfo? old = worn[(int)slot], best = null;
        Change(old, -1);
        double power = old is null ? -1.0 : GetGain(old) * (1.0 + Rounding), most = old is null ? -1.0 : power + GetEnchantment(old);
        foreach (ItemInfo item in items)
            if (item.equipmentable && item.CanEquipItemOnSlot(slot) && hero.CanEquipmentItem(item)
                && GetGain(item) is var gain && gain > power && gain + GetEnchantment(item) is var whole && whole > most && !worn.Contains(item))
                (best, most) = (item, whole);
        Change(best ?? old, 1);
        worn[(int)slot] = best ?? old;
        return best is not null;
    }

    /// <summary>What a piece adds in an empty slot, before the stars multiply it.</summary>
    double GetGain(ItemInfo item)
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
