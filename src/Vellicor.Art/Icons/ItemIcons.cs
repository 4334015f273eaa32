/*
 * Turns the sprite name of an item into the picture of its icon, so that variations need no table
 * entry of their own. FindLook reads a name in steps: an exact match in singleItems, then an
 * ending for reinforced or transparent items, then the prefix of a jewel of quality S, and last a
 * quality digit after the name of some equipment. Endings and the prefix are cut off and the rest
 * goes back into FindLook, so they can be combined, and each step changes the look that comes
 * back. Find then lets the ItemLook create the picture. A name that no step resolves gives null.
 */
using SkiaSharp;
using static Vellicor.Art.ItemQuality;

namespace Vellicor.Art;

/// <summary>The icons of all items, by the names of their sprites.</summary>
static class ItemIcons
{
    /// <summary>
    /// Equipment whose icon exists in every quality. The number of the <see cref="ItemQuality"/> follows the name: "sword1" is a sword of quality C, and
    /// "sword6" is a sword from a raid.
    /// </summary>
    static readonly (string Name, string Sketch, string Variables)[] equipmentInAllQualities =
    [
        ("sword",             "item/sword",         ""),
        ("assassinsword",     "item/dagger",        ""),
        ("bow",               "item/bow",           ""),
        ("staff",             "item/staff",         ""),
        ("Mage Hat",          "item/hat-cloth",     "body=cloth"),
        ("Warrior Hat_",      "item/hat-leather",   "body=leather"),
        ("Light Helm_",       "item/hat-chain",     "body=metal"),
        ("metal helm",        "item/hat-plate",     "body=metal"),
        ("Mage Robe_",        "item/armor-cloth",   "body=cloth"),
        ("Light Armor_",      "item/armor-leather", "body=leather"),
        ("Heavy Armor_",      "item/armor-chain",   "body=metal"),
        ("metal chest plate", "item/armor-plate",   "body=metal"),
        ("Mage Pants_",       "item/pants-cloth",   "body=cloth"),
        ("Light Pants_",      "item/pants-leather", "body=leather"),
        ("Heavy Legging_",    "item/pants-chain",   "body=metal"),
        ("metal pants",       "item/pants-plate",   "body=metal"),
        ("Mage Shoe_",        "item/boots-cloth",   "body=cloth"),
        ("Light Boot_",       "item/boots-leather", "body=leather"),
        ("Heavy Boots_",      "item/boots-chain",   "body=metal"),
        ("metal boots",       "item/boots-plate",   "body=metal"),
        ("Mage Glove_",       "item/glove-cloth",   "body=cloth"),
        ("Leather Glove_",    "item/glove-leather", "body=leather"),
        ("Heavy Glove_",      "item/glove-chain",   "body=metal"),
        ("metal glove",       "item/glove-plate",   "body=metal"),
        ("necklace_mage",     "item/necklace",      "mage gem=#5b9bff"),
        ("necklace_hunter",   "item/necklace",      "hunter gem=#6fd86a"),
        ("necklace_dealer",   "item/necklace",      "warrior gem=#ff5a4c"),
        ("trinket_mage",      "item/trinket",       "body=cloth mage gem=#5b9bff"),
        ("trinket_hunter",    "item/trinket",       "body=leather hunter gem=#6fd86a"),
        ("trinket_dealer",    "item/trinket",       "body=cloth warrior gem=#ff5a4c"),
        ("trinket_tanker",    "item/trinket",       "body=metal tank gem=#ffb63c"),
        ("ring_mage",         "item/ring",          "mage gem=#5b9bff"),
        ("ring_hunter",       "item/ring",          "hunter gem=#6fd86a"),
        ("ring_dealer",       "item/ring",          "warrior gem=#ff5a4c"),
        ("ring_tanker",       "item/ring",          "tank gem=#ffb63c"),
    ];

