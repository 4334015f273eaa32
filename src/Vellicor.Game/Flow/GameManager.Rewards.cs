using static Vellicor.Protocol.eStageMode;

namespace Vellicor.Game;

/// <summary>What a stage that was won pays: gold, and far up the ladder now and then a rare material.</summary>
public sealed partial class GameManager
{
    const int StageForItems = 5000, LastGroupWithItems = 4, ChancesForItem = 10_000_000;

    static readonly (eStageMode Mode, float Stages)[] itemChances = [(Forest, 1_000_000f), (IceKingdom, 500_000f), (Hellfire, 250_000f)];

    /// <summary>Gold of a stage that was won before.</summary>
    public long GetGoldAmountCleardStage(int stage) => Util.ToLong(Log(4f * stage, 1.4f) * 5f + 2f);

    /// <summary>Gold of the current stage; the first victory pays more.</summary>
    public long GetGoldDropAmount()
    {
        UserData player = DataManager.Instance.userData;
        int stage = GetCurrentStage();
        long gold = player.GetClearedRealMaxStageLevel(currentStageMode) < stage
            ? Util.ToLong(Log(20f * stage, 1.2f) * 10f + 2f)
            : GetGoldAmountCleardStage(stage);
        return SaturatingMath.AddRatio(gold, player.userCharacterData.GetItemSpecialAbilityRate(eItemSpecialAbility.GoldIncreaseWhenStageClear, Formation.InUse));
    }

    /// <summary>What the player's army on the world map earns. The ladder's stage counts, whatever else is being fought.</summary>
    public long GetRewardGoldAmount(int count) => Math.Max(count, 1) * Util.ToLong(Log(2f * currentStage, 1.3f) * 4f + 2f);

    /// <summary>Gold of the next stages above the highest one that was cleared.</summary>
    public long GetAutoBattleClearStageReward(int count)
    {
        int cleared = DataManager.Instance.userData.GetClearedMaxStageLevel(currentStageMode);
        long gold = 0;
        for (int i = 1; i <= count; i++)
            gold += GetGoldAmountCleardStage(cleared + i);
        return gold;
    }

    public void DoRewardGold()
    {
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        long gold = GetGoldDropAmount();
        gold = Util.ToLong(gold + gold * guild.guildInfo.GetQuestGoldGain());
        gold = Util.ToLong(gold + gold * guild.GetMasterEffectValue(eMasterResearchType.StageGoldIncrease));
        if (BuffManager.Instance.GetBuffItem(eBuffMenuType.StageGold2x).IsEnable())
            gold = SaturatingMath.Multiply(gold, 2);
        DataManager.Instance.UpdateAsset(eAssetType.Gold, gold);
    }

    /// <summary>A few times a day, a stage far up the ladder leaves a material for the smithy.</summary>
    public void DoRewardItem()
    {
        if (DataManager.Instance.userData.GetClearedRealMaxStageLevel(Forest) < StageForItems || DataManager.GetServerGroup() > LastGroupWithItems)
            return;
        string dateKey = Util.GetOwnKey($"ddate{currentStageMode}"), countKey = Util.GetOwnKey($"dc{currentStageMode}");
        Settings settings = World.Settings;
        string today = Util.NowOnTime(0), lastDay = settings.GetText(dateKey);
        if (lastDay.Length == 0 || Util.GetDiffDay(today, lastDay) != 0)
        {
            settings.SetText(dateKey, today);
            settings.SetInt(countKey, 0);
        }
        int found = settings.GetInt(countKey);
        // The day decides how many there are: 5 to 9.
        if (found >= Util.GetRandom(Util.GetNowDay(), 5, 10) || World.Random.Range(0, ChancesForItem) >= GetItemChances())
            return;
        InventoryManager.Instance.AddItem(ItemData.Instance.GetItem(DrawMaterial()), 1);
        settings.SetInt(countKey, found + 1);
    }

    /// <summary>Of ten million.</summary>
    int GetItemChances()
    {
        float stages = Array.Find(itemChances, chance => chance.Mode == currentStageMode).Stages;
        return Math.Clamp((int)(Math.Clamp(GetCurrentStage() / stages, 0f, 0.5f) * 10_000f), 1, 5000);
    }

    eItemID DrawMaterial() => World.Random.Range(0, 100) >= 20 ? eItemID.DemonCrystal
        : currentStageMode == Hellfire ? eItemID.DarkStone : eItemID.AncientParchment;

    static float Log(float value, float toBase) => MathF.Log(value) / MathF.Log(toBase);
}
