using System.Numerics;
using static Vellicor.Protocol.eItemID;
using Kind = Vellicor.Game.eMessageBoxType;

namespace Vellicor.Game.Tests;

/// <summary>What changes a hero for good, through the windows that sell it.</summary>
public sealed class GrowthTests : IDisposable
{
    readonly ShellPlay play = new();
    readonly UserCharacterInfo hero = DataManager.Instance.userData.userCharacterData.GetAllCharacterList()[0];

    static SceneObject Window => ShellPlay.Windows.GetCurrentMessageBoxObject()!;

    public void Dispose() => play.Dispose();

    static void Add(eItemID id, int count)
    {
        ItemInfo item = ItemData.Instance.GetItem(id)!;
        item.SetItemCount(count);
        Assert.True(InventoryManager.Instance.AddNewItem(item));
    }

    static KitButton Find(string caption) => Window.GetComponentsInChildren<KitButton>().First(button => button.Caption?.Text == Locale.Text(caption));

    static void Click(string caption) => Find(caption).Button.Click();

    /// <summary>The stats have cost 1 and 1 + 3 dust.</summary>
    [Theory]
    [InlineData(0, 1, 0, false, 2)]        // 2.3 points of 2
    [InlineData(2, 5, 0, false, 4)]        // 4.5 goes to the even neighbour
    [InlineData(2, 5, 1, true, 5)]
    [InlineData(2, 5, 0, true, 4)]         // without a ticket, the switch goes back
    public void A_reset_returns_most_of_what_was_spent(int tab, int spent, int tickets, bool withTicket, int returned)
    {
        hero.reinforceLevel = tab == 0 ? spent : 0;
        if (tab == 2)
            (hero.statLevel[(int)eStatType.Defence], hero.statLevel[(int)eStatType.Stamina]) = (1, 2);
        Add(OblivionBead, 1);
        if (tickets > 0)
            Add(ReturnTicket, tickets);
        long points = DataManager.Instance.GetAssetAmount(eAssetType.RebirthPoint);
        ShellPlay.Windows.Show(play, Kind.HeroReset, hero);
        Window.GetRequiredComponent<HeroReset>().OnChangedTab(0, tab);
        if (withTicket)
            play.Touch(Window.GetComponentsInChildren<Toggle>().First().Object);
        Click("초기화");
        long got = tab == 2 ? DataManager.Instance.userData.mailData.mailList.Sum(mail =>
            mail.assetList.Sum(asset => asset.amount)) : DataManager.Instance.GetAssetAmount(eAssetType.RebirthPoint) - points;
        Assert.Equal((returned, 0, 0, 0), ((int)got, hero.reinforceLevel, hero.statLevel.Sum(), InventoryManager.Instance.GetItemCount(OblivionBead)));
        Assert.Equal(withTicket ? 0 : tickets, InventoryManager.Instance.GetItemCount(ReturnTicket));
    }

    [Fact]
    public void The_ticket_of_a_reset_explains_itself()
    {
        ShellPlay.Windows.Show(play, Kind.HeroReset, hero);
        play.Step(0.5f);
        play.Touch(Window.GetComponentsInChildren<OptionSwitch>().Single().Object.GetComponentsInChildren<Label>().First().Object);
        string text = ItemData.Instance.GetItem(ReturnTicket)!.tooltip;
        Assert.Contains(ToolTip.Instance.Object.GetComponentsInChildren<Label>(), label => label.Object.IsActive && label.Text.Contains(text, StringComparison.Ordinal));
    }

    /// <summary>From the window that tells what is short, the way leads through the shop, or the mail box if some waits there.</summary>
    [Theory]
    [InlineData(Kind.ItemShop)]
    [InlineData(Kind.MailBox)]
    public void What_was_short_can_be_used_as_soon_as_it_is_there(Kind way)
    {
        if (way == Kind.MailBox)
            Util.SendMail("", ItemData.Instance.GetItem(OblivionBead)!);
        hero.reinforceLevel = 1;
        ShellPlay.Windows.Show(play, Kind.HeroReset, hero);
        Click("초기화");
        Window.GetRequiredComponent<NotEnoughItemConfirm>().OnClick_PurchaseItem();
        play.Step(1f);
        Assert.Equal(way, ShellPlay.Windows.GetCurrentMessageBoxType());
        Add(OblivionBead, 1);
        ShellPlay.Windows.CloseMessageBox();
        Assert.True(Find("초기화").IsEnabled);
    }

