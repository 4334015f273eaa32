using System.Numerics;
using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game.Tests;

/// <summary>The windows that change heroes for good: resets, level-up power, best base stats and others.</summary>
public sealed class GrowthTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly Hero hero = DataManager.Instance.userData.heroData.GetAllHeroList()[0];

    static DataManager Data => DataManager.Instance;
    static HeroData Heroes => Data.userData.heroData;
    public void Dispose() => play.Dispose();

    /// <param name="tab">0 resets the reinforcement, 1 the skills, 2 the trained stats.</param>
    /// <param name="reinforceLevel">Only for the first tab. The stats have cost 5 dust of souls: 1 for one stat, 1 + 3 for another one.</param>
    /// <param name="returnedAmount">Rebirth points, gold or dust.</param>
    [Theory]
    [InlineData(0, 1, 0, false, 2)]        // 90 % of 2 points are 1.8
    [InlineData(1, 0, 0, false, 805)]      // The second level of the skill costs 894 gold.
    [InlineData(2, 0, 0, false, 4)]        // 90 % of 5 are 4.5, which is rounded to the even neighbour
    [InlineData(2, 0, 1, true, 5)]
    [InlineData(2, 0, 0, true, 4)]         // without a ticket, its use can't be switched on
    public void A_reset_returns_90_percent_or_with_a_ticket_everything(int tab, int reinforceLevel, int ownedTickets, bool useTicket, int returnedAmount)
    {
        hero.reinforceLevel = reinforceLevel;
        if (tab == 2)
        {
            hero.statLevel[(int)eStatType.Defence] = 1;
            hero.statLevel[(int)eStatType.Stamina] = 2;
        }
        if (tab == 1)
            hero.GetSkillList()[0].level = 2;
        AddToBag(OblivionBead, 1);
        if (ownedTickets > 0)
            AddToBag(ReturnTicket, ownedTickets);
        long previousPoints = Data.GetAssetAmount(eAssetType.RebirthPoint);
        long previousGold = Data.GetAssetAmount(eAssetType.Gold);

        ShellPlay.Windows.Show(play, Kind.HeroReset, hero);
        Window.GetRequiredComponent<HeroReset>().OnChangedTab(0, tab);
        if (useTicket)
            play.Touch(Window.GetComponentsInChildren<Toggle>().First().Object);
        bool isTicketMissing = useTicket && ownedTickets == 0;
        Assert.Equal(isTicketMissing, ShownMessage == Toast.GetMessage(eToastMessage.NoItemInInventory));
        string percentage = useTicket && !isTicketMissing ? "100%" : "90%";
        Assert.Contains(returnedAmount.ToNumberFormat(), Window.GetVisibleTexts());
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text.Contains(percentage, StringComparison.Ordinal));
        Click(Captions.Reset);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        bool isDustReturned = tab == 2;
        Assert.Equal(isDustReturned && !isTicketMissing, ShownMessage == Toast.GetMessage(eToastMessage.SentItemToMail));

        long returnedPoints = Data.GetAssetAmount(eAssetType.RebirthPoint) - previousPoints;
        long returnedGold = Data.GetAssetAmount(eAssetType.Gold) - previousGold;
        long mailedDust = Data.userData.mailData.mailList.Sum(mail => mail.assetList.Sum(asset => asset.amount));
        long[] amounts = [returnedPoints, returnedGold, mailedDust];
        Assert.Equal((returnedAmount, returnedAmount), (amounts[tab], amounts.Sum()));
        Assert.Equal(1, hero.GetSkillList()[0].level);
        Assert.Equal(0, hero.reinforceLevel);
        Assert.Equal(0, hero.statLevel.Sum());
        Assert.Equal(0, InventoryManager.Instance.GetItemCount(OblivionBead));
        Assert.Equal(useTicket ? 0 : ownedTickets, InventoryManager.Instance.GetItemCount(ReturnTicket));
    }

    [Fact]
    public void A_touch_on_the_name_of_the_return_ticket_explains_the_ticket()
    {
        ShellPlay.Windows.Show(play, Kind.HeroReset, hero);
        play.Step(0.5f);
        play.Touch(Window.GetComponentsInChildren<OptionSwitch>().Single().Object.GetComponentsInChildren<Label>().First().Object);
        string explanation = ItemData.Instance.GetItem(ReturnTicket)!.tooltip;
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(),
            label => label.Object.IsActive && label.Text.Contains(explanation, StringComparison.Ordinal));
    }

    /// <summary>The window that names a missing item leads to the shop, or to the mail box if the item waits there.</summary>
    [Theory]
    [InlineData(Kind.ItemShop)]
    [InlineData(Kind.MailBox)]
    public void A_missing_item_can_be_used_as_soon_as_the_player_has_got_it(Kind source)
    {
        if (source == Kind.MailBox)
            Util.SendMail("", ItemData.Instance.GetItem(OblivionBead)!);
        hero.reinforceLevel = 1;
        ShellPlay.Windows.Show(play, Kind.HeroReset, hero);
        Assert.False(FindButton(Captions.Reset).IsEnabled);
        Label count = Window.GetComponentsInChildren<AmountRow>().Last().Object.GetComponentsInChildren<Label>().Last();
        Assert.Equal(("1", Theme.ShortageColor), (count.Text, count.Style.Color));
        Click(Captions.Reset);
        Window.GetRequiredComponent<NotEnoughItemConfirm>().OnClick_PurchaseItem();
        play.Step(1f);
        Assert.Equal(source, ShownWindow);

        AddToBag(OblivionBead, 1);
        ShellPlay.Windows.CloseWindow();
        Assert.True(FindButton(Captions.Reset).IsEnabled);
    }

    [Fact]
    public void The_hero_tab_shows_the_present_level_up_power()
    {
        Data.userData.IncreaseLevelUpPower();
        OpenTab(eMainMenu.Store);
        OpenTab(eMainMenu.Hero);
        AssertButtonShows(2);
        ShellPlay.Windows.Show(HeroUI.Instance, Kind.HeroLevelPowerUp);
        Data.userData.IncreaseLevelUpPower();
        ShellPlay.Windows.CloseWindow();
        AssertButtonShows(3);

        static void AssertButtonShows(int power) =>
            Assert.Contains(HeroUI.Instance.Object.GetComponentsInChildren<KitButton>(), button => button.Caption?.Text == $"{Locale.Text("파워")} {power}");
    }

    /// <summary>From a power of 10 and of 20 on, other materials are needed. Their count starts again at a low number.</summary>
    /// <param name="nextPercentages">
    /// The effects of the next power on levels, which is the power to the power of 1.2, and on reinforcements, where only 2 % of this are added to 100 %.
    /// </param>
    [Theory]
    [InlineData(1, StrangeEgg, 89, 114, "230% 105%")]
    [InlineData(9, EvilEssence, 805, 626, "1,585% 132%")]
    [InlineData(10, MagicFlower, 58, 690, "1,777% 136%")]
    [InlineData(21, SpritDead, 63, 1394, "4,082% 182%")]
    public void Level_up_power_costs_three_materials_and_honour_points_or_nothing_when_one_is_short(
        int power, eItemID shortMaterial, int count, long honourPoints, string nextPercentages)
    {
        while (Data.userData.GetLevelUpPower() < power)
            Data.userData.IncreaseLevelUpPower();
        Heroes.GetAllocatedHeroList(Formation.InUse).ForEach(hero => hero.SetLevel(100));
        HeroUI.Instance.UpdateRows();
        play.GiveAsset(eAssetType.HonorPoint, honourPoints);
        eItemID[] allMaterials = [StrangeEgg, DragonTeeth, EvilEssence, MagicFlower, DragonWing, BlackBlood, AncientStone, DragonHeart, SpritDead];
        foreach (eItemID material in allMaterials)
            AddToBag(material, material == shortMaterial ? count - 1 : count);
        ShellPlay.Windows.Show(play, Kind.HeroLevelPowerUp);
        Assert.Equal(honourPoints, Window.GetComponentsInChildren<PriceButton>().Last().Price);
        string nextPower = $"{Phrase.ShortLevel(power + 1)}\n";
        Assert.Equal(nextPercentages, string.Join(' ', Window.GetComponentsInChildren<GrowthRow>()
            .Select(row => row.Object.GetComponentsInChildren<Label>().Last().Text.Replace(nextPower, "", StringComparison.Ordinal))));
        Click(Captions.Upgrade);
        Assert.Equal(power, Data.userData.GetLevelUpPower());
        Assert.Equal(honourPoints, Data.GetAssetAmount(eAssetType.HonorPoint));

        ShellPlay.Windows.CloseWindow();
        AddToBag(shortMaterial, 1);
        Click(Captions.Upgrade);
        Assert.Equal(power + 1, Data.userData.GetLevelUpPower());
        Assert.Equal(honourPoints + 64, Window.GetComponentsInChildren<PriceButton>().Last().Price);
        Assert.Equal(0, Data.GetAssetAmount(eAssetType.HonorPoint));
        Assert.Equal(0, InventoryManager.Instance.GetItemCount(shortMaterial));
        AssertListShowsPresentStats();
    }

    [Theory]
    [InlineData(1499, 2, 1499)]
    [InlineData(1500, 5, 0)]
    public void The_best_base_stats_cost_the_difference_to_the_most_expensive_heroes(long jewels, int expectedPriceGrade, long remainingJewels)
    {
        Hero cheapHero = Heroes.GetAllHeroList().First(hero => hero.GetPriceGrade() == 2);
        int heroCount = Heroes.GetAllHeroList().Count;
        play.GiveAsset(eAssetType.Jewel, jewels - Data.GetAssetAmount(eAssetType.Jewel));
        HeroUI.Instance.ShowHeroInfo(cheapHero);
        ShellPlay.Windows.Show(HeroInfoUI.Instance, Kind.HeroMaxStat, cheapHero);
        Assert.Equal(1500, Window.GetComponentsInChildren<PriceButton>().Single().Price);
        Click(Captions.MaximizeStats);
        bool isBought = remainingJewels == 0;
        Assert.Equal(!isBought, ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Equal(!isBought, ShownMessage == Toast.GetMessage(eToastMessage.NotEnoughAsset));
        Assert.Equal(expectedPriceGrade, cheapHero.GetPriceGrade());
        Assert.Equal(remainingJewels, Data.GetAssetAmount(eAssetType.Jewel));
        Assert.Equal(heroCount, Heroes.GetAllHeroList().Count);    // The window shows a copy of the hero, which mustn't stay.
        Assert.Equal(!isBought, Captions.FindButton(HeroInfoUI.Instance.Object, Captions.MaximizeBaseStats).Object.ActiveSelf);
    }

    [Fact]
    public void A_trained_hero_gets_the_best_base_stats_that_the_window_has_shown()
    {
        hero.statLevel[(int)eStatType.Stamina] = 30;
        play.GiveAsset(eAssetType.Jewel, 2000);
        ShellPlay.Windows.Show(play, Kind.HeroMaxStat, hero);
        play.Step(1f);
        string[][] shownValues = [.. Window.GetComponentsInChildren<StatGraph>()
            .Select(graph => graph.Object.GetComponentsInChildren<Label>().Select(label => label.Text).ToArray())];
        string[] presentValues = shownValues[0], promisedValues = shownValues[1];
        Assert.Contains(hero.GetDefaultStatLongValue(eStatType.Stamina).ToNumberFormat(), presentValues);
        Click(Captions.MaximizeStats);
        Assert.Contains(hero.GetDefaultStatLongValue(eStatType.Stamina).ToNumberFormat(), promisedValues);
        AssertListShowsPresentStats();
    }

    /// <param name="window">None stands for a position in the team editor: a second touch there would remove the hero that the first one has placed.</param>
    [Theory]
    [InlineData(Kind.HeroLevelPowerUp)]
    [InlineData(Kind.SkillInfo)]
    [InlineData(Kind.None)]
    public void A_double_click_counts_as_one_click(eWindowType window)
    {
        SkillData skill = hero.GetSkillList()[0];
        GiveEverything();
        if (window == Kind.SkillInfo)
            ShellPlay.Windows.Show(play, window, skill, true);
        else if (window == Kind.HeroLevelPowerUp)
            ShellPlay.Windows.Show(play, window);
        else
            HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        play.Step(0.5f);

        PositionCell[] positions = [.. HeroUI.Instance.Object.GetComponentsInChildren<PositionCell>()];
        SceneObject control;
        if (window == Kind.None)
        {
            play.Touch(HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementRow>().First().Object);
            control = positions.First(position => !position.IsEmpty()).Object;
        }
        else
            control = Window.GetComponentsInChildren<PriceButton>().Last().Object;
        Vector2 touchedPoint = control.GetCanvasBounds().Centre;

        play.TouchWithoutPause(touchedPoint);
        var stateAfterFirstClick = GetState();
        play.Step(0.2f);
        play.TouchWithoutPause(touchedPoint);
        Assert.Equal(stateAfterFirstClick, GetState());
        play.Step(0.2f);
        play.TouchWithoutPause(touchedPoint);
        Assert.NotEqual(stateAfterFirstClick, GetState());

        (int Power, int SkillLevel, int EmptyPositions) GetState() =>
            (Data.userData.GetLevelUpPower(), skill.level, positions.Count(position => position.IsEmpty()));
    }

    /// <summary>Otherwise the player would lose the purchase if the game ended before the next regular save, half a minute later.</summary>
    [Theory]
    [InlineData(Kind.HeroPromotion, Captions.Promote)]
    [InlineData(Kind.HeroReset, Captions.Reset)]
    [InlineData(Kind.HeroLevelPowerUp, Captions.Upgrade)]
    [InlineData(Kind.HeroCatalogue, Captions.Free)]
    [InlineData(Kind.RebirthConfirm, Captions.Rebirth)]
    public void A_purchase_is_saved_at_once(eWindowType window, string buttonCaption)
    {
        GiveEverything();
        hero.reinforceLevel = 1;
        if (window is Kind.HeroPromotion or Kind.HeroReset)
            ShellPlay.Windows.Show(play, window, hero);
        else if (window == Kind.HeroCatalogue)
            ShellPlay.Windows.Show(play, window, Heroes.GetHeroList().First(hero => !hero.purchased));
        else
            ShellPlay.Windows.Show(play, window);
        Data.userData.loadingState = eLoadingDataResult.Done;
        UIManager.Instance.SetPause(true);    // A pause only delays saves that can wait.
        play.Server.Requests.Clear();
        Window.GetComponentsInChildren<KitButton>().Last(button => button.Object.IsActive && button.HasCaption(buttonCaption)).Button.Click();
        Assert.Equal(1, play.Server.CountRequests(eServerAPIType.JustCheckConnect));    // Each save begins with this request.
    }

    static void AssertListShowsPresentStats()
    {
        string[] shownTexts = GetTexts();
        HeroUI.Instance.UpdateRows();
        Assert.Equal(GetTexts(), shownTexts);

        static string[] GetTexts() =>
            [.. HeroUI.Instance.Object.GetComponentsInChildren<HeroRow>().SelectMany(row => row.Object.GetComponentsInChildren<Label>()).Select(label => label.Text)];
    }

    static void AddToBag(eItemID id, int count)
    {
        ItemInfo item = ItemData.Instance.GetItem(id)!;
        item.SetItemCount(count);
        Assert.True(InventoryManager.Instance.AddNewItem(item));
    }

    static KitButton FindButton(string caption) => Captions.FindButton(Window, caption);

    static void Click(string caption) => FindButton(caption).Button.Click();

    /// <summary>Gives the player everything that the tested windows sell for, several times over.</summary>
    void GiveEverything()
    {
        play.GiveAsset(eAssetType.Gold, 1_000_000_000);
        play.GiveAsset(eAssetType.HonorPoint, 1_000_000_000);
        eItemID[] materials = [StrangeEgg, DragonTeeth, EvilEssence, AncientStone, DragonHeart, SpritDead, OblivionBead];
        foreach (eItemID material in materials)
            AddToBag(material, 1000);
        Util.TryGiveReward(Reward.Item(Essence, eItemQuality.S, 1000));
        Data.userData.SetHighestStageSinceRebirth(eStageMode.Forest, 100);
    }
}
