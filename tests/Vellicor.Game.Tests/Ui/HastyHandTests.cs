using System.Numerics;
using static Vellicor.Testing.Captions;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Tests double clicks. The first touch often changes what is under the pointer: a button gets a new meaning, or something behind a closed window appears.
/// The second touch must not repeat the action, nor trigger what is there now.
/// </summary>
public sealed class HastyHandTests : IDisposable
{
    /// <param name="Button">The button that is double-clicked.</param>
    /// <param name="GetState">Gets what the first touch may change, and what the second touch would change by mistake.</param>
    /// <param name="AnswerRequest">Gives the server's answer to what the first touch has requested. Null if the button requests nothing.</param>
    /// <param name="FindNextButton">
    /// Finds the button that the second touch would hit by mistake. The test moves its window, so that it lies at the position of the first one. Null if both
    /// buttons are the same.
    /// </param>
    sealed record DoubleClick(SceneObject Button, Func<object> GetState, Action<ServerPlay>? AnswerRequest = null, Func<KitButton>? FindNextButton = null);

    /// <summary>Opens the screen with the button. The key names the first action, and the one that a second touch could trigger.</summary>
    static readonly Dictionary<string, Func<ShellPlay, DoubleClick>> doubleClicks = new()
    {
        ["a quest that opens, and then can be levelled up"] = play =>
        {
            play.GiveAsset(eAssetType.Silver, 1_000_000_000);
            OpenTab(eMainMenu.Quest);
            SceneObject firstRow = QuestUI.Instance.Object.GetComponentsInChildren<QuestRow>().First().Object;
            return new(FindVisibleButton(firstRow, OpenQuest).Object, () => GetAmount(eAssetType.Silver));
        },
        ["a quest that runs by itself, and then the next one"] = play =>
        {
            play.GiveAsset(eAssetType.Silver, 1_000_000_000);
            foreach (QuestInfo quest in Player.questData.questList.Take(2))
                quest.Open();
            OpenTab(eMainMenu.Quest);
            return new(FindVisibleButton(QuestUI.Instance.Object, AutomateQuest).Object, () => Player.questData.questList.Count(quest => quest.isAuto));
        },
        ["a miner who is hired, and then can be trained"] = play =>
        {
            WorldMap.Instance.Init();
            Player.SetHighestStageEver(eStageMode.Forest, 500);
            play.GiveAsset(eAssetType.Jewel, 1000);
            play.GiveAsset(eAssetType.Gold, 1_000_000);
            OpenTab(eMainMenu.WorldMap);
            WorldMap.Instance.OnClick_ForestMine();
            return new(FindVisibleButton(WorldMapMine.Instance.Object, Hire).Object, () => GetAmount(eAssetType.Gold));
        },
        ["a research that opens, and then can be raised"] = play =>
        {
            const eServerAPIType request = eServerAPIType.RequestGuildResearchLevelUp;

            WorldMap.Instance.Init();
            UserGuildInfo guild = Player.userGuildData.guildInfo;
            guild.guildMasterNo = DataManager.GetUserNo();
            guild.guildPoint = 10_000;
            OpenTab(eMainMenu.WorldMap);
            WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
            string answer = Json.Write(new GuildResearchLevelUpResultClass { remainGuildPoint = 9000 }).ToZip();
            return new(FindVisibleButton(WorldMapGuild.Instance.Object, Open).Object, () => play.Server.CountRequests(request), server => server.Answer(request, answer));
        },
        ["base stats that are raised, and then a skill behind the window"] = play =>
        {
            Hero hero = Player.heroData.GetAllocatedHeroList(Formation.InUse)[0];
            play.GiveAsset(eAssetType.Jewel, 10_000);
            play.GiveAsset(eAssetType.Gold, 1_000_000_000);
            HeroUI.Instance.ShowHeroInfo(hero);
            ShellPlay.Windows.Show(HeroInfoUI.Instance, Kind.HeroMaxStat, hero);
            return new(FindVisibleButton(TopWindow, MaximizeStats).Object, () => GetAmount(eAssetType.Gold));
        },
        ["an item of the bag, and then what can be done with it"] = play =>
        {
            while (!InventoryManager.Instance.IsFull())
                AddItem(Staff, S);
            OpenTab(eMainMenu.Inventory);
            play.Step(0.5f);
            ItemSlot slot = InventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>().Where(slot => slot.Object.IsActive).ElementAt(9);
            return new(slot.Object, () => (ItemDetails.Instance.IsShown(), ShownWindow));
        },
        ["an item that is locked, and then unlocked"] = _ =>
        {
            ItemInfo staff = AddItem(Staff, S);
            OpenTab(eMainMenu.Inventory);
            ItemDetails.Instance.Show(staff);
            return new(FindIconButton(ItemDetails.Instance.Object, "unlock").Object, () => staff.itemLock);
        },
        ["a switch that goes on, and then off"] = _ =>
        {
            OpenWindow(Kind.SettingGame);
            Toggle toggle = TopWindow.GetComponentsInChildren<Toggle>().First();
            return new(toggle.Object, () => toggle.IsOn);
        },
        ["a coupon, and then the verdict on it"] = _ =>
        {
            OpenWindow(Kind.SettingCoupon);
            TopWindow.GetComponentsInChildren<InputField>().First().Text = "ABCDEF";
            string answer = Json.Write(new CouponResultClass { result = eCouponResult.Used }).ToZip();
            return new(
                FindVisibleButton(TopWindow, CheckCoupon).Object,
                () => ShownWindow,
                server => server.Answer(eServerAPIType.RequestCoupon, answer));
        },
        ["an artifact that leaves the shop, and then the next one"] = _ =>
        {
            AddItem(StrangeEgg, B, 1000);
            ShellPlay.Windows.Show(ArtifactUI.Instance, Kind.ArtifactShop);
            return new(FindVisibleButton(TopWindow, Purchase).Object, () => Player.userArtifactData.GetUnPurchasedArtifactList().Count);
        },
        ["the way to a shop, and then its goods"] = play =>
        {
            ItemInfo staff = AddItem(Staff, B);
            staff.reinforceLevel = 5;
            play.GiveAsset(eAssetType.Gold, 100_000);
            ShellPlay.Windows.Show(play, Kind.ItemSynthesis, staff);
            SceneObject firstMaterial = TopWindow.GetComponentsInChildren<MaterialCell>().First().Object;
            return new(firstMaterial.FindButton("shop").Object, () => GetAmount(eAssetType.Gold), FindNextButton: () => FindVisibleButton(TopWindow, Buy));
        },
        ["an item that is sure to rise, and then its next level"] = play =>
        {
            ItemInfo staff = AddItem(Staff, B);
            AddItem(staff.GetBlessingJewelItemID(), A, 100);
            foreach (var (material, _) in Reinforcing.GetMaterials(staff))
                AddItem(material.itemID, material.itemQuality, 100);
            ShellPlay.Windows.Show(play, Kind.ItemReinforce, staff, false);
            FindVisibleButton(TopWindow, Captions.Max).Button.Click();
            return new(FindVisibleButton(TopWindow, ReinforceAtOnce).Object, () => staff.reinforceLevel);
        },
        ["an item that is never taken apart, and then the next one"] = _ =>
        {
            OpenWindow(Kind.ExcludeItemSetting);
            return new(FindIconButton(TopWindow, "plus").Object, () => DataManager.Instance.excludeItemList.Count);
        },
        ["an item that stays whole, and then the next one"] = _ =>
        {
            // The window doesn't list the staffs that heroes could use, so that two wouldn't be enough.
            for (int i = 0; i < 6; i++)
                AddItem(Staff, C);
            OpenWindow(Kind.BagDismantling);
            return new(
                TopWindow.GetComponentsInChildren<ItemSlot>().First().Object,
                () => TopWindow.GetComponentsInChildren<DismantlingCell>().Count(row => row.Object.IsActive));
        },
        ["a gardener's level, and then the next one"] = play =>
        {
            play.GiveAsset(eAssetType.HonorPoint, 100_000);
            WorldMap.Instance.Init();
            ShellPlay.Windows.Show(null, Kind.WorldMapNPCUpgrade, Player.worldMapNPCData.GetNPC(eNPCID.Gardener)!);
            return new(FindVisibleButton(TopWindow, Upgrade).Object, () => GetAmount(eAssetType.HonorPoint));
        },
        ["a pack of materials, and then another one"] = play =>
        {
            play.GiveAsset(eAssetType.Gold, 1_000_000);
            ShellPlay.Windows.Show<ItemInfo?>(play, Kind.ItemShop, null);
            KitButton essence = TopWindow.GetComponentsInChildren<ItemShopRow>()
                .First(row => row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem() is { itemID: Essence }).FindButton(Buy);
            ScrollTo(essence.Object);
            return new(essence.Object, () => GetAmount(eAssetType.Gold));
        },
        ["all essence that can be converted, and then a refusal"] = play =>
        {
            play.GiveAsset(eAssetType.Gold, 1_000_000);
            ShellPlay.Windows.Show<ItemInfo?>(play, Kind.ItemConvert, AddItem(Essence, C, 100));
            return new(FindVisibleButton(TopWindow, ConvertAll).Object, () => ShownMessage);
        },
        ["a window's cross, and then a hero behind it"] = play =>
        {
            // This creates what takes touches on the battlefield.
            DeviceManager.Instance.ApplyOptions();

            Hero hero = Player.heroData.GetAllocatedHeroList(Formation.InUse)[1];
            Unit unit = ShellPlay.PlaceHero(hero);
            var middleOfField = new Vector2(Canvas.Width / 2f, BackgroundView.PictureHeight / 2f);
            unit.SetCurPos(FieldPerspective.Unproject(UIManager.Instance.GetMainCamera().ToField(middleOfField)));
            OpenWindow(Kind.MailBox);
            play.Step(0.5f);
            SceneObject closeButton = TopWindow.FindButton("close").Object;
            MoveWindow(closeButton, middleOfField);
            return new(closeButton, () => HeroUI.Instance.GetSelectedHero()!);
        },
        ["a page of help, and then the next one"] = _ =>
        {
            ShellPlay.Windows.Show(null, Kind.TipDetailInfo, 0, eTipType.Normal);
            Label helpText = TopWindow.GetComponentsInChildren<Label>().MaxBy(label => label.Text.Length)!;
            return new(FindVisibleButton(TopWindow, NextPage).Object, () => helpText.Text);
        },
        ["a question, and then another one"] = _ =>
        {
            var questions = new EndlessQuestions();
            questions.AskNext();
            return new(FindVisibleButton(TopWindow, OK).Object, () => questions.AnswerCount);
        },
    };

