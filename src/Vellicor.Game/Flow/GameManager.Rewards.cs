using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game;

/// <summary>This part of the class gives the rewards for cleared stages: gold, and for advanced players sometimes a rare material.</summary>
public sealed partial class GameManager
{
    /// <summary>The stage that the player must have cleared at some time before he can find materials.</summary>
    internal const int FirstStageWithMaterials = 5000;

    /// <summary>Stands for a chance of 100 %, because the chances for materials are given in ten-millionths.</summary>
    const int TenMillion = 10_000_000;

    /// <summary>
    /// For each ladder, the stage at which the chance to find a material would be 0.1 %. The chance grows in proportion to the stage, but only up to 0.05 %.
    /// </summary>
    static readonly (eStageMode Ladder, float StageOfFullProgress)[] itemChances = [(Forest, 1_000_000f), (IceKingdom, 500_000f), (Hellfire, 250_000f)];

    /// <summary>The gold for a victory in a stage that the player has cleared before.</summary>
    public long GetGoldForClearedStage(int stage) => Util.ToLong(GetLogarithm(4f * stage, toBase: 1.4f) * 5f + 2f);

    /// <summary>The gold for the player's first victory in a stage.</summary>
    static long GetGoldOfFirstVictory(int stage) => Util.ToLong(GetLogarithm(20f * stage, toBase: 1.2f) * 10f + 2f);

    /// <summary>The gold for a victory in the present stage, with the bonus of the heroes' items.</summary>
    public long GetGoldForVictory()
    {
        UserData player = DataManager.Instance.userData;
        int stage = GetCurrentStage();
        bool isFirstVictory = player.GetHighestStageEver(currentLadder) < stage;
        long gold = isFirstVictory ? GetGoldOfFirstVictory(stage) : GetGoldForClearedStage(stage);
        float bonusRatio = player.heroData.GetItemSpecialAbilityRate(eItemSpecialAbility.GoldIncreaseWhenStageClear, Formation.InUse);
        return SaturatingMath.AddRatio(gold, bonusRatio);
    }

    /// <summary>
    /// The amount from which the world map calculates the gold that another player leaves there as a gift. It grows with the present stage of the player who
    /// gets the gift, even while he is in another battle.
    /// </summary>
    /// <param name="stagesPerGift">The number of stages that the other player has to clear to leave a gift.</param>
    public long GetBaseGoldOfGift(int stagesPerGift) =>
        Math.Max(stagesPerGift, 1) * Util.ToLong(GetLogarithm(2f * currentStage, toBase: 1.3f) * 4f + 2f);

    /// <summary>The gold for clearing a number of stages, beginning with the stage after the highest cleared one.</summary>
    public long GetAutoBattleClearStageReward(int count)
    {
        int highestStage = DataManager.Instance.userData.GetHighestStageSinceRebirth(currentLadder);
        long gold = 0;
        for (int i = 1; i <= count; i++)
            gold += GetGoldForClearedStage(highestStage + i);
        return gold;
    }

    /// <summary>Gives the player the gold for a victory, with all bonuses.</summary>
    public void GiveGoldForVictory()
    {
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        float bonusOfGuildLevel = guild.guildInfo.GetStageGoldGain();
        float bonusOfGuildResearch = guild.GetMasterResearchBonus(eMasterResearchType.StageGoldIncrease);
        long gold = GetGoldForVictory();
        gold = Util.ToLong(gold + gold * bonusOfGuildLevel);
        gold = Util.ToLong(gold + gold * bonusOfGuildResearch);
        if (BuffManager.Instance.GetBoosterIcon(eBuffMenuType.StageGold2x).IsEnabled())
            gold = SaturatingMath.Multiply(gold, 2);
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
    }

    static bool DoesServerHaveMaterials => !DataManager.IsMainServerFrom21;

