using System.Numerics;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>The bag's screen, and putting on equipment from there.</summary>
public sealed class ItemWindowTests : ItemWindowPlay
{
    [Fact]
    public void The_player_puts_equipment_on_and_takes_it_off_by_touches()
    {
        ItemInfo sword = Add(Sword, S);
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        HeroEquipmentUI.Instance.ShowOrHide();
        play.Step(0.5f);
        Assert.True(GameManager.Instance.IsPause());

        Hero hero = HeroEquipmentUI.Instance.gearPanel.GetHero()!;
        TouchSwordAndMainButton(InventoryUI.Instance.Object);
        Assert.Same(sword, hero.GetItem(eEquipSlotType.Weapon));
        Assert.Empty(Bag.GetItems());

        TouchSwordAndMainButton(HeroEquipmentUI.Instance.Object);
        Assert.Null(hero.GetItem(eEquipSlotType.Weapon));
        Assert.Single(Bag.GetItems());

        void TouchSwordAndMainButton(SceneObject screen)
        {
            var mainButtonPosition = new Vector2(464f, 1044f);
            play.Touch(screen.GetComponentsInChildren<ItemSlot>().First(slot => slot.GetItem()?.itemID == Sword).Object);
            play.Step(0.5f);
            play.Touch(mainButtonPosition);
            play.Step(0.5f);
        }
    }

    /// <summary>While the window is open, marks check the ring for all other heroes. This must not change the finger for which it was proposed.</summary>
    [Fact]
    public void A_proposed_ring_is_put_on_the_free_finger()
    {
        ItemInfo wornRing = Add(RingMage, S);
        ItemInfo foundRing = Add(RingMage, B);
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        HeroEquipmentUI.Instance.ShowOrHide();
        Hero hero = HeroEquipmentUI.Instance.gearPanel.GetHero()!;
        foreach (Hero anyHero in DataManager.Instance.userData.heroData.GetHeroList())
            anyHero.allPosition = anyHero == hero ? eUnitPosition.B : eUnitPosition.None;
        hero.EquipFromBag(wornRing, eEquipSlotType.Ring1);
        play.Step(1f);

        play.Touch(Captions.FindButton(HeroEquipmentUI.Instance.Object, Captions.EquipAutomatically).Object);
        play.Step(1f);
        play.Touch(Captions.FindButton(Window, Captions.Equip).Object);
        play.Step(1f);
        Assert.Same(wornRing, hero.GetItem(eEquipSlotType.Ring1));
        Assert.Same(foundRing, hero.GetItem(eEquipSlotType.Ring2));
    }

    [Fact]
    public void A_bag_with_many_items_is_shown_with_few_cells()
    {
        for (int i = 0; i < 1000; i++)
        {
            ItemInfo item = GetItem(i % 2 == 0 ? Sword : Bow, B);
            item.reinforceLevel = i;
            Bag.GetItems().Add(item);
        }
        Bag.MarkChanged();
        MainMenu.Instance.ShowMenu(eMainMenu.Inventory, reload: false);
        play.Step(0.1f);

        ItemGrid grid = InventoryUI.Instance.Object.GetComponentsInChildren<ItemGrid>().Single();
        grid.Scroll.JumpTo(grid.Scroll.MaxOffset);
        play.Step(0.1f);
        Assert.NotNull(grid.Find(Bag.GetItems()[^1]));
        Assert.Null(grid.Find(Bag.GetItems()[0]));
        Assert.InRange(grid.Object.GetComponentsInChildren<ItemSlot>().Count(), 35, 49);
    }
}
