using static Vellicor.Game.Tests.GearSetup;

namespace Vellicor.Game.Tests;

/// <summary>When red dots tell the player to clear a full bag, and when they lead to the filter that chooses the items for dismantling.</summary>
public sealed class ClearingTests : IDisposable
{
    readonly Headless play = Headless.NewPlayer(seed: 5);

    static InventoryManager Bag => InventoryManager.Instance;
    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    public void Dispose() => play.Dispose();

    /// <summary>
    /// A row of the bag has seven slots. Nobody in the party can use a staff, so each staff may be dismantled, whether the player's filter chooses it or not.
    /// </summary>
    [Theory]
    //          staffs chosen by filter  other staffs  has red dot
    [InlineData(6,                       0,            false)]
    [InlineData(7,                       0,            true)]
    [InlineData(0,                       6,            false)]
    [InlineData(1,                       6,            true)]
    public void With_a_full_bag_a_red_dot_leads_to_dismantling_when_that_frees_a_whole_row(int chosenStaffs, int otherStaffs, bool hasDot)
    {
        StartWithStaffs(chosenStaffs, otherStaffs);

        FillBag(eItemID.Powder, eItemQuality.S);

        Assert.Equal(hasDot, Bag.IsClearingDue);
    }

    /// <summary>Nobody in the party can use a staff, so each staff may be dismantled, whether the player's filter chooses it or not.</summary>
    [Theory]
    //          staffs chosen by filter  other staffs
    [InlineData(1,                       0)]
    [InlineData(0,                       1)]
    public void While_a_mail_brings_something_useful_a_red_dot_already_leads_to_dismantling_for_one_free_slot(int chosenStaffs, int otherStaffs)
    {
        StartWithStaffs(chosenStaffs, otherStaffs);
        SendUsefulMail();

        FillBag(eItemID.Powder, eItemQuality.S);

        Assert.True(Bag.IsClearingDue);
    }

    /// <summary>
    /// Nobody in the party can use a staff, but the filter only chooses those of one rank. The player wants seven free slots, or one if a mail brings something
    /// useful.
    /// </summary>
    [Theory]
    //          staffs chosen by filter  other staffs  useful mail  has red dot
    [InlineData(7,                       0,            false,       false)]
    [InlineData(1,                       6,            false,       true)]
    [InlineData(0,                       6,            false,       true)]
    [InlineData(6,                       0,            false,       false)]    // There is nothing to add.
    [InlineData(1,                       0,            true,        false)]
    [InlineData(0,                       1,            true,        true)]
    public void The_filter_for_dismantling_has_a_red_dot_when_it_should_also_choose_another_rank(
        int chosenStaffs, int otherStaffs, bool hasUsefulMail, bool hasDot)
    {
        StartWithStaffs(chosenStaffs, otherStaffs);
        if (hasUsefulMail)
            SendUsefulMail();

        FillBag(eItemID.Powder, eItemQuality.S);

        Assert.Equal(hasDot, Bag.FindItemToAddToFilter() is not null);
    }

    [Fact]
    public void A_bag_with_room_neednt_be_cleared()
    {
        StartWithStaffs(chosenStaffs: 7, otherStaffs: 7);

        Assert.False(Bag.IsFull());
        Assert.False(Bag.IsClearingDue);
    }

    [Fact]
    public void The_player_isnt_told_to_dismantle_what_a_hero_should_wear()
    {
        SetParty(Knight);
        ChooseGradesToDismantle();    // none

        SetBag(CreateGear("Sword C, Sword B, Staff B"));

        Assert.Equal(["Sword C", "Staff B"], Bag.GetItemsKeptByFilter().Select(GetNotation));
    }

    static void SendUsefulMail() => Util.SendMail("", CreateGear("PlateArmor C")[0]);

    /// <summary>Makes the knight, who can't use a staff, the whole party. The player's filter for dismantling chooses rank C.</summary>
    static void StartWithStaffs(int chosenStaffs, int otherStaffs)
    {
        SetParty(Knight);
        ChooseGradesToDismantle(eItemQuality.C);
        IEnumerable<string> staffs = [.. Enumerable.Repeat("Staff C", chosenStaffs), .. Enumerable.Repeat("Staff B", otherStaffs)];
        SetBag(CreateGear(string.Join(", ", staffs)));
    }
}
