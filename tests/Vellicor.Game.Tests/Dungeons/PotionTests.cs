/*
 * Checks how a player chooses potions for a dungeon, and what the chosen ones do to the stats of
 * heroes. The tests of the window call OpenDungeon, which stocks the storage and opens the window,
 * then touch buttons or slots and compare the choice in PotionSlots with what the slots show. The
 * two theories at the end need no window: they hand ActivePotions to the GameManager and compare a
 * hero's stat with its value before. The game's state lies in singletons, so each test starts its
 * own headless player and disposes of it afterwards.
 */
using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

/// <summary>The potions that the player takes into a dungeon. Each of them raises two stats.</summary>
public sealed class PotionTests : IDisposable
{
    /// <summary>
    /// This text and the next are sought in the window as they stand, whereas NoPotions first goes
    /// through Locale.Text.
    /// </summary>
    const string MoreAttackAndHealth = "공격력(주문력), 체력 +70%";
    const string ShorterCooldownsAndMoreHits = "쿨타임 -20%, 적중률 +20%";
    const string NoPotions = "왕국 창고에 포션이 없습니다.";

    /// <summary>
    /// xUnit creates an instance of the class for each test, so this starts a new game before each
    /// of them.
    /// </summary>
    readonly Headless play = Headless.NewPlayer(seed: 1);

    /// <summary>
    /// Searches the current window at each access, so it also finds the slots of a window that was
    /// opened again. Single throws if another window without such slots is in front.
    /// </summary>
    static PotionSlots Slots => Window.GetComponentsInChildren<PotionSlots>().Single();
    static IEnumerable<eItemID> ChosenPotions => Slots.GetChosenPotions().Select(potion => potion.itemID);

    public void Dispose() => play.Dispose();

    [Fact]
    public void A_button_chooses_the_best_potion_of_each_kind()
    {
        // The first two are of the same kind, so only the rare one may be chosen although there
        // are slots enough for all three.
        OpenDungeon(PortionAttackStamina, RarePortionAttackStamina, PortionCriticalTough);

        Touch(Captions.SelectAutomatically);

        Assert.Equal([RarePortionAttackStamina, PortionCriticalTough], ChosenPotions);
    }

    [Fact]
    public void Each_potion_raises_two_stats_during_a_run()
    {
        // Bonuses are shares that are added to 1: 1.5 means +150 %, which the theory below sees as
        // a factor of 2.5.
        const float bonusOfRarePotion = 1.5f, bonusOfCriticalPotion = 0.2f;
        OpenDungeon(RarePortionAttackStamina, PortionCriticalTough);
        Touch(Captions.SelectAutomatically);

        ActivePotions potions = Slots.GetPotionsForRun();

        Assert.Equal(bonusOfRarePotion, potions.GetStatBonus(Attack));
        Assert.Equal(bonusOfRarePotion, potions.GetStatBonus(Stamina));
        Assert.Equal(bonusOfCriticalPotion, potions.GetStatBonus(Critical));
        Assert.Equal(bonusOfCriticalPotion, potions.GetStatBonus(Tough));
        // A stat that no chosen potion raises has the bonus 0, not the factor 1.
        Assert.Equal(0f, potions.GetStatBonus(Defence));
    }

    [Fact]
    public void If_the_player_has_no_potions_a_message_says_so()
    {
        // Without arguments, nothing is added to the storage before the window opens.
        OpenDungeon();

        Touch(Captions.SelectAutomatically);

        Assert.Equal(Locale.Text(NoPotions), ShownMessage);
    }

    [Fact]
    public void A_touch_on_an_empty_slot_offers_all_potions_with_what_they_do()
    {
        OpenDungeon(PortionAttackStamina, PortionCooltimeHit);

        TouchLastSlot();

        Assert.Equal(eWindowType.SelectPotionUI, ShownWindow);
        Assert.Contains(MoreAttackAndHealth, WindowText);
        Assert.Contains(ShorterCooldownsAndMoreHits, WindowText);
    }

    [Fact]
    public void The_chosen_potion_appears_in_the_touched_slot()
    {
        OpenDungeon(PortionCooltimeHit);

        TouchLastSlot();
        Touch(Captions.Choose);
        Wait(seconds: 0.5f);

        Assert.Equal([PortionCooltimeHit], ChosenPotions);
        // ChosenPotions doesn't tell in which slot a potion lies, so the picture in the last slot
        // has to prove it.
        Assert.True(FindSlots()[^1].Object.ShowsSprite(ItemData.Instance.GetItem(PortionCooltimeHit)!.GetSprite()));
        Assert.All(FindSlots().SkipLast(1), AssertIsEmpty);
    }

