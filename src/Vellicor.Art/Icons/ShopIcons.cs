/*
 * Builds the icons of the store by stacking pictures that other classes provide. A table lists the
 * layers of each icon, and Gold, Jewel and Chest shorten the entries that occur often. Find looks
 * up the layers and returns a picture that fetches each of them from the PictureBook by its full
 * name, such as "Icon/gift" or "ItemIcon/sword3", and draws it at its place. The order within an
 * entry matters, because later layers cover earlier ones.
 */
namespace Vellicor.Art;

/// <summary>The icons of the store's goods, by the names of their sprites. Each is made of other pictures.</summary>
static class ShopIcons
{
    /// <summary>The pictures of each icon from the back to the front, with the position of their middle and their scale.</summary>
    static readonly Dictionary<string, (string Picture, float X, float Y, float Scale)[]> icons = new(StringComparer.Ordinal)
    {
        ["shop_gold_1"] = [Gold(0, 2, 0.8f)],
        ["shop_gold_2"] = [Gold(-11, 4, 0.66f), Gold(11, 8, 0.66f)],
        ["shop_gold_3"] = [Gold(0, -12, 0.6f), Gold(-13, 9, 0.66f), Gold(13, 9, 0.66f)],
        ["shop_gold_4"] = [("Icon/chest gold", 0, -3, 0.86f), Gold(-19, 19, 0.38f), Gold(19, 19, 0.38f), Gold(0, 21, 0.38f)],
        ["shop_gold_5"] = [Gold(-20, -6, 0.42f), Gold(20, -6, 0.42f), ("Icon/chest gold", 0, -2, 0.9f), Gold(-19, 18, 0.42f), Gold(19, 18, 0.42f), Gold(-7, 20, 0.4f), Gold(7, 20, 0.4f)],
        ["shop_gem_1"] = [Jewel(0, 2, 0.8f)],
        ["shop_gem_2"] = [Jewel(-11, 4, 0.66f), Jewel(11, 8, 0.66f)],
        ["shop_gem_3"] = [Jewel(0, -12, 0.6f), Jewel(-13, 9, 0.66f), Jewel(13, 9, 0.66f)],
        ["shop_gem_4"] = [Jewel(-15, -8, 0.54f), Jewel(15, -8, 0.54f), Jewel(0, -14, 0.6f), Jewel(-12, 13, 0.6f), Jewel(12, 13, 0.6f)],
        ["shop_gem_5"] = [("Icon/chest jewel", 0, -3, 0.86f), Jewel(-19, 19, 0.42f), Jewel(19, 19, 0.42f), Jewel(0, 21, 0.42f)],
        ["shop_gem_6"] = [Jewel(-19, -6, 0.42f), Jewel(19, -6, 0.42f), ("Icon/chest jewel", 0, -2, 0.9f), Jewel(-18, 18, 0.44f), Jewel(18, 18, 0.44f), Jewel(0, 19, 0.46f)],
        ["shop_gem_everyday200"] = [("Icon/calendar", -6, -5, 0.8f), Jewel(14, 13, 0.62f)],
        ["shop_blessing_jewel"] = [("ItemIcon/blessing_jewel", 0, 0, 1)],
        ["blessing_jewel_package"] = [("Icon/gift", 0, 8, 0.76f), ("ItemIcon/blessing_jewel", 0, -11, 0.6f)],
        ["Reinforcedblessing_jewel_package"] = [("Icon/gift", 0, 8, 0.76f), ("ItemIcon/ReinforcedBlessingJewel", 0, -11, 0.6f)],
        ["beginner_package_a"] = [("Icon/gift", 0, 8, 0.76f), ("ItemIcon/sword3", -11, -10, 0.6f), Jewel(12, -11, 0.5f)],
        ["beginner_package_b"] = [("Icon/gift", 0, 8, 0.76f), ("ItemIcon/metal chest plate4", -11, -10, 0.6f), Jewel(12, -11, 0.5f)],
        ["monthly_package"] = [("Icon/calendar", -6, -5, 0.8f), ("Icon/gift", 14, 12, 0.6f)],

        ["chest_random_rune_b"] = Chest("ItemIcon/Ruin Stone_02"),
        ["chest_random_weapon_b"] = Chest("ItemIcon/sword2"),
        ["chest_random_armor_b"] = Chest("ItemIcon/metal chest plate2"),
        ["chest_random_acessory_b"] = Chest("ItemIcon/ring_hunter2"),
        ["chest_random_rune"] = Chest("ItemIcon/Ruin Stone_03"),
        ["chest_random_weapon"] = Chest("ItemIcon/sword4"),
        ["chest_random_armor"] = Chest("ItemIcon/metal chest plate4"),
        ["chest_random_acessory"] = Chest("ItemIcon/ring_mage4"),
        ["chest_random_jewel_free"] = Chest("ItemIcon/jewel2"),
        ["chest_random_jewel"] = Chest("ItemIcon/2jewel5"),
        ["chest_random_transparency"] = Chest("ItemIcon/metal_a"),
        ["chest_random_scroll"] = Chest("ItemIcon/scroll_splash3"),

        ["stagejump"] = [("ItemIcon/0053_dash_64", 0, 0, 1)],
        ["reinforce_ticket"] = [("ItemIcon/reinforce_transfer_ticket", 0, 0, 1)],
        ["return_ticket"] = [("ItemIcon/return_ticket", 0, 0, 1)],
        ["shield_time"] = [("Icon/shield", -4, -3, 0.9f), ("Icon/clock", 14, 13, 0.5f)],
        ["island_ticket"] = [("Icon/ticket dungeon", 0, 9, 0.9f), ("Icon/island", 0, -10, 0.66f)],
        ["island_ticket_x"] = [("Icon/ticket battle", 0, 9, 0.9f), ("Icon/island closed", 0, -10, 0.66f)],
    };

