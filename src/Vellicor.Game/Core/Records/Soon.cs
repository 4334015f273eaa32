/*
 * Answers questions about the player, items and game state with constants, empty texts or new
 * objects; its void methods do nothing. The global using makes these types and extension members
 * visible throughout the project. Code in Vellicor.Game finds a type of its own namespace before
 * an imported one, and an instance member wins over an extension member, so callers switch over
 * without being edited.
 */
global using Vellicor.Game.Soon;
using Roveru77;

// Stand-ins until the player's record and the items have landed: their own classes and methods take precedence.
namespace Vellicor.Game.Soon;

public enum eArtifactAbilityType { None, QuestRewardIncrease = 4, QuestOpenCostDecrease = 5, WorldMapDungeonTimer = 11, GoldenFishingNeedle = 12 }
public class UserArtifactData { public float GetAbilityValue(eArtifactAbilityType type) => 0f; }
public enum ePosDirection { Auto = 0, Center = 1, Left = 2, Right = 3 }
public class ItemInfo
{
    public eItemID itemID; public eItemQuality itemQuality; public eItemType itemType; public string tooltip = "";
    public void SetData() { }
    public string GetItemName(bool needShort) => "";
    public string GetItemTooltipWithTitle() => "";
    public Atlas? GetAtlas() => null;
    public string GetSprite() => "";
}
/// <summary>
/// Builds a new object on each call, with only the ID set. The result is never null, even for an
/// unknown ID, and changes to it don't reach later calls.
/// </summary>
public class ItemData : Singleton<ItemData> { public ItemInfo? GetItem(eItemID id) => new() { itemID = id }; }
public class UnitManager : SingletonMono_Destroyable<UnitManager> { public static string GetUnitName(eUnitID id) => ""; }

public class UserCharacterInfo { public int grade; }
public class UserCharacterData { public List<UserCharacterInfo> GetAllCharacterList() => []; }

public static class Soon
{
    extension(UserData user)
    {
        // Each access runs new() again, as for the other data properties here, so a value written
        // to the returned object is gone at the next access.
        public UserArtifactData userArtifactData => new();
        public IslandStorageData islandStorageData => new();
        public IceKingdomMineData iceKingdomMineData => new();
        public StoreData storeData => new();
        public int GetClearedRealMaxStageLevel(eStageMode mode) => 1;
        public MissionData missionData => new();
        public UserCharacterData userCharacterData => new();
        public int GetIslandStorageMaxRowCount() => 18;
        public string GetNickName() => "";
        public void SetMaxDungeonTicket(int n) { }
        public void SetMaxPvPTicket(int n) { }
        public void AddShieldTime(int h) { }
        public void IncreaseIslandTicket(eIslandTicketType type, bool purchased, int n) { }
    }
    extension(DataManager data)
    {
        public static bool IsKestrineVersion() => true;
        public void UpdateAsset(eAssetType type, long n) { }
    }
    extension(Toast toast)
    {
        public void Show(eToastType type, string text, int userNo, float waitForHideTime) { }
    }
    /// <summary>
    /// Util is a static class, so the receiver has no name and only static members can be added.
    /// </summary>
    extension(Util)
    {
        public static void SendMail(string title, List<AssetInfoClass> assets) { }
    }
    extension(GameManager game)
    {
        public string GetLastSaveTime() => "";
        public bool IsInited() => false;
    }
}
