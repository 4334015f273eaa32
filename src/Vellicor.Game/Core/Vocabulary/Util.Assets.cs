/*
 * Answers what an asset is called, how it looks, in what unit it is counted and what its tooltip
 * says. Names, sprites, units and descriptions come through GetWords, which turns the asset's
 * number into a row of assetWords and falls back to the Max row, so callers need no range check of
 * their own. The atlas is chosen separately and has to fit the sprite. Phrase.Amount builds on the
 * name and the unit to write amounts. Tooltips of refilling tickets also read the player's save
 * data.
 */
using static Vellicor.Game.eAssetUnit;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game;

/// <summary>Names, pictures and descriptions of currencies and other assets.</summary>
public static partial class Util
{
    /// <summary>The texts and the picture of an asset.</summary>
    readonly record struct AssetWords(eAssetType Asset, string Sprite, string Name, eAssetUnit Unit, string Description = "");

    /// <summary>The description of rebirth points. It doesn't repeat their name, which is shown above it.</summary>
    internal const string RebirthPointUse = "{0} 스테이지 이상에서 환생하면 획득할 수 있으며, 영웅을 영구적으로 강화합니다. 영웅을 열어 강화해 보세요.";

    /// <summary>The description of all tickets that refill by themselves.</summary>
    const string TicketDescription = "최대 보유량까지 {0}분마다 자동으로 생성됩니다.";

    /// <summary>
    /// A row is found by its position and not by its first column, so the rows must stay in the
    /// numeric order of eAssetType: Gold is read from index 1. Max stands in the middle because it
    /// has to be at its own number, where GetWords also finds it for unknown values. A row inserted
    /// at the wrong index would shift all rows behind it to the wrong assets.
    /// </summary>
    static readonly AssetWords[] assetWords =
    [
        new(Jewel,                          "icon_gem1",        "보석",                            None,    "상점에서 구입하거나 업적, PvP 등을 통해 보상으로 받을 수 있습니다."),
        new(Gold,                           "icon_gold1",       "골드",                            None,    "상점에서 구입하거나 업적, PvP 등을 통해 받을 수 있습니다."),
        new(Silver,                         "icon_silver",      "실버",                            None,    "상점에서 구입하거나 퀘스트를 통해 받을 수 있으며, 영웅과 퀘스트 레벨업에 사용됩니다. 그리고 환생하면 보유량이 리셋됩니다."),
        new(RebirthPoint,                   "rebirth_point",    "환생 포인트",                      Points,  RebirthPointUse),
        new(DungeonTicket,                  "dungeon_ticket",   "던전 티켓",                        Pieces,  TicketDescription),
        new(PvPTicket,                      "pvp_ticket",       "PvP 티켓",                        Pieces,  TicketDescription),
        new(HonorPoint,                     "honor",            "명예 점수",                        Points,  "PvP를 통해 획득할 수 있으며, 게임 내 고급 아이템 구입에 사용됩니다."),
        new(ResetTicket,                    "reset_ticket",     "월드맵 던전 리셋 티켓",             Pieces,  "이미 클리어한 월드맵 던전을 초기화할 때 사용됩니다."),
        new(Max,                            "",                 "",                                Pieces),
        new(Item,                           "",                 "아이템",                          Pieces),
        new(Speed,                          "speed2x_icon",     "게임 속도 2배속",                  Hours),
        new(Speed3X,                        "speed2x_icon",     "게임 속도 3배속",                  Hours),
        new(Cash,                           "",                 "캐쉬",                            Pieces),
        new(Character,                      "",                 "",                                Pieces),
        new(Package,                        "",                 "",                                Pieces),
        new(RandomBox,                      "",                 "",                                Pieces),
        new(StageJump,                      "",                 "",                                Pieces),
        new(GoldBuff,                       "x2gold_pvp",       "골드 버프 2배",                    Hours),
        new(IslandShield,                   "shield_time",      "자원섬 쉴드",                      Hours),
        new(IslandTicket,                   "island_ticket",    "자원섬 티켓",                      Pieces),
        new(IslandParticipantCancelTicket,  "island_ticket_x",  "자원섬 점령전 참여 취소 티켓",       Pieces),
    ];

    /// <summary>
    /// The sprite name comes from GetAssetSprite, so an asset whose picture is in the shop atlas
    /// must be listed here too. The rest, unknown values included, get the UI atlas. The
    /// exclamation mark only silences the null warning and checks nothing at run time.
    /// </summary>
    public static Atlas GetAssetAtlas(eAssetType asset) =>
        GetAtlas(asset is IslandShield or IslandTicket or IslandParticipantCancelTicket ? eAtlasType.ShopIcon : eAtlasType.UIIcon)!;

    /// <summary>
    /// Empty for assets whose row has no picture, such as Item and Cash, and for unknown values.
    /// </summary>
    public static string GetAssetSprite(eAssetType asset) => GetWords(asset).Sprite;

    public static string GetAssetName(eAssetType asset) => Locale.Text(GetWords(asset).Name);

    /// <summary>
    /// Phrase.Amount chooses its wording by this: Hours are written as a duration, Pieces as a
    /// count. Unknown values give Pieces, the unit of the Max row.
    /// </summary>
    public static eAssetUnit GetAssetUnit(eAssetType asset) => GetWords(asset).Unit;

    /// <summary>The unit as it is written behind an amount, as in "30 pts". Empty for assets without a unit.</summary>
    public static string GetAssetUnitName(eAssetType asset) => GetAssetUnit(asset) switch
    {
        Pieces => Locale.Text("개"),
        Points => Locale.Text("점"),
        Hours => Locale.Text("시간"),
        _ => "",
    };

    public static string GetAssetTooltip(eAssetType asset)
    {
        string description = GetWords(asset).Description;
        // Without this, assets such as Speed would show a tooltip with nothing but their name in
        // bold.
        if (description.Length == 0)
            return "";
        // Tickets are recognised by the text itself, so a ticket with its own wording would get
        // the rebirth stage as its number. Among the other descriptions, only RebirthPointUse has
        // a {0} to fill.
        object number = description == TicketDescription ? GetMinutesPerTicket() : UserData.CAN_REBIRTH_STAGE;
        return $"[b]{GetAssetName(asset)}[/b]\r\n{Locale.Text(description, number)}";
    }

    /// <summary>
    /// The cast comes before the division, so that a part of a minute isn't cut off.
    /// </summary>
    static string GetMinutesPerTicket() =>
        ((float)DataManager.Instance.userData.userSaveData.GetSecondsPerTicket() / MinuteSeconds).ToNumberFormat();

    /// <summary>A currency sign for the player's language, for example "€" for German.</summary>
    public static string GetPriceUnit() => Language.Current.ID switch
    {
        eSupportLanguage.Korean => "원",
        eSupportLanguage.Japanese or eSupportLanguage.ChineseSimplified => "¥",
        eSupportLanguage.German or eSupportLanguage.Dutch => "€",
        _ => "$",
    };

    public static string GetIslandTicketSprite(eIslandTicketType ticketType) => ticketType switch
    {
        eIslandTicketType.Battle => GetAssetSprite(IslandTicket),
        eIslandTicketType.Participant => GetAssetSprite(IslandParticipantCancelTicket),
        _ => "",
    };

    static AssetWords GetWords(eAssetType asset)
    {
        // The table has 21 rows, so 20 is the last known number; 21 or -1 leads to the Max row
        // instead of an exception.
        bool isKnown = asset >= 0 && (int)asset < assetWords.Length;
        return assetWords[isKnown ? (int)asset : (int)Max];
    }
}