    /// <summary>Items with an icon of their own, by the full name of the sprite.</summary>
    static readonly Dictionary<string, ItemLook> singleItems = new(StringComparer.Ordinal)
    {
        // Equipment of the dungeons and the raid.
        ["excalibur"] = new("item/sword", Dungeon, "metal=#fff2c0"),
        ["sunstaff"] = new("item/staff", Dungeon),
        ["raid_cloth_hat"] = new("item/hat-cloth", Raid, "body=cloth"),
        ["raid_leather_hat"] = new("item/hat-leather", Raid, "body=leather"),
        ["raid_chain_hat"] = new("item/hat-chain", Raid, "body=metal"),
        ["raid_plate_hat"] = new("item/hat-plate", Raid, "body=metal"),
        ["raid_cloth_armor"] = new("item/armor-cloth", Raid, "body=cloth"),
        ["raid_leather_armor"] = new("item/armor-leather", Raid, "body=leather"),
        ["raid_chain_armor"] = new("item/armor-chain", Raid, "body=metal"),
        ["raid_plate_armor"] = new("item/armor-plate", Raid, "body=metal"),
        ["raid_cloth_pants"] = new("item/pants-cloth", Raid, "body=cloth"),
        ["raid_leather_pants"] = new("item/pants-leather", Raid, "body=leather"),
        ["raid_chain_pants"] = new("item/pants-chain", Raid, "body=metal"),
        ["raid_plate_pants"] = new("item/pants-plate", Raid, "body=metal"),
        ["raid_cloth_boots"] = new("item/boots-cloth", Raid, "body=cloth"),
        ["raid_leather_boots"] = new("item/boots-leather", Raid, "body=leather"),
        ["raid_chain_boots"] = new("item/boots-chain", Raid, "body=metal"),
        ["raid_plate_boots"] = new("item/boots-plate", Raid, "body=metal"),
        ["raid_cloth_glove"] = new("item/glove-cloth", Raid, "body=cloth"),
        ["raid_leather_glove"] = new("item/glove-leather", Raid, "body=leather"),
        ["raid_plate_glove"] = new("item/glove-plate", Raid, "body=metal"),

        // Runes and jewels.
        ["Ruin Stone_02"] = new("goods/rune", B),
        ["Ruin Stone_00"] = new("goods/rune", A, "gem=#ffdb3c"),
        ["Ruin Stone_03"] = new("goods/rune", S, "gem=#d88cff"),
        ["jewel1"] = new("goods/jewel", A, "gem=#5fd06a"),
        ["jewel2"] = new("goods/jewel", A, "gem=#4f8cf0"),
        ["jewel3"] = new("goods/jewel", A, "gem=#a866f0"),
        ["jewel4"] = new("goods/jewel", A, "gem=#4fd6d6"),
        ["jewel5"] = new("goods/jewel", A, "gem=#f0483c"),
        ["jewel6"] = new("goods/jewel", A, "gem=#ff9440"),
        ["jewel7"] = new("goods/jewel", A, "gem=#ffd23c"),
        ["jewel8"] = new("goods/jewel", A, "gem=#ff7ab8"),
        ["blessing_jewel"] = new("goods/jewel-blessed", A, "gem=#7fd8ff"),
        ["ReinforcedBlessingJewel"] = new("goods/jewel-blessed", S, "gem=#ff8ad0"),
        ["element(water)_b_01"] = new("goods/bead", S, "gem=#5a8cf0"),
        ["oblivion_bead"] = new("goods/bead", S, "gem=#5a8cf0"),

        // Materials, most of them in three or four qualities.
        ["essence_c"] = new("goods/essence", C, "gem=#b8bccc"),
        ["essence_b"] = new("goods/essence", B),
        ["essence_a"] = new("goods/essence", A, "gem=#ffc83c"),
        ["essence_s"] = new("goods/essence", S, "gem=#c678ff"),
        ["metal_c"] = new("goods/ingot", C),
        ["metal_b"] = new("goods/ingot", B),
        ["metal_a"] = new("goods/ingot", A, "metal=gold"),
        ["metal_s"] = new("goods/ingot", S),
        ["linen_c"] = new("goods/fabric", C),
        ["linen_b"] = new("goods/fabric", B),
        ["linen_a"] = new("goods/fabric", A),
        ["linen_s"] = new("goods/fabric", S),
        ["panel_c"] = new("goods/panel", C),
        ["panel_b"] = new("goods/panel", B),
        ["panel_a"] = new("goods/panel", A, "metal=gold trim=crimson"),
        ["panel_s"] = new("goods/panel", S),
        ["powder_c"] = new("goods/powder", C, "gem=#8d93a8"),
        ["powder_b"] = new("goods/powder", B, "gem=#cfd8e6"),
        ["powder_a"] = new("goods/powder", A, "gem=#ffc83c"),
        ["powder_s"] = new("goods/powder", S),
        ["synthesismaterial_c"] = new("goods/flask", C, "gem=#9aa0b8"),
        ["synthesismaterial_b"] = new("goods/flask", B),
        ["synthesismaterial_a"] = new("goods/flask", A, "gem=#ffb63c"),
        ["runestone_c"] = new("goods/stone-up", C, "gem=#c8ccd8"),
        ["runestone_b"] = new("goods/stone-up", B),
        ["runestone_a"] = new("goods/stone-up", A, "gem=#ffc83c"),
        ["rubypiece"] = new("goods/shard", A, "gem=#e8384a"),
        ["dimondpiece"] = new("goods/shard", S, "gem=#bfeaff"),
        ["reinforced_metal_s"] = new("goods/ingot", Dungeon),
        ["reinforced_linen_s"] = new("goods/fabric", Dungeon),
        ["reinforced_panel_s"] = new("goods/panel", Dungeon),
        ["reinforced_powder_s"] = new("goods/powder", Dungeon, "gem=#ff9a5a"),
        ["reinforced_dimondpiece"] = new("goods/shard", Dungeon, "gem=#ffb0d8"),

        // What monsters leave behind.
        ["strange_egg"] = new("goods/egg", B),
        ["magic_flower"] = new("goods/flower", A, "gem=#5be6ff"),
        ["0033_runestone_64"] = new("goods/rune-old", S, "gem=#7fe8d0"),
        ["bn_006"] = new("goods/tooth", B),
        ["dragon_wing"] = new("goods/wing", A),
        ["angel_wing"] = new("goods/angel-wing", A),
        ["dragon_heart"] = new("goods/heart", S),
        ["bottlel_b_01"] = new("goods/potion", B, "gem=#8c3cc8"),
        ["Large Potion_03"] = new("goods/potion-large", A, "gem=#5a1a2a"),
        ["SpritDead"] = new("goods/spirit", S, "gem=#a8e8e0"),
        ["s_046"] = new("goods/fish", S),
        ["s_013"] = new("goods/dragon-eye", S),
        ["J_08"] = new("goods/bead", S, "gem=#a0e8c8"),
        ["s_118"] = new("goods/flame", S),
        ["s_057"] = new("goods/cluster", S, "gem=#8cd8ff"),
        ["3"] = new("goods/cluster", S, "gem=#d060f0"),
        ["sk_f_12"] = new("goods/ore", S, "gem=#6a3aa0"),
        ["fruit"] = new("goods/fruit", S),

        // Potions: five kinds, weak and strong.
        ["icon_potion_a1"] = new("goods/potion", B, "gem=#f0483c"),
        ["icon_potion_a2"] = new("goods/potion", B, "gem=#5fd06a"),
        ["icon_potion_a3"] = new("goods/potion", B, "gem=#ffc83c"),
        ["icon_potion_a4"] = new("goods/potion", B, "gem=#ff8c3c"),
        ["icon_potion_a5"] = new("goods/potion", B, "gem=#5b9bff"),
        ["icon_potion_b1"] = new("goods/potion-large", A, "gem=#f0483c"),
        ["icon_potion_b2"] = new("goods/potion-large", A, "gem=#5fd06a"),
        ["icon_potion_b3"] = new("goods/potion-large", A, "gem=#ffc83c"),
        ["icon_potion_b4"] = new("goods/potion-large", A, "gem=#ff8c3c"),
        ["icon_potion_b5"] = new("goods/potion-large", A, "gem=#5b9bff"),

        // What workers gather and what is made of it.
        ["icon_flower1"] = new("goods/flower", B, "gem=#b07af0"),
        ["icon_flower2"] = new("goods/rose", B, "gem=#e8384a"),
        ["icon_flower3"] = new("goods/herb", B, "gem=#7fe07a"),
        ["icon_flower4"] = new("goods/sunflower", B, "gem=#ffc83c"),
        ["icon_flower5"] = new("goods/rose", A, "gem=#ffb078"),
        ["icon_lumber1"] = new("goods/branch", C),
        ["icon_lumber2"] = new("goods/lumber", B),
        ["icon_lumber3"] = new("goods/lumber-magic", A, "gem=#7fe8ff"),
        ["soul_powder"] = new("goods/pouch", S, "gem=#8ce8f0"),
        ["soul_powder_t"] = new("goods/pouch", A, "gem=#8ce8f0"),
        ["elementium_ore"] = new("goods/ore", B, "gem=#7fe07a"),
        ["itanium_ore"] = new("goods/ore", A, "gem=#ffb63c"),
        ["titanium_ore"] = new("goods/ore", S, "gem=#d8e4f4"),
        ["sapphire_ore"] = new("goods/ore", S, "gem=#3c7cff"),
        ["mount_essence"] = new("goods/mountain", A, "gem=#7fe8d0"),
        ["MagicPowder"] = new("goods/pouch", A, "gem=#d07af0"),
        ["SmudgedCrystal"] = new("goods/cluster", B, "gem=#8a8468"),
        ["PurifiedCrystal"] = new("goods/cluster", A, "gem=#d8f4ff"),
        ["IceCrystal"] = new("goods/shard", A, "gem=#5a5480"),
        ["BrilliantIceCrystal"] = new("goods/shard", S, "gem=#8a7af0"),
        ["MagicStone"] = new("goods/stone-up", S, "gem=#5be6ff"),

        // Tickets and scrolls.
        ["reinforce_transfer_ticket"] = new("goods/ticket", S, "up gem=amber"),
        ["return_ticket"] = new("goods/ticket", S, "back gem=#5b9bff"),
        ["nickname_scroll"] = new("goods/scroll", B, "gem=#6fd86a"),
        ["scroll_splash1"] = new("goods/scroll", C, "gem=#f0483c"),
        ["scroll_splash2"] = new("goods/scroll", A, "gem=#f0483c"),
        ["scroll_splash3"] = new("goods/scroll", S, "gem=#f0483c"),
        ["scroll_frozen1"] = new("goods/scroll", C, "gem=#4f9cf0"),
        ["scroll_frozen2"] = new("goods/scroll", A, "gem=#4f9cf0"),
        ["scroll_frozen3"] = new("goods/scroll", S, "gem=#4f9cf0"),
        ["scroll_piercing1"] = new("goods/scroll", C, "gem=#f0b020"),
        ["scroll_piercing2"] = new("goods/scroll", A, "gem=#f0b020"),
        ["scroll_piercing3"] = new("goods/scroll", S, "gem=#f0b020"),
        ["scroll_ancient"] = new("goods/parchment", S),

        // Artifacts.
        ["y_nn03"] = new("goods/parchment", B),
        ["book_cl_b_01"] = new("goods/book", B, "body=forest"),
        ["earring_b_01"] = new("goods/clock", A),
        ["pig_b_01"] = new("goods/pig", B),
        ["rc_b_02"] = new("goods/scroll", A, "gem=#5be6ff"),
        ["0062_bag_64"] = new("goods/backpack", A),
        ["new_sword4"] = new("item/sword", A, "metal=#c8e0b0 gem=#5fd06a"),
        ["sample_bow4"] = new("item/bow", A, "wood=teal"),
        ["Wand2_2"] = new("item/staff", A, "gem=#5b9bff"),
        ["0053_dash_64"] = new("goods/boot-wing", A, "body=leather"),
        ["golden_fishing_needle"] = new("goods/hook", A),
        ["book_b_03"] = new("goods/book", A, "body=crimson"),
    };