    [Fact]
    public void The_hero_tab_names_the_present_power()
    {
        DataManager.Instance.userData.IncreaseLevelUpPower();
        MainMenu.Instance.ShowMenu(eMainManu.Store, reload: false);
        MainMenu.Instance.ShowMenu(eMainManu.Hero, reload: false);
        Assert.Contains(HeroUI.Instance.Object.GetComponentsInChildren<KitButton>(), button => button.Caption?.Text == $"{Locale.Text("파워")} 2");
    }

    /// <summary>Where a new family of materials begins, their number starts anew.</summary>
    [Theory]
    [InlineData(1, StrangeEgg, 89, 114)]
    [InlineData(9, EvilEssence, 805, 626)]
    [InlineData(10, MagicFlower, 58, 690)]
    [InlineData(21, SpritDead, 63, 1394)]
    public void More_power_costs_three_materials_and_honour(int power, eItemID asked, int count, long honour)
    {
        while (DataManager.Instance.userData.GetLevelUpPower() < power)
            DataManager.Instance.userData.IncreaseLevelUpPower();
        play.Give(eAssetType.HonorPoint, honour);
        foreach (eItemID id in (eItemID[])[StrangeEgg, DragonTeeth, EvilEssence, MagicFlower, DragonWing, BlackBlood, AncientStone, DragonHeart, SpritDead])
            Add(id, id == asked ? count - 1 : count);
        ShellPlay.Windows.Show(play, Kind.HeroLevelPowerUp);
        Click("업그레이드");
        Assert.Equal((power, honour), (DataManager.Instance.userData.GetLevelUpPower(), DataManager.Instance.GetAssetAmount(eAssetType.HonorPoint)));
        ShellPlay.Windows.CloseMessageBox();
        Add(asked, 1);
        Click("업그레이드");
        Assert.Equal((power + 1, 0, 0), (DataManager.Instance.userData.GetLevelUpPower(), (int)DataManager.Instance.GetAssetAmount(eAssetType.HonorPoint), InventoryManager.Instance.GetItemCount(asked)));
    }

    [Theory]
    [InlineData(1499, 2, 1499)]
    [InlineData(1500, 5, 0)]
    public void The_best_base_stats_cost_what_the_hero_was_cheaper(long jewels, int grade, long left)
    {
        UserCharacterInfo cheap = DataManager.Instance.userData.userCharacterData.GetAllCharacterList().First(hero => hero.GetPriceGrade() == 2);
        int heroes = DataManager.Instance.userData.userCharacterData.GetAllCharacterList().Count;
        play.Give(eAssetType.Jewel, jewels - DataManager.Instance.GetAssetAmount(eAssetType.Jewel));
        ShellPlay.Windows.Show(play, Kind.HeroMaxStat, cheap);
        Click("스텟 최대화");
        Assert.Equal((grade, left, heroes), (cheap.GetPriceGrade(), DataManager.Instance.GetAssetAmount(eAssetType.Jewel), DataManager.Instance.userData.userCharacterData.GetAllCharacterList().Count));
    }

    [Fact]
    public void A_trained_hero_gets_the_stats_that_the_window_promises()
    {
        UserCharacterInfo hero = DataManager.Instance.userData.userCharacterData.GetAllCharacterList()[0];
        hero.statLevel[(int)eStatType.Stamina] = 30;
        play.Give(eAssetType.Jewel, 2000);
        ShellPlay.Windows.Show(play, Kind.HeroMaxStat, hero);
        play.Step(1f);
        string[] promised = [.. ShellPlay.Windows.GetCurrentMessageBoxObject()!.GetComponentsInChildren<StatGraph>().Last().Object.GetComponentsInChildren<Label>()
            .Select(label => label.Text)];
        Click("스텟 최대화");
        Assert.Contains(hero.GetDefaultStatLongValue(eStatType.Stamina).ToNumberFormat(), promised);
    }

