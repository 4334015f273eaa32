using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>What a touch does or brings below the finger, the rest of a double click neither does again nor answers.</summary>
public sealed class HastyHandTests : IDisposable
{
    /// <param name="Button">What is touched again and again.</param>
    /// <param name="State">What may change by the first touch, and not by one that follows at once.</param>
    /// <param name="Answer">What the first touch has asked the server.</param>
    sealed record Place(SceneObject Button, Func<object> State, Action<ServerPlay>? Answer = null);

    static readonly Dictionary<string, Func<ShellPlay, Place>> places = new()
    {
        ["a quest that opens, and then can be levelled up"] = play =>
        {
            play.GiveAsset(eAssetType.Silver, 1_000_000_000);
            MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
            return new(Button(QuestUI.Instance.Object.GetComponentsInChildren<QuestItem>().First().Object, "퀘스트 오픈"), () => Asset(eAssetType.Silver));
        },
        ["a quest that runs by itself, and then the next one"] = play =>
        {
            play.GiveAsset(eAssetType.Silver, 1_000_000_000);
            foreach (QuestInfo quest in User.questData.questList.Take(2))
                quest.DoOpen();
            MainMenu.Instance.ShowMenu(eMainManu.Quest, reload: false);
            return new(Button(QuestUI.Instance.Object, "자동 퀘스트"), () => User.questData.questList.Count(quest => quest.isAuto));
        },
        ["a miner who is hired, and then can be trained"] = play =>
        {
            WorldMap.Instance.Init();
            User.SetClearedRealMaxStageLevel(eStageMode.Forest, 500);
            play.GiveAsset(eAssetType.Jewel, 1000);
            play.GiveAsset(eAssetType.Gold, 1_000_000);
            MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
            WorldMap.Instance.OnClick_EnterMine1();
            return new(Button(WorldMapMine.Instance.Object, "고용"), () => Asset(eAssetType.Gold));
        },
        ["a research that opens, and then can be raised"] = play =>
        {
            WorldMap.Instance.Init();
            (User.userGuildData.guildInfo.guildMasterNo, User.userGuildData.guildInfo.guildPoint) = (DataManager.GetUserNo(), 10_000);
            MainMenu.Instance.ShowMenu(eMainManu.WorldMap, reload: false);
            WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
            const eServerAPIType mode = eServerAPIType.RequestGuildResearchLevelUp;
            return new(Button(WorldMapGuild.Instance.Object, "오픈"), () => play.Server.CountRequests(mode),
                server => server.Answer(mode, Json.Write(new GuildResearchLevelUpResultClass { remainGuildPoint = 9000 }).ToZip()));
        },
        ["base stats that are raised, and then a skill behind the window"] = play =>
        {
            UserCharacterInfo hero = User.userCharacterData.GetAllocatedCharacterList(Formation.InUse)[0];
            play.GiveAsset(eAssetType.Jewel, 10_000);
            play.GiveAsset(eAssetType.Gold, 1_000_000_000);
            HeroUI.Instance.ShowHeroInfo(hero);
            ShellPlay.Windows.Show(HeroInfoUI.Instance, Kind.HeroMaxStat, hero);
            return new(Button(Top, "스텟 최대화"), () => Asset(eAssetType.Gold));
        },
        ["an item of the bag, and then what can be done with it"] = play =>
        {
            while (!InventoryManager.Instance.IsFullInventory())
                Add(Staff, S);
            MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
            play.Step(0.5f);
            return new(InventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>().Where(slot => slot.Object.IsActive).ElementAt(9).Object,
                () => (DetailItemInfo.Instance.IsShow(), ShellPlay.Windows.GetCurrentMessageBoxType()));
        },
        ["an item that is locked, and then unlocked"] = play =>
        {
            ItemInfo staff = Add(Staff, S);
            MainMenu.Instance.ShowMenu(eMainManu.Inventory, reload: false);
            DetailItemInfo.Instance.Show(staff);
            return new(DetailItemInfo.Instance.Object.GetComponentsInChildren<KitButton>().First(button => button.Icon?.SpriteName == "unlock").Object, () => staff.itemLock);
        },
        ["a switch that goes on, and then off"] = _ =>
        {
            ShellPlay.Windows.Show(null, Kind.SettingGame);
            Toggle toggle = Top.GetComponentsInChildren<Toggle>().First();
            return new(toggle.Object, () => toggle.IsOn);
        },
        ["a coupon, and then the verdict on it"] = play =>
        {
            ShellPlay.Windows.Show(null, Kind.SettingCoupon);
            Top.GetComponentsInChildren<InputField>().First().Text = "ABCDEF";
            return new(Button(Top, "쿠폰 확인"), () => ShellPlay.Windows.GetCurrentMessageBoxType(),
                server => server.Answer(eServerAPIType.RequestCoupon, Json.Write(new CouponResultClass { result = eCouponResult.Used }).ToZip()));
        },
        ["an artifact that leaves the shop, and then the next one"] = play =>
        {
            Add(StrangeEgg, B, 1000);
            ShellPlay.Windows.Show(ArtifactUI.Instance, Kind.ArtifactShop);
            return new(Button(Top, "구매하기"), () => User.userArtifactData.GetUnPurchasedArtifactList().Count);
        },
        ["the way to a shop, and then its goods"] = play =>
        {
            ItemInfo staff = Add(Staff, B);
            staff.reinforceLevel = 5;
            play.GiveAsset(eAssetType.Gold, 100_000);
            ShellPlay.Windows.Show(play, Kind.ItemSynthesis, staff);
            return new(Top.GetComponentsInChildren<MaterialCell>().First().Object.GetComponentsInChildren<KitButton>().Last().Object, () => Asset(eAssetType.Gold));
        },
        ["an item that is sure to rise, and then its next level"] = play =>
        {
            ItemInfo staff = Add(Staff, B);
            Add(staff.GetBlessingJewelItemID(), A, 100);
            foreach (var (material, _) in Reinforcing.GetMaterials(staff))
                Add(material.itemID, material.itemQuality, 100);
            ShellPlay.Windows.Show(play, Kind.ItemReinforce, staff, false);
            Button(Top, "최대").GetRequiredComponent<Button>().Click();
            return new(Button(Top, "즉시 강화"), () => staff.reinforceLevel);
        },
        ["an item that is never taken apart, and then the next one"] = _ =>
        {
            ShellPlay.Windows.Show(null, Kind.ExcludeItemSetting);
            return new(Top.GetComponentsInChildren<KitButton>().First(button => button.Icon?.SpriteName == "plus").Object, () => DataManager.Instance.excludeItemList.Count);
        },
        ["an item that stays whole, and then the next one"] = _ =>
        {
            for (int i = 0; i < 6; i++)
                Add(Staff, C);    // some for heroes
            ShellPlay.Windows.Show(null, Kind.ItemSell);
            return new(Top.GetComponentsInChildren<ItemSlot>().First().Object, () => Top.GetComponentsInChildren<ItemSellItem>().Count(row => row.Object.IsActive));
        },
        ["a gardener's level, and then the next one"] = play =>
        {
            play.GiveAsset(eAssetType.HonorPoint, 100_000);
            WorldMap.Instance.Init();
            ShellPlay.Windows.Show(null, Kind.WorldMapNPCUpgrade, User.worldMapNPCData.GetNPC(eNPCID.Gardener)!);
            return new(Button(Top, "업그레이드"), () => Asset(eAssetType.HonorPoint));
        },
        ["a pack of materials, and then another one"] = play =>
        {
            play.GiveAsset(eAssetType.Gold, 1_000_000);
            ShellPlay.Windows.Show<ItemInfo?>(play, Kind.ItemShop, null);
            return new(Button(Top, "구입"), () => Asset(eAssetType.Gold));
        },
        ["all essence that can be converted, and then a refusal"] = play =>
        {
            play.GiveAsset(eAssetType.Gold, 1_000_000);
            ShellPlay.Windows.Show<ItemInfo?>(play, Kind.ItemConvert, Add(Essence, C, 100));
            return new(Button(Top, "모두 변환"), () => Toast.Instance.Object.GetComponentsInChildren<Label>().First().Text);
        },
        ["a window's cross, and then a hero behind it"] = play =>
        {
            DeviceManager.Instance.InitOption();    // with it comes what takes touches on the field
            UserCharacterInfo hero = User.userCharacterData.GetAllocatedCharacterList(Formation.InUse)[1];
            Unit unit = UnitManager.Instance.CreateUnit(eUnitTeam.Ally, hero.unitID, eUnitPosition.B, hero, eUnitLevelType.Hero, -1);
            ShellPlay.Windows.Show(null, Kind.MailBox);
            play.Step(0.5f);
            SceneObject cross = Top.GetComponentsInChildren<KitButton>().First(button => button.Icon?.SpriteName == "close").Object;
            unit.SetCurPos(FieldPerspective.Unproject(UIManager.Instance.GetMainCamera().ToField(cross.GetCanvasBounds().Centre)));
            return new(cross, () => HeroUI.Instance.GetSelectedHero()!);
        },
        ["a page of help, and then the next one"] = _ =>
        {
            ShellPlay.Windows.Show(null, Kind.TipDetailInfo, 0, eTipType.Normal);
            Label text = Top.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!;
            return new(Button(Top, "다음"), () => text.Text);
        },
        ["a question, and then another one"] = _ =>
        {
            var insistent = new Insistent();
            insistent.Ask();
            return new(Button(Top, "확인"), () => insistent.Answers);
        },
    };

