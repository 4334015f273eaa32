using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>A dungeon, or the personal raid, and how far the player has come in it.</summary>
public sealed partial class DungeonInfo(eDungeonType dungeonType) : DungeonInfoClass, iWWWResult
{
    /// <summary>What a dungeon looks like, and its items of the qualities B and A and the three of S.</summary>
    sealed record Row(string Name, string Icon, eUnitID Boss, eItemID B = None, eItemID A = None, params eItemID[] S);

    static readonly Row[] rows =
    [
        new("안개낀 늪",          "s_067",  eUnitID.SeaserpentBoss, StrangeEgg,  MagicFlower, AncientStone, MagicFish,  AncientIce),
        new("고대 드래곤의 둥지",  "y_nn10", eUnitID.DragonBoss,     DragonTeeth, DragonWing,  DragonHeart,  DragonsEye, FruitOfLife),
        new("불타는 나락",        "s_110",  eUnitID.Flameheart,     EvilEssence, BlackBlood,  SpritDead,    GhostBead,  LivingFire),
        new("개인 레이드 던전",    "s_095",  eUnitID.Kensai),
    ];

    static readonly Row unknown = new("", "", eUnitID.Waterserpent);

    Row row => GetRow(dungeonType);

    public eDungeonType dungeonType { get; } = dungeonType;
    public bool isDungeon => dungeonType != eDungeonType.PersonalRaid;

    public string GetName() => GetDungeonName(dungeonType);
    public static string GetDungeonName(eDungeonType type) => Locale.Text(GetRow(type).Name);
    public Atlas? GetAtlas() => Util.GetAtlas(eAtlasType.SpellIcon2);
    public string GetIcon() => row.Icon;
    public string GetTicketIcon() => Util.GetAssetSprite(eAssetType.DungeonTicket);
    public eUnitID GetBoss() => row.Boss;
    public string GetBossIcon() => GetBoss().ToString().ToLowerInvariant();

    /// <summary>Tickets for a battle or a sweep.</summary>
    public int TicketPrice => isDungeon ? 1 : 2;

    public int GetMaxClearedLevel() => maxClearLevel;

    /// <summary>
    /// The level for which a ticket is used best: the highest one as long as the party is likely to win it, else the one below, which gains for
    /// sure. 0 when neither is there.
    /// </summary>
    public int BestLevelForTicket => neededStrength == 0 || PartyStrength >= neededStrength ? maxClearLevel : maxClearLevel - 1;

    static long PartyStrength => Strength.GetStrength(DataManager.Instance.userData.userCharacterData.GetAllocatedCharacterList(Formation.InUse), eUserInfoType.Normal);

    /// <summary>The party has to grow first; and after a rebirth, to become again what it was.</summary>
    public void RaiseNeededStrength() => neededStrength = Math.Max(neededStrength, PartyStrength + PartyStrength / Advisor.ClearGainDivisor);

    public bool CanEnterRaid() => clearDate.Length == 0;

    /// <summary>A win at the highest level opens the next one.</summary>
    /// <param name="sendEvent">Other players read of it.</param>
    public void IncreaseClearLevel(int curLevel, bool sendEvent)
    {
        if (curLevel != maxClearLevel)
            return;
        if (sendEvent)
        {
            var news = new RequestSendEventInfo { userID = DataManager.GetUserID(), eventType = eEventType.Dungeon, eventValue = curLevel, itemID = (eItemID)dungeonType };
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, news.ToJson());
        }
        (maxClearLevel, neededStrength) = (curLevel + 1, PartyStrength - PartyStrength / Advisor.ClearGainDivisor);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data) { }

    static Row GetRow(eDungeonType type) => rows.ElementAtOrDefault((int)type) ?? unknown;
}
