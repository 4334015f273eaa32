/*
 * Builds the list row for one level, with a title, the possible drops and a button that shows the
 * ticket price. Whether the level is the highest open one affects only the highlight and the
 * caption here; a press just passes the level to the caller's callback. A dungeon shows a chance
 * below each reward, while a raid has one chance in its title.
 */
namespace Vellicor.Game;

/// <summary>A level of a dungeon or of the raid: what a win gives, how likely, and the tickets that it costs.</summary>
public sealed class SelectDungeonLevelItem : Component
{
    public const float Height = 128f, Pitch = 136f;
    const float CellSize = 60f, CellPitch = 88f, ChanceHeight = 20f, RaidCellSize = 68f, ButtonWidth = 168f;

    public PriceButton EnterButton { get; private set; } = null!;    // bound by Build

    internal static SelectDungeonLevelItem Build(SceneObject list, DungeonInfo dungeon, int level, Action<int> enter)
    {
        float width = PvPUI.WholePage.Width;
        ListRow row = Kit.Row(list, width, Height);
        SelectDungeonLevelItem item = row.Object.AddComponent<SelectDungeonLevelItem>();
        // With a maxClearLevel of 12, level 12 is highlighted and level 11 gets the sweep caption.
        bool isHighest = level >= dungeon.maxClearLevel;
        row.IsChosen = isHighest;
        string title = Phrase.ShortLevel(level);
        if (!dungeon.isDungeon)
            title += $" ({Phrase.NameAndValue(Locale.Text("드롭 확률"), Phrase.Percent(dungeon.GetDungeonItemDropPercentage(level)))})";
        row.AddTitle(title);
        if (dungeon.isDungeon)
            ShowDrops(row.AddPlaceBelowTexts(CellSize + ChanceHeight), dungeon, level);
        else
            DungeonDrop.BuildRow(row.AddPlaceBelowTexts(RaidCellSize), new Rect(0f, 0f, width - ButtonWidth - 48f, RaidCellSize), dungeon, level);
        int price = dungeon.TicketPrice;
        item.EnterButton = row.AddPriceButton(isHighest ? "던전 입장" : "스매쉬!", eAssetType.DungeonTicket, price, () => enter(level), ButtonWidth);
        // The condition is a callback, so each call checks the dungeon's state afresh instead of
        // keeping the answer from when the row was built.
        item.EnterButton.ShowPrice(eAssetType.DungeonTicket, price, isReady: () => DungeonItem.IsOpen(dungeon));
        return item;
    }

    static void ShowDrops(SceneObject place, DungeonInfo dungeon, int level)
    {
        float x = 0f;
        foreach (var (index, reward) in dungeon.GetPossibleRewards(level).Index())
        {
            float percentage = reward.Rate * 100f;
            // The position in the list chooses the decimals, not the rate itself, so the order of
            // the rewards matters. At index 3, a rate of 0.00125 becomes 0.125 percent.
            string chance = index switch
            {
                0 => "",    // always comes
                1 => Phrase.Percent(percentage.ToFormat(0)),
                2 => Phrase.Percent(percentage.ToDecimalPointFormat(1)),
                _ => Phrase.Percent(percentage.ToString("0.###", Language.Current.Numbers)),
            };
            DungeonDrop.BuildCell(place, x, 0f, CellSize, reward.Item, reward.Count.ToNumberFormat());
            // The label is 60 + 20 = 80 wide and cells start 88 apart, so neighbouring chances
            // stay 8 apart.
            Kit.Label(place, new Rect(x - 10f, CellSize, CellSize + 20f, ChanceHeight), chance, Theme.Hint with { Size = 16f }, TextAlign.Centre);
            x += CellPitch;
        }
    }
}