    [Fact]
    public void A_kind_of_potion_that_a_slot_contains_is_not_offered_for_another_slot()
    {
        OpenDungeon(PortionCooltimeHit);
        // OpenDungeon gives two of this potion and one slot takes one, so it isn't a lack of stock
        // that keeps the list empty below.
        Touch(Captions.SelectAutomatically);

        TouchLastSlot();

        Assert.Contains(Locale.Text(NoPotions), WindowText);
    }

    /// <summary>The button that removes the potion lies in the upper right corner.</summary>
    [Fact]
    public void A_touch_on_a_chosen_potion_explains_it()
    {
        OpenDungeon(PortionCooltimeHit);
        Touch(Captions.SelectAutomatically);

        TouchLowerLeftCorner(FindSlots()[0]);

        Assert.True(ToolTip.Instance.IsShown());
    }

    [Fact]
    public void A_small_button_removes_a_single_potion()
    {
        OpenDungeon(PortionAttackStamina, PortionCooltimeHit);
        Touch(Captions.SelectAutomatically);
        // Has to be read before the touch, as ChosenPotions asks the slots anew each time.
        eItemID secondPotion = ChosenPotions.Last();

        FindSlots()[0].Touch("close");

        Assert.Equal([secondPotion], ChosenPotions);
        // The second potion doesn't move up: the first slot stays empty.
        AssertIsEmpty(FindSlots()[0]);
    }

    [Fact]
    public void Another_button_removes_all_potions()
    {
        OpenDungeon(PortionAttackStamina, PortionCooltimeHit);
        Touch(Captions.SelectAutomatically);

        Touch(Captions.ClearAll);

        Assert.Empty(ChosenPotions);
        Assert.All(FindSlots(), AssertIsEmpty);
    }

    [Fact]
    public void While_a_run_is_about_to_start_its_potions_cannot_be_changed()
    {
        OpenDungeon(PortionAttackStamina, PortionCooltimeHit);
        Touch(Captions.SelectAutomatically);

        // Set directly, so that the test needn't start a run.
        Slots.IsLocked = true;
        // Two potions leave the last slot empty, and a touch on it would open SelectPotionUI if
        // the slots weren't locked.
        TouchLastSlot();

        Assert.Equal(eWindowType.WorldMapInfinityDungeon, ShownWindow);    // No potions are offered,
        Assert.All(FindSlots(), slot => Assert.False(slot.Object.ShowsSprite("plus")));
        Assert.All(FindSlots(), slot => Assert.False(slot.Object.ShowsSprite("close")));    // and none can be removed.
    }

    /// <summary>Those of the last time may be used up.</summary>
    [Fact]
    public void When_the_window_of_a_dungeon_opens_again_the_player_chooses_his_potions_anew()
    {
        OpenDungeon(PortionAttackStamina);
        Touch(Captions.SelectAutomatically);

        // No run takes place in between, so it is the opening of the window alone that leaves the
        // slots empty.
        CloseWindows();
        OpenWindow(eWindowType.WorldMapInfinityDungeon);

        Assert.Empty(ChosenPotions);
    }

    /// <summary>With fewer slots than kinds, the player would always have to leave one potion at home.</summary>
    [Fact]
    public void Each_kind_of_potion_has_a_slot() => Assert.Equal(PotionSlots.SlotCount, Potion.All.Length);

