using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>
/// The window that raises the level-up power: what each level and each reinforce level adds to the stats of all heroes. It costs three materials and honour
/// points, and has no highest level.
/// </summary>
public sealed class HeroLevelPowerUp : Component, iShow, iWindowListener
{
    /// <summary>
    /// The materials for raising the player's level-up power by 1. This power increases what levels and reinforcements add to the stats of all heroes. The
    /// first row applies whose MinPower the power has reached. The first upgrade of a row takes CountPerPower pieces of each material, the second twice as
    /// many, the third three times as many, and so on.
    /// </summary>
    static readonly (int MinPower, eItemID[] Materials, float CountPerPower)[] materialTiers =
    [
        (20, [AncientStone, DragonHeart, SpritDead], 31.622776f),
        (10, [MagicFlower, DragonWing, BlackBlood], 58.09475f),
        (1, [StrangeEgg, DragonTeeth, EvilEssence], 89.44272f),
    ];

    readonly MaterialCell[] materialCells = new MaterialCell[3];
    GrowthRow levelRow = null!, reinforceRow = null!;    // assigned by Build
    PriceButton upgradeButton = null!;

    static UserData Player => DataManager.Instance.userData;

    /// <summary>The price of the next upgrade in honour points.</summary>
    static long Price => 64L * Player.GetLevelUpPower() + 50;

    /// <summary>
    /// Whether marks (red dots) lead the player to the next upgrade of the level-up power. They do if the upgrade is cheap for him, and makes the party clearly
    /// stronger.
    /// </summary>
    internal static bool IsUpgradeDue
    {
        get
        {
            const int budgetDivisor = 6;

            if (!DataManager.Instance.IsEnoughAsset(eAssetType.HonorPoint, Price))
                return false;
            if (!ItemShop.CanObtainAll(GetCost(Player.GetLevelUpPower()), Budget.ForPromotion / budgetDivisor))
                return false;

            const float clearGain = 1f / Advisor.ClearGainDivisor;
            List<Hero> party = Player.heroData.GetAllocatedHeroList(Formation.InUse);
            float gainOfParty = party.Sum(hero => hero.GetStrengthGain(addedReinforceLevels: 0, addedPower: 1));
            return gainOfParty >= clearGain;
        }
    }

    [Window(eWindowType.HeroLevelPowerUp)]
    public static SceneObject Build() => Kit.Window<HeroLevelPowerUp>("레벨업 파워 업그레이드", (window, body) =>
    {
        const float materialPitch = 204f;

        body.TranslatedLabel("영웅들의 레벨업 스텟 상승 효과를 업그레이드합니다.");
        window.levelRow = GrowthRow.Build(body, "실버 레벨업 스텟 상승 효과");
        window.reinforceRow = GrowthRow.Build(body, "강화 레벨업 스텟 상승 효과");
        Rect materialBox = body.ReserveBox(MaterialCell.Height);
        for (int i = 0; i < window.materialCells.Length; i++)
            window.materialCells[i] = MaterialCell.Build(body.Object, materialBox.X + i * materialPitch, materialBox.Y, window);
        body.AddSpace(8f);
        window.upgradeButton = body.PriceButton("업그레이드", eAssetType.HonorPoint, price: 0, window.OnClick_Upgrade);
        window.upgradeButton.KitButton.MarkWhile(() => window.upgradeButton.IsPayable && IsUpgradeDue);
    }, WindowSize.Medium);

    public void Show()
    {
        ShowGrowth(levelRow, Hero.GetSilverLevelUpPowerIncreasePercentage);
        ShowGrowth(reinforceRow, Hero.GetReinforceLevelUpPowerIncreasePercentage);
        UpdateCosts();
    }

    /// <summary>
    /// Shows the player's level-up power before and after the next upgrade. This power increases what levels and reinforcements add to the stats of all heroes.
    /// </summary>
    /// <param name="getPercentage">Returns the effect of a power in percent.</param>
    static void ShowGrowth(GrowthRow row, Func<int, int> getPercentage)
    {
        int power = Player.GetLevelUpPower();
        row.Show(GetPowerText(power, getPercentage), GetPowerText(power + 1, getPercentage));
    }

    /// <summary>Called when the player returns from the shop, perhaps with more materials.</summary>
    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => UpdateCosts();

    /// <summary>
    /// The three materials that it takes to raise the player's level-up power from the given value by 1, and how many pieces of each are needed.
    /// </summary>
    internal static (ItemInfo Item, int Count)[] GetCost(int power)
    {
        var currentTier = Array.Find(materialTiers, tier => power >= tier.MinPower);
        int upgradeNumberInTier = power - currentTier.MinPower + 1;
        int count = (int)Util.ToLong(upgradeNumberInTier * currentTier.CountPerPower);
        return [.. currentTier.Materials.Select(id => (ItemData.Instance.GetItem(id)!, count))];
    }

    /// <summary>The text for a value of the player's level-up power: the value itself, and below it its effect on the heroes' stats in percent.</summary>
    static string GetPowerText(int power, Func<int, int> getPercentage) =>
        $"{Phrase.ShortLevel(power)}\n{Phrase.Percent(getPercentage(power).ToNumberFormat())}";

    void UpdateCosts()
    {
        (ItemInfo Item, int Count)[] cost = GetCost(Player.GetLevelUpPower());
        for (int i = 0; i < materialCells.Length; i++)
            materialCells[i].Show(cost[i], () => IsUpgradeDue);
        upgradeButton.ShowPrice(eAssetType.HonorPoint, Price, isReady: () => Payment.CanPay(cost));
    }

    void OnClick_Upgrade()
    {
        SoundManager.PlayButtonClick();
        int presentPower = Player.GetLevelUpPower();
        (ItemInfo Item, int Count)[] cost = GetCost(presentPower);
        bool canPay = Payment.RequireAffordable(this, cost) && Payment.RequireAffordable(this, eAssetType.HonorPoint, Price);
        if (!canPay)
            return;
        Payment.TryPay(this, cost);
        Payment.TryPay(this, eAssetType.HonorPoint, Price);
        Player.IncreaseLevelUpPower();
        DataManager.Instance.SaveNow();
        UIEffectManager.Instance.ShowEffect(eEffectType.LevelUpEffect, levelRow.Arrow);
        HeroUI.Instance.UpdateRows();
        Show();
    }
}
