/*
 * Resolves a sprite name to a picture in up to three steps. A fixed table translates names into
 * keys of the picture book, which have a group before the slash, such as "Icon/" or "Kit/". Names
 * outside the table go to the job icons and, if these have no match, to the unit portraits. The
 * table is filled once and then only read, so a lookup changes nothing here.
 */
namespace Vellicor.Art;

/// <summary>
/// The pictures for the sprite names of the atlas "UIIcon". The game uses these names for the icons of currencies, flags, buildings and the like.
/// </summary>
static class UIIcons
{
    /// <summary>
    /// Keys must match exactly, including case, because the comparer is ordinal. Several keys may
    /// share one picture, as "hand" and "hand_touch1" do. A key written twice would raise no error,
    /// because these initialisers assign through the indexer: the later entry would silently
    /// replace the earlier one.
    /// </summary>
    static readonly Dictionary<string, string> pictureNames = new(StringComparer.Ordinal)
    {
        // Currencies, tickets and bonuses.
        ["icon_gem1"] = "Icon/jewel",
        ["icon_gold1"] = "Icon/gold",
        ["icon_silver"] = "Icon/silver",
        ["rebirth_point"] = "Icon/rebirth",
        ["dungeon_ticket"] = "Icon/ticket dungeon",
        ["pvp_ticket"] = "Icon/ticket battle",
        ["reset_ticket"] = "Icon/ticket reset",
        ["honor"] = "Icon/honour",
        ["speed2x_icon"] = "Icon/speed",
        ["x2gold_pvp"] = "Icon/double coins",

        // Weapons and armour.
        ["ability_sword"] = "Icon/sword",
        ["ability_bow"] = "Icon/bow",
        ["ability_staff"] = "Icon/staff",
        ["icon_item_armor_cloth"] = "Icon/armour cloth",
        ["icon_item_armor_leather"] = "Icon/armour leather",
        ["icon_item_armor_chain"] = "Icon/armour chain",
        ["icon_item_armor_plate"] = "Icon/armour",

        // Frames and buttons that change with their state.
        ["quality_c"] = "Kit/cell C",
        ["quality_b"] = "Kit/cell B",
        ["quality_a"] = "Kit/cell A",
        ["quality_s"] = "Kit/cell S",
        ["icon_x2"] = "Icon/speed 2",
        ["icon_x3"] = "Icon/speed 3",

        // Quest marks, hands, chests, flags and ranks.
        ["quest"] = "Kit/quest mark",
        ["quest_reward"] = "Kit/reward mark",
        ["hand"] = "Icon/hand",
        ["hand_touch1"] = "Icon/hand",
        ["hand_touch2"] = "Icon/hand tap",
        ["stage_chast_1"] = "Icon/chest",
        ["stage_chast_2"] = "Icon/chest open",
        ["stage_chast_3"] = "Icon/chest gold",
        ["stage_chast_4"] = "Icon/chest jewel",
        ["stage_chast_5"] = "Icon/chest silver",
        ["flag01"] = "Icon/flag",
        ["flag02"] = "Icon/flag red",
        ["flag03"] = "Icon/flag green",
        ["flag04"] = "Icon/flag gold",
        ["pvp_mark_02"] = "Icon/swords",
        ["1"] = "Icon/rank 1",
        ["2"] = "Icon/rank 2",
        ["3"] = "Icon/rank 3",
        ["4"] = "Icon/rank 4",
        ["5"] = "Icon/rank 5",
        ["6"] = "Icon/rank 6",
        ["7"] = "Icon/rank 7",
        ["8"] = "Icon/rank 8",
        ["9"] = "Icon/rank 9",
        ["10"] = "Icon/rank 10",

        // World map.
        ["foresticon"] = "Icon/tree",
        ["iceicon"] = "Icon/snow",
        ["hellicon"] = "Icon/fire",
        ["region_flag_blue"] = "Icon/flag",
        ["region_flag_gray"] = "Icon/flag grey",
        ["world_island_button"] = "Icon/island",
        ["world_island_button_x"] = "Icon/island closed",
        ["boss1"] = "Portrait/Ancientdragon",
        ["boss2"] = "Portrait/Golddragon",
        ["worker"] = "Icon/hammer",
        ["logger"] = "Icon/axe",
        ["gardener"] = "Icon/watering can",
        ["miner"] = "Icon/pickaxe bronze",
        ["miner2"] = "Icon/pickaxe",
        ["miner3"] = "Icon/pickaxe gold",

        // Icons of the magic cube, of guild research and of the store.
        ["cube_product_1"] = "ItemIcon/2jewel3",
        ["guild_master1"] = "Icon/chest gold",
        ["guild_master2"] = "Icon/auto sell",
        ["guild_master3"] = "Icon/level up",
        ["guild_master4"] = "ItemIcon/pig_b_01",
        ["guild_master5"] = "Icon/clock",
        ["guild_master6"] = "Icon/magic",
        ["guild_master7"] = "Icon/cube",
        ["guild_master8"] = "Icon/ticket dungeon",
        ["guild_master9"] = "Icon/ticket battle",
        ["world1"] = "Icon/stage defence",
        ["world2"] = "Icon/stage magic defence",
        ["world3"] = "Icon/stage vitality",
        ["world4"] = "Icon/stage attack",
        ["stage1"] = "Icon/dungeon defence",
        ["stage2"] = "Icon/dungeon magic defence",
        ["stage3"] = "Icon/dungeon vitality",
        ["stage4"] = "Icon/dungeon attack",
        ["scroll_randombox"] = "ShopIcon/chest_random_scroll",
        ["bannerkr"] = "Kit/sale banner",
        ["bannerjp"] = "Kit/sale banner",
        ["bannerde"] = "Kit/sale banner",
        ["bannerbr"] = "Kit/sale banner",
        ["banneren"] = "Kit/sale banner",
    };

    /// <summary>
    /// Joins the table's keys and the names of the job icons without removing duplicates. Names
    /// that only the unit portraits know are not listed, although Find resolves them too, so this
    /// is not a full list of what Find accepts.
    /// </summary>
    public static IEnumerable<string> Names => pictureNames.Keys.Concat(JobIcons.Names);

    /// <summary>
    /// The order of the sources decides which picture wins when a name is known to more than one of
    /// them: the table, then job icons, then unit portraits. The result is null if none has the
    /// name.
    /// </summary>
    [Pictures("UIIcon")]
    public static Picture? Find(string name)
    {
        // A name in the table is settled here. If the picture book has nothing under the
        // translated key, the result is null and the other sources aren't asked. For example,
        // "boss1" becomes "Portrait/Ancientdragon" and never reaches the unit portraits.
        if (pictureNames.TryGetValue(name, out string? pictureName))
            return PictureBook.Find(pictureName);
        // The portraits come last and ignore case, unlike the table, so a unit's name in lower
        // case still finds its portrait here.
        return JobIcons.Find(name) ?? UnitPortraits.Find(name);
    }
}