    /// <summary>Whoever has enough for several steps, and touches twice where he means once.</summary>
    [Theory]
    [InlineData(Kind.HeroLevelPowerUp)]
    [InlineData(Kind.SkillInfo)]
    [InlineData(Kind.None)]    // a place of the formation: the next touch sends away who stands there
    public void A_double_click_takes_one_step(eMessageBoxType window)
    {
        SkillData skill = hero.GetSkillList()[0];
        GiveAll();
        if (window == Kind.SkillInfo)
            ShellPlay.Windows.Show(play, window, skill, true);
        else if (window == Kind.HeroLevelPowerUp)
            ShellPlay.Windows.Show(play, window);
        else
            HeroUI.Instance.ShowMenu(eHeroMenu.TeamManagement, tabIndex: 0);
        play.Step(0.5f);
        PositionItem[] places = [.. HeroUI.Instance.Object.GetComponentsInChildren<PositionItem>()];
        if (window == Kind.None)
            play.Touch(HeroUI.Instance.Object.GetComponentsInChildren<TeamManagementItem>().First().Object);
        Vector2 button = (window == Kind.None ? places.First(place => !place.IsEmpty()).Object : Window.GetComponentsInChildren<PriceButton>().Last().Object).GetCanvasBounds().Centre;
        (int, int, int) State() => (DataManager.Instance.userData.GetLevelUpPower(), skill.level, places.Count(place => place.IsEmpty()));

        play.TouchAtOnce(button);
        var first = State();
        play.Step(0.2f);
        play.TouchAtOnce(button);
        Assert.Equal(first, State());
        play.Step(0.2f);
        play.TouchAtOnce(button);
        Assert.NotEqual(first, State());
    }

    /// <summary>Else a game that is cut off within half a minute takes it back.</summary>
    [Theory]
    [InlineData(Kind.HeroPromotion, "승급")]
    [InlineData(Kind.HeroLevelPowerUp, "업그레이드")]
    [InlineData(Kind.AllHeroList, "무료")]
    [InlineData(Kind.RebirthConfirm, "환생")]
    public void What_a_window_sells_is_saved_in_the_same_step(eMessageBoxType window, string offer)
    {
        GiveAll();
        if (window == Kind.HeroPromotion)
            ShellPlay.Windows.Show(play, window, hero);
        else if (window == Kind.AllHeroList)
            ShellPlay.Windows.Show(play, window, DataManager.Instance.userData.userCharacterData.GetCharacterList().First(hero => !hero.purchased));
        else
            ShellPlay.Windows.Show(play, window);
        DataManager.Instance.userData.initLoadUserDataResult = eLoadingDataResult.Done;
        UIManager.Instance.SetPause(true);    // it puts off only saves that can wait
        play.Server.Requests.Clear();
        Window.GetComponentsInChildren<KitButton>().Last(button => button.Object.IsActive && button.Caption?.Text == Locale.Text(offer)).Button.Click();
        Assert.Equal(1, play.Server.Asked(eServerAPIType.JustCheckConnect));
    }

    void GiveAll()
    {
        foreach (eAssetType asset in (eAssetType[])[eAssetType.Gold, eAssetType.HonorPoint])
            play.Give(asset, 1_000_000_000);
        foreach (eItemID id in (eItemID[])[StrangeEgg, DragonTeeth, EvilEssence, AncientStone, DragonHeart, SpritDead])
            Add(id, 1000);
        Util.AddItem(Reward.Item(Essence, eItemQuality.S, 1000));
        DataManager.Instance.userData.SetClearedMaxStageLevel(eStageMode.Forest, 100);
    }
}
