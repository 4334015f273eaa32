using Vellicor.Testing;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game.Tests;

public class PotionTests
{
    static StorageManager Storage => StorageManager.Instance;

    static ItemInfo Potion(eItemID id) => ItemData.Instance.GetItem(id)!;

    [Fact]
    public void The_best_potion_of_each_effect_is_chosen_and_one_piece_drunk()
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        UIManager.Instance.Init();
        foreach (eItemID id in (eItemID[])[PortionAttackStamina, RarePortionAttackStamina, PortionCriticalTough])
            Storage.AddItem(Potion(id), 2);
        MessageBoxManager.Instance.Show(null, eMessageBoxType.WorldMapInfinityDungeon);
        PotionSlots potions = MessageBoxManager.Instance.Object.GetComponentsInChildren<PotionSlots>().Single();
        potions.SetAutoSelectPotion();
        Assert.Equal([RarePortionAttackStamina, PortionCriticalTough], potions.GetSelectedItemList().Select(potion => potion.itemID));
        Assert.Empty(Storage.GetPotionItemList(potions.GetSelectedItemList()));
        ActivePotions drunk = potions.UsePortion();
        Assert.Equal([1.5f, 1.5f, 0.2f, 0.2f, 0f], ((eStatType[])[Attack, Stamina, Critical, Tough, Defence]).Select(drunk.GetCalcPotionStatPlusRate));
        Assert.Equal([2, 1, 1], ((eItemID[])[PortionAttackStamina, RarePortionAttackStamina, PortionCriticalTough])
            .Select(id => Storage.GetItemCount(Potion(id))));
    }

    /// <summary>On the map companions share them; in the basement the opponent's heroes stand in records like the player's own.</summary>
    [Theory]
    [InlineData(eGameType.Stage, 1f, 1f)]
    [InlineData(eGameType.WorldMapDungeon, 2.5f, 2.5f)]
    [InlineData(eGameType.BasementDungeon, 2.5f, 1f)]
    public void Potions_help_those_who_drank_them(eGameType gameType, float own, float others)
    {
        using Headless play = Headless.NewPlayer(seed: 1);
        GameManager game = GameManager.Instance;
        UserCharacterInfo[] heroes = [.. new[] { DataManager.Instance.userData, new UserData() }.Select(user => user.userCharacterData.GetCharacterList()[0])];
        foreach (UserCharacterInfo hero in heroes)
            hero.reinforceLevel = 1000;
        long sober = AttackOf(heroes[0]);
        float soberCritical = heroes[0].GetTotalStatFloatValuePercent(Critical, eUserInfoType.Normal);
        game.Potions = new ActivePotions([Potion(RarePortionAttackStamina), Potion(PortionCriticalTough)]);
        game.SetCurrentGameType(gameType);
        Assert.Equal([own, others], heroes.Select(hero => MathF.Round((float)AttackOf(hero) / sober, 1)));
        Assert.Equal([own > 1f ? 20f : 0f, others > 1f ? 20f : 0f],
            heroes.Select(hero => MathF.Round(hero.GetTotalStatFloatValuePercent(Critical, eUserInfoType.Normal) - soberCritical)));

        static long AttackOf(UserCharacterInfo hero) => hero.GetTotalStatLongValue(Attack, eUserInfoType.Normal);
    }
}
