using System.Numerics;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu with the three dungeons.</summary>
public sealed class DungeonMenu : Component, iBattleMenu
{
    /// <summary>What each dungeon brings most of.</summary>
    static readonly eItemID[] materials = [eItemID.StrangeEgg, eItemID.DragonTeeth, eItemID.EvilEssence];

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

    /// <summary>"Power" takes as much of each material, so the scarcest is worth most.</summary>
    void UpdateMark()
    {
        eItemID scarcest = materials.MinBy(InventoryManager.Instance.GetItemCount);
        for (int i = 0; i < materials.Length; i++)
            dungeonList[i].Enter.Need<KitButton>().IsMarked = HasNews && materials[i] == scarcest;
    }
}
