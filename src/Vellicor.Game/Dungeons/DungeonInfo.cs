using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>A dungeon of the battle menu or the personal raid, with the player's progress in it.</summary>
public sealed partial class DungeonInfo(eDungeonType dungeonType) : DungeonInfoClass, iWWWResult
{
    /// <param name="Icon">The name of the dungeon's picture in the atlas of spells.</param>
    /// <param name="B">The material of quality B that each victory gives.</param>
    /// <param name="A">The material of quality A.</param>
    /// <param name="S">The three materials of quality S.</param>
    /// <param name="SafeAdvantage">
    /// The advantage over the boss with which a party nearly always wins, see <see cref="GetAdvantage"/>. Bosses that hit many heroes at once need a higher one.
    /// </param>
    sealed record Row(string Name, string Icon, eUnitID Boss, float SafeAdvantage = 0f, eItemID B = None, eItemID A = None, params eItemID[] S);

    static readonly Row[] rows =
    [
        new("안개 낀 늪",         "s_067",  eUnitID.SeaserpentBoss, 20f, StrangeEgg,  MagicFlower, AncientStone, MagicFish,  AncientIce),
        new("고대 드래곤의 둥지",  "y_nn10", eUnitID.DragonBoss,     7f,  DragonTeeth, DragonWing,  DragonHeart,  DragonsEye, FruitOfLife),
        new("불타는 나락",        "s_110",  eUnitID.Flameheart,     13f, EvilEssence, BlackBlood,  SpritDead,    GhostBead,  LivingFire),
        new("개인 레이드 던전",    "s_095",  eUnitID.Kensai),
    ];

    static readonly Row unknownDungeon = new("", "", eUnitID.Waterserpent);

    Row row => GetRow(dungeonType);

    public eDungeonType dungeonType { get; } = dungeonType;

    public bool isDungeon => dungeonType != eDungeonType.PersonalRaid;

    public bool IsRaid() => !isDungeon;

    public string GetName() => GetDungeonName(dungeonType);
    public static string GetDungeonName(eDungeonType type) => Locale.Text(GetRow(type).Name);
    public Atlas? GetAtlas() => Util.GetAtlas(eAtlasType.SpellIcon2);
    public string GetIcon() => row.Icon;
    public string GetTicketIcon() => Util.GetAssetSprite(eAssetType.DungeonTicket);
    public eUnitID GetBoss() => row.Boss;
    public string GetBossIcon() => GetBoss().ToString().ToLowerInvariant();

    /// <summary>The dungeon tickets that a battle or a sweep costs.</summary>
    public int TicketPrice => isDungeon ? 1 : 2;

    /// <summary>Whether the raid is open. At present it always is, because no code sets the date on which it was cleared.</summary>
    public bool CanEnterRaid() => clearDate.Length == 0;

    /// <summary>Opens the next level if the player has cleared the highest one.</summary>
    /// <param name="sendEvent">Whether other players read about the victory in the chat.</param>
    public void OpenNextLevel(int clearedLevel, bool sendEvent)
    {
        bool wasHighestLevel = clearedLevel == maxClearLevel;
        if (!wasHighestLevel)
            return;
        if (sendEvent)
            SendVictoryNews(clearedLevel);
        maxClearLevel = clearedLevel + 1;
        neededStrength = 0;
    }

    /// <summary>Lets other players read in the chat that this player has cleared a level.</summary>
    void SendVictoryNews(int clearedLevel)
    {
        // The message has no field for the dungeon, so the field for an item contains the dungeon's number.
        var dungeonNumberInItemField = (eItemID)dungeonType;
        var news = new RequestSendEventInfo
        {
            userID = DataManager.GetUserID(),
            eventType = eEventType.Dungeon,
            eventValue = clearedLevel,
            itemID = dungeonNumberInItemField,
        };
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.SendEventInfo, news.ToJson());
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data) { }

    static Row GetRow(eDungeonType type) => rows.ElementAtOrDefault((int)type) ?? unknownDungeon;
}
