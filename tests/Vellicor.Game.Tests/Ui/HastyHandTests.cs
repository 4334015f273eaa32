using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>
/// Tests double clicks. The first click often changes what is under the pointer: a button gets a new meaning, or something behind a closed window appears.
/// The second click must not repeat the action, nor trigger what is there now.
/// </summary>
public sealed class HastyHandTests : IDisposable
{
    /// <param name="Button">The button that is double-clicked.</param>
    /// <param name="GetState">Gets what the first click may change, and what the second click would change by mistake.</param>
    /// <param name="AnswerRequest">Gives the server's answer to what the first click has requested. Null if the button requests nothing.</param>
    /// <param name="FindNextButton">
    /// Finds the button that the second click would hit by mistake. The test moves its window, so that it lies at the position of the first one. Null if both
    /// buttons are the same.
    /// </param>
    sealed record ChangingButton(SceneObject Button, Func<object> GetState, Action? AnswerRequest = null, Func<KitButton>? FindNextButton = null)
    {
        public ChangingButton(KitButton button, Func<object> getState) : this(button.Object, getState) { }
    }

    /// <summary>Opens the screen with the button. The key names the first action, and the one that a second click could trigger.</summary>
    static readonly Dictionary<string, Func<ServerPlay, ChangingButton>> changingButtons = new()
    {
        ["a quest that opens, and then can be levelled up"] = _ =>
        {
            Own(eAssetType.Silver, 1_000_000_000);
            OpenTab(eMainMenu.Quest);
            return new(FindAny(QuestUI.Instance, Captions.OpenQuest), () => CountOwned(eAssetType.Silver));
        },
        ["a quest that runs by itself, and then the next one"] = _ =>
        {
            Own(eAssetType.Silver, 1_000_000_000);
            foreach (QuestInfo quest in Player.questData.questList.Take(2))
                quest.Open();
            OpenTab(eMainMenu.Quest);
            return new(FindAny(QuestUI.Instance, Captions.AutomateQuest), () => Player.questData.questList.Count(quest => quest.isAuto));
        },
        ["a miner who is hired, and then can be trained"] = _ =>
        {
            WorldMap.Instance.Init();
            Player.SetHighestStageEver(eStageMode.Forest, 500);
            Own(eAssetType.Jewel, 1000);
            Own(eAssetType.Gold, 1_000_000);
            OpenTab(eMainMenu.WorldMap);
            WorldMap.Instance.OnClick_ForestMine();
            return new(FindAny(WorldMapMine.Instance, Captions.Hire), () => CountOwned(eAssetType.Gold));
        },
        ["a research that opens, and then can be raised"] = server =>
        {
            const eServerAPIType request = eServerAPIType.RequestGuildResearchLevelUp;

            WorldMap.Instance.Init();
            UserGuildInfo guild = Player.userGuildData.guildInfo;
            guild.guildMasterNo = DataManager.GetUserNo();
            guild.guildPoint = 10_000;
            OpenTab(eMainMenu.WorldMap);
            WorldMap.Instance.EnterGuild((int)eGuildMenu.Research);
            MasterResearchInfo research = Player.userGuildData.masterResearchList.First(research => research.IsNextLevelUnlocked());
            SceneObject row = WorldMapGuild.Instance.Object.Find<MasterResearchRow>(research.title).Object;
            ScrollTo(row);
            return new(
                row.FindButton(Captions.Open).Object,
                () => server.CountRequests(request),
                () => server.SendAnswer(request, new GuildResearchLevelUpResultClass { remainGuildPoint = 9000 }));
        },
        ["base stats that are raised, and then a skill behind the window"] = _ =>
        {
            Hero hero = Player.heroData.GetAllocatedHeroList(Formation.InUse)[0];
            Own(eAssetType.Jewel, 10_000);
            Own(eAssetType.Gold, 1_000_000_000);
            HeroUI.Instance.ShowHeroInfo(hero);
            return new(OpenWindow(Kind.HeroMaxStat, hero).FindButton(Captions.MaximizeStats), () => CountOwned(eAssetType.Gold));
        },
        ["an item of the bag, and then what can be done with it"] = _ =>
        {
            FillBag(Staff, S);
            OpenTab(eMainMenu.Inventory);
            Wait(seconds: 0.5f);
            ItemSlot slot = InventoryUI.Instance.Object.GetComponentsInChildren<ItemSlot>().First(slot => slot.GetItem() is { itemID: Staff });
            return new(slot.Object, () => (ItemDetails.Instance.IsShown(), ShownWindow), FindNextButton: () => FindAny(ItemDetails.Instance, Captions.Dismantle));
        },
        ["an item that is locked, and then unlocked"] = _ =>
        {
            ItemInfo staff = Own(Staff, S);
            OpenTab(eMainMenu.Inventory);
            ItemDetails.Instance.Show(staff);
            return new(ItemDetails.Instance.FindButton("unlock"), () => staff.itemLock);
        },
        ["a switch that goes on, and then off"] = _ =>
        {
            Toggle toggle = OpenWindow(Kind.SettingGame).GetComponentsInChildren<Toggle>().First();
            return new(toggle.Object, () => toggle.IsOn);
        },
        ["a coupon, and then the verdict on it"] = server =>
        {
            OpenWindow(Kind.SettingCoupon).GetComponentsInChildren<InputField>().First().Text = "ABCDEF";
            return new(
                Window.FindButton(Captions.CheckCoupon).Object,
                () => ShownWindow,
                () =>
                {
                    server.SendAnswer(eServerAPIType.RequestCoupon, new CouponResultClass { result = eCouponResult.Used });
                    WaitUntil(() => ShownWindow != Kind.SettingCoupon, seconds: 1f);
                });
        },
        ["an artifact that leaves the shop, and then the next one"] = _ =>
        {
            Own(StrangeEgg, B, count: 1000);
            WindowManager.Instance.Show(ArtifactUI.Instance, Kind.ArtifactShop);
            return new(FindAny(Window, Captions.Purchase), () => Player.userArtifactData.GetUnPurchasedArtifactList().Count);
        },
        ["the way to a shop, and then its goods"] = _ =>
        {
            ItemInfo staff = Own(Staff, B, level: 5);
            Own(eAssetType.Gold, 100_000);
            SceneObject firstMaterial = OpenWindow(Kind.ItemSynthesis, staff).GetComponentsInChildren<MaterialCell>().First().Object;
            return new(firstMaterial.FindButton("shop").Object, () => CountOwned(eAssetType.Gold), FindNextButton: () => FindAny(Window, Captions.Buy));
        },
        ["an item that is sure to rise, and then its next level"] = _ =>
        {
            ItemInfo staff = Own(Staff, B);
            Own(staff.GetBlessingJewelItemID(), A, count: 100);
            foreach (var (material, _) in Reinforcing.GetMaterials(staff))
                Own(material.itemID, material.itemQuality, count: 100);
            WindowManager.Instance.Show(caller: null, Kind.ItemReinforce, staff, false);
            Touch(Captions.Max);
            return new(Window.FindButton(Captions.ReinforceAtOnce), () => staff.reinforceLevel);
        },
        ["an item that is never taken apart, and then the next one"] = _ =>
            new(FindAny(OpenWindow(Kind.ExcludeItemSetting), "plus"), () => DataManager.Instance.excludeItemList.Count),
        ["an item that stays whole, and then the next one"] = _ =>
        {
            // The window doesn't list the staffs that heroes could use, so that two wouldn't be enough.
            for (int i = 0; i < 6; i++)
                Own(Staff, C);
            SceneObject window = OpenWindow(Kind.BagDismantling);
            return new(
                window.GetComponentsInChildren<ItemSlot>().First().Object,
                () => window.GetComponentsInChildren<DismantlingCell>().Count(row => row.Object.IsActive));
        },
        ["a gardener's level, and then the next one"] = _ =>
        {
            Own(eAssetType.HonorPoint, 100_000);
            WorldMap.Instance.Init();
            SceneObject window = OpenWindow(Kind.WorldMapNPCUpgrade, Player.worldMapNPCData.GetNPC(eNPCID.Gardener)!);
            return new(window.FindButton(Captions.Upgrade), () => CountOwned(eAssetType.HonorPoint));
        },
        ["a pack of materials, and then another one"] = _ =>
        {
            Own(eAssetType.Gold, 1_000_000);
            KitButton essence = OpenWindow<ItemInfo?>(Kind.ItemShop, null).GetComponentsInChildren<ItemShopRow>()
                .First(row => row.Object.GetComponentsInChildren<ItemSlot>().First().GetItem() is { itemID: Essence }).FindButton(Captions.Buy);
            ScrollTo(essence.Object);
            return new(essence, () => CountOwned(eAssetType.Gold));
        },
        ["all essence that can be converted, and then a refusal"] = _ =>
        {
            Own(eAssetType.Gold, 1_000_000);
            return new(FindAny(OpenWindow<ItemInfo?>(Kind.ItemConvert, Own(Essence, C, count: 100)), Captions.ConvertAll), () => ShownMessage);
        },
        ["a window's cross, and then a hero behind it"] = _ =>
        {
            // This creates what takes touches on the battlefield.
            DeviceManager.Instance.ApplyOptions();

            Unit unit = ShellPlay.PlaceHero(Player.heroData.GetAllocatedHeroList(Formation.InUse)[1]);
            var middleOfField = new Vector2(Canvas.Width / 2f, BackgroundView.PictureHeight / 2f);
            unit.SetCurPos(FieldPerspective.Unproject(UIManager.Instance.GetMainCamera().ToField(middleOfField)));
            SceneObject closeButton = OpenWindow(Kind.MailBox).FindButton("close").Object;
            Wait(seconds: 0.5f);
            MoveWindow(closeButton, middleOfField);
            return new(closeButton, () => HeroUI.Instance.GetSelectedHero()!);
        },
        ["a page of help, and then the next one"] = _ =>
        {
            WindowManager.Instance.Show(caller: null, Kind.TipDetailInfo, 0, eTipType.Normal);
            return new(Window.FindButton(Captions.NextPage), () => WindowText);
        },
        ["a question, and then another one"] = _ =>
        {
            var questions = new EndlessQuestions();
            questions.AskNext();
            return new(Window.FindButton(Captions.OK), () => questions.AnswerCount);
        },
    };

