using System.Numerics;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu with the three dungeons.</summary>
public sealed class DungeonMenu : Component, iBattleMenu
{
    /// <summary>What each dungeon brings most of.</summary>
    static readonly eItemID[] materials = [eItemID.StrangeEgg, eItemID.DragonTeeth, eItemID.EvilEssence];

    readonly List<DungeonItem> dungeonList = [];

    public eAssetType? Ticket => eAssetType.DungeonTicket;
    public bool HasMark => PvPUI.ShouldUse(eAssetType.DungeonTicket) && Best is not null;

    /// <summary>"Power" takes as much of each material, so the scarcest is worth most.</summary>
    static DungeonInfo? Best => DataManager.Instance.userData.dungeonData.GetDungeonList().Where(dungeon => dungeon.BestLevel > 0)
        .MinBy(dungeon => InventoryManager.Instance.GetItemCount(materials[(int)dungeon.dungeonType]));

    [BattleMenu(ePvPMenu.Dungeon)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(DungeonMenu));
        DungeonMenu menu = root.AddComponent<DungeonMenu>();
        ListPanel list = Kit.List(root, PvPUI.Page, new Vector2(PvPUI.Page.Width, DungeonItem.Pitch), hasWell: false);
        foreach (DungeonInfo dungeon in DataManager.Instance.userData.dungeonData.GetDungeonList())
        {
            DungeonItem row = DungeonItem.Build(list.Content, dungeon);
            row.Enter.GetRequiredComponent<KitButton>().MarkWhile(() => menu.HasMark && dungeon == Best);
            menu.dungeonList.Add(row);
        }
        list.Reposition();
        return root;
    }

    public void Show()
    {
        AssetUI.Instance.AddAsset([.. materials.Select(id => ItemData.Instance.GetItem(id, eItemQuality.B)).OfType<ItemInfo>()]);
        AssetUI.Instance.AddAsset(eAssetType.DungeonTicket);
    }

    public void ShowQuestArrow() => MissionManager.Instance.ShowArrow(eMissionID.DungeonClear, dungeonList[0].Enter);
}