    /// <summary>Asks the player a new question after each answer.</summary>
    sealed class EndlessQuestions : iWindowListener
    {
        public int AnswerCount { get; private set; }

        public void AskNext() => ShellPlay.Windows.Show(this, Kind.SimpleConfirm, $"{AnswerCount}?");

        public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
        {
            AnswerCount++;
            AskNext();
        }
    }

    readonly ShellPlay play = new();

    public static TheoryData<string> DoubleClickNames => [.. doubleClicks.Keys];

    static UserData Player => DataManager.Instance.userData;

    static SceneObject TopWindow => Window;

    public void Dispose() => play.Dispose();

    [Theory]
    [MemberData(nameof(DoubleClickNames))]
    public void A_double_click_does_one_thing(string name)
    {
        const float touchInterval = 0.2f;
        const int maxFurtherTouches = 15;

        DoubleClick doubleClick = doubleClicks[name](play);
        play.Step(0.5f);
        Vector2 position = doubleClick.Button.GetCanvasBounds().Centre;
        play.TouchWithoutPause(position);
        doubleClick.AnswerRequest?.Invoke(play.Server);
        if (doubleClick.FindNextButton is not null)
            MoveWindow(doubleClick.FindNextButton().Object, position);
        object stateAfterFirstTouch = doubleClick.GetState();

        play.Step(touchInterval);
        play.TouchWithoutPause(position);
        Assert.Equal(stateAfterFirstTouch, doubleClick.GetState());

        // Whoever goes on touching does so on purpose, however quickly.
        for (int touch = 0; touch < maxFurtherTouches && stateAfterFirstTouch.Equals(doubleClick.GetState()); touch++)
        {
            play.Step(touchInterval);
            play.TouchWithoutPause(position);
        }
        Assert.NotEqual(stateAfterFirstTouch, doubleClick.GetState());
    }

