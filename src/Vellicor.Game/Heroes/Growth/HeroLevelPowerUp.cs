using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>Raises what a level and a reinforcement bring to every hero, for three materials and honour points. There is no end to it.</summary>
public sealed class HeroLevelPowerUp : Component, iShow, iMessageBox
{
    const float EffectTime = 0.5f;

    /// <summary>From which power on each kind of material is asked for, and how fast its number grows.</summary>
    static readonly (int From, eItemID[] Materials, float Growth)[] families =
    [
        (20, [AncientStone, DragonHeart, SpritDead], 31.622776f),
        (10, [MagicFlower, DragonWing, BlackBlood], 58.09475f),
        (1, [StrangeEgg, DragonTeeth, EvilEssence], 89.44272f),
    ];

    readonly MaterialCell[] materials = new MaterialCell[3];
    GrowthRow level = null!, reinforceLevel = null!;    // bound by Build
    PriceButton button = null!;

    static UserData Player => DataManager.Instance.userData;

    /// <summary>The honour points for the next power.</summary>
    static long Price => 64L * Player.GetLevelUpPower() + 50;

    /// <summary>The next power helps the whole party as much as a clear gain helps one hero, and what is missing for it costs little.</summary>
    internal static bool IsUpgradeDue => DataManager.Instance.IsEnoughAsset(eAssetType.HonorPoint, Price) && ItemShop.CanObtainAll(GetCost(Player.GetLevelUpPower()), Budget.ForPromotion / 6)
        && Player.userCharacterData.GetAllocatedCharacterList(Formation.InUse).Sum(hero => hero.GetStrengthGain(addedReinforcements: 0, addedPower: 1)) >= 1f / Advisor.ClearGainDivisor;

    [Window(eMessageBoxType.HeroLevelPowerUp)]
    public static SceneObject Build() => Kit.Window<HeroLevelPowerUp>("레벨업 파워 업그레이드", (window, body) =>
    {
        body.TranslatedLabel("영웅들의 레벨업 스텟 상승 효과를 업그레이드 합니다.");
        window.level = GrowthRow.Build(body, "실버 레벨업 스텟 상승 효과");
        window.reinforceLevel = GrowthRow.Build(body, "강화 레벨업 스텟 상승 효과");
        Rect box = body.TakeHeight(MaterialCell.Height);
        for (int i = 0; i < window.materials.Length; i++)
            window.materials[i] = MaterialCell.Build(body.Object, box.X + i * 204f, box.Y, window);
        body.AddSpace(8f);
        body.PriceButton("업그레이드", eAssetType.HonorPoint, 0, window.OnClick_Upgrade, button => (window.button = button).Button.MarkWhile(() => button.IsPayable && IsUpgradeDue));
    }, WindowSize.Medium);

    public void Show()
    {
        int power = Player.GetLevelUpPower();
        level.Show(Text(power, UserCharacterInfo.GetSilverLevelUpPowerIncreasePercentage),
            Text(power + 1, UserCharacterInfo.GetSilverLevelUpPowerIncreasePercentage));
        reinforceLevel.Show(Text(power, UserCharacterInfo.GetReinforceLevelUpPowerIncreasePercentage),
            Text(power + 1, UserCharacterInfo.GetReinforceLevelUpPowerIncreasePercentage));
        UpdateInfo();
    }

    /// <summary>Back from the shop.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => UpdateInfo();

    /// <summary>The same number of each material.</summary>
    internal static (ItemInfo Item, int Count)[] GetCost(int power)
    {
        var (from, items, growth) = Array.Find(families, family => power >= family.From);
        int count = (int)Util.ToLong((power - from + 1) * growth);
        return [.. items.Select(id => (ItemData.Instance.GetItem(id)!, count))];
    }

    static string Text(int power, Func<int, int> percentage) => $"{Phrase.ShortLevel(power)}\n{Phrase.Percent(percentage(power).ToNumberFormat())}";

    void UpdateInfo()
    {
        (ItemInfo Item, int Count)[] cost = GetCost(Player.GetLevelUpPower());
        for (int i = 0; i < materials.Length; i++)
            materials[i].Show(cost[i], () => IsUpgradeDue);
        button.ShowPrice(eAssetType.HonorPoint, Price, isReady: () => Payment.CanPay(cost));
    }

    void OnClick_Upgrade()
    {
        SoundManager.PlayButtonClick();
        (ItemInfo Item, int Count)[] cost = GetCost(Player.GetLevelUpPower());
        if (!Payment.CheckAffordable(this, cost) || !Payment.TryTakePrice(this, eAssetType.HonorPoint, Price))
            return;
        Payment.TryTakePrice(this, cost);
        Player.IncreaseLevelUpPower();
        DataManager.Instance.SaveNow();
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, level.Icon, EffectTime);
        HeroUI.Instance.UpdateAll();
        Show();
    }
}
