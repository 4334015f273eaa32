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
    /// Nobody in the party can use the staffs. The player's filter chooses those of rank C. A row has seven slots.
    /// </summary>
    [Theory]
    //          staffs C  staffs B  useful mail  dot at clearing  dot at filter
    [InlineData(6,        0,        false,       false,           false)]
    [InlineData(7,        0,        false,       true,            false)]
    [InlineData(1,        6,        false,       true,            true)]
    [InlineData(0,        6,        false,       false,           true)]
    [InlineData(1,        0,        true,        true,            false)]
    [InlineData(0,        1,        true,        true,            true)]
    public void A_full_bag_is_cleared_when_that_brings_a_whole_row_or_room_for_a_useful_mail(
        int chosenStaffs, int otherStaffs, bool hasUsefulMail, bool hasDotAtClearing, bool hasDotAtFilter)
    {
        StartWithStaffs(chosenStaffs, otherStaffs);
        if (hasUsefulMail)
            Util.SendMail("", CreateGear("PlateArmorC0")[0]);

        FillBag(eItemID.Powder, eItemQuality.S);

        Assert.Equal(hasDotAtClearing, Bag.IsClearingDue);
        Assert.Equal(hasDotAtFilter, Bag.FindItemToAddToFilter() is not null);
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
        DataManager.SaveDismantledQualities([false, false, false, false]);

        SetBag(CreateGear("SwordC0 SwordB0 StaffB0"));

        Assert.Equal(["SwordC0", "StaffB0"], Bag.GetItemsKeptByFilter().Select(GetNotation));
    }

    /// <summary>Makes the knight, who can't use a staff, the whole party. The player's filter for dismantling chooses rank C.</summary>
    static void StartWithStaffs(int chosenStaffs, int otherStaffs)
    {
        SetParty(Knight);
        DataManager.SaveDismantledQualities([true, false, false, false]);
        IEnumerable<string> staffs = [.. Enumerable.Repeat("StaffC0", chosenStaffs), .. Enumerable.Repeat("StaffB0", otherStaffs)];
        SetBag(CreateGear(string.Join(' ', staffs)));
    }
}
