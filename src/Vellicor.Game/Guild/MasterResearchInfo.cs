namespace Vellicor.Game;

/// <summary>A research that the guild's master raises with guild points. All members get its bonus.</summary>
/// <param name="requiredResearch">The research that must reach a certain level before this one can start; null for the first research.</param>
public sealed class MasterResearchInfo(MasterResearchInfo? requiredResearch, eMasterResearchType researchType) : UserGuildResearchMasterInfoClass
{
    /// <param name="Letter">A letter after the title that tells two researches with the same title apart; otherwise empty.</param>
    /// <param name="BonusText">The description, with the bonus in place of {0}.</param>
    /// <param name="Decimals">The bonus is shown with at most this number of decimals.</param>
    /// <param name="Price">Guild points for the first level.</param>
    /// <param name="PriceIncrease">Guild points by which each further level costs more.</param>
    /// <param name="Value">The bonus of the first level, in percent or whole tickets.</param>
    /// <param name="ValueIncrease">What each further level adds to the bonus.</param>
    /// <param name="RequiredLevel">The level that the required research must have before this one can start.</param>
    sealed record Row(string Title, string Letter, string BonusText, int Decimals,
        int MaxLevel, int Price, int PriceIncrease, float Value, float ValueIncrease, int RequiredLevel);

    /// <summary>How many more tickets of each kind a player can own when the research of tickets is complete.</summary>
    internal const int MaxAdditionalTickets = 2;

    static readonly Row emptyRow = new("", "", BonusText: "", Decimals: 0, MaxLevel: 0, Price: 0, PriceIncrease: 0, Value: 0f, ValueIncrease: 0f, RequiredLevel: 0);

    readonly Row row = CreateRow(researchType, isFirstServer: DataManager.IsFirstMainServer);

    public eMasterResearchType researchType { get; } = researchType;
    public eAtlasType atlas => eAtlasType.UIIcon;
    public string icon => $"guild_master{(int)researchType + 1}";
    public string title => Locale.Text(row.Title) + row.Letter;
    public int maxLevel => row.MaxLevel;

    /// <summary>Whether this research can't start yet, because the level of the required research is too low.</summary>
    bool IsWaitingForRequiredResearch => requiredResearch is not null && requiredResearch.level < row.RequiredLevel;

    bool IsTicketResearch => researchType is eMasterResearchType.DungeonTicketMaxHoldIncrease or eMasterResearchType.PvPTicketMaxHoldIncrease;

    public bool CanLevelUp() => level < maxLevel;

    /// <summary>Whether the next level can be bought: the research isn't complete, and the level of the required research is high enough.</summary>
    public bool IsNextLevelUnlocked() => !IsWaitingForRequiredResearch && CanLevelUp();

    /// <summary>The price of the next level in guild points.</summary>
    public int GetLevelUpPrice() => row.Price + level * row.PriceIncrease;

    /// <summary>The bonus as a ratio, or as a number of tickets. It is 0 at level 0.</summary>
    public float GetBonus()
    {
        if (level == 0)
            return 0f;
        return IsTicketResearch ? GetShownBonus() : GetShownBonus() / 100f;
    }

    /// <summary>The bonus as the player reads it: in percent, or as a number of tickets. The result has no meaning at level 0.</summary>
    public float GetShownBonus() => row.Value + (level - 1) * row.ValueIncrease;

    string FormatBonus(float bonus) => bonus.ToShortestFormat(row.Decimals);

    /// <param name="bonus">In percent, or as a number of tickets.</param>
    string DescribeBonus(string bonus)
    {
        if (row.BonusText.Length == 0)
            return "";

        // Only the text about triple game speed has a {1}, which these minutes replace.
        int minutesOfTripleSpeed = StoreDefinition.FreeSpeedMinutes;
        return Locale.Text(row.BonusText, bonus, minutesOfTripleSpeed);
    }

