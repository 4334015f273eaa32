namespace Vellicor.Game;

/// <summary>A row for a level of a dungeon or of the raid, with its possible rewards, their chances, and the price in tickets.</summary>
public sealed class DungeonLevelRow : Component
{
    public const float Height = 128f, Pitch = 136f;
    const float CellSize = 60f, CellPitch = 88f, ChanceHeight = 20f, RaidCellSize = 68f, ButtonWidth = 168f;

    /// <summary>How far the text with the chance may extend beyond the cell on each side.</summary>
    const float ChanceOverhang = 10f;

    // Build sets this property.
    public PriceButton EnterButton { get; private set; } = null!;

    /// <param name="fightOrSweep">Called with the level when the player presses the button.</param>
    internal static DungeonLevelRow Build(SceneObject list, DungeonInfo dungeon, int level, Action<int> fightOrSweep)
    {
        const string fightCaption = "던전 입장", sweepCaption = "스매쉬!";

        float width = PvPUI.LevelsArea.Width;
        ListRow row = Kit.Row(list, width, Height);
        DungeonLevelRow levelRow = row.Object.AddComponent<DungeonLevelRow>();
        int highestOpenLevel = dungeon.maxClearLevel;
        bool isHighest = level >= highestOpenLevel;
        row.IsChosen = isHighest;

        if (dungeon.IsRaid())
            AddRaidLevel(row, width, dungeon, level);
        else
            AddDungeonLevel(row, dungeon, level);

        string caption = isHighest ? fightCaption : sweepCaption;
        int price = dungeon.TicketPrice;
        levelRow.EnterButton = row.AddPriceButton(caption, eAssetType.DungeonTicket, price, () => fightOrSweep(level), ButtonWidth);
        if (DungeonRow.IsOpen(dungeon))
            levelRow.EnterButton.ShowPrice(eAssetType.DungeonTicket, price);
        else
            levelRow.EnterButton.ShowRequiredStage(DungeonRow.GetRequiredStage(dungeon));
        return levelRow;
    }

    /// <summary>Adds the level's number, the chance of equipment, and a row with all items that the raid can give.</summary>
    static void AddRaidLevel(ListRow row, float width, DungeonInfo raid, int level)
    {
        const float widthOfGaps = 48f;
        string chance = Phrase.NameAndValue(Locale.Text("드롭 확률"), Phrase.Percent(raid.GetEquipmentDropPercentage(level)));
        row.AddTitle($"{Phrase.ShortLevel(level)} ({chance})");
        var dropsBox = new Rect(0f, 0f, width - ButtonWidth - widthOfGaps, RaidCellSize);
        DungeonDrop.BuildRow(row.AddRoomBelowTexts(RaidCellSize), dropsBox, raid, level);
    }

    /// <summary>Adds the level's number, and the possible rewards with the chance of each.</summary>
    static void AddDungeonLevel(ListRow row, DungeonInfo dungeon, int level)
    {
        row.AddTitle(Phrase.ShortLevel(level));
        SceneObject parent = row.AddRoomBelowTexts(CellSize + ChanceHeight);
        float x = 0f;
        foreach (var (index, reward) in dungeon.GetPossibleRewards(level).Index())
        {
            DungeonDrop.BuildCell(parent, x, 0f, CellSize, reward.Item, reward.Count.ToNumberFormat());
            var chanceBox = new Rect(x - ChanceOverhang, CellSize, CellSize + 2f * ChanceOverhang, ChanceHeight);
            Kit.Label(parent, chanceBox, GetChanceText(index, reward.Rate), Theme.Hint with { Size = 16f }, TextAlign.Centre);
            x += CellPitch;
        }
    }

    /// <summary>The chance of a reward as a text. Rare rewards need more decimal places. The first reward is certain, so it has no text.</summary>
    static string GetChanceText(int rewardIndex, float rate)
    {
        const int certainReward = 0, commonReward = 1, rareReward = 2;

        float percent = rate * 100f;
        return rewardIndex switch
        {
            certainReward => "",
            commonReward => Phrase.Percent(percent.ToShortFormat(0)),
            rareReward => Phrase.Percent(percent.ToDecimalPointFormat(1)),
            _ => Phrase.Percent(percent.ToString("0.###", Language.Current.NumberFormat)),
        };
    }
}