    /// <summary>Endings of the names of reinforced items, and the colour in which these items shine.</summary>
    static readonly (string NameEnding, SKColor Halo)[] halosOfReinforcedItems = [("_s30", Color.FromHex("ffb030")), ("_s50", Color.FromHex("ff3c30"))];

    /// <summary>
    /// Marks a half-transparent icon, as in "sword3_a". Some ordinary names end in the same way,
    /// such as "essence_a" and "metal_a", where the letter belongs to the item itself. FindLook
    /// must therefore try singleItems before it cuts this ending off.
    /// </summary>
    const string TransparentEnding = "_a";
    /// <summary>
    /// ItemLook multiplies the opacity of the halo by this value too, so 0.75 becomes 0.45. Because
    /// the value is not exactly 1, the sparkles of quality S and better are also left out.
    /// </summary>
    const float TransparentOpacity = 0.6f;

    /// <summary>The beginning of the icon's name for a jewel of quality S: "2jewel1" is the icon of such a jewel, "jewel1" that of an ordinary one.</summary>
    const string QualitySPrefix = "2";

    /// <summary>
    /// All names of icons, except those of reinforced items, half-transparent items and jewels of quality S, whose icons are derived from these.
    /// </summary>
    public static IEnumerable<string> Names
    {
        // Each access builds a new lazy query, and the names are put together only while a caller
        // enumerates it. A new row in either table shows up here without further work.
        get
        {
            // Pairs each row with each of the six qualities, so 35 rows give 210 names, such as
            // "bow1" to "bow6". The cast to int is needed: without it the name would be "bowC",
            // which FindLookByQualityDigit cannot read. That method reads one character only, so
            // the number of a quality must stay below 10.
            IEnumerable<string> equipmentNames =
                from equipment in equipmentInAllQualities
                from quality in Enum.GetValues<ItemQuality>()
                select equipment.Name + (int)quality;
            // Concat does not remove duplicates. A key of singleItems that equals a piece of
            // equipment with its digit, such as "bow4", would be listed twice, and FindLook would
            // return the single item for both.
            return singleItems.Keys.Concat(equipmentNames);
        }
    }

