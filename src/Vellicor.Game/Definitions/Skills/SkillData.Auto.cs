namespace Vellicor.Game;

/// <summary>
/// This part of the class stores whether the skill is cast automatically as soon as it is ready. The player can switch that off for each skill.
/// </summary>
public sealed partial class SkillData
{
    /// <summary>
    /// The name of the setting that told older versions of the game whether the skill is cast automatically. Null until <see cref="GetAutoKey"/> is first
    /// called.
    /// </summary>
    string? autoKey;

    /// <summary>The name of the setting that tells whether the skill is cast automatically. Null until <see cref="AutoKeyOfAccount"/> is first read.</summary>
    string? autoKeyOfAccount;

    /// <summary>
    /// The name of the setting in which older versions of the game stored whether this kind of hero casts this skill automatically. It was the same for all
    /// accounts.
    /// </summary>
    public string GetAutoKey() => autoKey ??= $"{hero?.unitID ?? unitID}{skillID}{skillIndex}";

    /// <summary>The name of the setting that stores for the present account whether this kind of hero casts this skill automatically.</summary>
    string AutoKeyOfAccount => autoKeyOfAccount ??= Util.GetOwnKey(GetAutoKey());

    /// <summary>
    /// Whether the skill is cast automatically. An account that hasn't chosen yet follows the choice that an older version stored for all accounts.
    /// </summary>
    public bool IsAuto()
    {
        int choiceForAllAccounts = World.Current.Settings.GetInt(GetAutoKey(), 1);
        return World.Current.Settings.GetInt(AutoKeyOfAccount, choiceForAllAccounts) != 0;
    }

    public void SetAuto(bool auto)
    {
        World.Current.Settings.SetInt(AutoKeyOfAccount, auto ? 1 : 0);
        if (!auto || !isReady || caster is null || caster.IsDead())
            return;

        caster.QueueSkill(this);
        if (!isQueuedByCaster)
            RetryWhenCasterIsNotInterrupted();
    }

    /// <summary>
    /// Marks the skill as not ready, although its cool-down is over. When the caster is no longer interrupted, <see cref="BattleUpdate"/> makes the skill ready
    /// again, and the caster casts it.
    /// </summary>
    void RetryWhenCasterIsNotInterrupted() => isReady = false;
}
