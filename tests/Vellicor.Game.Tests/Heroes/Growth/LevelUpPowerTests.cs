/*
 * Plays through the window that raises the level-up power: compares its prices, materials and
 * preview with known numbers, then checks what an upgrade takes and where its effect appears.
 * xUnit creates the class anew for each test case, so a fresh ShellPlay starts every time and
 * Dispose ends it. The helpers work on shared state, namely the player's data behind DataManager
 * and whichever window is open. A test of the window therefore sets the power or hands out the
 * price first, and opens the window afterwards.
 */
using System.Globalization;
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>The level-up power, which makes each level of all heroes worth more, and the window that raises it.</summary>
public sealed class LevelUpPowerTests : IDisposable
{
    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    /// <summary>
    /// Searches the open window on each access, so it needs one to be open, and it follows when the
    /// window is closed and opened again.
    /// </summary>
    static PriceButton UpgradeButton => Window.FindButton(Captions.Upgrade).Object.GetRequiredComponent<PriceButton>();

    public void Dispose() => play.Dispose();

    /// <summary>The level-up power makes each level of all heroes worth more.</summary>
    [Theory]
    //          power  one of the materials  pieces
    [InlineData(1,     StrangeEgg,           89)]
    [InlineData(2,     DragonTeeth,          179)]
    [InlineData(9,     EvilEssence,          805)]
    [InlineData(10,    MagicFlower,          58)]    // a rarer material
    [InlineData(19,    BlackBlood,           581)]
    [InlineData(20,    SpritDead,            32)]    // an even rarer one
    public void Each_upgrade_of_the_level_up_power_takes_more_or_rarer_materials(int power, eItemID material, int pieces)
    {
        SetPower(power);

        OpenWindow(eWindowType.HeroLevelPowerUp);

        // The whole text has to match, so "×89" isn't found in a cell that shows "×890".
        Assert.Contains($"×{pieces}", FindCell(material).Object.GetVisibleTexts());
    }

    /// <summary>The level-up power makes each level of all heroes worth more.</summary>
    [Theory]
    //          power  honour points
    [InlineData(1,     114)]
    [InlineData(2,     178)]
    [InlineData(20,    1330)]
    public void Each_upgrade_of_the_level_up_power_costs_more_honour_points(int power, long honourPoints)
    {
        SetPower(power);

        OpenWindow(eWindowType.HeroLevelPowerUp);

        Assert.Equal(honourPoints, UpgradeButton.Price);
    }

    /// <summary>At a power of 1, levels and enhancements of heroes are worth 100 %.</summary>
    [Theory]
    //          power  levels    enhancements
    [InlineData(2,     "230%",   "105%")]
    [InlineData(22,    "4,082%", "182%")]
    public void The_window_for_the_level_up_power_names_how_much_more_levels_and_enhancements_will_be_worth(int nextPower, string levels, string enhancements)
    {
        // The window previews the power after the upgrade, so the player must stand one below it:
        // for 22 the power is set to 21.
        SetPower(nextPower - 1);

        OpenWindow(eWindowType.HeroLevelPowerUp);

        Assert.Contains($"{Phrase.ShortLevel(nextPower)}\n{levels}", WindowText);
        Assert.Contains($"{Phrase.ShortLevel(nextPower)}\n{enhancements}", WindowText);
    }

    [Fact]
    public void An_upgrade_of_the_level_up_power_takes_its_price_and_then_the_next_one_is_offered()
    {
        OwnPriceOfFirstUpgrade();
        OpenWindow(eWindowType.HeroLevelPowerUp);
        // Kept as a number, because the same button shows the price of the next upgrade after the
        // touch.
        long firstPrice = UpgradeButton.Price;

        Touch(Captions.Upgrade);

        Assert.Equal(2, Player.GetLevelUpPower());
        // The player owned exactly the price, so zero points and an empty inventory prove that all
        // of it was taken.
        Assert.Equal(0, CountOwned(eAssetType.HonorPoint));
        Assert.Empty(InventoryManager.Instance.GetItems());
        Assert.True(UpgradeButton.Price > firstPrice);
    }

