namespace Vellicor.Game;

public sealed partial class SkillData
{
    /// <summary>
    /// What a skill's levels add isn't part of a hero's strength. So they are worth a little of the gold, and no call for each of them: it comes when
    /// all up to the next ten can be paid so.
    /// </summary>
    public bool IsLevelUpDue => hero is { IsInParty: true } && CanLevelUp(1) && GetLevelUpCost(10 - level % 10) * 20 is var least
        && least <= DataManager.Instance.GetAssetAmount(eAssetType.Gold) && least <= Budget.ForGear.Gold;
}