    public static IEnumerable<string> Names => icons.Keys;

    /// <summary>
    /// An unknown name gives null. The layers are not checked here: their names are resolved only
    /// in the drawing callback.
    /// </summary>
    [Pictures("ShopIcon")]
    public static Picture? Find(string name)
    {
        if (!icons.TryGetValue(name, out var layers))
            return null;
        // The picture has the usual frame of 64 units around the origin, so positions in the table
        // are offsets from the middle, and negative values of y lie above it.
        return new Picture(IconFrame.Bounds, Pen.CreateDrawing(pen =>
        {
            // A picture name that the PictureBook does not know fails at this point, so renaming
            // an item icon means changing this table as well. The transform is undone after each
            // layer. Without that, the position and scale of one layer would also apply to the
            // next.
            foreach ((string picture, float x, float y, float scale) in layers)
                using (pen.PushTransform(x, y, scale))
                    PictureBook.Find(picture)!.Draw(pen.Canvas);
        }));
    }

    /// <summary>
    /// With a scale of 0.8, an icon of 64 units becomes 51.2 units wide. Gold(0, 2, 0.8f) therefore
    /// reaches from -25.6 to 25.6 across and from -23.6 to 27.6 down, which is inside the frame.
    /// </summary>
    static (string, float, float, float) Gold(float x, float y, float scale) => ("Icon/gold", x, y, scale);

    /// <summary>
    /// This is the interface's symbol for jewels, not one of the item icons "jewel1" to "jewel8".
    /// </summary>
    static (string, float, float, float) Jewel(float x, float y, float scale) => ("Icon/jewel", x, y, scale);

    /// <summary>The pictures of an icon that shows a chest with its content above.</summary>
    static (string, float, float, float)[] Chest(string content) => [("Icon/chest", 0f, 8f, 0.84f), (content, 0f, -10f, 0.66f)];
}
