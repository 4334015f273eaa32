namespace Vellicor.Game;

/// <summary>A level of a dungeon or of the raid: what a win gives, how likely, and the tickets that it costs.</summary>
public sealed class SelectDungeonLevelItem : Component
{
    public const float Height = 128f, Pitch = 136f;
    const float CellSize = 60f, CellPitch = 88f, Left = 16f, ButtonWidth = 168f;

    public PriceButton Button { get; private set; } = null!;    // bound by Build

    internal static SelectDungeonLevelItem Build(SceneObject list, DungeonInfo dungeon, int level, Action<int> enter)
    {
        float width = PvPUI.WholePage.Width;
        Panel panel = Kit.Panel(list, "level", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        SelectDungeonLevelItem row = panel.Object.AddComponent<SelectDungeonLevelItem>();
        bool isTop = level >= dungeon.maxClearLevel;
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), isTop ? "row chosen" : "row");
        string title = Phrase.ShortLevel(level);
        if (!dungeon.isDungeon)
            title += $" ({Phrase.NameAndValue(Locale.Text("드롭 확률"), Phrase.Percent(dungeon.GetDungeonItemDropPercentage(level)))})";
        Kit.Label(panel.Object, new Rect(Left, 8f, 440f, 28f), title, Theme.RowTitle with { Size = 20f });
        if (dungeon.isDungeon)
            ShowDrops(panel.Object, dungeon, level);
        else
            DungeonDrop.BuildRow(panel.Object, new Rect(Left, 44f, width - ButtonWidth - 3f * Left, 68f), dungeon, level);
        int price = dungeon.TicketPrice;
        row.Button = Kit.PriceButton(panel.Object, new Rect(width - ButtonWidth - Left, 22f, ButtonWidth, 84f),
            isTop ? "던전 입장" : "스매쉬!", eAssetType.DungeonTicket, price, () => enter(level));
        row.Button.ShowPrice(eAssetType.DungeonTicket, price, isReady: () => DungeonItem.IsOpen(dungeon));
        return row;
    }

    static void ShowDrops(SceneObject row, DungeonInfo dungeon, int level)
    {
        float x = Left;
        foreach (var (place, reward) in dungeon.GetPossibleRewards(level).Index())
        {
            float percentage = reward.Rate * 100f;
            string chance = place switch
            {
                0 => "",    // always comes
                1 => Phrase.Percent(percentage.ToFormat(0)),
                2 => Phrase.Percent(percentage.ToDecimalPointFormat(1)),
                _ => Phrase.Percent(percentage.ToString("0.###", Language.Current.Numbers)),
            };
            DungeonDrop.Build(row, x, 38f, CellSize, reward.Item, reward.Count.ToNumberFormat());
            Kit.Label(row, new Rect(x - 10f, 100f, CellSize + 20f, 20f), chance, Theme.Hint with { Size = 16f }, TextAlign.Centre);
            x += CellPitch;
        }
    }
}
