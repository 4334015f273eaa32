namespace Vellicor.Game;

/// <summary>What a monster of the ladder leaves behind.</summary>
public abstract partial class Unit
{
    /// <summary>With a full bag, finds come by mail until so many of theirs wait there. Then monsters leave only what a hero lacks.</summary>
    const int MaxMails = 30;

    void DoReward()
    {
        if (IsHero() || game.GetCurrentGameType() != eGameType.Stage || GameManager.IsInPrologue())
            return;
        DoDropItem();
        DoRewardSilver();
    }

    void DoDropItem()
    {
        DataManager data = DataManager.Instance;
        if (data.userData.GetItemDropRate() < World.Random.Value || ItemData.Instance.GetRandomItem() is not { } found)
            return;
        InventoryManager bag = InventoryManager.Instance;
        if (BuffManager.Instance.GetBuffItem(eBuffMenuType.AutoExtract).IsEnable() && bag.DismantleFind(found))
            return;
        if (bag.HasRoom(found, 1) || data.userData.mailData.CountForBag() < MaxMails || Advisor.Instance.HasUseFor(found))
            bag.AddItem(found, 1);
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