    /// <summary>In a dungeon of the map, the other players are companions and share the potions. In the basement dungeon, they are the opponents.</summary>
    [Theory]
    //          battle                     own   others
    [InlineData(eGameType.Stage,           1f,   1f)]
    [InlineData(eGameType.WorldMapDungeon, 2.5f, 2.5f)]
    [InlineData(eGameType.BasementDungeon, 2.5f, 1f)]
    public void Potions_strengthen_the_player_and_his_companions_but_not_his_opponents(eGameType battle, float ownFactor, float factorOfOthers)
    {
        Hero ownHero = CreateStrongHero(DataManager.Instance.userData);
        Hero heroOfOther = CreateStrongHero(new UserData());
        // Measured before the potions are set, and used as the base for both heroes. That works
        // because both are the first hero of their player at the same level; the row for Stage,
        // with the factor 1 for both, confirms it.
        float usualAttack = GetAttack(ownHero);

        GameManager.Instance.Potions = new ActivePotions([ItemData.Instance.GetItem(RarePortionAttackStamina)!]);
        GameManager.Instance.SetCurrentGameType(battle);

        // With the bonus 1.5, an attack of 1000 becomes 1000 * (1 + 1.5) = 2500, hence the factor
        // 2.5.
        Assert.Equal(ownFactor, GetAttack(ownHero) / usualAttack, tolerance: 0.05f);
        Assert.Equal(factorOfOthers, GetAttack(heroOfOther) / usualAttack, tolerance: 0.05f);
    }

    [Theory]
    //          battle                     own  others
    [InlineData(eGameType.Stage,           0f,  0f)]
    [InlineData(eGameType.WorldMapDungeon, 20f, 20f)]
    [InlineData(eGameType.BasementDungeon, 20f, 0f)]
    public void A_potion_for_critical_hits_adds_percentage_points_for_the_same_heroes(eGameType battle, float ownPoints, float pointsOfOthers)
    {
        Hero ownHero = CreateStrongHero(DataManager.Instance.userData);
        Hero heroOfOther = CreateStrongHero(new UserData());
        float usualPercent = GetCriticalPercent(ownHero);

        GameManager.Instance.Potions = new ActivePotions([ItemData.Instance.GetItem(PortionCriticalTough)!]);
        GameManager.Instance.SetCurrentGameType(battle);

        // A difference, not a quotient, since the bonus 0.2 is added to the chance: 5 % would
        // become 25 %, and not 6 %.
        Assert.Equal(ownPoints, GetCriticalPercent(ownHero) - usualPercent, tolerance: 0.5f);
        Assert.Equal(pointsOfOthers, GetCriticalPercent(heroOfOther) - usualPercent, tolerance: 0.5f);
    }

    /// <summary>Gives the player two of each potion, and opens the window of a dungeon in which he can use them.</summary>
    static void OpenDungeon(params eItemID[] potions)
    {
        UIManager.Instance.Init();
        foreach (eItemID potion in potions)
            StorageManager.Instance.AddItem(ItemData.Instance.GetItem(potion)!, 2);
        OpenWindow(eWindowType.WorldMapInfinityDungeon);
        Wait(seconds: 0.5f);
    }

    /// <summary>
    /// The tests rely on the order of this array: automatic selection fills it from the start, and
    /// the last slot stays empty as long as fewer kinds are chosen than there are slots.
    /// </summary>
    static PotionSlot[] FindSlots() => [.. Slots.Object.GetComponentsInChildren<PotionSlot>()];

    static void TouchLastSlot() => Touch(FindSlots()[^1]);

    static void TouchLowerLeftCorner(PotionSlot slot)
    {
        // The vertical axis points downwards, so subtracting from Bottom leads into the slot.
        Rect box = slot.Object.GetCanvasBounds();
        Touch(new Vector2(box.X + 10f, box.Bottom - 10f));
    }

    /// <summary>An empty slot shows a plus, and one with a potion has a button that removes it.</summary>
    static void AssertIsEmpty(PotionSlot slot)
    {
        // Both pictures are checked, because a locked slot shows neither of them.
        Assert.True(slot.Object.ShowsSprite("plus"));
        Assert.False(slot.Object.ShowsSprite("close"));
    }

    /// <summary>
    /// Changes the player's own first hero, not a copy. With a high attack, the rounding to whole
    /// numbers in GetAttack hardly affects the quotients.
    /// </summary>
    static Hero CreateStrongHero(UserData player)
    {
        Hero hero = player.heroData.GetHeroList()[0];
        hero.reinforceLevel = 1000;
        return hero;
    }

    static float GetAttack(Hero hero) => hero.GetTotalStatLongValue(Attack, eUserInfoType.Normal);
    /// <summary>
    /// On a scale on which 20 means 20 %, unlike the bonuses of ActivePotions, where that is 0.2.
    /// </summary>
    static float GetCriticalPercent(Hero hero) => hero.GetTotalStatFloatValuePercent(Critical, eUserInfoType.Normal);
}