    /// <summary>The mailbox is an exception: each quick touch collects the next mail.</summary>
    [Fact]
    public void Quick_touches_collect_one_mail_each()
    {
        const int mailCount = 20;

        for (int i = 0; i < mailCount; i++)
            Util.SendMail("일일 퀘스트 보상", new AssetInfoClass { assetType = eAssetType.Gold, amount = 1 });
        OpenWindow(Kind.MailBox);
        play.Step(0.5f);
        Vector2 claimButton = FindVisibleButton(TopWindow, Captions.Claim).Object.GetCanvasBounds().Centre;
        for (int i = 0; i < mailCount; i++)
            play.TouchWithoutPause(claimButton);
        Assert.Empty(Player.GetMailList());
    }

    /// <summary>Moves the window over all others, so that one of its buttons lies at a position of the canvas.</summary>
    static void MoveWindow(SceneObject button, Vector2 position)
    {
        Vector2 distance = position - button.GetCanvasBounds().Centre;
        TopWindow.LocalPosition += new Vector3(distance, 0f);
        Assert.Equal(position, button.GetCanvasBounds().Centre);
    }

    static void OpenTab(eMainMenu tab) => MainMenu.Instance.ShowMenu(tab, reload: false);

    static long GetAmount(eAssetType asset) => CountOwned(asset);

    /// <summary>Puts new items into the bag, as one stack.</summary>
    static ItemInfo AddItem(eItemID id, eItemQuality quality, int count = 1)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.SetItemCount(count);
        Assert.True(InventoryManager.Instance.AddNewItem(item));
        return item;
    }
}
