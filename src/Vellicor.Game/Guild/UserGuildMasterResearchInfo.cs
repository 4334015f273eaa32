namespace Vellicor.Game;

/// <summary>A research that the guild master pays with guild points. Its bonus is for all members.</summary>
/// <param name="parent">The research that must come first, if any.</param>
public sealed class UserGuildMasterResearchInfo(UserGuildMasterResearchInfo? parent, eMasterResearchType researchType) : UserGuildResearchMasterInfoClass
{
    /// <param name="Title">Some share a title and are told apart by the letter behind it.</param>
    /// <param name="Value">The effect of the first level, in percent or whole tickets.</param>
    /// <param name="MoreValue">What each further level adds to it.</param>
    /// <param name="MorePrice">What each level adds to the price of the next one.</param>
    /// <param name="ParentLevel">What the parent must have reached.</param>
    sealed record Row(string Title, string Letter, int MaxLevel, int Price, int MorePrice,
        float Value, float MoreValue, int ParentLevel, string Info, int Decimals);

    /// <summary>How many more tickets of a kind a player can hold after the whole research.</summary>
    internal const int MaxMoreTickets = 2;

    static readonly Row unknown = new("", "", 0, 0, 0, 0f, 0f, 0, "", 0);

    readonly Row row = RowOf(researchType, isFirstServer: DataManager.GetMainServer() == 1);

    public eMasterResearchType researchType { get; } = researchType;
    public eAtlasType atlas => eAtlasType.UIIcon;
    public string icon => $"guild_master{(int)researchType + 1}";
    public string title => Locale.Text(row.Title) + row.Letter;
    public int maxLevel => row.MaxLevel;

    public int GetLevel() => level;
    public void IncreaseLevel() => level++;
    public bool CanLevelUp() => level < maxLevel;
    public bool CanOpen() => !WaitsForParent && CanLevelUp();
    public int GetAmountForLevelUp() => row.Price + level * row.MorePrice;

    /// <summary>A share, or a number of tickets; 0 until it has been opened.</summary>
    public float GetEffectValue() => level == 0 ? 0f : IsTickets ? GetEffectValuePercentage() : GetEffectValuePercentage() / 100f;

    public float GetEffectValuePercentage() => row.Value + (level - 1) * row.MoreValue;

    /// <param name="isOffered">Until it has been opened, what that would bring.</param>
    public string GetBasicInfo(bool isOffered = false) => row.Info.Length == 0 ? ""
        : Locale.Text(row.Info, (level > 0 ? GetEffectValuePercentage() : isOffered ? row.Value : 0f).ToDecimalPointFormat(row.Decimals), StoreRow.FreeSpeedMinutes);

    /// <summary>Its effect, or which research must come first.</summary>
    public string GetInfo(bool isOffered) => WaitsForParent
        ? Phrase.NameAndValue(Locale.Text("선행 연구 필요"), $"{parent!.title} {Phrase.ShortLevel(row.ParentLevel)}") : GetBasicInfo(isOffered);

    bool WaitsForParent => parent is not null && parent.level < row.ParentLevel;
    bool IsTickets => researchType is eMasterResearchType.DungeonTicketMaxHoldIncrease or eMasterResearchType.PvPTicketMaxHoldIncrease;

    static Row RowOf(eMasterResearchType type, bool isFirstServer)
    {
        float gold = isFirstServer ? 5f : 3f, speed = isFirstServer ? 1f : 0.3f;
        int ticketPrice = isFirstServer ? 2000 : 3000, moreTicketPrice = isFirstServer ? 2000 : 5000;
        return type switch
        {
            eMasterResearchType.StoreFreeGoldAmountIncrease  => new("골드 창고 확장", "", 100,  200,  100, gold, gold, 0, "상점 무료 골드 획득량 {0}% 증가", 1),
            eMasterResearchType.AutoExtractNeedGoldDecrease  => new("자동화 연구", " A",   50,  200,  100, 1f, 1f, 3, "자동 아이템 분해 필요 골드량 {0}% 감소", 1),
            eMasterResearchType.AutoLevelUpNeedJewelDecrease => new("자동화 연구", " B",   50,  300,  200, 1f, 1f, 3, "자동 레벨업 필요 보석량 {0}% 감소", 1),
            eMasterResearchType.StageGoldIncrease            => new("황금 저금통", "",    100,  500,  500, 1f, 0.2f, 3, "스테이지 골드 획득 {0}% 증가", 1),
            eMasterResearchType.Game3xSpeedDurationIncrease  => new("타임 머신", "",       50,  500,  500, 1f, speed, 3, "게임속도 3배속 {1}분 무료 사용 시 지속 시간 {0}% 증가", 1),
            eMasterResearchType.MagicItemChangeB             => new("매직 찬스", " A",    100,  500,  500, 0.01f, 0.01f, 3, "A급 아이템 획득 확률 {0}% 증가", 2),
            eMasterResearchType.MagicItemChangeA             => new("매직 찬스", " B",    100, 1000, 1000, 0.0001f, 0.0001f, 3, "B급 아이템 획득 확률 {0}% 증가", 4),
            eMasterResearchType.DungeonTicketMaxHoldIncrease => new("던전 티켓", "", MaxMoreTickets, ticketPrice, moreTicketPrice, 1f, 1f, 3, "던전 티켓 최대 보유량 +{0} 증가", 0),
            eMasterResearchType.PvPTicketMaxHoldIncrease     => new("PvP 티켓", "",  MaxMoreTickets, ticketPrice, moreTicketPrice, 1f, 1f, 1, "PvP 티켓 최대 보유량 +{0} 증가", 0),
            _ => unknown,
        };
    }
}