    /// <summary>Asks again after each yes.</summary>
    sealed class Insistent : iMessageBox
    {
        public int Answers { get; private set; }

        public void Ask() => ShellPlay.Windows.Show(this, Kind.SimpleConfirm, $"{Answers}?");

        public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
        {
            Answers++;
            Ask();
        }
    }

    readonly ShellPlay play = new();

    public static TheoryData<string> Places => [.. places.Keys];

    static UserData User => DataManager.Instance.userData;
    static SceneObject Top => ShellPlay.Windows.GetCurrentMessageBoxObject()!;

    public void Dispose() => play.Dispose();

    [Theory]
    [MemberData(nameof(Places))]
    public void A_double_click_does_one_thing(string name)
    {
        Place place = places[name](play);
        play.Step(0.5f);
        Vector2 centre = place.Button.GetCanvasBounds().Centre;
        play.TouchWithoutPause(centre);
        place.Answer?.Invoke(play.Server);
        object state = place.State();
        play.Step(0.2f);
        play.TouchWithoutPause(centre);
        Assert.Equal(state, place.State());

        // Whoever goes on touching means it, however fast he is.
        for (int i = 0; i < 15 && state.Equals(place.State()); i++)
        {
            play.Step(0.2f);
            play.TouchWithoutPause(centre);
        }
        Assert.NotEqual(state, place.State());
    }

    [Fact]
    public void Mails_are_taken_as_fast_as_a_hand_touches_them()
    {
        const int count = 20;
        for (int i = 0; i < count; i++)
            Util.SendMail("일일 퀘스트 보상", new AssetInfoClass { assetType = eAssetType.Gold, amount = 1 });
        ShellPlay.Windows.Show(null, Kind.MailBox);
        play.Step(0.5f);
        Vector2 centre = Button(Top, "받기").GetCanvasBounds().Centre;
        for (int i = 0; i < count; i++)
            play.TouchWithoutPause(centre);
        Assert.Empty(User.GetMailList());
    }

    static long Asset(eAssetType asset) => DataManager.Instance.GetAssetAmount(asset);

    static SceneObject Button(SceneObject around, string caption) =>
        around.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && button.Caption?.Text == Locale.Text(caption)).Object;

    static ItemInfo Add(eItemID id, eItemQuality quality, int count = 1)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.SetItemCount(count);
        Assert.True(InventoryManager.Instance.AddNewItem(item));
        return item;
    }
}
