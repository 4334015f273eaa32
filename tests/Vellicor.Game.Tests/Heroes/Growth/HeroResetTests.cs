/*
 * Checks the window that resets a hero's enhancements, skills or training. A test gives the hero
 * twenty levels without paying, notes what they would have cost, opens the window at the matching
 * tab, and compares the price with what comes back. The caption of the tab also tells the helpers
 * which levels to give and count, and where to look for the returned goods. A bead of oblivion is
 * needed for each reset, while a return ticket is used only if its switch has been touched before.
 */
using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>The window that takes back what the player has bought for a hero, and returns most of its price.</summary>
public sealed class HeroResetTests : IDisposable
{
    /// <summary>What can be reset. These are the captions of the window's tabs.</summary>
    const string Enhancements = "강화 레벨", SkillLevels = "스킬 레벨", Training = "스텟 레벨";

    readonly ShellPlay play = new();
    /// <summary>
    /// The hero comes from the running game's data, so this field has to stay below the one that
    /// starts the game.
    /// </summary>
    readonly Hero hero = DataManager.Instance.userData.heroData.GetAllHeroList()[0];

    public void Dispose() => play.Dispose();

    [Theory]
    [InlineData(Enhancements)]
    [InlineData(SkillLevels)]
    [InlineData(Training)]
    public void A_reset_takes_a_heros_levels_back_and_returns_90_percent_of_their_price(string levels)
    {
        // Has to come before the reset, because the price can't be found from the hero once his
        // levels are gone.
        long price = GiveTwentyLevels(levels);
        Own(OblivionBead, count: 1);

        OpenReset(levels);
        Touch(Captions.Reset);

        Assert.Equal(0, CountLevels(levels));
        // Only whole amounts can be returned. For a price of 1005, 90 percent is 904.5, so both
        // 904 and 905 pass.
        Assert.Equal(0.9 * price, CountReturned(levels), tolerance: 0.5);
    }

    [Theory]
    [InlineData(Enhancements)]
    [InlineData(SkillLevels)]
    [InlineData(Training)]
    public void With_a_return_ticket_a_reset_returns_the_whole_price_of_a_heros_levels(string levels)
    {
        long price = GiveTwentyLevels(levels);
        Own(OblivionBead, count: 1);
        Own(ReturnTicket, count: 1);

        OpenReset(levels);
        // The player owns a ticket, but that isn't enough: the switch has to be touched before the
        // reset.
        TouchTicketSwitch();
        Touch(Captions.Reset);

        Assert.Equal(price, CountReturned(levels));
        Assert.Equal(0, CountOwned(ReturnTicket));
    }

    [Fact]
    public void A_reset_costs_a_bead_of_oblivion_and_a_return_ticket_only_when_the_player_wants_to_use_it()
    {
        GiveTwentyLevels(Enhancements);
        // With three of each, the counts show that exactly one bead is used and no ticket,
        // although the player has some.
        Own(OblivionBead, count: 3);
        Own(ReturnTicket, count: 3);

        OpenReset(Enhancements);
        Touch(Captions.Reset);

        Assert.Equal(2, CountOwned(OblivionBead));
        Assert.Equal(3, CountOwned(ReturnTicket));
    }

    [Theory]
    //          return ticket  returned part
    [InlineData(false,         0.9f)]
    [InlineData(true,          1f)]
    public void Before_a_reset_the_window_names_what_will_be_returned(bool usesTicket, float returnedPart)
    {
        long price = GiveTwentyLevels(SkillLevels);
        // He owns a ticket in both cases, so only the switch makes the difference.
        Own(ReturnTicket, count: 1);

        OpenReset(SkillLevels);
        if (usesTicket)
            TouchTicketSwitch();

        Assert.Contains($"{100 * returnedPart}%", WindowText);
        // The product is a float, so it becomes a whole number before it is written in the game's
        // number format.
        Assert.Contains(Util.ToLong(returnedPart * price).ToNumberFormat(), WindowText);
    }

    [Fact]
    public void Without_a_return_ticket_a_message_says_so_and_still_90_percent_will_be_returned()
    {
        GiveTwentyLevels(Enhancements);
        OpenReset(Enhancements);

        // The player has no ticket here, so the touch mustn't turn the switch on.
        TouchTicketSwitch();

        Assert.Equal(Toast.GetMessage(eToastMessage.NoItemInInventory), ShownMessage);
        Assert.Contains("90%", WindowText);
    }

