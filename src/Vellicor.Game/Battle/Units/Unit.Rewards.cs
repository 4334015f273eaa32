namespace Vellicor.Game;

/// <summary>What a monster of the ladder leaves behind.</summary>
public abstract partial class Unit
{
    void DoReward()
    {
        if (IsHero() || game.GetCurrentGameType() != eGameType.Stage)
            return;
        DoDropItem();
        DoRewardSilver();
    }

    void DoDropItem()
    {
        DataManager data = DataManager.Instance;
        if (data.userData.GetItemDropRate() < World.Chance.Value || ItemData.Instance.GetRandomItem() is not { } found)
            return;
        InventoryManager.Instance.AddItem(found, 1);
        if (BuffManager.Instance.GetBuffItem(eBuffMenuType.AutoExtract) is { } extractor && extractor.IsEnable())
            InventoryManager.Instance.AutoSell();
    }

    void DoRewardSilver()
    {
        UserData player = DataManager.Instance.userData;
        float silver = MathF.Ceiling(2f * MathF.Log(game.GetCurrentStage(), 1.3f));
        silver = MathF.Ceiling(silver + silver * player.userArtifactData.GetAbilityValue(eArtifactAbilityType.SilverDropRateIncrease));
        long amount = Util.ToLong(MathF.Ceiling(silver + silver * player.userGuildData.guildInfo.GetStageSilverGain()));
        DataManager.Instance.UpdateAsset(eAssetType.Silver, amount);
        GettingAssetEffect.Show(curPos, eAssetType.Silver);
    }
}
