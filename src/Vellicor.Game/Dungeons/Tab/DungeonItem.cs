namespace Vellicor.Game;

/// <summary>A dungeon in the battle menu: its picture, what it holds, and the way in.</summary>
public sealed class DungeonItem : Component
{
    public const float Height = 136f, Pitch = 146f;
    const float CellSize = 64f, CellPitch = 72f, TextLeft = 136f;

    KitButton enter = null!;    // bound by Build

    /// <summary>For arrows.</summary>
    public SceneObject Enter => enter.Object;

    /// <summary>What a win may give, from the certain to the rarest.</summary>
    public static IEnumerable<ItemInfo> GetDropItems(DungeonInfo dungeon)
    {
        (eItemQuality Quality, int Index)[] drops =
            [(eItemQuality.B, 0), (eItemQuality.A, 0), (eItemQuality.S, 0), (eItemQuality.S, 1), (eItemQuality.S, 2)];
        int count = DataManager.GetMainServer() is 1 or 20 ? drops.Length : drops.Length - 1;
        return drops.Take(count).Select(drop => dungeon.GetDropItem(drop.Quality, drop.Index)).OfType<ItemInfo>();
    }

    internal static DungeonItem Build(SceneObject list, DungeonInfo dungeon, Action<DungeonInfo> chosen)
    {
        float width = PvPUI.Page.Width;
        Panel panel = Kit.Panel(list, "dungeon", new Rect(0f, 0f, width, Height));
        panel.HoldsAll = true;
        DungeonItem item = panel.Object.Add<DungeonItem>();
        Kit.Plate(panel.Object, new Rect(0f, 0f, width, Height), "row");
        Kit.Plate(panel.Object, new Rect(12f, 14f, 108f, 108f), "portrait frame");
        Kit.Picture(panel.Object, new Rect(18f, 20f, 96f, 96f), dungeon.GetAtlas(), dungeon.GetIcon());
        Kit.Raw(panel.Object, new Rect(TextLeft, 12f, width - TextLeft - 172f, 32f), dungeon.GetName(), Look.RowTitle with { Size = 23f });
        float x = TextLeft;
        foreach (ItemInfo drop in GetDropItems(dungeon))
        {
            Kit.ItemSlot(panel.Object, x, 56f, CellSize, hasGradeFrame: true).SetItem(drop);
            x += CellPitch;
        }
        item.enter = Kit.MainButton(panel.Object, new Rect(width - 164f, 32f, 152f, 72f), "던전 입장", () =>
        {
            SoundManager.PlayButtonClick();
            chosen(dungeon);
        });
        return item;
    }
}