    /// <summary>
    /// Other icons refer to these pictures with the prefix "ItemIcon/", as ShopIcons does with
    /// "ItemIcon/sword3". An unknown name gives null instead of an exception, and callers have to
    /// deal with that. The look is worked out again on each call, as no result is kept here.
    /// </summary>
    [Pictures("ItemIcon")]
    public static Picture? Find(string name) => FindLook(name)?.CreatePicture();

    /// <summary>
    /// The order of the steps matters, because the first one that fits decides the result, even if
    /// that result is null. Each recursive call gets a shorter name, so the recursion ends. For
    /// example, "sword4_s30_a" loses "_a", then "_s30", and "sword4" is found by its digit. On the
    /// way back the look first gets the orange halo and then the opacity of 0.6.
    /// </summary>
    static ItemLook? FindLook(string name)
    {
        // The exact match must come first, since keys of this table can look like derived names.
        // "metal_a" would otherwise lose its ending and leave "metal", which is no item, and "3"
        // would be read as a quality digit without equipment before it.
        if (singleItems.TryGetValue(name, out ItemLook? singleItem))
            return singleItem;
        // This must run before the quality digit is read: "sword4_s30" ends with "0", which is no
        // quality, so the last step would return null. The halo is stored for items of lower
        // quality too, but ItemLook draws it only from quality S upwards. "sword3_s30" therefore
        // looks the same as "sword3". If a name carried both endings, the outer one would win,
        // because its change is applied last.
        foreach ((string ending, SKColor halo) in halosOfReinforcedItems)
            if (name.EndsWith(ending, StringComparison.Ordinal))
                return FindChangedLook(name[..^ending.Length], look => look with { Halo = halo });
        // The remaining name may still carry an ending for a reinforced item or the prefix of a
        // jewel. The recursive call resolves those, and the opacity is added to whatever look it
        // returns. A name that consists of this ending alone leaves an empty string, which
        // FindLookByQualityDigit has to handle.
        if (name.EndsWith(TransparentEnding, StringComparison.Ordinal))
            return FindChangedLook(name[..^TransparentEnding.Length], look => look with { Opacity = TransparentOpacity });
        // The word "jewel" is part of the test, so that a different name that begins with "2" is
        // not cut by mistake. The comparison is ordinal and therefore depends on upper and lower
        // case.
        bool isJewelOfQualityS = name.StartsWith(QualitySPrefix + "jewel", StringComparison.Ordinal);
        // Only the "2" is removed, so "2jewel5" is looked up as "jewel5" and keeps its gem colour
        // #f0483c. "2jewel9" becomes "jewel9", which is neither a single item nor equipment, so
        // the result is null.
        if (isJewelOfQualityS)
            return FindJewelOfQualityS(ordinaryJewelName: name[QualitySPrefix.Length..]);
        // By now the name has no ending or prefix left to remove, so it is either equipment with a
        // quality digit or unknown.
        return FindLookByQualityDigit(name);
    }

