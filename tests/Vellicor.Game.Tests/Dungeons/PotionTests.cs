using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

public class PotionTests
{
    static StorageManager Storage => StorageManager.Instance;

    static ItemInfo GetPotion(eItemID id) => ItemData.Instance.GetItem(id)!;

    [Fact]
    public void The_best_potion_of_each_kind_is_chosen()
    {
        eItemID[] ownedPotions = [PortionAttackStamina, RarePortionAttackStamina, PortionCriticalTough];
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        foreach (eItemID id in ownedPotions)
            Storage.AddItem(GetPotion(id), 2);
        OpenWindow(eWindowType.WorldMapInfinityDungeon);
        PotionSlots slots = WindowManager.Instance.Object.GetComponentsInChildren<PotionSlots>().Single();
        slots.FillSlotsWithBestPotions();
        Assert.Equal([RarePortionAttackStamina, PortionCriticalTough], slots.GetChosenPotions().Select(potion => potion.itemID));
        Assert.Empty(Storage.GetPotionItemList(slots.GetChosenPotions()));

        ActivePotions activePotions = slots.GetPotionsForRun();
        eStatType[] stats = [Attack, Stamina, Critical, Tough, Defence];
        Assert.Equal([1.5f, 1.5f, 0.2f, 0.2f, 0f], stats.Select(activePotions.GetStatBonus));
    }

    [Fact]
    public void A_touched_slot_offers_the_kinds_that_no_other_slot_contains()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        OpenWindow(eWindowType.WorldMapInfinityDungeon);
        PotionSlots slots = WindowManager.Instance.Object.GetComponentsInChildren<PotionSlots>().Single();
        Click(Captions.SelectAutomatically);
        Assert.Equal("왕국 창고에 포션이 없습니다.", ShownMessage);
        Storage.AddItem(GetPotion(PortionAttackStamina), 1);
        Storage.AddItem(GetPotion(PortionCooltimeHit), 1);
        Assert.Equal(["쿨타임 -20%, 적중률 +20%", "공격력(주문력), 체력 +70%"], OpenChoice(slotIndex: 4));
        Captions.FindButton(Window, Captions.Choose).Button.Click();
        play.Step(0.5f);
        Assert.Equal([PortionCooltimeHit], slots.GetChosenPotions().Select(potion => potion.itemID));
        Assert.Equal(["plus", "plus", "plus", "plus", "close"], GetIcons());
        Assert.Contains(
            slots.Object.GetComponentsInChildren<Sprite>(),
            sprite => sprite.Object.IsActive && sprite.SpriteName == GetPotion(PortionCooltimeHit).GetSprite());
        Assert.Equal(["공격력(주문력), 체력 +70%"], OpenChoice(slotIndex: 1));
        WindowManager.Instance.CloseWindow();
        Touch(slotIndex: 4);
        Assert.True(ToolTip.Instance.IsShown());

        // While a run is about to start, nothing can be changed.
        slots.IsLocked = true;
        Assert.Empty(GetIcons());
        Touch(slotIndex: 1);
        Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.WorldMapInfinityDungeon));
        slots.IsLocked = false;

        Click(Captions.SelectAutomatically);
        Assert.Equal(2, slots.GetChosenPotions().Count);
        slots.Object.GetComponentsInChildren<PotionSlot>().First().Object.GetComponentsInChildren<KitButton>().Single().Button.Click();    // removes the potion
        Assert.Single(slots.GetChosenPotions());
        Assert.Equal(["plus", "close", "plus", "plus", "plus"], GetIcons());
        Click(Captions.ClearAll);
        Assert.Empty(slots.GetChosenPotions());

        // When the window opens again, the player chooses anew. The potions of the last time may be used up.
        Click(Captions.SelectAutomatically);
        slots.Object.GetComponentInParents<DailyDungeonWindow>()!.Show();
        Assert.Empty(slots.GetChosenPotions());

        void Click(string caption) => Captions.FindVisibleButton(slots.Object, caption).Button.Click();

        // An empty slot shows a plus, and a potion has a button that removes it.
        IEnumerable<string> GetIcons() => slots.Object.GetComponentsInChildren<PotionSlot>().SelectMany(slot => slot.Object.GetComponentsInChildren<Sprite>())
            .Where(sprite => sprite.Object.IsActive && sprite.SpriteName is "plus" or "close").Select(sprite => sprite.SpriteName);

        void Touch(int slotIndex) => slots.Object.GetComponentsInChildren<PotionSlot>().ElementAt(slotIndex).Object.GetRequiredComponent<Button>().Click();

        string[] OpenChoice(int slotIndex)
        {
            Touch(slotIndex);
            Assert.True(WindowManager.Instance.IsTopWindow(eWindowType.SelectPotionUI));
            return [.. Window.GetComponentsInChildren<Label>().Select(label => label.Text).Where(text => text.Contains('%'))];
        }
    }

    /// <summary>With fewer slots than kinds, the player would always have to leave one potion at home.</summary>
    [Fact]
    public void Each_kind_of_potion_has_a_slot() => Assert.Equal(PotionSlots.SlotCount, Potion.All.Length);

    /// <summary>In a dungeon of the map, the other players are companions and share the potions. In the basement dungeon, they are the opponents.</summary>
    [Theory]
    //          gameType                   ownFactor  othersFactor
    [InlineData(eGameType.Stage,           1f,        1f)]
    [InlineData(eGameType.WorldMapDungeon, 2.5f,      2.5f)]
    [InlineData(eGameType.BasementDungeon, 2.5f,      1f)]
    public void Potions_strengthen_the_player_and_his_companions_but_not_his_opponents(eGameType gameType, float ownFactor, float othersFactor)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        GameManager game = GameManager.Instance;
        Hero ownHero = DataManager.Instance.userData.heroData.GetHeroList()[0];
        Hero othersHero = new UserData().heroData.GetHeroList()[0];
        Hero[] heroes = [ownHero, othersHero];
        foreach (Hero hero in heroes)
            hero.reinforceLevel = 1000;
        long usualAttack = GetAttack(ownHero);
        float usualCritical = GetCriticalPercent(ownHero);

        game.Potions = new ActivePotions([GetPotion(RarePortionAttackStamina), GetPotion(PortionCriticalTough)]);
        game.SetCurrentGameType(gameType);
        Assert.Equal([ownFactor, othersFactor], heroes.Select(hero => MathF.Round((float)GetAttack(hero) / usualAttack, 1)));
        Assert.Equal([ownFactor > 1f ? 20f : 0f, othersFactor > 1f ? 20f : 0f], heroes.Select(hero => MathF.Round(GetCriticalPercent(hero) - usualCritical)));

        static long GetAttack(Hero hero) => hero.GetTotalStatLongValue(Attack, eUserInfoType.Normal);
        static float GetCriticalPercent(Hero hero) => hero.GetTotalStatFloatValuePercent(Critical, eUserInfoType.Normal);
    }
}
