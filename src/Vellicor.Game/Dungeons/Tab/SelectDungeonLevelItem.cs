using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game;

/// <summary>A level of a dungeon: what a win gives, how likely, and the ticket that it costs.</summary>
public sealed class SelectDungeonLevelItem : Component
{
    public const float Height = 128f, Pitch = 136f;
    const float CellSize = 60f, CellPitch = 88f, Left = 16f;

    public PriceButton Button { get; private set; } = null!;    // bound by Build

    internal static SelectDungeonLevelItem Build(SceneObject list, DungeonInfo dungeon, int level, Action<int> enter)
    {
        float width = PvPUI.WholePage.Width;
        Panel panel = Kit.Panel(list, "level", new Rect(0f, 0f, width, Height));
        panel.HoldsAll = true;
        SelectDungeonLevelItem row = panel.Object.Add<SelectDungeonLevelItem>();
        bool isTop = level >= dungeon.maxClearLevel;
        Kit.Plate(panel.Object, new Rect(0f, 0f, width, Height), isTop ? "row chosen" : "row");
        Kit.Raw(panel.Object, new Rect(Left, 8f, 440f, 28f), $"Lv.{level}", Look.RowTitle with { Size = 20f });
        ItemInfo[] drops = [.. DungeonItem.GetDropItems(dungeon)];
        for (int i = 0; i < drops.Length; i++)
        {
            (int count, float percent) = Chance(dungeon, level, i);
            float x = Left + i * CellPitch;
            ItemInfo drop = drops[i];
            drop.count = count;
            Kit.ItemSlot(panel.Object, x, 38f, CellSize, hasGradeFrame: true).SetItem(drop);
            Kit.Raw(panel.Object, new Rect(x - 10f, 100f, CellSize + 20f, 20f), $"{percent:0.###}%", Look.Hint with { Size = 16f }, TextAlign.Centre);
        }
        row.Button = Kit.PriceButton(panel.Object, new Rect(width - 184f, 22f, 168f, 84f), isTop ? "던전 입장" : "스매쉬!", eAssetType.DungeonTicket, 1, () => enter(level));
        row.Button.Offer(eAssetType.DungeonTicket, 1);
        return row;
    }

    /// <summary>How many of a drop come, and how often in percent. The same rule draws the rewards.</summary>
    static (int Count, float Percent) Chance(DungeonInfo dungeon, int level, int drop)
    {
        int countS = dungeon.GetDropCount(S, level);
        float percentS = dungeon.GetDropRatePercentage(S, level);
        return drop switch
        {
            0 => (dungeon.GetDropCount(B, level), 100f),
            1 => (dungeon.GetDropCount(A, level), dungeon.GetDropRatePercentage(A, level)),
            2 => (countS, percentS),
            3 => (Math.Max(countS / 2, 1), Math.Clamp(percentS * 0.5f, 0f, 5f)),
            _ => (1, Math.Clamp(percentS * 0.5f, 0f, 2f)),
        };
    }
}
