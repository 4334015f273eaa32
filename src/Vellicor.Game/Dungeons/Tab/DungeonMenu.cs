using System.Numerics;

namespace Vellicor.Game;

/// <summary>The tab of the battle menu with the three dungeons, and the page on which a level is chosen.</summary>
public sealed class DungeonMenu : Component, iBattleMenu
{
    readonly List<DungeonItem> dungeonList = [];
    ListPanel list = null!;    // bound by Build
    SelectDungeonLevel levels = null!;

    public eAssetType? Ticket => eAssetType.DungeonTicket;

    [BattleMenu(ePvPMenu.Dungeon)]
    static SceneObject Build()
    {
        var root = new SceneObject(nameof(DungeonMenu));
        DungeonMenu menu = root.Add<DungeonMenu>();
        menu.list = Kit.List(root, PvPUI.Page, new Vector2(PvPUI.Page.Width, DungeonItem.Pitch), hasWell: false);
        foreach (DungeonInfo dungeon in DataManager.Instance.userData.dungeonData.GetDungeonList())
            menu.dungeonList.Add(DungeonItem.Build(menu.list.Content, dungeon, menu.Choose));
        menu.list.Reposition();
        menu.levels = SelectDungeonLevel.Build(root, menu.ShowCards);
        return root;
    }

    public void Show()
    {
        ShowCards();
        eItemID[] materials = [eItemID.StrangeEgg, eItemID.DragonTeeth, eItemID.EvilEssence];
        AssetUI.Instance.AddAsset([.. materials.Select(id => ItemData.Instance.GetItem(id, eItemQuality.B)).OfType<ItemInfo>()]);
    }

    public bool GoBack() => BackKeyAttribute.Close(levels.Object.ActiveSelf, ShowCards);

    public void ShowQuestArrow()
    {
        if (levels.Object.ActiveSelf)
            levels.ShowQuestArrow();
        else
            MissionManager.Instance.Point(eMissionID.DungeonClear, dungeonList[0].Enter);
    }

    /// <summary>Shows the levels of a dungeon.</summary>
    public void Choose(DungeonInfo dungeon)
    {
        DeviceManager.Instance.AddBackMenuQueue(eMainManu.PvP);
        PvPUI.Instance.SetTopShown(false);
        list.Object.SetActive(false);
        levels.Show(dungeon);
    }

    void ShowCards()
    {
        levels.Object.SetActive(false);
        PvPUI.Instance.SetTopShown(true);
        list.Object.SetActive(true);
    }
}
