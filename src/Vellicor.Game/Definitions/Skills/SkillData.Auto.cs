namespace Vellicor.Game;

/// <summary>
/// Whether the skill is cast automatically as soon as it is ready. Each player can switch that off for each skill.
/// The choice is stored in the settings of this computer.
/// </summary>
public sealed partial class SkillData
{
    // Battles read the setting often, so its names are composed only once.
    string? key;
    string? accountKey;

    /// <summary>The setting's name for this skill of this kind of unit. Older versions stored the choice under it for all accounts together.</summary>
    public string GetKey() => key ??= $"{hero?.unitID ?? unitID}{skillID}{skillIndex}";

    /// <summary>The name under which the choice of the current account is stored.</summary>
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
        if (!auto || !readySkill || caster is null || caster.IsDead())
            return;

        caster.QueueSkill(this);
        bool isCasterInterrupted = !IsQueuedByCaster();
        if (isCasterInterrupted)
            BecomeReadyAgainLater();
    }

    /// <summary>Lets a later step of the battle make the skill ready once more. It is cast then.</summary>
    void BecomeReadyAgainLater() => readySkill = false;
}
