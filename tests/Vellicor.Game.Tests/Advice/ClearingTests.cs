using static Vellicor.Game.Tests.GearSetup;

namespace Vellicor.Game.Tests;

/// <summary>When marks tell the player to clear a full bag, and when they lead to the filter that chooses the items for dismantling.</summary>
public class ClearingTests
{
    static Hero Knight => DataManager.Instance.userData.heroData.GetHero(eUnitID.GrandKnight)!;

    /// <summary>
    /// The knight is the whole party and can't use any of the staffs. The player's filter chooses quality C. Clearing the bag must bring a whole row of seven
    /// slots, or a single slot if armour for the knight waits in a mail.
    /// </summary>
    [Theory]
    //          chosen  others  hasUsefulMail  isClearingDue  isFilterDue
    [InlineData(6,      0,      false,         false,         false)]
    [InlineData(7,      0,      false,         true,          false)]
    [InlineData(1,      6,      false,         true,          true)]
    [InlineData(0,      6,      false,         false,         true)]
    [InlineData(1,      0,      true,          true,          false)]
    [InlineData(0,      1,      true,          true,          true)]
    public void A_full_bag_is_cleared_when_that_brings_a_row_or_room_for_a_useful_mail(
        int chosen, int others, bool hasUsefulMail, bool isClearingDue, bool isFilterDue)
    {
        using var play = Headless.NewPlayer(seed: 5);
        InventoryManager bag = InventoryManager.Instance;
        SetParty(Knight);
        DataManager.SaveDismantledQualities([true, false, false, false]);
        if (hasUsefulMail)
            Util.SendMail("", CreateGear("PlateArmorC0")[0]);
        SetBag([.. Enumerable.Range(0, chosen).SelectMany(_ => CreateGear("StaffC0")), .. Enumerable.Range(0, others).SelectMany(_ => CreateGear("StaffB0"))]);
        Assert.False(bag.IsClearingDue);

        FillBag(eItemID.Powder, eItemQuality.S);
        Assert.Equal((isClearingDue, isFilterDue), (bag.IsClearingDue, bag.FindItemToAddToFilter() is not null));
    }
}