    /// <summary>Asks the player a new question after each answer.</summary>
    sealed class EndlessQuestions : iWindowListener
    {
        public int AnswerCount { get; private set; }

        public void AskNext() => WindowManager.Instance.Show(this, Kind.SimpleConfirm, $"{AnswerCount}?");

        public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
        {
            AnswerCount++;
            AskNext();
        }
    }

    readonly ShellPlay play = new();

    public static TheoryData<string> ChangingButtons => [.. changingButtons.Keys];

    static UserData Player => DataManager.Instance.userData;

    public void Dispose() => play.Dispose();

    /// <summary>Where the player has hired a miner, for example, the same button now trains him for gold.</summary>
    [Theory]
    [MemberData(nameof(ChangingButtons))]
    public void The_second_click_of_a_double_click_doesnt_trigger_what_the_first_has_put_under_the_pointer(string button)
    {
        var (position, getState) = ClickOnce(button);
        object stateAfterFirstClick = getState();

        ClickAgain(position);

        Assert.Equal(stateAfterFirstClick, getState());
    }

    [Theory]
    [MemberData(nameof(ChangingButtons))]
    public void Whoever_goes_on_clicking_after_a_double_click_triggers_what_is_under_the_pointer_now(string button)
    {
        const int maxClicks = 15;
        var (position, getState) = ClickOnce(button);
        object stateAfterFirstClick = getState();

        for (int click = 0; click < maxClicks && stateAfterFirstClick.Equals(getState()); click++)
            ClickAgain(position);

        Assert.NotEqual(stateAfterFirstClick, getState());
    }