    /// <summary>Describes the bonus of this research.</summary>
    /// <param name="previewsNextLevel">Whether the description also says what the next level would bring. At level 0, it then names the level that the required
    /// research must reach before.</param>
    public string Describe(bool previewsNextLevel)
    {
        if (!previewsNextLevel || !CanLevelUp())
            return DescribeBonus(FormatBonus(level > 0 ? GetShownBonus() : 0f));
        if (level > 0)
            return DescribeBonus($"{FormatBonus(GetShownBonus())} → {FormatBonus(GetShownBonus() + row.ValueIncrease)}");

        string preview = Phrase.BonusOfFirstLevel(DescribeBonus(FormatBonus(row.Value)));
        return IsWaitingForRequiredResearch ? $"{preview}\n{Phrase.RequiredResearch(requiredResearch!.title, row.RequiredLevel)}" : preview;
    }

    static Row CreateRow(eMasterResearchType type, bool isFirstServer)
    {
        float storeGold = isFirstServer ? 5f : 3f;
        float speedTimeIncrease = isFirstServer ? 1f : 0.3f;
        int ticketPrice = isFirstServer ? 2000 : 3000;
        int ticketPriceIncrease = isFirstServer ? 2000 : 5000;
        return type switch
        {
            eMasterResearchType.StoreFreeGoldAmountIncrease => new("골드 창고 확장", "", "상점 무료 골드 획득량 {0}% 증가", Decimals: 1,
                MaxLevel: 100, Price: 200, PriceIncrease: 100, Value: storeGold, ValueIncrease: storeGold, RequiredLevel: 0),
            eMasterResearchType.AutoExtractNeedGoldDecrease => new("자동화 연구", " A", "자동 아이템 분해 필요 골드량 {0}% 감소", Decimals: 1,
                MaxLevel: 50, Price: 200, PriceIncrease: 100, Value: 1f, ValueIncrease: 1f, RequiredLevel: 3),
            eMasterResearchType.AutoLevelUpNeedJewelDecrease => new("자동화 연구", " B", "자동 레벨업 필요 보석량 {0}% 감소", Decimals: 1,
                MaxLevel: 50, Price: 300, PriceIncrease: 200, Value: 1f, ValueIncrease: 1f, RequiredLevel: 3),
            eMasterResearchType.StageGoldIncrease => new("황금 저금통", "", "스테이지 골드 획득 {0}% 증가", Decimals: 1,
                MaxLevel: 100, Price: 500, PriceIncrease: 500, Value: 1f, ValueIncrease: 0.2f, RequiredLevel: 3),
            eMasterResearchType.Game3xSpeedDurationIncrease => new("타임 머신", "", "게임 속도 3배속 {1}분 무료 사용 시 지속 시간 {0}% 증가", Decimals: 1,
                MaxLevel: 50, Price: 500, PriceIncrease: 500, Value: 1f, ValueIncrease: speedTimeIncrease, RequiredLevel: 3),
            eMasterResearchType.QualityAChanceIncrease => new("매직 찬스", " A", "A급 아이템 획득 확률 {0}% 증가", Decimals: 2,
                MaxLevel: 100, Price: 500, PriceIncrease: 500, Value: 0.01f, ValueIncrease: 0.01f, RequiredLevel: 3),
            eMasterResearchType.QualityBChanceIncrease => new("매직 찬스", " B", "B급 아이템 획득 확률 {0}% 증가", Decimals: 4,
                MaxLevel: 100, Price: 1000, PriceIncrease: 1000, Value: 0.0001f, ValueIncrease: 0.0001f, RequiredLevel: 3),
            eMasterResearchType.DungeonTicketMaxHoldIncrease => new("던전 티켓", "", "던전 티켓 최대 보유량 +{0} 증가", Decimals: 0,
                MaxLevel: MaxAdditionalTickets, Price: ticketPrice, PriceIncrease: ticketPriceIncrease, Value: 1f, ValueIncrease: 1f, RequiredLevel: 3),
            eMasterResearchType.PvPTicketMaxHoldIncrease => new("PvP 티켓", "", "PvP 티켓 최대 보유량 +{0} 증가", Decimals: 0,
                MaxLevel: MaxAdditionalTickets, Price: ticketPrice, PriceIncrease: ticketPriceIncrease, Value: 1f, ValueIncrease: 1f, RequiredLevel: 1),
            _ => emptyRow,
        };
    }
}
