namespace Vellicor.Game.Tests;

/// <summary>What a player may be called, and what it costs.</summary>
public class NicknameTests
{
    static UserSaveData Player => PeoplePlay.Data.userData.userSaveData;

    static InputField Field => PeoplePlay.Window.GetComponentsInChildren<InputField>().First();

    [Theory]
    [InlineData("Mr[Frost]", "Mr[Frost]", "")]
    [InlineData("Lenka\nsecond line", "Lenka", "")]
    [InlineData("Le nka", "", "Lenka")]              // the player looks at it again
    [InlineData("Len@ka", "", "Len@ka")]
    [InlineData("i", "", "i")]
    [InlineData("Donaudampfschiff", "", "Donaudampfschiff")]
    public void A_name_is_one_short_word(string typed, string taken, string left)
    {
        using var people = new PeoplePlay();
        Player.nickName = "";
        PeoplePlay.Windows.Show(null, eMessageBoxType.SettingUserInfo);
        Field.Text = typed;
        people.Click("유저 정보 설정");
        Assert.Equal((taken, taken.Length > 0), (Player.nickName, Player.settingNickname));
        if (left.Length > 0)
            Assert.Equal(left, Field.Text);
    }

    [Theory]
    [InlineData(499, 499, false)]
    [InlineData(500, 0, true)]
    public void Another_name_costs_jewels_and_is_there_after_a_restart(int jewels, int rest, bool isChanged)
    {
        using var people = new PeoplePlay();
        PeoplePlay.Data.UpdateAsset(eAssetType.Jewel, jewels - PeoplePlay.Data.GetAssetAmount(eAssetType.Jewel));
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, Player.no);
        people.Click("닉네임 설정");
        Field.Text = "Lenka";
        people.Touch(PeoplePlay.Window.GetComponentsInChildren<PriceButton>().Single().Object);
        Assert.Equal((isChanged, rest), (PeoplePlay.Page.Contains("] Lenka", StringComparison.Ordinal), PeoplePlay.Data.GetAssetAmount(eAssetType.Jewel)));
        people.Play.Step(1f);
        people.StartAgain();
        Assert.Equal(isChanged, Player.nickName == "Lenka");
    }

    [Fact]
    public void The_name_that_the_player_has_costs_nothing()
    {
        using var people = new PeoplePlay();
        PeoplePlay.Data.UpdateAsset(eAssetType.Jewel, 1500 - PeoplePlay.Data.GetAssetAmount(eAssetType.Jewel));
        foreach (string name in (ReadOnlySpan<string>)["Lenka", "Lenka"])
        {
            PeoplePlay.Windows.Show(null, eMessageBoxType.SettingNicknamePay);
            Field.Text = name;
            PeoplePlay.Window.GetRequiredComponent<SettingNicknamePay>().OnClick_Ok();
            Assert.Equal(1000, PeoplePlay.Data.GetAssetAmount(eAssetType.Jewel));
        }
    }

    /// <summary>The player looks at somebody before deciding, and doesn't wait for the answer.</summary>
    [Fact]
    public void A_name_can_be_bought_while_another_profile_is_on_its_way()
    {
        const int stranger = 20_001_500;
        using var people = new PeoplePlay();
        PeoplePlay.Data.UpdateAsset(eAssetType.Jewel, 500);
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, Player.no);
        people.Click("닉네임 설정");
        Field.Text = "Lenka";
        SettingNicknamePay shop = PeoplePlay.Window.GetRequiredComponent<SettingNicknamePay>();
        PeoplePlay.Windows.Show(null, eMessageBoxType.ShowUserInfo, stranger);
        shop.OnClick_Ok();
        Assert.Equal("Lenka", Player.nickName);
        people.Play.Step(1f);
    }
}
