namespace Vellicor.Game.Tests;

/// <summary>Which names players can choose, and what another name costs.</summary>
public sealed class NicknameTests : IDisposable
{
    const int PriceOfRenaming = 500;

    const int Stranger = 20_001_500;

    readonly PeoplePlay people = new();

    static UserSaveData Player => DataManager.Instance.userData.userSaveData;

    static InputField NameField => Window.GetComponentsInChildren<InputField>().First();

    public void Dispose() => people.Dispose();

    [Theory]
    //          typed                  accepted
    [InlineData("Mr[Frost]",           "Mr[Frost]")]
    [InlineData("Lenka\nsecond line",  "Lenka")]
    public void A_name_is_one_short_word(string typedName, string acceptedName)
    {
        Player.nickName = "";
        OpenWindow(eWindowType.SettingUserInfo);

        NameField.Text = typedName;
        Touch(Captions.SetUserInfo);

        Assert.Equal(acceptedName, Player.nickName);
        Assert.True(Player.settingNickname);
    }

    [Theory]
    //          typed               left in the field
    [InlineData("Le nka",           "Lenka")]    // Its space is removed.
    [InlineData("Len@ka",           "Len@ka")]
    [InlineData("i",                "i")]
    [InlineData("Donaudampfschiff", "Donaudampfschiff")]
    public void A_rejected_name_stays_in_the_field_so_that_the_player_can_correct_it(string typedName, string textInField)
    {
        Player.nickName = "";
        OpenWindow(eWindowType.SettingUserInfo);

        NameField.Text = typedName;
        Touch(Captions.SetUserInfo);

        Assert.Equal(textInField, NameField.Text);
        Assert.Empty(Player.nickName);
        Assert.False(Player.settingNickname);
    }

    [Fact]
    public void Another_name_costs_jewels_and_is_still_there_after_a_restart()
    {
        Own(eAssetType.Jewel, PriceOfRenaming);
        people.ShowProfile(Player.no);

        BuyName("Lenka");
        string profile = WindowText;
        long jewels = CountOwned(eAssetType.Jewel);
        Wait(seconds: 1f);
        people.StartAgain();

        Assert.Contains("] Lenka", profile);
        Assert.Equal(0, jewels);
        Assert.Equal("Lenka", Player.nickName);
    }

    [Fact]
    public void Who_lacks_a_jewel_for_another_name_keeps_his_name_and_his_jewels()
    {
        Own(eAssetType.Jewel, PriceOfRenaming - 1);
        people.ShowProfile(Player.no);

        BuyName("Lenka");

        Assert.NotEqual("Lenka", Player.nickName);
        Assert.Equal(PriceOfRenaming - 1, CountOwned(eAssetType.Jewel));
    }

    [Fact]
    public void Choosing_the_same_name_again_costs_nothing()
    {
        Own(eAssetType.Jewel, 3 * PriceOfRenaming);
        people.ShowProfile(Player.no);

        BuyName("Lenka");
        long jewelsAfterFirstTime = CountOwned(eAssetType.Jewel);
        BuyName("Lenka");

        Assert.Equal(2 * PriceOfRenaming, jewelsAfterFirstTime);
        Assert.Equal(2 * PriceOfRenaming, CountOwned(eAssetType.Jewel));
    }

    /// <summary>The player opens somebody's profile before the purchase, and doesn't wait for the server's answer.</summary>
    [Fact]
    public void A_name_can_be_bought_while_the_profile_of_another_player_is_loading()
    {
        Own(eAssetType.Jewel, PriceOfRenaming);
        people.ShowProfile(Player.no);
        Touch(Captions.SetNickname);
        NameField.Text = "Lenka";
        SettingNicknamePay purchase = Window.GetRequiredComponent<SettingNicknamePay>();

        OpenWindow(eWindowType.PlayerProfile, Stranger);
        purchase.OnClick_Ok();
        Wait(seconds: 1f);

        Assert.Equal("Lenka", Player.nickName);
    }

    /// <summary>Opens the purchase from the player's profile, types a name and pays.</summary>
    static void BuyName(string name)
    {
        CloseWindowsOverProfile();
        Touch(Captions.SetNickname);
        Wait(seconds: 0.6f);
        NameField.Text = name;
        Touch(Window.GetComponentsInChildren<PriceButton>().Single());
        Wait(seconds: 0.6f);
    }

    static void CloseWindowsOverProfile()
    {
        while (ShownWindow is not (eWindowType.PlayerProfile or eWindowType.None))
            WindowManager.Instance.CloseWindow();
    }
}