    /// <summary>It would take long to empty a full mailbox if the quick clicks were ignored.</summary>
    [Fact]
    public void In_the_mailbox_each_click_collects_a_mail_however_quickly_they_follow_one_another()
    {
        const int mailCount = 20;
        for (int i = 0; i < mailCount; i++)
            Util.SendMail("Reward", Reward.Asset(eAssetType.Gold, 1));
        OpenWindow(Kind.MailBox);
        Wait(seconds: 0.5f);
        Vector2 claimButton = FindAny(Window, Captions.Claim).Object.GetCanvasBounds().Centre;

        for (int i = 0; i < mailCount; i++)
            TouchAtOnce(claimButton);

        Assert.Empty(Player.GetMailList());
    }

    /// <summary>Opens the screen with one of the <see cref="changingButtons"/>, and clicks the button.</summary>
    /// <returns>The position of the click, and what a further click there could change.</returns>
    (Vector2 Position, Func<object> GetState) ClickOnce(string name)
    {
        ChangingButton button = changingButtons[name](play.Server);
        Wait(seconds: 0.5f);
        Vector2 position = button.Button.GetCanvasBounds().Centre;
        TouchAtOnce(position);
        button.AnswerRequest?.Invoke();
        if (button.FindNextButton is not null)
            MoveWindow(button.FindNextButton().Object, position);
        return (position, button.GetState);
    }

    /// <summary>Clicks as quickly as in a double click.</summary>
    static void ClickAgain(Vector2 position)
    {
        Wait(seconds: 0.2f);
        TouchAtOnce(position);
    }

    /// <summary>Finds one of the visible buttons with a caption or an icon. It doesn't matter which of them it is.</summary>
    static KitButton FindAny(SceneObject screen, string name) =>
        screen.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && (button.HasCaption(name) || button.Icon?.SpriteName == name));

    static KitButton FindAny(Component screen, string name) => FindAny(screen.Object, name);

    /// <summary>Moves the window over all others, so that one of its buttons lies at a position of the canvas.</summary>
    static void MoveWindow(SceneObject button, Vector2 position)
    {
        // An item's details don't count as a window. Their parent is moved, because they themselves are still growing from their centre.
        SceneObject window = ItemDetails.Instance.IsShown() ? ItemDetails.Instance.Object.Parent! : Window;
        Vector2 distance = position - button.GetCanvasBounds().Centre;
        window.LocalPosition += new Vector3(distance, 0f);
        Assert.Equal(position, button.GetCanvasBounds().Centre);
    }
}