    [Theory]
    [InlineData(StrangeEgg)]
    [InlineData(DragonTeeth)]
    [InlineData(EvilEssence)]
    public void If_a_single_piece_is_missing_for_the_level_up_power_nothing_is_paid(eItemID material)
    {
        // Honour points and the other two materials suffice, so the one missing piece is all that
        // can stop the upgrade.
        OwnPriceOfFirstUpgrade(missingPiece: material);
        long honourPoints = CountOwned(eAssetType.HonorPoint);
        OpenWindow(eWindowType.HeroLevelPowerUp);

        Touch(Captions.Upgrade);

        Assert.Equal(1, Player.GetLevelUpPower());
        Assert.Equal(honourPoints, CountOwned(eAssetType.HonorPoint));
    }

    [Fact]
    public void After_an_upgrade_of_the_level_up_power_the_list_of_heroes_shows_their_new_attack()
    {
        Hero hero = Player.heroData.GetAllocatedHeroList(Formation.InUse)[0];
        hero.SetLevel(100);
        OwnPriceOfFirstUpgrade();
        OpenWindow(eWindowType.HeroLevelPowerUp);
        string previousAttack = ReadAttack();

        Touch(Captions.Upgrade);

        // Without this check, the next one would also pass if the upgrade had changed nothing and
        // the row still showed the old attack.
        Assert.NotEqual(previousAttack, ReadAttack());
        Assert.Contains(ReadAttack(), HeroUI.Instance.Object.Find<HeroRow>(hero.GetHeroName()).Object.GetVisibleTexts());

        // Calculates the attack anew on each call and abbreviates it, so that it can be compared
        // with the text in the hero's row.
        string ReadAttack() => hero.GetTotalStatLongValue(eStatType.Attack, eUserInfoType.Normal).ToAbbFormat();
    }

    [Fact]
    public void After_an_upgrade_of_the_level_up_power_the_button_of_the_hero_tab_names_the_new_one()
    {
        // ReadPowerOnHeroTab looks for the same name, so both must change together.
        const string buttonOfHeroTab = "magic";
        OwnPriceOfFirstUpgrade();

        Touch(buttonOfHeroTab);    // opens the window
        Touch(Captions.Upgrade);
        Touch("close");

        Assert.Equal(2, ReadPowerOnHeroTab());
    }

    [Fact]
    public void When_the_hero_tab_opens_its_button_names_the_present_level_up_power()
    {
        // The power rises while another tab is open, so the button can name it only if opening the
        // hero tab brings it up to date.
        OpenTab(eMainMenu.Store);
        SetPower(5);

        OpenTab(eMainMenu.Hero);

        Assert.Equal(5, ReadPowerOnHeroTab());
    }

    /// <summary>Reads the number after "Power" on the button that opens the window.</summary>
    static int ReadPowerOnHeroTab() => int.Parse(HeroUI.Instance.FindButton("magic").Caption!.Text.Split(' ')[^1], CultureInfo.InvariantCulture);

    /// <summary>
    /// Goes up one step at a time and can't lower the power: a value at or below the present one,
    /// such as 1 for a new player, changes nothing.
    /// </summary>
    static void SetPower(int power)
    {
        while (Player.GetLevelUpPower() < power)
            Player.IncreaseLevelUpPower();
    }

    /// <summary>Gives the player exactly what the upgrade to a power of 2 costs.</summary>
    /// <param name="missingPiece">The material of which he gets one piece less.</param>
    static void OwnPriceOfFirstUpgrade(eItemID? missingPiece = null)
    {
        // Opened just to read the price from its button. The player must still have a power of 1,
        // or the points would belong to a later upgrade than the materials below.
        OpenWindow(eWindowType.HeroLevelPowerUp);
        Own(eAssetType.HonorPoint, UpgradeButton.Price);
        CloseWindows();
        // Without a missing piece the comparison is with null, which no material equals, so the
        // full count of each is given.
        foreach (var (material, count) in HeroLevelPowerUp.GetCost(power: 1))
            Own(material.itemID, count: material.itemID == missingPiece ? count - 1 : count);
    }

    /// <summary>
    /// Cells without an item are passed over, and Single makes the test fail if the material
    /// appears in no cell or in two.
    /// </summary>
    static MaterialCell FindCell(eItemID material) => Window.GetComponentsInChildren<MaterialCell>()
        .Single(cell => cell.Object.GetComponentsInChildren<ItemSlot>().Single().GetItem()?.itemID == material);
}
