using System.Numerics;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu with the three dungeons.</summary>
public sealed class DungeonMenu : Component, iBattleMenu
{
    readonly List<DungeonItem> dungeonList = [];

    public eAssetType? Ticket => eAssetType.DungeonTicket;
    public bool HasNews => PvPUI.ShouldUse(eAssetType.DungeonTicket);

    [BattleMenu(ePvPMenu.Dungeon)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(DungeonMenu));
        DungeonMenu menu = root.Add<DungeonMenu>();
        ListPanel list = Kit.List(root, PvPUI.Page, new Vector2(PvPUI.Page.Width, DungeonItem.Pitch), hasWell: false);
        foreach (DungeonInfo dungeon in DataManager.Instance.userData.dungeonData.GetDungeonList())
            menu.dungeonList.Add(DungeonItem.Build(list.Content, dungeon));
        list.Reposition();
        return root;
    }

    public void Show()
    {
        eItemID[] materials = [eItemID.StrangeEgg, eItemID.DragonTeeth, eItemID.EvilEssence];
        AssetUI.Instance.AddAsset([.. materials.Select(id => ItemData.Instance.GetItem(id, eItemQuality.B)).OfType<ItemInfo>()]);
        AssetUI.Instance.AddAsset(eAssetType.DungeonTicket);
        UpdateMark();
    }

    public void BattleUpdate()
    {
        if (World.Every(20))
            UpdateMark();
    }

    public void ShowQuestArrow() => MissionManager.Instance.Point(eMissionID.DungeonClear, dungeonList[0].Enter);

    void UpdateMark() => dungeonList[0].Enter.Need<KitButton>().IsMarked = HasNews;
}
