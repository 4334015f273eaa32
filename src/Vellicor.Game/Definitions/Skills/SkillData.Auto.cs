namespace Vellicor.Game;

/// <summary>
/// Whether the skill is cast automatically as soon as it is ready. Each player can switch that off for each skill.
/// The choice is stored in the settings of this computer.
/// </summary>
public sealed partial class SkillData
{
    // A setting stores whether the player wants the skill to be cast automatically. Battles read it often, so GetKey and AccountKey
    // compose its names only once.
    string? key;
    string? accountKey;

    /// <summary>
    /// The name of the setting in which older versions stored, for all accounts together, whether this kind of unit casts this skill automatically.
    /// </summary>
    public string GetKey() => key ??= $"{hero?.unitID ?? unitID}{skillID}{skillIndex}";

    /// <summary>The name of the setting that stores, for the present account alone, whether this kind of unit casts this skill automatically.</summary>
    string AccountKey => accountKey ??= Util.GetOwnKey(GetKey());

    /// <summary>Whether the skill is cast automatically. An account that hasn't chosen yet follows the choice that an older version stored for all accounts.</summary>
    public bool IsAuto()
    {
        int choiceForAllAccounts = World.Current.Settings.GetInt(GetKey(), 1);
        return World.Current.Settings.GetInt(AccountKey, choiceForAllAccounts) != 0;
    }

    public void SetAuto(bool auto)
    {
        World.Current.Settings.SetInt(AccountKey, auto ? 1 : 0);
        if (!auto || !isReady || caster is null || caster.IsDead())
            return;

        caster.QueueSkill(this);
        bool isCasterInterrupted = !IsQueuedByCaster();
        if (isCasterInterrupted)
            BecomeReadyAgainLater();
    }

    /// <summary>
    /// Marks the skill as not ready, although its cool-down is over. As soon as the caster is no longer interrupted, a step of the battle makes the skill ready
    /// again, and it is cast.
    /// </summary>
    void BecomeReadyAgainLater() => isReady = false;
}