    /// <summary>Finds the icon of a jewel of quality S. It has the colour of the ordinary jewel, but another sketch.</summary>
    static ItemLook? FindJewelOfQualityS(string ordinaryJewelName) =>
        FindChangedLook(ordinaryJewelName, look => look with { Sketch = "goods/jewel-rich", Quality = S });

    /// <summary>
    /// Looks up the shorter name and applies the change to the look that was found. The change must
    /// return a copy, as the "with" expressions of the callers do: looks from singleItems are
    /// shared objects, and changing one in place would alter the ordinary icon as well.
    /// </summary>
    static ItemLook? FindChangedLook(string name, Func<ItemLook, ItemLook> change)
    {
        // Goes through all steps again rather than into one table, which is what allows endings
        // and the prefix to be combined in one name.
        ItemLook? look = FindLook(name);
        // Null is passed on without calling the change, so an unknown item with a known ending,
        // such as "abc_a", stays unknown.
        return look is null ? null : change(look);
    }

    /// <summary>Finds equipment whose name ends with the number of its quality, such as "sword1".</summary>
    static ItemLook? FindLookByQualityDigit(string name)
    {
        // An empty name arrives here if Find is called with one, or if nothing is left after an
        // ending was cut off. Without this check, taking the last character would throw.
        if (name.Length == 0)
            return null;
        // Only the last character is cut off. An underscore before it belongs to the name in the
        // table: "Mage Robe_4" becomes "Mage Robe_", while "Mage Hat4" becomes "Mage Hat".
        string nameWithoutQuality = name[..^1];
        char qualityDigit = name[^1];
        // The last character may be anything, and the cast does not fail for values outside the
        // enum. "4" gives 4, which is quality S, whereas "x" gives 72, which is no quality and is
        // rejected below.
        var quality = (ItemQuality)(qualityDigit - '0');
        // The whole remaining name must match, including case. "new_sword4" would not be found as
        // a sword here, which is why it has an entry in singleItems.
        int index = Array.FindIndex(equipmentInAllQualities, equipment => equipment.Name == nameWithoutQuality);
        // Both halves of the name have to be valid. "sword0" and "sword7" fail because the
        // qualities run from 1 to 6, and "axe3" fails because no row has that name.
        if (index < 0 || !Enum.IsDefined(quality))
            return null;
        // Combines the row with the quality from the name. "ring_mage4" gives the sketch
        // "item/ring", quality S and the variables "mage gem=#5b9bff". ItemLook applies these
        // variables after the colours of the quality, so the row's gem colour is meant to replace
        // the one of quality S.
        return new ItemLook(equipmentInAllQualities[index].Sketch, quality, equipmentInAllQualities[index].Variables);
    }
}
