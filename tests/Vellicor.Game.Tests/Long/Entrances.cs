using static Vellicor.Game.Tests.WindowActions;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>Leads a random player from the stage ladder into all battles, and to screens that are many clicks away.</summary>
static class Entrances
{
    static readonly eStoreItemID[] randomBoxes =
        [eStoreItemID.RandomBoxSWeapon30, eStoreItemID.RandomBoxSArmor30, eStoreItemID.RandomBoxSAccessory30, eStoreItemID.RandomScrollBox];

    /// <summary>Windows that the game opens seldom, or only on other platforms.</summary>
    static readonly Kind[] rareWindows =
    [
        Kind.AccountList, Kind.Banner, Kind.Credit, Kind.Enchantress, Kind.IslandTempStorage, Kind.MaterialTempStorage, Kind.RebirthConfirm2, Kind.Review,
        Kind.SettingContact, Kind.SettingDeviceChange, Kind.SettingNickname, Kind.Youtube,
    ];

    /// <summary>The entrances by their names. The names of <see cref="BattleEntrances"/> are those of the battles.</summary>
    public static readonly IReadOnlyDictionary<string, Action<Headless>> All = new Dictionary<string, Action<Headless>>(BattleEntrances.All, StringComparer.Ordinal)
    {
        ["Gear"] = game => ShowRandomItem(game, item => item.IsHeroEquipmentItem()),
        ["Rune"] = game => ShowRandomItem(game, item => item.IsRune()),
        ["Thing"] = game => ShowRandomItem(game, item => !item.IsHeroEquipmentItem() && !item.IsRune()),
        ["Guild"] = OpenGuild,
        ["Region"] = OpenRandomRegion,
        ["House"] = ClickRandomHouse,
        ["Cube"] = UseMagicCube,
        ["Exchange"] = ConvertItemInDungeon,
        ["Odds"] = game => MoneyOfferRow.ShowPossibleContents(Player.storeData.FindOffer(Choose(game, randomBoxes))!),
        ["Name"] = _ => OpenNicknameSetting(),
        ["Hero"] = OpenPromotionOfRandomHero,
        ["Offer"] = BuyRandomOffer,
        ["Settings"] = _ => Windows.Show(null, Kind.Setting),
        ["Corner"] = game => Windows.Show(null, Choose(game, rareWindows)),
    };

    static WindowManager Windows => WindowManager.Instance;
    static UserData Player => DataManager.Instance.userData;

    static T Choose<T>(Headless game, T[] choices) => choices[game.World.VisualRandom.Range(0, choices.Length)];

    /// <summary>Clicks a button of the top window with a probability of a half.</summary>
    static void ClickPerhaps(Headless game, string caption)
    {
        if (Choose(game, [true, false]))
            ClickButton(caption);
    }

    /// <summary>Opens the details of a random item in the bag, with the buttons for everything that can be done with it.</summary>
    static void ShowRandomItem(Headless game, Predicate<ItemInfo> condition)
    {
        ItemInfo[] items = [.. InventoryManager.Instance.GetItems().FindAll(condition)];
        if (items.Length == 0)
            return;
        OpenTab(eMainMenu.Inventory);
        ItemDetails.Instance.Show(Choose(game, items));
    }

    /// <summary>Opens a random tab of the player's guild, or the list of guilds if the player has none.</summary>
    static void OpenGuild(Headless game)
    {
        OpenTab(eMainMenu.WorldMap);
        if (Player.userGuildData.IsJoinedGuild())
            WorldMap.Instance.EnterGuild(game.World.VisualRandom.Range(0, Enum.GetValues<eGuildMenu>().Length));
        else
            OpenWindow(Kind.GuildList);
    }

    static void OpenRandomRegion(Headless game)
    {
        OpenTab(eMainMenu.WorldMap);
        WorldMap.Instance.ShowCurrentRegion();
        int swipeCount = game.World.VisualRandom.Range(0, Enum.GetValues<eMapRegion>().Length);
        for (int i = 0; i < swipeCount; i++)
            WorldMap.Instance.ChangeRegionBySwipe(eSwipeDirection.Right);
    }

    static void ClickRandomHouse(Headless game)
    {
        OpenRandomRegion(game);
        IEnumerable<Button> buttonsOnMap = WorldMap.Instance.TabContent.GetComponentsInChildren<Button>()
            .Where(button => button.Object.IsActive && button.Object.GetComponentInParents<MapScroll>() is not null);
        Button[] houses = [.. buttonsOnMap.DistinctBy(button => (button.Object.Name, button.Object.Parent!.Name))];
        Choose(game, houses).Click();
    }

    static void UseMagicCube(Headless game)
    {
        OpenWindow(Kind.MagicCube);
        RecipeList recipes = TopWindow.GetComponentsInChildren<RecipeList>().First();
        Choose(game, [.. recipes.Object.GetComponentsInChildren<KitButton>()]).Button.Click();
        ClickButton(Captions.SelectMaterialsAutomatically);
        ClickPerhaps(game, Captions.Spin);
    }

    /// <summary>Converts an item in the window of a dungeon on the world map, if the player can do that at the moment.</summary>
    static void ConvertItemInDungeon(Headless game)
    {
        const int conversionTab = 3;
        DungeonOnMap? unit = WorldMap.Instance.TabContent.GetComponentsInChildren<DungeonOnMap>()
            .FirstOrDefault(unit => unit.Dungeon?.CanConvert() == true);
        if (unit is null)
            return;
        Windows.Show(unit, Kind.WorldMapDungeon, unit);
        TopWindow.GetComponentsInChildren<TabControl>().First().OpenTab(conversionTab);
        WorldMapConversionRow conversion = Choose(game, [.. TopWindow.GetComponentsInChildren<WorldMapConversionRow>()]);
        conversion.OnClick_Select();

        ListRow? itemRow = TopWindow.GetComponentsInChildren<ListRow>().FirstOrDefault();
        if (itemRow is null)
            return;
        ClickButton(itemRow.Object, Captions.Choose);
        conversion.OnClick_Convert();
        if (Windows.IsTopWindow(Kind.SimpleConfirm))
            Windows.OnClick_Confirm();
    }

    static void OpenNicknameSetting()
    {
        Windows.Show(null, Kind.PlayerProfile, DataManager.GetUserNo());
        ClickButton(Captions.SetNickname);
    }

    /// <summary>Opens the window in which a random hero can get another star, and perhaps gives it to the hero.</summary>
    static void OpenPromotionOfRandomHero(Headless game)
    {
        Hero hero = Choose(game, [.. Player.heroData.GetHeroList().Where(hero => hero.purchased)]);
        Windows.Show(null, Kind.HeroPromotion, hero);
        if (!hero.IsHeroMaxGrade())
            ClickPerhaps(game, Captions.Promote);
    }

    static void BuyRandomOffer(Headless game)
    {
        eStoreType store = Choose(game, Enum.GetValues<eStoreType>());
        StoreUI.Open(store);
        StoreInfo[] offers = [.. Player.storeData.GetOffers(store)];
        if (offers.Length > 0)
            StoreUI.Instance.BuyOrUse(Choose(game, offers));
    }
}
