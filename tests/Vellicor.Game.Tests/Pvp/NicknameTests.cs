namespace Vellicor.Game.Tests;

/// <summary>Tests which names players can choose, and what another name costs.</summary>
public class NicknameTests
{
    const int PriceOfRenaming = 500;

    static UserSaveData Player => PeoplePlay.Data.userData.userSaveData;

    static long Jewels => PeoplePlay.Data.GetAssetAmount(eAssetType.Jewel);

    static InputField NameField => Window.GetComponentsInChildren<InputField>().First();

    /// <summary>A rejected name stays in the field, so that the player can correct it. Its spaces are removed there.</summary>
    [Theory]
    [InlineData("Mr[Frost]", "Mr[Frost]", "")]
    [InlineData("Lenka\nsecond line", "Lenka", "")]
    [InlineData("Le nka", "", "Lenka")]
    [InlineData("Len@ka", "", "Len@ka")]
    [InlineData("i", "", "i")]
    [InlineData("Donaudampfschiff", "", "Donaudampfschiff")]
    public void A_name_is_one_short_word(string typedName, string acceptedName, string textInField)
    {
        using var people = new PeoplePlay();
        Player.nickName = "";
        OpenWindow(eWindowType.SettingUserInfo);
        NameField.Text = typedName;
        people.Click(Captions.SetUserInfo);
        Assert.Equal((acceptedName, acceptedName.Length > 0), (Player.nickName, Player.settingNickname));
        if (textInField.Length > 0)
            Assert.Equal(textInField, NameField.Text);
    }

    [Theory]
    [InlineData(499, 499, false)]
    [InlineData(PriceOfRenaming, 0, true)]
    public void Another_name_costs_jewels_and_is_still_there_after_a_restart(int jewels, int expectedJewels, bool isRenamed)
    {
        using var people = new PeoplePlay();
        SetJewels(jewels);
        PeoplePlay.Windows.Show(null, eWindowType.PlayerProfile, Player.no);
        people.Click(Captions.SetNickname);
        NameField.Text = "Lenka";
        people.Touch(Window.GetComponentsInChildren<PriceButton>().Single().Object);
        Assert.Equal((isRenamed, expectedJewels), (PeoplePlay.WindowText.Contains("] Lenka", StringComparison.Ordinal), Jewels));

        people.Play.Step(1f);
        people.StartAgain();
        Assert.Equal(isRenamed, Player.nickName == "Lenka");
    }

    [Fact]
    public void Choosing_the_same_name_again_costs_nothing()
    {
        using var people = new PeoplePlay();
        SetJewels(3 * PriceOfRenaming);
        for (int i = 0; i < 2; i++)
        {
            OpenWindow(eWindowType.SettingNicknamePay);
            NameField.Text = "Lenka";
            Window.GetRequiredComponent<SettingNicknamePay>().OnClick_Ok();
            Assert.Equal(2 * PriceOfRenaming, Jewels);
        }
    }

    /// <summary>The player opens somebody's profile before the purchase, and doesn't wait for the server's answer.</summary>
    [Fact]
    public void A_name_can_be_bought_while_the_profile_of_another_player_is_loading()
    {
        const int stranger = 20_001_500;

        using var people = new PeoplePlay();
        PeoplePlay.Data.UpdateAsset(eAssetType.Jewel, PriceOfRenaming);
        PeoplePlay.Windows.Show(null, eWindowType.PlayerProfile, Player.no);
        people.Click(Captions.SetNickname);
        NameField.Text = "Lenka";
        SettingNicknamePay window = Window.GetRequiredComponent<SettingNicknamePay>();
        PeoplePlay.Windows.Show(null, eWindowType.PlayerProfile, stranger);
        window.OnClick_Ok();
        Assert.Equal("Lenka", Player.nickName);
        people.Play.Step(1f);
    }

    static void SetJewels(long amount) => PeoplePlay.Data.UpdateAsset(eAssetType.Jewel, amount - Jewels);
}