    /// <summary>Gives the player a rare material by chance, at most a few times a day. He must have cleared a very high stage before.</summary>
    public void GiveMaterialByChance()
    {
        bool isAdvancedPlayer = DataManager.Instance.userData.GetHighestStageEver(Forest) >= FirstStageWithMaterials;
        if (!isAdvancedPlayer || !DoesServerHaveMaterials)
            return;

        ResetMaterialCountOnNewDay();
        int foundToday = World.Settings.GetInt(KeyOfMaterialCount);
        if (foundToday >= GetMaxMaterialsOfToday())
            return;

        bool isLucky = World.Random.Range(0, TenMillion) < GetMaterialChance();
        if (!isLucky)
            return;
        ItemInfo material = ItemData.Instance.GetItem(ChooseMaterial())!;
        InventoryManager.Instance.AddItem(material, 1);
        World.Settings.SetInt(KeyOfMaterialCount, foundToday + 1);
    }

    /// <summary>The key of the setting that stores how many materials the player has found on the present ladder today.</summary>
    string KeyOfMaterialCount => Util.GetOwnKey($"dc{currentLadder}");

    /// <summary>The key of the setting that stores to which day the number in <see cref="KeyOfMaterialCount"/> belongs.</summary>
    string KeyOfMaterialDay => Util.GetOwnKey($"ddate{currentLadder}");

    /// <summary>
    /// How many materials a player can find today: 5 to 9. The number is random, but the date is its seed, so it stays the same for the whole day.
    /// </summary>
    static int GetMaxMaterialsOfToday()
    {
        int seedOfToday = Util.GetNowDay();
        return Util.GetRandom(seedOfToday, minValue: 5, maxValue: 10);
    }

    /// <summary>Sets the number of materials that were found today to 0, if the last call was on another day.</summary>
    void ResetMaterialCountOnNewDay()
    {
        string today = Util.GetStartOfDay(daysFromToday: 0);
        string lastDay = World.Settings.GetText(KeyOfMaterialDay);
        bool isFirstTime = lastDay.Length == 0;
        bool isNewDay = isFirstTime || Util.GetDiffDay(today, lastDay) != 0;
        if (!isNewDay)
            return;
        World.Settings.SetText(KeyOfMaterialDay, today);
        World.Settings.SetInt(KeyOfMaterialCount, 0);
    }

    /// <summary>The chance for a material on the present stage, in ten-millionths.</summary>
    int GetMaterialChance()
    {
        const float chanceAtFullProgress = 10_000f, maxProgress = 0.5f;
        const int minChance = 1, maxChance = 5000;
        float stageOfFullProgress = Array.Find(itemChances, chance => chance.Ladder == currentLadder).StageOfFullProgress;
        float progress = Math.Clamp(GetCurrentStage() / stageOfFullProgress, 0f, maxProgress);
        return Math.Clamp((int)(progress * chanceAtFullProgress), minChance, maxChance);
    }

    eItemID ChooseMaterial()
    {
        const int percentOfRarerMaterial = 20;

        bool isRarerMaterial = World.Random.Range(0, 100) < percentOfRarerMaterial;
        if (!isRarerMaterial)
            return eItemID.DemonCrystal;

        return GetRarerMaterial(currentLadder);
    }

    static eItemID GetRarerMaterial(eStageMode ladder) => ladder == Hellfire ? eItemID.DarkStone : eItemID.AncientParchment;

    /// <summary>The ladders on which <see cref="GiveMaterialByChance"/> can give the player this material.</summary>
    internal static eStageMode[] GetLaddersWithMaterial(eItemID material)
    {
        if (!DoesServerHaveMaterials)
            return [];
        IEnumerable<eStageMode> ladders = itemChances.Select(chance => chance.Ladder);
        return [.. ladders.Where(ladder => material == eItemID.DemonCrystal || material == GetRarerMaterial(ladder))];
    }

    static float GetLogarithm(float value, float toBase) => MathF.Log(value) / MathF.Log(toBase);
}