    [Fact]
    public void A_message_says_that_the_dust_for_training_comes_back_by_mail()
    {
        GiveTwentyLevels(Training);
        Own(OblivionBead, count: 1);

        OpenReset(Training);
        Touch(Captions.Reset);

        Assert.Equal(Toast.GetMessage(eToastMessage.SentItemToMail), ShownMessage);
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void A_touch_on_the_name_of_the_return_ticket_explains_the_ticket()
    {
        OpenReset(Enhancements);

        // Touches the label within the switch and not its toggle, which would choose the ticket.
        Touch(TicketSwitch.GetComponentsInChildren<Label>().First());

        Assert.Contains(ItemData.Instance.GetItem(ReturnTicket)!.tooltip, ToolTip.Instance.Read());
    }

    [Fact]
    public void Without_a_bead_of_oblivion_a_hero_cant_be_reset_until_the_player_comes_back_with_one()
    {
        GiveTwentyLevels(Enhancements);
        OpenReset(Enhancements);
        bool isEnabledWithoutBead = Window.FindButton(Captions.Reset).IsEnabled;

        // The button reacts even though it isn't enabled.
        Touch(Captions.Reset);    // asks whether he wants to buy one
        Own(OblivionBead, count: 1);
        // Closes the question, so that Window is the reset window again. It has to notice the new
        // bead without being opened anew.
        WindowManager.Instance.CloseWindow();

        Assert.False(isEnabledWithoutBead);
        Assert.True(Window.FindButton(Captions.Reset).IsEnabled);
    }

    [Fact]
    public void A_missing_bead_of_oblivion_is_written_in_red()
    {
        GiveTwentyLevels(Enhancements);

        OpenReset(Enhancements);

        // Both conditions must hold for the same label, because a 1 in another colour may stand
        // elsewhere in the window.
        Assert.Contains(Window.GetComponentsInChildren<Label>(), label => label.Text == "1" && label.Style.Color == Theme.ShortageColor);
    }

    [Theory]
    [InlineData("in the shop",     eWindowType.ItemShop)]
    [InlineData("in the mail box", eWindowType.MailBox)]
    public void Who_lacks_a_bead_of_oblivion_is_led_to_where_there_is_one(string place, eWindowType expectedWindow)
    {
        // The bead has to be in the mail box before the player asks for one. Without such a mail
        // he is led to the shop.
        if (place == "in the mail box")
            Util.SendMail("", ItemData.Instance.GetItem(OblivionBead)!);
        GiveTwentyLevels(Enhancements);
        OpenReset(Enhancements);

        Touch(Captions.Reset);
        // The first touch opens the question about the missing bead, and this one leads from there
        // to the shop or the mail box.
        Touch("plus");
        Wait(seconds: 1f);

        Assert.Equal(expectedWindow, ShownWindow);
    }

    static SceneObject TicketSwitch => Window.GetComponentsInChildren<OptionSwitch>().Single().Object;

    static void TouchTicketSwitch() => Touch(TicketSwitch.GetComponentsInChildren<Toggle>().Single());

    /// <summary>Gives the hero twenty levels of a kind.</summary>
    /// <returns>What the player would have paid for them.</returns>
    long GiveTwentyLevels(string levels)
    {
        const int count = 20;
        const eStatType trainedStat = eStatType.Stamina;
        SkillData skill = hero.GetSkillList()[0];
        long price = 0;
        switch (levels)
        {
            case Enhancements:
                // The price is asked for before the levels are added, because it is for the next
                // twenty from where the hero stands.
                price = hero.GetReinforcePrice(count);
                hero.reinforceLevel += count;
                break;
            case SkillLevels:
                price = skill.GetLevelUpCost(count);
                // A skill begins at level 1, so this one ends at 21, of which CountLevels counts
                // 20.
                skill.level += count;
                break;
            case Training:
                // Adds up the dust for levels 1 to 20, which is right only for a hero whose stat
                // hasn't been trained yet.
                price = Enumerable.Range(1, count).Sum(level => Hero.GetDustForStatLevel(trainedStat, level));
                hero.statLevel[(int)trainedStat] += count;
                break;
        }
        // An unknown caption would give the price 0 and leave the hero unchanged, while
        // CountLevels and CountReturned would treat it as training.
        return price;
    }

    /// <summary>How many levels the hero has that the player has paid for.</summary>
    int CountLevels(string levels) => levels switch
    {
        Enhancements => hero.reinforceLevel,
        SkillLevels => hero.GetSkillList().Sum(skill => skill.level - 1),    // The first level is free.
        _ => hero.statLevel.Sum(),
    };

    /// <summary>What a new player has got back: rebirth points, gold, or dust of souls in his mail box.</summary>
    static long CountReturned(string levels) => levels switch
    {
        Enhancements => CountOwned(eAssetType.RebirthPoint),
        SkillLevels => CountOwned(eAssetType.Gold),
        _ => DataManager.Instance.userData.mailData.mailList.Sum(mail => mail.assetList.Sum(asset => asset.amount)),
    };

    void OpenReset(string levels)
    {
        // Rebirth points and gold begin at zero, because CountReturned takes all that the player
        // owns afterwards as returned.
        Own(eAssetType.RebirthPoint, 0);
        Own(eAssetType.Gold, 0);
        OpenWindow(eWindowType.HeroReset, hero);
        // Opens the tab by its translated caption. Exactly one label in the window may have this
        // text, or Single throws.
        Touch(Window.GetComponentsInChildren<Label>().Single(caption => caption.Text == Locale.Text(levels)));
    }
}
