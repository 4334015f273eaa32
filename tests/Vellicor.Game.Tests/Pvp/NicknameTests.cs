/*
 * Types names into the window for the first name and into the one for a paid renaming, and checks
 * the stored name and the jewels. ChooseFirstName empties the name before it opens its window.
 * BuyName starts from an open profile, so people.ShowProfile must come first; it can be called
 * again because it closes what lies over the profile. Player and NameField are looked up at each
 * use and follow restarts and changes of the top window.
 */
namespace Vellicor.Game.Tests;

/// <summary>Which names players can choose, and what another name costs.</summary>
public sealed class NicknameTests : IDisposable
{
    const int PriceOfRenaming = CommonDefinition.CHANGE_NICKNAME_FEE;

    const int Stranger = 20_001_500;

    readonly PeoplePlay people = new();

    static UserSaveData Player => DataManager.Instance.userData.userSaveData;

    static InputField NameField => Window.GetComponentsInChildren<InputField>().First();

    public void Dispose() => people.Dispose();

    [Fact]
    public void A_name_may_contain_brackets()
    {
        ChooseFirstName("Mr[Frost]");

        Assert.Equal("Mr[Frost]", Player.nickName);
        Assert.True(Player.settingNickname);
    }

    [Fact]
    public void Of_a_name_with_two_lines_only_the_first_line_counts()
    {
        // The line break and what follows are dropped, and the rest is accepted as a name.
        ChooseFirstName("Lenka\nsecond line");

        Assert.Equal("Lenka", Player.nickName);
        Assert.True(Player.settingNickname);
    }

    [Theory]
    //          typed               left in the field
    [InlineData("Le nka",           "Lenka")]               // Its space is removed.
    [InlineData("Len@ka",           "Len@ka")]              // contains a special character
    [InlineData("i",                "i")]                   // too short
    [InlineData("Donaudampfschiff", "Donaudampfschiff")]    // too long
    public void A_rejected_name_stays_in_the_field_so_that_the_player_can_correct_it(string typedName, string textInField)
    {
        ChooseFirstName(typedName);

        Assert.Equal(textInField, NameField.Text);
        Assert.Empty(Player.nickName);
        Assert.False(Player.settingNickname);
    }

    [Fact]
    public void Another_name_costs_jewels_and_is_still_there_after_a_restart()
    {
        // Exactly the price, so that one renaming must leave 0 jewels.
        Own(eAssetType.Jewel, PriceOfRenaming);
        people.ShowProfile(Player.no);

        BuyName("Lenka");
        // Read before the restart, because WindowText follows whatever window is open at the
        // moment.
        string profile = WindowText;
        long jewels = CountOwned(eAssetType.Jewel);
        Wait(seconds: 1f);
        people.StartAgain();

        Assert.Contains("] Lenka", profile);    // behind his server in brackets
        Assert.Equal(0, jewels);
        Assert.Equal("Lenka", Player.nickName);
    }

    [Fact]
    public void Who_lacks_a_jewel_for_another_name_keeps_his_name_and_his_jewels()
    {
        // The highest amount that must still be refused.
        Own(eAssetType.Jewel, PriceOfRenaming - 1);
        people.ShowProfile(Player.no);

        BuyName("Lenka");

        Assert.NotEqual("Lenka", Player.nickName);
        Assert.Equal(PriceOfRenaming - 1, CountOwned(eAssetType.Jewel));
    }

    [Fact]
    public void Choosing_the_same_name_again_costs_nothing()
    {
        // Enough for three renamings. The first leaves two prices; if the second one were charged
        // as well, only one would be left.
        Own(eAssetType.Jewel, 3 * PriceOfRenaming);
        people.ShowProfile(Player.no);

        BuyName("Lenka");
        long jewelsAfterFirstTime = CountOwned(eAssetType.Jewel);
        BuyName("Lenka");

        Assert.Equal(2 * PriceOfRenaming, jewelsAfterFirstTime);
        Assert.Equal(2 * PriceOfRenaming, CountOwned(eAssetType.Jewel));
    }

    [Fact]
    public void A_name_can_be_bought_while_the_profile_of_another_player_is_loading()
    {
        Own(eAssetType.Jewel, PriceOfRenaming);
        people.ShowProfile(Player.no);
        // Kept in a variable, because Window means the other player's profile once that has
        // opened.
        SettingNicknamePay purchase = OpenPurchaseOfName("Lenka");

        OpenWindow(eWindowType.PlayerProfile, Stranger);    // The server hasn't answered yet.
        // Called directly, since the purchase isn't the top window any more and a touch by caption
        // would search the wrong one.
        purchase.OnClick_Ok();
        Wait(seconds: 1f);

        Assert.Equal("Lenka", Player.nickName);
    }

    /// <summary>Types a name for a player who has none yet, and confirms it.</summary>
    static void ChooseFirstName(string name)
    {
        // With an empty name to begin with, a rejected name can be told from an accepted one:
        // nickName stays empty.
        Player.nickName = "";
        OpenWindow(eWindowType.SettingUserInfo);
        NameField.Text = name;
        Touch(Captions.SetUserInfo);
    }

    /// <summary>Opens the purchase from the player's profile, and types a name.</summary>
    static SettingNicknamePay OpenPurchaseOfName(string name)
    {
        // Neither pays nor waits, so that the caller can do something else between typing and
        // paying.
        Touch(Captions.SetNickname);
        NameField.Text = name;
        return Window.GetRequiredComponent<SettingNicknamePay>();
    }

    /// <summary>Opens the purchase from the player's profile, types a name and pays.</summary>
    static void BuyName(string name)
    {
        // After an earlier purchase, a window may still cover the profile whose button is touched
        // next.
        CloseWindowsOverProfile();
        Touch(Captions.SetNickname);
        // The window needs a moment to open before its field is the first one in Window.
        Wait(seconds: 0.6f);
        NameField.Text = name;
        Touch(Window.GetComponentsInChildren<PriceButton>().Single());
        Wait(seconds: 0.6f);
    }

    static void CloseWindowsOverProfile()
    {
        // Stops at None too. Without a profile underneath, the loop would otherwise never end.
        while (ShownWindow is not (eWindowType.PlayerProfile or eWindowType.None))
            WindowManager.Instance.CloseWindow();
    }
}
