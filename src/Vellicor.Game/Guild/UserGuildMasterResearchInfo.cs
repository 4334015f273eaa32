namespace Vellicor.Game;

/// <summary>A research that the guild's master raises with guild points. All members get its bonus.</summary>
/// <param name="parent">The research that must reach a certain level before this one can start; null for the first research.</param>
public sealed class UserGuildMasterResearchInfo(UserGuildMasterResearchInfo? parent, eMasterResearchType researchType) : UserGuildResearchMasterInfoClass
{
    /// <param name="Letter">Added to titles that two researches share.</param>
    /// <param name="Price">Guild points for the first level.</param>
    /// <param name="PriceIncrease">Guild points by which each further level costs more.</param>
    /// <param name="Value">The bonus of the first level, in percent or whole tickets.</param>
    /// <param name="ValueIncrease">What each further level adds to the bonus.</param>
    /// <param name="ParentLevel">The level that the parent must have reached.</param>
    /// <param name="Info">The description, with the bonus in place of {0}.</param>
    /// <param name="Decimals">The decimal places with which the bonus is shown.</param>
    sealed record Row(string Title, string Letter, int MaxLevel, int Price, int PriceIncrease,
        float Value, float ValueIncrease, int ParentLevel, string Info, int Decimals);

    /// <summary>How many more tickets of each kind a player can own when the research of tickets is complete.</summary>
    internal const int MaxAdditionalTickets = 2;

    static readonly Row emptyRow = new("", "", 0, 0, 0, 0f, 0f, 0, "", 0);

    readonly Row row = CreateRow(researchType, isFirstServer: DataManager.GetMainServer() == 1);

    public eMasterResearchType researchType { get; } = researchType;
    public eAtlasType atlas => eAtlasType.UIIcon;
    public string icon => $"guild_master{(int)researchType + 1}";
    public string title => Locale.Text(row.Title) + row.Letter;
    public int maxLevel => row.MaxLevel;

    /// <summary>Whether the research can't start yet, because its parent's level is too low.</summary>
    bool IsWaitingForParent => parent is not null && parent.level < row.ParentLevel;

    bool IsTicketResearch => researchType is eMasterResearchType.DungeonTicketMaxHoldIncrease or eMasterResearchType.PvPTicketMaxHoldIncrease;

    public int GetLevel() => level;
    public void IncreaseLevel() => level++;
    public bool CanLevelUp() => level < maxLevel;

    /// <summary>Whether the research can be raised, apart from its price.</summary>
    public bool CanOpen() => !IsWaitingForParent && CanLevelUp();

    /// <summary>The price of the next level in guild points.</summary>
    public int GetAmountForLevelUp() => row.Price + level * row.PriceIncrease;

    /// <summary>The bonus as a ratio, or as a number of tickets. It is 0 at level 0.</summary>
    public float GetEffectValue()
    {
        if (level == 0)
            return 0f;
        return IsTicketResearch ? GetEffectValuePercentage() : GetEffectValuePercentage() / 100f;
    }

    /// <summary>The bonus in percent, or as a number of tickets. It means nothing at level 0.</summary>
    public float GetEffectValuePercentage() => row.Value + (level - 1) * row.ValueIncrease;

    /// <summary>Describes the bonus.</summary>
    /// <param name="isOffered">Whether a research at level 0 is described with the bonus of its first level.</param>
    public string GetBasicInfo(bool isOffered = false)
    {
        if (row.Info.Length == 0)
            return "";

        float value = 0f;
        if (level > 0)
            value = GetEffectValuePercentage();
        else if (isOffered)
            value = row.Value;
        return Locale.Text(row.Info, value.ToDecimalPointFormat(row.Decimals), StoreRow.FreeSpeedMinutes);
    }

    /// <summary>Describes the bonus, or says which level the parent needs first.</summary>
    /// <param name="isOffered">Whether a research at level 0 is described with the bonus of its first level.</param>
    public string GetInfo(bool isOffered)
    {
        if (!IsWaitingForParent)
            return GetBasicInfo(isOffered);
        return Phrase.NameAndValue(Locale.Text("선행 연구 필요"), $"{parent!.title} {Phrase.ShortLevel(row.ParentLevel)}");
    }

    /// <remarks>MagicItemChangeB concerns items of grade A, and MagicItemChangeA those of grade B.</remarks>
    static Row CreateRow(eMasterResearchType type, bool isFirstServer)
    {
        float storeGold = isFirstServer ? 5f : 3f;
        float speedTimeIncrease = isFirstServer ? 1f : 0.3f;
        int ticketPrice = isFirstServer ? 2000 : 3000;
        int ticketPriceIncrease = isFirstServer ? 2000 : 5000;
        return type switch
        {
            eMasterResearchType.StoreFreeGoldAmountIncrease  => new("골드 창고 확장", "", 100, 200, 100, storeGold, storeGold, 0, "상점 무료 골드 획득량 {0}% 증가", 1),
            eMasterResearchType.AutoExtractNeedGoldDecrease  => new("자동화 연구", " A",   50,  200,  100, 1f, 1f, 3, "자동 아이템 분해 필요 골드량 {0}% 감소", 1),
            eMasterResearchType.AutoLevelUpNeedJewelDecrease => new("자동화 연구", " B",   50,  300,  200, 1f, 1f, 3, "자동 레벨업 필요 보석량 {0}% 감소", 1),
            eMasterResearchType.StageGoldIncrease            => new("황금 저금통", "",    100,  500,  500, 1f, 0.2f, 3, "스테이지 골드 획득 {0}% 증가", 1),
            eMasterResearchType.Game3xSpeedDurationIncrease  =>
                new("타임 머신", "", 50, 500, 500, 1f, speedTimeIncrease, 3, "게임속도 3배속 {1}분 무료 사용 시 지속 시간 {0}% 증가", 1),
            eMasterResearchType.MagicItemChangeB             => new("매직 찬스", " A",    100,  500,  500, 0.01f, 0.01f, 3, "A급 아이템 획득 확률 {0}% 증가", 2),
            eMasterResearchType.MagicItemChangeA             => new("매직 찬스", " B",    100, 1000, 1000, 0.0001f, 0.0001f, 3, "B급 아이템 획득 확률 {0}% 증가", 4),
            eMasterResearchType.DungeonTicketMaxHoldIncrease =>
                new("던전 티켓", "", MaxAdditionalTickets, ticketPrice, ticketPriceIncrease, 1f, 1f, 3, "던전 티켓 최대 보유량 +{0} 증가", 0),
            eMasterResearchType.PvPTicketMaxHoldIncrease     =>
                new("PvP 티켓", "", MaxAdditionalTickets, ticketPrice, ticketPriceIncrease, 1f, 1f, 1, "PvP 티켓 최대 보유량 +{0} 증가", 0),
            _ => emptyRow,
        };
    }
}
