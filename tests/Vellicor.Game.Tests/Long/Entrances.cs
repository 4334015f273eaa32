using Vellicor.Testing;
using static Vellicor.Game.Tests.WindowActions;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>The ways from the ladder into all fights, and into rooms that are many touches away.</summary>
static class Entrances
{
    static readonly eStoreItemID[] boxes =
        [eStoreItemID.RandomBoxSWeapon30, eStoreItemID.RandomBoxSArmor30, eStoreItemID.RandomBoxSAccessory30, eStoreItemID.RandomScrollBox];

    /// <summary>Windows that open seldom, or on other machines only.</summary>
    static readonly Kind[] corners =
    [
        Kind.AccountList, Kind.Banner, Kind.Credit, Kind.Enchantress, Kind.IslandTempStorage, Kind.MaterialTempStorage, Kind.RebirthConfirm2, Kind.Review,
        Kind.SettingContact, Kind.SettingDeviceChange, Kind.SettingNickname, Kind.Youtube,
    ];

    public static readonly IReadOnlyDictionary<string, Action<Headless>> All = new Dictionary<string, Action<Headless>>(BattleEntrances.All, StringComparer.Ordinal)
    {
        ["Gear"] = play => LookAt(play, item => item.IsHeroEquipmentItem()),
        ["Rune"] = play => LookAt(play, item => item.IsRune()),
        ["Thing"] = play => LookAt(play, item => !item.IsHeroEquipmentItem() && !item.IsRune()),
        ["Guild"] = play =>
        {
            MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
            if (Player.userGuildData.IsJoinedGuild())
                WorldMap.Instance.EnterGuild(play.World.VisualRandom.Range(0, Enum.GetValues<eGuildMenu>().Length));
            else
                Windows.Show(null, Kind.GuildList);
        },
        ["Region"] = TravelOnMap,
        ["House"] = play =>
        {
            TravelOnMap(play);
            IEnumerable<Button> houses = WorldMap.Instance.main.GetComponentsInChildren<Button>()
                .Where(house => house.Object.IsActive && house.Object.GetComponentInParents<MapScroll>() is not null);
            OneOf(play, [.. houses.DistinctBy(house => (house.Object.Name, house.Object.Parent!.Name))]).Click();
        },
        ["Cube"] = play =>
        {
            Windows.Show(null, Kind.MagicCube);
            SceneObject cube = Windows.GetCurrentMessageBoxObject()!;
            OneOf(play, [.. cube.GetComponentsInChildren<RecipeList>().First().Object.GetComponentsInChildren<KitButton>()]).Button.Click();
            ClickButton("재료\r\n자동 선택");
            PressPerhaps(play, "돌리기");
        },
        ["Exchange"] = play =>
        {
            if (WorldMap.Instance.main.GetComponentsInChildren<WorldMapUnit>().FirstOrDefault(unit => unit.GetDungeonInfo()?.CanConvert() == true) is not { } unit)
                return;
            Windows.Show(unit, Kind.WorldMapDungeon, unit);
            TopWindow.GetComponentsInChildren<TabControl>().First().SetActiveTab(3, setActive: true, fireChangedTabEvent: true);
            WorldMapItemConvertItem exchange = OneOf(play, [.. TopWindow.GetComponentsInChildren<WorldMapItemConvertItem>()]);
            exchange.OnClick_Select();
            if (TopWindow.GetComponentsInChildren<ListRow>().FirstOrDefault() is not { } piece)
                return;
            ClickButton(piece.Object, "선택");
            exchange.OnClick_Button();
            if (Windows.IsShowMessageBox(Kind.SimpleConfirm))
                Windows.OnClick_Confirm();
        },
        ["Odds"] = play => StoreCashItem.ShowPossibleContents(Player.storeData.GetStoreInfo(OneOf(play, boxes))!),
        ["Name"] = _ =>
        {
            Windows.Show(null, Kind.ShowUserInfo, DataManager.GetUserNo());
            ClickButton("닉네임 설정");
        },
        ["Hero"] = play =>
        {
            UserCharacterInfo hero = OneOf(play, [.. Player.userCharacterData.GetCharacterList().Where(hero => hero.purchased)]);
            Windows.Show(null, Kind.HeroPromotion, hero);
            if (!hero.IsHeroMaxGrade())
                PressPerhaps(play, "승급");
        },
        ["Offer"] = play =>
        {
            eStoreType shop = OneOf(play, Enum.GetValues<eStoreType>());
            StoreUI.Open(shop);
            if (Player.storeData.GetItemList(shop) is { Count: > 0 } offers)
                StoreUI.Instance.BuyOrUse(OneOf(play, [.. offers]));
        },
        ["Settings"] = _ => Windows.Show(null, Kind.Setting),
        ["Corner"] = play => Windows.Show(null, OneOf(play, corners)),
    };

    static MessageBoxManager Windows => MessageBoxManager.Instance;
    static UserData Player => DataManager.Instance.userData;

    static T OneOf<T>(Headless play, T[] things) => things[play.World.VisualRandom.Range(0, things.Length)];

    static void PressPerhaps(Headless play, string caption)
    {
        if (OneOf(play, [true, false]))
            ClickButton(caption);
    }

    static void TravelOnMap(Headless play)
    {
        MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
        WorldMap.Instance.ShowCurrentMap();
        for (int regions = play.World.VisualRandom.Range(0, Enum.GetValues<eWorldMapMode>().Length); regions > 0; regions--)
            WorldMap.Instance.DeviceManager_wipeEvent(eSwipeDirection.Right);
    }

    /// <summary>Some piece of the bag, with all that can be done with it.</summary>
    static void LookAt(Headless play, Predicate<ItemInfo> isWanted)
    {
        if (InventoryManager.Instance.GetItemDataList().FindAll(isWanted) is not { Count: > 0 } items)
            return;
        MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
        InventoryUI.Instance.ShowItemInfo(OneOf(play, [.. items]));
    }
}
